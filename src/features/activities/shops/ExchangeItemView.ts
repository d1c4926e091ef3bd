/*
 * Draws one row of an exchange shop: the price in items, the item to get, the exchanges that are
 * left and the number of cost items owned. `update` draws the whole row, while `command` redraws
 * only what an event affects, through `#showLeft` or `#showOwned`. A tap on the button goes to
 * `exchange`, which the operator variant overrides along with the price format.
 */
import { enoughColor } from '#data/ColorUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { ExchangeActivitySubData } from './ExchangeActivityData';
import type { ExchangeItemViewSkin } from './skins';

export interface ExchangeActivityItemView extends PartsOf<typeof ExchangeItemViewSkin> {}

/** An offer of an exchange shop, with its price in items. */
export class ExchangeActivityItemView extends ItemView<ExchangeActivitySubData> {
  static override skin = 'ExchangeItemViewSkin';
  override commands = [Events.exchangeChanged, Events.itemsChanged];
  /** Format of the price: `$0` is the number of items that the player has, `$1` the needed number. */
  protected readonly costForm: string = '{$0}/{$1}';

  protected override addUI(): void {
    super.addUI();
    // `costForm` is an instance field, so a subclass's value exists only once construction has
    // finished. Reading it here relies on `addUI` running after the constructors.
    this.haveItem.costForm_1 = this.costForm;
    this.addL(this.exchangeBtn, 'tap', () => this.exchange(this.data));
  }

  protected exchange({ openId, index, subIndex }: ExchangeActivitySubData): void {
    TimeLimitCon.in?.exchangeShopBuy(openId, index, subIndex);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.haveItem.itemId_1 = data.costItemId;
    this.haveItem.costNum_1 = data.costNum;
    this.exchangeItem.data = data.item;
    this.#showLeft(data);
    this.#showOwned(data);
  }

  override command(...[code]: Heard<this>): void {
    if (!this.data) return;
    // The event's data isn't compared with this row, so an exchange of another offer redraws the
    // count too, from this row's own offer.
    if (code === Events.exchangeChanged) this.#showLeft(this.data);
    else this.#showOwned(this.data);
  }

  #showLeft({ isNoLimit, currentNum, checkNumEnough }: ExchangeActivitySubData): void {
    // With `buyMax` 5 and 3 exchanges left, the text gets 3. With `buyMax` 0 it gets the message
    // for no limit, and the button stays visible.
    const left = isNoLimit ? Msg.getContent('shop_buy_no_limit') : currentNum;
    this.remainText.text = Msg.getPHE('time_limit_exchange_num', left);
    this.exchangeBtn.visible = this.itemNum.visible = checkNumEnough;
    // Takes the place of the button, which lies in the same cell of the skin.
    this.markImg.visible = !checkNumEnough;
  }

  #showOwned({ costItemId, costNum }: ExchangeActivitySubData): void {
    // Without a bag controller, the player counts as owning 0 items.
    const owned = BagItems.in?.getItemNumByItemId(costItemId) ?? 0;
    const text = Msg.getPHE('common_progress_4', owned, costNum);
    // With 3 owned and 5 needed, the text gets both numbers and `enoughColor` gets false. Owning
    // exactly 5 counts as enough.
    this.itemNum.markup = colored(enoughColor(owned >= costNum), text);
  }
}

/** Row of an offer in an operator's exchange shop. */
export class DynamicExchangeItemView extends ExchangeActivityItemView {
  /**
   * With 3 owned and 5 needed, the price shows only the 5. The owned number still appears in
   * `itemNum`.
   */
  protected override readonly costForm = '{$1}';

  protected override exchange({ openId, subIndex }: ExchangeActivitySubData): void {
    DynamicActivityCon.in?.exchangeShopOperBuy(openId, subIndex);
  }
}

classes.register('ExchangeActivityItemView', ExchangeActivityItemView);
classes.register('DynamicExchangeItemView', DynamicExchangeItemView);
