import { autoRow } from './autoLayout';
import { Component } from './Component';
import type { SkinSpec } from './skin';

/**
 * One row of a list, or a part of a skin that shows one record. Setting `data` refreshes each time, also with
 * the same record; a refresh before the skin exists waits for it.
 */
export class ItemRenderer<T = any> extends Component {
  itemIndex = 0;
  #record: T | undefined = undefined;
  #given = false;
  #chosen = false;

  get data(): T {
    return this.#record as T;
  }
  set data(value: T | undefined | null) {
    this.#record = value ?? undefined;
    this.#given = true;
    if (this.isReady) this.dataChanged();
  }

  /** Skin parts exist, and `data` has been set, be it to none. */
  override get isReady(): boolean {
    return this.#given && this.hasSkin;
  }

  get selected(): boolean {
    return this.#chosen;
  }
  set selected(value: boolean) {
    if (value === this.#chosen) return;
    this.#chosen = value;
    this.showPressed(false);
    this.onSelected(value);
  }

  protected dataChanged(): void {}

  protected onSelected(_selected: boolean): void {}

  protected override laidOut(skin: SkinSpec): SkinSpec {
    return autoRow(skin);
  }

  protected override childrenCreated(): void {
    this.showPressed(false);
    if (this.#given) this.dataChanged();
  }

  /** For skins that have looks for a pressed and a chosen row. Without the first nothing changes under the finger. */
  showPressed(pressed: boolean): void {
    const looks = (pressed ? ['down', 'up'] : ['up']).map(look => look + (this.#chosen ? 'AndSelected' : ''));
    const state = looks.find(look => this.hasState(look));
    if (state) this.currentState = state;
    else if (this.hasState('up') || this.hasState('upAndSelected')) this.currentState = '';
  }
}
