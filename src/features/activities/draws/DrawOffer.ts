import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { pauseTaps } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import { ITEM_TIP } from '#ui/Tips';
import { View } from '#ui/View';
import { DRAWS, type DrawInfo } from './DrawInfo';
import { DRAW_RED, SeekTreasure } from './SeekTreasure';
import { DRAW_WORDS, type DrawOfferSkin, FREE_DRAW } from './skins';

export interface DrawOffer extends PartsOf<typeof DrawOfferSkin> {}

/**
 * Shows the price, gift and button for one kind of draw. After a payment, the button is disabled until the window
 * enables it again.
 */
export class DrawOffer extends View {
  static override skin = 'DrawOfferSkin';
  override commands = [
    Events.itemsChanged,
    Events.drawsKnown,
    Events.drawAnswered,
    Events.drawPaid,
    Events.drawButtonsChanged,
  ];
  #pool: DrawInfo | undefined;
  #kind = 1;
  /** Factor by which the shown price is multiplied. */
  #factor = 1;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.buyBtn, 'tap', () => {
      const shown = this.#factor;
      this.#showCost();
      // The discount can have ended a moment ago. The player must see the new price before the next tap counts.
      if (this.#factor > shown) pauseTaps();
      else if (this.#pool) SeekTreasure.in?.drawCard(this.#pool.drawId, this.#kind);
    });
  }

  /** Shows the offer of a pool. If `altarType` isn't 0, the button can have a red point. */
  setOffer(pool: DrawInfo | undefined, kind: number, altarType = 0): void {
    this.#pool = pool;
    this.#kind = kind;
    this.buyBtn.enabled = true;
    if (altarType) this.bindItem(this.buyBtn, DRAW_RED, [altarType, kind]);
    this.#showCost();
  }

  #showCost(): void {
    const pool = this.#pool;
    const isFree = this.#kind === 1 && !!pool?.isFree && !!SeekTreasure.in?.hasTimes(pool);
    this.buyBtn.label = isFree ? FREE_DRAW : DRAW_WORDS[this.#kind];
    if (!this.isReady || !pool || !(pool.normalCostType || pool.normalCostItem)) return;
    const { itemId, itemNum, moneyType, moneyNum, factor } = SeekTreasure.in!.costOf(pool, this.#kind);
    this.#factor = factor;
    const { costView, giveItem, giveTitle, discountGrp } = this;
    const isReduced = !isFree && !!moneyType && factor < 1;
    costView.visible = !isFree;
    // The price fills the placeholders of this text.
    costView.costForm_1 = Msg.getContent(moneyType ? 'common_progress_7' : 'common_progress_4');
    if (moneyType) costView.currencyId_1 = moneyType;
    else costView.itemId_1 = itemId;
    costView.costNum_1 = moneyType ? moneyNum : itemNum;
    costView.discountNum_1 = isReduced ? moneyNum * factor : undefined;
    discountGrp.visible = isReduced;
    this.discountTxt.text = isReduced ? Msg.getPHE('shop_discount_lable', tenths(factor)) : '';

    const gift = pool.giveItem;
    giveItem.data = gift;
    giveItem.visible = giveTitle.visible = !!gift;
    this.giveTxt.text = gift?.name ?? '';
    this.giveNumTxt.text = gift ? `×${gift.num * DRAWS[this.#kind]}` : '';
    if (gift) this.attachTip(giveItem, ITEM_TIP, gift);
    else this.detachTip(giveItem);
  }

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.drawPaid) this.buyBtn.enabled = false;
    if (code !== Events.itemsChanged || event.itemIds.includes(this.#pool?.normalCostItem ?? 0))
      this.#showCost();
  }
}

/** Removes rounding errors: 10 × 0.57 would be 5.699999999999999. */
const tenths = (factor: number) => Number((10 * factor).toFixed(6));

classes.register('DrawOffer', DrawOffer);
