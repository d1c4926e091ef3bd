import { Data } from '#data/Data';
import type { AISkill, CombatAI } from '#data/tables';
import { State } from '#data/unitStates';
import { classes, isA } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import { Functor } from '#platform/core/Functor';
import { ROW } from '#scene/roomTargets';
import { STEP_TIME, towards } from '#scene/steps';
import { type Masked, maskedRow, plain } from '../masked';
import { AddType } from '../Skill';
import type { Role } from '../units/Role';

/** Attack that the unit has planned: an entry of the AI's skill list, and the enemy. */
interface NextSkill {
  entry: Masked<AISkill>;
  enemy: Role;
}

/** Minimum horizontal reach of a skill, in pixels. Replaces smaller values of `attackDistanceX`. */
const SHORTEST_REACH = 141;

/** States in which a unit can't change its direction. */
const BUSY = new Set<number>([
  State.SKILL,
  State.DEFENCE,
  State.FLY,
  State.FIX,
  State.DEAD,
  State.FLOAT_DOWN,
  State.FLY_LAND,
  State.LAND_IDLE,
]);

const NOTHING: Partial<CombatAI> = {};

/** Base class of the AI of units. Selects a skill and an enemy, walks to the enemy, and uses the skill. */
export class BaseAI extends GameCom<Role> {
  aiCfg: Partial<CombatAI> = NOTHING;
  /** IDs of the skills that the unit still has to use at the beginning of the fight. */
  initSkills: number[] = [];
  nextSkillInfo: NextSkill | undefined;
  target: Role | undefined;
  /** Whether an enemy has been in view since the unit entered the scene or was revived. */
  hasFistViewMonster = false;

  #aiId = -1;
  #skillList: readonly Masked<AISkill>[] = [];

  override onCreate(): void {
    super.onCreate();
    this.addListener('onSkillEnd', this.onSkillEnd);
  }

  override onDestroy(): void {
    this.changeTarget(undefined);
    super.onDestroy();
    this.#aiId = -1;
    this.clearNextSkillInfo();
  }

  /** Called in each step of the scene. Decides what the unit does next. */
  tick(_dt: number): void {}

  onSkillEnd(_event: unknown): void {}

  /** Returns the ID of the unit's row in CombatAI, as defined in HeroData. */
  ownAI(): number {
    return plain(maskedRow('HeroData', this.owner.heroId)?.ai);
  }

  reset(_isEntering: boolean): void {
    this.changeAI(this.ownAI(), true);
    this.changeTarget(undefined);
    this.hasFistViewMonster = false;
  }

  changeAI(aiId: number, force = false): void {
    if (aiId !== this.#aiId || force) {
      this.#aiId = aiId;
      this.aiCfg = Data.getItem('CombatAI', aiId) ?? NOTHING;
      this.#skillList = maskedRow('CombatAI', aiId)?.skillList ?? [];
      this.initSkills = [...(this.aiCfg.initSkills ?? [])];
    }
    this.clearNextSkillInfo();
  }

  clearNextSkillInfo(): void {
    this.nextSkillInfo = undefined;
  }

