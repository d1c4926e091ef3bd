/*
 * Base for list rows that show a piece together with the item it breaks down into. `update` draws
 * both sides from the record, and a tap on the button calls `resolve` either at once or after a
 * confirmation. Subclasses supply `resolve` and decide with `isBest` which pieces need the
 * question.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { resolveRow } from './skin';

export interface ResolveRow extends PartsOf<ReturnType<typeof resolveRow>> {}

/** A piece, and what it becomes. */
export abstract class ResolveRow extends ItemView<ItemLike | undefined> {
  protected abstract resolve(item: ItemLike): void;
  /** It is the piece that the player should wear now. */
  protected abstract isBest(item: ItemLike): boolean;

  protected override initUI(): void {
    super.initUI();
    this.costView.costForm_1 = Msg.getContent('common_progress_7');
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.resolveBtn, this.#onTap);
  }

  /** He may want to wear it, now or when he has grown. */
  #onTap(): void {
    const { data } = this;
    if (!data) return;
    const [gain] = DropGroupUtils.getAllDropItems(data.decomposeDropId);
    // The question appears only if the piece yields something and is either not usable yet or the
    // best one.
    if ((data.canUse && !this.isBest(data)) || !gain) {
      this.resolve(data);
      return;
    }
    // The yield is for the whole stack: 3 pieces that give 5 each are announced as 15.
    const question = Msg.getPHE(
      'common_confirm_item_resolve',
      data.itemColorName,
      data.num,
      gain.itemColorName,
      gain.num * data.num,
    );
    Prompt.confirm(question, '', '', () => this.resolve(data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    this.equipItem.data = data;
    this.nameTxt.runs = StringUtils.textToRichText(data.itemColorName);
    this.lvTxt.text = data.equipConditionLevel
      ? Msg.getPHE('common_level_desc', data.equipConditionLevel)
      : '';
    const [gain] = DropGroupUtils.getAllDropItems(data.decomposeDropId);
    // Zeros overwrite the values of an earlier record if this piece yields nothing.
    Object.assign(this.costView, { itemId_1: gain?.id ?? 0, costNum_1: gain?.num ?? 0 });
  }
}
