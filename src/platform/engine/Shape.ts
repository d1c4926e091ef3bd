/*
 * Draws lines and filled shapes through pen-style calls on top of the PixiJS path methods. The
 * line style, area style and pen position are kept between calls, so styles must be set before the
 * shapes they apply to. Lines are stroked segment by segment, while rectangles and polygons share
 * one closing step that fills and outlines them.
 */
import { Graphics } from 'pixi.js';
import { displayed } from './displayed';
import { toColor } from './text/color';

/** Lines and areas drawn by code. An area with an alpha of 0 still receives touches. */
export class Shape extends displayed(Graphics) {
  /**
   * A width of 0 means no stroke, so lines stay invisible until `lineStyle` sets a positive width.
   */
  #line = { width: 0, color: 0, alpha: 1 };
  #area: { color: number; alpha: number } | undefined;
  #at = { x: 0, y: 0 };

  override clear(): this {
    this.#at = { x: 0, y: 0 };
    this.#area = undefined;
    return super.clear();
  }

  /** Sets the style of the following lines. */
  override lineStyle(width = 0, color: any = 0, alpha = 1): this {
    this.#line = { width, color: toColor(color, 0), alpha };
    return this;
  }

  override moveTo(x: number, y: number): this {
    this.#at = { x, y };
    return this;
  }

  override lineTo(x: number, y: number): this {
    const { width, color, alpha } = this.#line;
    // Each segment starts its own path at the stored pen position, because the previous one was
    // already stroked.
    super.moveTo(this.#at.x, this.#at.y);
    super.lineTo(x, y);
    if (width > 0) this.stroke({ width, color, alpha, cap: 'square', join: 'miter' });
    this.#at = { x, y };
    return this;
  }

  override beginFill(color: any = 0, alpha = 1): this {
    this.#area = { color: toColor(color, 0), alpha };
    return this;
  }

  override drawRect(x: number, y: number, width: number, height: number): this {
    this.rect(x, y, width, height);
    return this.#finish();
  }

  override drawPolygon(points: any): this {
    this.poly(points);
    return this.#finish();
  }

  override hits(x: number, y: number): boolean {
    return this.containsPoint({ x, y });
  }

  #finish(): this {
    // Fills before stroking, so that the outline lies over the edge of the area.
    if (this.#area) this.fill(this.#area);
    const { width, color, alpha } = this.#line;
    if (width > 0) this.stroke({ width, color, alpha, cap: 'square', join: 'miter' });
    return this;
  }
}
