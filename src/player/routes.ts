import { type Classes, use } from '#platform/core/classes';
import type { Calls } from '#platform/core/remote/calls';
import { COMPONENTS, call, type Field, type Operation } from './components';
import type { Player } from './Player';
import type { PlayerCom } from './PlayerCom';

type CallName = keyof Calls<'Player', 'client'>;
type Arguments = any[];

/**
 * Receiver of a call: a field of the player or a static class, the name of its method, and a function that returns the
 * arguments for this method. By default, the method has the name of the call and gets all arguments.
 */
type Receiver<Name> =
  | { [F in Field]: readonly [to: F, method: Operation<F>, args?: SelectArguments] }[Field]
  | {
      [F in Field]: Name extends Operation<F>
        ? readonly [to: F, method?: undefined, args?: SelectArguments]
        : never;
    }[Field]
  | readonly [to: 'RedPrompt' | 'PlatformUtils', method?: string, args?: SelectArguments];
type SelectArguments = (all: Arguments) => Arguments;

const none = () => [];
const first = (count: number) => (all: Arguments) => all.slice(0, count);

/** Passes a call to a feature, and then updates the red points of this feature. */
const thenRed = <F extends Field>(field: F) => [[field], [field, 'triggerRedPoint', none]] as const;
/** Passes a call to a feature, and then to `RedPrompt`. */
const thenPrompt = <F extends Field>(field: F, method?: string, args?: SelectArguments) =>
  [[field], ['RedPrompt', method, args]] as const;

/**
 * Receivers of calls from the server. Calls that aren't listed here go to the feature that has a method of the same
 * name.
 */
