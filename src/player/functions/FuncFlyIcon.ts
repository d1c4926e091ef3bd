/*
 * Shows the pictures of one game feature while they fly out of the announcement window.
 * `FuncNewWindow` takes an icon from the pool, sets `funcInfo`, and puts the icon back when it has
 * landed.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { FuncInfo } from './FuncInfo';
import type { FuncFlyIconSkin } from './skins';

export interface FuncFlyIcon extends PartsOf<typeof FuncFlyIconSkin> {}

/** Flying icon of a game feature. Taken from the object pool. */
export class FuncFlyIcon extends View {
  static override skin = 'FuncFlyIconSkin';
  #info: FuncInfo | undefined;

  constructor() {
    super();
    // Centre of the icon in pixels.
    this.anchorX = 61;
    this.anchorY = 45;
  }

  get funcInfo(): FuncInfo | undefined {
    return this.#info;
  }
  set funcInfo(info: FuncInfo | undefined) {
    this.#info = info;
    this.updateIfReady();
  }

  override update(): void {
    if (!this.#info) return;
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(this.#info.icon)));
    this.updateImage(this.titleIcon, ConstD.getOpenFunctionIcon(this.#info.titleRes));
  }

  /**
   * Drops the feature, so that a pooled icon doesn't hold on to it. Until another one is set,
   * `update` does nothing.
   */
  protected override removeUI(): void {
    this.#info = undefined;
  }
}

classes.register('com.FuncFlyIcon', FuncFlyIcon);
