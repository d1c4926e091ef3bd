import { CronUtils } from '#data/CronUtils';
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { tell } from './events';
import { TimeChallengeRoundInfo } from './TimeChallengeRoundInfo';
import type { TimeChallengeData } from './tables';

/** Limited challenge. Its rounds are divided into groups of five. */
export class TimeChallengeInfo {
  static readonly DIVIDE_GROUP_MAX_NUM = 5;

  /** Rounds, sorted by ID. */
  readonly roundInfoArr: readonly TimeChallengeRoundInfo[];
  curRoundInfo: TimeChallengeRoundInfo | undefined;
  /** False from a defeat until the next victory. The red point is hidden during this time. */
  showRedTip = true;

  constructor(private readonly _cfg: Partial<TimeChallengeData>) {
    this.roundInfoArr = (_cfg.data ?? [])
      .map(row => new TimeChallengeRoundInfo(this, row))
      .sort((a, b) => a.id - b.id);
    for (const [index, round] of this.roundInfoArr.entries()) {
      round.set_divGroupId(Math.floor(index / TimeChallengeInfo.DIVIDE_GROUP_MAX_NUM) + 1);
      round.set_preRoundInfo(this.roundInfoArr[index - 1]);
    }
  }

  get id(): number {
    return this._cfg.id ?? 0;
  }

  get funcId(): number {
    return this._cfg.funcId ?? 0;
  }

  get cycleId(): number {
    return this._cfg.cycleId ?? 0;
  }

  get res(): string {
    return this._cfg.res ?? '';
  }

  get showItemId(): number {
    return this._cfg.showItemId ?? 0;
  }

  get showItem(): ItemLike | undefined {
    return this.showItemId ? Item.getItemObject(0, this.showItemId) : undefined;
  }

  get heroType(): number {
    return this._cfg.heroType ?? 0;
  }

  get heroIllusionId(): number {
    return this._cfg.heroIllusionId ?? 0;
  }

  /** Time when the challenge closes, in milliseconds. 0 while it is closed. */
  get endTime(): number {
    const { instance } = CronUtils;
    const start = instance.getDefaultStartTime(this.cycleId);
    return start ? start + (instance.cycleData?.[this.cycleId]?.duration ?? 0) * 1000 : 0;
  }

  get isOpen(): boolean {
    return CronUtils.instance.getDefaultStartTime(this.cycleId) !== 0;
  }

  getRoundInfoById(id: number): TimeChallengeRoundInfo | undefined {
    return this.roundInfoArr.find(round => round.id === id);
  }

  getRoundInfoArrByDivGroupId(group: number): TimeChallengeRoundInfo[] {
    return this.roundInfoArr.filter(({ divGroupId }) => divGroupId === group);
  }

  set_curRoundInfo(round: TimeChallengeRoundInfo | undefined, isTold = true): void {
    const previous = this.curRoundInfo;
    if (!round || round === previous) return;
    this.curRoundInfo = round;
    if (isTold) {
      tell(Events.challengeRoundChanged, {
        id: this.id,
        isDivGroupIdChange: previous?.divGroupId !== round.divGroupId,
      });
    }
  }

  /**
   * Selects the first round that the player hasn't passed, or the last round if all are passed. Only selects
   * from the rounds of `group`, unless `group` is 0.
   */
  set_defaultCurRoundInfo(group = 0, isTold = true): void {
    const rounds = group ? this.getRoundInfoArrByDivGroupId(group) : this.roundInfoArr;
    this.set_curRoundInfo(rounds.find(({ isPass }) => !isPass) ?? rounds.at(-1), isTold);
  }
}

classes.register('com.TimeChallengeInfo', TimeChallengeInfo);
