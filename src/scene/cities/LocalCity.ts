import { classes } from '#platform/core/classes';
import { LCity } from './LCity';

/** City without functions of its own. The sample doesn't use it. */
export class LocalCity extends LCity {}

classes.register('LocalCity', LocalCity);
