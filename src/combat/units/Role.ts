import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import type { HeroResData } from '#data/tables';
import { Control, State } from '#data/unitStates';
import { addParts } from '#platform/core/addParts';
import { classes, isA } from '#platform/core/classes';
import { callLater } from '#platform/core/frame';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Calls, Props as Replicated } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { Player } from '#player/Player';
import { Props } from '#player/Props';
import type { BaseGuise } from '#scene/BaseGuise';
import { walkSpeeds } from '#scene/cities/walkSpeeds';
import { Leave } from '#scene/constants';
import { ownRid } from '#scene/ownRid';
import type { Room } from '#scene/Room';
import { Sprite } from '#scene/Sprite';
import { Action } from '../Action';
import { Buff } from '../Buff';
import { guiseOf, stopBattleSounds } from '../common';
import type { UnitGuise } from '../guises/UnitGuise';
import type { MoveInfo } from '../MoveInfo';
import { type MaskedNumber, maskedRow, plain } from '../masked';
import { type Grant, Skill } from '../Skill';
import { type Attributes, attributes } from './roleAttributes';
import { type Movement, movement } from './roleMovement';
import { REPORT_INTERVAL, type Reports, reports } from './roleReports';
import { type Skills, skills } from './roleSkills';
import { type States, states } from './roleStates';
import { type Wounds, wounds } from './roleWounds';

interface MaskedProp {
  name: string;
  value: MaskedNumber;
}

const FADE_OUT_TIME = 1000;

/** Names of the methods that only send a request with the same name. */
const FORWARDED = [
  'synPos',
  'synMove',
  'synJump',
  'synJumpDown',
  'synRigid',
  'synAddBuff',
  'synUseSkillJoy',
] as const;
type Forwarders = { -readonly [K in (typeof FORWARDED)[number]]: Calls<'Role', 'hall'>[K] };

export interface Role
  extends Replicated<'Role'>,
    Forwarders,
    Attributes,
    Reports,
    Skills,
    States,
    Movement,
    Wounds {}

/**
 * Base class of units in fights, including companions. Most of its methods are in separate files by subject,
 * such as roleStates.ts and roleSkills.ts. They are added at the end of this file.
 */
export class Role extends Sprite {
  declare readonly hall: Remote<'Role', 'hall'>;
  declare scene: Room | undefined;
  declare guise: UnitGuise | undefined;
  declare props: Props;
  buff!: Buff;
  skill!: Skill;
  action!: Action;

  isDead = false;
  state: number = State.NONE;
  states = new Map<number, { state: number; count: number }>();
  /** Whether the unit has finished entering the scene and takes part in the fight. */
  isEntend = false;
  /** Number of hits since the unit last got up or received `batiBuff`. */
  hurtNum = 0;
  _exeuntTime = 0;
  _randomActionTime = 0;
  _curMoveInfo: MoveInfo | undefined;

  heroCfg: Loaded<'HeroData'> | undefined;
  heroResCfg: Partial<HeroResData> | undefined;
  /** Horizontal speed in pixels per step. */
  runSpeedx = 1;
  runSpeedy = 1;

  /**
   * Whether the server has sent the unit's attributes. They then replace the attributes that the client
   * calculates.
   */
  useSvrProps = false;
  svrProps: MaskedProp[] = [];
  nowProps: MaskedProp[] = [];
  svrSkillData: { id: number; level?: number }[] = [];
  svrSkillList: Grant[] = [];
  svrBuffList: Grant[] = [];
  /** Power of the unit, calculated from the attributes that the server has sent. */
  serverAbility = 0;

