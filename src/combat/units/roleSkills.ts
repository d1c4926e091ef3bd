/*
 * Starts and ends a unit's skills and decides when its ultimate skill is requested. A request
 * either runs on the unit's own skill object or, in an 'FRoom', goes out through the hall.
 * Starting a skill puts the unit into the skill state with the end handler as callback, and that
 * handler then leads to idling, falling or dying.
 */
import { Data } from '#data/Data';
import { Control, State } from '#data/unitStates';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { isA } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { usesSkillsByItself } from '../common';
import { MoveInfo, MoveType } from '../MoveInfo';
import type { Role } from './Role';

const AOYI_INTERVAL = 1000;

/** Methods for using skills, and for using the ultimate skill automatically. */
export const skills = {
  selectEnemy(skillId: number, skillLv: number): Role | undefined {
    return this.scene?.findNearestTarget(this, skillId, skillLv);
  },

  getCdRatio(skillId: number): number {
    // Skills outside the configured list, and units without a configuration, get 0.
    return this.heroCfg?.skillList.includes(skillId) ? this.props.gv('cdRatio') : 0;
  },

  useSkill(skillId: number, skillLv: number): boolean {
    if (this.isSkill) return false;
    const { skill, $eid: eid } = this;
    skill.skillId = skillId;
    skill.skillLv = skillLv;
    this.onBeginUseSkill(skillId, skillLv);
    // The WeChat version doesn't show the name of the skill and the colour mask.
    if (!App.isWxGame) this.scene?.onBeginUseSkill(eid, skillId, skillLv);
    this.synUseSkill(DateUtils.serverNow, skillId);
    if (this.hold) App.dispatch(Events.skillUsed, { skillId, eid });
    skill.onSkillBegin(skillId, skillLv);
    this.dispatch('onSkillBegin', { target: this, skillId });
    // The parameters omit `interrupt`, so a normal end leaves it false.
    this.setRoleState(State.SKILL, this.onSkillEnd, this, [skillId, skillLv]);
    return true;
  },

  onBeginUseSkill(_skillId: number, _skillLv: number): void {},

  onSkillEnd(skillId: number, skillLv: number, interrupt = false): void {
    const { skill, scene, $eid: eid } = this;
    // Ignores late or repeated ends. After skill 101 has ended, `skillId` is 0, so a second call
    // for 101 returns here.
    if (skill.skillId !== skillId || !this.isSkill) return;
    skill.skillId = skill.skillLv = 0;
    this.action.onSkillEnd();
    this.resetMoveInfoData();
    this.removeState(Control.HIT_STIFF);
    if (!App.isWxGame) scene?.onEndUseSkill(eid, skillId, skillLv);
    if (interrupt) scene?.interruptSkillBullet(eid, skillId);
    skill.onSkillEnd(skillId, skillLv, interrupt);
    // The state is still SKILL here, so a listener that calls `useSkill` gets false until
    // `onEndUseSkill` has made the unit idle.
    this.dispatch('onSkillEnd', { target: this, skillId, skillLv, interrupt });
    this.onEndUseSkill(skillId, skillLv, interrupt);
  },

  onEndUseSkill(_skillId: number, _skillLv: number, interrupt = false): void {
    // A dead unit in the air falls first, and `onFlyLandEnd` calls `dead` after the landing. An
    // interrupted skill doesn't call `dead`, because the state that interrupts it is about to be
    // set and may be DEAD itself.
    if (!this.isDead) this.idle();
    else if (this.isFly && this.guise) this.setMoveInfoData(this.getSkillEndDeadMoveInfoData());
    else if (!this.isLimitDeadAction && !interrupt) this.dead();
  },

  /** Returns a movement that lets the unit fall. Used if a unit dies in the air while it is using a skill. */
  getSkillEndDeadMoveInfoData(): MoveInfo {
    return new MoveInfo({
      moveType: MoveType.THROWN,
      moveRateX: 0,
      moveRateY: 0,
      bulletDirType: 1,
      moveRight: this.right,
    });
  },

  sendUseSkill(skillId: number): boolean {
    if (!this.scene) return false;
    // In an 'FRoom', a unit with neither flag sends nothing, yet the result is true. It only tells
    // that the unit has a scene.
    if (!isA(this.scene, 'FRoom')) this.receiveUseSkill(skillId);
    else if (this.hold || this.robatIsOwnerPlayer) this.hall.sendUseSkill(skillId);
    return true;
  },

  receiveUseSkill(skillId: number): void {
    this.skill.useRealSkill(skillId);
  },

  /** Requests the ultimate skill. Returns false if the unit can't use it now. */
  reqUseAoyiSkill(showMsg = true): boolean {
    if (!this.hasAoyiSkill || !Data.getItem('SkillDataNew', this.aoyiSkillId)) return false;
    if (!this.skill.canUseSkillId(this.aoyiSkillId, isA(this, 'Avatar'), showMsg)) return false;
    return this.sendUseSkill(this.aoyiSkillId);
  },

  checkAutoAoyiSkill(): void {
    if (!this.mayUseByItself() || this.skill.getCD(this.aoyiSkillId)) return;
    // A refused request leaves `checkAoyiCd` unchanged.
    if (this.reqUseAoyiSkill(false)) this.checkAoyiCd = AOYI_INTERVAL;
  },

  /** Returns whether the unit may use its ultimate skill automatically now. */
  mayUseByItself(): boolean {
    const { scene } = this;
    if (!scene?.checkAutoUseSkill() || !scene.hasEnemyInRange(this, true)) return false;
    // With `hold`, the scene type decides, even in an 'FRoom'. Other units act by themselves only
    // outside an 'FRoom'.
    return this.hold ? usesSkillsByItself(scene.sceneType) : !isA(scene, 'FRoom');
  },

  onReqBoss(_isBossFight: boolean, _isStageBoss: boolean): void {},
} satisfies ThisType<Role>;
export type Skills = typeof skills;
