/*
 * Extends the hero with a timed change of body, AI and skills, and keeps the scene, the player's
 * agent and the interface informed about the avatar. `synTrans` checks the conditions and leads,
 * directly or through the server, to `onTransBegin`. The new body may have to load first, and
 * `isValid` stays false until `receiveTransBegin`. `preRenderAction` counts `transTime` down and
 * then calls `onTransEnd`, which takes the same route back to the normal body. `isTrans` tells the
 * other methods which of the two bodies applies.
 */
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { Control, State } from '#data/unitStates';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { Player } from '#player/Player';
import type { BaseGuise } from '#scene/BaseGuise';
import { PlotEvent } from '#scene/constants';
import type { BuffInfo } from '../BuffInfo';
import { Trigger } from '../buffDamage';
import { guiseOf } from '../common';
import { maskedRow, plain } from '../masked';
import { AddType } from '../Skill';
import { Hero } from './Hero';

/** ID of the avatar's ultimate skill. */
const ULTIMATE = 1064031;
/** Milliseconds between two attempts to transform automatically. */
const CHECK_INTERVAL = 1000;
/** Events that are raised if the avatar's health is below the fraction `share` of the maximum after a hit. */
const WOUNDS = [
  { share: 0.6, event: Trigger.WOUNDED },
  { share: 0.3, event: Trigger.NEAR_DEATH },
];

/** Main figure of a player. It can transform into a war spirit for some time. */
export interface Avatar extends Omit<Props<'Avatar'>, keyof Hero> {}
export class Avatar extends Hero {
  /**
   * `declare` only narrows the type. A real field would overwrite the value that the base class
   * has set.
   */
  declare readonly hall: Remote<'Avatar', 'hall'>;

