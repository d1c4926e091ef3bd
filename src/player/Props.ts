import { AbilityUtils, Kind } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { GameEntity } from '#platform/core/entity/GameEntity';
import { callLater } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import { Attribute } from './Attribute';

interface PropsOwner extends GameEntity {
  /** Called once a frame for each changed attribute, with the value before the first change. */
  onAttPropChange(name: string, old: number): void;
}

const isPlain = ({ row }: Attribute) => row.type === Kind.PLAIN;

/** Attributes of a fighting unit or of the player. Calculated attributes are updated when they are read. */
export class Props extends GameCom<PropsOwner> {
  private readonly props = new Map<string, Attribute>();
  /** Attributes whose change wasn't reported yet, with the value before the change. */
  private changedKeys = new Map<string, number>();
  private changeTimer = 0;

  override initialize(owner: PropsOwner): void {
    super.initialize(owner);
    this.#clear();
  }

  override onCreate(): void {
    const rows = Object.values(Data.getOppData('AttData'));
    for (const row of rows) this.props.set(row.name, new Attribute(row));
    for (const attribute of this.props.values()) {
      const { affects, name } = attribute.row;
      attribute.dependents.push(...this.#find(affects).filter(other => !isPlain(other)));
      attribute.capped.push(...this.#find(Data.getOppItem('AttMaxValue', name)).filter(isPlain));
      for (const capped of attribute.capped) capped.cap = attribute;
    }
  }

  override onDestroy(): void {
    super.onDestroy();
    this.#clear();
  }

  /**
   * Resets all attributes, then sets those in `values`. Attributes with a maximum, such as health, start at
   * this maximum.
   */
  initProps(values: Readonly<Record<string, number>> = {}): void {
    this.initDefaultValue();
    for (const [name, value] of Object.entries(values)) this.#put(name, 'HERO_init', value);
    for (const [cap, capped] of this.#caps()) this.#setPlain(capped, this.#read(cap));
  }

  // Reading attributes

  gv(name: string): number {
    return this.getValueByKey(name) || 0;
  }

  /** Unused in this project, but kept for extensions. */
  getPropsValue(name: string): number {
    return this.gv(name);
  }

  getValueByKey(name: string): number {
    const attribute = this.props.get(name);
    return attribute ? this.#read(attribute) : 0;
  }

  /** Returns the attributes that players see. */
  getDisplayProps(): { id: number; name: string; value: number }[] {
    return Array.from(this.props.values(), attribute => attribute.row)
      .filter(({ display }) => display)
      .sort((a, b) => a.id - b.id)
      .map(({ id, name }) => ({ id, name, value: this.gv(name) }));
  }

  // Changing attributes. Each of these methods ignores unknown names, and attributes of a kind that the
  // method can't change.

  setPropValue(name: string, value: number): void {
    const attribute = this.props.get(name);
    if (attribute?.row.type === Kind.PLAIN) this.#setPlain(attribute, value);
  }

  setPropSlot(name: string, slot: string, value: number): void {
    const attribute = this.#combined(name);
    if (!attribute) return;
    const old = this.#outgoing(attribute);
    if (attribute.setSlot(slot, PropUtils.getCeilValue(value, attribute.row.accuracy))) {
      this.#outdate(attribute, old);
    }
  }

  delPropSlot(name: string, slot: string): void {
    const attribute = this.#combined(name);
    if (!attribute) return;
    const old = this.#outgoing(attribute);
    attribute.slots.delete(slot);
    this.#outdate(attribute, old);
  }

  /** Unused in this project, but kept for extensions. */
  clearPropSlot(name: string): void {
    const attribute = this.#combined(name);
    if (!attribute) return;
    const old = this.#outgoing(attribute);
    attribute.slots.clear();
    this.#outdate(attribute, old);
  }

  /** Stores the value that the server has sent for an attribute. */
  setProp(name: string, value: number): void {
    this.#put(name, 'Server_prop', value);
  }

  delProp(name: string): void {
    this.setPropValue(name, 0);
    this.delPropSlot(name, 'Server_prop');
  }

  setAllProps(list: readonly Prop[] | null | undefined): void {
    for (const { name, value } of list ?? []) this.setProp(name, value);
  }

  clearAllProps(list: readonly { readonly name: string }[] | null | undefined): void {
    for (const { name } of list ?? []) this.delProp(name);
  }

  /**
   * Copies the attributes of `source`. Attributes with a maximum keep their percentage of the maximum. Unused
   * in this project, but kept for extensions.
   */
  copyProps(source: Props): void {
    const shares = this.#caps().map(([cap, capped]) => this.#read(capped) / this.#read(cap));
    const values = Array.from(source.props.values())
      .filter(({ row, valid }) => row.type === Kind.SLOTS || (row.type === Kind.PLAIN && valid))
      .map(({ row }) => [row.name, source.gv(row.name)] as const);
    this.initDefaultValue();
    for (const [name, value] of values) this.#put(name, 'Copy_summoner', value);
    this.#caps().forEach(([cap, capped], index) => {
      this.#setPlain(capped, this.#read(cap) * (shares[index] || 1));
    });
  }

  /**
   * Scales the attributes whose maximum is `name`, after this maximum has changed from `old`. Unused in this
   * project, but kept for extensions.
   */
  updateMaxValue(name: string, old: number): void {
    const cap = this.props.get(name);
    if (cap) this.#moveCapped(cap, old);
  }

  // Calculating attributes and reporting their changes

  #read(attribute: Attribute): number {
    const { row } = attribute;
    if (row.type === Kind.PLAIN) return attribute.valid ? attribute.value : row.defaultValue || 0;
    if (!attribute.valid) {
      const result =
        row.type === Kind.FORMULA
          ? Data.getOppItem('AttExprData', row.id)?.exprts?.(this)
          : AbilityUtils[`expr_${row.combineType ?? 'add'}`](...attribute.slotValues);
      attribute.value = PropUtils.getCeilValue(result, row.accuracy);
    }
    return attribute.value;
  }