  changeTarget(target: Role | undefined): void {
    if (target === this.target) return;
    this.target?.removeListener('onDead', this.#dropTarget, this);
    this.target?.removeListener('onExeuntScene', this.#dropTarget, this);
    this.target = target;
    target?.addListener('onDead', this.#dropTarget, this);
    target?.addListener('onExeuntScene', this.#dropTarget, this);
  }

  /** Called when the target has died or left. */
  #dropTarget(): void {
    this.changeTarget(undefined);
  }

  /**
   * Must be called before the AI selects the unit's next action. Returns whether the AI can select an action
   * now.
   */
  protected prepare(): boolean {
    const { owner } = this;
    const { scene, skill } = owner;
    if (!scene) return false;
    if (!this.hasFistViewMonster && owner.isValid && owner.canbeHit && scene.hasEnemyInRange(owner, false)) {
      this.hasFistViewMonster = true;
      skill.applySelfBuffList(AddType.ENEMY_SEEN);
      skill.applyOtherBuffList(AddType.ENEMY_SEEN);
    }
    if (this.target?.$isRemoved) this.changeTarget(undefined);
    // A skill must not interrupt the animation with which the unit enters.
    if (owner.isDead || owner.state === State.TRANS_ENTER || owner.state === State.ENTER) return false;
    if (scene.isOver || scene.waiting) {
      if (owner.isRun) owner.idle();
      return false;
    }
    return !this.#openWithSkill();
  }

  /**
   * Uses the next skill of `initSkills` as soon as the previous skill has ended. Skips a skill that can't be
   * used at this moment.
   */
  #openWithSkill(): boolean {
    if (!this.initSkills.length) return false;
    if (!this.owner.isSkill) this.startUseSkill(this.initSkills.shift()!);
    return true;
  }

  /** Returns the planned attack if its enemy still exists. Otherwise, plans a new attack. */
  protected planned(): NextSkill | undefined {
    const plan = this.nextSkillInfo;
    return plan && !plan.enemy.$isRemoved ? plan : this.getNextSkillInfo();
  }

  /**
   * Plans an attack. Takes one random number from the scene for each entry of the skill list that is checked.
   * All clients must take the same number of random numbers, so that they calculate the same fight.
   */
  protected getNextSkillInfo(): NextSkill | undefined {
    const { owner } = this;
    const { skill } = owner;
    if (owner.state !== State.IDLE && owner.state !== State.RUN) return undefined;
    for (const entry of this.#skillList) {
      if (Functor.random(owner.scene?.seedr) > plain(entry.rate, 1)) continue;
      if (skill.getCycle(plain(entry.id)) > 0) continue;
      const skillId = plain(entry.skillId);
      if (!skill.canUseSkillId(skillId)) continue;
      const enemy = owner.selectEnemy(skillId, skill.getSkillLevel(skillId));
      if (enemy) return { entry, enemy };
    }
    return undefined;
  }

  protected pursue(plan: NextSkill): void {
    this.nextSkillInfo = plan;
    this.changeTarget(plan.enemy);
    this.startAttackTarget(plan.entry);
  }

  protected startAttackTarget(entry: Masked<AISkill>): void {
    const { owner, target } = this;
    if (!target) return;
    const isBusy = BUSY.has(owner.state);
    if (!isBusy && target.x !== owner.x) owner.changeDirection(target.x > owner.x);
    const skillId = plain(entry.skillId);
    const level = owner.skill.getSkillLevel(skillId);
    const { attackDistanceX = 0, attackDistanceY = 0 } =
      Data.getSkillLvItem(skillId, level).skillResCfg ?? {};
    const farX = Math.abs(target.x - owner.x);
    const farY = Math.abs(target.y - owner.y);
    // The charge must take longer than one step. Otherwise, the unit would start it repeatedly.
    if (this.canCharge(target, farX) && owner.chargeTime(target.x, skillId, level) > STEP_TIME) {
      owner.idle();
      owner.charge(target.x, skillId, level);
      return;
    }

    // If another unit blocks the way to the enemy's row, the unit attacks from its own row. This prevents all
    // units from standing in one row.
    const isBlocked = farY > 0 && !!owner.scene?.hasOtherInRange(owner, target.y > owner.y);
    const reachX = Math.max(SHORTEST_REACH, attackDistanceX);
    const reachY = attackDistanceY || (isBlocked ? ROW : 0);
    const isNear = farX <= reachX && farY <= reachY;
    if (this.canWalk() && !(isNear && (farY === 0 || isBlocked))) {
      owner.move();
      if (farX > reachX) this.step(towards(owner.x, target.x, owner.runSpeedx), owner.y);
      else this.step(owner.x, towards(owner.y, target.y, owner.runSpeedy));
    } else if (isNear && !owner.isStateLimitSkill && owner.skill.canUseSkillId(skillId)) {
      this.startUseSkill(skillId, plain(entry.id), plain(entry.cycle));
    } else if (!isBusy && owner.state !== State.IDLE) owner.idle();
  }

  protected canWalk(): boolean {
    const { owner } = this;
    return (
      owner.canMove &&
      !owner.isDead &&
      !owner.isStateLimitMove &&
      (owner.state === State.IDLE || owner.state === State.RUN)
    );
  }

  /**
   * Returns whether the unit should charge at the target. The unit only charges when the distance to the
   * target has just fallen to `chargeDistance()`.
   */
  protected canCharge(target: Role, distance: number): boolean {
    const { owner } = this;
    const far = this.canWalk() ? this.#chargeDistance() : 0;
    return (
      far > 0 &&
      distance <= far &&
      distance >= far - owner.runSpeedx - target.runSpeedx &&
      !!owner.guise?.hasActionByName('C_charge')
    );
  }

  #chargeDistance(): number {
    const { owner } = this;
    const heroId = isA(owner, 'Avatar') && owner.isTrans ? Data.getTransHeroId(owner.transId) : owner.heroId;
    return plain(maskedRow('HeroData', heroId)?.teleDistance);
  }

  protected step(x: number, y: number): void {
    const { owner } = this;
    const place = owner.onAdjustPos(x, y);
    owner.onSynPos(place.x, place.y, owner.right);
  }

  protected startUseSkill(skillId: number, entryId = 0, cycle = 0): void {
    const { owner } = this;
    if (this.nextSkillInfo && plain(this.nextSkillInfo.entry.skillId) === skillId) this.clearNextSkillInfo();
    owner.idle();
    owner.skill.useRealSkill(skillId);
    if (entryId) owner.skill.addCycle(entryId, Math.ceil((1 - owner.getCdRatio(skillId)) * cycle * 1000));
  }
}

classes.register('com.BaseAI', BaseAI);
