import { classes } from '../core/classes';
import { ResManager } from './ResManager';

/** Gives the kit its theme: the text that lists the skins. The skins themselves come with the code. */
export class ThemeAdapter {
  /** Calls one of the two functions, once. */
  static getTheme(
    address: string,
    success: (text: string) => unknown,
    failure?: (() => unknown) | null,
    owner?: unknown,
  ): void {
    ResManager.loadUrl(
      address,
      (text: string | undefined) => {
        if (text === undefined) failure?.call(owner);
        else success.call(owner, text);
      },
      undefined,
      'text',
    );
  }
}

classes.register('ThemeAdapter', ThemeAdapter);
