import { SceneType } from '#data/scenes';
import { Control } from '#data/unitStates';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import { Player } from '#player/Player';
import type { BaseGuise } from '#scene/BaseGuise';
import { Mover, Report, WavePlaces } from '#scene/constants';
import type { BuffInfo } from '../BuffInfo';
import { guiseOf } from '../common';
import { BattleRole } from './BattleRole';

/** Player level up to which the player's heroes don't react to hits. */
const BEGINNER_LEVEL = 40;

/** Base class of the units with which a player fights: avatar, soldier and goddess. */
export interface Hero extends Props<'Hero'> {}
export class Hero extends BattleRole {
  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GHero');
  }

  /** Default number of the hero's place in the team. The place determines where the hero starts. */
  protected readonly usualSlot: number = 1;

  getRealPosIndex(): number {
    return this.teamSlotId || this.usualSlot;
  }

  override updateLevel(): void {
    const level = this.scene?.getAgentByRid(this.prid)?.level;
    if (level) this.level = level;
  }

  // Scene

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    const { scene } = this;
    const master = scene?.master ?? scene?.lastMaster;
    scene?.onAddHero(this);
    this.ai.copyMasterDest(master as BattleRole | undefined);
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.scene?.onRemoveHero(this);
  }

  override onJoinScene(sceneEid: number, isFirst: boolean): boolean {
    if (!super.onJoinScene(sceneEid, isFirst)) return false;
    if (this.#isSteady()) this.addState(Control.BATI);
    return true;
  }

  /** Returns whether the hero never reacts to hits in this scene. */
  #isSteady(): boolean {
    const { scene } = this;
    if (scene?.sceneType === SceneType.OUTSIDE_BOSS) return true;
    const level = Player.in?.level ?? 0;
    return this.hold && level <= BEGINNER_LEVEL && !isA(scene, 'PlotRoom') && !isA(scene, 'FRoom');
  }

  /**
   * Places a new hero where the previous one stood. Without a previous hero, uses the start position of the
   * hero's side.
   */
  protected override setInitialPos(isFirst: boolean): void {
    super.setInitialPos(isFirst);
    const { scene } = this;
    if (!isFirst || !scene) return;
    const agent = scene.getAgentByRid(this.prid);
    const last = agent?.getLastHero(this);
    if (agent && last) {
      agent.clearLastHero(this);
      this.onClientLocation(last.x, last.y, 0, last.right);
      return;
    }
    const { x = 0, y = 0, direction } = scene.getBornPoint(this.isLeftSide(), this.getRealPosIndex());
    const ahead = scene.wavePosType === WavePlaces.NONE ? scene.camera.x : 0;
    const looksRight = direction !== 1;
    this.onClientLocation(x + ahead, y, 0, looksRight);
  }

  override get boundaryKind(): number {
    return this.scene?.master === this ? Mover.MASTER : Mover.HERO;
  }

  // Health

  protected override get hasHealthPanel(): boolean {
    return true;
  }

  override onReqBoss(isBossFight: boolean, _isStageBoss: boolean): void {
    if (!isBossFight || this.isDead) return;
    this.props.setPropValue('hp', this.props.gv('maxHp'));
    this.guise?.updateHp();
  }

  override afterBuffEffect(info: BuffInfo, flags: number, delta: number, sourceEid: number): void {
    super.afterBuffEffect(info, flags, delta, sourceEid);
    const { scene } = this;
    if (!isA(scene, 'RRoom') || delta >= 0 || this.isDead) return;
    const isReflected = !!(flags & Report.REFLECTED && sourceEid);
    const source = scene.getSpriteByEid(isReflected ? sourceEid : info.extraData.castereid);
    if (isA(source, 'Monster')) {
      const { $eid: eid, name, header: icon } = source;
      scene.casterEidMap.set(this.prid, { eid, rid: 0, name, icon });
    } else if (source) {
      const { name = '', icon = 0 } = scene.getAgentByRid(source.prid) ?? {};
      scene.casterEidMap.set(this.prid, { eid: 0, rid: source.prid, name, icon });
    }
  }

  // Death and revival

  override checkDead(): void {
    const wasDead = this.isDead;
    super.checkDead();
    if (!wasDead && this.isDead && this.isEntend) this.#tellOfDeath();
  }

  /** Also reports the death of a hero that was killed while entering. */
  override onEnterEnd(): void {
    super.onEnterEnd();
    if (this.isDead) this.#tellOfDeath();
  }

  #tellOfDeath(): void {
    const { scene } = this;
    scene?.heroDead(this);
    if (this.hold && (isA(scene, 'WorldRoom') || isA(scene, 'SBossRoom'))) scene.openRelive();
  }

  /**
   * In the main stage, revives the hero, except during boss fights. In all other cases, the hero stays dead
   * until the room revives it.
   */
  override onDeadEnd(): void {
    const { scene } = this;
    if (isA(scene, 'MainRoom') && !scene.isBoss) {
      this.relive();
      return;
    }
    this.destroyGuise();
    App.dispatch(Events.heroDied, { eid: this.$eid, rid: this.prid });
  }

  override onReliveEnd(): void {
    this.scene?.deadHeros.delete(this.$eid);
    this.onJoinScene(this.sceneEid, false);
  }
}

classes.register('com.Hero', Hero);
