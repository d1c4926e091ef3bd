import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import type { StoicEnchantModuleInfo } from './StoicEnchantModuleInfo';

/** An enchantment that is offered for a slot. */
export interface StoicOffer {
  readonly buffId: number;
}

/** A slot with its enchantment, and with the enchantments that were last offered for it. */
export class StoicSkillInfo {
  /** Level that the stoic needs to unlock the slot. */
  readonly needLevel: number;
  #buffId = 0;
  #tempBuffIdArr: readonly number[] = [];
  /** Rows for the list of offers. They only change with the offers, so that a refreshed list keeps its selection. */
  offers: readonly StoicOffer[] = [];

  constructor(
    private readonly owner: StoicEnchantModuleInfo,
    readonly slotId: number,
  ) {
    const levels = Data.getData('ArmorLvData').flatMap(({ id, enchantmentCell = 0 }) =>
      enchantmentCell >= slotId ? id : [],
    );
    this.needLevel = Math.min(...levels);
  }

  get stoicId(): number {
    return this.owner.stoicId;
  }
  get isUnlock(): boolean {
    return this.owner.parent.level >= this.needLevel;
  }

  /** ID of the buff of the slot's enchantment; 0 if the slot has none. */
  get buffId(): number {
    return this.#buffId;
  }
  set_buffId(buffId: number): void {
    if (!isNewNumber(buffId, this.#buffId)) return;
    this.#buffId = buffId;
    this.owner.tell(Events.enchantmentChanged, { slotId: this.slotId });
  }

  get tempBuffIdArr(): readonly number[] {
    return this.#tempBuffIdArr;
  }
  set_tempBuffIdArr(buffIds: readonly number[]): void {
    if (buffIds === this.#tempBuffIdArr) return;
    this.#tempBuffIdArr = buffIds;
    this.offers = buffIds.map(buffId => ({ buffId }));
    this.owner.tell(Events.enchantmentsOffered, { slotId: this.slotId });
  }
}

classes.register('com.StoicSkillInfo', StoicSkillInfo);
