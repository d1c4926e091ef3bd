import { classes } from '#platform/core/classes';
import { LCity } from './LCity';

/** City of the player's own server. */
export class LocalCity extends LCity {}

classes.register('LocalCity', LocalCity);
