import { type BoundsData, type Texture as PixiTexture, Rectangle, Sprite, Texture } from 'pixi.js';
import { displayed } from './displayed';
import './NineSlicePipe';

/** The middle of a picture, which stretches; what lies around it keeps its size. */
export interface NineGrid {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/**
 * How a picture fills a box of other proportions: distorted, with what is too much cut off on both sides, or whole
 * in its middle.
 */
export type Fit = 'stretch' | 'cover' | 'contain';

/**
 * A picture at any size. Unlike a bare PixiJS sprite its size is its own and no scale, so that layouts set the
 * one while animations play with the other.
 */
export class Bitmap extends displayed(Sprite) {
  /** How far the picture reaches beyond the box on every side: shadows and glows take no room. */
  outset = 0;
  private picture: PixiTexture = Texture.EMPTY;
  private boxWidth = Number.NaN;
  private boxHeight = Number.NaN;
  private grid: NineGrid | undefined = undefined;
  private fitting: Fit = 'stretch';
  private shown: Rectangle | undefined = undefined;
  private part: PixiTexture | undefined = undefined;
  private readonly drawnAt: BoundsData = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

  constructor(texture?: PixiTexture) {
    super(Texture.EMPTY);
    if (texture) this.texture = texture;
  }

  override get texture(): PixiTexture {
    return this.picture ?? Texture.EMPTY;
  }
  override set texture(value: PixiTexture | undefined | null) {
    this.picture = value ?? Texture.EMPTY;
    this.applyClip();
  }

  override get width(): number {
    return this.drawnWidth;
  }
  override set width(value: number) {
    this.setBox(value, this.boxHeight);
  }

  override get height(): number {
    return this.drawnHeight;
  }
  override set height(value: number) {
    this.setBox(this.boxWidth, value);
  }

  /** NaN leaves a side to the picture. */
  setBox(width: number, height: number): void {
    if (Object.is(width, this.boxWidth) && Object.is(height, this.boxHeight)) return;
    this.boxWidth = width;
    this.boxHeight = height;
    if (this.shown || this.fitting === 'cover') this.applyClip();
    else this.onViewUpdate();
  }

  get fit(): Fit {
    return this.fitting;
  }
  set fit(value: Fit) {
    this.fitting = value;
    this.applyClip();
  }

  /** The size as it is drawn now; controls derive their `width` from a layout, which may still be pending. */
  get drawnWidth(): number {
    return Number.isNaN(this.boxWidth) ? this.naturalWidth : this.boxWidth;
  }

  get drawnHeight(): number {
    return Number.isNaN(this.boxHeight) ? this.naturalHeight : this.boxHeight;
  }

  get naturalWidth(): number {
    return this.picture === Texture.EMPTY ? 0 : this.picture.orig.width - 2 * this.outset;
  }

  get naturalHeight(): number {
    return this.picture === Texture.EMPTY ? 0 : this.picture.orig.height - 2 * this.outset;
  }

  get nineGrid(): NineGrid | undefined {
    return this.grid;
  }
  set nineGrid(value: NineGrid | undefined) {
    if (value === this.grid) return;
    this.grid = value;
    if (this.shown) this.applyClip();
    const pipe = value ? 'nineSlice' : 'sprite';
    if (pipe === this.renderPipeId) {
      this.onViewUpdate();
      return;
    }
    // The two kinds keep different things on the graphics card.
    this.unload();
    (this as { renderPipeId: string }).renderPipeId = pipe;
    const group = this.renderGroup ?? this.parentRenderGroup;
    if (group) group.structureDidChange = true;
  }

  get smoothing(): boolean {
    return this.picture.source.scaleMode !== 'nearest';
  }
  set smoothing(value: boolean) {
    this.picture.source.scaleMode = value ? 'linear' : 'nearest';
  }

  /** The part of the picture that shows, in points of its box; the rest is left out without stretching. */
  get clipRect(): Rectangle | undefined {
    return this.shown;
  }
  set clipRect(value: Rectangle | undefined) {
    this.shown = value;
    this.applyClip();
  }

  private applyClip(): void {
    const { picture } = this;
    const shown = this.shown ?? (this.fitting === 'cover' ? this.middlePart() : undefined);
    if (!shown || this.grid || picture === Texture.EMPTY) {
      super.texture = picture;
      this.onViewUpdate();
      return;
    }
    // One part of the picture is kept and moved: a bar that empties changes its clip at every frame.
    if (this.part?.source !== picture.source) {
      this.part?.destroy();
      this.part = new Texture({ source: picture.source, frame: new Rectangle() });
    }
    const scaleX = picture.frame.width / (this.drawnWidth || 1);
    const scaleY = picture.frame.height / (this.drawnHeight || 1);
    const { frame, orig } = this.part;
    frame.x = picture.frame.x + shown.x * scaleX;
    frame.y = picture.frame.y + shown.y * scaleY;
    frame.width = orig.width = Math.max(0, shown.width * scaleX);
    frame.height = orig.height = Math.max(0, shown.height * scaleY);
    this.part.updateUvs();
    super.texture = this.part;
    this.onViewUpdate();
  }

  /** The part of a picture drawn over its whole box that has the box's proportions, in points of that box. */
  private middlePart(): Rectangle {
    const { drawnWidth: width, drawnHeight: height, excess } = this;
    const partWidth = width * Math.min(1, 1 / excess);
    const partHeight = height * Math.min(1, excess);
    return new Rectangle((width - partWidth) / 2, (height - partHeight) / 2, partWidth, partHeight);
  }

  /** How much wider the picture is than its box, at the same height. */
  private get excess(): number {
    return (this.naturalWidth * this.drawnHeight) / (this.naturalHeight * this.drawnWidth) || 1;
  }

  /** Where the picture is drawn; transparent edges that a packer has cut away are left out. */
  override get visualBounds(): BoundsData {
    const { drawnAt, outset, shown } = this;
    if (shown) {
      drawnAt.minX = shown.x;
      drawnAt.minY = shown.y;
      drawnAt.maxX = shown.x + shown.width;
      drawnAt.maxY = shown.y + shown.height;
      return drawnAt;
    }
    const { trim, orig } = this.picture;
    const width = this.drawnWidth + 2 * outset;
    const height = this.drawnHeight + 2 * outset;
    if (trim) {
      const scaleX = width / orig.width;
      const scaleY = height / orig.height;
      drawnAt.minX = trim.x * scaleX - outset;
      drawnAt.minY = trim.y * scaleY - outset;
      drawnAt.maxX = drawnAt.minX + trim.width * scaleX;
      drawnAt.maxY = drawnAt.minY + trim.height * scaleY;
    } else {
      drawnAt.minX = -outset;
      drawnAt.minY = -outset;
      drawnAt.maxX = width - outset;
      drawnAt.maxY = height - outset;
    }
    if (this.fitting === 'contain') {
      const besides = (this.drawnWidth * (1 - Math.min(1, this.excess))) / 2;
      const above = (this.drawnHeight * (1 - Math.min(1, 1 / this.excess))) / 2;
      drawnAt.minX += besides;
      drawnAt.maxX -= besides;
      drawnAt.minY += above;
      drawnAt.maxY -= above;
    }
    return drawnAt;
  }

  override updateBounds(): void {
    const bounds = this._bounds;
    bounds.minX = 0;
    bounds.minY = 0;
    bounds.maxX = this.drawnWidth;
    bounds.maxY = this.drawnHeight;
  }

  override hits(x: number, y: number): boolean {
    return (
      this.picture !== Texture.EMPTY && x >= 0 && y >= 0 && x <= this.drawnWidth && y <= this.drawnHeight
    );
  }
}
