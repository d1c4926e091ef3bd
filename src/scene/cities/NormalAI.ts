import { Data } from '#data/Data';
import { classes, isA, type Of } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { PointLike } from '#platform/core/Random';
import type { CityAgent } from '../agents/CityAgent';
import { Sprite } from '../Sprite';
import { towards } from '../steps';

type Npc = Of<'Npc'>;

/** Position to walk to. Positions from the server also contain the final direction. */
export interface Place extends PointLike {
  z?: number;
  right?: boolean;
  isSvrSyn?: boolean;
}

export type Goal = Sprite | Place;

const LEFT_SCENE = 'onExeuntScene';
/** Distance in pixels at which a figure counts as reached. */
const REACH = 30;

/** Walks a city figure to its target, first along x, then along y, and counts down what it collects. */
export class NormalAI extends GameCom<CityAgent> {
  target: Goal | undefined = undefined;
  #isWalking = false;
  #isCollecting = false;
  #collection: { readonly eid: number; readonly mineTime: number; remineTime: number } | undefined =
    undefined;

  /** Whether the figure is collecting, or has asked to. */
  get isCollection(): boolean {
    return this.#isCollecting;
  }

  /** Times are in milliseconds. */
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
    // Targets outside the road are reached at its edge.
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
    const former = this.target;
    if (target === former) return;
    if (former instanceof Sprite) former.removeListener(LEFT_SCENE, this.onTargetExeuntScene, this);
    this.target = target;
    if (target instanceof Sprite) target.addListener(LEFT_SCENE, this.onTargetExeuntScene, this);
  }

  /** Stops without any action when the target has left the scene. */
  protected onTargetExeuntScene(): void {
    this.#halt();
    this.owner.clearLastTarget();
  }

  // Actions at the target

  protected onEndTrigger(target: Goal): void {
    if (isA(target, 'Npc')) this.onNpcTriggerAction(target);
    else this.onOtherTriggerAction(target);
  }

  protected onNpcTriggerAction(npc: Npc): void {
    if (npc.isCollectionNpc) this.#isCollecting = true;
    if (this.owner.doNpc(npc.$eid, true)) return;
    // Without a request there is no answer that would allow the next try.
    this.#isCollecting = false;
    this.owner.clearLastTarget();
  }

  protected onOtherTriggerAction(target: Goal): void {
    if (!(target instanceof Sprite) && target.isSvrSyn) this.owner.changeDirection(!!target.right);
  }

  // Collecting. Only the countdown is shown; the server decides when it is over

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
