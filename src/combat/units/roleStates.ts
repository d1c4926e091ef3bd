import { ConstD } from '#data/ConstD';
import { Control, State } from '#data/unitStates';
import type { Handler } from '#platform/core/Listeners';
import type { StateChange } from '../Action';
import type { MoveInfo } from '../MoveInfo';
import { type MaskedNumber, maskedRow, plain } from '../masked';
import { AddType } from '../Skill';
import type { Role } from './Role';

const { HIT_STIFF, IN_AIR, LYING, HURT } = Control;
/** States after a hit. The unit can't move or use skills. */
const AFTER_HIT = [HIT_STIFF, IN_AIR, LYING, HURT];

/** States during which a killed unit doesn't start to die. */
const DEFERS_DEATH = new Set<number>([
  State.DEFENCE,
  State.FLY,
  State.DEAD,
  State.FLOAT_DOWN,
  State.FLY_LAND,
  State.LAND_IDLE,
]);
/** States in which a unit without health starts to die in the next step. */
const RESTING = new Set<number>([State.STOP, State.RUN, State.IDLE, State.CHARGE, State.RANDOM]);

/** States that can follow `ENTER` before the unit has finished entering. */
const PASSING = new Set<number>([State.ENTER, State.DEAD, State.EXEUNT, State.RELIVE, State.TRANS_ENTER]);

const RANDOM_ACTION_TIME = 1000;

