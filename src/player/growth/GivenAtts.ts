import type { AttList, Hero, HeroCom } from '../HeroCom';

type Id = number | string;

/**
 * What a feature gives to all heroes: records with lists of attributes, each record under ids of its own. It
 * remembers what it gave, and takes off exactly that.
 *
 *     private readonly _levelAtts = new GivenAtts(this, { atts: 'PetC_id_{0}_lv_{1}' });
 *     this._levelAtts.replace({ atts: pet.levelAtts }, pet.id);
 */
export class GivenAtts<R extends object> {
  private readonly records = new Map<string, { readonly record: R; readonly ids: readonly Id[] }>();

  /** A template for each field that is a list to be given; see `applyAttList`. Lists of buffs have theirs apart. */
  constructor(
    private readonly com: HeroCom,
    private readonly templates: { readonly [F in keyof R]?: string },
    private readonly buffs: { readonly [F in keyof R]?: string } = {},
  ) {}

  get all(): R[] {
    return Array.from(this.records.values(), ({ record }) => record);
  }

  get(...ids: readonly Id[]): R | undefined {
    return this.records.get(ids.join())?.record;
  }

  /** Only remembers it, for a refresh of everything. */
  keep(record: R | undefined, ...ids: readonly Id[]): void {
    if (record) this.records.set(ids.join(), { record, ids });
    else this.records.delete(ids.join());
  }

  /** Takes the former record off all heroes, and gives them this one. */
  replace(record: R | undefined, ...ids: readonly Id[]): void {
    const former = this.get(...ids);
    this.keep(record, ...ids);
    for (const hero of this.com.heros.values()) {
      this.apply(hero, former, ids, true);
      this.apply(hero, record, ids, false);
    }
  }

  addTo(hero: Hero): void {
    for (const { record, ids } of this.records.values()) this.apply(hero, record, ids, false);
  }

  removeFrom(hero: Hero): void {
    for (const { record, ids } of this.records.values()) this.apply(hero, record, ids, true);
  }

  clear(): void {
    this.records.clear();
  }

  private apply(hero: Hero, record: R | undefined, ids: readonly Id[], isRemove: boolean): void {
    if (!record) return;
    for (const [field, template] of Object.entries<string | undefined>(this.templates)) {
      this.com.applyAttList(hero, template!, record[field as keyof R] as AttList, isRemove, ...ids);
    }
    for (const [field, template] of Object.entries<string | undefined>(this.buffs)) {
      this.com.applyBuffList(hero, template, record[field as keyof R], isRemove, ...ids);
    }
  }
}
