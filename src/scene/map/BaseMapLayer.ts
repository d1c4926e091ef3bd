import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Rectangle } from '#platform/engine/geometry';
import type { Scene } from '../Scene';
import { MapElementItem } from './MapElementItem';

/**
 * Maximum distance in one step for which a movement is smoothed, in pixels. Over longer distances, the
 * picture jumps.
 */
export const LONGEST_GLIDE = 150;

/** One of the twelve layers of a map. Each layer scrolls at its own speed. Its pictures repeat endlessly. */
export class BaseMapLayer extends DisplayContainer {
  owner: Scene | undefined;
  ratio = 0;
  camera: Rectangle | undefined = Rectangle.take();
  /**
   * First copy of each picture in the layer. `elements2` contains the second copy, which continues where the
   * first one ends.
   */
  elements1: MapElementItem[] = [];
  elements2: MapElementItem[] = [];
  isDestroy = false;
  /** Part of the layer that is visible between the previous step and the current one. */
  protected readonly seen = new Rectangle();

  constructor(
    scene: Scene,
    readonly layerIndex: number,
  ) {
    super();
    this.owner = scene;
    this.touchEnabled = this.touchChildren = false;
  }

  showBg(): void {
    this.clearElements();
    const { owner } = this;
    if (!owner) return;
    for (const id of owner.getElementsByLayer(this.layerIndex)) {
      const row = Data.getItem('SceneElementData', id);
      if (!row) continue;
      const first = new MapElementItem(owner, owner.mapCfg, row);
      const second = new MapElementItem(owner, owner.mapCfg, row);
      second.x = -second.width;
      this.elements1.push(first);
      this.elements2.push(second);
      this.addChild(first, second);
    }
    this.initScrollRect();
  }

  initScrollRect(): void {
    const { owner, camera } = this;
    if (!owner?.camera || !camera) return;
    this.ratio = owner.getSpeedByLayer(this.layerIndex);
    camera.copyFrom(owner.camera);
    this.position.set(-camera.x, -camera.y);
    this.update(owner.camera);
  }

  hideBg(): void {
    this.clearElements();
  }

  update(sceneCamera: Rectangle | undefined): void {
    const { camera, seen } = this;
    if (!camera || !sceneCamera) return;
    const from = camera.x;
    const x = sceneCamera.x * this.ratio;
    camera.set(x, sceneCamera.y, sceneCamera.width, sceneCamera.height);
    this.position.set(-x, -sceneCamera.y);
    seen.copyFrom(camera);
    if (Math.abs(x - from) < LONGEST_GLIDE) {
      seen.x = Math.min(x, from);
      seen.width += Math.abs(x - from);
    }
    this.updateElementItem();
  }

  updateElementItem(): void {
    const { camera, elements1, elements2, seen } = this;
    if (!camera) return;
    for (let i = 0; i < elements1.length; i++) {
      alignCopies(elements1[i], elements2[i], camera.x, camera.x + camera.width);
      elements1[i].update(seen);
      elements2[i].update(seen);
    }
  }

  /** Whether all pictures in view have loaded. */
  get isPainted(): boolean {
    return [...this.elements1, ...this.elements2].every(({ isPainted }) => isPainted);
  }

  /** Removes the pictures from the layer and returns them. The caller has to destroy them. */
  handOver(): MapElementItem[] {
    const elements = [...this.elements1, ...this.elements2];
    this.elements1 = [];
    this.elements2 = [];
    return elements;
  }

  clearElements(): void {
    for (const element of [...this.elements1, ...this.elements2]) element.destroy();
    this.elements1 = [];
    this.elements2 = [];
  }

  override destroy(): void {
    if (this.isDestroy) return;
    this.isDestroy = true;
    this.onDestroy();
  }

  protected onDestroy(): void {
    this.clearElements();
    this.removeChildren();
    this.removeFromParent();
    this.owner = undefined;
    if (this.camera) Rectangle.release(this.camera);
    this.camera = undefined;
  }
}

/**
 * Keeps two copies of a picture beside each other. If the view reaches beyond one of them, moves the other
 * copy there.
 */
function alignCopies(a: MapElementItem, b: MapElementItem, left: number, right: number): void {
  const { width } = a;
  if (a.x === b.x || !(width > 0)) return;
  let [first, last] = a.x < b.x ? [a, b] : [b, a];
  if (left < first.x) {
    while (left < first.x) {
      last.x = first.x - width;
      [first, last] = [last, first];
    }
  } else {
    while (right >= last.x + width) {
      first.x = last.x + width;
      [first, last] = [last, first];
    }
  }
}

classes.register('BaseMapLayer', BaseMapLayer);
