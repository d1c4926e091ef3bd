import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { PlayerCom } from './PlayerCom';
import type { Props } from './Props';

/** Object that can receive attributes: the player, or a unit whose attributes the client calculates. */
export interface Hero {
  readonly $eid: number;
  readonly props?: Props;
}

/** Entry of an attribute list, with either `name` and `value` or `property` and `num`. */
export interface AttEntry {
  readonly name?: string;
  readonly value?: number;
  readonly property?: string;
  readonly num?: number;
}

export type AttList = readonly AttEntry[] | null | undefined;

/** Game features that have opened or closed. */
export type FuncChanges = readonly { readonly funcId: number; readonly status?: number }[];

/** Marks the position in a slot key at which `applyAttList` inserts the index of an attribute. */
const PLACE = '\0';

/**
 * Base class of features that give attributes to all of the player's heroes. Each feature uses its own slot
 * keys, so that it can remove exactly the attributes that it has given.
 */
export abstract class HeroCom extends PlayerCom {
  private readonly _heros = new Map<number, Hero>();

  get heros(): ReadonlyMap<number, Hero> {
    return this._heros;
  }

  /** Gives all attribute lists of this feature to the hero. */
  abstract addProps(hero: Hero): void;
  /** Removes all attribute lists of this feature from the hero. */
  abstract delProps(hero: Hero): void;
  /** Creates the feature's attribute lists from its current state. */
  abstract onPropsAdd(): void;
  /** Clears the feature's attribute lists. */
  abstract onPropsDel(): void;
  /** Refreshes the attributes of all heroes if `changes` contains a `funcId` of this feature. */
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
   * Gives a list of attributes to one hero, or removes the list. `template` is the slot key. Its placeholders
   * are replaced by `ids`, then by the index of the entry: 'PetC_id_{0}_lv_{1}' with the ID 7 results in the
   * keys PetC_id_7_lv_0, PetC_id_7_lv_1 …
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

  // These methods do nothing in this project, because heroes receive skills and buffs in other ways. Extensions can
  // override them.
  applySkill(..._values: unknown[]): void {}
  applySkillList(..._values: unknown[]): void {}
  applyBuffList(..._values: unknown[]): void {}

  override onDestroy(): void {
    this._heros.clear();
    super.onDestroy();
  }
}

classes.register('com.HeroCom', HeroCom);
