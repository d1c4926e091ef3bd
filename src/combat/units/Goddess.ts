import { classes } from '#platform/core/classes';
import { Hero } from './Hero';

/** Third kind of hero, besides avatars and soldiers. */
export class Goddess extends Hero {}

classes.register('com.Goddess', Goddess);
