import { classes } from '#platform/core/classes';
import { Scene } from './Scene';

/** Base class of cities. */
export class LandScene extends Scene {}

classes.register('LandScene', LandScene);
