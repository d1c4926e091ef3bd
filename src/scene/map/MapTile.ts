import type { Texture as PixiTexture } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { Bitmap } from '#platform/engine/Bitmap';
import { Texture } from '#platform/engine/Texture';
import { Tween } from '#platform/engine/tween/Tween';
import type { Loader } from '#platform/resources/Loader';
import { LoaderDef } from '#platform/resources/LoaderDef';
import { LoadManager } from '#platform/resources/LoadManager';
import { Picture } from '#platform/resources/Picture';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';
import { AWAITED } from '#platform/resources/urgency';
import type { MapTileCanvas, TileRecord } from './MapTileCanvas';

/** Milliseconds in which the thumbnail fades after the tile has loaded. */
const FADE_TIME = 100;

/** Part of a picture in its full size. The tile is loaded when it comes into view for the first time. */
export class MapTile extends Bitmap {
  #record: TileRecord | undefined;
  #canvas: MapTileCanvas | undefined;
  #piece: Bitmap | undefined;
  #loader: Loader | undefined;
  #filledWidth = 0;
  #cut: PixiTexture | undefined;
  #isInView = false;
  #hasBegun = false;
  /** Whether the picture has loaded or failed to load. */
  #hasEnded = false;
  #isDestroy = false;

  get isPainted(): boolean {
    return this.#hasEnded || !this.#isInView;
  }

  get url(): string {
    return this.#record ? ConstD.getMapRes(this.#record.url) : '';
  }

  init(record: TileRecord, canvas: MapTileCanvas, piece: Bitmap | undefined, filledWidth: number): void {
    this.#record = record;
    this.#canvas = canvas;
    this.#piece = piece;
    this.#filledWidth = filledWidth;
    this.#isInView = this.#hasBegun = this.#hasEnded = this.#isDestroy = false;
    this.#loader = LoadManager.getManager(this.#loaderName);
  }

  get #loaderName(): string {
    return LoaderDef.MAP + this.hashCode;
  }

  inViewpoint(): void {
    const record = this.#record;
    const canvas = this.#canvas;
    const piece = this.#piece;
    if (this.#isInView || !record || !canvas) return;
    this.#isInView = true;
    for (const part of piece ? [piece, this] : [this]) {
      if (part.parent !== canvas) canvas.addChild(part);
      part.position.set(record.column * canvas.gridW, record.row * canvas.gridH);
    }
    if (this.#hasBegun) return;
    this.#hasBegun = true;
    this.#loader?.loadResByUrl(this.url, AWAITED, this.#onPicture, this, true, 'image');
  }

  outViewpoint(): void {
    if (!this.#isInView) return;
    this.#isInView = false;
    this.removeFromParent();
    this.#piece?.removeFromParent();
  }

  /**
   * Called when the tile has loaded. Waits until it has been uploaded to the graphics card, then shows it.
   */
  #onPicture(picture: PixiTexture | undefined): void {
    if (this.#isDestroy) return;
    const source = picture?.source;
    if (source instanceof Picture) source.awaitAsBackdrop();
    if (!(source instanceof Picture && needsUpload(source))) {
      this.#end(picture);
      return;
    }
    const record = this.#record;
    void uploadAhead(source).then(() => {
      if (this.#record === record) this.#end(picture);
    });
  }

  #end(picture: PixiTexture | undefined): void {
    this.#hasEnded = true;
    if (picture) this.#show(picture);
    if (!this.#piece) return;
    Tween.stop(this.#piece);
    Tween.on(this.#piece).to({ alpha: 0 }, FADE_TIME);
  }

  /**
   * Shows the tile. If the picture ends within the tile, cuts half a pixel off, because the edge would
   * otherwise be mixed with the empty part.
   */
  #show(picture: PixiTexture): void {
    const filledWidth = this.#filledWidth;
    const record = this.#record;
    const { width, height } = picture.frame;
    if (filledWidth > 0 && filledWidth < width) {
      this.#cut = Texture.cut(picture, 0, 0, filledWidth - 0.5, height);
    }
    this.texture = this.#cut ?? picture;
    this.setBox(Math.min(filledWidth, record!.w), record!.h);
  }

  override destroy(): void {
    if (this.#isDestroy) return;
    this.#isDestroy = true;
    this.#loader?.destroy(this.#loaderName, this.hashCode);
    this.outViewpoint();
    if (this.#piece) Tween.stop(this.#piece);
    this.texture = undefined;
    // The texture must be destroyed, because the picture would otherwise keep a reference to it.
    this.#cut?.destroy();
    this.#cut = this.#loader = this.#record = this.#canvas = this.#piece = undefined;
  }
}

classes.register('MapTile', MapTile);
