import { classes } from '#platform/core/classes';
import { City } from './City';

/** City that only this player sees, so that no movements are sent. */
export class LCity extends City {}

classes.register('LCity', LCity);
