/** Registers all login screens, which `Login` creates by class name. */
export { CreateRole } from './CreateRole';
export { LoginView } from './LoginView';
export { MainLoadingView } from './MainLoadingView';
export { ServerListView } from './ServerListView';
export { SmallLoadingView } from './SmallLoadingView';
