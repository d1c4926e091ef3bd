import { getBuffExtraData } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import { PlotEvent } from '#scene/constants';
import { BUFF_TARGETS } from '#scene/roomTargets';
import { launchBullet, mayLaunch, type Sender } from './launch';
import { maskedRow, maskedSkillLevel, plain } from './masked';
import type { Role } from './units/Role';

interface ServerSkill {
  skillId: number;
  level: number;
  /** Position in the unit's skill list, beginning with 1. 0 if the list doesn't contain the skill. */
  slotId: number;
}

/**
 * Skill or buff that the server grants. `srcList` contains the level that each source grants, for example a
 * rune.
 */
export interface Grant {
  _id_: number;
  srcList?: Record<string, { level?: number }>;
}

/** Values of `addType`: occasions on which units receive the buffs that the server grants. */
export const AddType = { ENTERED: 1, STOIC: 2, ENEMY_SEEN: 3, TRANSFORMED: 4 } as const;

/** Buff that a unit receives from another unit. */
interface GrantedBuff {
  level: number;
  casterrid: number;
  castereid: number;
  right: boolean;
  side: number;
}

/**
 * Functions that return the skill level, by the unit's class. Other units have the levels that the server has
 * sent.
 */
const LEVELS: Readonly<Record<string, (unit: any, skillId: number) => number | undefined>> = {
  Monster: () => 1,
  Pet: unit => unit.basicLv,
  Peri: unit => unit.basicLv,
  Stoic: unit => Data.getItem('ArmorLvData', unit.btImgId || unit.btLevel)?.skillLv ?? 0,
  Spirit: (unit, skillId) => {
    const slots = Data.getItem('HeroData', Data.getFashionHeroId(unit.fashionId || 0))?.skillList;
    return unit.skill.skillSlots.get((slots?.indexOf(skillId) ?? -1) + 1)?.level;
  },
};

/**
 * Events that are raised when a companion's skill is ready, by the class of the companion. Stories can wait
 * for these events.
 */
const READY: Readonly<Record<string, string>> = { Pet: PlotEvent.PET_READY, Peri: PlotEvent.PERI_READY };

/** Skills of one unit: levels, cooldowns, conditions and bullets. */
export class Skill extends GameCom<Role> {
  _cds = new Map<number, number>();
  /** Milliseconds until the unit's AI can use an entry of its skill list again, by the entry's ID. */
  _cycles = new Map<number, number>();
  /** ID of the skill that the unit is using, or 0. */
  skillId = 0;
  skillLv = 0;
  /** ID of the skill that the player has requested, or 0. */
  nextSkillId = 0;
  _bulletIndex = 0;
  /** Targets that were found when the current skill began. */
  _depends: Role[] | undefined;
  serverSkills = new Map<number, ServerSkill>();
  skillSlots = new Map<number, ServerSkill>();
  /** Levels of the buffs that the server grants, by the buff's `addType` and ID. */
  serverBuffs = new Map<number, Map<number, number>>();

  override onDestroy(): void {
    super.onDestroy();
    this.reset();
    this._depends = undefined;
    for (const map of [this.serverSkills, this.skillSlots, this.serverBuffs]) map.clear();
  }

  reset(): void {
    this.clearCD();
    this.clearCycle();
    this.skillId = this.skillLv = this._bulletIndex = this.nextSkillId = 0;
  }

  onEnterFrame(dt: number): void {
    if (this._cds.size) this.tickCD(dt);
    if (this._cycles.size) this.tickCycle(dt);
  }

  // Cooldowns

  getCD(skillId: number): number {
    return this._cds.get(skillId) ?? 0;
  }

  getCycle(id: number): number {
    return this._cycles.get(id) ?? 0;
  }

  addCD(skillId: number, ms: number): void {
    if (ms < 0) return;
    this._cds.set(skillId, ms);
    if (this.owner.hold) this.#tellCD(skillId);
  }

  /**
   * Sets the milliseconds until the unit's AI can use an entry of its skill list again. If the second
   * argument is a function, works like `addCycle` of the base class.
   */
  override addCycle(id: number, ms: number): void;
  override addCycle(...task: Parameters<GameCom['addCycle']>): void;
  override addCycle(id: number, then: number | (() => unknown), key?: number | string): void {
    if (typeof then === 'function') super.addCycle(id, then, key);
    else if (then > 0) this._cycles.set(id, then);
  }

