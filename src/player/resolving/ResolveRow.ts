/*
 * Fills a list row with an item and its yield, and passes a tap on the button to `resolve`, which
 * the subclass supplies.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { pauseTaps } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { resolveRow } from './skin';

export interface ResolveRow extends PartsOf<ReturnType<typeof resolveRow>> {}

/** Row with an item, and the items that the player receives for dismantling it. */
export abstract class ResolveRow extends ItemView<ItemLike | undefined> {
  protected abstract resolve(item: ItemLike): void;

  protected override initUI(): void {
    this.costView.costForm_1 = Msg.getContent('common_progress_7');
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.resolveBtn, () => {
      // The next item takes the place of this one.
      pauseTaps();
      // Reads `data` at the time of the tap, so a row that has since received another item
      // resolves the one it shows now.
      if (this.data) this.resolve(this.data);
    });
  }

  override update(): void {
    const { data } = this;
    // Without an item, the row keeps its previous content.
    if (!data) return;
    this.equipItem.data = data;
    this.nameTxt.markup = data.itemColorName;
    // Only the first drop is shown; an empty drop group gives ID 0 and number 0.
    const [gain] = DropGroupUtils.getAllDropItems(data.decomposeDropId);
    this.costView.itemId_1 = gain?.id ?? 0;
    this.costView.costNum_1 = gain?.num ?? 0;
  }
}
