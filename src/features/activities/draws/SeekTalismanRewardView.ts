/*
 * Shows the result of a talisman draw and offers to repeat it. `params` holds both the prizes and
 * the settings of the draw, and the button sends the same settings again. `update` fills the
 * dialog for each result, while a change of the cost item in the bag refreshes just the cost.
 */
import { enoughColor } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { type DrawnItems, SeekTreasure } from './SeekTreasure';
import type { SeekTalismanRewardViewSkin } from './skins';

const ENOUGH = '#ECC43A';
const SHORT = '#c00c0c';

export interface SeekTalismanRewardView extends PartsOf<typeof SeekTalismanRewardViewSkin> {}

/** Shows the talismans that were drawn, with a button for the next draw. */
export class SeekTalismanRewardView extends DialogView<DrawnItems> {
  static override skin = 'SeekTalismanRewardViewSkin';
  override autoClose = true;
  override commands = [Events.itemsChanged];

  get #pool() {
    return SeekTreasure.in?.getInfoById(this.params?.drawId ?? 0);
  }

  protected override initUI(): void {
    listNamedRewards(this.itemList, 5);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.buyBtn, 'tap', () => {
      // Read at the time of the tap, so that the button repeats the latest draw if the dialog has
      // received new `params`.
      const { drawId = 0, type = 0, autoBuy } = this.params ?? {};
      SeekTreasure.in?.drawCard(drawId, type, autoBuy);
    });
  }

  override update(): void {
    if (!this.params) return;
    this.itemList.collection = this.params.items;
    this.itemList.scrollV = 0;
    this.#showCost();
    const { limitNum = 0, dayDrawNum = 0 } = this.#pool ?? {};
    // With a limit of 5 and 2 draws today, 3 are left. Pools without a limit hide the line, so the
    // negative number that they would give isn't seen.
    const left = limitNum - dayDrawNum;
    show(this.timesTxt, limitNum > 0);
    this.timesTxt.markup = Msg.getPHE('treasure_hunting_today_times', colored(enoughColor(left > 0), left));
  }

  #showCost(): void {
    const { type, autoBuy } = this.params ?? {};
    const pool = this.#pool;
    // Without a pool or a draw type there is no cost to work out, and the parts below keep their
    // state.
    if (!pool || !type) return;
    const { normalCostItem: itemId, itemMarketId } = pool;
    const held = BagItems.in?.getItemNumByItemId(itemId) ?? 0;
    const need = pool.itemCost(type);
    this.updateImage(this.tokenImg, ConstD.getItemIconById(itemId));
    this.tokenTxt.markup = Msg.getPHE('common_progress_1', held >= need ? ENOUGH : SHORT, held, need);
    this.buyBtn.label = Msg.getPHE(type === 1 ? 'treasure_hunting_once_time' : 'treasure_hunting_ten_times');
    // Pools without `itemMarketId` have no offer. They still show the cost in items, but hide the
    // price.
    const offer = itemMarketId ? Player.in?.shop?.getMarketItemInfo(itemMarketId) : undefined;
    // Number of items that the player lacks for the next draw. If `autoBuy` is on, the draw buys them.
    const missing = Math.max(0, need - held);
    // If the draw needs 8 items and the player holds 5, 3 are missing, and at a price of 20 the
    // text shows 60. The price is hidden if nothing is missing or `autoBuy` is off.
    show(this.moneyGrp, !!offer && !!autoBuy && missing > 0);
    if (!offer) return;
    this.updateImage(this.moneyImg, ConstD.getCurrencyIconByType(offer.moneyType));
    this.moneyTxt.text = String(offer.price * missing);
  }

  override command(...[, { itemIds }]: Heard<this>): void {
    // Changes of other items can't affect the cost, so they are ignored.
    if (itemIds.includes(this.#pool?.normalCostItem ?? 0)) this.#showCost();
  }
}

classes.register('SeekTalismanRewardView', SeekTalismanRewardView);
