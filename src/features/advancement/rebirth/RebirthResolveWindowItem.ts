import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import type { Item } from '#player/items/Item';
import { ItemView } from '#ui/ItemView';
import type { RebirthResolveWindowItemSkin } from './skins';

export interface RebirthResolveWindowItem extends PartsOf<typeof RebirthResolveWindowItemSkin> {}

/** A piece, and what it becomes. */
export class RebirthResolveWindowItem extends ItemView<Item | undefined> {
  static override skin = 'RebirthResolveWindowItemSkin';

  protected override initUI(): void {
    super.initUI();
    this.costView.costForm_1 = Msg.getContent('common_progress_7');
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.resolveBtn);
    this.addL(this.resolveBtn, 'tap', () => {
      if (this.data) use('RebirthCon')?.reincarnationResolve([this.data]);
    });
  }

  override update(): void {
    const { data } = this;
    if (!this.isReady || !data) return;
    super.update();
    this.equipItem.data = data;
    this.nameTxt.runs = StringUtils.textToRichText(data.itemColorName);
    const [gain] = DropGroupUtils.getAllDropItems(data.decomposeDropId);
    Object.assign(this.costView, { itemId_1: gain?.id ?? 0, costNum_1: gain?.num ?? 0 });
  }
}

classes.register('RebirthResolveWindowItem', RebirthResolveWindowItem);
declare module '#platform/core/classes' {
  interface Classes {
    RebirthResolveWindowItem: typeof RebirthResolveWindowItem;
  }
}
