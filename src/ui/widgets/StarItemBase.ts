import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '../ItemView';
import type { StarItemSkin } from '../skins';

export interface StarItemBase extends PartsOf<typeof StarItemSkin> {}

/** Star in a row of stars. The star is lit if `data` is set. */
export class StarItemBase extends ItemView<unknown> {
  protected override defaultSkin() {
    return findSkin('StarItemSkin');
  }

  override update(): void {
    this.renderStar();
  }

  renderStar(): void {
    this.star.visible = !!this.data;
    this.starBg.visible = !this.data;
  }
}

/** Star with several states, for example different colours. `data` is the name of the state. */
export class StarItemBase2 extends ItemView<string | number> {
  protected override defaultSkin() {
    return findSkin('StarItemSkin');
  }

  override update(): void {
    this.currentState = String(this.data ?? '');
  }
}

classes.register('StarItemBase', StarItemBase);
classes.register('StarItemBase2', StarItemBase2);
