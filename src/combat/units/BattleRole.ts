import { State } from '#data/unitStates';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PointLike } from '#platform/core/Random';
import { GameService } from '#platform/core/remote/GameService';
import type { BaseGuise } from '#scene/BaseGuise';
import { Mover, WavePlaces } from '#scene/constants';
import { SceneManager } from '#scene/SceneManager';
import { SoundUtils } from '#ui/SoundUtils';
import { BattleAI } from '../ai/BattleAI';
import type { BuffInfo } from '../BuffInfo';
import { guiseOf } from '../common';
import { Role } from './Role';

/** Base class of units that have an AI and fight by themselves. */
export class BattleRole extends Role {
  ai!: BattleAI;
  /** Time at which the latest floating text above the unit appears, in milliseconds of the engine's clock. */
  buffFloatTime = 0;
  hpFloatTime = 0;

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('BUnit');
  }

  protected override createModule(): void {
    super.createModule();
    this.ai = GameService.createGameCom(BattleAI, this, false, true);
  }

  override onDestroy(): void {
    super.onDestroy();
    ObjectPool.push(this.ai);
  }

  override initProps(reset: boolean): void {
    super.initProps(reset);
    this.checkDead();
    this.canbeHit = !this.isDead && this.isEntend;
    this.guise?.updateHp();
    if (this.isDead) this.hide();
  }

  protected override onEnterScene(): void {
    super.onEnterScene();
    this.buffFloatTime = this.hpFloatTime = 0;
  }

  override reset(isEntering: boolean): void {
    super.reset(isEntering);
    this.ai.reset(isEntering);
  }

  override start(): void {
    if (this.isDead) {
      this.#endLostDeath();
      return;
    }
    this.show();
    // Continues a charge during which the server has set `isValid` to false for a moment.
    if (this.state === State.CHARGE && this._chargeTime > 0) this.guise?.startCharge();
    else if (this.guise?.hasActionByName('C_entry')) this.enter();
    else this.onEnterEnd();
    if (this.appearSound) SoundUtils.playVoice(this.appearSound, this.hashCode);
  }

  /** Completes the death of a unit whose body was replaced during the death animation. */
  #endLostDeath(): void {
    if (this.state === State.DEAD) this.onDeadEnd();
    else if (this.isLimitDeadAction || this.isSkill) this.dead();
  }

  override onEnterEnd(): void {
    super.onEnterEnd();
    this.guise?.showEnterDialog();
  }

  protected override renderAction(dt: number): void {
    if (this.canThink) this.ai.tick(dt);
    super.renderAction(dt);
  }

  /** Key of the unit's movement range, for `getBoundarys`. */
  get boundaryKind(): number {
    return Mover.MONSTER;
  }

  /**
   * Limits the position of living units to the road and their movement range. Dead units fly as far as the
   * hit moves them.
   */
  override onAdjustPos(x: number, y: number): PointLike {
    const { scene } = this;
    if (!scene || this.isDead) return super.onAdjustPos(x, y);
    const row = Math.min(Math.max(y, scene.roadTop), scene.roadFloor);
    const bounds = scene.wavePosType === WavePlaces.NONE ? undefined : scene.getBoundarys(this.boundaryKind);
    return super.onAdjustPos(bounds ? Math.max(Math.min(x, bounds.right), bounds.left) : x, row);
  }

  /** Whether the battle interface shows the unit's health. */
  protected get hasHealthPanel(): boolean {
    return false;
  }

  override onAttPropChange(name: string, old: number): void {
    super.onAttPropChange(name, old);
    // Buffs can raise the maximum, and the health bar must then show the new percentage.
    if (name === 'maxHp') this.guise?.updateHp();
    if (this.hasHealthPanel && this.inScene && (name === 'hp' || name === 'maxHp')) {
      App.dispatch(Events.fightHealthChanged, { eid: this.$eid, rid: this.prid });
    }
  }

  override afterBuffEffect(info: BuffInfo, flags: number, delta: number, sourceEid: number): void {
    super.afterBuffEffect(info, flags, delta, sourceEid);
    if (this.scene?.isRemoteRoom) this.#report(info, -delta);
    this.guise?.changeHp(delta);
  }

  /**
   * Tells the server about the damage of a buff. This is the task of the caster's client, or of the target's
   * client if the caster has no active client.
   */
  #report({ extraData }: BuffInfo, hurt: number): void {
    const { scene } = this;
    const caster = scene?.getSpriteByEid(extraData.castereid);
    if (!scene || !isA(caster, 'Role')) return;
    const scenes = SceneManager.in;
    const isOwn = this.hold || this.robatIsOwnerPlayer;
    if (caster.hold || caster.robatIsOwnerPlayer) {
      caster.attack(this.$eid, extraData.skillId, hurt, this.isDead);
    } else if (isOwn && isA(caster, 'Monster') && scenes.isSyncHeroHp(scene.sceneType)) {
      scene
        .getAgentByRid(this.prid)
        ?.monsterAttak(caster.$eid, this.$eid, extraData.skillId, hurt, this.isDead);
    } else if (isOwn && scenes.isPvpScene(scene.sceneType)) {
      // The attacker's client is inactive, so the client of the target reports the damage.
      const agent = scene.getAgentByRid(caster.prid);
      if (isA(agent, 'RRoomAgent') && !agent.isActivate) {
        this.beAttack(caster.$eid, extraData.skillId, hurt, this.isDead);
      }
    }
  }
}

classes.register('com.BattleRole', BattleRole);
