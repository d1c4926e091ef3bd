/*
 * Shows an exchange shop as a page with a banner and a list of offers. Showing the page requests
 * the state of the goods, and the answer raises `exchangesKnown`, on which `command` assigns the
 * list again. The operator variant sends another request, uses another banner and sets the scroll
 * position on each update.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityPage } from '../ActivityPage';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import { ExchangeActivityData } from './ExchangeActivityData';
import type { ExchangeStackViewSkin } from './skins';

export interface ExchangeActivityStackView extends PartsOf<typeof ExchangeStackViewSkin> {}

/** Page of a shop that exchanges items for other items. */
export class ExchangeActivityStackView extends ActivityPage<ExchangeActivityData> {
  static override skin = 'ExchangeStackViewSkin';
  /**
   * `exchangeChanged` is left out, because the rows listen for it themselves and a single exchange
   * doesn't need a new list.
   */
  override commands = [Events.exchangesKnown];

  protected request({ mainActivityId, index = 0 }: TimeLimitSubData): void {
    TimeLimitCon.in?.getExchangeShopList(mainActivityId, index);
  }

  protected bannerOf(shop: ExchangeActivityData): string {
    return shop.bannerRes;
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  protected override onShow(): void {
    // The flag is static, so opening one exchange page makes `hasReward` false for all exchange
    // shops until the flag is set again.
    ExchangeActivityData.isShow = false;
    if (this.viewData) this.request(this.viewData);
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    this.updateImage(this.bannerBg, this.bannerOf(this.data));
    this.itemList.collection = this.data.list;
  }

  override command(): void {
    // The answer changes the offers in place, so the list holds the same objects as before, with
    // new counts.
    if (this.data) this.itemList.collection = this.data.list;
  }
}

/** Page of an operator's exchange shop. */
export class DynamicExchangeStackView extends ExchangeActivityStackView {
  static override skin = 'DynamicExchangeStackViewSkin';

  protected override request({ mainActivityId }: TimeLimitSubData): void {
    DynamicActivityCon.in?.getExchangeShopOperList(mainActivityId);
  }

  protected override bannerOf(shop: ExchangeActivityData): string {
    return shop.bannerRes2;
  }

  override update(): void {
    super.update();
    // The base class sets this only in `addUI`, so there an update keeps the scroll position.
    this.itemList.scrollV = 0;
  }
}

classes.register('ExchangeActivityStackView', ExchangeActivityStackView);
classes.register('DynamicExchangeStackView', DynamicExchangeStackView);