const ROUTES = {
  onAvatarUpGrade: [['avatarTrain', undefined, first(3)]],
  onAttUpClear: [['_godEquipController', undefined, first(4)]],
  onBloodyBattleLeaveTeam: [['_bloodyBattle', undefined, none]],
  onChallengePersonalSBoss: [['_outSideCon', 'onChallengeSBoss']],
  onDelNoticeMsg: [['_gmAnnounce', 'removeAnnouncement']],
  onUpVeinLv: [['_heroVein', undefined, ([ret, isNew, vein]: any[]) => [ret, Boolean(isNew), vein]]],
  // `onSendMsgId` doesn't contain the sender's camp, so 0 is inserted.
  onSendMsgId: [['_chatController', undefined, (all: any[]) => [...all.slice(0, 6), 0, all[6]]]],
  onNotifyOnline: [['_party'], ['_fate'], ['_friendController']],

  onNotifyLevel: [['_party'], ['_friendController']],
  onNotifyAbility: [['_party'], ['_friendController']],
  onNotifyName: [['_party'], ['_friendController']],
  onNotifyIcon: [['_party'], ['_friendController']],
  onNotifySex: [['_party'], ['_friendController']],
  onLoadHeroEquips: [['_heroEquips'], ['_godEquipController', undefined, first(1)]],
  onHeroEquipsChange: [['_heroEquips'], ['_godEquipController']],

  // Updates the red point of the posters, because a new companion can complete a poster.
  onLoadPetInfo: [['_petController'], ['_posterSuit', 'triggerRedPoint', none]],
  onPetActive: [['_petController'], ['_posterSuit', 'triggerRedPoint', none]],
  onLoadPeriInfo: [['_periController'], ['_posterSuit', 'triggerRedPoint', none]],
  onPeriActive: [['_periController'], ['_posterSuit', 'triggerRedPoint', none]],
  onLoadSoldierInfo: [['_soldierController'], ['_posterSuit', 'triggerRedPoint', none]],
  onSoldierActive: [['_soldierController'], ['_posterSuit', 'triggerRedPoint', none]],

  onUpdatePartyActivityLevel: thenRed('_party'),
  onGetPartyDayActivityAward: thenRed('_party'),
  onCompletePartyTask: thenRed('_party'),
  onAddParty: thenRed('_party'),
  onDisbandParty: thenRed('_party'),
  onAddPartyOK: thenRed('_party'),
  onPartyExpLevel: thenRed('_party'),
  onApplyToParty: thenRed('_party'),
  onApplyToPartyDel: thenRed('_party'),
  onChangePartyJob: thenRed('_party'),
  onUpdatePartySkill: thenRed('_party'),

  onSendExpToAprentice: thenRed('_fate'),
  onBuildUpGrade: thenRed('_fate'),
  onGetBuildMateExps: thenRed('_fate'),
  onAddBuildMateExp: thenRed('_fate'),
  onSendBaiShiMsg: thenRed('_fate'),
  onGetBaiShiMsg: thenRed('_fate'),
  onGetReqShouTuList: thenRed('_fate'),
  onReqShouTu: thenRed('_fate'),
  onBeShouTu: thenRed('_fate'),
  onAgreeShouTu: thenRed('_fate'),
  onSyncMasterList: thenRed('_fate'),
  onLeaveMaster: thenRed('_fate'),
  onKickoutAprentice: thenRed('_fate'),

  onLoadPosterSuit: thenRed('_posterSuit'),
  onActiveFragment: thenRed('_posterSuit'),

  onGetPlatformVipPrivilege: thenRed('_platformVip'),
  onReceivePlatformVipDailyGift: thenRed('_platformVip'),
  onReceivePlatformVipLevelGift: thenRed('_platformVip'),
  onPlatformVipBuy: thenRed('_platformVip'),

  onReceivePlanBTaskAward: thenRed('_plan'),
  onReportPlanB: thenRed('_plan'),
  onPassPlanB: thenRed('_plan'),
  onSyncAchievementAwardList: thenRed('_plan'),
  onReceiveAchievementTaskAward: thenRed('_plan'),
  onReceiveAchievementReachAward: thenRed('_plan'),
  onReceiveAchievementDailyAward: thenRed('_plan'),

  onLoadPartyPerBoss: thenRed('_partyPerBoss'),
  onChallengePartyPerBoss: thenRed('_partyPerBoss'),
  addPartyPerBossPass: thenRed('_partyPerBoss'),
  onMopPartyPerBoss: thenRed('_partyPerBoss'),

  onSyncPlanBList: [['_plan'], ['_plan', 'refreshAllHero', none], ['_plan', 'triggerRedPoint', none]],
  onSyncAchievementList: [['_plan'], ['_plan', 'refreshAllHero', none], ['_plan', 'triggerRedPoint', none]],
  onDelParty: [['_party'], ['RedPrompt'], ['_party', 'triggerRedPoint', none]],

  onPartyBossList: thenPrompt('_partyBossManager'),
  onUpdatePartyBossState: thenPrompt('_partyBossManager'),

  onLoadPartyReqList: thenPrompt('_party'),
  onLoadParty: thenPrompt('_party'),

  onLoadItems: thenPrompt('_items'),
  onBuyItemGrids: thenPrompt('_items'),
  onFighterMathInfo: thenPrompt('_fighterMathController'),

  onBuyKingCount: thenPrompt('_duelKingController'),
  onKingEnd: thenPrompt('_duelKingController'),
  onReqKingAward: thenPrompt('_duelKingController'),
  onGetKingAward: thenPrompt('_duelKingController'),
  onChallengeKing: thenPrompt('_duelKingController'),
  onGetKingPointAward: thenPrompt('_duelKingController'),
  onGetKingRiseAward: thenPrompt('_duelKingController'),

  onSyncTimeLimitList: thenPrompt('_timeLimit'),
  onGetTimeLimitList: thenPrompt('_timeLimit'),
  onGetAccumulateInfo: thenPrompt('_timeLimit'),
  onClaimAccumulateReward: thenPrompt('_timeLimit'),
  onAccumulateStatusChanged: thenPrompt('_timeLimit'),
  onGetShowRankList: thenPrompt('_timeLimit'),
  onClaimRankReward: thenPrompt('_timeLimit'),
  onMakeWish: thenPrompt('_timeLimit'),
  makeWishResult: thenPrompt('_timeLimit'),
  onGetSignInList: thenPrompt('_timeLimit'),
  onTimeLimitSign: thenPrompt('_timeLimit'),

  onGetGradeEventInfo: thenPrompt('_timeLimit', 'onTimeLimitAdvance', none),
  onClaimGradeEventReward: thenPrompt('_timeLimit', 'onTimeLimitAdvance', none),
  onGradeEventStatusChanged: thenPrompt('_timeLimit', 'onTimeLimitAdvance', none),

  onGetGradeAllInfo: thenPrompt('_timeLimit', undefined, none),
  onClaimGradeAllReward: thenPrompt('_timeLimit', undefined, none),
  onGradeAllStatusChanged: thenPrompt('_timeLimit', undefined, none),

  onGetGroupBuyList: thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),
  onGroupBuyPersonNum: thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),
  onClaimGroupBuyReward: thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),
  onGroupBuyStatusChanged: thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),

  onGetExchangeShopList: thenPrompt('_timeLimit', 'onTImelimitExchange', none),
  onExchangeShopBuy: thenPrompt('_timeLimit', 'onTImelimitExchange', none),

  onSyncDailyTaskList: thenPrompt('_dailyTask', 'checkDailyRedTip', none),
  onSyncDailyActiveAwards: thenPrompt('_dailyTask', 'checkDailyRedTip', none),
  onSyncMonthActiveAwards: thenPrompt('_dailyTask', 'checkDailyRedTip', none),
  onShareInfo: thenPrompt('_gameShare', 'onTreasureChestShareInfo', none),
  onOpenShareBox: thenPrompt('_gameShare', 'onTreasureChestStatus', none),
  onOpenAddBox: thenPrompt('_gameShare', 'onTreasureChestAddBox', none),
  onLevelAward: thenPrompt('_gameShare', 'onTreasureChestLevelAward', none),
  onPostAward: thenPrompt('_gameShare', 'onTreasureChestPostAward', none),
  onGetInviteAward: thenPrompt('_gameShare', 'onTreasureChestReward', none),

  onBuyGoods: [['PlatformUtils']],
  onPlatformGiftAward: [['PlatformUtils']],
} satisfies { readonly [Name in CallName]?: readonly Receiver<Name>[] };

