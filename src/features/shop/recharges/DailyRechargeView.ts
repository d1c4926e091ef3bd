/*
 * Shows today's tiers as tabs and derives the state, button and reward list of the page from the
 * selected one. A new day or a changed tier rebuilds the tabs and selects one again, while a grown
 * ingot count only updates the amount. The claim button just asks `DailyChargeCon`, and the page
 * changes when the event for the new status arrives.
 */
import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { DialogView } from '#ui/DialogView';
import { UISound } from '#ui/UISound';
import { show } from '#ui/widgets/show';
import { DailyChargeCon, type DailyRechargeTabBarInfo, RED } from './DailyChargeCon';
import type { DailyRechargeViewSkin } from './skins';

/** Skin states by the status of the reward. */
const STATES = ['no_get', 'can_get', 'have_get'];

export interface DailyRechargeView extends PartsOf<typeof DailyRechargeViewSkin> {}

/** Window with the price in yuan of the ingots that the player has bought today, and the rewards for buying ingots. */
export class DailyRechargeView extends DialogView {
  static override skin = 'DailyRechargeViewSkin';
  override centerOffsetV = 0;
  override commands = [Events.dailyChargeRenewed, Events.dailyChargeGrew, Events.dailyChargeChanged];

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.addL(this.closeBtn, 'tap', this.close);
    this.addL(this.rechargeBtn, 'tap', () => PlatformUtils.openPay());
    this.addL(this.getBtn, 'tap', () => {
      const tier = this.#tier;
      if (tier) DailyChargeCon.in?.claimDailyRechargeReward(tier.index);
    });
    this.addL(this.tabBar, 'itemTap', this.#showTier);
  }

  override update(): void {
    const today = DailyChargeCon.in?.curDailyRechargeInfo;
    if (today) {
      const tiers = today.dailyRechargeTabBarInfoArr;
      this.tabBar.collection = tiers;
      // Selects the last claimable tier: statuses 2, 1, 1, 0 give index 2. If none is claimable,
      // `findLastIndex` returns -1, which becomes the first tab.
      this.tabBar.selectedIndex = Math.max(
        0,
        tiers.findLastIndex(({ status }) => status === Claim.READY),
      );
    }
    this.#showTier();
    this.#showAmount();
  }

  override command(...[code]: Heard<this>): void {
    // Leaves the selected tab alone. If the growth made a tier claimable, `dailyChargeChanged` has
    // already caused an update.
    if (code === Events.dailyChargeGrew) this.#showAmount();
    else this.update();
  }

  get #tier(): DailyRechargeTabBarInfo | undefined {
    return this.tabBar.selectedItem;
  }

  #showTier(): void {
    const tier = this.#tier;
    // Comes before the return, so the text box is also hidden when no tier is selected.
    show(this.descGrp, !!tier?.desc);
    if (!tier) return;
    this.descTxt.text = tier.desc;
    // A status outside the list falls back to the state without the claim button.
    this.currentState = STATES[tier.status] ?? STATES[0];
    this.getBtn.filters = tier.status === Claim.TAKEN ? FiltersUtils.GRAY_FILTER : null;
    this.bindItem(this.getBtn, RED, [tier.id, tier.index]);
    this.itemList.collection = DropGroupUtils.getAllDropItems(tier.dropId);
    // The previous tier's list may have been scrolled.
    this.itemList.scrollV = 0;
  }

  #showAmount(): void {
    const ingots = DailyChargeCon.in?.ingotCount ?? 0;
    this.amountTxt.text = Msg.getPHE('common_unit_1', PlatformUtils.transformToRMB(ingots));
  }
}

classes.register('DailyRechargeView', DailyRechargeView);
