import { autoRow } from './autoLayout';
import { Component } from './Component';
import type { SkinSpec } from './skin';

/**
 * Shows a record: in a row of a list, or as a part of a skin. Setting `data` calls `dataChanged` each time, even if the
 * record is the same. If the parts don't exist yet, `dataChanged` is called after they have been created.
 */
export class ItemRenderer<T = any> extends Component {
  itemIndex = 0;
  #record: T | undefined = undefined;
  #hasData = false;
  #selected = false;

  get data(): T {
    return this.#record as T;
  }
  set data(value: T | undefined | null) {
    this.#record = value ?? undefined;
    this.#hasData = true;
    if (this.isReady) this.dataChanged();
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
