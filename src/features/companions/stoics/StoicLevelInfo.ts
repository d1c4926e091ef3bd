import { AbilityUtils } from '#data/AbilityUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { type Price, times } from '#player/growth/GrowthCom';
import { attsWithin, type TrackMove } from '#player/growth/LevelTrack';
import type { CompanionMove } from '../CompanionTrack';
import { FeedingTrack } from '../FeedingTrack';
import type { StoicInfo } from './StoicInfo';

/** Change of a stoic's level or experience. Also contains the temporary experience. */
export interface StoicMove extends CompanionMove {
  readonly oldTempExp: number;
  readonly newTempExp: number;
}

const powerOf = (attId = 0, rate = 1) =>
  AbilityUtils.calculateAttListAbility(PropUtils.getPropsByRandomAttId(attId, rate));

/** Level of a stoic. It determines the stoic's look and skill. */
export class StoicLevelInfo extends FeedingTrack<StoicInfo> {
  protected override readonly code = Events.stoicRaised;
  #tempExp = 0;
  #formerTempExp = 0;

  getLvCfg(level: number) {
    return Data.getItem('ArmorLvData', level);
  }
  protected override rowAt(level: number) {
    return this.getLvCfg(level);
  }
  get #row() {
    return this.getLvCfg(this.level);
  }

  /** Experience that the player only has until midnight. It counts for the level like other experience. */
  get tempExp(): number {
    return this.#tempExp;
  }
  get curAddExp(): number {
    return this.addExp;
  }
  get curSkillLv(): number {
    return this.#row?.skillLv ?? 0;
  }
  get nextTempExpRate(): number {
    return this.getLvCfg(this.level + 1)?.temporaryExpRate ?? 0;
  }

  get effectRes(): string {
    return this.#row?.effectRes ?? '';
  }
  get effectLayer(): boolean {
    return !!this.#row?.effectLayer;
  }
  get actionName(): string {
    return this.#row?.actionName ?? '';
  }
  /** Unused in this project, but kept for extensions. */
  get headRes(): string | undefined {
    const head = this.#row?.head;
    return head ? ConstD.getStoicHeadIconUrl(head) : undefined;
  }

  /** Lowest level of the stoic for each level of its skill. */
  get appearanceLevelArr(): number[] {
    const first = new Map<number, number>();
    const rows = Data.getData('ArmorLvData').toSorted((a, b) => a.id - b.id);
    for (const { id, skillLv = 0 } of rows) if (!first.has(skillLv)) first.set(skillLv, id);
    return [...first.values()];
  }

  /** Power that the stoic gets with the last feeding of this level. */
  get AddAttPower(): number {
    const { addAttId, baseAttId, base } = this.curLevelCfg ?? {};
    const within = base ? powerOf(baseAttId, (this.needExp - this.curAddExp) / base) : 0;
    return powerOf(this.nextAddAttId) - powerOf(addAttId) - within;
  }

  override get restPrice(): Price {
    return times(this.price, Math.ceil((this.needExp - this.exp - this.tempExp) / this.addExp));
  }

  protected override makeAtts(): Prop[] {
    const { addAttId = 0, baseAttId, base } = this.curLevelCfg ?? {};
    return attsWithin(addAttId, baseAttId, this.exp + this.tempExp, base);
  }

  override setLevelAndExp(level?: number | null, exp?: number | null, tempExp?: number | null): void {
    this.#formerTempExp = this.#tempExp;
    this.#tempExp = tempExp ?? this.#tempExp;
    const isElseSame = (level ?? this.level) === this.level && (exp ?? this.exp) === this.exp;
    if (isElseSame && this.#tempExp !== this.#formerTempExp) this.updateAtts();
    super.setLevelAndExp(level, exp);
  }

  /** Requests the look of the new level when the level has changed. */
  protected override onSet(move: TrackMove): void {
    const { oldLevel, newLevel } = move;
    if (this.owner?.isLoaded && newLevel && newLevel !== oldLevel)
      use('StoicCon')?.changeStoicImage(this.owner.id, newLevel);
    const whole = { ...move, oldTempExp: this.#formerTempExp, newTempExp: this.#tempExp };
    super.onSet(whole);
  }
}

classes.register('com.StoicLevelInfo', StoicLevelInfo);
