import { type Classes, use } from '#platform/core/classes';
import type { Calls } from '#platform/core/remote/calls';
import { type Words, wordsOf } from '#platform/core/words';
import { COMPONENTS, type Component, call, type Field, type Operation } from './components';
import type { Player } from './Player';
import type { PlayerCom } from './PlayerCom';

// Calls of the server go to the feature that has a method of the same name. This file lists the exceptions.

type Declared = keyof Calls<'Player', 'client'>;
type Undeclared<T extends string> = Exclude<Words<T>, Declared>;
type Missing<F, T extends string> = F extends Field ? Exclude<Words<T>, keyof Component<F>> : never;

type Pick = (all: any[]) => any[];

/**
 * Receiver of a call. `operation` is the method if its name differs from the call. `args` selects the
 * arguments.
 */
type Step =
  | { [F in Field]: readonly [to: F, operation?: Operation<F>, args?: Pick] }[Field]
  | readonly [to: 'RedPrompt' | 'PlatformUtils', operation?: string, args?: Pick];

/** `Step` without the check that the feature has the method. */
type AnyStep = readonly [to: Field | 'RedPrompt' | 'PlatformUtils', operation?: string, args?: Pick];
interface Relay<Name extends string = string> {
  readonly names: readonly Name[];
  readonly steps: readonly AnyStep[];
}

/** Features that receive a call under its own name. */
type Taker<S> = S extends readonly [infer F extends Field, undefined?, Pick?] ? F : never;

const relay = <const C extends string, const S extends readonly Step[]>(
  calls: [Undeclared<C> | Missing<Taker<S[number]>, C>] extends [never]
    ? C
    : { missing: Undeclared<C> | Missing<Taker<S[number]>, C> },
  steps: S,
) => ({ names: wordsOf(calls as string), steps }) as unknown as Relay<Words<C>>;

const none = () => [];
const first = (count: number) => (all: any[]) => all.slice(0, count);

const thenRed = <F extends Field>(field: F) =>
  [[field], [field, 'triggerRedPoint', none]] as unknown as readonly [readonly [F]];
const thenPrompt = <F extends Field>(field: F, operation?: string, args?: Pick) =>
  [[field], ['RedPrompt', operation, args]] as unknown as readonly [readonly [F]];

