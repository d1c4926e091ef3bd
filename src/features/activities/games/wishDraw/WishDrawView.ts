/*
 * Lets the player draw once or ten times from the chosen wishes, and shows those wishes in ten
 * cells. `update` fills the page from the activity's record, while taps send requests through
 * `DynamicActivityCon` or open the window for choosing. The answers come back as events to
 * `command`, which refreshes only what each event affects. The wishes and the count are read from
 * the record each time, so the record must be up to date before an event arrives.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { ItemUtils } from '#data/ItemUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { RedPrompt } from '#ui/red/RedPrompt';
import { ITEM_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import type { WishDrawResult } from '../calls';
import { itemCostOf, openSource, showItemCost } from '../costs';
import { GamePage } from '../GamePage';
import type { WishDrawItemSkin, WishDrawViewSkin } from './skins';
import type { WishDrawData, WishDrawDataSub } from './WishDrawData';

/**
 * Must match the parts `item1` to `item10` of the skin. Wishes beyond this number have no cell and
 * aren't shown.
 */
const CELLS = 10;
const MANY = 10;
const Red = { ONE: 123_001, TEN: 123_002, CHOOSE: 123_003 } as const;

export interface WishDrawView extends PartsOf<typeof WishDrawViewSkin> {}

/** Page on which the player draws from the chosen wishes. */
export class WishDrawView extends GamePage<WishDrawData> {
  static override skin = 'WishDrawViewSkin';
  #cells!: WishDrawItem[];
  /**
   * True from a tap on the log button until the log arrives. A log that the player hasn't requested opens no window.
   */
  #awaitsLog = false;
  /**
   * `command` takes whatever its other branches don't match for the log, so an event added here
   * needs its own branch there.
   */
  override commands = [Events.wishesKnown, Events.wishDrawn, Events.wishLogKnown, Events.wishPrizesChanged];

  protected get templateLabels() {
    return [];
  }

  protected override initUI(): void {
    super.initUI();
    // The cast allows access by a computed name: index 0 gives `item1`, and index 9 gives
    // `item10`.
    const parts = this as unknown as Record<string, WishDrawItem>;
    this.#cells = Array.from({ length: CELLS }, (_, index) => parts[`item${index + 1}`]);
  }

  protected override addUI(): void {
    super.addUI();
    const { oneBtn, tenBtn, getBtn, changeBtn, logBtn } = this;
    this.addL(oneBtn, 'tap', () => this.#draw(1));
    this.addL(tenBtn, 'tap', () => this.#draw(MANY));
    this.addL(changeBtn, 'tap', this.#choose);
    this.addL(getBtn, 'tap', () => {
      const cost = itemCostOf(this.data?.getCfg().cost);
      if (cost) openSource(cost.id);
    });
    this.addL(logBtn, 'tap', () => {
      // Set before the request, so that the flag is already up when the log arrives.
      this.#awaitsLog = true;
      DynamicActivityCon.in?.getWishDrawOperHistory(this.id);
    });
    for (const cell of this.#cells) {
      this.addL(cell, 'tap', () => {
        // Only an empty cell opens the window. A filled cell has the tip of its item instead.
        if (!cell.data) this.#choose();
      });
    }
  }

  override update(): void {
    super.update();
    const { data: record } = this;
    if (!record) return;
    const cost = itemCostOf(record.getCfg().cost);
    if (cost) {
      showItemCost(this.costView, cost, 1);
      showItemCost(this.costView2, cost, MANY);
    }
    this.updateImage(this.bg1, ConstD.getBgUrl('bg1', true));
    this.#showWishes();
    this.#showCount();
    // The conditions read `this.data` when they are called, so they don't hold on to a record that
    // has since been replaced.
    this.regRed(this.oneBtn, Red.ONE, () => this.data?.checkReward(1));
    this.regRed(this.tenBtn, Red.TEN, () => this.data?.checkReward(MANY));
    const isFirst = () => this.data?.isFirst;
    this.regRed(this.changeBtn, Red.CHOOSE, isFirst, undefined, undefined, undefined, { x: -5, y: 10 });
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.data) return;
    if (code === Events.wishesKnown) this.update();
    else if (code === Events.wishDrawn) this.#onDrawn(data);
    else if (code === Events.wishPrizesChanged) {
      this.#showWishes();
      // All three red points depend on `isFirst`: the first choice turns off `CHOOSE` and can turn
      // on the other two.
      RedPrompt.instance.checkRedByType(Red.CHOOSE, Red.ONE, Red.TEN);
    } else if (this.#awaitsLog) {
      this.#awaitsLog = false;
      UI.in.openUI('WishDrawLogView', data);
    }
  }

  #showWishes(): void {
    const wishes = this.data?.getSubDatas() ?? [];
    // `getSubDatas` returns a copy, so sorting doesn't change the record's own order. Wishes of
    // the qualities 3, 1, 2 fill the first three cells as 1, 2, 3, and the other seven cells get
    // undefined.
    wishes.sort((a, b) => a.rewardQuality - b.rewardQuality);
    for (const [index, cell] of this.#cells.entries()) cell.data = wishes[index];
  }

  #showCount(): void {
    const { wishCount = 0, maxWishCount } = this.data ?? {};
    this.countTxt.text = maxWishCount ? `${wishCount}/${maxWishCount}` : '不限';
  }

  #hasDrawsLeft(times: number): boolean {
    const { wishCount = 0, maxWishCount } = this.data ?? {};
    // With 95 of 100 draws used, one more fits (96), but ten more don't (105). A limit of 0 lets
    // any number through.
    return !maxWishCount || wishCount + times <= maxWishCount;
  }

  #choose(): void {
    UI.in.openUI('WishDrawChooseView', this.viewData);
  }

  #draw(times: number): void {
    const { data: record } = this;
    if (!record) return;
    if (record.isFirst) {
      Prompt.msgId('tip_wishdraw_needchoose');
      return;
    }
    const cost = itemCostOf(record.getCfg().cost);
    // If no draws are left, the request is sent without a check of the items. The server's refusal then shows the
    // reason.
    if (cost && (!this.#hasDrawsLeft(times) || this.canPay(cost, times)))
      DynamicActivityCon.in?.startWishDrawOper(this.id, times);
  }

  #onDrawn(results: readonly WishDrawResult[]): void {
    this.#showCount();
    // Merges the items of all results, so that ten draws open one window instead of ten.
    const items = ItemUtils.decodeDropItems(results.flatMap(({ itemArr }) => itemArr));
    UI.in.openUI('FuncGetItemsWindow', items);
  }
}

export interface WishDrawItem extends PartsOf<typeof WishDrawItemSkin> {}

/** A wish that the player has chosen, or an empty cell. */
export class WishDrawItem extends ItemView<WishDrawDataSub | undefined> {
  static override skin = 'WishDrawItemSkin';

  override update(): void {
    const item = this.data?.item;
    this.currentState = item ? 'normal' : 'none';
    this.updateImage(this.iconImg, item && ConstD.getItemIcon(item.icon));
    this.numGrp.visible = !!item && item.num > 1;
    this.numTxt.text = item ? CurrencyConstD.formatMoney(item.num) : '';
    // A cell is reused when the wishes change, so an emptied cell must drop the tip of its former
    // item.
    if (item) this.attachTip(this, ITEM_TIP, item);
    else this.detachTip(this);
  }
}

classes.register('WishDrawView', WishDrawView);
classes.register('WishDrawItem', WishDrawItem);
