import { classes } from '#platform/core/classes';
import { City } from './City';

/** City that several players share. */
export class RCity extends City {}

classes.register('RCity', RCity);
