/*
 * Ties the five modules of one promotion system together and adds up their attributes and ability.
 * The modules are built from the same configuration or from rows that it refers to by ID, and each
 * receives this object as its parent. The totals are put together from the modules on each read.
 * The only state that changes here directly is the selected appearance, which can be set only up
 * to the level in `levelModuleInfo`.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { ranked } from '#player/bag/ranked';
import { mergeAtts } from '#player/items/atts';
import { PromoteAwakeModuleInfo } from './PromoteAwakeModuleInfo';
import { PromoteEquipModuleInfo } from './PromoteEquipModuleInfo';
import { PromoteLevelModuleInfo } from './PromoteLevelModuleInfo';
import { raise } from './PromoteModule';
import { PromotePelletModuleInfo } from './PromotePelletModuleInfo';
import { PromoteRewardInfo } from './PromoteRewardInfo';
import { PromoteSkillModuleInfo } from './PromoteSkillModuleInfo';

/** Promotion system with its five modules and its awards. */
export class PromoteSysInfo {
  readonly levelModuleInfo: PromoteLevelModuleInfo;
  readonly skillModuleInfo: PromoteSkillModuleInfo;
  readonly pelletModuleInfo: PromotePelletModuleInfo;
  readonly awakeModuleInfo: PromoteAwakeModuleInfo;
  readonly equipModuleInfo: PromoteEquipModuleInfo;
  readonly #rewards: readonly PromoteRewardInfo[];
  #showImgId = 1;

  constructor(
    private readonly cfg: Loaded<'UpgradeData'>,
    level = 1,
  ) {
    // The modules get `this` while it is still incomplete, so their constructors can't rely on
    // modules created further down.
    this.levelModuleInfo = new PromoteLevelModuleInfo(cfg, this, level);
    this.skillModuleInfo = new PromoteSkillModuleInfo(cfg, this);
    const pellet = Data.getItem('UpgradeMedicamenData', this.medicamentId);
    this.pelletModuleInfo = new PromotePelletModuleInfo(pellet, this);
    const awakening = Data.getItem('UpgradeAwakeningId', this.upgradeAwakeningId);
    this.awakeModuleInfo = new PromoteAwakeModuleInfo(awakening, this);
    this.equipModuleInfo = new PromoteEquipModuleInfo(cfg, this);
    const awards = Data.getItem('UpgradeAwardData', this.upgradeAwardId)?.data ?? [];
    // Award indexes start at 1, and `getRewardInfoByIndex` subtracts 1 again.
    this.#rewards = awards.map((award, index) => new PromoteRewardInfo(this, index + 1, award));
  }

  get id(): number {
    return this.cfg.id;
  }
  get name(): string {
    return this.cfg.name || '';
  }
  get type(): number {
    return this.cfg.type || 0;
  }
  get funcId(): number {
    return this.cfg.funcId || 0;
  }
  get buffId(): number {
    return this.cfg.buffId || 0;
  }
  get medicamentId(): number {
    return this.cfg.medicamentId || 0;
  }
  get upgradeAwakeningId(): number {
    return this.cfg.upgradeAwakeningId || 0;
  }
  get upgradeAwardId(): number {
    return this.cfg.upgradeAwardId || 0;
  }
  get rankActivityId(): number {
    return this.cfg.rankActivityId || 0;
  }

  get #modules() {
    const { levelModuleInfo, awakeModuleInfo, pelletModuleInfo, skillModuleInfo, equipModuleInfo } = this;
    // `curAtts` and `ability` both run over this list, so a new module must be added here to
    // count.
    return [levelModuleInfo, awakeModuleInfo, pelletModuleInfo, skillModuleInfo, equipModuleInfo];
  }
  get curAtts(): Prop[] {
    return mergeAtts(...this.#modules.map(({ curAtts }) => curAtts));
  }
  get ability(): number {
    return this.#modules.reduce((sum, { ability }) => sum + ability, 0);
  }

  get rankActivityIsOpen(): boolean {
    return !!use('TimeLimitCon')?.getSubDataByRankId(this.rankActivityId)?.isOpen;
  }

  /** Level whose appearance the player has selected. */
  get showImgId(): number {
    return this.#showImgId;
  }
  set_showImgId(level: number): void {
    // At level 5 the values 1 to 5 are accepted. 0, 6 or the value already selected change nothing
    // and raise no event.
    if (!isNewNumber(level, this.#showImgId) || level <= 0 || level > this.levelModuleInfo.level) return;
    this.#showImgId = level;
    raise(this, Events.promotionImageChanged, {});
  }

  /** Awards sorted by level, with the claimed ones at the end. */
  get rewardInfoArr(): PromoteRewardInfo[] {
    // With awards for levels 10, 20 and 30 and the first one claimed, the order is 20, 30, 10.
    return ranked(this.#rewards, ({ isHaveGet, lv }) => [isHaveGet ? 1 : 0, lv]);
  }
  getRewardInfoByIndex(index: number): PromoteRewardInfo | undefined {
    // Counts in configuration order, not in the order of `rewardInfoArr`.
    return this.#rewards[index - 1];
  }
  getRewardInfoByLv(lv: number): PromoteRewardInfo | undefined {
    // If several awards share a level, the last one in the configuration wins.
    return this.#rewards.findLast(award => award.lv === lv);
  }

  /** Returns a preview of the promotion system at the given level. */
  getLevelModuleInfoByLevel(level: number): PromoteLevelModuleInfo {
    // Each call creates a new object without a parent, so callers should keep the result if they
    // need several values.
    return new PromoteLevelModuleInfo(this.cfg, undefined, level);
  }
}

classes.register('com.PromoteSysInfo', PromoteSysInfo);
