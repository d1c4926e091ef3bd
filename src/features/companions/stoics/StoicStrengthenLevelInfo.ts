import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { FeedingTrack } from '../FeedingTrack';
import type { FeedingLevel } from '../tables';
import type { StoicEnchantModuleInfo } from './StoicEnchantModuleInfo';

/** ID of the game feature for enchanting stoics. */
export const ENCHANTING = 20_090;

/** Strengthening level of a stoic. It is locked until the enchant level is high enough. */
export class StoicStrengthenLevelInfo extends FeedingTrack<StoicEnchantModuleInfo> {
  protected override readonly code = Events.enchantmentStrengthened;

  protected override rowAt(level: number): FeedingLevel | undefined {
    const row = Data.getItem('ArmorEnhancementData', level);
    return row && { ...row, addExp: row.upgradeExp, addAttId: row.upgradeAttId };
  }
  protected override get isOpened(): boolean {
    return NewFunction.isOpen(ENCHANTING);
  }

  /** Unused in this project, but kept for extensions. */
  get stoicId(): number {
    return this.owner?.stoicId ?? 0;
  }
  get name(): string {
    return Data.getItem('ArmorEnhancementData', this.level)?.name ?? '';
  }
  /** Unused in this project, but kept for extensions. */
  get upgradeExp(): number {
    return this.addExp;
  }
  /** Unused in this project, but kept for extensions. */
  get curUpgradeAttId(): number {
    return this.curAddAttId;
  }
  get isOpen(): boolean {
    return !!this.owner?.levelInfo.openFunc;
  }
  /** Number of stars that the enchant level must give to unlock strengthening. Undefined if no level unlocks it. */
  get needStarNum(): number | undefined {
    const stars = Data.getData('ArmorEnchantData').flatMap(({ openFunc, star = 0 }) =>
      openFunc ? star : [],
    );
    return stars.length ? Math.min(...stars) : undefined;
  }

  getStrenthenInfo(level: number): StoicStrengthenLevelInfo {
    return new StoicStrengthenLevelInfo(undefined, level);
  }

  /** Sets the level and the experience. 0 keeps the current level. */
  override setLevelAndExp(level?: number | null, exp?: number | null): void {
    super.setLevelAndExp(level || undefined, exp);
  }
}

classes.register('com.StoicStrengthenLevelInfo', StoicStrengthenLevelInfo);
