import { classes } from '#platform/core/classes';
import { Scene } from './Scene';

/** Where players walk about. */
export class LandScene extends Scene {}

classes.register('LandScene', LandScene);
