import { type BoundsData, type Texture as PixiTexture, Rectangle, Sprite, Texture } from 'pixi.js';
import { displayed } from './displayed';
import './NineSlicePipe';

/**
 * Widths and heights of the borders of a picture. The borders keep their size when the middle of the picture is
 * stretched.
 */
export interface NineGrid {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/**
 * Fits a picture into a box with other proportions: "stretch" distorts the picture, "cover" fills the box and crops
 * the picture, "contain" shows the whole picture in the middle of the box.
 */
export type Fit = 'stretch' | 'cover' | 'contain';

/**
 * A picture with any size. Unlike in a PixiJS sprite, width and height are independent of the scale. So a layout
 * can set the size while an animation changes the scale.
 */
export class Bitmap extends displayed(Sprite) {
  /** Pixels by which the picture extends beyond its box on every side. Used for shadows and glows. */
  outset = 0;
  private picture: PixiTexture = Texture.EMPTY;
  private boxWidth = Number.NaN;
  private boxHeight = Number.NaN;
  private grid: NineGrid | undefined;
  private fitting: Fit = 'stretch';
  private shown: Rectangle | undefined;
  private part: PixiTexture | undefined;
  private readonly drawnAt: BoundsData = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

  constructor(texture?: PixiTexture) {
    super(Texture.EMPTY);
    if (texture) this.texture = texture;
  }

  override get texture(): PixiTexture {
    return this.picture;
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

  /** Sets the size of the bitmap in pixels. If a value is NaN, the bitmap is as wide or high as its picture. */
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

  /** Width with which the bitmap is drawn. Reading `width` of a component would update the layout first. */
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
    // Deletes the rendering data, because bitmaps with and without a `nineGrid` need different data.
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

  /** Part of the bitmap that is visible, in the bitmap's coordinates. Undefined if the whole bitmap is visible. */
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
    // Reuses one texture for the visible part, because progress bars change this part in every frame.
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

  /** Returns the part of the picture that is visible with the fit "cover", in the bitmap's coordinates. */
  private middlePart(): Rectangle {
    const { drawnWidth: width, drawnHeight: height, relativeAspect } = this;
    const partWidth = width * Math.min(1, 1 / relativeAspect);
    const partHeight = height * Math.min(1, relativeAspect);
    return new Rectangle((width - partWidth) / 2, (height - partHeight) / 2, partWidth, partHeight);
  }

  /** Aspect ratio of the picture, divided by the aspect ratio of the bitmap. */
  private get relativeAspect(): number {
    return (this.naturalWidth * this.drawnHeight) / (this.naturalHeight * this.drawnWidth) || 1;
  }

  /** Area in which the picture is drawn, without transparent borders that were removed from the texture. */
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
      const marginX = (this.drawnWidth * (1 - Math.min(1, this.relativeAspect))) / 2;
      const marginY = (this.drawnHeight * (1 - Math.min(1, 1 / this.relativeAspect))) / 2;
      drawnAt.minX += marginX;
      drawnAt.maxX -= marginX;
      drawnAt.minY += marginY;
      drawnAt.maxY -= marginY;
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
