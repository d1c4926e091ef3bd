import { classes } from './classes';

/** Values by text, in the order of adding. */
export class Dictionary<T = any> extends Map<string, T> {}

classes.register('core.Dictionary', Dictionary);
