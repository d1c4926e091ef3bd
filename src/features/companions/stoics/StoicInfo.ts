/*
 * Holds the data of one stoic: its level, its chosen look, and its enchantments with their
 * strengthening. The getters mostly pass on values of `levelInfo` and `enchantModuleInfo`, which
 * keep the progress. A stoic with a parent belongs to the player's system and reports changes of
 * its attributes; the preview methods create copies without a parent, which don't. The event types
 * that the views listen to are declared here too.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { ArmorGuiseData } from '#data/tables';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import {
  type CompanionCost,
  type CompanionEvent,
  CompanionInfo,
  type CompanionSystem,
  HeroType,
} from '../CompanionInfo';
import type { CompanionMove } from '../CompanionTrack';
import { StoicEnchantModuleInfo } from './StoicEnchantModuleInfo';
import { StoicLevelInfo, type StoicMove } from './StoicLevelInfo';

export interface StoicSlotEvent extends CompanionEvent {
  readonly slotId: number;
}

/**
 * Ties each event code to its payload, so that the compiler knows what a `command` method
 * receives. `undefined` marks events without a payload.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.stoicsLoaded]: undefined;
    [Events.stoicActivated]: undefined;
    [Events.stoicRaised]: StoicMove;
    [Events.stoicImageChanged]: CompanionEvent;
    [Events.enchantmentsRaised]: CompanionMove;
    [Events.enchantmentChanged]: StoicSlotEvent;
    [Events.enchantmentsOffered]: StoicSlotEvent;
    [Events.enchantmentStrengthened]: CompanionMove;
  }
}

/**
 * A stoic, the spirit of an armour. The player doesn't activate it: it is active as soon as the server sends level 1.
 */
export class StoicInfo extends CompanionInfo<ArmorGuiseData> {
  override readonly heroType = HeroType.STOIC;
  readonly effectActionName = 'idle';
  /** Only peris have such an image. */
  readonly starIconRes = '';
  readonly levelInfo: StoicLevelInfo;
  readonly enchantModuleInfo: StoicEnchantModuleInfo;

  constructor(
    parent: CompanionSystem | undefined,
    cfg: ArmorGuiseData,
    level = 1,
    private _showImgId = 1,
    enchantLevel = 1,
    strengthenLevel = 1,
  ) {
    super(parent, cfg);
    // Without a parent the level gets no owner, so setting the level of a preview doesn't request
    // a change of look. The enchantments get this object in both cases, since slots compare their
    // needed level with the stoic's.
    this.levelInfo = new StoicLevelInfo(parent && this, level);
    this.enchantModuleInfo = new StoicEnchantModuleInfo(this, enchantLevel, strengthenLevel);
  }

  /**
   * The enchant level is not among these tracks, although the strengthening level is.
   */
  protected override get tracks() {
    return [this.levelInfo, this.enchantModuleInfo.strengthenInfo];
  }

  override updateProps(): void {
    // The controller is looked up by its registered name and may be missing; then nothing is
    // updated.
    if (this._parent) use('StoicCon')?.updateStoicPropById(this.id);
  }

  override get quality(): number {
    return this._cfg.quality ?? 0;
  }
  get level(): number {
    return this.levelInfo.level;
  }
  /**
   * Stars come from the enchant level, not from the level of the stoic.
   */
  get star(): number {
    return this.enchantModuleInfo.levelInfo.star;
  }
  get skillLevel(): number {
    return this.levelInfo.curSkillLv;
  }
  override get isActive(): boolean {
    return this.level !== 0;
  }

  /** Number of the level whose look the stoic has. */
  get showImgId(): number {
    return this._showImgId;
  }
  set_showImgId(imgId: number): void {
    // Only looks of reached levels are accepted: at level 5 these are 1 to 5, while 0 and 6 are
    // ignored without a message. Setting the same look again sends no event.
    const isReached = imgId >= 1 && imgId <= this.level;
    if (!isReached || imgId === this._showImgId) return;
    this._showImgId = imgId;
    this.tell(Events.stoicImageChanged);
  }
  /**
   * Follows the chosen look, whereas `headRes` of `levelInfo` follows the level.
   */
  get headRes(): string | undefined {
    const head = Data.getItem('ArmorLvData', this._showImgId)?.head;
    return head ? ConstD.getStoicHeadIconUrl(head) : undefined;
  }

  /** Name of the skill's icon. Each skill level has its own icon. */
  override get rhombusIcon(): string | undefined {
    return this.getRhombusIcon(this.skillLevel);
  }
  getRhombusIcon(skillLevel: number): string | undefined {
    const look = this.heroCfg?.heroResCfg;
    // Header and skill level are joined as text: header 12 and skill level 3 give 123.
    return look && ConstD.getBattleHeadById(`${look.header ?? ''}${skillLevel}`);
  }

  protected override costOf(kind: string, slot: number): CompanionCost {
    // Kinds other than `level` cost nothing here.
    return kind === 'level' ? this.levelInfo.costAt(slot) : { id: 0, num: 0 };
  }
  protected override activationCost(kind: string, slot: number): CompanionCost {
    return this.costOf(kind, slot);
  }

  // Previews of other levels

  getLevelInfoByLevel(level = 1): StoicLevelInfo {
    return new StoicLevelInfo(undefined, level);
  }
  getStoicInfoByLevel(level = 1): StoicInfo {
    // The look isn't passed on, so the copy has image 1 whatever its level.
    return new StoicInfo(undefined, this._cfg, level);
  }
  /** Returns a copy of this stoic with the given levels. Used to show another player's stoic. */
  getTempInfo(level = 1, imgId = 1, enchantLevel = 1, strengthenLevel = 1): StoicInfo {
    return new StoicInfo(undefined, this._cfg, level, imgId, enchantLevel, strengthenLevel);
  }
  /** Unused in this project, but kept for extensions. */
  get activateAbility(): number {
    return this.getLevelInfoByLevel().ability;
  }
}

classes.register('com.StoicInfo', StoicInfo);
