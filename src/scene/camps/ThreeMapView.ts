import { classes, isA } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { TouchEvent } from '#platform/engine/events';
import { UIImage } from '#platform/kit/UIImage';
import type { BaseGuise } from '../BaseGuise';
import type { BaseMapLayer } from '../map/BaseMapLayer';
import { FIGURES, type Figure, GROUND, sortFigures } from '../map/BaseMapView';
import { CityMapLayer, CityMapView } from '../map/CityMapView';
import { ownRid } from '../ownRid';
import { arrowsAlong } from './arrows';
import type { ThreeCity } from './ThreeCity';
import type { ThreeCityAgent } from './ThreeCityAgent';

/** Height of the part of the screen below the camera's view, in pixels. */
const BELOW_CAMERA = 250;
/** Distance in pixels that a touch has to move before it drags the map. */
const DRAG_DISTANCE = 10;

/** Layer of a map on which the camera also moves vertically. */
export class ThreeMapLayer extends CityMapLayer {
  /** Also shows the tiles below the camera's view, down to the menu. */
  override updateElementItem(): void {
    this.seen.height += BELOW_CAMERA;
    super.updateElementItem();
  }
}

/** Map of the three camps. The player can tap nodes and drag the map. Arrows show the player's way. */
export class ThreeMapView extends CityMapView {
  declare owner: ThreeCity | undefined;
  // The constructor of the base class calls `initMap`, which creates both containers. Initial values would
  // overwrite them.
  declare nodeContainer: DisplayContainer;
  declare pathContainer: DisplayContainer;
  private readonly _pathImages: UIImage[] = [];
  private _hasMoved = false;
  private _lastx = 0;
  private _lasty = 0;

  protected override get layerClass(): typeof BaseMapLayer {
    return ThreeMapLayer;
  }

  protected override initMap(): void {
    this.nodeContainer = new DisplayContainer();
    this.pathContainer = new DisplayContainer();
    this.nodeContainer.touchEnabled = this.pathContainer.touchEnabled = false;
    this.pathContainer.touchChildren = false;
    super.initMap();
    const figures = this.layers[FIGURES];
    figures.addChildAt(this.pathContainer, 0);
    figures.addChildAt(this.nodeContainer, 0);
  }

  override addGuise(guise: BaseGuise | undefined): boolean {
    if (guise?.owner?.$className !== 'CNode') return super.addGuise(guise);
    this.nodeContainer.addChild(guise);
    return true;
  }

  override relayout(): void {
    super.relayout();
    sortFigures(this.nodeContainer, nodesInOrder);
  }

  protected override onDestroy(): void {
    this.hidePath();
    super.onDestroy();
  }

  // Touches

  protected override addLayerListens(): void {
    for (const part of [this.layers[GROUND], this.nodeContainer]) {
      part.addListener('touchBegin', this.onBegin, this);
      part.addListener('touchMove', this.onMove, this);
    }
    this.nodeContainer.addListener('tap', this.touchTapHandler, this);
  }

  protected override removeLayerListens(): void {
    for (const part of [this.layers[GROUND], this.nodeContainer]) {
      part.removeListener('touchBegin', this.onBegin, this);
      part.removeListener('touchMove', this.onMove, this);
    }
    this.nodeContainer.removeListener('tap', this.touchTapHandler, this);
  }

  private onBegin({ stageX, stageY }: TouchEvent): void {
    this._hasMoved = false;
    this._lastx = stageX;
    this._lasty = stageY;
  }

  private onMove({ stageX, stageY }: TouchEvent): void {
    const dx = this._lastx - stageX;
    const dy = this._lasty - stageY;
    if (!this._hasMoved && Math.hypot(dx, dy) < DRAG_DISTANCE) return;
    this._hasMoved = true;
    this.owner?.moveCamera(dx, dy);
    this._lastx = stageX;
    this._lasty = stageY;
  }

  protected override touchTapHandler({ target }: TouchEvent): void {
    const agent = this.owner?.getAgentByRid(ownRid()) as ThreeCityAgent | undefined;
    // `target` can be a part of the node. Searches its parents for the node.
    let node = target as DisplayContainer | null;
    while (node && !isA(node, 'GNode')) node = node.parent as DisplayContainer | null;
    if (!this._hasMoved && node?.owner) agent?.moveToNode(node.owner);
  }

  // Path of the current walk

  showPath(): void {
    this.updatePath();
  }

  /**
   * Shows the remaining way as arrows. Called in each step of a walk, so existing arrows are moved and not
   * created again.
   */
  updatePath(): void {
    const { owner } = this;
    const agent = owner?.getAgentByRid(ownRid()) as ThreeCityAgent | undefined;
    const { target, paths = [] } = (owner?.showingPath && agent?.ai) || {};
    const goals = target ? [target, ...paths] : paths;
    const places = agent ? arrowsAlong([agent, ...goals]) : [];
    places.forEach(({ x, y, angle }, index) => {
      const arrow = this._pathImages[index] ?? this.#addArrow();
      arrow.position.set(x, y);
      arrow.angle = angle;
    });
    while (this._pathImages.length > places.length) this.#dropArrow(this._pathImages.pop()!);
  }

  hidePath(): void {
    for (const arrow of this._pathImages.splice(0)) this.#dropArrow(arrow);
  }

  #addArrow(): UIImage {
    const arrow = ObjectPool.pop(UIImage, 'ThreeArrow');
    arrow.touchEnabled = false;
    // Centre of the picture
    arrow.pivot.set(16.5, 11.5);
    arrow.source = 'arrow_12';
    this.pathContainer.addChild(arrow);
    this._pathImages.push(arrow);
    return arrow;
  }

  #dropArrow(arrow: UIImage): void {
    arrow.source = undefined;
    arrow.removeFromParent();
    ObjectPool.push(arrow);
  }
}

const nodesInOrder = (a: Figure, b: Figure): number =>
  (b.depth ?? 0) - (a.depth ?? 0) || a.y - b.y || a.hashCode - b.hashCode;

classes.register('ThreeMapLayer', ThreeMapLayer);
classes.register('ThreeMapView', ThreeMapView);
