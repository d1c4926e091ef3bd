import { classes } from '#platform/core/classes';
import { City } from './City';

/** A city that players share. */
export class RCity extends City {}

classes.register('RCity', RCity);
