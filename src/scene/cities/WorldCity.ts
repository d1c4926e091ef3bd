import { classes } from '#platform/core/classes';
import { RCity } from './RCity';

/** The city where the players of all servers meet. */
export class WorldCity extends RCity {}

classes.register('WorldCity', WorldCity);
