/*
 * Links a player's figure in a city to the server. Changed properties arrive in the `on_`
 * handlers, which pass them to the guise, the AI or the component for shared bosses. Taps go
 * through `moveToTarget`, which keeps the selection in `lastTarget` and hands the goal to the AI;
 * the guise is drawn after the AI's tick in each frame. Requests leave through `hall`, and their
 * answers come back in the `on…` methods. A timer in `preRenderAction` calls `synPos`, which sends
 * something only in the subclass for shared cities, and only for the player on this device.
 */
import { Data } from '#data/Data';
import { NoMoreConst } from '#data/NoMoreConst';
import type { Loaded } from '#data/rows';
import { SceneType } from '#data/scenes';
import type { HeroResData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, isA, type Of, use } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PointLike } from '#platform/core/Random';
import type { Props } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { askInvited } from '#ui/common/invitations';
import type { BaseGuise } from '../BaseGuise';
import type { City } from '../cities/City';
import { type Goal, NormalAI } from '../cities/NormalAI';
import { walkSpeeds } from '../cities/walkSpeeds';
import { SceneManager } from '../SceneManager';
import { Sprite } from '../Sprite';
import { Agent } from './Agent';

/** Minimum milliseconds between two reports of the position. */
const REPORT_INTERVAL = 500;

/**
 * Object that represents a player in a city, and the figure that walks there. The figure of the player on
 * this device walks to the position of a tap.
 */
export interface CityAgent extends Props<'CityAgent'> {}
export class CityAgent extends Agent {
  declare readonly hall: Remote<'CityAgent', 'hall'>;
  declare scene: City | undefined;
  declare guise: Of<'GAgent'> | undefined;

  heroCfg: Loaded<'HeroData'> | undefined;
  heroResCfg: Partial<HeroResData> | undefined;
  runSpeedx = 1;
  runSpeedy = 1;
  /**
   * Undefined until `createModule` runs inside `super.onCreate()`, so code that runs earlier, such
   * as the first `on_avatarId`, must not use it.
   */
  ai: NormalAI = undefined!;
  /** Unit that the player has selected. */
  lastTarget: Sprite | undefined;
  /**
   * Last position passed to `synPos`. It is undefined at first, so the first full interval reports
   * even if the figure hasn't moved.
   */
  lastSynPos: { x: number; y: number; z: number; right: boolean } | undefined;
  synPosTime = 0;

  override get guiseClass(): new () => BaseGuise {
    return classes.find('GAgent') ?? super.guiseClass;
  }
  /**
   * Without a picture resource or a registered guise class, `guiseEnterScene` creates no figure
   * and goes straight to `onGuiseLoaded`. The agent then becomes valid and keeps working, but
   * nothing is displayed.
   */
  override get hasGuise(): boolean {
    return !!this.heroResCfg?.res && !!classes.find('GAgent');
  }
  get isShowTitle(): boolean {
    return !!this.heroCfg?.isShowTitle;
  }
  get isShowHalo(): boolean {
    return !!this.heroCfg?.isShowHalo;
  }
  protected get aiClass(): new () => NormalAI {
    return NormalAI;
  }

  // Life cycle

  override onCreate(): void {
    // Makes `createGuise` show the figure as soon as it is created, without waiting for its
    // pictures.
    this.needReadyShow = false;
    // Must come before `super.onCreate()`, so that the hero data and walking speeds are set when
    // `createModule` creates the AI. The agent isn't in a scene yet, so this call builds no guise.
    this.on_avatarId();
    super.onCreate();
  }

  protected override createModule(): void {
    super.createModule();
    this.ai = GameService.createGameCom(this.aiClass, this, false, true);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.heroCfg = this.heroResCfg = undefined;
    // The AI goes back to the pool last, because `super.onDestroy()` still makes the agent leave
    // its scene. After this line another agent may receive the same object.
    ObjectPool.push(this.ai);
  }

