import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { YinYangItemSkin } from './skins';
import type { YinYangInfo } from './YinYangInfo';

/** Code of the red point on an item that can be upgraded. */
const ITEM_RED = 30_900;

export interface YinYangItemView extends PartsOf<typeof YinYangItemSkin> {}

/** Cell of a yin-yang item with its level. */
export class YinYangItemView extends ItemView<YinYangInfo | undefined> {
  static override skin = 'YinYangItemSkin';
  override commands = [Events.yinYangRaised];

  override update(): void {
    if (!this.data) return;
    this.bg.source = this.data.iconUrl;
    this.bindItem(this, ITEM_RED, [this.data.id]);
    this.lvText.text = this.data.levelText;
  }
}

classes.register('YinYangItemView', YinYangItemView);
