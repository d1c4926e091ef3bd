/*
 * Holds the state of one war spirit and combines it with its table rows. The constructor builds
 * the skills, buffs and exteriors, and takes the levels from the first war spirit's row for all of
 * them. Setting `level` passes the row's skill and buff levels on, while costs, attributes and
 * power are worked out from the current level on each read. The level is stored per object, so the
 * owner of the war spirits must write the same value to all of them. The checks at the end serve
 * red points and return whether a step is possible now.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { powerOf } from '#player/growth/Exterior';
import { checkPaid, ExteriorData, tell } from '#player/growth/ExteriorData';
import { stepsTo } from '#player/growth/exteriors';
import { mergeAtts } from '#player/items/atts';
import { ComBattleHeadItemInfo } from '../ComBattleHeadItemInfo';
import { sealSuitLevel } from '../soulSeals/sealSuit';
import type { WarSpiritLevel } from './tables';
import { WarSpiritBuffData, WarSpiritSkillData } from './WarSpiritPower';

/** ID of the first war spirit. All war spirits use its levels, and only this one has exteriors. */
export const MAIN = 1;

/**
 * Accepts a missing level, so callers can ask for the level after the last one.
 */
const attsOf = (level: WarSpiritSubData | undefined): Prop[] =>
  PropUtils.getPropsByRandomAttId(level?.levelAttId);

/** A war spirit. All war spirits have the level of the first one. */
export class WarSpiritData extends ComBattleHeadItemInfo {
  readonly effectActionName = 'idle';
  /**
   * Empty if no row was passed; the getters then fall back to 0 or an empty text.
   */
  readonly config: Partial<Loaded<'WarSpirit'>>;
  readonly subDatas: ReadonlyMap<number, WarSpiritSubData>;
  readonly skillList: readonly WarSpiritSkillData[];
  readonly buffList: readonly WarSpiritBuffData[];
  readonly exteriorList: ExteriorData[];
  readonly exteriors: ReadonlyMap<number, ExteriorData>;
  private _level = 0;
  #selectExteId = 0;

  constructor(config?: Loaded<'WarSpirit'>) {
    super();
    // Must come before the skills are built, because `heroCfg` reads `config`.
    this.config = config ?? {};
    const { buffId = [], fashionId = [] } = this.config;
    // Leaves out the first skill, which is the normal attack.
    this.skillList = (this.heroCfg?.skillList ?? [])
      .slice(1)
      .map(id => new WarSpiritSkillData(Data.getItem('SkillDataNew', id) ?? {}, this));
    // Buffs don't receive the war spirit as the skills do. A skill can therefore stay locked for
    // want of soul seals while a buff depends on the level alone.
    this.buffList = buffId.map(id => new WarSpiritBuffData(Data.getItem('BuffDataNew', id) ?? {}));
    const levels = (Data.getItem('WarSpirit', MAIN)?.datas ?? []).filter(Boolean);
    this.subDatas = new Map(levels.map(level => [level.level, new WarSpiritSubData(level)]));
    // Tells each skill and buff which of its levels comes with which war spirit level, for the
    // text of its condition. Skill levels 0, 1 and 5 at levels 1, 2 and 3 mean that the skill
    // starts from level 2. The places count without the normal attack: for hero skills [90, 91],
    // `skillLevels[0]` belongs to 91.
    for (const { level, skillLevels, buffLevels } of this.subDatas.values()) {
      for (const [place, skill] of this.skillList.entries()) skill.reachedAt(skillLevels[place] ?? 0, level);
      for (const [place, buff] of this.buffList.entries()) buff.reachedAt(buffLevels[place] ?? 0, level);
    }
    // IDs without a row are left out. The list and the map below share the same objects, so
    // sorting the list doesn't disturb lookups by ID.
    this.exteriorList = fashionId.flatMap(id => {
      const row = Data.getItem('ExteriorData', id);
      return row ? new ExteriorData(row) : [];
    });
    this.exteriors = new Map(this.exteriorList.map(exterior => [exterior.id, exterior]));
  }

