import { Data } from '#data/Data';
import { Control, State } from '#data/unitStates';
import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { Handler } from '#platform/core/Listeners';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { Tween } from '#platform/engine/tween/Tween';
import { SoundUtils } from '#ui/SoundUtils';
import { stopBattleSounds } from './common';
import { MoveInfo, MoveType } from './MoveInfo';
import { maskedSkillLevel, plain } from './masked';
import { shakeMap } from './shake';
import type { Role } from './units/Role';

/** Change of a unit's state. The callback is called immediately, or when the action of the new state ends. */
export interface StateChange {
  target: Role;
  callback?: Handler;
  thisObject?: unknown;
  params?: readonly unknown[];
}

interface StateAction {
  action: string;
  loop?: boolean;
  /**
   * Time at which the callback of `StateChange` is called: 'now' immediately, 'end' when the action ends. If
   * undefined, the callback isn't called.
   */
  calls?: 'now' | 'end';
  /** Whether the animation moves the unit. */
  moves?: boolean;
}

const idle: StateAction = { action: 'C_idle', loop: true, calls: 'now' };

/** Actions by the number of the state. Contains only states that always play the same action. */
const STATE_ACTIONS: Readonly<Record<number, StateAction>> = {
  [State.STOP]: idle,
  [State.RUN]: { action: 'C_run', loop: true, calls: 'now' },
  [State.DEAD]: { action: 'D_land', calls: 'end' },
  [State.IDLE]: idle,
  [State.ENTER]: { action: 'C_entry', calls: 'end', moves: true },
  [State.EXEUNT]: { action: 'C_exeunt', calls: 'end', moves: true },
  [State.CHARGE]: { action: 'C_charge', loop: true },
  [State.RANDOM]: { action: 'C_idle', loop: true },
  [State.TRANS_ENTER]: { action: 'C_entry', calls: 'end', moves: true },
};

/** Plays the animation for the unit's state. Passes the frame events of the animation to the unit. */
export class Action extends GameCom<Role> {
  /** Called when the current action ends. Starting another action removes this function. */
  #next: (() => void) | undefined;
  #guise: Role['guise'] = undefined;

  override onCreate(): void {
    super.onCreate();
    this.addListener('onStateChange', this.onStateChange);
  }

  override onDestroy(): void {
    Tween.stop(this.owner);
    this.removeGuiseListeren();
    this.#stopSounds();
    super.onDestroy();
  }

  /** Stops tweens of the unit. Only extensions start such tweens. */
  reset(): void {
    Tween.stop(this.owner);
  }

  onGuiseReady(): void {
    const { guise } = this.owner;
    if (!guise) return;
    this.removeGuiseListeren();
    this.#guise = guise;
    this.#listen(guise, true);
  }

  removeGuiseListeren(): void {
    const guise = this.#guise;
    this.#next = undefined;
    this.#guise = undefined;
    if (!guise) return;
    this.#listen(guise, false);
    this.#listenToSkill(guise, false);
  }

  #listen(guise: object, listens: boolean): void {
    const change = listens ? FrameEventCenter.addEventHandler : FrameEventCenter.removeEventHandler;
    change(guise, FrameEvent.ACTION_INTERRUPT, this.actionInterrupt, this);
    change(guise, FrameEvent.ACTION_PLAY_END, this.#actionEnd, this);
    change(guise, FrameEvent.FRAME_MOVE, this.#frameMove, this);
    change(guise, FrameEvent.FRAME_SOUND, this.#frameSound, this);
    change(guise, FrameEvent.PLAY_SHAKE, this.#playShake, this);
  }

  #listenToSkill(guise: object, listens: boolean): void {
    const change = listens ? FrameEventCenter.addEventHandler : FrameEventCenter.removeEventHandler;
    change(guise, FrameEvent.BULLET, this.#bullet, this);
    change(guise, FrameEvent.HIT_STIFF_BEGIN, this.#stiffBegin, this);
    change(guise, FrameEvent.HIT_STIFF_END, this.#stiffEnd, this);
  }

  #frameMove(x: number, y: number): void {
    this.owner.onAvatarActionMove(x, y);
  }

  #frameSound(name: string): void {
    SoundUtils.playBattleSound(name, this.owner.hashCode);
  }

  #playShake(text: string): void {
    shakeMap(this.owner.scene, text);
  }

  #bullet(text = ''): void {
    const [x, y = 0] = text.split(',').map(part => Number.parseFloat(part) || 0);
    this.owner.skill.addSkillBullet(x, y);
  }

  #stiffBegin(): void {
    this.owner.addState(Control.HIT_STIFF);
  }

