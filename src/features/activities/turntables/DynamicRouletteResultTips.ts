import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import type { CostView } from '#ui/widgets/CostView';
import type { DynamicRouletteResultTipsSkin } from './skins';

const PAUSE = 500;

interface Paid {
  readonly items?: readonly ItemLike[];
  readonly moneyType?: number;
}

/**
 * Shows the money that the player has won from the jackpot. The window shows one item at a time. It opens after a short
 * pause, unless the player has logged out.
 */
export function showPaid(items: readonly ItemLike[], moneyType: number | undefined): void {
  Functor.delay(() => {
    if (Player.in) UI.in.openUI('DynamicRouletteResultTips', { items, moneyType });
  }, PAUSE);
}

export interface DynamicRouletteResultTips extends PartsOf<typeof DynamicRouletteResultTipsSkin> {}

/** Window with the money that the player has won from the jackpot. */
export class DynamicRouletteResultTips extends DialogView<Paid> {
  static override skin = 'DynamicRouletteResultTipsSkin';
  override autoClose = true;

  override update(): void {
    const { items: [item] = [], moneyType = 0 } = this.params ?? {};
    if (!item) return;
    const { pRewardTotal = 0, pRewardGet = 0 } = (item.extra ?? {}) as Record<string, number>;
    this.singleItemView.data = item;
    showAmount(this.poolCost, moneyType, pRewardTotal);
    showAmount(this.gainCost, moneyType, pRewardGet);
  }

  /** Opens the window again if there are further items to show. */
  protected override removeUI(): void {
    const { items = [], moneyType } = this.params ?? {};
    const rest = items.slice(1);
    if (rest.length) showPaid(rest, moneyType);
  }
}

export function showAmount(view: CostView, moneyType: number, amount: number): void {
  view.costForm_1 = Msg.getContent('common_progress_7');
  view.currencyId_1 = moneyType;
  view.costNum_1 = amount;
}

classes.register('DynamicRouletteResultTips', DynamicRouletteResultTips);
