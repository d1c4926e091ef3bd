import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayObject } from '#platform/engine/displayed';
import { follow, unfollow } from '../follow';
import type { RedMarker } from './RedMarker';

/** Control whose skin can contain its own marker. */
export type Carrier = DisplayObject & { redPrompt?: DisplayObject };

/** Provides markers and decides where they are placed. */
export interface MarkOwner<M extends RedMarker> {
  getRedView(): M;
  releaseRedView(marker: M): void;
  place(marker: M, control: Carrier): void;
}

/** Keeps a marker on a control while the control is bound. */
export class RedMark<M extends RedMarker> {
  marker!: M;

  constructor(
    private readonly control: Carrier,
    private readonly owner: MarkOwner<M>,
  ) {
    this.#take();
    follow(control, this.update, this);
    control.addListener('skinChanged', this.#onSkin, this);
  }

  /** Shows or hides the marker. Unless `stays` is set, the control is shown and hidden with it. */
  show(isRed: boolean, stays: boolean): void {
    if (this.marker.visible !== isRed) this.marker.visible = isRed;
    if (!stays && this.control.visible !== isRed) this.control.visible = isRed;
    this.update();
  }

  update(): void {
    const { marker, control } = this;
    if (marker.isByo) return;
    // Objects that can't have children, or that have a mask, get the marker beside them.
    const holds = control instanceof DisplayContainer && !control.mask;
    const parent = holds ? control : control.parent;
    if (marker.parent !== parent) {
      marker.removeFromParent();
      parent?.addChild(marker);
    }
    marker.renderable = holds || control.visible;
    // Reading the size updates the layout, which must not happen while a list is hiding the row's button.
    if (control.visible) this.owner.place(marker, control);
  }

  /** Removes the marker. A hidden control becomes visible again, because it may be reused. */
  end(stays: boolean): void {
    unfollow(this.control, this.update, this);
    this.control.removeListener('skinChanged', this.#onSkin, this);
    if (!stays && !this.control.visible) this.control.visible = true;
    this.#release();
  }

  #take(): void {
    const own = this.control.redPrompt as M | undefined;
    this.marker = own ?? this.owner.getRedView();
    this.marker.isByo = own !== undefined;
    this.marker.visible = false;
  }

  #release(): void {
    this.marker.visible = false;
    if (this.marker.isByo) return;
    this.marker.removeFromParent();
    this.owner.releaseRedView(this.marker);
  }

  /** Replaces the marker, because a new skin may have its own, or cover the previous one. */
  #onSkin(): void {
    const isRed = this.marker.visible;
    this.#release();
    this.#take();
    this.marker.visible = isRed;
    this.update();
  }
}
