import { classes } from '../core/classes';
import { Listeners } from '../core/Listeners';
import { CheckBox } from './CheckBox';

/** A group of radio buttons, of which one is selected. Unused in this project, but kept for extensions. */
export class RadioGroup {
  static readonly #named = new Map<string, RadioGroup>();
  readonly #buttons = new Set<RadioButton>();
  readonly #changed = new Listeners();
  #value: unknown = undefined;

  /** Returns the group with this name, or creates it. */
  static named(name: string): RadioGroup {
    let group = RadioGroup.#named.get(name);
    if (!group) {
      group = new RadioGroup();
      RadioGroup.#named.set(name, group);
    }
    return group;
  }

  get selectedValue(): unknown {
    return this.#value;
  }
  set selectedValue(value: unknown) {
    this.#value = value;
    for (const button of this.#buttons) button.selected = button.value === value;
  }

  /** Listens to "change", which is raised when the player selects another button. */
  addListener(_type: 'change', fn: (value: unknown) => void, owner?: unknown): void {
    this.#changed.add(fn, owner);
  }

  removeListener(_type: 'change', fn: (value: unknown) => void, owner?: unknown): void {
    this.#changed.remove(fn, owner);
  }

  join(button: RadioButton): void {
    this.#buttons.add(button);
    button.selected = button.value === this.#value;
  }

  leave(button: RadioButton): void {
    this.#buttons.delete(button);
  }

  /** Selects a value and raises "change". */
  choose(value: unknown): void {
    if (value === this.#value) return;
    this.selectedValue = value;
    this.#changed.emit([value]);
  }
}

/** Unused in this project, but kept for extensions. */
export class RadioButton extends CheckBox {
  /** Value of the group while this button is selected. */
  value: unknown = undefined;
  #group: RadioGroup | undefined;

  get group(): RadioGroup | undefined {
    return this.#group;
  }
  set group(value: RadioGroup | string | undefined) {
    this.#group?.leave(this);
    this.#group = typeof value === 'string' ? RadioGroup.named(value) : value;
    if (this.stage) this.#group?.join(this);
  }

  protected override onToggle(): void {
    this.selected = true;
    this.#group?.choose(this.value);
    this.dispatch('change');
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    this.#group?.join(this);
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#group?.leave(this);
  }
}

classes.register('RadioGroup', RadioGroup);
classes.register('RadioButton', RadioButton);
