/*
 * Shows the price of one more challenge and how many purchases are left, and buys it with ingots.
 * `update` and `#buy` both work out price and limit from the game data, the VIP addition and the
 * current `Player`, so nothing is stored here that could become outdated. The count changes only
 * through the server: `#buy` just sends a request.
 */
import { ConstD } from '#data/ConstD';
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { HtmlUtils } from '#data/HtmlUtils';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import type { BuyTimesLimitWindowSkin } from '#player/purchases/skins';
import { vipAddition } from '#player/vip/vipAddition';
import { payAgreed } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';

const ENOUGH_COLOR = '#0c690e';
const NONE_COLOR = '#F95555';

export interface EncountBattleShopView extends PartsOf<typeof BuyTimesLimitWindowSkin> {}

/** Window that sells an additional challenge for the encounter ladder. */
export class EncountBattleShopView extends DialogView {
  static override skin = 'BuyTimesLimitWindowSkin';
  override autoClose = true;
  /**
   * A new VIP level can change `#total`.
   */
  override commands = [Events.vipLevelChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.sureBtn, 'tap', this.#buy);
    this.addL(this.cancelBtn, 'tap', this.close);
  }

  /**
   * A number, unlike `price` without the "#", which is the label from the skin.
   */
  get #price(): number {
    return Data.getSystemParam('ENCOUNTER_COUNT_INGOT_NUM') ?? 0;
  }
  get #total(): number {
    const more = vipAddition(VipRight.LADDER_CHALLENGES);
    return more + (Data.getSystemParam('ENCOUNTER_PURCHASE_MAX') ?? 0);
  }

  override update(): void {
    this.updateImage(this.coinIcon, ConstD.getCurrencyIconByType(INGOT));
    this.price.text = this.#price;
    // With 5 purchases from the data, 2 from VIP and 3 already used, this gives 4, shown as "4/7".
    // At 0 the number changes to the other colour.
    const left = this.#total - (Player.in?.encounterPurchase ?? 0);
    this.timeLimit.markup = `${HtmlUtils.color(left > 0 ? ENOUGH_COLOR : NONE_COLOR, String(left))}/${this.#total}`;
    show(this.vipTxt, false);
  }

  #buy(): void {
    const player = Player.in;
    if (!player) return;
    const free = Data.getSystemParam('ENCOUNTER_CHALLENGE_FREE_COUNT') ?? 0;
    // Challenges are sold only while the player has fewer than the free number: with 10 free ones,
    // a player who has 10 is refused and one who has 9 is not.
    const isRefused = refuses(
      [player.encounterCount >= free, 'arena_no_challenge_count'],
      [player.encounterPurchase >= this.#total, 'arena_purchase_max'],
    );
    if (isRefused) return;
    if (player.ownCurrencyNum(INGOT) >= this.#price)
      payAgreed(this, { moneyType: INGOT, num: this.#price }, () => player.hall.encounterBuyCount(1));
    else {
      // Without enough ingots no purchase is requested; the payment page opens instead.
      PlatformUtils.openPay();
      this.close();
    }
  }
}

classes.register('EncountBattleShopView', EncountBattleShopView);
