import { autoRow } from './autoLayout';
import { Component } from './Component';
import type { SkinSpec } from './skin';

/** Properties that identify the player, team, guild, mail, bag position, message, table row or task that a record is about. */
const KEYS = ['rid', 'leaderRid', 'partyId', 'teamId', 'mailSN', 'idx', 'id', 'taskId'];
/** Returns the value of the first of these properties that a record has. Undefined for other records. */
function keyOf(record: any): unknown {
  const key = KEYS.find(each => record?.[each]);
  // Another item can take the same position in the bag.
  return key === 'idx' ? `${record.idx} ${record.id}` : key && record[key];
}

/**
 * Shows a record: in a row of a list, or as a part of a skin. Setting `data` calls `dataChanged` each time, even if the
 * record is the same. If the parts don't exist yet, `dataChanged` is called after they have been created.
 */
export class ItemRenderer<T = any> extends Component {
  itemIndex = 0;
  #record: T | undefined;
  #hasData = false;
  #selected = false;

  get data(): T {
    return this.#record as T;
  }
  set data(value: T | undefined | null) {
    if (this.#hasData && keyOf(this.#record) !== keyOf(value)) this.noteChange();
    this.#record = value ?? undefined;
    this.#hasData = true;
    if (this.isReady) this.dataChanged();
  }

  /** Called before a list uses the row for a record that has scrolled into view. */
  reuse(): void {
    this.#hasData = false;
  }

  /** True if the parts exist and `data` has been set, even if it was set to undefined. */
  override get isReady(): boolean {
    return this.#hasData && this.hasSkin;
  }

  get selected(): boolean {
    return this.#selected;
  }
  set selected(value: boolean) {
    if (value === this.#selected) return;
    this.#selected = value;
    this.showPressed(false);
    this.onSelected(value);
  }

  /** Updates the parts to show the current record. Overridden by subclasses. */
  protected dataChanged(): void {}

  protected onSelected(_selected: boolean): void {}

  protected override laidOut(skin: SkinSpec): SkinSpec {
    return autoRow(skin);
  }

  protected override childrenCreated(): void {
    this.showPressed(false);
    if (this.#hasData) this.dataChanged();
  }

  /** Changes to the state for a pressed or selected row, if the skin has one. */
  showPressed(pressed: boolean): void {
    const suffix = this.#selected ? 'AndSelected' : '';
    if (pressed && this.hasState(`down${suffix}`)) this.currentState = `down${suffix}`;
    else if (this.hasState(`up${suffix}`)) this.currentState = `up${suffix}`;
    else if (this.hasState('up') || this.hasState('upAndSelected')) this.currentState = '';
  }
}
