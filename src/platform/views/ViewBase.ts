import { classes } from '../core/classes';
import { Component } from '../kit/Component';
import { viewing } from './viewing';

/** A panel inside another screen. */
export class ViewBase extends viewing(Component) {}

classes.register('core.ViewBase', ViewBase);
