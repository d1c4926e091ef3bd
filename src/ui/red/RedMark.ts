import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayObject } from '#platform/engine/displayed';
import { follow, unfollow } from '../follow';
import type { RedMarker } from './RedMarker';

/** A control whose skin may bring a marker of its own. */
export type Carrier = DisplayObject & { redPrompt?: DisplayObject };

/** Who marks the control: where markers come from and go to, and where they stand. */
export interface MarkOwner<M extends RedMarker> {
  getRedView(): M;
  releaseRedView(marker: M): void;
  place(marker: M, control: Carrier): void;
}

/** Holds a marker to a control, for as long as the control is bound. */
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

  /** Unless the control `stays`, it comes and goes with its point. */
  show(isRed: boolean, stays: boolean): void {
    if (this.marker.visible !== isRed) this.marker.visible = isRed;
    if (!stays && this.control.visible !== isRed) this.control.visible = isRed;
    this.update();
  }

  update(): void {
    const { marker, control } = this;
    if (marker.isByo) return;
    // What can't hold the marker, or would cut it off, has it at its side.
    const holds = control instanceof DisplayContainer && !control.mask;
    const parent = holds ? control : control.parent;
    if (marker.parent !== parent) {
      marker.removeFromParent();
      parent?.addChild(marker);
    }
    marker.renderable = holds || control.visible;
    // Its size is asked for, and that lays all out: a row that just hides its button would get another record.
    if (control.visible) this.owner.place(marker, control);
  }

  /** A control that went with its point comes back: it may serve for something else now. */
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

  /** The new skin may have a marker, or have covered ours. */
  #onSkin(): void {
    const isRed = this.marker.visible;
    this.#release();
    this.#take();
    this.marker.visible = isRed;
    this.update();
  }
}
