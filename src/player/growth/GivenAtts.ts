import { GameLog } from '#platform/core/log';
import type { AttList, Hero, HeroCom } from '../HeroCom';

type Id = number | string;

/**
 * Attributes that a feature gives to all heroes. Stores the lists of attributes in records, so that exactly the
 * same attributes can be removed later. The IDs of a record also replace the placeholders of the templates:
 *
 *     private readonly _levelAtts = new GivenAtts(this, { atts: 'PetC_id_{0}_lv_{1}' });
 *     this._levelAtts.replace({ atts: pet.levelAtts }, pet.id);
 */
export class GivenAtts<R extends object> {
  readonly #records = new Map<string, { readonly record: R; readonly ids: readonly Id[] }>();

  /**
   * `templates` contains a template for `applyAttList` for each field of a record that is a list of
   * attributes. `buffs` and `skills` contain templates for the fields with IDs of buffs and skills. `warning`
   * is logged if `keep` replaces a record that wasn't cleared.
   */
  constructor(
    private readonly com: HeroCom,
    private readonly templates: { readonly [F in keyof R]?: string },
    private readonly buffs: { readonly [F in keyof R]?: string } = {},
    private readonly warning?: string,
    private readonly skills: { readonly [F in keyof R]?: string } = {},
  ) {}

  get all(): R[] {
    return Array.from(this.#records.values(), ({ record }) => record);
  }

  get(...ids: readonly Id[]): R | undefined {
    return this.#records.get(ids.join())?.record;
  }

  /**
   * Stores the record without changing the heroes. Used in `onPropsAdd`, because `refreshAllHero` gives the
   * attributes to the heroes afterwards.
   */
  keep(record: R | undefined, ...ids: readonly Id[]): void {
    if (this.warning && this.#records.has(ids.join())) GameLog.warning(this.warning);
    this.#store(record, ids);
  }

  /**
   * Removes the attributes of the previous record from all heroes, and gives them the attributes of the new
   * record.
   */
  replace(record: R | undefined, ...ids: readonly Id[]): void {
    const previous = this.get(...ids);
    this.#store(record, ids);
    for (const hero of this.com.heros.values()) {
      this.#apply(hero, previous, ids, true);
      this.#apply(hero, record, ids, false);
    }
  }

  addTo(hero: Hero): void {
    for (const { record, ids } of this.#records.values()) this.#apply(hero, record, ids, false);
  }

  removeFrom(hero: Hero): void {
    for (const { record, ids } of this.#records.values()) this.#apply(hero, record, ids, true);
  }

  clear(): void {
    this.#records.clear();
  }

  #store(record: R | undefined, ids: readonly Id[]): void {
    if (record) this.#records.set(ids.join(), { record, ids });
    else this.#records.delete(ids.join());
  }

  #apply(hero: Hero, record: R | undefined, ids: readonly Id[], isRemove: boolean): void {
    if (!record) return;
    for (const [field, template] of Object.entries<string | undefined>(this.templates)) {
      this.com.applyAttList(hero, template!, record[field as keyof R] as AttList, isRemove, ...ids);
    }
    for (const [field, template] of Object.entries<string | undefined>(this.buffs)) {
      this.com.applyBuffList(hero, template, record[field as keyof R], isRemove, ...ids);
    }
    for (const [field, template] of Object.entries<string | undefined>(this.skills)) {
      this.com.applySkillList(hero, template, record[field as keyof R], isRemove, ...ids);
    }
  }
}
