import { classes } from '#platform/core/classes';
import { Hero } from './Hero';

/** A hero that targets, masters and agents tell from the others. */
export class Goddess extends Hero {}

classes.register('com.Goddess', Goddess);
