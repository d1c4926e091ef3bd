/*
 * Keeps the client's view of the battleground: it sends requests, takes the server's answers and
 * prepares texts and lists for windows and panels. The rows of both rankings are built once from
 * the award tables; a ranking from the server then replaces just the `info` of these rows, and an
 * event tells the open window to read them again. The next reward isn't stored, but follows from
 * the owner's points and its number of claimed rewards.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import type { battlegroundCalls } from './calls';
import { TroubledBattleRankItemInfo } from './TroubledBattleRankItemInfo';
import type { PointReward } from './tables';

const RED = 20_606;
/** Types of rankings: the current battle, and the month. */
export const RankType = { SCORE: 0, MONTH: 1 } as const;
/**
 * Rows of RankAwardData that are used if the system parameters name no others.
 */
const DEFAULT_SCORE_AWARDS = 100;
const DEFAULT_MONTH_AWARDS = 110;
/**
 * `rankText` has numerals for 0 to 10, so showing more rows would need more numerals there.
 */
const SHOWN_RANKS = 10;
const ENOUGH_COLOR = '#3aff1a';
const SHORT_COLOR = '#c00c0c';

/**
 * Builds the rows in the order of the table. The position stands for the rank, with index 0 for
 * rank 1, and the server's entries are later assigned by this position.
 */
const rankRows = (awardId: number) =>
  (Data.getItem('RankAwardData', awardId)?.datas ?? [])
    .filter(Boolean)
    .map(row => new TroubledBattleRankItemInfo(row));

/**
 * Component for the troubled battleground. Players collect points there, get rewards for their points, and
 * are ranked.
 */
export class TroBattleCon extends PlayerCom implements Handles<typeof battlegroundCalls> {
  static in: TroBattleCon | undefined;

