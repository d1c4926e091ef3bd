import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { IComAssistBuff } from '../ComAssistBuff';
import type { WarSpiritData } from './WarSpiritData';

/**
 * Base class of a war spirit's skills and buffs. `unlockLevel` has the level that the war spirit needs for each level
 * of the skill or buff.
 */
abstract class WarSpiritPower {
  readonly unlockLevel: Record<number, number> = {};

  abstract readonly isUnlock: boolean;
  protected abstract readonly ownLevel: number;

  reachedAt(ownLevel: number, spiritLevel: number): void {
    this.unlockLevel[ownLevel] = Math.min(this.unlockLevel[ownLevel] ?? spiritLevel, spiritLevel);
  }

  /** Text with the level that the war spirit needs to unlock the skill or buff, or to raise it. */
  get conditionTxt(): string {
    const level = this.unlockLevel[this.isUnlock ? this.ownLevel + 1 : 1];
    const key = this.isUnlock ? 'war_spirit_skill_level_up' : 'war_spirit_skill_active';
    return level ? Msg.getPHE(key, level) : '';
  }
}

export class WarSpiritSkillData extends WarSpiritPower {
  readonly isShowNext = true;
  #skillLevel = 0;

  constructor(
    readonly config: Partial<Loaded<'SkillDataNew'>>,
    private readonly owner: Pick<WarSpiritData, 'id' | 'isSoulActive'>,
  ) {
    super();
  }

  get skillCfg() {
    return this.config as Loaded<'SkillDataNew'>;
  }
  get skillId(): number {
    return this.config.id ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get ownerId(): number {
    return this.owner.id;
  }
  get maxLv(): number {
    return this.config.levelList?.length ?? 0;
  }
  get skillLevel(): number {
    return this.#skillLevel;
  }
  set skillLevel(level: number) {
    this.#skillLevel = Math.min(level, this.maxLv);
  }
  protected override get ownLevel(): number {
    return this.#skillLevel;
  }
  /** Whether the player can use the skill. The war spirit's level and the soul seals must be high enough. */
  override get isUnlock(): boolean {
    return this.#skillLevel > 0 && this.owner.isSoulActive;
  }
}

export class WarSpiritBuffData extends WarSpiritPower implements IComAssistBuff {
  readonly showLevel = true;
  buffLevel = 0;

  constructor(readonly config: Partial<Loaded<'BuffDataNew'>>) {
    super();
  }

  get buffCfg() {
    return this.config as Loaded<'BuffDataNew'>;
  }
  get buffId(): number {
    return this.config.id ?? 0;
  }
  protected override get ownLevel(): number {
    return this.buffLevel;
  }
  override get isUnlock(): boolean {
    return this.buffLevel > 0;
  }
  get conditionStr(): string {
    return this.conditionTxt;
  }
}

classes.register('com.WarSpiritSkillData', WarSpiritSkillData);
classes.register('com.WarSpiritBuffData', WarSpiritBuffData, ['IComAssistBuff']);