  get id(): number {
    return this.config.id ?? 0;
  }
  get name(): string {
    return this.config.name ?? '';
  }
  get quality(): number {
    return this.config.quality ?? 0;
  }
  get descTitle(): string {
    return this.config.descTitle ?? '';
  }
  get descContent(): string {
    return this.config.descContent ?? '';
  }
  get heroCfg(): Loaded<'HeroData'> | undefined {
    return Data.getItem('HeroData', this.config.heroId ?? 0);
  }
  get headRes(): string {
    return Data.getItem('HeroResData', this.heroCfg?.guise ?? 0)?.header ?? '';
  }
  get heroBustUrl(): string {
    return ConstD.getHeroBust(Data.getItem('HeroResData', this.heroCfg?.guise ?? 0)?.bust);
  }
  /** Name of the war spirit's animation, or of the worn exterior's animation. */
  get dragonBones(): string {
    const exterior = this.getExteriorInfo(this.#selectExteId);
    return exterior ? exterior.dragonBones : (this.config.dragonBones ?? '');
  }
  get effectRes(): string {
    return this.dragonBones;
  }

  get level(): number {
    return this._level;
  }
  /**
   * A level without a row, such as 0 in a table that starts at 1, is stored, but the skills and
   * buffs keep the levels they had.
   */
  set level(level: number) {
    this._level = level;
    const { curLevelData: now } = this;
    if (!now) return;
    for (const [place, skill] of this.skillList.entries()) skill.skillLevel = now.skillLevels[place] ?? 0;
    for (const [place, buff] of this.buffList.entries()) buff.buffLevel = now.buffLevels[place] ?? 0;
  }
  get isActive(): boolean {
    return this._level > 0;
  }
  /** Highest level that the current level of the soul seals' suit allows. */
  get maxLv(): number {
    // The limit depends on the suit, so it can rise without a change to the war spirit. If it
    // comes out as 0, `isFull` is true at any level.
    return Data.exprts(this.config.maxLv ?? 0, sealSuitLevel()) ?? 0;
  }
  get isFull(): boolean {
    return this.maxLv <= this._level;
  }
  get curLevelData(): WarSpiritSubData | undefined {
    return this.subDatas.get(this._level);
  }
  get needSuitLv(): number {
    return this.config.needSuitLv ?? 0;
  }
  /** Whether the level of the soul seals' suit is high enough to use this war spirit. */
  get isSoulActive(): boolean {
    // Read afresh each time, so a change of the suit needs no update here. A row without
    // `needSuitLv` asks for level 0.
    return this.needSuitLv <= sealSuitLevel();
  }

  get activeCostId(): number {
    return this.config.activeItem ?? 0;
  }
  get activeCostNum(): number {
    return this.config.costNum ?? 0;
  }
  get levelCostId(): number {
    // The price of the next level stands in the row of the current one: going from 2 to 3 costs
    // what row 2 says.
    return this.curLevelData?.costId ?? 0;
  }
  get levelCostNum(): number {
    return this.curLevelData?.costNum ?? 0;
  }

  get levelAtt(): Prop[] {
    return attsOf(this.curLevelData);
  }
  get ability(): number {
    return powerOf(this.levelAtt);
  }
  get activeAbility(): number {
    // Power at level 1, whatever the current level, to show what activation brings.
    return powerOf(attsOf(this.subDatas.get(1)));
  }
  /** Current attributes, with their increase at the next level. */
  get showAtt(): PropStep[] {
    // With 20 of an attribute at level 2 and 30 at level 3, these two values are compared. After
    // the last row there is no next level to read.
    return stepsTo(this.levelAtt, attsOf(this.subDatas.get(this._level + 1)));
  }

  getExteriorInfo(exteriorId: number): ExteriorData | undefined {
    return this.exteriors.get(exteriorId);
  }
  /** Also sorts `exteriorList` itself. */
  get exteriorLists(): readonly ExteriorData[] {
    return this.exteriorList.sort((a, b) => a.sort(a, b));
  }
  get exteriorAbility(): number {
    // Counts all exteriors of the list, not just the worn one.
    return this.exteriorList.reduce((sum, { ability }) => sum + ability, 0);
  }
  get allExteriorAtt(): Prop[] {
    return mergeAtts(...this.exteriorList.map(({ levelAtt }) => levelAtt));
  }
  get exteriorPropTip() {
    return { propArr: this.allExteriorAtt, title: Msg.getPHE('war_spirit_exterior_prop_title') };
  }
  /** ID of the worn exterior; 0 if the war spirit wears none. */
  get selectExteId(): number {
    return this.#selectExteId;
  }
  /**
   * The old mark is cleared before the new one is set. In the other order, choosing the worn
   * exterior again would leave it unmarked. ID 0 only clears.
   */
  set selectExteId(id: number) {
    const previous = this.getExteriorInfo(this.#selectExteId);
    if (previous) previous.isSelect = false;
    this.#selectExteId = id;
    const next = this.getExteriorInfo(id);
    if (next) next.isSelect = true;
  }

  /**
   * A missing level or worn exterior counts as 0. Exteriors that the state doesn't list keep their
   * level, and unknown ones are skipped. WarSpiritCon replaces the level set here with the shared
   * one afterwards.
   */
  onWarSpiritData({ lv, selectExteId, exteriorList }: Partial<Struct<'WarSpiritState'>>): void {
    this.level = lv ?? 0;
    this.selectExteId = selectExteId ?? 0;
    for (const { id, lv: level } of exteriorList ?? []) {
      const exterior = this.getExteriorInfo(id);
      if (exterior) exterior.level = level;
    }
  }

  // Checks for red points and requests. If `showMsg` is true, they show why something isn't possible.

  checkActiveWar(showMsg = false): boolean {
    if (this.isActive) return tell(showMsg, 'war_spirit_already_active');
    return checkPaid(showMsg, this.activeCostId, this.activeCostNum);
  }
  checkUpLevelWar(showMsg = false): boolean {
    // Level and limit are tested before the cost, because the cost falls back to ID 0 and number 0
    // when the level has no row.
    if (!this.isActive) return tell(showMsg, 'war_spirit_not_active');
    if (this.isFull) return tell(showMsg, 'war_spirit_full_level');
    return checkPaid(showMsg, this.levelCostId, this.levelCostNum);
  }
  checkActiveExterior(exteriorId: number, showMsg = false): boolean {
    // Without a level the result is false and no message appears, even if `showMsg` is true.
    return this.isActive && !!this.getExteriorInfo(exteriorId)?.checkActiveExterior(showMsg);
  }
  checkUpLevelExterior(exteriorId: number, showMsg = false): boolean {
    return this.isActive && !!this.getExteriorInfo(exteriorId)?.checkUpLevelExterior(showMsg);
  }
}

/** A level of the war spirits. */
export class WarSpiritSubData {
  /**
   * Wraps the row and gives its optional fields defaults. Only `level` has none, as it is the key
   * in `subDatas`.
   */
  constructor(readonly config: WarSpiritLevel) {}

  get level(): number {
    return this.config.level;
  }
  get costId(): number {
    return this.config.costItem ?? 0;
  }
  get costNum(): number {
    return this.config.costNum ?? 0;
  }
  /**
   * Ordered like `skillList`, which lacks the normal attack. A place beyond the end of the array
   * counts as skill level 0 for the callers.
   */
  get skillLevels(): readonly number[] {
    return this.config.skillLv ?? [];
  }
  get buffLevels(): readonly number[] {
    return this.config.buffLv ?? [];
  }
  get levelAttId(): number {
    return this.config.attId ?? 0;
  }
}

classes.register('com.WarSpiritData', WarSpiritData);
classes.register('com.WarSpiritSubData', WarSpiritSubData);