/** Methods that change the state of a unit, and methods that are called when a state ends. */
export const states = {
  // Additional states

  addState(state: number): void {
    const held = this.states.get(state);
    if (!held) this.states.set(state, { state, count: 1 });
    else if (ConstD.isSuperState(state)) held.count++;
  },

  removeState(state: number): void {
    const held = this.states.get(state);
    if (held && --held.count <= 0) this.states.delete(state);
  },

  hasState(state: number): boolean {
    return this.states.has(state);
  },

  /** Unused in this project, but kept for extensions. */
  hasStates(states: readonly number[] | null | undefined): boolean {
    return !!states?.some(state => this.hasState(state));
  },

  /**
   * Returns whether a skill can't hit the unit in its current state. `types` contains 1 if the skill can't
   * hit units in the air, and 2 if it can't hit units that lie on the ground.
   */
  hasUnactType(types: readonly number[] | null | undefined): boolean {
    return !!types?.some(type => this.hasState(ConstD.getStateByUnactType(type)));
  },

  isCanbeHitBySkill(skillId: number): boolean {
    const types: readonly MaskedNumber[] | undefined = maskedRow('SkillDataNew', skillId)?.unactType;
    return !types?.some(type => this.hasState(ConstD.getStateByUnactType(plain(type))));
  },

  clearHurtState(): void {
    for (const state of AFTER_HIT) this.removeState(state);
  },

  get isBati(): boolean {
    return this.hasState(Control.BATI);
  },
  get isFrozen(): boolean {
    return this.hasState(Control.FROZEN);
  },
  get isWudi(): boolean {
    return this.hasState(Control.WUDI);
  },
  get isLock(): boolean {
    return this.hasState(Control.LOCK);
  },
  get isHitStiff(): boolean {
    return this.hasState(HIT_STIFF);
  },
  /** Whether the unit reacts to hits. */
  get canBeHurt(): boolean {
    return !this.isBati && !this.isHitStiff && !this.isWudi;
  },
  get isStateLimitMove(): boolean {
    return AFTER_HIT.some(state => this.hasState(state));
  },
  get isStateLimitSkill(): boolean {
    return this.isStateLimitMove;
  },

  // Main state

  get isSkill(): boolean {
    return this.state === State.SKILL;
  },
  get isRun(): boolean {
    return this.state === State.RUN;
  },
  get isOnLand(): boolean {
    return this.state === State.FLY_LAND || this.state === State.LAND_IDLE;
  },
  /** Whether the unit must finish its current state before the death animation starts. */
  get isLimitDeadAction(): boolean {
    return DEFERS_DEATH.has(this.state);
  },
  /** Unused in this project, but kept for extensions. */
  get canAutoUseSkill(): boolean {
    return this.canEnterSkill;
  },
  get canEnterSkill(): boolean {
    return this.state === State.STOP || this.state === State.RUN || this.state === State.IDLE;
  },

  /** Changes the main state. A dead unit can only be revived. */
  setRoleState(state: number, callback?: Handler, thisObject?: unknown, params?: readonly unknown[]): void {
    if (this.state === State.DEAD && state !== State.RELIVE) return;
    if (this.state === State.ENTER && !this.isEntend && !PASSING.has(state)) {
      // Finishes entering if another state interrupts it. Otherwise, the unit could never be hit and would
      // never fight.
      this.onEnterEnd();
      if (state === State.IDLE) return;
    }
    // Ends the current action. If it is a skill, this makes the unit idle before it enters the new state.
    if (state !== this.state) this.endAction();
    this.state = state;
    const change: StateChange = { target: this as unknown as Role, callback, thisObject, params };
    this.dispatch('onStateChange', change);
  },

  endAction(goIdle = false): void {
    if (this.state === State.CHARGE) this.stopCharge();
    this.guise?.endAction();
    if (goIdle) this.idle();
  },

  enterState(state: number, then: Handler, params?: readonly unknown[]): void {
    this.setRoleState(state, then, this, params);
  },

  /** Unused in this project, but kept for extensions. */
  stop(): void {
    if (this.state !== State.STOP) this.forceStop();
  },

  /** Unused in this project, but kept for extensions. */
  forceStop(): void {
    this.enterState(State.STOP, this.onStopEnd);
  },

  move(): void {
    if (this.state !== State.RUN) this.enterState(State.RUN, this.onMoveEnd);
  },

  idle(): void {
    this.resetFlyHeight();
    // Removes the movement of the previous hit, which could lift the unit up again.
    this.resetMoveInfoData();
    this.clearHurtState();
    this.enterState(State.IDLE, this.onIdleEnd);
  },

  enter(): void {
    this.enterState(State.ENTER, this.onEnterEnd);
    this.updateGuisePos();
  },

  exeunt(): void {
    if (this.state === State.EXEUNT) return;
    // The unit must not be hit any more, because a hit would interrupt its exit.
    this.canbeHit = false;
    this.enterState(State.EXEUNT, this.onExeuntEnd);
  },

  /** Unused in this project, but kept for extensions. */
  randomAction(): void {
    this.setRoleState(State.RANDOM);
    this._randomActionTime = RANDOM_ACTION_TIME;
  },

  dead(): void {
    if (this.state === State.DEAD) return;
    this.onDead();
    this.enterState(State.DEAD, this.onDeadEnd);
    this.dispatch('onDead', { target: this });
  },

  relive(): void {
    this.onRelive();
    this.enterState(State.RELIVE, this.onReliveEnd);
  },

  /** Called for each hit. A unit that doesn't react to the hit can still die. */
  hurt(defenceId: number, moveInfo?: MoveInfo, isLastHit = false): void {
    if (this.state === State.DEAD) return;
    if (defenceId && this.canBeHurt) {
      this.addHurtNum(1);
      this.addState(HURT);
      this.enterState(State.DEFENCE, this.onHurtEnd, [defenceId, moveInfo, isLastHit]);
    } else if (this.isDead && !this.isLimitDeadAction) this.dead();
  },

  /** Called when a thrown unit reaches the ground. */
  flyToLand(): void {
    if (this.state === State.FLY_LAND) return;
    const flight = this._curMoveInfo;
    this.resetMoveInfoData();
    this.removeState(IN_AIR);
    this.addState(LYING);
    this.enterState(State.FLY_LAND, this.onFlyLandEnd, [flight]);
  },

  landToIdle(): void {
    this.enterState(State.LAND_IDLE, this.onLandIdleEnd);
  },

  setMoveInfoData(info: MoveInfo | undefined): void {
    this._curMoveInfo = info;
  },

  resetMoveInfoData(): void {
    this._curMoveInfo = undefined;
  },

  onStopEnd(): void {},
  onMoveEnd(): void {},
  onIdleEnd(): void {},
  onDeadEnd(): void {},
  onReliveEnd(): void {},

  onHurtEnd(): void {
    this.action.removeDefenceActionListen();
    this.removeState(HURT);
    this.resetMoveInfoData();
    if (this.isDead) this.dead();
    else this.idle();
  },

  onFlyLandEnd(): void {
    this.action.removeDefenceActionListen();
    this.resetMoveInfoData();
    if (!this.isDead) {
      this.landToIdle();
      return;
    }
    this.removeState(LYING);
    this.removeState(HURT);
    this.dead();
  },

  onLandIdleEnd(): void {
    this.action.removeDefenceActionListen();
    this.removeState(LYING);
    this.removeState(HURT);
    this.setDefenceBati();
    this.clearHurtNum();
    if (this.isDead) this.dead();
    else this.idle();
  },

  onEnterEnd(): void {
    this.resetMoveInfoData();
    this.isEntend = true;
    this.canbeHit = !this.isDead;
    this.idle();
    this.skill.applySelfBuffList(AddType.ENTERED);
    this.skill.applyOtherBuffList(AddType.ENTERED);
  },

  onExeuntEnd(): void {
    this._exeuntTime = 0;
    this.resetMoveInfoData();
    this.destroyGuise();
    this.leaveScene();
  },

  onRandomActionEnd(): void {
    this._randomActionTime = 0;
    if (this.state === State.RANDOM) this.idle();
  },

  onDead(): void {
    this.canbeHit = false;
    this.leaveFight();
  },

  /**
   * Reports the damage that wasn't reported yet. Removes all buffs, and the buffs that are waiting to be
   * added.
   */
  leaveFight(): void {
    if (this.hold || this.robatIsOwnerPlayer) {
      this.syncAttack();
      this.syncBeAttack();
    }
    this.syncHurt();
    this.scene?.clearTargetWait(this.$eid);
    this.buff.removeAllBuff();
  },

  onRelive(): void {
    this.reset(false);
  },

  /**
   * Starts the unit's death if it has no health left. Needed for damage without a hit, for example by poison.
   */
  dieIfKilled(): void {
    if (this.isDead && this.isEntend && RESTING.has(this.state)) this.dead();
  },
} satisfies ThisType<Role>;
export type States = typeof states;