  /** Health that the unit has lost since it last received `batihpBuff`. */
  hurtTotalHp = 0;
  checkAoyiCd = 0;
  _chargeTime = 0;
  _syncAttackTime = REPORT_INTERVAL;
  _syncBeAttackTime = REPORT_INTERVAL;
  /** Damage to other units that wasn't reported yet, by entity ID. */
  totalAttacks = new Map<number, number>();
  totalBeAttacks = new Map<number, number>();

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GUnit');
  }
  override get hasGuise(): boolean {
    return !!this.heroResCfg?.res;
  }
  /** Unused in this project, but kept for extensions. */
  get bust(): string {
    return this.heroResCfg?.bust ?? '';
  }
  get header(): string {
    return this.heroResCfg?.header ?? '';
  }
  override get enterType(): number {
    return this.heroResCfg?.enter?.type ?? 0;
  }
  get appearSound(): string {
    return this.heroCfg?.appearSound ?? '';
  }
  /** Unused in this project, but kept for extensions. */
  get rarity(): number {
    return this.heroCfg?.rarity ?? 0;
  }
  get isShowTitle(): boolean {
    return !!this.heroCfg?.isShowTitle;
  }
  get isShowHalo(): boolean {
    return !!this.heroCfg?.isShowHalo;
  }

  get hasAoyiSkill(): boolean {
    return false;
  }
  get aoyiSkillId(): number {
    return this.heroCfg?.aoyiSkillId ?? 0;
  }
  get canMove(): boolean {
    return true;
  }
  /** Unused in this project, but kept for extensions. */
  get isControl(): boolean {
    return true;
  }
  get level(): number {
    return this.props.gv('level');
  }
  set level(level: number) {
    this.props.setPropValue('level', level);
  }
  /** Unused in this project, but kept for extensions. */
  get ability(): number {
    return this.props.gv('ability');
  }
  get special() {
    return maskedRow('HeroData', this.heroId);
  }

  override onCreate(): void {
    this.on_heroId(0);
    super.onCreate();
    this.initProps(true);
    this.state = State.STOP;
  }

  protected override createModule(): void {
    super.createModule();
    this.props = GameService.createGameCom(Props, this, false, true);
    this.buff = GameService.createGameCom(Buff, this, false, true);
    this.skill = GameService.createGameCom(Skill, this, false, true);
    this.action = GameService.createGameCom(Action, this, false, true);
  }

  on_heroId(_old: number): void {
    this.heroCfg = Data.getItem('HeroData', this.heroId);
    this.heroResCfg = this.heroCfg?.heroResCfg;
    const { moveSpeedX, moveSpeedY } = this.special ?? {};
    Object.assign(this, walkSpeeds({ moveSpeedX: plain(moveSpeedX), moveSpeedY: plain(moveSpeedY) }));
    if (this.inScene) this.onJoinScene(this.sceneEid, false);
  }

  on_hp(_old: number): void {
    this.hp = Math.max(0, this.hp);
    this.props.setPropValue('hp', this.hp);
    if (!this.isDead) this.checkDead();
    this.guise?.updateHp();
  }

  override reset(isEntering: boolean): void {
    super.reset(isEntering);
    this.isDead = false;
    this._chargeTime = this._randomActionTime = this._exeuntTime = 0;
    this.skill.reset();
    this.action.reset();
    this.states.clear();
    this.state = State.NONE;
    this.clearHurtNum();
    this.checkAoyiCd = 0;
    this.resetMoveInfoData();
  }

  override onDestroy(): void {
    stopBattleSounds(this.hashCode);
    super.onDestroy();
    for (const com of [this.props, this.buff, this.skill, this.action]) ObjectPool.push(com);
    for (const map of [this.states, this.totalAttacks, this.totalBeAttacks]) map.clear();
    this.svrProps = this.nowProps = [];
    this.heroCfg = this.heroResCfg = undefined;
  }

  override onJoinScene(sceneEid: number, isFirst: boolean): boolean {
    if (sceneEid !== this.sceneEid) return false;
    this.destroyGuise();
    this.initProps(true);
    this.guiseEnterScene(isFirst);
    if (this.special?.bati) this.addState(Control.BATI);
    return true;
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.initSkillInfo();
  }

  initSkillInfo(): void {
    if (!this.scene?.isReady) return;
    this.skill.initSkillCD();
    this.applySkillCd();
  }

  /**
   * Stores the remaining cooldown of a companion's ultimate skill. The player's next companion continues this
   * cooldown.
   */
  saveSkillCd(): void {}
  applySkillCd(): void {}

  protected override onLeaveScene(): void {
    super.onLeaveScene();
    this.saveSkillCd();
  }

  protected override onLeftScene(): void {
    if (this.hold) Player.in?.delHero(this);
    this.dispatch('onExeuntScene', { target: this });
    super.onLeftScene();
    this.skill.clearBuffs();
    this.reset(false);
  }

  /** Removes the unit. A dying unit finishes its death first, unless the reason is `NOW`. */
  override clientLeaveScene(reason: number): void {
    if (!this.guise || reason === Leave.NOW) this.leaveScene();
    else if (this.isDead) {
      if (!this.isFly && !this.isOnLand) this.dead();
    } else if (reason === Leave.EXIT) this.exeunt();
    else if (reason === Leave.FADE_OUT) this.disappear();
    else this.leaveScene();
  }

  disappear(): void {
    if (!this.guise) {
      this.onExeuntEnd();
      return;
    }
    this.guise.disappear();
    this._exeuntTime = FADE_OUT_TIME;
  }

  isLeftSide(): boolean {
    return this.scene?.isOnLeft(this) ?? this.hold;
  }

  protected override createGuise(): void {
    super.createGuise();
    this.updateBox();
  }

  /** In rooms where the server controls each step, the server also decides when the unit is ready. */
  override onGuiseLoaded(): void {
    const agent = this.lockStepAgent();
    if (agent) {
      this.removeGuiseListener();
      agent.sendGuiseReady(this.$eid);
    } else this.reciveGuiseReady();
  }

  protected lockStepAgent() {
    const { scene } = this;
    if (!isA(scene, 'FRoom')) return undefined;
    const agent = scene.getAgentByRid(ownRid());
    return isA(agent, 'FRoomAgent') ? agent : undefined;
  }

  protected override onGuiseReady(): void {
    super.onGuiseReady();
    this.action.onGuiseReady();
  }

  override destroyGuise(): void {
    this.isEntend = false;
    this._chargeTime = this._randomActionTime = this._exeuntTime = this.checkAoyiCd = 0;
    this.scene?.interruptSkillBullet(this.$eid);
    this.leaveFight();
    this.clearHurtNum();
    this.states.clear();
    this.endAction();
    super.destroyGuise();
  }

  /** Destroys the guise later, because the guise may be calling this method itself. */
  protected override endGuise(guise: BaseGuise): void {
    callLater(guise.destroy, guise);
  }

  // The following two methods are unused in this project, but kept for extensions.

  getTotalFrameByActionName(action: string): number {
    return this.guise?.getTotalFrameByActionName(action) ?? 0;
  }

  getRefPoint(name: string): { x: number; y: number } {
    return this.guise?.getRefPoint(name) ?? { x: 0, y: 0 };
  }

  updateTitle(): void {
    this.guise?.updateTitleEffect();
  }

  /** Also moves the hit box to the new position. */
  override onLocation(x: number, y: number, z: number, right: boolean): void {
    super.onLocation(x, y, z, right);
    this.updateBox();
  }

  override resetFlyHeight(): void {
    if (!this.isFly) return;
    super.resetFlyHeight();
    this.updateBox();
  }

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    if (this._chargeTime > 0) this.rush(dt);
    if (this._exeuntTime > 0) {
      this._exeuntTime -= dt;
      if (this._exeuntTime <= 0) this.onExeuntEnd();
    }
    if (this._randomActionTime > 0) {
      this._randomActionTime -= dt;
      if (this._randomActionTime <= 0) this.onRandomActionEnd();
    }
    if (this.scene && !this.scene.isPause) {
      this.skill.onEnterFrame(dt);
      this.buff.onEnterFrame(dt);
      this.checkAoyiCd = Math.max(0, this.checkAoyiCd - dt);
      if (!this.checkAoyiCd && this.hasAoyiSkill) this.checkAutoAoyiSkill();
      this.dieIfKilled();
    }
    if (!this.hold && !this.robatIsOwnerPlayer) return;
    this._syncAttackTime -= dt;
    this._syncBeAttackTime -= dt;
    if (this._syncAttackTime <= 0) this.syncAttack();
    if (this._syncBeAttackTime <= 0) this.syncBeAttack();
  }

  /** Whether the AI can make a decision in this step. */
  protected get canThink(): boolean {
    const { scene } = this;
    const isOn = this.isValid && !!scene?.isSceneOpen && !scene.isPause && !scene.inMoveCamera;
    return isOn && !this.isFrozen && !this.isLock;
  }

  /** Reports to the server that the unit has used a skill. Only some kinds of units do this. */
  synUseSkill(_time: number, _skillId: number): void {}
}

for (const name of FORWARDED) {
  Role.prototype[name] = function (this: Role, ...values: any[]) {
    (this.hall[name] as (...values: unknown[]) => void)(...values);
  };
}

addParts(Role, attributes, reports, skills, states, movement, wounds);

classes.register('com.Role', Role);
