import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { PlayerCom } from './PlayerCom';
import type { Props } from './Props';

/** Receiver of attributes: the player, and units whose attributes the client calculates. */
export interface Hero {
  readonly $eid: number;
  readonly props?: Props;
}

/** Entry of an attribute list, from the code or from tables. */
export interface AttEntry {
  readonly name?: string;
  readonly value?: number;
  readonly property?: string;
  readonly num?: number;
}

export type AttList = readonly AttEntry[] | null | undefined;

/** Functions that have opened or changed. */
export type FuncChanges = readonly { readonly funcId: number }[];

/** Placeholder for the index of an entry while the rest of the key is written. */
const PLACE = '\0';

/**
 * Base class of features that give attributes to all of the player's heroes. Each feature stores its lists and
 * writes them under its own keys, so that it can remove exactly what it gave.
 */
export abstract class HeroCom extends PlayerCom {
  private readonly _heros = new Map<number, Hero>();

  get heros(): ReadonlyMap<number, Hero> {
    return this._heros;
  }

  /** Gives all current lists to the hero. */
  abstract addProps(hero: Hero): void;
  /** Removes all current lists from the hero. */
  abstract delProps(hero: Hero): void;
  /** Creates the lists from the current state. */
  abstract onPropsAdd(): void;
  /** Clears the lists. */
  abstract onPropsDel(): void;
  /** Refreshes all heroes if one of the feature's own functions has changed. */
  abstract onPropsRefreshByFunc(changes: FuncChanges): void;

  addHero(hero: Hero | null | undefined): void {
    if (!hero || this._heros.has(hero.$eid)) return;
    this._heros.set(hero.$eid, hero);
    this.addProps(hero);
  }

  delHero(hero: Hero | null | undefined): void {
    if (hero && this._heros.delete(hero.$eid)) this.delProps(hero);
  }

  refreshAllHero(): void {
    for (const hero of this._heros.values()) this.delProps(hero);
    this.onPropsDel();
    this.onPropsAdd();
    for (const hero of this._heros.values()) this.addProps(hero);
  }

  /**
   * Writes or removes a list on one hero. The IDs replace the template's placeholders, and the next placeholder
   * is replaced by the index of the entry: 'PetC_id_{0}_lv_{1}' with the ID 7 gives PetC_id_7_lv_0,
   * PetC_id_7_lv_1 …
   */
  applyAttList(
    hero: Hero | null | undefined,
    template: string,
    list: AttList,
    isRemove: boolean,
    ...ids: readonly (number | string)[]
  ): void {
    const props = hero?.props;
    if (!props || !list) return;
    const [head, tail] = StringUtils.format(template, ...ids, PLACE).split(PLACE);
    list.forEach((entry, index) => {
      const name = entry.name || entry.property || '';
      const slot = tail === undefined ? head : head + index + tail;
      const value = entry.value || entry.num;
      if (isRemove) props.delPropSlot(name, slot);
      else if (value) props.setPropSlot(name, slot, value);
    });
  }

  // Not needed, because heroes receive skills and buffs in other ways.
  applySkill(..._values: unknown[]): void {}
  applySkillList(..._values: unknown[]): void {}
  applyBuffList(..._values: unknown[]): void {}

  override onDestroy(): void {
    this._heros.clear();
    super.onDestroy();
  }
}

classes.register('com.HeroCom', HeroCom);
