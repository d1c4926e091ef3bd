/*
 * Joins two independent downloads, a thumbnail and a tile description, into one tiled picture.
 * Either may arrive first; each callback stores its result and tries to start, which succeeds once
 * both are there and map data was given. From then on, camera updates are converted to canvas
 * coordinates and passed to the tile canvas. Destroying the item ends loading and returns the
 * pooled objects.
 */
import type { Texture } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import type { MapData, SceneElementData } from '#data/tables';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { Bitmap } from '#platform/engine/Bitmap';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Rectangle } from '#platform/engine/geometry';
import type { Loader } from '#platform/resources/Loader';
import { LoaderDef } from '#platform/resources/LoaderDef';
import { LoadManager } from '#platform/resources/LoadManager';
import { AWAITED } from '#platform/resources/urgency';
import type { Scene } from '../Scene';
import { MapTileCanvas, type TileDescription } from './MapTileCanvas';

/** Data of the scene that the picture needs. The scene itself may not exist yet. */
export type SceneLike = Pick<Scene, 'mapWidth' | 'mapHeight' | 'sceneMap' | 'camera'>;

/**
 * Picture of the scenery that is as wide as the map. The constructor starts to load an enlarged thumbnail. The
 * tiles of the picture are loaded when they come into view.
 */
export class MapElementItem extends DisplayContainer {
  readonly #loader: Loader;
  readonly #loaderName = LoaderDef.MAP + this.hashCode;
  #canvas: MapTileCanvas | undefined = new MapTileCanvas();
  /**
   * Pooled rectangle in the coordinates of the canvas. Each effective `update` overwrites all four
   * values.
   */
  #visibleRect: Rectangle | undefined;
  #thumb: Bitmap | undefined;
  #description: TileDescription | undefined;
  /** Set if the file with the description of the picture doesn't exist. */
  #isMissing = false;
  #isStarted = false;
  #isDestroy = false;

  constructor(
    private readonly scene: SceneLike,
    private readonly mapCfg: MapData | undefined,
    { guise, x = 0, y = 0, width = 1, height = 1 }: SceneElementData,
  ) {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.width = scene.mapWidth;
    this.height = scene.mapHeight;
    this.#visibleRect = Rectangle.take(x, y, width, height);
    this.#canvas!.position.set(x, y);
    this.addChild(this.#canvas!);
    this.#loader = LoadManager.getManager(this.#loaderName);
    this.#loader.loadResByUrl(ConstD.getMapRes(`${guise}_min`), AWAITED, this.#onThumb, this, true, 'image');
    this.#loader.loadResByUrl(ConstD.getMapJson(guise), AWAITED, this.#onDescription, this, true, 'json');
  }

  #onThumb(picture: Texture | undefined): void {
    if (this.#isDestroy || this.#thumb) return;
    // The bitmap is created even if `picture` is undefined, so a failed thumbnail doesn't keep the
    // tiles from starting.
    this.#thumb = ObjectPool.pop(Bitmap, 'thumbBmp');
    this.#thumb.texture = picture;
    this.#start();
  }

  #onDescription(description: TileDescription | undefined): void {
    this.#isMissing = !description;
    if (this.#isDestroy || !description || this.#description) return;
    this.#description = description;
    this.#start();
  }

  #start(): void {
    const { mapCfg, scene } = this;
    const thumb = this.#thumb;
    const description = this.#description;
    if (!thumb || !description || !mapCfg) return;
    this.#canvas!.initData(description, scene.sceneMap, thumb, mapCfg);
    this.#isStarted = true;
    // Shows the first tiles at once if there is a camera already. Otherwise they wait for the next
    // call of `update`.
    if (scene.camera) this.update(scene.camera);
  }

  /** Shows the tiles that are in view. `camera` is the visible part of the layer. */
  update(camera: Rectangle): void {
    const canvas = this.#canvas;
    const visibleRect = this.#visibleRect;
    if (!this.#isStarted || !canvas || !visibleRect) return;
    // With the camera at x = 1000, the item at 0 and the canvas at 200, x becomes 800. For a width
    // of 1280, the canvas then shows columns 1 to 4 of its 512-pixel tiles, if it has that many.
    visibleRect.set(camera.x - this.x - canvas.x, camera.y - this.y - canvas.y, camera.width, camera.height);
    canvas.update(visibleRect);
  }

  /**
   * A missing description counts as painted, since no tiles will follow. While the description is
   * still loading, the result is false.
   */
  get isPainted(): boolean {
    return this.#isMissing || (this.#isStarted && !!this.#canvas?.isPainted);
  }

  override destroy(): void {
    if (this.#isDestroy) return;
    // Set first, so that a callback that still arrives leaves the item alone.
    this.#isDestroy = true;
    this.#isStarted = false;
    this.#loader.destroy(this.#loaderName, this.hashCode);
    // Must come before the thumbnail goes back to the pool, because the canvas holds pieces cut
    // from its texture.
    this.#canvas?.dispose();
    this.#canvas = this.#description = undefined;
    this.removeChildren();
    this.removeFromParent();
    if (this.#visibleRect) Rectangle.release(this.#visibleRect);
    // Another object may take the released rectangle, so this reference must not be used again.
    this.#visibleRect = undefined;
    if (!this.#thumb) return;
    this.#thumb.texture = undefined;
    ObjectPool.push(this.#thumb);
    this.#thumb = undefined;
  }
}

classes.register('MapElementItem', MapElementItem);
