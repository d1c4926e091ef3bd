/*
 * Displays a finished `OfflineRewards` record, which `PlayerRound` passes as the window's
 * parameter. Nothing is requested or granted here: `update` formats the record, adds the month
 * card's bonuses from `Welfarehall` and explains the time limits from the system parameters.
 */
import { ConstD } from '#data/ConstD';
import { GOLD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { VipRight } from '#data/VipRight';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, HOUR_SECONDS } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { vipAddition } from '#player/vip/vipAddition';
import { numToPercent } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { UISound } from '#ui/UISound';
import type { OfflineRewards } from './PlayerRound';
import type { OfflineRewardsSkin } from './skins';
import { Welfarehall } from './Welfarehall';

/**
 * Drops a started hour: 5400 seconds give 1.
 */
const hours = (seconds: number) => Math.floor(seconds / HOUR_SECONDS);

export interface OfflineRewardsView extends PartsOf<typeof OfflineRewardsSkin> {}

/** Window with the rewards for the time in which the player was offline. The player has already received them. */
export class OfflineRewardsView extends DialogView<OfflineRewards> {
  static override skin = 'OfflineRewardsSkin';

  override openMusic(): boolean {
    return false;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.panelBottomView.closeBtn, UISound.PANEL_CLOSE);
    this.onTap(this.sureBtn, this.close, UISound.OPEN_BOX);
  }

  override update(): void {
    this.updateImage(this.moneyIcon, ConstD.getCurrencyIconByType(GOLD));
    this.updateImage(this.expIcon, ConstD.getExpIcon());
    this.updateImage(this.itemIcon, ConstD.getCommonItemIcon());
    const { totalTime = 0, money = 0, exp = 0, items = [] } = this.params ?? {};
    // A comma-separated list of unit words. If it is empty, `formatTimespan` gets undefined and
    // uses its own default.
    const words = Msg.getContent('round_offline_time_format');
    const time = DateUtils.formatTimespan(totalTime, words ? words.split(',') : undefined);
    this.timeTxt.text = Msg.getPHE('round_offline_time_desc', time);
    this.ruleTxt.text = this.#rule();
    this.moneyTxt.text = String(money);
    this.expTxt.text = String(exp);
    this.itemTxt.text = String(items.length);
    const hall = Welfarehall.in;
    // Without a month card, or before `Welfarehall` exists, the text is '+0%' whatever the share.
    const bonus = (share = 0) => `+${hall?.hasMonthCard() ? numToPercent(share) : 0}%`;
    this.moneyAddTxt.text = bonus(hall?.monthCardInfo.addCoin);
    this.expAddTxt.text = bonus(hall?.monthCardInfo.addExp);
  }

  #rule(): string {
    const { time = 0, ratio = 0 } = Data.getSystemParam('ROUND_OFLINE_REWARD_DAMP') ?? {};
    // Added to `time` before rounding, so 5400 and 1800 seconds give 2 hours; rounded separately
    // they would give 1.
    const more = vipAddition(VipRight.OFFLINE_TIME);
    const max = Data.getSystemParam('ROUND_OFFLINE_REWARD_MAX_TIME') ?? 0;
    return Msg.getPHE('round_offline_reward_desc', hours(max), hours(time + more), numToPercent(ratio));
  }
}

// `PlayerRound` opens the window by this name, so both strings have to match.
classes.register('OfflineRewardsView', OfflineRewardsView);
