import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import type { CityAgent } from '#scene/agents/CityAgent';
import type { CNode } from '#scene/camps/CNode';
import type { ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { ownRid } from '#scene/ownRid';
import { View } from '#ui/View';
import type { AvatarCollectionSkin } from '../skins';

/** Progress bar above a unit or a node. */
export interface UnitCollectionView extends PartsOf<typeof AvatarCollectionSkin> {}
export class UnitCollectionView extends View {
  owner: object | undefined;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  protected override initUI(): void {
    this.bar.labelFunction = (value, maximum) =>
      (Math.floor(Math.max(0, maximum - value) / 100) / 10).toFixed(1);
  }

  initOwner(owner: object): void {
    this.owner = owner;
    this.visible = true;
  }

  override destroy(): void {
    this.owner = undefined;
    this.visible = true;
  }

  /** Shows the current progress of the bar's owner. */
  updateProgress(): void {}

  protected show(maximum: number, value: number): void {
    this.bar.minimum = 0;
    this.bar.maximum = maximum;
    this.bar.value = value;
  }
}

/** Progress bar of a player who collects something in a city. */
export class AvatarCollectionView extends UnitCollectionView {
  declare owner: CityAgent | undefined;

  static override skin = 'AvatarCollectionSkin';

  override updateProgress(): void {
    const { isMining, ai } = this.owner ?? {};
    const mining = isMining ? ai?.collection : undefined;
    if (!this.isReady || !mining) return;
    const whole = mining.mineTime || 1;
    this.show(whole, whole - (mining.remineTime || 0));
  }
}

/** Progress bar of a player who collects something in the city of the three camps. */
export class ThreeCollectionView extends AvatarCollectionView {
  static override skin = 'ThreeCollectionSkin';
}

/** Progress bar of the node that the player occupies. Shows the time since the player's arrival. */
export class NodeCollectionView extends UnitCollectionView {
  declare owner: CNode | undefined;

  static override skin = 'ThreeCollectionSkin';

  override updateProgress(): void {
    const agent = this.owner?.scene?.getAgentByRid(ownRid()) as ThreeCityAgent | undefined;
    if (!this.isReady || !agent) return;
    this.show(1000 * this.owner!.time, DateUtils.serverNow - 1000 * agent.nodeExistTime);
  }
}

classes.register('com.UnitCollectionView', UnitCollectionView);
classes.register('com.AvatarCollectionView', AvatarCollectionView);
classes.register('com.ThreeCollectionView', ThreeCollectionView);
classes.register('com.NodeCollectionView', NodeCollectionView);