  clearCD(): void {
    this._cds.clear();
  }

  clearCycle(): void {
    this._cycles.clear();
  }

  #tellCD(skillId: number): void {
    App.dispatch(Events.skillCooling, { eid: this.owner.$eid, skillId });
  }

  private tickCD(dt: number): void {
    let ended: number[] | undefined;
    for (const skillId of this._cds.keys()) {
      const time = this._cds.get(skillId)!;
      const left = Math.max(0, time - dt);
      this._cds.set(skillId, left);
      if (left) continue;
      (ended ??= []).push(skillId);
      if (time > 0) this.#tellReady();
    }
    if (!ended) return;
    for (const skillId of ended) {
      this.#tellCD(skillId);
      if (!this._cds.get(skillId)) this._cds.delete(skillId);
    }
  }

  private tickCycle(dt: number): void {
    for (const id of this._cycles.keys()) {
      const time = this._cycles.get(id)!;
      if (time > dt) this._cycles.set(id, time - dt);
      else this._cycles.delete(id);
    }
  }

  /**
   * Raises the event that a companion's skill is ready. In the main stage, the event is only raised during
   * boss fights.
   */
  #tellReady(): void {
    const { owner } = this;
    const event = owner.hold ? READY[owner.$className] : undefined;
    if (event && (!isA(owner.scene, 'MainRoom') || owner.scene.isBoss))
      App.dispatch(Events.plotEventRaised, { event });
  }

  /** Sets the cooldowns at the beginning of a fight. */
  initSkillCD(): void {
    const { owner } = this;
    if (!owner.scene?.isReady) return;
    const skills = [...(owner.heroCfg?.skillList ?? [])];
    if (isA(owner, 'Avatar')) skills.push(owner.aoyiSkillId);
    for (const skillId of skills) {
      let ms = plain(maskedSkillLevel(skillId, this.getSkillLevel(skillId))?.beginCd);
      if (isA(owner, 'Peri') && skillId === owner.aoyiSkillId) {
        ms = Math.ceil(ms * owner.basicAppear);
      }
      this.addCD(skillId, ms);
      if (!owner.hold) continue;
      // `addCD` has raised the same event, so listeners receive it twice here.
      this.#tellCD(skillId);
      if (ms <= 0) this.#tellReady();
    }
  }

  // Skills and buffs from the server

  setAllSKillLv(
    skillData: readonly { id: number; level?: number }[] | undefined,
    skillList: readonly Grant[] | undefined,
    buffList: readonly Grant[] | undefined,
  ): void {
    this.decodeServerSkills(skillData ?? [], skillList ?? []);
    const before = this.serverBuffs;
    const now = this.decodeServerBuffs(buffList ?? []);
    const gone = new Set<number>();
    for (const [type, buffs] of before) {
      for (const [buffId, level] of buffs) if (now.get(type)?.get(buffId) !== level) gone.add(buffId);
    }
    this.removeBuffs(gone);
    this.serverBuffs = now;
    if (this.owner.hold)
      App.dispatch(Events.serverSkillsChanged, { rid: this.owner.prid, eid: this.owner.$eid });
  }

  private decodeServerSkills(data: readonly { id: number; level?: number }[], list: readonly Grant[]): void {
    const slots = this.owner.heroCfg?.skillList ?? [];
    this.serverSkills = new Map();
    this.skillSlots = new Map();
    const put = (skill: ServerSkill) => {
      this.serverSkills.set(skill.skillId, skill);
      if (skill.slotId) this.skillSlots.set(skill.slotId, skill);
    };
    for (const { id, level = 0 } of data) {
      const skillId = slots[id - 1];
      if (skillId) put({ skillId, level, slotId: id });
    }
    for (const grant of list) {
      const skillId = grant._id_;
      const known = this.serverSkills.get(skillId);
      const level = highest(grant, known?.level);
      if (known) known.level = level;
      else if (level) put({ skillId, level, slotId: slots.indexOf(skillId) + 1 });
    }
  }

  private decodeServerBuffs(list: readonly Grant[]): Map<number, Map<number, number>> {
    const groups = new Map<number, Map<number, number>>();
    for (const grant of list) {
      const type = plain(maskedRow('BuffDataNew', grant._id_)?.addType);
      let group = groups.get(type);
      if (!group) {
        group = new Map();
        groups.set(type, group);
      }
      const level = highest(grant, group.get(grant._id_));
      if (level) group.set(grant._id_, level);
    }
    return groups;
  }

  getSkillLevel(skillId: number): number {
    const own = LEVELS[this.owner.$className]?.(this.owner, skillId);
    return own ?? this.serverSkills.get(skillId)?.level ?? 0;
  }

  // Using a skill

  canUseSkillId(skillId: number, ignoresState = false, showsMessage = false): boolean {
    // The cooldown is checked first, because it is the most frequent reason and units call this method in
    // each step.
    if (!showsMessage && this.getCD(skillId) > 0) return false;
    const row = Data.getItem('SkillDataNew', skillId);
    return this.canUseSkill(row, this.getSkillLevel(skillId), ignoresState, showsMessage);
  }

  canUseSkill(
    row: Loaded<'SkillDataNew'> | undefined,
    level: number,
    ignoresState = false,
    showsMessage = false,
  ): boolean {
    const { owner } = this;
    const look = row && Data.getSkillLvItem(row.id, level).skillResCfg;
    if (!row || !look) return false;
    const rule = maskedRow('SkillDataNew', row.id);
    if (rule?.stateLimit) {
      for (const state of rule.stateLimit) if (owner.hasState(plain(state))) return false;
    }
    if (level <= 0) return false;
    if (this.getCD(row.id) > 0) return refuse('fight_skill_cd_limit', showsMessage);
    if (!ignoresState && !owner.canEnterSkill) return false;
    const { scene, prid } = owner;
    const limit = plain(rule?.deadLimit);
    if (limit === 1 && (scene?.getPlayerAvatar(prid)?.isDead ?? true)) {
      return refuse('fight_skill_limit_master_dead', showsMessage);
    }
    if (limit === 2 && scene?.isAllHeroDead(prid)) return refuse('fight_skill_limit_all_dead', showsMessage);
    if (isA(owner, 'Avatar') && owner.isTrans && row.id === owner.aoyiSkillId) {
      return refuse('fight_skill_limit_trans', showsMessage);
    }
    return !owner.guise || !owner.isValid || owner.guise.hasActionByName(look.attackAction ?? '');
  }

  useRealSkill(skillId: number): void {
    const level = this.getSkillLevel(skillId);
    if (this.canUseSkill(Data.getItem('SkillDataNew', skillId), level)) this.owner.useSkill(skillId, level);
  }

  onSkillBegin(skillId: number, level: number): void {
    const { owner } = this;
    this._bulletIndex = 0;
    if (this.nextSkillId === skillId) this.nextSkillId = 0;
    this.skillId = skillId;
    this.skillLv = level;
    const row = maskedSkillLevel(skillId, level);
    let ratio = owner.getCdRatio(skillId);
    if (isA(owner, 'Peri') && skillId === owner.aoyiSkillId) {
      ratio += 1 - owner.basicCd;
    }
    const ms = Math.ceil((1 - ratio) * plain(row?.cd));
    if (ms > 0) this.addCD(skillId, ms);
    if (!row?.isDependTarget) return;
    const type = plain(row.depend?.type);
    if (type === 1) this._depends = [owner];
    else if (type === 2) this._depends = owner.scene?.getSkillDependTarget(owner, skillId, level);
  }

  /**
   * Called when a frame of the skill's animation launches a bullet. The bullet starts `x` pixels behind the
   * unit.
   */
  addSkillBullet(x: number, _y: number): void {
    const { owner, skillId, skillLv } = this;
    const bullets = Data.getSkillLvItem(skillId, skillLv).skillResCfg?.bullets;
    const index = this._bulletIndex++;
    const entry = bullets?.[index];
    if (!entry || !owner.scene || !mayLaunch(owner.prid, owner.scene)) return;
    const row = maskedSkillLevel(skillId, skillLv);
    let dependTarget: Role | undefined;
    if (row?.isDependTarget) {
      if (!plain(row.depend?.type)) return;
      dependTarget = this._depends?.[index] ?? this._depends?.at(-1);
      if (!dependTarget || dependTarget.isDead) return;
    }
    const pos = owner.getTrans();
    if (dependTarget) {
      pos.x = dependTarget.x;
      pos.y = dependTarget.y + dependTarget.z;
    }
    launchBullet(owner.scene, entry, this.#sender(skillId, skillLv), pos, {
      num: Math.max(1, bullets.length),
      mx: -x,
      dependTarget,
    });
  }

  onSkillEnd(skillId: number, level: number, interrupted: boolean): void {
    const { owner } = this;
    this._bulletIndex = 0;
    this._depends = undefined;
    const { scene } = owner;
    if (!interrupted && scene && mayLaunch(owner.prid, scene)) {
      for (const bId of Data.getSkillLvItem(skillId, level).skillResCfg?.endBullets ?? []) {
        launchBullet(scene, { bId }, this.#sender(skillId, level), owner.getTrans());
      }
    }
    this.skillId = this.skillLv = 0;
  }

  #sender(skillId: number, skillLevel: number): Sender {
    const { prid, $eid, side, right } = this.owner;
    return { casterrid: prid, castereid: $eid, skillId, skillLevel, side, right };
  }

  // Buffs that units give to themselves and to others

  applySelfBuffList(addType: number): void {
    const { owner } = this;
    for (const [buffId, level] of [...(this.serverBuffs.get(addType) ?? [])]) {
      for (const target of this.#targetsOf(buffId)) {
        target.skill.applyBuffId(buffId, level, owner.prid, owner.$eid, owner.right, owner.side);
      }
    }
    if (addType !== AddType.ENTERED) return;
    for (const buffId of maskedRow('HeroData', owner.heroId)?.buffList ?? []) {
      this.applyBuffId(plain(buffId), 1, owner.prid, owner.$eid, owner.right, owner.side);
    }
  }

  applyOtherBuffList(addType: number): void {
    const granted = this.owner.scene?.getOtherBuffList(this.owner, addType);
    for (const [buffId, { level, casterrid, castereid, right, side }] of granted ?? []) {
      this.applyBuffId(buffId, level, casterrid, castereid, right, side);
    }
  }

  /**
   * Collects the buffs that this unit gives to `target`. If several units give the same buff, the highest
   * level is used.
   */
  getOtherBuffList(
    target: Role,
    addType: number,
    gathered: Map<number, GrantedBuff> = new Map(),
  ): Map<number, GrantedBuff> {
    const { owner } = this;
    if (target === owner) return gathered;
    for (const [buffId, level] of this.serverBuffs.get(addType) ?? []) {
      if (!level || (gathered.get(buffId)?.level ?? 0) >= level || !this.#reaches(buffId, target)) continue;
      const { prid: casterrid, $eid: castereid, right, side } = owner;
      gathered.set(buffId, { level, casterrid, castereid, right, side });
    }
    return gathered;
  }

  #reaches(buffId: number, target: Role): boolean {
    const { owner } = this;
    const rule = BUFF_TARGETS[plain(maskedRow('BuffDataNew', buffId)?.addTarget, 1)];
    if (!rule || !owner.scene) return false;
    const [kind, relation] = rule;
    return isA(target, kind) && relation(owner, target, owner.scene);
  }

  applyBuffId(
    buffId: number,
    level: number,
    casterrid: number,
    castereid: number,
    right: boolean,
    side: number,
  ): void {
    const { buff } = this.owner;
    if (!buffId || !level) return;
    if (plain(maskedRow('BuffDataNew', buffId)?.addType) !== AddType.STOIC && buff.hasBuff(buffId)) return;
    buff.addBuff(buffId, getBuffExtraData(buffId, level, 0, casterrid, castereid, 0, 0, right, side, 1, 1));
  }

  removeBuffs(buffIds: Iterable<number>): void {
    for (const buffId of buffIds) {
      for (const target of this.#targetsOf(buffId)) target.buff.delBuffId(buffId);
    }
  }

  clearBuffs(addType = 0): void {
    for (const [type, buffs] of [...this.serverBuffs]) {
      if (!addType || type === addType) this.removeBuffs([...buffs.keys()]);
    }
  }

  #targetsOf(buffId: number): readonly Role[] {
    return this.owner.scene?.getBuffTargets(this.owner, buffId) ?? [this.owner];
  }
}

function highest({ srcList = {} }: Grant, level = 0): number {
  return Object.values(srcList).reduce((max, source) => Math.max(max, source.level ?? 1), level);
}

function refuse(message: string, showsMessage: boolean): false {
  if (showsMessage) Prompt.msgId(message);
  return false;
}

classes.register('com.Skill', Skill);
