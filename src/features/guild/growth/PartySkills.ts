/*
 * Tracks the player's level in each guild skill and turns these levels into attributes for the
 * heroes. The table supplies the skills, `setPartySkills` or `onUpdatePartySkill` sets their
 * levels, and `keepAtts` and `updateAllHeroPartySkill` hand the resulting attributes to
 * `_partySkillAtts`. One private check decides whether a skill can be raised, and it serves the
 * request as well as the red point.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import type { Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { mergeAtts } from '#player/items/atts';
import { PartyPart } from '../hall/PartyPart';
import { PartySkillInfo } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildSkillAnswered]: { skillId: number; result: number };
  }
}

/** Type of the money that members get for their contributions to the guild. */
export const CONTRIBUTION = 6;

/** Part of `Party` for the guild's skills. They give attributes to all heroes. */
export class PartySkills extends PartyPart {
  readonly _partySkillAtts = new GivenAtts<{ readonly props: Prop[] }>(this.party, {
    props: 'Pty_skId_{0}_{1}',
  });
  /**
   * Each skill of the table is present from the start at level 1, before the server has sent any
   * levels.
   */
  private readonly _partySkillList = new Map(
    Data.getData('PartySkillData').map(({ id }) => [id, new PartySkillInfo(id)]),
  );

  override keepAtts(): void {
    for (const skill of this._partySkillList.values())
      this._partySkillAtts.keep(this.#skillAtts(skill), skill.skillId);
  }

  override clear(): void {
    this._partySkillList.clear();
  }

  /**
   * Only stores levels. Attributes that were handed over before stay as they are until `keepAtts`
   * or `updateAllHeroPartySkill` runs. Unknown IDs are skipped, and skills that aren't listed keep
   * their level.
   */
  setPartySkills(skills: readonly Struct<'PartySkill'>[]): void {
    for (const { skillId, level } of skills) {
      const skill = this.getPartySkillInfoById(skillId);
      if (skill) skill.level = level;
    }
  }

  getPartySkillList(): PartySkillInfo[] {
    return [...this._partySkillList.values()].sort((a, b) => a.skillId - b.skillId);
  }

  getPartySkillInfoById(id: number): PartySkillInfo | undefined {
    return this._partySkillList.get(id);
  }

  getAllSkillAtts(): Prop[] {
    // A level without data gives an empty list, so `mergeAtts` gets one list per skill.
    return mergeAtts(...this.getPartySkillList().map(({ props }) => props ?? []));
  }

  getSkillAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.getAllSkillAtts());
  }

  /** Unused in this project, but kept for extensions. */
  getPartySkillTotalLevel(): number {
    if (this.owner.partyId <= 0) return 0;
    return this.getPartySkillList().reduce((sum, { level }) => sum + level, 0);
  }

  /** Unused in this project, but kept for extensions. */
  isPartySkillCanLearn(): boolean {
    return this.getPartySkillList().some(skill => !this.#whyNotLearn(skill));
  }

  /**
   * Returns the ID of the message that explains why the player can't raise a skill. Returns undefined if the player can
   * raise the skill.
   */
  #whyNotLearn(skill: PartySkillInfo): string | undefined {
    const now = skill.getLvData(skill.level);
    if (skill.level >= (this.partyInfo?.maxSkillLv ?? 0)) return 'party_skill_cur_max';
    if (!skill.getLvData(skill.level + 1)) return 'party_skill_max';
    // Reached at level 0, for example: row 1 exists as the next level, but there is no row for
    // level 0. A skill without any rows already stops at the check before.
    if (!now) return 'party_skill_not_exist';
    return this.owner.checkCurrencyEnough(CONTRIBUTION, now.cost) ? undefined : 'party_contri_notenough';
  }

  updatePartySkill(skillId: number): void {
    // The result is false while the feature isn't open and undefined for an unknown skill; both
    // end the method without a message from here.
    const skill = this.isOpen() && this.getPartySkillInfoById(skillId);
    if (!skill) return;
    const reason = this.#whyNotLearn(skill);
    if (reason) Prompt.msgId(reason);
    else this.owner.hall.updatePartySkill();
  }

  onUpdatePartySkill(skillId: number, level: number, ret: number): void {
    const skill = this.getPartySkillInfoById(skillId);
    if (!ret && skill) {
      // Must come before the update, which computes the attributes from the stored level. If `ret`
      // isn't 0, level and attributes stay the same and only the event is sent.
      skill.level = level;
      this.updateAllHeroPartySkill(skillId);
    }
    App.dispatch(Events.guildSkillAnswered, { skillId, result: ret });
  }

  updateAllHeroPartySkill(skillId: number): void {
    this._partySkillAtts.replace(this.#skillAtts(this.getPartySkillInfoById(skillId)), skillId);
  }

  #skillAtts(skill: PartySkillInfo | undefined) {
    // Undefined when the feature isn't open, the skill is unknown or its level has no attributes.
    // Callers pass that on, so the entry for the skill is then given no attributes.
    const props = this.isOpen(false) ? skill?.props : undefined;
    return props && { props };
  }

  checkPartySkillIdRedTip(): boolean {
    // The server raises the skill in `partySkillId`, so the red point depends on this one, even if
    // others could be paid for.
    const skill = this.getPartySkillInfoById(this.owner.partySkillId);
    return this.party.mayAct && !!skill && !this.#whyNotLearn(skill);
  }
}
