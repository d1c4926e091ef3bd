import type { CallQueue } from '#data/CallQueue';
import type { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import type { Component } from '#platform/kit/Component';
import type { Group } from '#platform/kit/Group';
import { View } from '#ui/View';

interface Point {
  readonly x: number;
  readonly y: number;
}

interface State {
  /** Index of the icon's slot. For a hidden icon, the slot that it would get if it became visible. */
  readonly index: number;
  readonly show: boolean;
}

/**
 * Animation of an icon. `open` moves it from the middle of the screen to its slot, `show` enlarges it in its
 * slot, `hide` shrinks it.
 */
export type Step = 'open' | 'show' | 'hide';

/** Milliseconds that an icon waits in the middle of the screen before it moves to its slot. */
const STAY = 1000;

/**
 * Grid of icons without gaps between the visible icons. Only one icon at a time appears or disappears. Further
 * animations wait in `queue`, which several grids share.
 */
export abstract class IconGrid<I extends Component> extends View {
  protected readonly icons: I[] = [];
  /** Slot and visibility of each icon, by the icon's name. */
  states: Record<string, State> = {};
  protected duration = 500;

  /** Maximum number of visible icons. */
  protected get room(): number {
    return Number.POSITIVE_INFINITY;
  }

  protected abstract get queue(): CallQueue;
  protected abstract get holder(): Group | this;
  protected abstract isToShow(icon: I): boolean;
  abstract getPositionByIndex(index: number): Point | undefined;

  protected addIcon(icon: I): void {
    icon.visible = false;
    icon.name = `iconBtn${this.icons.length}`;
    this.icons.push(icon);
    // The title of an icon overlaps the row below. Earlier icons are therefore in front of later ones.
    this.holder.addChildAt(icon, 0);
  }

  /**
   * Calculates `states`, which contains the slot and the visibility of each icon. If `changed` is set, only
   * the visibility of this icon can change.
   */
  protected updateStates(changed?: I): void {
    this.states = {};
    let index = 0;
    for (const icon of this.icons) {
      const show = index < this.room && (changed && icon !== changed ? icon.visible : this.isToShow(icon));
      this.states[icon.name] = { index, show };
      if (show) index++;
    }
  }

  protected get shownCount(): number {
    return Object.values(this.states).filter(({ show }) => show).length;
  }

  protected slotOf(icon: I): Point | undefined {
    const state = this.states[icon.name];
    return state && this.getPositionByIndex(state.index);
  }

  /** Shows, hides and moves all icons without an animation. */
  protected layOut(): void {
    this.updateStates();
    for (const icon of this.icons) {
      Tween.stop(icon);
      this.#put(icon, this.states[icon.name].show);
    }
  }

  /**
   * Plays the animation `step` for an icon and moves the other icons to their new slots. If `waits` is set, the icon is
   * shown in full size for `STAY` milliseconds before it moves. Without an icon, starts the next call in `queue`.
   */
  protected run(step: Step, icon: I | undefined, waits = false): void {
    if (icon) this.arrange(icon, icon);
    const slot = icon && this.slotOf(icon);
    if (!slot) this.finishNewFunctionOpen();
    else if (step === 'hide') this.#hide(icon);
    else this.#moveIn(icon, slot, step, waits);
  }

  /**
   * Updates the visibility of the icon `changed` and moves all icons to their new slots. The icon `except`
   * isn't moved.
   */
  protected arrange(changed: I, except?: I): void {
    this.updateStates(changed);
    for (const icon of this.icons) {
      Tween.stop(icon);
      if (icon === except) continue;
      const { show } = this.states[icon.name];
      const slot = this.slotOf(icon);
      if (!show || !slot || !icon.visible) this.#put(icon, show);
      else Tween.on(icon).to({ ...slot, scaleX: 1, scaleY: 1 }, this.duration);
    }
  }

  /** Called at the end of each animation. Starts the next call in `queue`. */
  finishNewFunctionOpen(icon?: I, isVisible = true): void {
    if (icon) {
      icon.visible = icon.inLayout = isVisible;
      // The size of the group must be measured again, because the icon was still moving at the last
      // measurement.
      icon.invalidateLayout();
    }
    this.queue.next();
  }

  #put(icon: I, show: boolean): void {
    icon.visible = icon.inLayout = show;
    // The last animation may have scaled the icon to 0.
    if (show) icon.scaleX = icon.scaleY = 1;
    Object.assign(icon, this.slotOf(icon));
  }

  #moveIn(icon: I, slot: Point, step: Step, waits: boolean): void {
    const { show } = this.states[icon.name];
    icon.visible = icon.inLayout = show;
    const size = waits ? 1 : 0;
    icon.scaleX = icon.scaleY = size;
    if (step === 'open') {
      const { x, y } = this.#middle();
      icon.x = x - (size * icon.width) / 2;
      icon.y = y - (size * icon.height) / 2;
    }
    Tween.on(icon)
      .wait(waits ? STAY : 0)
      .to({ ...slot, scaleX: 1, scaleY: 1 }, this.duration)
      .call(() => this.finishNewFunctionOpen(icon, show));
  }

  #hide(icon: I): void {
    const { show } = this.states[icon.name];
    if (show || !icon.visible) {
      this.#put(icon, show);
      this.finishNewFunctionOpen();
      return;
    }
    icon.scaleX = icon.scaleY = 1;
    const [x, y] = [icon.x + icon.width / 2, icon.y + icon.height / 2];
    Tween.on(icon)
      .to({ x, y, scaleX: 0, scaleY: 0 }, this.duration)
      .call(() => this.finishNewFunctionOpen(icon, false));
  }

  /** Returns the centre of the screen in the coordinates of `holder`. */
  #middle(): Point {
    const { stage } = this;
    const { stageWidth = 0, stageHeight = 0 } = (stage as Stage | null) ?? {};
    return this.holder.toLocal({ x: stageWidth / 2, y: stageHeight / 2 }, stage);
  }

  protected override removeUI(): void {
    this.queue.clear(true);
    for (const icon of this.icons) Tween.stop(icon);
  }
}
