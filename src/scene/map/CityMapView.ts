/*
 * Turns taps in a city into movement of the player's agent. Once the base class has set up the
 * map, one tap handler listens on the ground layer and the figure layer until the view is
 * destroyed. The handler asks the city for the agent and sends it either to the owner of the
 * tapped guise or to a point on the tapped layer.
 */
import type { Container } from 'pixi.js';
import { classes, isA, type Of } from '#platform/core/classes';
import type { TouchEvent } from '#platform/engine/events';
import { BaseGuise } from '../BaseGuise';
import type { City } from '../cities/City';
import { ownRid } from '../ownRid';
import { BaseMapLayer } from './BaseMapLayer';
import { BaseMapView, FIGURES, GROUND } from './BaseMapView';

/** Number of the layer in front of all figures, for buttons and progress bars. */
const MARKS = 7;

export class CityMapLayer extends BaseMapLayer {}

/** Displays the map of a city. If the player taps the ground, the player's figure walks there. */
export class CityMapView extends BaseMapView {
  declare owner: City | undefined;

  protected override get layerClass(): typeof BaseMapLayer {
    return CityMapLayer;
  }

  protected override get mapLayerIndexs(): readonly number[] {
    return [1, 2, 3, 10, 11, 6, 8, 4, 9, 5, 7, 12];
  }

  protected override get marks(): readonly Container[] {
    return this.layers[MARKS].children;
  }

  protected override initMap(): void {
    super.initMap();
    this.addLayerListens();
  }

  protected override onDestroy(): void {
    this.removeLayerListens();
    super.onDestroy();
  }

  protected addLayerListens(): void {
    for (const index of [GROUND, FIGURES]) this.layers[index].addListener('tap', this.touchTapHandler, this);
  }

  protected removeLayerListens(): void {
    for (const index of [GROUND, FIGURES])
      this.layers[index].removeListener('tap', this.touchTapHandler, this);
  }

  override addGuise(guise: BaseGuise | undefined): boolean {
    const isPlaced = super.addGuise(guise);
    // The layer is assigned after the base class has accepted the guise, so a rejected one keeps
    // its `markLayer`.
    if (isPlaced && isA(guise, 'CUnit')) guise.markLayer = this.layers[MARKS];
    return isPlaced;
  }

  protected touchTapHandler(event: TouchEvent): void {
    const { owner: city } = this;
    const agent = city?.getAgentByRid(ownRid()) as Of<'CityAgent'> | undefined;
    if (!city?.canMove || !agent) return;
    const { target, currentTarget } = event;
    // A tap on a guise never falls through to the ground. If it misses the body of a `CUnit`, the
    // agent gets no new target.
    if (target instanceof BaseGuise) {
      const { x, y } = event.localTo(target);
      if (!isA(target, 'CUnit') || target.isOnBody(x, y)) agent.moveToTarget(target.owner);
      return;
    }
    // The point is relative to the layer that has the listener. A tap at (120.6, 300.2) becomes
    // (121, 300), and `z` stays that of the agent.
    const { x, y } = event.localTo(currentTarget);
    agent.moveToTarget({ x: Math.round(x), y: Math.round(y), z: agent.z });
  }
}

classes.register('CityMapLayer', CityMapLayer);
classes.register('CityMapView', CityMapView);
