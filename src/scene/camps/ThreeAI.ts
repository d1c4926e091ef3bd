import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { type Goal, NormalAI } from '../cities/NormalAI';
import { towards } from '../steps';
import { CNode } from './CNode';
import type { ThreeCityAgent } from './ThreeCityAgent';

/** Default speed of players in the city of the three camps, in pixels per step. */
const SPEED = 10;
export const runSpeed = (): number => Data.getSystemParam('THREE_RUN_SPEED') || SPEED;

/** Moves a player in a straight line from one node to the next. */
export class ThreeAI extends NormalAI {
  declare owner: ThreeCityAgent;
  /** Remaining targets of the walk. */
  paths: Goal[] | undefined;

  override onDestroy(): void {
    this.paths = undefined;
    super.onDestroy();
  }

  override moveToTarget(target: Goal | undefined): void {
    const { owner } = this;
    if (target instanceof CNode) {
      const path = owner.scene?.getMovePath(owner.nodeId, target.nodeId);
      if (!path?.length) return;
      this.paths = [...path];
      owner.movingNode(target.nodeId);
    } else if (target) this.paths = [target];
    else return;
    this.#goOn();
  }

  #goOn(): void {
    const next = this.paths?.shift();
    if (next) {
      this.changeTarget(next);
      this.startMove();
    } else {
      this.paths = undefined;
      this.stopMove();
    }
  }

  protected override move(): void {
    const { owner, target } = this;
    if (!target) return;
    this.turnTarget();
    const { x, y } = owner;
    // If the target is outside the road, the figure stops at the edge of the road.
    const { x: goalX, y: goalY } = owner.onAdjustPos(target.x, target.y);
    const distance = Math.ceil(Math.hypot(goalX - x, goalY - y)) || 1;
    const step = runSpeed() / distance;
    const place = owner.onAdjustPos(
      towards(x, goalX, step * Math.abs(goalX - x)),
      towards(y, goalY, step * Math.abs(goalY - y)),
    );
    owner.onClientLocation(place.x, place.y, owner.z, owner.right);
    if (owner.x === goalX && owner.y === goalY) this.#goOn();
  }

  protected override onEndTrigger(target: Goal): void {
    if (target instanceof CNode) this.owner.enterNode(target.nodeId);
    else super.onEndTrigger(target);
  }
}

classes.register('com.ThreeAI', ThreeAI);
