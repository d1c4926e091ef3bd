import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { GOLD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { payAgreed } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { onePunchCalls } from './calls';

export type Fighter = Partial<Struct<'FighterMathPlayer'>> & { rank?: number };
export type FightRecord = Partial<Struct<'FighterMathRecord'>> & { num?: number };
export type Bet = Partial<Struct<'FighterMathBet'>>;
export interface Stake {
  readonly betId: number;
  readonly type: number;
  readonly num: number;
}

export const Stage = {
  NONE: 0,
  APPLY: 1,
  SCORE: 2,
  MATCHES: 3,
  PAIRS: 4,
  HALVES: 5,
  FINAL: 6,
  OVER: 7,
} as const;

const APPLY_RED = 20_117;
const HALL_RED = 20_103;
/**
 * Seconds between the start of a stage and the request for its data. The server needs this time to prepare
 * the data.
 */
const DELAY = 3;

/**
 * Number of highlighted line segments in the bracket for a fighter who hasn't lost yet. The index is the
 * stage.
 */
const STEPS = [0, 0, 0, 1, 2, 3, 4, 5];
const ALIVE = { color: 0xfaf050, alpha: 1 };
const OUT = { color: 0xffffff, alpha: 0.01 };

/** Component for the tournament. Players apply as fighters, and bet on the results. */
export class FighterMathCon extends PlayerCom implements Handles<typeof onePunchCalls> {
  static in: FighterMathCon | undefined;

  states = 0;
  lvId = 0;
  players: Fighter[] = [];
  /** Fighters by the number of their match in the first round. */
  readonly math = new Map<number, Fighter[]>();
  recoves: FightRecord[] = [];
  bookmake: Bet = {};
  /** Player ID of the fighter who is selected in the betting window. */
  selectRid = 0;
  protected override readonly redChecks: readonly RedCheck[] = [[APPLY_RED, () => this.checkApply()]];

  override onCreate(): void {
    super.onCreate();
    const ask = this.reqFighterMathInfo;
    CronTriggerUtils.registerTriggerCycle(this.#applyCycle, ask, ask, this, DELAY);
    CronTriggerUtils.registerTriggerCycle(this.#stageCycle, ask, undefined, this, DELAY);
  }

  override onDestroy(): void {
    const ask = this.reqFighterMathInfo;
    CronTriggerUtils.removeTriggerCycle(this.#applyCycle, ask, ask, this);
    CronTriggerUtils.removeTriggerCycle(this.#stageCycle, ask, undefined, this);
    super.onDestroy();
  }

  get #applyCycle(): number {
    return Data.getSystemParam('FIGHT_MATH_APPLY_CYCLE') ?? 0;
  }
  get #stageCycle(): number {
    return Data.getSystemParam('FIGHT_MATH_CYCLE') ?? 0;
  }

  // Requests

  reqFighterMathInfo(): void {
    this.owner.hall.reqFighterMathInfo();
  }

  reqApplyFighterMath(): void {
    if (!refuses([this.isAppled, 'fighter_math_has_applied'])) this.owner.hall.reqApplyFighterMath();
  }

  reqBookmakeFighterMath(rid: number, betId: number): void {
    const isRefused = refuses(
      [this.states < Stage.MATCHES, 'fighter_math_bookmake_cycle_err'],
      [this.isBookmaked, 'fighter_math_has_bookmake'],
    );
    if (isRefused || !this.#stage) return;
    const { type = 0, num = 0 } = this.#stage.consume?.[betId - 1] ?? {};
    const stage = this.states;
    const bet = () => {
      // The same stake costs more in the next stage, which may have begun before the player agrees.
      if (!refuses([this.states !== stage, 'fighter_math_bookmake_cycle_err']))
        this.owner.hall.reqBookmakeFighterMath(rid, betId);
    };
    if (type === GOLD && !this.owner.checkCurrencyEnough(type, num)) UI.in.openUI('GoldExchangeView');
    else payAgreed(this, { moneyType: type, num }, bet);
  }

  // Calls from the server

  onFighterMathInfo(
    state: number,
    lvId: number,
    players: readonly Fighter[],
    records: readonly FightRecord[],
    bet: Bet | undefined,
  ): void {
    this.states = state;
    this.lvId = lvId;
    this.math.clear();
    for (const player of players) {
      if (player.mathId) this.math.set(player.mathId, [...(this.math.get(player.mathId) ?? []), player]);
    }
    this.players = players.toSorted((a, b) => (b.score ?? 0) - (a.score ?? 0));
    for (const [index, player] of this.players.entries()) player.rank = index + 1;
    this.recoves = records.map((record, index) => Object.assign(record, { num: index + 1 }));
    this.bookmake = bet ?? {};
    this.triggerRedTip();
    App.dispatch(Events.tournamentKnown);
  }

  onApplyFighterMath(ret: number): void {
    if (!isRefused(ret)) this.reqFighterMathInfo();
  }

  onBookmakeFighterMath(ret: number, orid: number, betId: number): void {
    if (isRefused(ret)) return;
    this.bookmake = { orid, betId };
    App.dispatch(Events.betPlaced);
  }

  // Red points

  get #isOpen(): boolean {
    return NewFunction.isOpen(Feature.TOURNAMENT);
  }
  override triggerRedTip(): void {
    if (this.#isOpen) RedManager.addCheckType(HALL_RED);
  }
  checkApply(): boolean {
    return this.#isOpen && this.states === Stage.APPLY && !this.isAppled;
  }

  // Texts and standings

  get #stage() {
    return Data.getItem('PunchScheduleData', this.states);
  }
  get #own(): Fighter | undefined {
    return this.players.find(({ rid }) => rid === this.owner.rid);
  }

  get isAppled(): boolean {
    return !!this.#own;
  }
  get myRank(): number {
    return this.#own?.rank ?? 0;
  }
  get myScore(): number {
    return this.#own?.score ?? 0;
  }
  get mathName(): string {
    return Data.getItem('PunchHegemonyData', this.lvId)?.name ?? '';
  }
  get stateName(): string {
    return this.#stage?.scheduleDescribe ?? '';
  }
  get stateTime(): string {
    return this.#stage?.mathTime ?? '';
  }
  get champion(): Fighter {
    return (this.states === Stage.OVER && this.players.find(({ isWin }) => isWin)) || {};
  }

  getPlayerInfoByMathId(match: number, place: number): Fighter {
    return this.math.get(match)?.[place - 1] ?? {};
  }

  /** Returns how the bracket shows the line of a fighter: the colour, and the number of line segments. */
  getPlayerColor(match: number, place: number) {
    const { isWin } = this.getPlayerInfoByMathId(match, place);
    return { count: STEPS[this.states] ?? 1, ...(isWin ? ALIVE : OUT) };
  }

  // Bets

  get isBookmaked(): boolean {
    return !!this.bookmake.orid;
  }
  get bookmakedRid(): number {
    return this.bookmake.orid ?? 0;
  }
  get bookmakeId(): number {
    return this.bookmake.betId ?? 0;
  }

  getBets(): Stake[] {
    return (this.#stage?.consume ?? []).map(({ type, num }, index) => ({ betId: index + 1, type, num }));
  }

  /**
   * Returns the fighters of `matches` who haven't lost yet. `matches` contains numbers of matches in the
   * first round.
   */
  getTwoBetPlayers(...matches: readonly number[]): Fighter[] {
    return matches.flatMap(match => (this.math.get(match) ?? []).filter(({ isWin }) => isWin));
  }

  #withPlayers(matches: readonly number[]): number[] {
    return matches.filter(match => this.getTwoBetPlayers(match).length);
  }

  /**
   * Returns whether a fight has a betting button. After a bet, only the fight with the bet has one, and this
   * button is highlighted. `matches` are the matches of the first round that lead to the fight.
   */
  getBetBtnShow(matches: readonly number[]): { isShown: boolean; isMarked: boolean } {
    const isMarked =
      this.isBookmaked &&
      matches.some(match => this.math.get(match)?.some(({ rid }) => rid === this.bookmakedRid));
    const hasFight = this.#withPlayers(matches).length > 0;
    return { isShown: hasFight && (isMarked || !this.isBookmaked), isMarked };
  }

  checkBetBtn(matches: readonly number[]): void {
    UI.in.openUI('OnePunchBetWindow', this.getTwoBetPlayers(...this.#withPlayers(matches).slice(0, 2)));
  }
}

classes.register('FighterMathCon', FighterMathCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.tournamentKnown]: undefined;
    [Events.betPlaced]: undefined;
  }
}
