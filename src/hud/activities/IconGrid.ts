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
  /** The slot; a hidden icon has that of the next shown one. */
  readonly index: number;
  readonly show: boolean;
}

/** How an icon comes or goes: from the middle of the screen, where it stands, or away. */
export type Step = 'open' | 'show' | 'hide';

/** For the icon that a step is about, until it has come to its place. */
const STAY = 1000;

/**
 * Icons in slots without gaps. They come and go one after another, in steps that wait in a queue of several grids:
 * whatever happens, each step ends with `finishNewFunctionOpen`, which lets the next one begin.
 */
export abstract class IconGrid<I extends Component> extends View {
  protected readonly icons: I[] = [];
  /** Of each icon by its name, as last judged. */
  states: Record<string, State> = {};
  protected duration = 500;

  /** No more icons than this show. */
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
    // What hangs below an icon lies over those of the next row.
    this.holder.addChildAt(icon, 0);
  }

  /** Judges all icons, or one; the others then stay as they are. */
  protected judge(one?: I): void {
    this.states = {};
    let index = 0;
    for (const icon of this.icons) {
      const show = index < this.room && (one && icon !== one ? icon.visible : this.isToShow(icon));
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

  /** All icons to their places at once. */
  protected layOut(): void {
    this.judge();
    for (const icon of this.icons) {
      Tween.stop(icon);
      this.#put(icon, this.states[icon.name].show);
    }
  }

  /** Moves all icons, and tells the queue when the one that it is about has arrived. */
  protected run(step: Step, one: I | undefined, waits = false): void {
    if (one) this.arrange(one, one);
    const slot = one && this.slotOf(one);
    if (!slot) this.finishNewFunctionOpen();
    else if (step === 'hide') this.#hide(one);
    else this.#bring(one, slot, step, waits);
  }

  /** Judges one icon anew, and lets all move to their places but the `spared` one. */
  protected arrange(one: I, spared?: I): void {
    this.judge(one);
    for (const icon of this.icons) {
      Tween.stop(icon);
      if (icon === spared) continue;
      const { show } = this.states[icon.name];
      const slot = this.slotOf(icon);
      if (!show || !slot || !icon.visible) this.#put(icon, show);
      else Tween.on(icon).to({ ...slot, scaleX: 1, scaleY: 1 }, this.duration);
    }
  }

  /** A step has ended. */
  finishNewFunctionOpen(icon?: I, isVisible = true): void {
    if (icon) {
      icon.visible = icon.inLayout = isVisible;
      // The group was measured when its icons were still on their way.
      icon.invalidateLayout();
    }
    this.queue.next();
  }

  #put(icon: I, show: boolean): void {
    icon.visible = icon.inLayout = show;
    // One that went away has shrunk to nothing.
    if (show) icon.scaleX = icon.scaleY = 1;
    Object.assign(icon, this.slotOf(icon));
  }

  #bring(icon: I, slot: Point, step: Step, waits: boolean): void {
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

  /** Of the screen, as this grid counts. */
  #middle(): Point {
    const { stage } = this;
    const { stageWidth = 0, stageHeight = 0 } = (stage as Stage | null) ?? {};
    return this.holder.toLocal({ x: stageWidth / 2, y: stageHeight / 2 }, stage ?? undefined);
  }

  protected override removeUI(): void {
    this.queue.clear(true);
    for (const icon of this.icons) Tween.stop(icon);
    super.removeUI();
  }
}
