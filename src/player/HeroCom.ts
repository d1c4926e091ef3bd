import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { PlayerCom } from './PlayerCom';
import type { Props } from './Props';

/** What takes the attributes: the player, and those of his units that work theirs out on the client. */
export interface Hero {
  readonly $eid: number;
  readonly props?: Props;
}

/** An entry of an attribute list, as rules make them or as tables hold them. */
export interface AttEntry {
  readonly name?: string;
  readonly value?: number;
  readonly property?: string;
  readonly num?: number;
}

export type AttList = readonly AttEntry[] | null | undefined;

/** Functions that opened or changed. */
export type FuncChanges = readonly { readonly funcId: number }[];

/** Stands for an entry's place in its list while the rest of the key is written. */
const PLACE = '\0';

/**
 * A feature that gives attributes to all heroes of the player. It holds its lists, and writes each under keys of
 * its own, so that it can take off exactly what it gave.
 */
export abstract class HeroCom extends PlayerCom {
  private readonly _heros = new Map<number, Hero>();

  get heros(): ReadonlyMap<number, Hero> {
    return this._heros;
  }

  /** Gives the hero every list that is held now. */
  abstract addProps(hero: Hero): void;
  /** Takes the same lists off again. */
  abstract delProps(hero: Hero): void;
  /** Makes the lists from the present state. */
  abstract onPropsAdd(): void;
  /** Forgets them. */
  abstract onPropsDel(): void;
  /** Refreshes all heroes when a function of its own is among these. */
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
   * Writes or removes a list on one hero. The template's places take the ids, and the next one behind them an
   * entry's place in the list: 'PetC_id_{0}_lv_{1}' with the id 7 gives PetC_id_7_lv_0, PetC_id_7_lv_1 …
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

  // Skills and buffs reach the heroes by other roads.
  applySkill(..._values: unknown[]): void {}
  applySkillList(..._values: unknown[]): void {}
  applyBuffList(..._values: unknown[]): void {}

  override onDestroy(): void {
    this._heros.clear();
    super.onDestroy();
  }
}

classes.register('com.HeroCom', HeroCom);
