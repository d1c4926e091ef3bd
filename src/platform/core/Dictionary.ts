import { classes } from './classes';

/** A map with string keys. */
export class Dictionary<T = any> extends Map<string, T> {}

classes.register('core.Dictionary', Dictionary);