  #stiffEnd(): void {
    this.owner.removeState(Control.HIT_STIFF);
  }

  #actionEnd(): void {
    const next = this.#next;
    this.#next = undefined;
    next?.();
  }

  /** Called before the unit changes its state. Ends the unit's skill or charge. */
  actionInterrupt(): void {
    const { owner } = this;
    if (owner.state === State.CHARGE) owner.stopCharge();
    this.removeDefenceActionListen();
    const { skillId, skillLv } = owner.skill;
    if (!skillId || owner.state !== State.SKILL) return;
    this.onSkillEnd();
    this.#stopSounds();
    owner.onSkillEnd(skillId, skillLv, true);
  }

  onSkillEnd(): void {
    if (this.#guise) this.#listenToSkill(this.#guise, false);
  }

  /** Removes the function that is called when the current action ends. */
  removeDefenceActionListen(): void {
    this.#next = undefined;
  }

  #stopSounds(): void {
    stopBattleSounds(this.owner.hashCode);
  }

  // Actions for the unit's states

  onStateChange(change?: StateChange): void {
    if (!change) return;
    const { owner } = this;
    const { state } = owner;
    if (state === State.SKILL) this.playSkillAction(change);
    else if (state === State.DEFENCE) this.playDefenceAction(change);
    else if (state === State.FLY_LAND) this.playFlyLandAction(change);
    else if (state === State.LAND_IDLE) this.#playThen('D_land_stand', owner.onLandIdleEnd);
    else if (STATE_ACTIONS[state]) this.#playStateAction(STATE_ACTIONS[state], change);
    else finish(change);
  }

  #playStateAction({ action, loop = false, calls, moves }: StateAction, change: StateChange): void {
    const { owner } = this;
    const { guise } = owner;
    const { callback, thisObject, params } = change;
    if (guise && moves) owner.setMoveInfoData(this.#carriedInfo());
    if (guise && calls === 'end') guise.playAction(action, 0, loop, callback, thisObject, params);
    else {
      guise?.playAction(action, 0, loop);
      if (calls) finish(change);
    }
  }

  private playSkillAction(change: StateChange): void {
    const { owner } = this;
    const { guise } = owner;
    const { callback, thisObject, params = [] } = change;
    const [skillId, level] = params as [number, number];
    const { attackAction } = Data.getSkillLvItem(skillId, level).skillResCfg ?? {};
    if (!guise || !attackAction || !guise.hasActionByName(attackAction)) {
      finish(change);
      return;
    }
    owner.resetFlyHeight();
    const row = maskedSkillLevel(skillId, level);
    owner.setMoveInfoData(
      this.#carriedInfo({ skillId, moveRateX: plain(row?.moveRateX), moveRateY: plain(row?.moveRateY) }),
    );
    this.#listenToSkill(guise, true);
    guise.playAction(attackAction, 0, false, callback, thisObject, params);
  }

  private playDefenceAction({ callback, thisObject, params }: StateChange): void {
    const { owner } = this;
    if (!owner.guise || !params?.length) {
      callback?.call(thisObject);
      return;
    }
    const [defenceId, info] = params as [number, MoveInfo | undefined];
    this.removeDefenceActionListen();
    owner.clearHurtState();
    owner.setMoveInfoData(info);
    const isThrown = info?.moveType === MoveType.THROWN;
    if (isThrown && owner.isFly && info.speedY >= 0) {
      owner.addState(Control.IN_AIR);
      this.#playThen('D_air_up_behit');
    } else if (isThrown && !owner.isFly && info.speedY > 0) {
      owner.addState(Control.IN_AIR);
      this.#playThen('D_stand_air', () => this.#playThen('D_air_up_behit'));
    } else {
      const action = Data.getItem('DefenceActionData', defenceId)?.defenceAction;
      // A unit that slides over the ground moves longer than its animation lasts. `onHurtEnd` is then called
      // at the end of the slide.
      if (action) this.#playThen(action, isThrown && info.speedX ? undefined : owner.onHurtEnd);
      else owner.onHurtEnd();
    }
  }

  private playFlyLandAction({ params }: StateChange): void {
    const { owner } = this;
    const flight = params?.[0] as MoveInfo | undefined;
    const info = this.#carriedInfo({
      skillId: owner.skill.skillId,
      moveRight: flight ? flight.moveRight : !owner.right,
      forceAdjust: flight ? flight.forceAdjust : true,
    });
    if (owner.guise) owner.setMoveInfoData(info);
    this.#playThen('D_air_land', owner.onFlyLandEnd);
  }

  /** Called when a thrown unit starts to fall. */
  playAirDownAction(): void {
    if (this.owner.guise) this.#playThen('D_air_down_behit', () => this.#playThen('D_air_idle'));
  }

  /** Plays an action, then calls `next`. If the unit has no `guise`, `next` is called immediately. */
  #playThen(action: string, next?: (this: Role) => void): void {
    const { owner } = this;
    this.removeDefenceActionListen();
    if (!owner.guise) {
      next?.call(owner);
      return;
    }
    owner.guise.playAction(action);
    this.#next = next && (() => next.call(owner));
  }

  /** Returns a movement that follows the frames of the unit's own animation. */
  #carriedInfo(values: Partial<MoveInfo> = {}): MoveInfo {
    const { $eid: srceid, right: moveRight } = this.owner;
    return new MoveInfo({ srceid, moveRight, moveType: MoveType.ANIMATED, bulletDirType: 1, ...values });
  }
}

function finish({ callback, thisObject, params }: StateChange): void {
  callback?.apply(thisObject, [...(params ?? [])]);
}

classes.register('com.Action', Action);