const RELAYS = [
  relay('onAvatarUpGrade', [['avatarTrain', undefined, first(3)]]),
  relay('onAttUpClear', [['_godEquipController', undefined, first(4)]]),
  relay('onBloodyBattleLeaveTeam', [['_bloodyBattle', undefined, none]]),
  relay('onChallengePersonalSBoss', [['_outSideCon', 'onChallengeSBoss']]),
  relay('onDelNoticeMsg', [['_gmAnnounce', 'removeAnnouncement']]),
  relay('onUpVeinLv', [['_heroVein', undefined, ([ret, isNew, vein]: any[]) => [ret, Boolean(isNew), vein]]]),
  // `onSendMsgId` doesn't contain the sender's camp, so 0 is inserted.
  relay('onSendMsgId', [['_chatController', undefined, (all: any[]) => [...all.slice(0, 6), 0, all[6]]]]),

  relay('onNotifyOnline', [['_party'], ['_fate'], ['_friendController']]),
  relay('onNotifyLevel onNotifyAbility onNotifyName onNotifyIcon onNotifySex', [
    ['_party'],
    ['_friendController'],
  ]),
  relay('onLoadHeroEquips', [['_heroEquips'], ['_godEquipController', undefined, first(1)]]),
  relay('onHeroEquipsChange', [['_heroEquips'], ['_godEquipController']]),

  // Updates the red point of the posters, because a new companion can complete a poster.
  relay('onLoadPetInfo onPetActive', [['_petController'], ['_posterSuit', 'triggerRedPoint', none]]),
  relay('onLoadPeriInfo onPeriActive', [['_periController'], ['_posterSuit', 'triggerRedPoint', none]]),
  relay('onLoadSoldierInfo onSoldierActive', [
    ['_soldierController'],
    ['_posterSuit', 'triggerRedPoint', none],
  ]),

  relay(
    `onUpdatePartyActivityLevel onGetPartyDayActivityAward onCompletePartyTask onAddParty onDisbandParty
    onAddPartyOK onPartyExpLevel onApplyToParty onApplyToPartyDel onChangePartyJob onUpdatePartySkill`,
    thenRed('_party'),
  ),
  relay(
    `onSendExpToAprentice onBuildUpGrade onGetBuildMateExps onAddBuildMateExp onSendBaiShiMsg onGetBaiShiMsg
    onGetReqShouTuList onReqShouTu onBeShouTu onAgreeShouTu onSyncMasterList onLeaveMaster onKickoutAprentice`,
    thenRed('_fate'),
  ),
  relay('onLoadPosterSuit onActiveFragment', thenRed('_posterSuit')),
  relay(
    `onGetPlatformVipPrivilege onReceivePlatformVipDailyGift onReceivePlatformVipLevelGift
    onPlatformVipBuy`,
    thenRed('_platformVip'),
  ),
  relay(
    `onReceivePlanBTaskAward onReportPlanB onPassPlanB onSyncAchievementAwardList
    onReceiveAchievementTaskAward onReceiveAchievementReachAward onReceiveAchievementDailyAward`,
    thenRed('_plan'),
  ),
  relay(
    'onLoadPartyPerBoss onChallengePartyPerBoss addPartyPerBossPass onMopPartyPerBoss',
    thenRed('_partyPerBoss'),
  ),
  relay('onSyncPlanBList onSyncAchievementList', [
    ['_plan'],
    ['_plan', 'refreshAllHero', none],
    ['_plan', 'triggerRedPoint', none],
  ]),
  relay('onDelParty', [['_party'], ['RedPrompt'], ['_party', 'triggerRedPoint', none]]),

  relay('onPartyBossList onUpdatePartyBossState', thenPrompt('_partyBossManager')),
  relay('onLoadPartyReqList onLoadParty', thenPrompt('_party')),
  relay('onLoadItems onBuyItemGrids', thenPrompt('_items')),
  relay('onFighterMathInfo', thenPrompt('_fighterMathController')),
  relay(
    `onBuyKingCount onKingEnd onReqKingAward onGetKingAward onChallengeKing onGetKingPointAward
    onGetKingRiseAward`,
    thenPrompt('_duelKingController'),
  ),
  relay(
    `onSyncTimeLimitList onGetTimeLimitList onGetAccumulateInfo onClaimAccumulateReward
    onAccumulateStatusChanged onGetShowRankList onClaimRankReward onMakeWish makeWishResult onGetSignInList
    onTimeLimitSign`,
    thenPrompt('_timeLimit'),
  ),
  relay(
    'onGetGradeEventInfo onClaimGradeEventReward onGradeEventStatusChanged',
    thenPrompt('_timeLimit', 'onTimeLimitAdvance', none),
  ),
  relay(
    'onGetGradeAllInfo onClaimGradeAllReward onGradeAllStatusChanged',
    thenPrompt('_timeLimit', undefined, none),
  ),
  relay(
    'onGetGroupBuyList onGroupBuyPersonNum onClaimGroupBuyReward onGroupBuyStatusChanged',
    thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),
  ),
  relay('onGetExchangeShopList onExchangeShopBuy', thenPrompt('_timeLimit', 'onTImelimitExchange', none)),
  relay(
    'onSyncDailyTaskList onSyncDailyActiveAwards onSyncMonthActiveAwards',
    thenPrompt('_dailyTask', 'checkDailyRedTip', none),
  ),
  relay('onShareInfo', thenPrompt('_gameShare', 'onTreasureChestShareInfo', none)),
  relay('onOpenShareBox', thenPrompt('_gameShare', 'onTreasureChestStatus', none)),
  relay('onOpenAddBox', thenPrompt('_gameShare', 'onTreasureChestAddBox', none)),
  relay('onLevelAward', thenPrompt('_gameShare', 'onTreasureChestLevelAward', none)),
  relay('onPostAward', thenPrompt('_gameShare', 'onTreasureChestPostAward', none)),
  relay('onGetInviteAward', thenPrompt('_gameShare', 'onTreasureChestReward', none)),

  relay('onBuyGoods onPlatformGiftAward', [['PlatformUtils']]),
];

/** Feature that is created with the player. See `furtherFeatures`. */
type Feature = (new () => PlayerCom) & ({ readonly in: unknown } | { readonly instance: unknown });

/** Calls without a receiver. Each call declared in a calls.ts needs a method in a feature or in the player. */
type Untaken = Exclude<
  Declared,
  | keyof Player
  | (typeof RELAYS)[number]['names'][number]
  | { [F in Field]: keyof Component<F> }[Field]
  | {
      [K in keyof Classes]: Classes[K] extends Feature ? keyof InstanceType<Classes[K]> : never;
    }[keyof Classes]
>;
true satisfies [Untaken] extends [never]
  ? true
  : { 'No feature with a `static in` has the operation': Untaken };

/** Calls each receiver, even if an earlier one has failed. Missing features are skipped. */
function deliver(player: Player, name: string, steps: readonly AnyStep[], args: any[]): void {
  for (const [to, operation = name, pick] of steps) {
    const receiver = to in COMPONENTS ? player[to as Field] : use(to as 'RedPrompt');
    call(receiver, operation, pick ? pick(args) : args);
  }
}

/** Methods of the player for the calls listed above. */
export const routed = Object.fromEntries(
  (RELAYS as readonly Relay[]).flatMap(({ names, steps }) =>
    names.map(name => [
      name,
      function (this: Player, ...args: any[]): void {
        deliver(this, name, steps, args);
      },
    ]),
  ),
);