/** Class of a feature that is created with the player, but has no field there. See `furtherFeatures`. */
type FurtherFeature = (new () => PlayerCom) & ({ readonly in: unknown } | { readonly instance: unknown });

/** Calls for which neither the player nor a feature has a method. */
type Unhandled = Exclude<
  CallName,
  | keyof Player
  | keyof typeof ROUTES
  | { [F in Field]: Operation<F> }[Field]
  | {
      [K in keyof Classes]: Classes[K] extends FurtherFeature ? keyof InstanceType<Classes[K]> : never;
    }[keyof Classes]
>;
// The compiler reports unhandled calls here as missing properties.
({}) satisfies Record<Unhandled, unknown>;

/** Calls each receiver, even if an earlier one has failed. Missing features are skipped. */
function deliver(player: Player, name: string, args: Arguments): void {
  const receivers: readonly Receiver<any>[] = ROUTES[name as keyof typeof ROUTES];
  for (const [to, method = name, select] of receivers) {
    const receiver = to in COMPONENTS ? player[to as Field] : use(to as 'RedPrompt');
    call(receiver, method, select ? select(args) : args);
  }
}

/** Methods of the player for the calls in `ROUTES`. */
export const routed = Object.fromEntries(
  Object.keys(ROUTES).map(name => [
    name,
    function (this: Player, ...args: Arguments): void {
      deliver(this, name, args);
    },
  ]),
);
