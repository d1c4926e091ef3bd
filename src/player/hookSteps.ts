import { Channel } from '#data/ChatConstD';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App, type Change, type EventCode } from '#platform/core/App';
import { callPage, pageSetting } from '#platform/core/bridge';
import { CallLater } from '#platform/core/CallLater';
import { isA, use } from '#platform/core/classes';
import type { EventWith } from '#platform/core/heard';
import type { Props } from '#platform/core/remote/calls';
import { RenderUtils } from '#platform/views/RenderUtils';
import { SceneManager } from '#scene/SceneManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { roleReport } from '#ui/roleReport';
import { UI } from '#ui/UI';
import { call, type Field, type Operation } from './components';
import { NewFunction } from './functions/NewFunction';
import type { Player } from './Player';
import type { PlayerCom } from './PlayerCom';

export type Prop = keyof Props<'Player'>;

/** Action after the server has changed a property. */
export type Step = (player: Player, old: any, name: Prop) => unknown;

export const event =
  (code: EventCode): Step =>
  () =>
    App.dispatch(code);

export const changed =
  (code: EventWith<Change<any>>): Step =>
  (player, old, name) =>
    App.dispatch<string>(code, { now: player[name], old });

/**
 * Returns an action that calls a method of a feature. `args` creates the arguments from the player and the
 * previous value.
 */
export const tell =
  <F extends Field>(
    field: F,
    operation: Operation<F>,
    args: (player: Player, old: any) => unknown[] = () => [],
  ): Step =>
  (player, old) =>
    call(player[field], operation, args(player, old));

export const prompt =
  (operation: string): Step =>
  () =>
    call(RedPrompt.instance, operation);

export const red =
  (field: Field): Step =>
  player =>
    (player[field] as Partial<PlayerCom> | undefined)?.triggerRedTip?.();

export const old = (_: Player, value: unknown) => [value];
export const now =
  (name: Prop) =>
  (player: Player): unknown[] => [player[name]];

export const reportUser: Step = () => use('PlatformUtils')?.reportUserInfo();
export const vipTitle: Step = () => SceneManager.in.updatePlayerVipTitle();

/**
 * Checks the special bosses in the next frame, because several of their conditions can change at the same
 * time.
 */
export const unlockBosses: Step = player => {
  const info = player._specialBossCon?.get_sysInfo();
  if (info) CallLater.add(info.updateBossIsUnlock, info);
};

export const daily = (code: EventCode, ...between: Step[]): Step[] => [
  event(code),
  ...between,
  prompt('checkDailyRedTip'),
  red('_dailyTask'),
];
export const welfare = tell('_welfarehall', 'onRedTipStatusChange');

export const ifRisen =
  (step: Step): Step =>
  (player, before, name) => {
    if (Number(player[name]) > before) step(player, before, name);
  };

export const chatLine = (message: string): Step =>
  ifRisen((player, before, name) =>
    player._chatController?.onSendMsg(Channel.SYSTEM, '', Msg.getPHE(message, Number(player[name]) - before)),
  );

/** Properties in the order of their currency type, which starts at 1. */
export const CURRENCIES = [
  'ingot',
  'bindIngot',
  'gold',
  'resort',
  'friendPoint',
  'partyContri',
  'fighterMathScore',
  'teachPoint',
  'kingPoint',
  'arenaPoint',
  'fairylandPoint',
  'honorPoint',
  'fatePoint',
] as const;
type Currency = (typeof CURRENCIES)[number];

export const money: Step = (player, before, name) =>
  player.currencyChange(CURRENCIES.indexOf(name as Currency) + 1, Number(player[name]), before);

/** Opens a window that offers funds and the month card when the player has spent ingots and has few left. */
export const offerIngots: Step = ({ ingot }, before) => {
  const guide = Data.getSystemParam('INGOT_COST_GUIDE');
  if (guide && ingot < before && ingot < guide.currencyNum) use('RechargePopUpWindow')?.checkShowWindow();
};

/** Page of `TimeLimitView` that offers a gift for the first payment. */
const FIRST_RECHARGE = { activityId: 1000, subId: 31 };
/** `funcId` of the activities with login gifts. */
const LOGIN_GIFTS = 70045;

export const showFirstRecharge: Step = (player, before) => {
  if (before) return;
  const { activityId, subId } = FIRST_RECHARGE;
  const activity = player._timeLimit?.getTimeLimitActivity(activityId);
  const sub = activity?.getSubDataByActivityId(subId);
  if (sub?.data && sub.isOpen && NewFunction.isOpen(activity!.funcId))
    UI.in.openUI('TimeLimitView', `${activityId}:${subId}`);
};

/** Adds the payment to the activities with login gifts. These gifts require a certain amount of payments. */
export const countForGifts: Step = (player, before) => {
  const paid = use('PlatformUtils')?.transformToRMB(player.rechargeIngotTotal - before) ?? 0;
  for (const { data } of player._dynamicActivityCon?.getInfoArrByFuncId(LOGIN_GIFTS) ?? []) {
    if (isA(data, 'ContinuousLoginInfo') && data.value)
      data.set_rechargeMoney(data.rechargeMoney + paid, true);
  }
};

export const reportLevel: Step = (player, before) => {
  const { rid, svrId, ability, level } = player;
  const login = pageSetting('$serverData');
  if (login) callPage('sdk_report_levelup', login.channel, rid, login.uid, svrId, ability, level, before);
};

export const showLevel: Step = ({ level }) => {
  if (level < (Data.getSystemParam('LEVEL_UP_EFFECT') ?? 0)) return;
  RenderUtils.playSceneEffect(ConstD.getUIEffect('djts'), 'idle');
};

export const reportRole: Step = player => callPage('SDKRoleLevelUp', roleReport(player));

export const announceSvip: Step = ({ _vipManager, vipLevel }, before) => {
  if (_vipManager?.isShowSvip(vipLevel) && !_vipManager.isShowSvip(before))
    App.dispatch(Events.plotEventRaised, { event: 'SVIPDZ1J' });
};

export const setMonthCard =
  (name: 'monthCard_m' | 'monthCardPrize_m', factor = 1): Step =>
  player => {
    const info = player._welfarehall?.monthCardInfo;
    if (info) info[name] = player[name] * factor;
  };

export function lvInfo(diamonds: Player['_diamondCon']) {
  return diamonds?.get_sysInfo().lvInfo;
}

export function altar(name: Prop): Step {
  return tell('_seekTreasure', 'onAltarIdChange', (player, before) => [player[name], before, true]);
}
