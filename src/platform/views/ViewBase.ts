/*
 * Gives a plain `Component` the life cycle of `viewing` and registers the result by name.
 */
import { classes } from '../core/classes';
import { Component } from '../kit/Component';
import { viewing } from './viewing';

/** Panel inside a window. */
export class ViewBase extends viewing(Component) {}

classes.register('core.ViewBase', ViewBase);
