/*
 * Keeps the player's state for wanted orders: the shop, the owned orders, the team and the damage
 * ranking. Request methods only send to the server, while the `on…` handlers change the state when
 * the server calls, and many of them then dispatch an event for the views. A team is adopted
 * through `#take` and given up through `#lose`, which also ends the countdown that sets the player
 * ready. For the fight, `onRankUpdate` has to deliver the damage before `onOfferRewardBattleOver`
 * adds the result to the same rank objects, and `disposeData` clears them afterwards.
 */
import { inOrder } from '#data/Claims';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import { Outcome, SceneType } from '#data/scenes';
import type { RewardTokenData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { Timer } from '#platform/core/Timer';
import { hasRoom } from '#player/bag/hasRoom';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { TeamCall } from '#player/teams/TeamCall';
import { SceneManager } from '#scene/SceneManager';
import { askInvited } from '#ui/common/invitations';
import { pay } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { wantedCalls } from './calls';
import { memberFrom, READY, RewardTokenTeam, type WantedMember } from './RewardTokenTeam';
import { WantedShopData, WantedToken, type WantedTokenSub } from './WantedToken';

/**
 * Links the check in `redChecks` with the requests that `#checkRed` makes, so both have to use
 * this same value.
 */
export const FREE_RED = 20_810;
type Teams = readonly Struct<'RewardTokenTeamInfo'>[];

/**
 * Damage that a player has done in the fight. `passed`, `totalHurt`, `isLeader` and `items` are set when the
 * fight has ended.
 */
export interface WantedRank {
  readonly rid: number;
  readonly name: string;
  readonly icon?: number;
  readonly hurt: number;
  passed?: boolean;
  totalHurt?: number;
  isLeader?: boolean;
  items?: ItemLike[];
}

/** Component for wanted orders. Players buy orders, form a team for an order, and fight its boss. */
export class Wanted extends PlayerCom implements Handles<typeof wantedCalls> {
  static instance: Wanted | undefined;
  /** Number of seconds after which the player is automatically set ready in a new team. */
  static readonly AUTO_READY_TIME_COUNT = 10;
  /** ID of the activity with wanted orders. Unused in this project, but kept for extensions. */
  static activityId = 0;
  static chatSelectIndex = 0;
  /**
   * IDs of the cycles with double rewards, kept as strings because `CycleData` is looked up with
   * them in that form.
   */
  static dropCycleDoubleId: readonly string[] = [];
  /**
   * In seconds. `resetChallenge` copies it to `currentChallengeTime`.
   */
  static AutoChallengeTime = 10;

  wantedList: WantedShopData[] = [];
  /**
   * Owned orders in the order received. They all come from `#tokenFrom`, which sets `info`, and
   * that is why `info!` is used on them.
   */
  #tokens: WantedToken[] = [];
  readonly tokenUseInfoMap = new Map<number, number>();
  /**
   * Cache of tokens by row ID, for questions about a kind of order. These have no `info`, so they
   * must not be mixed with the owned orders in `#tokens`.
   */
  readonly tokenCfgMap = new Map<number, WantedToken>();
  /**
   * Known teams by team ID. It can hold more teams than `currentTeam`, because
   * `onOfferRewardCreateTeam` also stores teams for other orders.
   */
  readonly teamMap = new Map<number, RewardTokenTeam>();
  currentTeam: RewardTokenTeam | undefined;
  /**
   * Team whose window should open once the player has joined it. Undefined when no such request is
   * pending.
   */
  private _reqTeamId: number | undefined;
  /**
   * Player ID of the last team's leader. It is kept for the result of the fight, because the team may no
   * longer exist then.
   */
  private _lastTeamRid = 0;
  private _autoReadyTimer: Timer | undefined;
  /**
   * Number of seconds until a leader without members can start the fight. `WantedPublishView` counts them
   * down.
   */
  currentChallengeTime = 0;
  autoCheck = true;
  readonly #call = new TeamCall();
  private _rankList: WantedRank[] = [];
  /**
   * Filled at the end of the fight with the same objects as `_rankList`, so a change through one
   * is visible through the other.
   */
  rankMap = new Map<number, WantedRank>();
  /**
   * Checks each second whether the free order has become available. It is started by
   * `onSyncTokenShopList` and after a free purchase.
   */
  private readonly redPointTimer = new Timer(1000);
  protected override readonly redChecks: readonly RedCheck[] = [[FREE_RED, () => this.checkFree()]];

  override onCreate(): void {
    super.onCreate();
    Wanted.activityId = Number(Data.getSystemParam('OFFER_REWARD_ACTIVITY_ID') ?? 0);
    // Splitting an empty text gives one empty entry, so empty entries are dropped: "4,,6" becomes
    // "4" and "6".
    Wanted.dropCycleDoubleId = String(Data.getSystemParam('OFFER_DROP_DOUBLE_CYCLE') ?? '')
      .split(',')
      .filter(Boolean);
    // A missing value, a value that isn't a number, and 0 all fall back to 10 seconds.
    Wanted.AutoChallengeTime = Number(Data.getSystemParam('OFFER_AUTO_CHALLENGE_TIME')) || 10;
    this.redPointTimer.addListener('tick', this.#checkFreeTime, this);
  }

  override onDestroy(): void {
    this.redPointTimer.stop();
    this.#stopReadyTimer();
    super.onDestroy();
  }

  // Wanted orders

  /** Wanted orders that the player owns, sorted by the time when they expire. */
  get wantedTokeList(): readonly WantedToken[] {
    // `toSorted` returns a new array, so the order of `#tokens` stays as it is.
    return this.#tokens.toSorted((a, b) => a.info!.expiry - b.info!.expiry);
  }

  /**
   * Creates the token on first use and returns the same object afterwards. An ID without a row
   * gives undefined and isn't cached.
   */
  getWantedToken(tokenId: number): WantedToken | undefined {
    const known = this.tokenCfgMap.get(tokenId);
    if (known) return known;
    const row = Data.getItem('RewardTokenData', tokenId);
    if (!row) return undefined;
    const token = new WantedToken(row);
    this.tokenCfgMap.set(tokenId, token);
    return token;
  }
  getWantedTokenSub(tokenId = 0, bossId = 0): WantedTokenSub | undefined {
    return this.getWantedToken(tokenId)?.getSubDataByBossId(bossId);
  }

  /**
   * Returns the kinds of wanted orders whose number of uses is reset each day (`resetType` 1) or each week
   * (`resetType` 2).
   */
  getWantedRemainTimes(resetType: number): RewardTokenData[] {
    // `filter` makes a new array, so the sorting doesn't reorder the table's own data.
    return Data.getData('RewardTokenData')
      .filter(row => row?.resetType === resetType)
      .sort((a, b) => a.id - b.id);
  }

  /**
   * False if the shop has no free entry, which includes the time before the first sync.
   */
  checkFree(): boolean {
    const free = this.wantedList.find(entry => entry.isFree);
    return !!free && free.getRemainTime() <= 0;
  }
  #checkRed(): void {
    RedManager.addCheckType(FREE_RED);
  }
  /**
   * Does nothing while the cooldown lasts. When it has ended, the red point is checked once and
   * the timer is reset, because there is nothing to wait for until the next free purchase.
   */
  #checkFreeTime(): void {
    if (!this.checkFree()) return;
    this.#checkRed();
    this.redPointTimer.reset();
  }

  /**
   * Returns when the current period with double rewards ends, in server seconds. Returns 0 outside of such
   * periods.
   */
  static get_isInDoubleDropCyCle(): number {
    for (const id of Wanted.dropCycleDoubleId) {
      const start = CronUtils.instance.getDefaultStartTime(Number(id));
      // The start is in milliseconds and the duration in seconds. A start of 1,800,000,000,000
      // with a duration of 3,600 gives 1,800,003,600. The first cycle with a start above 0
      // decides, and a missing row counts as a duration of 0.
      if (start > 0) return start / 1000 + (Data.getItem('CycleData', id)?.duration ?? 0);
    }
    return 0;
  }
  /** Calls the static method with the same name. Some callers only have the instance. */
  get_isInDoubleDropCyCle(): number {
    return Wanted.get_isInDoubleDropCyCle();
  }

  buyRewardToken(id: number): void {
    const entry = this.wantedList.find(each => each.id === id);
    if (!entry) return;
    // Used by both branches: a free order is requested at once, while for a paid one `pay`
    // receives this function.
    const send = () => {
      pauseTaps();
      this.owner.hall.buyRewardToken(id);
    };
    if (entry.isFree) send();
    else {
      pay(
        this,
        { currencyArr: { moneyType: entry.moneyType, num: entry.moneyNum } },
        { key: 'buyRewardToken', action: 'wanted_buy_shop_msg' },
        send,
      );
    }
  }

  delRewardToken(idx: number): void {
    this.owner.hall.delRewardToken(idx);
  }

  /** Asks the server to delete expired wanted orders. Called every second, until they are deleted. */
  #checkExpiry(): void {
    // `onDelRewardToken` doesn't end the cycle itself. It ends here, at the first check that finds
    // no orders.
    if (!this.#tokens.length) this.removeTask();
    for (const token of this.#tokens) {
      if (!token.getRemainTime()) this.delRewardToken(token.info!.idx);
    }
  }

  // Requests about the team and the fight

  #mayHunt(showsMessage: boolean): boolean {
    // The room in the bag is checked first. If it fails, the scene isn't checked, so the player
    // can't get messages for both.
    return hasRoom(showsMessage) && SceneManager.in.checkCanEnterScene(SceneType.WANTED_ORDER, showsMessage);
  }

  /**
   * Returns whether the request was sent, not whether the server accepted it. A refusal arrives
   * later in `onUseRewardToken`.
   */
  useRewardToken(idx: number, showsMessage = true): boolean {
    const may = this.#mayHunt(showsMessage);
    if (may) this.owner.hall.useRewardToken(idx);
    return may;
  }
  /** Unused in this project, but kept for extensions. */
  reqRewardTokenCreateTeam(idx: number, showsMessage = true): boolean {
    const may = this.#mayHunt(showsMessage);
    if (may) this.owner.hall.reqRewardTokenCreateTeam(idx);
    return may;
  }
  /** Requests to join a team. If `opens` is true, the team window opens when the player has joined. */
  reqRewardTokenJoinTeam(teamId = 0, isInvited = false, opens = false, showsMessage = true): boolean {
    if (!this.#mayHunt(showsMessage)) return false;
    this.owner.hall.reqRewardTokenJoinTeam(teamId, isInvited);
    // Set only after the checks have passed. `onOfferRewardJoinTeam` compares it with the teams in
    // the answer.
    if (opens) this._reqTeamId = teamId;
    return true;
  }

  reqRewardTokenLeaveTeam(): void {
    this.owner.hall.reqRewardTokenLeaveTeam();
  }
  reqRewardTokenKickSomeoneOut({ rid, name }: WantedMember['info']): void {
    const question = Msg.getPHE('wanted_kick_someone', name);
    const expel = () => this.owner.hall.reqRewardTokenKickSomeoneOut(rid);
    Prompt.confirm(question, null, null, expel);
  }
  setRewardTokenReadyStatus(status: number): void {
    this.owner.hall.setRewardTokenReadyStatus(status);
  }
  /**
   * While the countdown is above 0, the player gets a message and nothing is sent.
   */
  reqRewardTokenStartDungeon(): void {
    if (this.currentChallengeTime > 0) Prompt.msgId('wanted_challenge_cold');
    else this.owner.hall.reqRewardTokenStartDungeon();
  }

  getRemainWantedCD(): number {
    return this.#call.left;
  }
  sendRewardTokenInviteMsg(channel: number, rid: number, power: number, text: string): void {
    this.#call.send(text, words => this.owner.hall.sendRewardTokenInviteMsg(channel, rid, power, words));
  }
  rewardTokenInvitePlayer({ rid = 0 }: { readonly rid?: number }): void {
    if (this.currentTeam) this.owner.hall.rewardTokenInvitePlayer(rid, '');
  }
  rewardTokenRejectInvite(teamId: number, rid: number): void {
    this.owner.hall.rewardTokenRejectInvite(teamId, rid);
  }

  // Countdowns before the fight

  getAutoSetStatusTime(): number {
    const timer = this._autoReadyTimer;
    // Seconds left: after three ticks this is 10 - 3 = 7. It is 0 when no countdown exists.
    return timer ? timer.repeatCount - timer.currentCount : 0;
  }
  #startReadyTimer(): void {
    // Without this, joining again would leave the earlier countdown running, and it would send a
    // request of its own.
    this.#stopReadyTimer();
    const timer = new Timer(1000, Wanted.AUTO_READY_TIME_COUNT);
    timer.addListener('complete', () => {
      // The status is read when the countdown ends, since it may have changed meanwhile. Without a
      // current team, the comparison would also be true, so code that clears `currentTeam` has to
      // stop this timer too.
      if (this.currentTeam?.getMe()?.status !== READY) this.setRewardTokenReadyStatus(READY);
    });
    timer.start();
    this._autoReadyTimer = timer;
  }
  #stopReadyTimer(): void {
    this._autoReadyTimer?.stop();
    this._autoReadyTimer = undefined;
  }

  startCheck(): void {
    this.autoCheck = true;
  }
  stopCheck(): void {
    this.autoCheck = false;
  }
  resetChallenge(): void {
    this.currentChallengeTime = Wanted.AutoChallengeTime;
  }

  // Server calls about wanted orders

  onSyncTokenShopList(list: readonly Struct<'TokenShopInfo'>[]): void {
    // Replaces the whole shop. Records without a row in the table are left out, and the rest is
    // sorted by ascending `sortId`.
    this.wantedList = list
      .flatMap(record => {
        const row = Data.getItem('RewardTokenShopData', record.id);
        return row ? new WantedShopData(row, record) : [];
      })
      .sort((a, b) => a.sortId - b.sortId);
    this.redPointTimer.start();
    this.#checkRed();
  }

  #tokenFrom(info: Struct<'TokenInfo'>): WantedToken | undefined {
    const row = Data.getItem('RewardTokenData', info.id);
    return row && new WantedToken(row, info);
  }

  onSyncRewardTokenList(list: readonly Struct<'TokenInfo'>[]): void {
    // Orders whose kind isn't in the table are dropped, because the empty array adds nothing to
    // the result of `flatMap`.
    this.#tokens = list.flatMap(info => this.#tokenFrom(info) ?? []);
    if (this.#tokens.length) this.addCycle(1000, this.#checkExpiry);
    this.#checkRed();
  }

  onSyncRewardTokenUseTimes(list: readonly Struct<'TokenUse'>[]): void {
    // The list replaces the old counts, so a kind that is missing from it has no entry afterwards.
    this.tokenUseInfoMap.clear();
    for (const { id, num } of list) this.tokenUseInfoMap.set(id, num);
  }

  onBuyRewardToken(ret: number, id: number, endTime: number): void {
    if (isRefused(ret)) return;
    const entry = this.wantedList.find(each => each.id === id);
    // The shop record is updated here, so that the count and the cooldown are right without a new
    // sync of the shop.
    if (entry?.record) {
      entry.record.buyNum++;
      entry.record.endTime = endTime;
      // A free purchase starts a new cooldown, so the check that was reset when the last one ended
      // has to run again.
      if (entry.isFree) this.redPointTimer.start();
    }
    if (entry) App.dispatch(Events.orderBought, entry);
    this.#checkRed();
  }

  onAddRewardToken(idx: number, info: Struct<'TokenInfo'>): void {
    const token = this.#tokenFrom(info);
    // An order whose `idx` is already known isn't added twice. The event is dispatched even then.
    if (token && !this.#tokens.some(each => each.info!.idx === idx)) {
      this.#tokens.push(token);
      // Only the step from no orders to one starts the cycle, because `#checkExpiry` removes it
      // when the list is empty.
      if (this.#tokens.length === 1) this.addCycle(1000, this.#checkExpiry);
    }
    App.dispatch(Events.ordersChanged);
  }

  onDelRewardToken(idx: number): void {
    this.#tokens = this.#tokens.filter(token => token.info!.idx !== idx);
    App.dispatch(Events.ordersChanged);
  }

  onUseRewardToken(_idx: number, ret: number): void {
    tellRefusal(ret);
  }

  // Server calls about the team

  #take(team: RewardTokenTeam): void {
    this.teamMap.set(team.teamId, team);
    this.currentTeam = team;
    // `#lose` leaves this value alone, so that the result of the fight can still mark the leader
    // after the team is gone.
    this._lastTeamRid = team.leaderRid;
  }

  /**
   * Without an argument, the current team is removed. The default is read before `currentTeam` is
   * cleared, so the entry in `teamMap` can still be found.
   */
  #lose(teamId = this.currentTeam?.teamId): void {
    if (teamId !== undefined) this.teamMap.delete(teamId);
    this.currentTeam = undefined;
    this.stopCheck();
    this.#stopReadyTimer();
  }

  onOfferRewardCreateTeam(ret: number, idx: number, teams: Teams): void {
    if (isRefused(ret)) return;
    UI.in.openUI('WantedPublishView');
    for (const record of teams) {
      const team = new RewardTokenTeam(record);
      // Only the team for the order with this `idx` becomes the current one. The others are just
      // stored.
      if (team.idx === idx) this.#take(team);
      else this.teamMap.set(team.teamId, team);
    }
    this.resetChallenge();
    this.startCheck();
    App.dispatch(Events.orderTeamMade);
  }

  /**
   * Each team in the answer is adopted in turn, so the last one stays current. A leader gets no
   * countdown to be set ready.
   */
  onOfferRewardJoinTeam(ret: number, teams: Teams): void {
    if (isRefused(ret)) return;
    for (const record of teams) {
      const team = new RewardTokenTeam(record);
      this.#take(team);
      if (!team.isLeader) this.#startReadyTimer();
    }
    // The window opens only if the answer contains the team that was requested with `opens`. The
    // ID is then cleared, so a later join doesn't open the window again.
    if (teams.some(({ teamId }) => teamId === this._reqTeamId)) {
      this._reqTeamId = undefined;
      UI.in.closeUI('ChatView');
      UI.in.openUI('WantedPublishView');
    }
    App.dispatch(Events.orderTeamChanged);
  }

  onOfferRewardAnotherJoin(teamId: number, record: Struct<'RewardTokenMember'>): void {
    const member = memberFrom(record);
    this.teamMap.get(teamId)?.members.push(member);
    Prompt.msgId('wanted_join_team', member.info.name);
    App.dispatch(Events.orderTeamChanged);
  }

  onOfferRewardLeaveTeam(ret: number): void {
    if (isRefused(ret)) return;
    this.#lose();
    App.dispatch(Events.orderTeamChanged);
  }

  onOfferRewardAnotherLeave(teamId: number, rid: number): void {
    this.#remove(teamId, rid);
    App.dispatch(Events.orderTeamChanged);
  }

  #remove(teamId: number, rid: number): void {
    const team = this.teamMap.get(teamId);
    // The member is looked up before the removal, because the message needs the name. No message
    // appears if the player isn't in the current team.
    const member = team && this.currentTeam?.getMemberByRid(rid);
    if (member) Prompt.msgId('wanted_leave_team', member.info.name);
    team?.removeMember(rid);
  }

  onOfferRewardKickAnotherOut(_value: number, rid: number, teamId: number): void {
    // Has to run before `currentTeam` is cleared, because `#remove` finds the name there.
    this.#remove(teamId, rid);
    if (rid === this.owner.rid) {
      // The next call, `onOfferRewardBeKickedOut`, also removes the team from the list.
      this.currentTeam = undefined;
      this.stopCheck();
      this.#stopReadyTimer();
    }
    App.dispatch(Events.orderTeamChanged);
  }

  onOfferRewardBeKickedOut(teamId: number): void {
    if (teamId === this.currentTeam?.teamId) {
      this.#lose();
      Prompt.msgId('wanted_kickout_team');
    }
    // Needed when `currentTeam` was cleared beforehand by `onOfferRewardKickAnotherOut`, since the
    // branch above is skipped then.
    this.teamMap.delete(teamId);
    App.dispatch(Events.orderTeamGone);
  }

  onOfferRewardTeamDissolve(teamId: number): void {
    this.#lose(teamId);
    Prompt.msgId('wanted_team_dismiss');
    App.dispatch(Events.orderTeamGone);
  }

  onOfferRewardSetReadyStatus(teamId: number, rid: number, status: number): void {
    this.teamMap.get(teamId)?.setStatus(rid, status);
    // Once the server confirms that the player is ready, the automatic request is no longer
    // needed. A return to status 0 doesn't start the countdown again.
    if (status === READY && rid === this.owner.rid) this.#stopReadyTimer();
    App.dispatch(Events.orderMemberReady, { teamId, orid: rid });
  }

  onOfferRewardStartDungeon(ret: number): void {
    tellRefusal(ret);
  }

  onOfferRewardInvitePlayer(ret: number): void {
    // A `ret` of 0 means success. Any other value is itself used as the ID of the message.
    Prompt.msgId(ret || 'wanted_invite_success');
  }

  onOfferRewardBeInvite(
    teamId: number,
    tokenId: number,
    bossId: number,
    inviter: { readonly name: string },
  ): void {
    const token = this.getWantedToken(tokenId);
    const boss = token?.getSubDataByBossId(bossId);
    // An invitation is ignored without an answer if the kind of order, its item or the boss can't
    // be found.
    if (!token?.getWantedItem() || !boss) return;
    askInvited(
      Msg.getPHE('wanted_invite_msg', playerText(inviter.name), token.name, boss.bosslv, boss.bossName),
      {
        accept: () => this.reqRewardTokenJoinTeam(teamId, true, true),
        decline: () => this.rewardTokenRejectInvite(teamId, this.owner.rid),
      },
    );
  }

  /** Does nothing, because the player isn't told about declined invitations. */
  onOfferRewardBeRejectInvite(): void {}

  // Fight

  /** Called by the room when the damage of a player has changed. */
  onRankUpdate(list: readonly WantedRank[]): void {
    // Copies just these four fields into new objects, so results from an earlier fight can't
    // remain and the caller's objects aren't changed later.
    this._rankList = list.map(({ rid, name, icon, hurt }) => ({ rid, name, icon, hurt }));
  }

  /**
   * The leader goes first, then the others by falling damage. During the fight `isLeader` isn't
   * set, so the damage alone decides.
   */
  get rankList(): readonly WantedRank[] {
    return this._rankList.toSorted(
      inOrder(
        ({ isLeader }) => (isLeader ? 0 : 1),
        ({ hurt }) => -hurt,
      ),
    );
  }
  getRankInfo(rid: number): WantedRank | undefined {
    // `rankMap` is empty until the fight has ended, so the current list is searched as a fallback.
    return this.rankMap.get(rid) ?? this._rankList.find(rank => rank.rid === rid);
  }

  onOfferRewardBattleOver(
    _teamId: number,
    _tokenId: number,
    _bossId: number,
    passed: boolean,
    rewards: readonly Struct<'RewardTokenPrize'>[],
  ): void {
    this.rankMap = new Map(this._rankList.map(rank => [rank.rid, rank]));
    for (const rank of this._rankList) rank.passed = passed;
    // If nobody did damage, the total is 1 instead of 0, so that it can be used as a divisor.
    const totalHurt = this._rankList.reduce((sum, { hurt }) => sum + hurt, 0) || 1;
    for (const { rid, items } of rewards) {
      const rank = this.rankMap.get(rid);
      // Rewards for players without a recorded rank are skipped. Ranks without a reward only get
      // `passed`.
      if (!rank) continue;
      rank.totalHurt = totalHurt;
      rank.isLeader = rid === this._lastTeamRid;
      rank.items = ItemUtils.decodeDropItems(items ?? []);
    }
    // Comes last, so that the ranks are complete when the scene is told about the end of the
    // fight.
    SceneManager.in.battleOver(0, SceneType.WANTED_ORDER, 0, passed ? Outcome.VICTORY : Outcome.DEFEAT);
  }

  /** Called when the player has closed the result of the fight. */
  disposeData(): void {
    this._lastTeamRid = 0;
    this._rankList = [];
    this.rankMap.clear();
  }
}

classes.register('com.Wanted', Wanted);
/**
 * Types of the data that goes with each event. Those with `undefined` only signal a change, and
 * listeners read the new state from the component.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.orderBought]: WantedShopData;
    [Events.ordersChanged]: undefined;
    [Events.orderTeamChanged]: undefined;
    [Events.orderTeamGone]: undefined;
    [Events.orderMemberReady]: { teamId: number; orid: number };
    [Events.orderTeamMade]: undefined;
  }
}
