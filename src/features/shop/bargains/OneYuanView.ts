/*
 * Fills the general offer window with one group from `OneYuanCon`, the group of `this.funcId`.
 * Offers are read from `OneYuanCon` and purchases are handed back to it, so this class stores no
 * state of its own. Changes arrive as events: the base class handles most of them, while a change
 * of a game feature is checked here and can close the window.
 */
import { inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import type { AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { NewFunction } from '#player/functions/NewFunction';
import { OfferWindow } from '#player/purchases/OfferWindow';
import { OneYuanCon } from './OneYuanCon';
import type { OneYuanInfo } from './OneYuanInfo';

/** IDs of game features. The window stays open when one of them opens or closes. */
const LASTING = [70_060, 70_062];
/** The window closes together with its game feature if the sale ends within this time, in milliseconds. */
const ENDING_MS = 30_000;

/** Window with a group of cheap offers from the game's tables. */
export class OneYuanView extends OfferWindow<OneYuanInfo> {
  static override skin = 'OneYuanViewSkin';
  override commands = [
    Events.oneYuanKnown,
    Events.oneYuanTimeChanged,
    Events.oneYuanBought,
    Events.functionStateChanged,
  ];

  override get offers(): readonly OneYuanInfo[] {
    return OneYuanCon.in?.getInfoListByFuncId(this.funcId) ?? [];
  }

  protected get secondsLeft(): number {
    // Both times are in milliseconds. A closing time 90,500 ms ahead gives 90.5, because nothing
    // is rounded here. Without an offer, or after its end, the result is 0.
    return Math.max(0, (this.offer?.closeTime ?? 0) - DateUtils.serverNow) / 1000;
  }

  protected buy(id: number): void {
    OneYuanCon.in?.oneYuanBuy(id);
  }

  protected showPictures({ priceText }: OneYuanInfo): void {
    // The background comes from the bundle of the group, so it doesn't depend on the offer that is
    // passed in. Only the slogan does.
    this.updateImage(this.bgImg, ConstD.getOneYuanBg(this.total?.bgResource));
    this.updateImage(this.sloganImg, priceText);
  }

  protected override itemsOf(offer: OneYuanInfo): ItemLike[] {
    const items = super.itemsOf(offer);
    if (!offer.isTotal) return items;
    // The minus sign puts high quality first: quality 5 becomes -5 and precedes quality 3. Items
    // of equal quality are ordered by ID.
    const worth = (item: ItemLike) => -(item.quality ?? 0);
    return items.sort(inOrder<ItemLike>(worth, ({ id }) => id));
  }

  override command(...heard: Heard<this>): void {
    const [code, data] = heard;
    if (code === Events.functionStateChanged) this.#checkFunction(data);
    else super.command(...heard);
  }

  #checkFunction({ funcId }: AppEvents[typeof Events.functionStateChanged]): void {
    if (LASTING.includes(funcId)) return;
    const { total } = this;
    // This is also true after the end, when the difference is negative. With 20 seconds left the
    // window closes if its feature is hidden, with 40 seconds left it stays open.
    const isEnding = !!total && total.closeTime - DateUtils.serverNow < ENDING_MS;
    const hasEnded = funcId === this.funcId && !NewFunction.isShow(funcId) && isEnding;
    if (!this.funcId || !total || hasEnded) this.close();
  }
}

classes.register('OneYuanView', OneYuanView);
