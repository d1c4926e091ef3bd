import { engineTime } from '../core/clock';
import { autoRow } from './autoLayout';
import { Component } from './Component';
import type { SkinSpec } from './skin';

/** Who it is, or in which place of the bag it lies. */
function keyOf(record: unknown): unknown {
  const { rid, idx } = (record ?? {}) as { rid?: unknown; idx?: unknown };
  return rid || idx;
}

/**
 * One row of a list, or a part of a skin that shows one record. Setting `data` refreshes each time, also with
 * the same record; a refresh before the skin exists waits for it.
 */
export class ItemRenderer<T = any> extends Component {
  itemIndex = 0;
  /** When another player or item has come to stand here before his eyes, and not by a deed of his own. */
  replacedAt = Number.NEGATIVE_INFINITY;
  #record: T | undefined = undefined;
  #given = false;
  #chosen = false;

  get data(): T {
    return this.#record as T;
  }
  set data(value: T | undefined | null) {
    const [former, next] = [keyOf(this.#record), keyOf(value)];
    const isReplaced = former && next && former !== next;
    if (isReplaced && this.stage && !this.stage.touch.isRecent) this.replacedAt = engineTime();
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
