import { classes } from '#platform/core/classes';
import { ViewBase } from '#platform/views/ViewBase';
import { binding } from './binding';

/** Panel inside a window, such as the page of a tab. */
export class View extends binding(ViewBase) {}

classes.register('com.View', View);