  protected override onLeftScene(): void {
    // Sent before the super call, which destroys the guise. Listeners still find `guise` and
    // `scene` set, although the scene has already removed the sprite.
    this.dispatch('onExeuntScene', { target: this });
    super.onLeftScene();
  }

  // Changed properties

  on_avatarId(): void {
    this.heroCfg = Data.getItem('HeroData', Data.getAvatarHeroId(this.avatarId));
    this.heroResCfg = this.heroCfg?.heroResCfg;
    Object.assign(this, walkSpeeds(this.heroCfg));
    // In a scene, the guise depends on the hero, so it is destroyed and built again. Passing false
    // keeps the current height, which a first entry would reset to 0.
    if (this.inScene) this.onJoinScene(this.sceneEid, false);
  }

  on_name(): void {
    this.updateName();
  }

  on_partyName(): void {
    this.guise?.updatePartyName();
  }

  on_titleId(): void {
    this.updateTitle();
  }

  on_speTitleId(): void {
    this.guise?.updateSpeTitleEffect();
  }

  on_ghLevel(): void {
    this.guise?.updateHaloEffect();
  }

  on_ghImgId(): void {
    this.guise?.updateHaloEffect();
  }

  on_fashionId(): void {
    this.guise?.changeFashion();
  }

  on_weaponId(): void {
    this.guise?.changeWeapon();
  }

  on_hpRate(old: number): void {
    this.guise?.updateHp();
    App.dispatch(Events.cityHealthChanged, { rid: this.rid, eid: this.$eid, now: this.hpRate, old });
  }

  /**
   * Only the agent of the player on this device drives the collecting AI, and it needs the
   * selected NPC for that. For other players, the start of mining only changes the pose.
   */
  on_isMining(): void {
    if (this.hold) {
      if (!this.isMining) this.ai.stopCollection();
      else if (isA(this.lastTarget, 'Npc')) this.ai.startCollection(this.lastTarget);
    }
    if (this.isMining) this.playAction('C_idle');
  }

  on_fighting(): void {
    if (this.fighting) this.playAction('C_idle');
  }

  on_isDead(): void {
    this.#crossBoss?.on_isDead(this.isDead);
    if (this.isDead) this.hide();
    else this.show();
  }

  on_reliveTime(): void {
    this.#crossBoss?.on_reliveTime(this.reliveTime);
  }

  on_punishTime(): void {
    this.#crossBoss?.on_punishTime(this.punishTime);
  }

