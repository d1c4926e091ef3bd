import { classes } from '#platform/core/classes';
import { LCity } from './LCity';

/** The city that the player comes from. */
export class LocalCity extends LCity {}

classes.register('LocalCity', LocalCity);
