import { Data } from '#data/Data';
import { classes, isA, type Of } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { PointLike } from '#platform/core/Random';
import type { CityAgent } from '../agents/CityAgent';
import { Sprite } from '../Sprite';
import { towards } from '../steps';

type Npc = Of<'Npc'>;

/**
 * Position to which a figure walks. If the position is from the server, `right` is the direction in which the
 * figure looks at the end.
 */
export interface Place extends PointLike {
  z?: number;
  right?: boolean;
  isSvrSyn?: boolean;
}

export type Goal = Sprite | Place;

const LEFT_SCENE = 'onExeuntScene';
/** Distance to another figure at which the walk ends, in pixels. */
const REACH = 30;

/**
 * Moves a figure in a city to its target, first horizontally and then vertically. Also counts the remaining
 * time while the figure is collecting.
 */
export class NormalAI extends GameCom<CityAgent> {
  target: Goal | undefined;
  #isWalking = false;
  #isCollecting = false;
  #collection: { readonly eid: number; readonly mineTime: number; remineTime: number } | undefined =
    undefined;

  /** Whether the figure is collecting or has requested to collect. */
  get isCollection(): boolean {
    return this.#isCollecting;
  }

  /** Progress of collecting. Times are in milliseconds. */
  get collection() {
    return this.#collection;
  }

  override initialize(owner: CityAgent): void {
    super.initialize(owner);
    this.#reset();
  }

  override onDestroy(): void {
    this.changeTarget(undefined);
    this.#reset();
    super.onDestroy();
  }

  #reset(): void {
    this.target = this.#collection = undefined;
    this.#isWalking = this.#isCollecting = false;
  }

  /** Called at each step of the scene. */
  tick(dt: number): void {
    if (this.owner.isMining) this.onCollectionTimer(dt);
    else if (this.target) this.move();
  }

  // Walking

  moveToTarget(target: Goal | undefined): void {
    if (!target) return;
    this.changeTarget(target);
    this.startMove();
  }

  protected startMove(): void {
    const { owner, target } = this;
    if (!target) return;
    this.turnTarget();
    if (!this.#isWalking) {
      this.#isWalking = true;
      owner.playAction('C_run');
    }
    owner.move(target.x || 0, target.y || 0, target.z || 0, owner.right);
  }

  protected move(): void {
    const { owner, target } = this;
    if (!target) return;
    this.turnTarget();
    const { x, y } = owner;
    // If the target is outside the road, the figure stops at the edge of the road.
    const { x: goalX, y: goalY } = owner.onAdjustPos(target.x, target.y);
    const nextX = towards(x, goalX, owner.runSpeedx);
    const nextY = nextX === x ? towards(y, goalY, owner.runSpeedy) : y;
    const hasMoved = nextX !== x || nextY !== y;
    if (hasMoved) {
      const place = owner.onAdjustPos(nextX, nextY);
      owner.onClientLocation(place.x, place.y, owner.z, owner.right);
    }
    if (!hasMoved || this.#isAt(target)) this.stopMove();
  }

  #isAt(target: Goal): boolean {
    const { x, y } = this.owner;
    if (!(target instanceof Sprite)) return x === target.x && y === target.y;
    const reach = Data.getSystemParam('MOVE_TARGET_CHECK_RANGE') || REACH;
    return Math.ceil(Math.hypot(target.x - x, target.y - y)) <= reach;
  }

  stopMove(): void {
    const { target } = this;
    this.#halt();
    if (target) this.onEndTrigger(target);
  }

  #halt(): void {
    const { owner, target } = this;
    this.changeTarget(undefined);
    if (this.#isWalking) {
      this.#isWalking = false;
      owner.playAction('C_idle');
    }
    owner.synPos(owner.x, owner.y, owner.z, owner.right);
    owner.stopMove(target);
  }

  protected turnTarget(): void {
    const { owner, target } = this;
    if (target && target.x !== owner.x) owner.changeDirection(target.x > owner.x);
  }

  protected changeTarget(target: Goal | undefined): void {
    const previous = this.target;
    if (target === previous) return;
    if (previous instanceof Sprite) previous.removeListener(LEFT_SCENE, this.onTargetExeuntScene, this);
    this.target = target;
    if (target instanceof Sprite) target.addListener(LEFT_SCENE, this.onTargetExeuntScene, this);
  }

  /** Called when the target has left the scene. */
  protected onTargetExeuntScene(): void {
    this.endWalk();
  }

  /** Ends the walk before the target is reached. The figure stops where it is. */
  endWalk(): void {
    if (!this.target) return;
    this.#halt();
    this.owner.clearLastTarget();
  }

  // Actions when the figure has reached its target

  protected onEndTrigger(target: Goal): void {
    if (isA(target, 'Npc')) this.onNpcTriggerAction(target);
    else this.onOtherTriggerAction(target);
  }

  protected onNpcTriggerAction(npc: Npc): void {
    if (npc.isCollectionNpc) this.#isCollecting = true;
    if (this.owner.doNpc(npc.$eid, true)) return;
    // No request was sent, so the server won't answer. Resets the state, so that the player can try again.
    this.#isCollecting = false;
    this.owner.clearLastTarget();
  }

  protected onOtherTriggerAction(target: Goal): void {
    if (!(target instanceof Sprite) && target.isSvrSyn) this.owner.changeDirection(!!target.right);
  }

  // Collecting. The client only shows the remaining time. The server decides when the player has finished.

  startCollection(npc: Npc | undefined): void {
    if (!npc) return;
    const { $eid: eid, mineTime } = npc;
    this.#isCollecting = true;
    this.#collection = { eid, mineTime, remineTime: mineTime };
    this.owner.guise?.onCollectionChange();
  }

  protected onCollectionTimer(dt: number): void {
    const collection = this.#collection;
    if (!collection || !this.owner.isMining) return;
    collection.remineTime = Math.max(0, collection.remineTime - dt);
    this.owner.guise?.updateCollectionProgress();
  }

  stopCollection(): void {
    this.#collection = undefined;
    this.#isCollecting = false;
    if (!this.#isWalking) this.owner.clearLastTarget();
    this.owner.guise?.onCollectionChange();
  }
}

classes.register('com.NormalAI', NormalAI);
