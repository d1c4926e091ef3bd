/*
 * Holds the state of one round beside its table row: whether it is passed, its neighbours and its
 * ranking. The constructor of `TimeChallengeInfo` numbers the groups and links the rounds into a
 * chain, on which `isReached` relies. The setters skip unusable values, and those for passing and
 * ranking store the value before they tell the listeners.
 */
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { tell } from './events';
import type { TimeChallengeInfo } from './TimeChallengeInfo';
import { TimeChallengeRankInfo } from './TimeChallengeRankInfo';
import type { TimeChallengeRound } from './tables';

/** Round of a limited challenge, with one boss. */
export class TimeChallengeRoundInfo {
  /** Number of the group that the round belongs to, from 1. */
  divGroupId = 0;
  isPass = false;
  preRoundInfo: TimeChallengeRoundInfo | undefined;
  /**
   * Stays undefined for the last round. `set_curRoundInfo` ignores undefined, so the selection
   * stays there after a victory.
   */
  nextRoundInfo: TimeChallengeRoundInfo | undefined;
  rankInfoArr: readonly TimeChallengeRankInfo[] = [];

  constructor(
    private readonly _timeChallengeInfo: TimeChallengeInfo,
    private readonly _cfg: Partial<TimeChallengeRound>,
  ) {}

  get timeChallengeInfo(): TimeChallengeInfo {
    return this._timeChallengeInfo;
  }

  get id(): number {
    return this._cfg.id ?? 0;
  }

  get name(): string {
    return this._cfg.name ?? '';
  }

  get showItemId(): number {
    return this._cfg.showItemId ?? 0;
  }

  get showItem(): ItemLike | undefined {
    return this.showItemId ? Item.getItemObject(0, this.showItemId) : undefined;
  }

  get dropId(): number {
    return this._cfg.dropId ?? 0;
  }

  get idRank(): boolean {
    return !!this._cfg.idRank;
  }

  get res(): string {
    return this._cfg.res ?? '';
  }

  get time(): number {
    return this._cfg.time ?? 0;
  }

  /** True for the first round, and if the player has passed the previous round. */
  get isReached(): boolean {
    return this.preRoundInfo?.isPass ?? true;
  }

  set_divGroupId(group: number): void {
    if (!Number.isNaN(group)) this.divGroupId = group;
  }

  /** Ignores values that aren't boolean, which extensions may pass. */
  set_isPass(isPass: boolean): void {
    // An unchanged value causes no event, so the server can repeat its list without announcing old
    // victories again.
    if (typeof isPass !== 'boolean' || isPass === this.isPass) return;
    this.isPass = isPass;
    tell(Events.challengeRoundPassed, { id: this.timeChallengeInfo.id, roundId: this.id });
  }

  set_rankInfoArr(rows: readonly Partial<Struct<'LimitedRank'>>[]): void {
    // `map` creates a new array, so sorting leaves the server's rows in their order.
    this.rankInfoArr = rows.map(row => new TimeChallengeRankInfo(row)).sort((a, b) => a.rank - b.rank);
    tell(Events.challengeRankingKnown, { id: this.timeChallengeInfo.id, roundId: this.id });
  }

  set_preRoundInfo(round: TimeChallengeRoundInfo | undefined): void {
    if (!round || round === this.preRoundInfo) return;
    this.preRoundInfo = round;
    // Sets the opposite link too, so callers only need to set the previous round.
    round.set_nextRoundInfo(this);
  }

  set_nextRoundInfo(round: TimeChallengeRoundInfo | undefined): void {
    if (round) this.nextRoundInfo = round;
  }
}

classes.register('com.TimeChallengeRoundInfo', TimeChallengeRoundInfo);
