import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import type { HeroResData } from '#data/tables';
import { App } from '#platform/core/App';
import { classes, isA, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { callLater } from '#platform/core/frame';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Calls, Props as Replicated } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { Tween } from '#platform/engine/tween/Tween';
import { Props } from '#player/Props';
import type { BaseGuise } from '#scene/BaseGuise';
import { ownRid } from '#scene/ownRid';
import * as Events from '../../framework/events';
import { Action } from '../Action';
import { Buff, ownBuff } from '../Buff';
import { Report } from '../BuffDamage';
import type { BuffInfo } from '../BuffInfo';
import type { UnitGuise } from '../guises/UnitGuise';
import { MoveInfo } from '../MoveInfo';
import { type MaskedNumber, mask, maskedRow, plain } from '../masked';
import { guiseOf, stopBattleSounds, usesSkillsByItself } from '../neighbours';
import { type Grant, Skill } from '../Skill';
import type { Room } from '../types';
import { RoleStates, State } from './RoleStates';

interface MaskedProp {
  name: string;
  value: MaskedNumber;
}

const REPORT_INTERVAL = 1000;
const AOYI_INTERVAL = 1000;
const FADE_OUT_TIME = 1000;

/** Requests that go to the server as they are. */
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

/** Everything that fights, and everything that helps in a fight. */
export interface Role extends Replicated<'Role'>, Forwarders {}
export class Role extends RoleStates {
  declare readonly hall: Remote<'Role', 'hall'>;
  declare scene: Room | undefined;
  declare guise: UnitGuise | undefined;
  declare props: Props;

  heroCfg: Loaded<'HeroData'> | undefined = undefined;
  heroResCfg: Partial<HeroResData> | undefined = undefined;
  /** Points of one step. */
  runSpeedx = 1;
  runSpeedy = 1;

  /** The server has sent its attributes, and from then on they count. */
  useSvrProps = false;
  svrProps: MaskedProp[] = [];
  nowProps: MaskedProp[] = [];
  svrSkillData: { id: number; level?: number }[] = [];
  svrSkillList: Grant[] = [];
  svrBuffList: Grant[] = [];
  /** The power of what the server sent. */
  serverAbility = 0;

  /** Health lost since it last put on its armour. */
  hurtTotalHp = 0;
  checkAoyiCd = 0;
  _chargeTime = 0;
  _syncAttackTime = REPORT_INTERVAL;
  _syncBeAttackTime = REPORT_INTERVAL;
  /** Damage that the server has not heard of, by the other unit. */
  totalAttacks = new Map<number, number>();
  totalBeAttacks = new Map<number, number>();

