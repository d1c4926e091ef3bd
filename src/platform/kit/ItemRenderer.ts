import { engineTime } from '../core/clock';
import { autoRow } from './autoLayout';
import { Component } from './Component';
import type { SkinSpec } from './skin';

/** Identifies the player or the bag position that a record is about. */
const keyOf = (record: any): unknown => record?.rid || record?.idx;

/**
 * Shows a record: in a row of a list, or as a part of a skin. Setting `data` calls `dataChanged` each time, even if the
 * record is the same. If the parts don't exist yet, `dataChanged` is called after they have been created.
 */
export class ItemRenderer<T = any> extends Component {
  itemIndex = 0;
  /** Engine time at which the row has last changed by itself; see `noteChange`. */
  replacedAt = Number.NEGATIVE_INFINITY;
  #record: T | undefined = undefined;
  #hasData = false;
  #selected = false;

  get data(): T {
    return this.#record as T;
  }
  set data(value: T | undefined | null) {
    const [former, next] = [keyOf(this.#record), keyOf(value)];
    if (former && next && former !== next) this.noteChange();
    this.#record = value ?? undefined;
    this.#hasData = true;
    if (this.isReady) this.dataChanged();
  }

  /**
   * Called when another player or item has moved to this place of the list. If the player hasn't caused this with a touch,
   * the row ignores taps for a moment.
   */
  noteChange(): void {
    if (!this.stage?.touch.isRecent) this.replacedAt = engineTime();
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
    const states = (pressed ? ['down', 'up'] : ['up']).map(
      name => name + (this.#selected ? 'AndSelected' : ''),
    );
    const state = states.find(name => this.hasState(name));
    if (state) this.currentState = state;
    else if (this.hasState('up') || this.hasState('upAndSelected')) this.currentState = '';
  }
}
