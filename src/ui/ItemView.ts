import { classes } from '#platform/core/classes';
import { ItemViewBase } from '#platform/views/ItemViewBase';
import { binding } from './binding';

/** Row of a list, or a small widget that shows one record. */
export class ItemView<T = any> extends binding(ItemViewBase)<T> {}

classes.register('com.ItemView', ItemView);
