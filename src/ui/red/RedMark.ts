import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayObject } from '#platform/engine/displayed';
import { follow, unfollow } from '../follow';
import type { RedMarker } from './RedMarker';

/** Control that can have a red point. `redPrompt` is the marker if the control's skin contains one. */
export type Carrier = DisplayObject & { redPrompt?: DisplayObject };

/** Provides markers for red points, and places them on controls. */
export interface MarkOwner<M extends RedMarker> {
  getRedView(): M;
  releaseRedView(marker: M): void;
  place(marker: M, control: Carrier): void;
}

/**
 * Red point of a control. Keeps the marker at the right position while the control moves or changes its skin.
 */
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

  /** Shows or hides the marker. If `stays` is false, the control itself is also shown or hidden. */
  show(isRed: boolean, stays: boolean): void {
    this.marker.visible = isRed;
    if (!stays && this.control.visible !== isRed) this.control.visible = isRed;
    this.update();
  }

  update(): void {
    const { marker, control } = this;
    if (marker.isByo) return;
    // The marker is a child of the control. If the control can't have children or has a mask, the marker is
    // added to the control's parent.
    const holds = control instanceof DisplayContainer && !control.mask;
    const parent = holds ? control : control.parent;
    if (marker.parent !== parent) {
      marker.removeFromParent();
      parent?.addChild(marker);
    }
    marker.renderable = holds || control.visible;
    // Hidden controls are skipped, because reading their size would update the layout while a list is still
    // changing it.
    if (control.visible) this.owner.place(marker, control);
  }

  /**
   * Removes the marker. Makes the control visible if `stays` is false, because the control may be used again.
   */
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
    // Resets the anchor of a marker from the control's skin. If the marker was shown before `isByo` was set, its
    // anchor is in the centre.
    if (own) own.anchorX = own.anchorY = 0;
    this.marker.visible = false;
  }

  #release(): void {
    this.marker.visible = false;
    if (this.marker.isByo) return;
    this.marker.removeFromParent();
    this.owner.releaseRedView(this.marker);
  }

  /**
   * Called when the control has a new skin. Replaces the marker, because the new skin can contain its own.
   */
  #onSkin(): void {
    const isRed = this.marker.visible;
    this.#release();
    this.#take();
    this.marker.visible = isRed;
    this.update();
  }
}
