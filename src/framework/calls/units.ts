import { calls } from '#platform/core/remote/calls';

const jump = 'nt: uint, x: float, y: float';
const move = 'nt: uint, x: float, y: float, dir: int8';
const pos = 'x: float, y: float, right: bool';
const rigid =
  'nt: uint, x: float, y: float, noGravityTime: float, velocity: float, gravitySpeed: float, gravityExistTime: float, mos: array';
const skill = 'nt: uint, skillId: int';
const skillJoy = 'nt: uint, skillId: int, x: float, y: float';
const hit = 'eid: int48, skillId: int, hurtNum: float';

/**
 * Calls of the entities that fight. The clients of a shared room use these calls to inform each other about the actions
 * of their units.
 */
export const unitCalls = [
  calls('Role', {
    base: 'Sprite',
    abstract: true,
    client: {
      onSynAddBuff: 'nt: uint, buffID: int, skillId: int, roleeid: int, right: bool',
      /**
       * `props` is a list of UnitProp, and `skillData` a list of SkillSlot. `otherSkillList` and `otherBuffList`
       * contain skills and buffs that come from other entities, as a JSON list of `{ _id_, srcList: { entity: { level }
       * } }`.
       */
      onSynHeroInfo: 'props: array, skillData: array, otherSkillList: string, otherBuffList: string',
      onSynJump: jump,
      onSynJumpDown: jump,
      onSynMove: move,
      onSynPos: pos,
      onSynProp: 'name: string, value: double',
      /** The client ignores this call, so `mos` can be an empty list. */
      onSynRigid: rigid,
      onSynUseSkill: skill,
      onSynUseSkillJoy: skillJoy,
    },
    hall: {
      attack: hit,
      beAttack: hit,
      sendUseSkill: 'skillId: int',
      synAddBuff: 'nt: uint, buffId: int, skillId: int, roleEid: int, right: bool',
      synJump: jump,
      synJumpDown: jump,
      synMove: move,
      synPos: pos,
      /** The client never sends this call. */
      synRigid: rigid,
      synUseSkill: skill,
      synUseSkillJoy: skillJoy,
    },
  }),
  calls('Avatar', { base: 'Role', first: 1044, hall: { synTrans: '' } }),
  calls('Hero', { base: 'Role', first: 1249 }),
  calls('Monster', { base: 'Role', first: 1400 }),
] as const;
