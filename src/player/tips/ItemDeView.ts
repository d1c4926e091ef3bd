import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { getCostItem } from '#ui/common/costs';
import { DialogView } from '#ui/DialogView';
import { Player } from '../Player';
import { ResolveCon } from '../resolving/ResolveCon';
import type { ItemDeViewSkin } from './skins';

/**
 * Soldier, pet or peri. `activationItem2` is the item into which one activation item is converted,
 * `demolitionNum` the number of these items.
 */
interface Companion {
  readonly name?: string;
  readonly activationItem2?: number;
  readonly demolitionNum?: number;
}

export interface ItemDeView extends PartsOf<typeof ItemDeViewSkin> {}

/**
 * Window that converts the activation items of a companion into material for upgrades. Used if the companion is
 * already active.
 */
export class ItemDeView extends DialogView<ItemLike> {
  static override skin = 'ItemDeViewSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.deBtn, 'tap', () => {
      const { id, num = 1 } = this.params ?? {};
      if (id && ResolveCon.in?.resolveActiveItem(id, num)) this.close();
    });
  }

  override update(): void {
    const item = this.params;
    if (!item) return;
    const companion: Companion | undefined = Player.in?.assistController?.getInfoByItemId(item.id);
    const yielded = getCostItem(companion?.activationItem2 ?? 0);
    if (yielded) yielded.num = (companion?.demolitionNum ?? 0) * item.num;
    this.goodsItem1.data = item;
    this.goodsItem2.data = yielded;
    this.goodsItem2.visible = this.deBtn.enabled = !!yielded;
    this.descTxt.markup = companion
      ? Msg.getPHE('hero_get_item_to_resolve', companion.name, item.itemTipsColorName)
      : '';
  }
}

classes.register('ItemDeView', ItemDeView);
