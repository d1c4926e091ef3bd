import type { DisplayObject } from '#platform/engine/displayed';
import { View } from '../View';

/**
 * Positions on a control, as fractions of its width and height. Tables refer to a position by its number in
 * this list, starting at 1.
 */
const PLACES: Readonly<Record<string, readonly [x: number, y: number]>> = {
  TL: [0, 0],
  TR: [1, 0],
  BL: [0, 1],
  BR: [1, 1],
  T: [0.5, 0],
  B: [0.5, 1],
  L: [0, 0.5],
  R: [1, 0.5],
  M: [0.5, 0.5],
};
const NAMES = Object.keys(PLACES);
const ORIGIN = { x: 0, y: 0 };

/** Red marker, centred on its position. */
export class RedMarker extends View {
  static override skin = 'RedPointSkin';

  /** Set if the marker belongs to the control's skin. Its position is then fixed. */
  isByo = false;

  constructor(skinName?: string) {
    super();
    if (skinName) this.skinName = skinName;
    this.inLayout = false;
    this.touchEnabled = this.touchChildren = false;
  }

  moveTo(x: number, y: number): void {
    if (x !== this.x) this.x = x;
    if (y !== this.y) this.y = y;
  }

  /**
   * Moves the marker. `place` is the number or the name of a position, such as "TR" for the upper right
   * corner. With "AB", the position is the `offset`.
   */
  updatePosition(
    control: DisplayObject | undefined,
    place: number | string = 'TR',
    offset: { readonly x: number; readonly y: number } = ORIGIN,
  ): void {
    if (this.isByo || !control) return;
    const name = typeof place === 'number' ? NAMES[place - 1] : place.toUpperCase();
    const share = PLACES[name];
    if (!share) {
      this.moveTo(name === 'AB' ? offset.x : 0, name === 'AB' ? offset.y : 0);
      return;
    }
    const corner = this.parent === control ? ORIGIN : control;
    const [across, down] = share;
    this.moveTo(corner.x + control.width * across + offset.x, corner.y + control.height * down + offset.y);
  }

  protected override resized(width: number, height: number): void {
    super.resized(width, height);
    if (this.isByo) return;
    this.anchorX = width / 2;
    this.anchorY = height / 2;
  }
}
