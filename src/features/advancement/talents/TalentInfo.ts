/*
 * Holds one talent with its level and derives cost, rates, attributes and description values from
 * the level rows of its table entry. Getters read the row of the current or the next level on
 * demand, so set_level is the one place where a level changes. It also refreshes the attributes of
 * the talent, its type and the hero, in that order.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { ColorUtils } from '#data/ColorUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { AttSource } from '#player/growth/AttSource';
import { holds } from '#player/growth/GrowthCom';
import type { TalentTypeInfo } from './TalentTypeInfo';
import type { AvatarGiftLevel } from './tables';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.talentsKnown]: undefined;
    [Events.talentRaised]: { id: number };
  }
}

/**
 * Values that replace the placeholders {0}, {1} and so on in a description, by the number of the placeholder.
 */
export type TalentValues = Readonly<Record<number, string>>;

/**
 * Stands in for a level without a row, so the getters fall back to 0. At full level, this applies
 * to the values of the next level.
 */
const NOTHING: AvatarGiftLevel = {};

/**
 * Rounds to two decimals: 0.0525 becomes 525 and then "5.25%", and 0.1 becomes "10%".
 */
export const percent = (rate: number): string => `${Math.round(rate * 10_000) / 100}%`;

/**
 * Key 0 is for the gold rate, 1 for the experience rate, and attributes start at 2. A rate of 0
 * leaves its key out without moving the others: an expRate of 0.05 with two attributes fills keys
 * 1, 2 and 3.
 */
function valuesOf(goldRate: number, expRate: number, atts: readonly Prop[]): TalentValues {
  const values: Record<number, string> = {};
  if (goldRate) values[0] = percent(goldRate);
  if (expRate) values[1] = percent(expRate);
  for (const [index, { name, value }] of atts.entries())
    values[2 + index] = value ? PropUtils.getCeilValueString(value, name) : '0';
  return values;
}

/** Talent of the avatar. Its levels give attributes, and some increase the idle income. */
export class TalentInfo extends AttSource {
  /** Code of the red point on `TalentIconItem`. Only extensions set it. */
  redPointType: number | undefined;
  #level = 0;
  #nextAtts: Prop[] | undefined;

  constructor(
    private readonly cfg: Loaded<'AvatarGiftData'>,
    private readonly parent: TalentTypeInfo,
  ) {
    super();
  }

  get id(): number {
    return this.cfg.id;
  }
  get name(): string {
    return this.cfg.name;
  }
  get type(): number {
    return this.cfg.type ?? 0;
  }
  get quality(): number {
    return this.cfg.quality ?? 1;
  }
  get icon(): string {
    return this.cfg.icon;
  }
  get desc(): string {
    return this.cfg.info;
  }
  get tipsColorName(): string {
    return ColorUtils.getTipsTextByQuality(this.name, this.quality);
  }

  get level(): number {
    return this.#level;
  }
  set_level(value: number): void {
    // A value that fails this test causes no recalculation and no event.
    if (!isNewNumber(value, this.#level)) return;
    this.#level = value;
    // The cached attributes belong to the level after the old one. The new level has to be stored
    // before updateAtts, because makeAtts takes propId from the current row.
    this.#nextAtts = undefined;
    this.updateAtts();
    this.parent.updateAtts();
    const talents = use('TalentCon');
    talents?.updateTalentPropById(this.id);
    // Levels set during the first load don't count as raised, since isInit is still false then.
    if (talents?.isInit) App.dispatch(Events.talentRaised, { id: this.id });
  }

  get isActive(): boolean {
    return this.level >= 1;
  }
  /**
   * With rows 0 to 10, level 10 is full because there is no row 11.
   */
  get isFullLevel(): boolean {
    return !this.getLevelCfg(this.level + 1);
  }
  get canUpLevel(): boolean {
    return !this.isFullLevel && holds(this.costId, this.costNum);
  }

  /**
   * The level is the index itself, so row 0 describes the inactive talent.
   */
  getLevelCfg(level: number): AvatarGiftLevel | undefined {
    return this.cfg.datas?.[level];
  }
  get #now(): AvatarGiftLevel {
    return this.getLevelCfg(this.level) ?? NOTHING;
  }
  get #next(): AvatarGiftLevel {
    return this.getLevelCfg(this.level + 1) ?? NOTHING;
  }

  /**
   * The price of an upgrade stands in the row of the level it starts from. Activating a talent
   * therefore costs what row 0 says.
   */
  get costId(): number {
    return this.#now.costId ?? 0;
  }
  get costNum(): number {
    return this.#now.costNum ?? 0;
  }
  get propId(): number {
    return this.#now.propId ?? 0;
  }
  get nextPropId(): number {
    return this.#next.propId ?? 0;
  }
  get goldRate(): number {
    return this.#now.glodRate ?? 0;
  }
  get nextGoldRate(): number {
    return this.#next.glodRate ?? 0;
  }
  get expRate(): number {
    return this.#now.expRate ?? 0;
  }
  get nextExpRate(): number {
    return this.#next.expRate ?? 0;
  }

  protected override makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.propId);
  }
  get nextAtts(): Prop[] {
    // Computed on first use and kept until set_level clears it. An empty list is kept too.
    return (this.#nextAtts ??= PropUtils.getPropsByRandomAttId(this.nextPropId));
  }
  get curAbility(): number {
    return this.ability;
  }
  get nextAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.nextAtts);
  }
  get curValueDic(): TalentValues {
    return valuesOf(this.goldRate, this.expRate, this.curAtts);
  }
  get nextValueDic(): TalentValues {
    return valuesOf(this.nextGoldRate, this.nextExpRate, this.nextAtts);
  }
  /** Values of the current level, or of the first level for inactive talents. */
  get shownValueDic(): TalentValues {
    return this.isActive ? this.curValueDic : this.nextValueDic;
  }
}

classes.register('com.TalentInfo', TalentInfo);
