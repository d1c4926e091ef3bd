import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { FORGE_KINDS } from '../equipment/forgeKinds';
import { GivenAtts } from '../growth/GivenAtts';
import { type FuncChanges, type Hero, HeroCom } from '../HeroCom';
import { SuitSysInfo } from './SuitSysInfo';

const REBIRTH = 10_050;

/**
 * Types of the suits whose attributes change when a game feature is unlocked or locked, by the function ID of
 * the feature.
 */
const SUITS_OF: Readonly<Record<number, readonly number[]>> = {
  [Feature.EQUIPMENT]: [1],
  [REBIRTH]: [3],
  ...Object.fromEntries(FORGE_KINDS.map(({ funcId, suitType }) => [funcId, [suitType]])),
  [Feature.RUNES]: [8],
  [Feature.TALISMANS]: [9],
  [Feature.GOD_ARMS]: [10, 11, 12],
  // Goddess
  20080: [13],
};

/** Component for suits. A suit gives a bonus if several slots together meet its conditions. */
export class SuitCon extends HeroCom {
  static in: SuitCon | undefined;

  #sysInfo: SuitSysInfo | undefined;
  readonly #given = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Suit_t_{0}_{1}' });

  /** Created on first use, because the suit conditions need the slots of other components. */
  get sysInfo(): SuitSysInfo {
    if (!this.#sysInfo) {
      this.#sysInfo = new SuitSysInfo();
      this.refreshAllHero();
    }
    return this.#sysInfo;
  }

  getSuitSkills(): number[] {
    return this.sysInfo.getSuitSkills();
  }

  updateSuitPropByType(type: number): void {
    this.#given.replace({ atts: this.sysInfo.getSuitInfoByType(type)?.curAtts ?? [] }, type);
  }

  override onPropsAdd(): void {
    for (const { type, curAtts } of this.sysInfo.suitInfoArr) this.#given.keep({ atts: curAtts }, type);
  }
  override onPropsDel(): void {
    this.#given.clear();
  }
  override addProps(hero: Hero): void {
    this.#given.addTo(hero);
  }
  override delProps(hero: Hero): void {
    this.#given.removeFrom(hero);
  }
  override onPropsRefreshByFunc(changes: FuncChanges): void {
    for (const { funcId } of changes)
      for (const type of SUITS_OF[funcId] ?? []) this.updateSuitPropByType(type);
  }
}

classes.register('com.SuitCon', SuitCon);