  /**
   * Component for the bosses that several servers share. Only defined for the player on this device, and only
   * in the city of these bosses.
   */
  get #crossBoss() {
    return this.hold && this.scene?.sceneType === SceneType.CROSS_BOSS_CITY ? use('CrossBossCon') : undefined;
  }

  // Movement

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    this.synPosTime += dt;
    if (this.synPosTime < REPORT_INTERVAL) return;
    // Subtracting the interval instead of resetting to 0 keeps the surplus. With frames of 16 ms,
    // the 32nd frame reaches 512, and the remaining 12 ms count towards the next report.
    this.synPosTime -= REPORT_INTERVAL;
    const { x, y, z, right, lastSynPos: last } = this;
    if (last && last.x === x && last.y === y && last.z === z && last.right === right) return;
    this.lastSynPos = { x, y, z, right };
    this.synPos(x, y, z, right);
  }

  protected override renderAction(dt: number): void {
    // A paused scene stops the AI, but the guise is still rendered.
    if (this.scene && !this.scene.isPause) this.ai.tick(dt);
    super.renderAction(dt);
  }

  /** Reports the position to the server. Does nothing in cities that only one player sees. */
  synPos(_x: number, _y: number, _z: number, _right: boolean): void {}

  /** Called when the figure starts to walk. This cancels collecting. */
  move(_x: number, _y: number, _z: number, _right: boolean): void {
    if (this.isMining) this.cancelNpc();
  }

  /** Called when the server reports that another player has started to walk. */
  onMove(_x: number, _y: number, _z: number, _right: boolean): void {}

  /** Called when the figure has stopped. */
  stopMove(target: Goal | undefined): void {
    App.dispatch(Events.walkEnded, { target });
  }

  override onAdjustPos(x: number, y: number): PointLike {
    const { scene, tempPoint } = this;
    if (scene) {
      // Clamps x to the locked part of the map and y to the road. With `lockLeft` 100 and
      // `lockRight` 900, an x of 1000 becomes 900 and an x of 50 becomes 100.
      tempPoint.set(
        Math.max(Math.min(x, scene.lockRight), scene.lockLeft),
        Math.min(Math.max(y, scene.roadTop), scene.roadFloor),
      );
    } else tempPoint.set(x, y);
    return tempPoint;
  }

  // Actions of the player

  moveToTarget(target: Goal | undefined): void {
    if (!target) return;
    if (target instanceof Sprite) {
      // A second tap on the selected target is normally ignored. The exception is a collection NPC
      // while the AI isn't collecting, so that the player can start again.
      const again = isA(target, 'Npc') && target.isCollectionNpc && !this.ai.isCollection;
      if (target === this.lastTarget && !again) return;
      // The old target must be deselected before `lastTarget` is replaced, otherwise it would stay
      // marked as selected.
      this.clearLastTarget();
      this.lastTarget = target;
      target.selected = true;
    } else {
      // A selected player stays selected while the figure walks to a place.
      if (!(this.lastTarget instanceof CityAgent)) this.clearLastTarget();
      // The result is the shared `tempPoint`, so its values are copied into the goal. This changes
      // the caller's object.
      const { x, y } = this.onAdjustPos(target.x, target.y);
      target.x = x;
      target.y = y;
    }
    this.ai.moveToTarget(target);
  }

  clearLastTarget(): void {
    const { lastTarget } = this;
    this.lastTarget = undefined;
    if (lastTarget) lastTarget.selected = false;
  }

  /** Sends a request to fight an NPC or to collect from it. Returns false if this isn't possible. */
  doNpc(eid: number, showMessage = true): boolean {
    const npc = this.scene?.getNpcByEid(eid);
    if (!npc) return false;
    const refusal = this.#refusalOf(npc);
    if (refusal && showMessage) Prompt.msgId(refusal, npc.npcId);
    if (!refusal) this.hall.doNpc(eid);
    return !refusal;
  }

  /**
   * The checks run in order, and the first one that fails determines the message.
   */
  #refusalOf(npc: Of<'Npc'>): string {
    if (npc.isBattleNpc && !npc.battleId) return 'battle_npc_lost_local';
    if (!npc.isCollectionNpc && !npc.canBeAttack) return 'battle_npc_cant_be_attack';
    // Both values are server time in seconds. With a `punishTime` of 1000, the player is refused
    // at 990 and allowed from 1000 on.
    if (this.punishTime - serverSeconds() > 0) return 'cross_boss_punish_time';
    const guild = isA(this.scene, 'PartyCity') ? this.scene : undefined;
    // Limits apply only in a guild's city. An NPC that can be both collected from and attacked is
    // refused as soon as either limit is reached.
    const isDone =
      guild && ((npc.isCollectionNpc && !guild.checkCanPick()) || (npc.canBeAttack && !guild.checkCanKill()));
    return isDone ? 'task_has_done' : '';
  }

  cancelNpc(): void {
    if (this.hold) this.hall.cancelNpc();
  }

  quit(): void {
    this.hall.quit();
    this.checkConnection();
  }

  challengeDesk(position: number): void {
    const city = SceneManager.in.city;
    if (!isA(city, 'BubblePointCity')) return;
    const desk = city.getDeskInfo(position);
    if (!desk) return;
    // A free desk needs no checks. For an occupied one, the opponent must be in the city and not
    // fighting, and the cooldown must be over: a `cd` of 500 refuses at 499 and passes at 500.
    if (desk.info) {
      const seated = city.getAgentByRid(desk.info.rid) as CityAgent | undefined;
      let refusal = '';
      if (!seated) refusal = 'battle_target_miss';
      else if (seated.fighting) refusal = 'battle_target_in_fighting';
      else if (serverSeconds() < desk.cd) refusal = 'bubble_point_in_colddown';
      if (refusal) {
        Prompt.msgId(refusal);
        return;
      }
    }
    this.hall.challengeDesk(position);
  }

  // Answers of the server, and requests of other players

  onDoNpc(code: number): void {
    tellRefusal(code);
    // Cleared whether the request succeeded or not. Otherwise `moveToTarget` would ignore the next
    // tap on the same target.
    this.clearLastTarget();
  }

  onDoAgent(code: number): void {
    tellRefusal(code);
    // A code of 0 means success.
    if (!code && isA(this.scene, 'BubblePointCity')) Prompt.msgId('bubble_point_send_request_success');
    this.clearLastTarget();
  }

  onChallengeDesk(code: number): void {
    tellRefusal(code);
  }

  onBeReqQc(rid: number, name: string, _level: number, ability: number): void {
    // With this flag set, the request is dropped without a question, and no answer is sent.
    if (NoMoreConst.bubblePointQc) return;
    const question = Msg.getPHE('bubble_point_be_qc', ability, playerText(name));
    askInvited(question, { accept: () => this.acceptQC(rid), decline: () => this.rejectQC(rid) });
  }

  acceptQC(rid: number): void {
    this.hall.acceptQC(rid);
  }

  rejectQC(rid: number): void {
    this.hall.rejectQC(rid);
  }

  onAcceptQC(_rid: number, code: number): void {
    tellRefusal(code);
  }

  onBeRejectQC(_rid: number, name: string): void {
    Prompt.msgId('bubble_point_reject_msg', playerText(name));
  }

  /** Calls that the server sends to all agents. They have no effect in cities. */
  pause(): void {}
  rroomEnd(): void {}

  // Displayed figure

  playAction(action: string): void {
    this.guise?.playAction(action, this.direction, true);
  }

  updateName(): void {
    this.guise?.updateName();
  }

  updateTitle(): void {
    this.guise?.updateTitleEffect();
  }

  protected override onSelectedChange(): void {
    this.guise?.onSelectedChange();
  }

  /**
   * Also runs when the guise is rebuilt in the same scene, so a change of avatar makes the agent
   * forget its target.
   */
  override destroyGuise(): void {
    this.lastTarget = undefined;
    super.destroyGuise();
  }
}