  // Looks

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GUnit');
  }
  override get hasGuise(): boolean {
    return !!this.heroResCfg?.res;
  }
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
  get rarity(): number {
    return this.heroCfg?.rarity ?? 0;
  }
  get isShowTitle(): boolean {
    return !!this.heroCfg?.isShowTitle;
  }
  get isShowHalo(): boolean {
    return !!this.heroCfg?.isShowHalo;
  }

  // Rules of its kind

  get hasAoyiSkill(): boolean {
    return false;
  }
  get aoyiSkillId(): number {
    return this.heroCfg?.aoyiSkillId ?? 0;
  }
  get canMove(): boolean {
    return true;
  }
  get isControl(): boolean {
    return true;
  }
  get level(): number {
    return this.props.gv('level');
  }
  set level(level: number) {
    this.props.setPropValue('level', level);
  }
  get ability(): number {
    return this.props.gv('ability');
  }
  protected get special() {
    return maskedRow('HeroData', this.heroId);
  }

  // Life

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
    const usual = Data.getSystemParam('HERO_MOVE_SPEED');
    const speed = (own: number, text: string | number | undefined) =>
      own || Number.parseInt(String(text), 10) || 0;
    this.runSpeedx = speed(plain(this.special?.moveSpeedX), usual?.speedx);
    this.runSpeedy = speed(plain(this.special?.moveSpeedY), usual?.speedy);
    if (this.inScene) this.onJoinScene(this.sceneEid, false);
  }

  on_hp(_old: number): void {
    this.hp = Math.max(0, this.hp);
    this.props.setPropValue('hp', this.hp);
    if (!this.isDead) this.checkDead();
    this.guise?.updateHp();
  }

  override reset(flag: boolean): void {
    super.reset(flag);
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

  // Attributes

  /** From empty, or with what stands and the same share of health. */
  initProps(reset: boolean): void {
    if (this.useSvrProps) this.initSvrProps(reset);
    else this.initClientProps();
    this.updateLevel();
  }

  updateLevel(): void {}

  protected initSvrProps(reset: boolean): void {
    const { props } = this;
    // What the player's own growth adds is in the server's values already.
    if (this.hold) use('Player')?.delHero(this);
    const hp = props.gv('hp');
    const maxHp = props.gv('maxHp');
    if (reset) props.initProps();
    props.clearAllProps(this.nowProps);
    this.nowProps = this.svrProps;
    props.setAllProps(this.nowProps.map(({ name, value }) => ({ name, value: plain(value) })));
    // The store has filled the health up with the new values, also that of the fallen.
    const share = maxHp ? hp / maxHp : 1;
    if (!reset) props.setPropValue('hp', this.isDead ? 0 : share * props.gv('maxHp'));
    this.skill.setAllSKillLv(this.svrSkillData, this.svrSkillList, this.svrBuffList);
    if (!this.isEntend) return;
    this.skill.applySelfBuffList(1);
    this.skill.applyOtherBuffList(1);
  }

  protected initClientProps(): void {
    const player = this.hold ? use('Player') : undefined;
    player?.delHero(this);
    this.props.initProps();
    player?.addHero(this);
    this.skill.setAllSKillLv([], [], []);
  }

  onSynHeroInfo(
    props: readonly { name: string; value?: number }[],
    skillData: readonly any[],
    otherSkillList: string,
    otherBuffList: string,
  ): void {
    const isFirst = !this.useSvrProps;
    this.useSvrProps = true;
    const list: Prop[] = (props ?? []).map(({ name, value = 0 }) => ({ name, value }));
    this.svrProps = list.map(({ name, value }) => ({ name, value: mask(value) }));
    this.serverAbility = AbilityUtils.calculateAttListAbility(list);
    this.svrSkillData = [...(skillData ?? [])];
    this.svrSkillList = Functor.parse(otherSkillList) ?? [];
    this.svrBuffList = Functor.parse(otherBuffList) ?? [];
    if (isFirst && this.scene && this.isDead && !this.isEntend) {
      // It came without any health, and begins only now.
      this.reset(true);
      this.onJoinScene(this.sceneEid, true);
    } else this.initProps(isFirst || (!!this.scene && !this.scene.isLocalRoom));
  }

  onSynProp(name: string, value: number): void {
    this.props.setProp(name, value);
  }

  // The scene

  override onJoinScene(sceneEid: number, isFirst: boolean): boolean {
    if (sceneEid !== this.sceneEid) return false;
    this.destroyGuise();
    this.initProps(true);
    this.guiseEnterScene(isFirst);
    if (this.special?.bati) this.addState(1);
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

  /** Companions hand the rest of a cool-down to those who follow them. */
  saveSkillCd(): void {}
  applySkillCd(): void {}

  protected override onLeaveScene(): void {
    super.onLeaveScene();
    this.saveSkillCd();
  }

  protected override onLeftScene(): void {
    if (this.hold) use('Player')?.delHero(this);
    this.dispatch('onExeuntScene', { target: this });
    super.onLeftScene();
    this.skill.clearBuffs();
    this.reset(false);
  }

  /** 1 at once, 2 fading, 3 by its own exit, 4 at once. Who falls ends his fall first. */
  override clientLeaveScene(reason: number): void {
    if (!this.guise || reason === 1) this.leaveScene();
    else if (this.isDead) {
      if (!this.isFly && !this.isOnLand) this.dead();
    } else if (reason === 3) this.exeunt();
    else if (reason === 2) this.disappear();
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

  // Its guise

  protected override createGuise(): void {
    super.createGuise();
    this.updateBox();
  }

  /** In lock-step the server says when it is ready. */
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
    const agent = scene?.getAgentByRid(ownRid());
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

  /** It may be in the middle of a step that led here. */
  protected override endGuise(guise: BaseGuise): void {
    callLater(guise.destroy, guise);
  }

  getTotalFrameByActionName(action: string): number {
    return this.guise?.getTotalFrameByActionName(action) ?? 0;
  }

  getRefPoint(name: string): { x: number; y: number } {
    return this.guise?.getRefPoint(name) ?? { x: 0, y: 0 };
  }

  updateTitle(): void {
    this.guise?.updateTitleEffect();
  }

  // Where it stands

  /** Blows find it there at once, also while it does not move. */
  override onLocation(x: number, y: number, z: number, right: boolean): void {
    super.onLocation(x, y, z, right);
    this.updateBox();
  }

  onSynPos(x: number, y: number, right: boolean): void {
    this.x = x;
    this.y = y;
    this.changeDirection(right);
    this.updateBox();
  }

  onSynHeight(z: number): void {
    this.z = z;
  }

  override resetFlyHeight(): void {
    if (!this.isFly) return;
    super.resetFlyHeight();
    this.updateBox();
  }

  private updateBox(): void {
    const { pivot = 1, width = 0, height = 0 } = this.heroResCfg ?? {};
    this.updateRectangle(pivot || 1, this.x, this.y + this.z, width, height);
  }

  /** What the pictures of the playing action bring at each frame, even when they bring nothing. */
  onAvatarActionMove(dx: number, dy: number): void {
    const info = this._curMoveInfo;
    if (!info) return;
    const wasFly = this.isFly;
    const isThrown = info.moveType === 1;
    let x = 0;
    let y = 0;
    if (info.moveType === 2) {
      x = dx * info.moveRateX * (info.forceAdjust ? -1 : 1);
      y = dy * info.moveRateY;
    } else if (isThrown) {
      if (info.isSkipFormulaRenderX()) info.skipFormulaRenderX();
      else {
        const frame = info.curFrameX++;
        x = wasFly ? info.getUniformFormulaDistanceX(frame) : info.getVariableFormulaDistanceX(frame);
      }
      if (info.isSkipFormulaRenderY()) info.skipFormulaRenderY();
      else y = -info.getVariableFormulaDistanceY(info.curFrameY++);
    }

    if (x) {
      const place = this.onAdjustPos(info.moveRight ? this.x + x : this.x - x, this.y);
      this.onSynPos(place.x, place.y, this.right);
    }
    if (y) this.rise(y, info, wasFly);
    if (info.stopPlayDefenceAction && this._curMoveInfo === info) this.onHurtEnd();
  }

  private rise(y: number, info: MoveInfo, wasFly: boolean): void {
    if (this.state === State.DEAD) {
      this.resetFlyHeight();
      return;
    }
    this.onSynHeight(Math.min(this.z + y, 0));
    this.updateBox();
    if (info.moveType !== 1) return;
    // A throw too weak to lift it at all has come down too.
    if (!this.isFly && (wasFly || info.isFisterDown)) this.flyToLand();
    else if (this.isFly && info.isFisterDown && !info.hasPlayFlyDown) {
      info.hasPlayFlyDown = true;
      this.action.playAirDownAction();
    }
  }

  // The step

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    if (this._chargeTime > 0) this.rush(dt);
    if (this._exeuntTime > 0 && (this._exeuntTime -= dt) <= 0) this.onExeuntEnd();
    if (this._randomActionTime > 0 && (this._randomActionTime -= dt) <= 0) this.onRandomActionEnd();
    if (this.scene && !this.scene.isPause) {
      this.skill.onEnterFrame(dt);
      this.buff.onEnterFrame(dt);
      this.checkAoyiCd = Math.max(0, this.checkAoyiCd - dt);
      if (!this.checkAoyiCd && this.hasAoyiSkill) this.checkAutoAoyiSkill();
      this.fallIfKilled();
    }
    if (!this.hold && !this.robatIsOwnerPlayer) return;
    if ((this._syncAttackTime -= dt) <= 0) this.syncAttack();
    if ((this._syncBeAttackTime -= dt) <= 0) this.syncBeAttack();
  }

  // The dash at a distant enemy

  charge(targetX: number, skillId: number, skillLv: number): void {
    if (this.isDead || this.state === State.CHARGE) return;
    this.setRoleState(State.CHARGE);
    this.guise?.startCharge();
    this._chargeTime = this.chargeTime(targetX, skillId, skillLv) || 1;
  }

  /** Milliseconds from here to where the skill reaches the target. */
  chargeTime(targetX: number, skillId: number, skillLv: number): number {
    const reach = Data.getSkillLvItem(skillId, skillLv).skillResCfg?.attackDistanceX ?? 0;
    const gap = Math.max(Math.abs(this.x - targetX) - reach, 0);
    return Math.abs(gap - (Data.getSystemParam('CHARGE_ADJUST_DISTANCE') || 0)) * msPerPoint();
  }

  private rush(dt: number): void {
    this._chargeTime -= dt;
    if (this._chargeTime <= 0) {
      this.onChargeEnd();
      return;
    }
    const way = dt / msPerPoint();
    const place = this.onAdjustPos(this.right ? this.x + way : this.x - way, this.y);
    this.onSynPos(place.x, place.y, this.right);
  }

  onChargeEnd(): void {
    if (this.state !== State.CHARGE) return;
    this._chargeTime = 0;
    this.guise?.stopCharge();
    this.idle();
  }

  stopCharge(): void {
    if (this.state !== State.CHARGE) return;
    this._chargeTime = 0;
    Tween.stop(this);
    this.guise?.stopCharge();
  }

  // Skills

  selectEnemy(skillId: number, skillLv: number): Role | undefined {
    return this.scene?.findNearestTarget(this, skillId, skillLv);
  }

  getCdRatio(skillId: number): number {
    return this.heroCfg?.skillList.includes(skillId) ? this.props.gv('cdRatio') : 0;
  }

  useSkill(skillId: number, skillLv: number): boolean {
    if (this.isSkill) return false;
    const { skill, $eid: eid } = this;
    skill.skillId = skillId;
    skill.skillLv = skillLv;
    this.onBeginUseSkill(skillId, skillLv);
    if (!App.isWxGame) this.scene?.onBeginUseSkill(eid, skillId, skillLv);
    this.synUseSkill(DateUtils.serverNow, skillId);
    if (this.hold) App.dispatch(Events.skillUsed, { skillId, eid });
    skill.onSkillBegin(skillId, skillLv);
    this.dispatch('onSkillBegin', { target: this, skillId });
    this.setRoleState(State.SKILL, this.onSkillEnd, this, [skillId, skillLv]);
    return true;
  }

  onBeginUseSkill(_skillId: number, _skillLv: number): void {}

  onSkillEnd(skillId: number, skillLv: number, interrupt = false): void {
    const { skill, scene, $eid: eid } = this;
    if (skill.skillId !== skillId || !this.isSkill) return;
    skill.skillId = skill.skillLv = 0;
    this.action.onSkillEnd();
    this.resetMoveInfoData();
    this.removeState(100);
    if (!App.isWxGame) scene?.onEndUseSkill(eid, skillId, skillLv);
    if (interrupt) scene?.interruptSkillBullet(eid, skillId);
    skill.onSkillEnd(skillId, skillLv, interrupt);
    this.dispatch('onSkillEnd', { target: this, skillId, skillLv, interrupt });
    this.onEndUseSkill(skillId, skillLv, interrupt);
  }

  onEndUseSkill(_skillId: number, _skillLv: number, interrupt = false): void {
    if (!this.isDead) this.idle();
    else if (this.isFly && this.guise) this.setMoveInfoData(this.getSkillEndDeadMoveInfoData());
    else if (!this.isLimitDeadAction && !interrupt) this.dead();
  }

  /** Killed in the air by its own leap, it falls. */
  getSkillEndDeadMoveInfoData(): MoveInfo {
    return new MoveInfo({
      moveType: 1,
      moveRateX: 0,
      moveRateY: 0,
      bulletDirType: 1,
      moveRight: this.right,
    });
  }

  sendUseSkill(skillId: number): boolean {
    if (!this.scene) return false;
    if (!isA(this.scene, 'FRoom')) this.receiveUseSkill(skillId);
    else if (this.hold || this.robatIsOwnerPlayer) this.hall.sendUseSkill(skillId);
    return true;
  }

  receiveUseSkill(skillId: number): void {
    this.skill.useRealSkill(skillId);
  }

  /** The ultimate, asked for by its button or by itself. */
  reqUseAoyiSkill(showMsg = true): boolean {
    if (!this.hasAoyiSkill || !Data.getItem('SkillDataNew', this.aoyiSkillId)) return false;
    if (!this.skill.canUseSkillId(this.aoyiSkillId, isA(this, 'Avatar'), showMsg)) return false;
    return this.sendUseSkill(this.aoyiSkillId);
  }

  checkAutoAoyiSkill(): void {
    if (!this.mayUseByItself() || this.skill.getCD(this.aoyiSkillId)) return;
    if (this.reqUseAoyiSkill(false)) this.checkAoyiCd = AOYI_INTERVAL;
  }

  /** Whether the player, or nobody, leaves it to the unit to use its great skills now. */
  protected mayUseByItself(): boolean {
    const { scene } = this;
    if (!scene?.checkAutoUseSkill() || !scene.hasEnemyInRange(this, true)) return false;
    return this.hold ? usesSkillsByItself(scene.sceneType) : !isA(scene, 'FRoom');
  }

  onReqBoss(_isBossFight: boolean, _isStageBoss: boolean): void {}

  // What buffs do to it

  onBuffAdd(info: BuffInfo): void {
    const { castereid, buffLevel } = info.extraData;
    this.scene?.mapView?.onBuffAdd(castereid, this.$eid, info.buffId, buffLevel);
  }

  onBuffRemove(info: BuffInfo): void {
    this.scene?.mapView?.onBuffRemove(info.extraData.castereid, this.$eid, info.buffId);
  }

  onBuffEffect(
    info: BuffInfo,
    flags: number,
    delta: number,
    absorbed: number,
    sourceEid = 0,
    _sourceRid = 0,
  ): void {
    if (delta) this.props.setPropValue('hp', this.props.gv('hp') + delta);
    const wasDead = this.isDead;
    if (!wasDead) this.checkDead();
    const justDied = this.isDead && !wasDead;
    if (flags & Report.REFLECTED && this.isDead && !this.isLimitDeadAction) this.dead();
    if (justDied || !this.isDead) {
      const { castereid } = info.extraData;
      const change = Math.ceil(delta);
      this.scene?.mapView?.onBuffEffect(castereid, this.$eid, info.buffId, flags, change, absorbed, justDied);
    }
    if (delta < 0) this.addHurtTotalHp(delta);
    this.afterBuffEffect(info, flags, delta, sourceEid);
  }

  /** What its kind makes of it, once health and death are settled. */
  protected afterBuffEffect(_info: BuffInfo, _flags: number, _delta: number, _sourceEid: number): void {}

  /** Only a new life makes it false again. */
  checkDead(): void {
    if (this.healthLeft() <= 0) this.isDead = true;
    if (this.isDead) this.guise?.hideUI();
  }

  protected healthLeft(): number {
    const isSvrHp = use('SceneManager')?.isSyncHeroHp(this.scene?.sceneType ?? -1);
    return isSvrHp ? this.hp : this.props.gv('hp');
  }

  // Armour against too many blows

  /** On getting up. */
  setDefenceBati(): void {
    const { bati, batiDefenceBuff, batiProbability } = this.special ?? {};
    const chance = plain(batiProbability);
    if (bati || !plain(batiDefenceBuff) || chance <= 0) return;
    if (100 * Functor.random(this.scene?.seedr) <= chance) this.armour(plain(batiDefenceBuff));
  }

  addHurtNum(count: number): void {
    const most = plain(this.special?.batiNum);
    const buffId = plain(this.special?.batiBuff);
    if (most <= 0 || !buffId) return;
    this.hurtNum += count;
    if (this.hurtNum < most) return;
    this.clearHurtNum();
    this.armour(buffId);
  }

  clearHurtNum(): void {
    this.hurtNum = 0;
  }

  addHurtTotalHp(delta: number): void {
    const share = plain(this.special?.batihpNum);
    const buffId = plain(this.special?.batihpBuff);
    if (share <= 0 || !buffId) return;
    this.hurtTotalHp += Math.abs(delta);
    if (this.hurtTotalHp < (share / 100) * this.props.gv('maxHp')) return;
    this.hurtTotalHp = 0;
    this.armour(buffId);
  }

  protected armour(buffId: number): void {
    this.buff.addBuff(buffId, ownBuff(this, buffId));
  }

  // What the server hears of fights that it drives

  attack(eid: number, _skillId: number, amount: number, flushNow = false): void {
    this.totalAttacks.set(eid, (this.totalAttacks.get(eid) ?? 0) + amount);
    if (flushNow) this.syncAttack(eid);
  }

  beAttack(eid: number, _skillId: number, amount: number, flushNow = false): void {
    this.totalBeAttacks.set(eid, (this.totalBeAttacks.get(eid) ?? 0) + amount);
    if (flushNow) this.syncBeAttack(eid);
  }

  syncAttack(eid = 0): void {
    if (!eid) this._syncAttackTime = REPORT_INTERVAL;
    if (this.reportsDamage) flush(this.totalAttacks, eid, (other, hurt) => this.hall.attack(other, 0, hurt));
  }

  syncBeAttack(eid = 0): void {
    if (!eid) this._syncBeAttackTime = REPORT_INTERVAL;
    if (this.reportsDamage) {
      flush(this.totalBeAttacks, eid, (other, hurt) => this.hall.beAttack(other, 0, hurt));
    }
  }

  private get reportsDamage(): boolean {
    return !!this.scene?.isRemoteRoom && (this.hold || this.robatIsOwnerPlayer);
  }

  /** What monsters did to the player's units. */
  syncHurt(): void {
    const { scene } = this;
    if (!scene || !use('SceneManager')?.isSyncHeroHp(scene.sceneType)) return;
    if (this.hold || this.robatIsOwnerPlayer || this.$className === 'Monster') {
      scene.getAgentByRid(ownRid())?.syncAll();
    }
  }

  /** Its AI decides now. */
  protected get canThink(): boolean {
    const { scene } = this;
    const isOn = this.isValid && !!scene?.isSceneOpen && !scene.isPause && !scene.inMoveCamera;
    return isOn && !this.isFrozen && !this.isLock;
  }

  /** For those that tell others of their skills. */
  synUseSkill(_time: number, _skillId: number): void {}
}

for (const name of FORWARDED) {
  Role.prototype[name] = function (this: Role, ...values: any[]) {
    (this.hall[name] as (...values: unknown[]) => void)(...values);
  };
}

function msPerPoint(): number {
  return Data.getSystemParam('HERO_CHARGE_SPEED') || 1;
}

/** Sends one sum, or all of them. */
function flush(sums: Map<number, number>, eid: number, send: (eid: number, sum: number) => void): void {
  for (const [other, sum] of eid ? [[eid, sums.get(eid) ?? 0] as const] : [...sums]) {
    sums.delete(other);
    if (sum) send(other, sum);
  }
}

classes.register('com.Role', Role);
