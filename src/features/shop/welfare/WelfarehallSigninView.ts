/*
 * Shows the month's sign-in days as rows, with the next cumulative reward and its progress in a
 * strip above them. Rewards come from `Welfarehall`, while the progress is the player's `signDay`.
 * Taps only send requests through `Welfarehall`; neither class changes a status itself, so a row
 * shows a new state once the player's properties have changed and `update` has run again.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { setBtnEnabled } from '#ui/common/locks';
import { ItemView } from '#ui/ItemView';
import { showClaim } from '#ui/widgets/claiming';
import { show } from '#ui/widgets/show';
import type { SignInDayInfo } from './records';
import type { WelfarehallSigninViewItemSkin, WelfarehallSigninViewSkin } from './skins';
import { RED, Welfarehall } from './Welfarehall';
import { WelfarePage } from './WelfarePage';

/**
 * Must equal the value that marks a reward as never doubled in the `vipLv` column of SignData.
 */
const NEVER_DOUBLED = -1;

export interface WelfarehallSigninView extends PartsOf<typeof WelfarehallSigninViewSkin> {}

/** Page on which the player signs in. Shows the days of the month, and the rewards for the number of sign-ins. */
export class WelfarehallSigninView extends WelfarePage {
  static override skin = 'WelfarehallSigninViewSkin';
  override commands = [
    Events.signDayChanged,
    Events.signMonthChanged,
    Events.signFlagChanged,
    Events.pileRewardChanged,
  ];
  protected readonly banner = 2;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => Welfarehall.in?.reqSignGetPileReward());
    this.bindItem(this.getBtn, RED.pile);
    this.itemList.scrollV = 0;
  }

  protected override showPage(): void {
    const hall = Welfarehall.in;
    this.itemList.collection = hall?.getSignInListMonth() ?? [];
    const signDay = Player.in?.signDay ?? 0;
    this.pileTxt.text = Msg.getPHE('welfarehall_sign_in_cumulative_reward_progress', signDay);
    const pile = hall?.returnCumulativeSignInItem();
    const [item] = pile?.itemArr ?? [];
    if (item) this.pileItem.data = item;
    this.targetTxt.text = String(pile?.addNum ?? '');
    // Needs a current reward and enough sign-ins: with `addNum` 7, the button is disabled at
    // `signDay` 6 and enabled at 7.
    setBtnEnabled(this.getBtn, !!pile && signDay >= pile.addNum);
  }
}

export interface WelfarehallSigninViewItem extends PartsOf<typeof WelfarehallSigninViewItemSkin> {}

export class WelfarehallSigninViewItem extends ItemView<SignInDayInfo> {
  static override skin = 'WelfarehallSigninViewItemSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the time of the tap, so the request fits the day that the row shows then.
    this.onTap(this.getBtn, () => Welfarehall.in?.signUp(this.data.month, this.data.day));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.titleTxt.text = Msg.getPHE('welfarehall_sign_in_title', data.day);
    show(this.doubleGrp, data.vipLv !== NEVER_DOUBLED);
    this.doubleTxt.text = Msg.getPHE('welfarehall_sign_in_double_reward_vip_level', data.vipLv);
    this.itemList.collection = data.itemArr;
    // The getter works out the status on each read. With `signDay` 4 and `signFlag` false, days 1
    // to 4 are taken, day 5 is ready and day 6 is still open.
    showClaim(this, data.status);
    this.getBtn.label = Msg.getContent(data.status ? 'common_get' : 'common_no_get');
    // Passes the day along with the code, so that the binding is for this row's day and not for
    // sign-in as a whole.
    this.bindItem(this.getBtn, RED.day, [data.day]);
  }
}

classes.register('WelfarehallSigninView', WelfarehallSigninView);
classes.register('WelfarehallSigninViewItem', WelfarehallSigninViewItem);
