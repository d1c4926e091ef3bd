import { classes } from '#platform/core/classes';
import { LCity } from './LCity';

/** City for the players of one server. */
export class LocalCity extends LCity {}

classes.register('LocalCity', LocalCity);
