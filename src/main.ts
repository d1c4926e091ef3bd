import './calls';
import './boot';
import { startClient } from './boot/page/startClient';
import { laterBundles } from './boot/preloadGame';

laterBundles.theme = () => import('./theme');
laterBundles.game = () => import('./game');

// Called by the page when it is ready.
Object.assign(globalThis, { startClient });
