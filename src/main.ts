import './calls';
import './boot';
import { startClient } from './boot/page/startClient';
import { laterBundles } from './boot/preloadGame';

laterBundles.theme = () => import('./theme');
laterBundles.game = () => import('./game');

// Pages differ in what they wait for.
Object.assign(globalThis, { startClient });
