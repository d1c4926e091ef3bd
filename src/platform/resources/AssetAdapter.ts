import { Texture } from 'pixi.js';
import { classes } from '../core/classes';
import { type AssetCallback, assets } from './assets';
import { placeholder } from './placeholder';
import { ResManager } from './ResManager';
import { SHOWN } from './urgency';

/** Provides the pictures that skins and views refer to. */
export class AssetAdapter {
  /**
   * Loads a picture by name, or by address if there is no such name. Calls back before returning if the picture is
   * already loaded.
   */
  static getAsset(source: string, callback: AssetCallback, owner?: unknown): void {
    const give = (content: unknown) => {
      const texture = content instanceof Texture ? content : undefined;
      callback.call(owner, texture ?? (ResManager.placeholders ? placeholder(source) : undefined), source);
    };
    if (ResManager.has(source)) ResManager.load(source, give, undefined, SHOWN);
    else ResManager.loadUrl(source, give, undefined, 'image', SHOWN);
  }
}

assets.getAsset = AssetAdapter.getAsset;

classes.register('AssetAdapter', AssetAdapter);
