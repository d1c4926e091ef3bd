import { classes } from '#platform/core/classes';
import { RCity } from './RCity';

/** City where the players of all servers meet. */
export class WorldCity extends RCity {}

classes.register('WorldCity', WorldCity);
