import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import { mainRoom } from '../ownRoomAgent';

type Params = readonly (string | undefined)[];

/** Condition for opening a window, and the message that is shown if the condition isn't met. */
interface Condition {
  readonly holds: (params: Params, showMsg: boolean) => unknown;
  readonly message?: string;
  /** Set if the message is shown even if `showMsg` is false. */
  readonly always?: boolean;
}

const table = <T>(rows: Record<string, T>): ReadonlyMap<string, T> => new Map(Object.entries(rows));
const player = () => use('Player');

/** Returns whether the exam's activity is open now. */
function isExamOpen(): boolean {
  const activity = Data.getSystemParam('IMPERIAL_EXAM_ACTIVITY_ID');
  const cycles = (activity && Data.getItem('ActivityMgrData', activity)?.cycleList) || [];
  return cycles.some(id => CronUtils.instance.getDefaultStartTime(id));
}

function hasExamQuestions(): boolean {
  const info = use('ImperialExamCon')?.imperialExamInfo;
  return !!info && info.order < info.questionTotalNum;
}

/** Conditions for opening a window, by the window's name. All other windows can always be opened. */
const CONDITIONS = table<readonly Condition[]>({
  OneYuanView: [
    {
      holds: ([funcId]) => use('OneYuanCon')?.getInfoListByFuncId(Number(funcId) || 0)?.length,
      message: 'activity_not_open',
    },
  ],
  GuildCreateView: [{ holds: () => !player()?.partyId, message: 'party_self_in_party' }],
  ImperialExamMainView: [
    { holds: isExamOpen, message: 'activity_hall_not_in_cycle' },
    { holds: hasExamQuestions, message: 'imperial_exam_no_question' },
  ],
  FateView: [
    {
      holds: ([page]) => page !== '2' || (player()?.mateRid ?? 0) > 0,
      message: 'marry_dungeon_no_marry',
    },
    { holds: ([page]) => page !== '1' || (player()?.buildLevel ?? 0) > 0, message: 'marry_no_operation' },
  ],
  LimitedChallengeView: [
    {
      holds([id], showMsg) {
        const challenge = use('TimeChallengeCon')?.getTimeChallengeInfoById(id);
        return challenge && (!challenge.funcId || use('NewFunction')?.isOpen(challenge.funcId, showMsg));
      },
    },
  ],
  TimeLimitView: [{ holds: params => params[0] !== 'type' || activityOfType(params) }],
  GuildBeastView: [
    { holds: () => use('Party')?.hasParty(), message: 'party_self_not_in_party', always: true },
    { holds: () => use('PartyBossManager')?.getBossByCycle() },
  ],
  StageHelpView: [{ holds: mainRoom, message: 'round_in_other_dungeon', always: true }],
});

/** Returns the first unmet condition for opening a window. */
export const refusalOf = (view: string, params: Params, showMsg: boolean): Condition | undefined =>
  CONDITIONS.get(view)?.find(({ holds }) => !holds(params, showMsg));

const recharge = () => {
  const offer = use('FirstChargeCon')?.curInfo;
  return offer?.isCanBuy || offer?.isCanClaim ? 'FirstRechargeMainView' : 'RechargeView';
};
const guild = (view: string) => (player()?.partyId ? view : 'GuildCreateView');

/** Functions that return the name of the window to open, by the name in the link. */
export const REPLACEMENTS = table<(view: string) => string>({
  RechargeView: recharge,
  FirstRechargeMainView: recharge,
  GuildView: guild,
  GuildModifyNoticeWindowView: guild,
  GuildApplicationView: guild,
  GuildMemberListView: guild,
  GuildListView: guild,
  StageHelpView: view => (mainRoom()?.lastRound ? 'StageMapView' : view),
});

function activityOfType([, type, activityId]: Params): string {
  return use('TimeLimitCon')?.getInfoByType(Number(type) || 0, Number(activityId) || 0) || '';
}

const shopPlace = ([index, locateItem]: Params) => ({ index, locateItem });

/**
 * Functions that convert the parameters of a link to those of a window, by the window's name. All other
 * windows receive the first parameter unchanged.
 */
export const PARAMETERS = table<(params: Params) => unknown>({
  BuyMaterialWindow: ([itemId]) => ({ item: Item.getItemObject(0, Number(itemId)) }),
  TimeLimitView: params =>
    (params[0] === 'type' ? activityOfType(params) : params.slice(0, 2).join(':')) || undefined,
  ChatView: ([type, input]) => ({ type, input }),
  ScrambleBossWindowView: ([id]) => use('ScrambleCon')?.linkGetInfo(Number(id)),
  LimitedChallengeView: ([id = 0]) => ({ id }),
  ShopCommonView([pageId, locateItem]) {
    const page = player()?.shop?.getPageInfo(Number(pageId));
    return page && { id: page.id, label: page.label, locateItem };
  },
  ShopDuelKingView: shopPlace,
  ShopIngotsView: shopPlace,
  ShopSocialView: shopPlace,
  ShopTournamentView: shopPlace,
  ShopEquipmentView: ([index, word, tabLevel]) =>
    word?.toLowerCase() === 'level' ? { index, tabLevel } : { index, locateItem: word },
});
