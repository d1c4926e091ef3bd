/*
 * Guards the calls of a sign-in activity and writes the server's answers into the activity's
 * record. A check yields false to drop the call, a refusal with a message, true to let it pass, or
 * the prices to pay. The answers then update the day statuses and the red packet state, which the
 * next checks read.
 */
import { Msg } from '#framework/messages/Msg';
import { INGOTS_PER_YUAN } from '../activityTypes';
import { type Answers, always, type Checks, type OperationsOf, refuse } from '../requests';
import { type ContinuousLoginInfo, OPENED, Sign } from './ContinuousLoginInfo';
import type { signInOperationCalls } from './calls';

export const operationChecks = {
  getSignInOperList: always,
  // The result depends on `kind` and the day's status. With `kind` 0, a READY day is free and a
  // MISSED day costs `moneyNum`. With `kind` 1, a MISSED day with `moneyNum` 20 and
  // `loginMoneyNum` 50 lists both prices, while a READY or DONE day lists only the 50.
  signInOperSign(activity: ContinuousLoginInfo | undefined, _id, number, kind) {
    if (!activity) return false;
    if (!activity.get_isOpen()) return refuse('turntable_sign_in_fail_by not_open', activity.neededMoney);
    const day = activity.getDayInfoByDay(number);
    if (!day) return false;
    const { status, moneyType, moneyNum, loginMoneyType, loginMoneyNum } = day;
    const late = { moneyType, num: moneyNum };
    const double = { moneyType: loginMoneyType, num: loginMoneyNum };
    const paid = (...currencyArr: (typeof late)[]) => ({
      currencyArr,
      actionMsg: Msg.getContent('turntable_sign_in'),
      asksAlways: true,
    });
    if (!kind) return status === Sign.READY || (status === Sign.MISSED && paid(late));
    if (status === Sign.MISSED) return paid(late, double);
    return (status === Sign.READY || status === Sign.DONE) && paid(double);
  },
  signInOperReceiveRedPackets: (activity?: ContinuousLoginInfo) =>
    activity?.redPackete === OPENED ? refuse('common_have_get') : !!activity,
  getSignInOperRedPacketRecords: always,
} satisfies Checks<typeof signInOperationCalls>;

export const operationAnswers = {
  onGetSignInOperList: {
    change(activity: ContinuousLoginInfo, _id, redPacket, recharge, days) {
      activity.set_redPackete(redPacket);
      // The server counts ingots, but the record holds yuan.
      activity.set_rechargeMoney(recharge / INGOTS_PER_YUAN);
      for (const { day, status } of days) activity.getDayInfoByDay(day)?.set_status(status);
    },
  },
  onSignInOperSign: { error: 1 },
  signInOperSignResult: {
    change: (activity: ContinuousLoginInfo, _id, day, kind) =>
      activity.getDayInfoByDay(day)?.set_status(kind ? Sign.DOUBLE : Sign.DONE),
  },
  onSignInOperReceiveRedPackets: {
    error: 1,
    // After the player's own packet, the records are requested again, since the list on screen
    // predates it.
    change(activity: ContinuousLoginInfo, id, _ret, items) {
      activity.redPacketeItems = items;
      activity.set_redPackete(OPENED);
      this.owner.hall.getSignInOperRedPacketRecords(id);
    },
  },
  onGetSignInOperRedPacketRecords: {
    change: (activity: ContinuousLoginInfo, _id, logs) => activity.set_logArr(logs),
  },
} satisfies Answers<typeof signInOperationCalls>;

export type OperatorCalls = OperationsOf<typeof signInOperationCalls>;
