import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { FeedingTrack } from '../FeedingTrack';
import type { StoicEnchantModuleInfo } from './StoicEnchantModuleInfo';

/** Enchant level of a stoic. Each enchantment gives experience for it. The level gives stars but no attributes. */
export class StoicEnchantLevelInfo extends FeedingTrack<StoicEnchantModuleInfo> {
  protected override readonly code = Events.enchantmentsRaised;

  protected override rowAt(level: number) {
    return Data.getItem('ArmorEnchantData', level);
  }
  get #row() {
    return this.rowAt(this.level);
  }

  get star(): number {
    return this.#row?.star ?? 0;
  }
  get starName(): string {
    return this.#row?.starName ?? '';
  }
  get openFunc(): number {
    return this.#row?.openFunc ?? 0;
  }
  get totalStar(): number {
    return Math.max(0, ...Data.getData('ArmorEnchantData').map(({ star = 0 }) => star));
  }

  /** Sets the level and the experience. 0 keeps the current level. */
  override setLevelAndExp(level?: number | null, exp?: number | null): void {
    super.setLevelAndExp(level || undefined, exp);
  }

  /** Does nothing, because this level gives no attributes. */
  protected override onAtts(): void {}
}

classes.register('com.StoicEnchantLevelInfo', StoicEnchantLevelInfo);
