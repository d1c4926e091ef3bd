import { classes } from '../core/classes';
import { ResManager } from './ResManager';

/** Loads the theme file, which lists the names of the skins. The skins themselves are part of the code. */
export class ThemeAdapter {
  /** Calls either `success` or `failure`, once. */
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
