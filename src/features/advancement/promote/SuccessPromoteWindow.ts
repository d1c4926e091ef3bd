/*
 * Offers an award that the player takes once or, for a price, twice. Each static pop method reads
 * its price from the system parameters and hands open a claim callback. From these, open builds a
 * DoubledOffer and opens the window with it. The window itself knows no server call: its buttons
 * just run func_one or func_more of the offer in params, so a new kind of award only needs another
 * pop method.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { DOUBLED, ONCE } from './PromoteCon';
import type { SuccessPromoteWindowSkin } from './skins';

/** Award that can be claimed once, or doubled for a price. */
export interface DoubledOffer {
  readonly func_one: () => unknown;
  readonly func_more: () => unknown;
  /** Description, which can contain markup. */
  readonly descStr: string;
  readonly moneyType: number;
  readonly moneyNum: number;
  readonly items: readonly ItemLike[];
}

/**
 * The price goes in twice: as text in the description and as numbers for costView. Both choices
 * share one claim callback, which gets ONCE or DOUBLED.
 */
function open(
  items: readonly ItemLike[],
  msgId: string,
  moneyType: number,
  moneyNum: number,
  claim: (kind: number) => unknown,
): void {
  const offer: DoubledOffer = {
    func_one: () => claim(ONCE),
    func_more: () => claim(DOUBLED),
    descStr: Msg.getPHE(msgId, moneyNum, CurrencyConstD.getCurrencyNameByType(moneyType)),
    moneyType,
    moneyNum,
    items,
  };
  UI.in.openUI('SuccessPromoteWindow', offer);
}

export interface SuccessPromoteWindow extends PartsOf<typeof SuccessPromoteWindowSkin> {}

/**
 * Window in which the player can claim an award, or pay to double it. The close button also claims the award.
 */
export class SuccessPromoteWindow extends DialogView<DoubledOffer> {
  static override skin = 'SuccessPromoteWindowSkin';

  static pop_HaloDungeon(items: readonly ItemLike[]): void {
    // A missing parameter counts as 0, for the currency type as well as for the price.
    const type = Data.getSystemParam('HALO_AWARD_COST_TYPE') ?? 0;
    const num = Data.getSystemParam('HALO_AWARD_COST_NUM') ?? 0;
    // The controller is looked up when the player claims, not when the window opens. Without one,
    // the claim does nothing.
    open(items, 'get_more_halo_dungeon', type, num, kind => use('DungeonCon')?.reqHaloDungeonAward(kind));
  }

  /** Unused in this project, but kept for extensions. */
  static pop_Tower(items: readonly ItemLike[]): void {
    const type = Data.getSystemParam('TOWER_FIRST_COST_TYPE') ?? 0;
    const num = Data.getSystemParam('TOWER_FIRST_COST_NUM') ?? 0;
    open(items, 'get_more_halo_dungeon2', type, num, kind => Player.in?.reqTowerFirstAward(kind));
  }

  protected override initUI(): void {
    this.costView.costForm_1 = Msg.getContent('common_progress_7');
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => this.params?.func_one());
    this.onTap(this.getMoreBtn, () => this.params?.func_more());
    // Unlike the two button handlers, this one also closes the window. The single award is
    // requested first.
    this.panelBottomView.closeHandler = () => {
      this.params?.func_one();
      this.close();
    };
  }

  override update(): void {
    if (!this.params) return;
    const { descStr, moneyType, moneyNum, items } = this.params;
    this.descTxt.markup = descStr;
    this.costView.currencyId_1 = moneyType;
    this.costView.costNum_1 = moneyNum;
    this.itemList.collection = items;
  }
}

classes.register('SuccessPromoteWindow', SuccessPromoteWindow);
