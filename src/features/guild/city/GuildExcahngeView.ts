/*
 * Shows the goods of a single random shop and lets the player buy them or pay for new ones. The
 * window requests the goods when it is built and redraws when the shop's events arrive, while a
 * cycle of one second drives the countdown. Each offer in the list is a separate item view that
 * listens for purchases and bag changes itself, so its costs stay current without a redraw of the
 * whole window.
 */
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { classes, type Of } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { GuildExcahngeItemSkin, GuildExcahngeViewSkin } from './skins';

/**
 * Serves as the ID in requests, as the key of the row in `RandomShopRefreshData` and as the tag by
 * which the window recognizes its own `shopKnown` events.
 */
const SHOP = 10_001;
const ENOUGH_COLOR = 0x1a4b01;
const SHORT_COLOR = 0xc00c0c;

/**
 * Looks the shop up anew on each call, since `Player.in` can be undefined. Callers then fall back
 * to an empty list or 0.
 */
const shop = () => Player.in?.shop;
type Offer = Of<'ShopItemInfo'>;

/**
 * Merges with the class of the same name, which gives the class typed fields for the parts of its
 * skin.
 */
export interface GuildExcahngeView extends PartsOf<typeof GuildExcahngeViewSkin> {}

/** Window of the guild's exchange shop. Its goods change at fixed times, or when the player pays for new ones. */
export class GuildExcahngeView extends DialogView {
  static override skin = 'GuildExcahngeViewSkin';
  override commands = [Events.shopKnown, Events.shopRenewed];
  /** Server time in milliseconds at which the goods change next. 0 if no change follows. */
  #next = 0;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.refreshBtn, () => shop()?.updateRandomShop(SHOP));
    shop()?.getRandomShopList(SHOP);
    this.addCycle(SECOND, () => this.#showTime());
  }

  override update(): void {
    // Must run before `#showRefresh`, which ends by drawing the countdown from `#next`.
    this.#findNext();
    this.goodsList.collection = shop()?.getRandomShopListById(SHOP, false) ?? [];
    this.#showRefresh();
  }

  override command(...[code, data]: Heard<this>): void {
    // A renewal redraws the price, the remaining count and the time. The goods are redrawn on
    // `shopKnown`, and those of other shops are ignored.
    if (code === Events.shopRenewed) this.#showRefresh();
    else if (data.tag === SHOP) this.update();
  }

  get #row() {
    return Data.getItem('RandomShopRefreshData', SHOP);
  }

  #findNext(): void {
    const { refreshTime } = this.#row ?? {};
    this.#next = refreshTime ? CronUtils.instance.getDefaultNextStartTime(refreshTime) : 0;
  }

  #showRefresh(): void {
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = this.#row?.refreshMoney ?? 0;
    this.costView.costNum_1 = shop()?.getRandomShopRefreshCost(SHOP) ?? 0;
    const left = shop()?.getRandomShopRefreshCount(SHOP) ?? 0;
    this.countTxt.text = left;
    this.countTxt.textColor = left > 0 ? ENOUGH_COLOR : SHORT_COLOR;
    this.#showTime();
  }

  #showTime(): void {
    // The cycle can run after the change is due, so negative values are cut to 0. With 90,500 ms
    // left, the text is made from 90 seconds.
    const left = Math.max(0, this.#next - DateUtils.serverNow);
    this.timeTxt.text = this.#next ? DateUtils.formatShortDigitTimespan(Math.floor(left / SECOND)) : '';
    show(this.timeTitle, this.#next > 0);
    // At 0 the start after this one is looked up, so the next cycle counts down again.
    if (this.#next && !left) this.#findNext();
  }
}

export interface GuildExcahngeItem extends PartsOf<typeof GuildExcahngeItemSkin> {}

export class GuildExcahngeItem extends ItemView<Offer> {
  static override skin = 'GuildExcahngeItemSkin';
  override commands = [Events.shopBought, Events.itemsChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.exchangeBtn, () => {
      // Reads `data` at the time of the tap, so the purchase is for the offer that the item holds
      // then.
      if (this.data) shop()?.buyRandomShop(this.data.id, 1);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { item, costItems, remainStock } = this.data;
    this.goodsItem.data = item;
    this.nameTxt.markup = item?.itemColorName ?? '';
    // An offer has room for two costs. If the second is missing, its place is hidden.
    this.#showCost(1, costItems[0]);
    this.#showCost(2, costItems[1]);
    show(this.exchangeBtn, remainStock > 0);
    show(this.doneBtn, remainStock <= 0);
  }

  override command(...[code, data]: Heard<this>): void {
    // Bag changes affect the held amounts, so they always redraw. A purchase redraws only if its
    // result is 0.
    if (code === Events.itemsChanged || !data.result) this.update();
  }

  /**
   * `place` completes the names of the parts: 1 leads to `cost1`, `costTxt1` and `numTxt1`.
   * Holding 3 of 5 needed gives "3/5" in `SHORT_COLOR`.
   */
  #showCost(place: 1 | 2, item: ItemLike | undefined): void {
    show(this[`cost${place}`], !!item);
    if (!item) return;
    const held = BagItems.in?.getItemNumByItemId(item.id) ?? 0;
    this[`costTxt${place}`].text = item.name;
    const numTxt = this[`numTxt${place}`];
    numTxt.text = `${held}/${item.num}`;
    numTxt.textColor = held >= item.num ? ENOUGH_COLOR : SHORT_COLOR;
  }
}

classes.register('GuildExcahngeView', GuildExcahngeView);
classes.register('GuildExcahngeItem', GuildExcahngeItem);