  rewardList: readonly PointReward[] = [];
  scoreRankList: readonly TroubledBattleRankItemInfo[] = [];
  monthRankList: readonly TroubledBattleRankItemInfo[] = [];
  /**
   * 0 means that the player isn't ranked; the getters below then return the text for that.
   */
  selfScoreRank = 0;
  selfMonthRank = 0;
  selfMonthPiont = 0;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkCanEnter()]];

  override onCreate(): void {
    super.onCreate();
    // Sorted by points, because `#next` uses the number of claimed rewards as an index into this
    // list.
    this.rewardList = Object.values(Data.getSystemParam('TROUBLE_B_G_POINT_LIST') ?? {})
      .filter(reward => !!reward)
      .sort((a, b) => a.point - b.point);
    this.scoreRankList = rankRows(Data.getSystemParam('TRO_BAT_GRO_AWARD_ID') ?? DEFAULT_SCORE_AWARDS);
    this.monthRankList = rankRows(Data.getSystemParam('TRO_BAT_GRO_MON_AWARD_ID') ?? DEFAULT_MONTH_AWARDS);
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.TROUBLED_BATTLEGROUND)) super.triggerRedTip();
  }

  checkCanEnter(): boolean {
    return !!ActivityHallCon.in?.getInfo_FuncId(Feature.TROUBLED_BATTLEGROUND)?.isInCycle;
  }

  // Requests

  /** Requests to enter the battleground. Returns true if the request was sent. */
  reqEnterTroubledBattleGround(): boolean {
    if (!hasRoom()) return false;
    if (!SceneManager.in.checkCanEnterScene(SceneType.BATTLEGROUND)) return false;
    this.owner.hall.reqEnterTroubledBattleGround();
    return true;
  }

  reqTroubledBattleGroundAward(): void {
    if (!hasRoom()) return;
    // Checks just whether a reward is left. If the points don't suffice, it is up to the server to
    // refuse, and its answer arrives in `onTroubledBattleGroundAward`.
    if (this.#next) this.owner.hall.reqTroubledBattleGroundAward();
    else Prompt.msgId('tro_bat_gro_no_reward');
  }

  reqTroubledBattleGroundRank(type: number): void {
    this.owner.hall.reqTroubledBattleGroundRank(type);
  }

  // Calls from the server

  onEnterTroubledBattleGround(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
  }

  onTroubledBattleGroundAward(ret: number): void {
    if (isRefused(ret)) return;
    App.dispatch(Events.TroubledBattleGroundPointChanged);
    this.triggerRedTip();
  }

  onTroubledBattleGroundRank(
    type: number,
    ownRank: number,
    list: readonly Struct<'BattlegroundRank'>[],
  ): void {
    // Without this check, an unknown type would be written into the ranking of the month.
    if (type !== RankType.SCORE && type !== RankType.MONTH) return;
    // Sorts a copy, since `sort` works in place and the list is read-only.
    const entries = [...list].sort((a, b) => a.rank - b.rank);
    const rows = type === RankType.SCORE ? this.scoreRankList : this.monthRankList;
    // Ranks without a player get an entry with just the rank, which also clears the player shown
    // there before. With three rows and two entries, the third row gets `{ rank: 3 }`. Entries
    // beyond the last row are dropped.
    for (const [index, row] of rows.entries()) row.info = entries[index] ?? { rank: index + 1 };
    if (type === RankType.SCORE) {
      this.selfScoreRank = ownRank;
      App.dispatch(Events.battlePointsRanked);
      return;
    }
    this.selfMonthRank = ownRank;
    // The message has the player's rank but not the points, so these are taken from the player's
    // own entry. If there is none, the earlier value stays.
    const own = entries.find(({ rid }) => rid === this.owner.rid);
    if (own) this.selfMonthPiont = own.point;
    App.dispatch(Events.monthPointsRanked);
  }

  onChallengeTroubledBattleGroundBattleFail(ret: number): void {
    tellRefusal(ret);
  }

  // Values that windows and panels show

  /** Next reward for collecting points. Undefined if the player has claimed all of these rewards. */
  get #next(): PointReward | undefined {
    // With two rewards claimed, index 2 is the third reward. Once the count equals the length of
    // the list, the result is undefined.
    return this.rewardList[this.owner.TroubledBattleGroundAwardTimes];
  }

  viewGetCanClaim(): boolean {
    const next = this.#next;
    return !!next && this.owner.TroubledBattleGroundPoint >= next.point;
  }

  viewGetPointAndReward(): { point: string; reward: string } {
    const next = this.#next;
    const points = this.owner.TroubledBattleGroundPoint;
    // After the last claim, the last reward's points remain as the goal; with an empty list it is
    // 0.
    const needed = (next ?? this.rewardList.at(-1))?.point ?? 0;
    const isReached = points >= needed;
    // With 120 points and a next reward at 100, the goal is 100 followed by the note that it can
    // be claimed. After the last claim the note is left out, but the colour for enough points
    // stays.
    const suffix =
      next && isReached ? Msg.getPHE('common_parentheses', Msg.getContent('common_can_get')) : '';
    // Shows the first item of the drop; further ones don't appear in the text.
    const [item] = next ? DropGroupUtils.getAllDropItems(next.drop) : [];
    return {
      point: Msg.getPHE(
        'common_progress_5',
        points,
        `${needed}${suffix}`,
        isReached ? ENOUGH_COLOR : SHORT_COLOR,
      ),
      reward: item
        ? `${item.name}${Msg.getContent('common_times_x')}${item.num}`
        : Msg.getContent('tro_bat_gro_no_reward'),
    };
  }

  viewGetScoreRankList(): readonly TroubledBattleRankItemInfo[] {
    return this.scoreRankList.slice(0, SHOWN_RANKS);
  }
  viewGetMonthRankList(): readonly TroubledBattleRankItemInfo[] {
    return this.monthRankList.slice(0, SHOWN_RANKS);
  }
  viewGetAllScoreRankList(): readonly TroubledBattleRankItemInfo[] {
    return this.scoreRankList;
  }
  viewGetSelfScoreRank(): string {
    return this.selfScoreRank ? String(this.selfScoreRank) : Msg.getContent('un_rank');
  }
  viewGetSelfMonthRank(): string {
    return this.selfMonthRank ? String(this.selfMonthRank) : Msg.getContent('un_rank');
  }
}

classes.register('com.TroBattleCon', TroBattleCon);
/**
 * Both events carry no data. The windows read the new values from the component.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.monthPointsRanked]: undefined;
    [Events.battlePointsRanked]: undefined;
  }
}
