import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { BagItems } from '../bag/BagItems';
import { Player } from '../Player';
import { ItemBaseTip } from './ItemBaseTip';
import type { ItemUseTipSkin } from './skins';

/** `useEffect` of boxes that let the player choose one of several items. */
const CHOICE = 7;

export interface ItemUseTip
  extends Omit<PartsOf<typeof ItemUseTipSkin>, 'panelBottomView' | keyof ItemBaseTip> {}

/** Tip in which the player can use or destroy several items of the same kind. */
export class ItemUseTip extends ItemBaseTip {
  static override skin = 'ItemUseTipSkin';

  protected override initUI(): void {
    this.stepNumView.set_longPressEnable(true);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.useBtn, this.useItem);
    this.onTap(this.destoryBtn, this.onDestroyTap);
  }

  override update(): void {
    super.update();
    const { item } = this;
    if (!item) return;
    this.#limit();
    this.numLimitTxt.text = Msg.getPHE('item_use_num_limit', this.stepNumView.maximum);
    show(this.useGrp, this.inBag || this.#isOfPlan);
    show(this.useBtn, !!item.useEffect || this.#isOfPlan);
    show(this.destoryBtn, !item.useEffect && !!item.decomposeDropId);
  }

  /**
   * Called when the bag has changed. Keeps the number that the player has chosen, unless the bag contains
   * fewer items now.
   */
  override command(...heard: Heard<this>): void {
    const { stepNumView } = this;
    const chosen = stepNumView.num;
    super.command(...heard);
    stepNumView.num = Math.min(chosen, stepNumView.maximum);
  }

  /** Returns whether any bag position contains the item, because the tip can use items from all positions. */
  protected override isLeft({ id }: ItemLike): boolean {
    return !!BagItems.in?.getItemNumByItemId(id);
  }

  /** Set if an activity page has opened the tip. Using the item then gives experience in this activity. */
  get #isOfPlan(): boolean {
    const { id, itemId } = this.tipVo?.params ?? {};
    return !!id && itemId === this.item?.id;
  }

  #limit(): void {
    const { id, num, isBatch, useEffect } = this.item!;
    const held = BagItems.in?.getItemNumByItemId(id) ?? 0;
    const limits = [held, Data.getSystemParam('ITEM_USE_NUM_LIMIT') || Number.POSITIVE_INFINITY];
    if (!isBatch) limits.push(1);
    if (useEffect === CHOICE) limits.push(num);
    if (this.#isOfPlan)
      limits.push(use('DynamicActivityCon')?.recordOf(this.tipVo?.params.id)?.usefulItems ?? 0);
    const max = Math.min(...limits);
    this.stepNumView.maximum = max;
    this.stepNumView.minimum = Math.min(1, max);
    this.stepNumView.num = max;
  }

  useItem(): void {
    const { item, tipVo } = this;
    const num = this.stepNumView.num;
    const bag = BagItems.in;
    if (!item) return;
    if (this.#isOfPlan && item.useEffect !== CHOICE) {
      if (use('DynamicActivityCon')?.usePlanKillExpItem(tipVo?.params.id, num)) this.close();
      return;
    }
    // An item whose `num` is 0 was created by a page, and has no bag position. It can be used from any position.
    const isPlaced = item.num > 0 || item.useEffect === CHOICE;
    // The bag position may contain a different item by now.
    if (num <= 0 || (isPlaced && !bag?.holds(item))) {
      Prompt.msgId('sys_no_item');
      return;
    }
    if (item.useEffect === CHOICE) {
      UI.in.openUI('ChooseItemWindowTip', { data: item, num });
      this.close();
      return;
    }
    const fits = isPlaced && num <= (bag?.getItemByIdx(item.idx)?.num ?? 0);
    if (fits ? bag?.useItemIndex(item.idx, num) : bag?.useItem(item.id, num)) this.close();
  }

  onDestroyTap(): void {
    const { item } = this;
    const num = this.stepNumView.num;
    if (!item || num <= 0) return;
    const drops = DropGroupUtils.getAllDropItems(item.decomposeDropId)
      .map(drop => `${drop.num * num}${drop.itemColorName}`)
      .join(', ');
    const labels = Msg.getContent('common_confirm_shi_fou');
    Prompt.confirm(Msg.getPHE('item_destory_desc', drops), '', labels, () => this.#destroy(item.id, num));
  }

  /** Destroys `num` items. Takes them from as many bag positions as needed. */
  #destroy(id: number, num: number): void {
    let left = num;
    const costs = [];
    for (const stack of BagItems.in?.getItemsByItemId(id) ?? []) {
      const taken = Math.min(stack.num, left);
      if (taken <= 0) break;
      const extra = StringUtils.formatJson(stack.extra ?? null);
      costs.push({ idx: stack.idx, id, num: taken, extra });
      left -= taken;
    }
    Player.in?.reqDecomposeItems(costs);
    this.close();
  }
}

classes.register('ItemUseTip', ItemUseTip);