  /**
   * Methods of this class change it through `#setTrans`, which keeps the player's copy equal.
   */
  isTrans = false;
  /**
   * Milliseconds until the next transformation is possible. It already runs during a
   * transformation.
   */
  transCd = 0;
  /**
   * Milliseconds that remain of the current transformation.
   */
  transTime = 0;
  /**
   * Milliseconds until `checkAutoTransSkill` may try again.
   */
  checkTransCd = 0;
  avatarCfg: Loaded<'AvatarData'> | undefined;

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GAvatar');
  }

  override get aoyiSkillId(): number {
    return ULTIMATE;
  }

  override get hasAoyiSkill(): boolean {
    return this.skill.getSkillLevel(ULTIMATE) > 0;
  }

  /**
   * Returns the cooldown reduction of a skill. A transformed avatar has different skills and a different
   * reduction.
   */
  override getCdRatio(skillId: number): number {
    if (!this.isTrans) return super.getCdRatio(skillId);
    const { skillList } = Data.getItem('HeroData', Data.getTransHeroId(this.transId)) ?? {};
    // Only skills of the war spirit's hero get the reduction `cdTrans`. Other skills get 0, not
    // their normal reduction.
    return skillList?.includes(skillId) ? this.props.gv('cdTrans') : 0;
  }

  on_avatarId(): void {
    this.avatarCfg = Data.getItem('AvatarData', this.avatarId);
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

  updateVipTitle(): void {
    this.guise?.updateVipEffect();
  }

  // Scene

  override onCreate(): void {
    super.onCreate();
    this.on_avatarId();
  }

  override onDestroy(): void {
    if (this.hold) App.dispatch(Events.avatarLeft, { eid: this.$eid });
    this.avatarCfg = undefined;
    super.onDestroy();
  }

  protected override onEnterScene(): void {
    super.onEnterScene();
    const agent = this.scene?.getAgentByRid(this.prid);
    if (agent) {
      agent.avatareid = this.$eid;
      agent.avatarId = this.avatarId;
    }
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.onAddAvatar(this);
    if (this.hold) App.dispatch(Events.avatarEntered, { eid: this.$eid });
  }

  protected override onLeaveScene(): void {
    super.onLeaveScene();
    const agent = this.scene?.getAgentByRid(this.prid);
    if (agent) {
      // Must be copied before the next line clears it.
      agent.lastAvatareid = agent.avatareid;
      agent.avatareid = 0;
      agent.avatarId = 0;
    }
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.scene?.onRemoveAvatar(this);
  }

  override onEnterEnd(): void {
    super.onEnterEnd();
    this.#tellPlot(PlotEvent.AVATAR_ENTERED);
  }

  override onLandIdleEnd(): void {
    super.onLandIdleEnd();
    this.#tellPlot(PlotEvent.AVATAR_LANDED);
  }

  #tellPlot(event: string): void {
    if (this.hold && isA(this.scene, 'PlotRoom')) App.dispatch(Events.plotEventRaised, { event });
  }

  // Fight

  /**
   * Stores a skill that the AI uses next. Does nothing during the skill's cooldown, because the avatar would
   * otherwise wait for the end of the cooldown.
   */
  override receiveUseSkill(skillId: number): void {
    // A refused request is dropped, and a skill that was stored earlier stays stored.
    if (!this.skill.getCD(skillId)) this.skill.nextSkillId = skillId;
  }

  override afterBuffEffect(info: BuffInfo, flags: number, delta: number, sourceEid: number): void {
    super.afterBuffEffect(info, flags, delta, sourceEid);
    // The shares must descend, because the loop stops at the first one that isn't reached. With a
    // maximum of 1000, health of 500 raises only `WOUNDED`, and 200 raises both events. Health is
    // read again in each pass, since a triggered buff may change it or kill the avatar. Nothing
    // records that an event was raised, so the next effect raises it again while health is still
    // low.
    for (const { share, event } of WOUNDS) {
      if (this.isDead || this.props.gv('hp') >= share * this.props.gv('maxHp')) return;
      this.buff.dealTriggerBuff(event, info);
    }
  }

  override onDeadEnd(): void {
    const { scene } = this;
    super.onDeadEnd();
    // `Hero.onDeadEnd` has either revived the avatar or destroyed its body. The spirit leaves only
    // in the second case, and `onRelive` brings it back under the same condition.
    if (!this.#standsUpAgain) scene?.getPlayerSpirit(this.prid)?.avatarDie();
  }

  /** Revives the avatar. The player's spirit disappeared when the avatar died, so the spirit enters again. */
  override onRelive(): void {
    super.onRelive();
    const spirit = this.#standsUpAgain ? undefined : this.scene?.getPlayerSpirit(this.prid);
    spirit?.onJoinScene(spirit.sceneEid, false);
  }

  /** Whether a dead avatar is revived immediately. */
  get #standsUpAgain(): boolean {
    return isA(this.scene, 'MainRoom') && !this.scene.isBoss;
  }

  // Transformation

  get #warSpirit(): Loaded<'WarSpirit'> | undefined {
    return Data.getItem('WarSpirit', this.transId);
  }

  /**
   * `soulCd` counts in seconds: 10,000 ms with `soulCd` 2 gives 8000, and 1000 ms with `soulCd` 11
   * gives 0 instead of a negative time. An unknown ID also gives 0.
   */
  #fullTransCd(transId: number): number {
    const cd = Data.getItem('WarSpirit', transId)?.cd ?? 0;
    return Math.max(0, cd - 1000 * this.props.gv('soulCd'));
  }

  override initSkillInfo(): void {
    super.initSkillInfo();
    if (this.scene?.isReady) this.initTransCD();
  }

  /**
   * Starts the shorter or longer first wait, `beginCd`, instead of the full cooldown. `soulCd` has
   * no effect on it, and a row without `beginCd` makes the transformation available at once.
   */
  initTransCD(): void {
    if (!this.transId) return;
    this.transCd = this.#warSpirit?.beginCd ?? 0;
    this.#tell(Events.transformWaitChanged);
  }

  #tell(
    code: typeof Events.transformWaitChanged | typeof Events.transformKindChanged | typeof Events.transformed,
  ): void {
    if (this.hold) App.dispatch(code, { rid: this.prid, eid: this.$eid });
  }

  /**
   * Called when the player has selected a different war spirit. The same percentage of the cooldown remains.
   */
  on_transId(previous: number): void {
    if (this.isTrans) {
      // Ends the current transformation, because the skills of the other war spirit don't match the avatar's
      // body.
      const next = this.transId;
      // `onTransEnd` finds the row of the war spirit through `transId` and removes `BATI` only if
      // that row's hero has it. With the new ID it could leave the state of the old war spirit in
      // place.
      this.transId = previous;
      this.onTransEnd();
      this.transId = next;
    }
    if (this.transId && previous) {
      const full = this.#fullTransCd(previous);
      // With 2000 of 8000 ms left and a new full cooldown of 12,000, the result is 3000. If the
      // old full cooldown is 0, the division is skipped and the avatar can transform immediately.
      this.transCd = full ? (this.transCd / full) * this.#fullTransCd(this.transId) : 0;
    } else if (this.transId) this.initTransCD();
    this.#tell(Events.transformKindChanged);
  }

  override onReqBoss(isBossFight: boolean, isStageBoss: boolean): void {
    super.onReqBoss(isBossFight, isStageBoss);
    if (isStageBoss && !this.isDead) this.initTransCD();
  }

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    // A pause stops all three timers below.
    if (!this.scene || this.scene.isPause) return;
    if (this.isTrans) {
      this.transTime = Math.max(0, this.transTime - dt);
      // A dead avatar keeps its body, because a new body would interrupt the death animation. `onDeadEnd`
      // must be called at the end of this animation.
      if (!this.transTime && !this.isDead) this.onTransEnd();
    }
    // This isn't an alternative to the block above. With a cooldown of 10,000 ms and a duration of
    // 2000, about 8000 remain when the transformation ends.
    if (this.transCd > 0) {
      this.transCd = Math.max(0, this.transCd - dt);
      // True only in the tick in which the cooldown reaches 0, so the events are raised once per
      // cooldown.
      if (!this.transCd && this.hold) {
        this.#tell(Events.transformWaitChanged);
        App.dispatch(Events.plotEventRaised, { event: PlotEvent.TRANSFORM_READY });
      }
    }
    this.checkTransCd = Math.max(0, this.checkTransCd - dt);
    this.checkAutoTransSkill();
  }

  checkAutoTransSkill(): void {
    if (this.checkTransCd > 0 || !this.transId || !this.mayUseByItself()) return;
    // Runs in every tick, so refusals must stay silent. The interval starts only after a
    // successful call. It matters in an `FRoom`, where `isTrans` doesn't change until the
    // transformation really begins, and a request would otherwise go out in each tick.
    if (this.synTrans(false)) this.checkTransCd = CHECK_INTERVAL;
  }

  /**
   * The first condition that fails decides the message. An avatar that hasn't entered, or whose
   * war spirit has no row, is refused without one.
   */
  canTrans(showMsg = true): boolean {
    const refuse = (message: string): false => {
      if (showMsg) Prompt.msgId(message);
      return false;
    };
    if (!this.isEntend) return false;
    if (this.isDead) return refuse('battle_you_die');
    if (this.isTrans) return refuse('battle_in_trans');
    if (!this.transId) return refuse('battle_no_trans');
    if (!this.#warSpirit) return false;
    return this.transCd > 0 ? refuse('battle_trans_in_cd') : true;
  }

  /**
   * Returns true if the conditions are met. In an `FRoom` this doesn't mean that the
   * transformation has begun: the avatar only asks the server, and only on the client that
   * controls it.
   */
  synTrans(showMsg = true): boolean {
    if (!this.scene || !this.canTrans(showMsg)) return false;
    if (!isA(this.scene, 'FRoom')) this.receiveTrans();
    else if (this.hold || this.robatIsOwnerPlayer) this.hall.synTrans();
    return true;
  }

  receiveTrans(): void {
    this.onTransBegin();
  }

  #setTrans(isTrans: boolean): void {
    const player = this.hold ? Player.in : undefined;
    if (player) player.isTrans = isTrans;
    this.isTrans = isTrans;
  }

  onTransBegin(): void {
    const warSpirit = this.#warSpirit;
    // A repeated call must not restart the cooldown or add the state and the buffs twice.
    if (this.isTrans || this.isDead) return;
    this.#setTrans(true);
    // Stays false until `receiveTransBegin`, which may come much later if the body has to load.
    this.isValid = false;
    this.transCd = this.#fullTransCd(this.transId);
    // A missing duration or a duration of 0 counts as 100 ms. `soulTime` is in seconds: 2000 ms
    // with `soulTime` 3 gives 5000.
    this.transTime = (warSpirit?.continuedTime || 100) + 1000 * this.props.gv('soulTime');
    this.#standStill();
    const hero = maskedRow('HeroData', warSpirit?.heroId ?? 0);
    // `onTransEnd` removes this state under the same condition, so both places must change
    // together.
    if (hero?.bati) this.addState(Control.BATI);
    const isChanging = this.guise?.transBody(true);
    if (plain(hero?.ai)) this.ai.changeAI(plain(hero?.ai));
    this.skill.applySelfBuffList(AddType.TRANSFORMED);
    this.#awaitBody(isChanging, this.onTransBeginLoaded);
    this.#tell(Events.transformWaitChanged);
    this.#tell(Events.transformed);
  }

  onTransEnd(): void {
    if (!this.isTrans) return;
    // The transformation can end before its body has loaded. The old handler would then react to
    // the loading of the normal body and report a beginning instead of an end.
    this.#dropWaits();
    this.#setTrans(false);
    this.isValid = false;
    this.transTime = 0;
    this.#standStill();
    if (maskedRow('HeroData', this.#warSpirit?.heroId ?? 0)?.bati) this.removeState(Control.BATI);
    const isChanging = this.guise?.transBody(false);
    this.ai.changeAI(plain(this.special?.ai));
    this.#awaitBody(isChanging, this.onTransEndLoaded);
    // Removes the buffs that `onTransBegin` applied with the same `AddType`.
    this.skill.clearBuffs(AddType.TRANSFORMED);
  }

  #standStill(): void {
    this.guise?.endAction();
    this.resetFlyHeight();
    this.resetMoveInfoData();
  }

  /** Calls `then` when the new body has loaded. If the body doesn't change, calls `then` immediately. */
  #awaitBody(isChanging: boolean | undefined, then: () => void): void {
    if (isChanging && this.guise) {
      FrameEventCenter.addEventHandler(this.guise, FrameEvent.RES_COMPLETE, then, this);
    } else then.call(this);
  }

  #dropWaits(): void {
    if (!this.guise) return;
    // Both directions wait for the same event, so both handlers are removed, whichever was
    // registered.
    for (const wait of [this.onTransBeginLoaded, this.onTransEndLoaded]) {
      FrameEventCenter.removeEventHandler(this.guise, FrameEvent.RES_COMPLETE, wait, this);
    }
  }

  onTransBeginLoaded(): void {
    this.#dropWaits();
    // With a lockstep agent, the change is only sent here, and `isValid` stays false for now.
    // Without one, it is completed immediately.
    const agent = this.lockStepAgent();
    if (agent) agent.sendTransBegin(this.$eid);
    else this.receiveTransBegin();
  }

  onTransEndLoaded(): void {
    this.#dropWaits();
    const agent = this.lockStepAgent();
    if (agent) agent.sendTransEnd(this.$eid);
    else this.receiveTransEnd();
  }

  receiveTransBegin(): void {
    this.isValid = true;
    // The entry animation is optional. Both branches finish in `onTransEnterEnd`, which makes the
    // avatar idle.
    if (this.guise?.hasActionByName('C_entry')) {
      this.setRoleState(State.TRANS_ENTER, this.onTransEnterEnd, this);
    } else this.onTransEnterEnd();
  }

  onTransEnterEnd(): void {
    this.resetMoveInfoData();
    this.idle();
  }

  receiveTransEnd(): void {
    this.isValid = true;
    this.idle();
  }

  override reset(isEntering: boolean): void {
    this.#forgetTrans();
    super.reset(isEntering);
  }

  override destroyGuise(): void {
    // Must come before `super.destroyGuise()`, because the handlers can only be removed while
    // `guise` exists.
    this.#dropWaits();
    this.#forgetTrans();
    super.destroyGuise();
  }

  /**
   * Clears the flag and the timers without the steps of `onTransEnd`: no change of body, AI or
   * buffs happens here. `transCd` is kept, so a reset doesn't shorten the cooldown.
   */
  #forgetTrans(): void {
    if (this.isTrans) this.#setTrans(false);
    this.transTime = this.checkTransCd = 0;
  }
}

classes.register('com.Avatar', Avatar);
