import { classes } from '#platform/core/classes';
import { Hero } from './Hero';

/** Third kind of hero. */
export class Goddess extends Hero {}

classes.register('com.Goddess', Goddess);
