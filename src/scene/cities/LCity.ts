import { classes } from '#platform/core/classes';
import { City } from './City';

/** A city of the player's own, where nobody hears of his steps. */
export class LCity extends City {}

classes.register('LCity', LCity);
