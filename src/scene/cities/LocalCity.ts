import { classes } from '#platform/core/classes';
import { LCity } from './LCity';

export class LocalCity extends LCity {}

classes.register('LocalCity', LocalCity);
