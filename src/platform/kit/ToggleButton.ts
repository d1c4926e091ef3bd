import { classes } from '../core/classes';
import { Button } from './Button';

/**
 * A button that is either selected or not. The selection changes before other tap handlers run, so that a handler can
 * reset it. "change" is only raised for changes by the player.
 */
export class ToggleButton extends Button {
  #selected = false;

  constructor() {
    super();
    this.addListener('tap', this.onToggle, this);
  }

  get selected(): boolean {
    return this.#selected;
  }
  set selected(value: boolean) {
    if (value === this.#selected) return;
    this.#selected = value;
    this.showSelected();
  }

  protected onToggle(): void {
    this.selected = !this.selected;
    this.dispatch('change');
  }

  protected showSelected(): void {
    const state = this.#selected ? 'upAndSelected' : '';
    if (this.hasState(state) || !state) this.currentState = state;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.showSelected();
  }

  protected override onRelease(): void {
    super.onRelease();
    this.showSelected();
  }
}

classes.register('ToggleButton', ToggleButton);
