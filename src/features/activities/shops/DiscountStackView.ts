/*
 * Shows a discount shop as a page with a banner, a list of offers and a button that opens a link.
 * Showing the page requests the state of the goods. The answer changes the shop's record and
 * raises `discountsChanged`, on which `command` assigns the list again or refreshes one row. The
 * operator variant changes only the skin, the request and the banner.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { LinkUtils } from '#ui/links/LinkUtils';
import { ActivityPage } from '../ActivityPage';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { DiscountActivityData } from './DiscountActivityData';
import type { DiscountActivityStackViewSkin } from './skins';

export interface DiscountActivityStackView extends PartsOf<typeof DiscountActivityStackViewSkin> {}

/** Page of a shop with reduced prices. */
export class DiscountActivityStackView extends ActivityPage<DiscountActivityData> {
  static override skin = 'DiscountActivityStackViewSkin';
  override commands = [Events.discountsChanged, Events.promotionRaised, Events.moneyChanged];

  /**
   * A configuration without `index` requests the shop at position 0 of its group.
   */
  protected request({ mainActivityId, index = 0 }: TimeLimitSubData): void {
    TimeLimitCon.in?.getDiscountShopList(mainActivityId, index);
  }

  protected bannerOf(shop: DiscountActivityData): string {
    return shop.bannerRes;
  }

  protected override addUI(): void {
    super.addUI();
    // The link is looked up on each tap, so it belongs to the shop that the page has at that
    // moment.
    this.onTap(this.rechargeBtn, () => LinkUtils.openLink(this.data?.linkUrl));
    this.itemList.scrollV = 0;
  }

  protected override onShow(): void {
    if (!this.viewData) return;
    this.request(this.viewData);
    // The request needs only `viewData`, but this call needs `promoteType` from the record, so it
    // has a check of its own.
    if (this.data) TimeLimitCon.in?.onDiscountRedPoint(this.data.promoteType, false);
  }

  override update(): void {
    super.update();
    const { data: record } = this;
    if (!record) return;
    this.updateImage(this.bannerBg, this.bannerOf(record));
    this.itemList.collection = record.get_list(true);
    this.rechargeBtn.label = record.buttonLabel;
  }

  /**
   * Updates the list. After a purchase, only the row of the bought goods is updated, so that all rows stay in their
   * places.
   */
  override command(...[code, data]: Heard<this>): void {
    const { data: record } = this;
    if (!record) return;
    const isChange = code === Events.discountsChanged;
    // Promotion and money events are not about a single offer, so they leave this undefined.
    const subIndex = isChange ? data.subIndex : undefined;
    // Compared with undefined and not tested for truth, because 0 could be the number of an offer.
    const bought = subIndex !== undefined && record.getSubData(subIndex);
    const { collection } = this.itemList;
    // A single row can only be refreshed if its offer is in the current collection. Otherwise the
    // whole list is assigned, with true after an answer for the whole shop, and with false after a
    // promotion or money event or a purchase of an offer that isn't listed.
    if (bought && collection && collection.indexOf(bought) >= 0) collection.refreshItem(bought);
    else this.itemList.collection = record.get_list(isChange && subIndex === undefined);
  }
}

/** Page of an operator's shop with reduced prices. */
export class DynamicDiscountStackView extends DiscountActivityStackView {
  static override skin = 'DynamicDiscountStackViewSkin';

  protected override request({ mainActivityId }: TimeLimitSubData): void {
    DynamicActivityCon.in?.getDiscountShopOperList(mainActivityId);
  }

  protected override bannerOf(shop: DiscountActivityData): string {
    return shop.bannerRes2;
  }
}

classes.register('DiscountActivityStackView', DiscountActivityStackView);
classes.register('DynamicDiscountStackView', DynamicDiscountStackView);
