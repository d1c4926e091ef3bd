/** Every screen of the login road, so that the login flow finds them by name. */
export { CreateRole } from './CreateRole';
export { LoginView } from './LoginView';
export { MainLoadingView } from './MainLoadingView';
export { ServerListView } from './ServerListView';
export { SmallLoadingView } from './SmallLoadingView';
