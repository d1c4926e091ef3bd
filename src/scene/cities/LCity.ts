import { classes } from '#platform/core/classes';
import { City } from './City';

/** City that only the player on this device sees. The client doesn't report any movements. */
export class LCity extends City {}

classes.register('LCity', LCity);