/** Agent for cities that only the player on this device sees. */
export class LCityAgent extends CityAgent {}

/** Agent for cities that several players share. */
export class RCityAgent extends CityAgent {
  /**
   * Every agent runs the report timer, but only the one of the player on this device sends.
   * Coordinates are rounded here, while `lastSynPos` keeps the exact ones, so a move of less than
   * a pixel also counts as a change.
   */
  override synPos(x: number, y: number, z: number, right: boolean): void {
    if (this.hold) this.hall.synPos(Math.round(x), Math.round(y), Math.round(z), right);
  }

  override move(x: number, y: number, z: number, right: boolean): void {
    if (this.hold) this.hall.move(Math.round(x), Math.round(y), Math.round(z), right);
  }

  override onMove(x: number, y: number, z: number, right: boolean): void {
    // The player's own figure already walks locally, so the server's report is ignored for it. For
    // others the goal goes directly to the AI, without clamping or any change to the selection.
    if (!this.hold) this.ai.moveToTarget({ x, y, z, right, isSvrSyn: true });
  }
}

/** Agent for the troubled battleground. */
export class TroBatGroAgent extends RCityAgent {}

classes.register('CityAgent', CityAgent);
classes.register('LCityAgent', LCityAgent);
classes.register('RCityAgent', RCityAgent);
classes.register('TroBatGroAgent', TroBatGroAgent);
