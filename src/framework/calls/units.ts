import { calls } from '#platform/core/remote/calls';

/** This client neither sends nor uses this call. */
const jump = 'nt: uint, x: float, y: float';
/** This client neither sends nor uses this call. */
const move = 'nt: uint, x: float, y: float, dir: int8';
const pos = 'x: float, y: float, right: bool';
/** This client neither sends nor uses this call. */
const rigid =
  'nt: uint, x: float, y: float, noGravityTime: float, velocity: float, gravitySpeed: float, gravityExistTime: float, mos: array';
const skill = 'nt: uint, skillId: int';
/** This client neither sends nor uses this call. */
const skillJoy = 'nt: uint, skillId: int, x: float, y: float';
const hit = 'eid: int48, skillId: int, hurtNum: float';

/** Calls of the entities that fight. */
export const unitCalls = [
  calls('Role', {
    base: 'Sprite',
    abstract: true,
    client: {
      /** The client doesn't use this call. */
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
      /** Moves the unit to this position at once. */
      onSynPos: pos,
      /** Changes an attribute of the unit. `name` is the name in AttData. */
      onSynProp: 'name: string, value: double',
      onSynRigid: rigid,
      /** The client doesn't use this call. */
      onSynUseSkill: skill,
      onSynUseSkillJoy: skillJoy,
    },
    hall: {
      /**
       * Damage that a unit of the client's player has dealt to `eid` since the last report, which was about a second
       * ago. Negative damage heals. Only sent in shared rooms. `skillId` is 0. `RoomAgent.monsterAttak` reports the
       * damage of monsters.
       */
      attack: hit,
      /**
       * Damage that the unit has taken from `eid`. Only use it if `isActivate` of the attacking player is false,
       * because that player's client then doesn't report it.
       */
      beAttack: hit,
      /** The player uses a skill in an FRoom. Repeat it with `onUpdateStep`. */
      sendUseSkill: 'skillId: int',
      /** The client never sends this call. */
      synAddBuff: 'nt: uint, buffId: int, skillId: int, roleEid: int, right: bool',
      synJump: jump,
      synJumpDown: jump,
      synMove: move,
      /** The client never sends this call. */
      synPos: pos,
      synRigid: rigid,
      /** The unit has used a skill. Needs no answer. */
      synUseSkill: skill,
      synUseSkillJoy: skillJoy,
    },
  }),
  calls('Avatar', {
    base: 'Role',
    first: 1044,
    hall: {
      /** The avatar transforms in an FRoom. Repeat it with `onUpdateStep`. */
      synTrans: '',
    },
  }),
  calls('Hero', { base: 'Role', first: 1249 }),
  calls('Monster', { base: 'Role', first: 1400 }),
] as const;
