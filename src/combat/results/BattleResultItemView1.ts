/*
 * Shows one titled group of rewards: the group's `type` picks its title from a comma-separated
 * message, and `showItems` fills the icons.
 */
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { BattleResultItemSkin1 } from '../skins';
import { showItems } from './parts';

/** Group of rewards with a title. */
export interface BattleResultItemView1 extends PartsOf<typeof BattleResultItemSkin1> {}
export class BattleResultItemView1 extends ItemView<{ type: number; items: ItemLike[] } | undefined> {
  static override skin = 'BattleResultItemSkin1';

  override update(): void {
    const { type = -1, items } = this.data ?? {};
    // With the message "A,B,C", type 1 gives "B". Without data the index is -1, which matches no
    // part, so the title stays empty.
    this.titleTxt.text = Msg.getContent('boss_reward_title').split(',')[type] ?? '';
    showItems(this.itemList, items);
  }
}

classes.register('com.BattleResultItemView1', BattleResultItemView1);
