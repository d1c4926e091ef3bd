import { classes } from './classes';

/** A map with string keys. Unused in this project, but kept for extensions. */
export class Dictionary<T = any> extends Map<string, T> {}

classes.register('core.Dictionary', Dictionary);