  #put(name: string, slot: string, value: number): void {
    this.setPropValue(name, value);
    this.setPropSlot(name, slot, value);
  }

  #setPlain(attribute: Attribute, value: number): void {
    const { row, cap } = attribute;
    const held = this.#read(attribute);
    if (value === held) return;
    const capped = cap ? Math.min(value, this.#read(cap)) : value;
    attribute.value = PropUtils.getCeilValue(Math.max(0, capped), row.accuracy);
    this.changeValue(attribute, held || row.defaultValue || 0);
  }

  /**
   * Returns the current value of an attribute that is about to change. Returns undefined if this value is
   * outdated.
   */
  #outgoing(attribute: Attribute): number | undefined {
    return attribute.valid ? this.#before(attribute) : undefined;
  }

  #before(attribute: Attribute): number {
    return this.#read(attribute) || attribute.row.defaultValue || 0;
  }

  #outdate(attribute: Attribute, old: number | undefined): void {
    if (old === undefined) return;
    attribute.valid = false;
    this.changeValue(attribute, old);
  }

  /** Stores the change for the next report, and updates all attributes that depend on the changed one. */
  private changeValue({ row, dependents }: Attribute, old: number): void {
    if (!this.changedKeys.has(row.name)) this.changedKeys.set(row.name, old);
    for (const dependent of dependents) {
      const followed = dependent.capped.length > 0;
      // The old value is only needed for the first change in a frame, and to scale attributes whose maximum
      // has changed.
      const before = followed || !this.changedKeys.has(dependent.row.name) ? this.#before(dependent) : 0;
      dependent.valid = false;
      if (followed) this.#moveCapped(dependent, before);
      this.changeValue(dependent, before);
    }
    if (this.changeTimer) return;
    this.changeTimer = 1;
    callLater(this.delayChangeValue, this);
  }

  #moveCapped(cap: Attribute, old: number): void {
    const now = this.#read(cap);
    for (const capped of cap.capped) {
      this.#setPlain(capped, old ? (this.#read(capped) * now) / old : now);
    }
  }

  private delayChangeValue(): void {
    this.changeTimer = 0;
    if (!this.owner) return;
    const changed = this.changedKeys;
    // `onAttPropChange` can change further attributes, which are reported in the next frame.
    this.changedKeys = new Map();
    for (const [name, old] of changed) guarded(this.owner.onAttPropChange, this.owner, name, old);
  }

  #combined(name: string): Attribute | undefined {
    const attribute = this.props.get(name);
    return attribute?.row.type === Kind.SLOTS ? attribute : undefined;
  }

  #find(names: Iterable<string> | null | undefined): Attribute[] {
    return Array.from(names ?? [], name => this.props.get(name)).filter(attribute => attribute !== undefined);
  }

  #caps(): [cap: Attribute, capped: Attribute][] {
    return Array.from(this.props.values()).flatMap(cap =>
      cap.capped.map((capped): [Attribute, Attribute] => [cap, capped]),
    );
  }

  private initDefaultValue(): void {
    for (const attribute of this.props.values()) attribute.reset();
  }

  #clear(): void {
    this.props.clear();
    this.changedKeys.clear();
    this.changeTimer = 0;
  }
}

classes.register('com.Props', Props);
