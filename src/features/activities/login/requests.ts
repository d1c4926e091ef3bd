import { Msg } from '#framework/messages/Msg';
import type { Struct } from '#platform/core/remote/calls';
import { type Answers, type Asks, freely, type OperationsOf, refuse } from '../requests';
import type { RedPacketLog, signInOperationCalls } from './calls';

/** What the requests ask of the record. */
export interface SignInRecord {
  /** Enough has been paid for it to begin. */
  readonly get_isOpen: () => boolean;
  /** What must be paid, in tenths of the money's unit. */
  readonly value: number;
  readonly redPackete: number;
  redPacketeItems: readonly Struct<'ItemInfo'>[];
  getDayInfoByDay(day: number): SignInDay | undefined;
  set_redPackete(state: number): void;
  set_rechargeMoney(money: number): void;
  set_logArr(logs: readonly RedPacketLog[]): void;
}

interface SignInDay {
  /** 1 can be signed, 2 signed, 3 must be paid for, 4 signed with the double sign. */
  readonly status: number;
  readonly moneyType: number;
  readonly moneyNum: number;
  readonly loginMoneyType: number;
  readonly loginMoneyNum: number;
  set_status(status: number): void;
}

const READY = 1;
const SIGNED = 2;
const MISSED = 3;
const SIGNED_TWICE = 4;

export const operationAsks = {
  getSignInOperList: freely,
  signInOperSign(activity: SignInRecord | undefined, _id, number, kind) {
    if (!activity) return false;
    if (!activity.get_isOpen()) return refuse('turntable_sign_in_fail_by not_open', activity.value / 10);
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
    if (!kind) return status === READY || (status === MISSED && paid(late));
    if (status === MISSED) return paid(late, double);
    return (status === READY || status === SIGNED) && paid(double);
  },
  signInOperReceiveRedPackets: (activity?: SignInRecord) =>
    activity?.redPackete === 1 ? refuse('common_have_get') : !!activity,
  getSignInOperRedPacketRecords: freely,
} satisfies Asks<typeof signInOperationCalls>;

export const operationAnswers = {
  onGetSignInOperList: {
    change(activity: SignInRecord, _id, redPacket, recharge, days) {
      activity.set_redPackete(redPacket);
      activity.set_rechargeMoney(recharge / 10);
      for (const { day, status } of days) activity.getDayInfoByDay(day)?.set_status(status);
    },
  },
  onSignInOperSign: { error: 1 },
  signInOperSignResult: {
    change: (activity: SignInRecord, _id, day, kind) =>
      activity.getDayInfoByDay(day)?.set_status(kind ? SIGNED_TWICE : SIGNED),
  },
  onSignInOperReceiveRedPackets: {
    error: 1,
    change(activity: SignInRecord, id, _ret, items) {
      activity.redPacketeItems = items;
      activity.set_redPackete(1);
      this.owner.hall.getSignInOperRedPacketRecords(id);
    },
  },
  onGetSignInOperRedPacketRecords: {
    change: (activity: SignInRecord, _id, logs) => activity.set_logArr(logs),
  },
} satisfies Answers<typeof signInOperationCalls>;

export type OperatorCalls = OperationsOf<typeof signInOperationCalls>;
