import type { BulletEntry } from '#data/creationRecords';
import type { TableRules } from '#data/tables';
import type { ColorValue } from '#platform/core/richText';

/** Area of possible targets, relative to the living hero of the caster's player. */
export interface HitArea {
  num?: number;
  offsetx?: number;
  offsety?: number;
  width?: number;
  height?: number;
}

/** In lists with a value for each level, the last one also counts for all further levels. */
declare module '#data/tables' {
  interface Tables {
    ArmorLvData: ArmorLvData[];
    DefenceActionData: DefenceActionData[];
    EffectResData: EffectResData[];
    UpgradeData: UpgradeData[];
  }

  interface AttData {
    /** Floating text for buffs that change the attribute. */
    resName?: string;
  }

  interface AvatarData {
    /** Resource of the first weapon. */
    weapon?: string;
  }

  interface ExteriorData {
    exteriorRes?: string;
  }

  interface HeroData {
    /** Pixels per step. */
    moveSpeedX?: number;
    moveSpeedY?: number;
    ai?: number;
    /** Whether a monster can move. All other units can. */
    canMove?: boolean;
    /** Distance in pixels from which the unit charges at a target. */
    teleDistance?: number;
    /** 1 for fire, 2 for ice, 3 for wood. */
    element?: number;
    /** Whether the unit never reacts to hits. */
    bati?: boolean;
    /** Probability in percent that the unit receives `batiDefenceBuff` when it gets up. */
    batiProbability?: number;
    batiDefenceBuff?: number;
    /** Number of hits after which the unit receives `batiBuff`. */
    batiNum?: number;
    batiBuff?: number;
    /** Lost health in percent after which the unit receives `batihpBuff`. */
    batihpNum?: number;
    batihpBuff?: number;
    /** Permanent buffs. */
    buffList?: number[];
    isShowTitle?: boolean;
    isShowHalo?: boolean;
    appearSound?: string;
    /** Lines, one of which the unit says after its entry. */
    enterDialogue?: string[];
  }

  interface HeroResData {
    /** Folder of the pictures. */
    res?: string;
    /** Icon of the head. */
    header?: string;
    /** Part of the hit box at the unit's position: 1 for the lower edge, 2 for the centre, 3 for the upper edge. */
    pivot?: number;
    width?: number;
    height?: number;
    enter?: { type?: number; offsetx?: number; offsety?: number };
  }

  interface SkillDataNew {
    /** Condition: 1 if the avatar must be alive, 2 if any hero of the player must be. */
    deadLimit?: number;
    /** Number that a hit adds to the combo. Default: 1. */
    caromRatio?: number;
  }

  interface SkillLevel {
    /** Whether the bullets start at the targets that the skill found when it began. */
    isDependTarget?: boolean;
    /** Targets: type 1 for the caster, 2 for units in the area. */
    depend?: HitArea & { type?: number; hitType?: number };
  }

  interface SkillResData {
    attackAction?: string;
    /** Effect with the skill's name. */
    nameEffectId?: string;
    nameAction?: string;
    /** Colour mask of the scene during the skill. */
    sceneMaskAlpha?: number;
    sceneMaskColor?: number;
  }

  interface BulletDataNew {
    /** Row ID in "EffectResData". */
    artNumber?: number;
    pivot?: number;
    width?: number;
    height?: number;
    moveRateX?: number;
    moveRateY?: number;
    /** Possible targets; `type` as in roomTargets.ts. */
    hit?: HitArea & { type?: number };
    /** Whether the bullet hits nothing. */
    obtacle?: boolean;
    /** Maximum number of hits per target; 0 for no limit. */
    sameTargetHitCount?: number;
    /** Maximum number of hits in total; 0 for no limit. */
    maxHitCount?: number;
    /** Bullets launched at the end. */
    endBullets?: number[];
  }

  interface BulletStage {
    /** Hit area, relative to the bullet. */
    offsetX?: number;
    offsetY?: number;
    width?: number;
    height?: number;
    /** Maximum vertical distance between owner and target, in pixels; 0 for no limit. */
    rangeY?: number;
    /** Row ID in "DefenceActionData": reaction of the target. */
    defenceId?: number;
    /** Row ID in "EffectResData". */
    effect?: number;
    /** 1 for a movement by the speeds, 2 for one by the target's animation. */
    moveType?: number;
    moveRateX?: number;
    moveRateY?: number;
    /** Pixels per second. */
    speedX?: number;
    speedY?: number;
    /** 1 for the bullet's direction, 2 for away from its owner. */
    bulletDirType?: number;
    /** Number of steps before the movement begins. */
    skipFrameX?: number;
    skipFrameY?: number;
  }

  interface BuffDataNew {
    /** Initial number of stacks. */
    initSuper?: number;
    /** Milliseconds between two effects. */
    actionInterval?: number;
    /** Type, by which other buffs refuse and remove this one. Invincible units refuse types 1 and 4. */
    buffType?: number;
    immune?: BuffImmunity;
    /** Effect of a second buff: 0 replaces the first, 1 adds stacks, 2 adds time, 3 is separate. */
    superType?: number;
    maxSuper?: number;
    addSuper?: number;
    /** Buff added when the stacks reach the limit. */
    maxSupperBuffId?: number;
    existNum?: number;
    /** Whether buffs of different casters are merged. */
    canSuperDifferent?: boolean;
    isReset?: boolean;
    /** Whether the first effect is immediate. */
    instantEffect?: boolean;
    addState?: number[];
    /** 1 to read `dependAttr` from the unit with the buff instead of the caster. */
    dependTargetType?: number;
    /** 1 for compound growth of a dependent value with each stack. */
    addedType?: number;
    bullets?: { bullet?: BulletEntry }[];
    /** Occasion on which the buff is added, from 1 to 4. Only for buffs that the server grants. */
    addType?: number;
    /** Units that receive the buff, from 1 to 8. Only for buffs that the server grants. */
    addTarget?: number;
  }

  interface BuffImmunity {
    /** 1 removes a stack of the oldest matching buff, 2 removes that buff, 3 removes all, 4 also refuses new ones. */
    optType?: number;
    removeBuffIds?: number[];
    removeBuffType?: number;
    removeExistType?: number[];
    removeExistLevel?: number;
    existType?: number;
    existLevel?: number;
  }

  interface BuffTrigger {
    /** Event that fires the trigger. */
    event?: number;
    /** 1 for events of the unit with the buff, 2 for events that this unit causes on others. */
    source?: number;
    targetType?: number;
    /** 1 to pass the number of stacks on. */
    inheritSuper?: number;
    /** 1 to remove the buff after its last use. */
    autoDel?: number;
  }

  interface BuffDamage {
    /** 1 for damage, 2 for healing. */
    effectType?: number;
    /** 0 if defence reduces the damage; 3 ignores all protection but the general damage reduction. */
    type?: number;
    dependTargetType?: number;
    pveRate?: number[];
    pvpRate?: number[];
    /** Factors for all levels. */
    hurtRete?: number;
  }

  interface BuffResData {
    /** Effect at the start of the buff, as a row of `EffectResData`. */
    addBuffEffectId?: number;
    /** Effect that lasts as long as the buff. */
    buffEffectId?: number;
    /** Effect at the end of the buff. */
    removeBuffEffectId?: number;
  }

  interface CaromData {
    caromLv?: number;
    /** Number of hits of this level, in addition to those of the previous ones. */
    caromLvUp?: number;
    caromBuff?: number;
    /** Maximum milliseconds until the next hit. */
    time?: number;
  }

  interface CombatAI {
    /** Opening skills, in this order. */
    initSkills?: number[];
    /** Further skills. The first usable one is selected. */
    skillList?: AISkill[];
  }

  interface AISkill {
    id: number;
    skillId: number;
    /** Probability that the entry is considered. Default: 1. */
    rate?: number;
    /** Seconds until the entry can be used again. */
    cycle?: number;
  }

  interface ConstantData {
    /** Constant of the level, by which attributes are divided. */
    const?: number;
  }

  interface WarSpirit {
    /** Times in milliseconds. */
    cd?: number;
    beginCd?: number;
    continuedTime?: number;
  }

  interface ArmorLvData {
    id: number;
    skillLv?: number;
  }

  interface DefenceActionData {
    id: number;
    defenceAction: string;
  }

  interface EffectResData {
    id: number;
    /** Folder of the pictures. */
    res?: string;
    /** Action of the animation in front of the target. */
    frontAction?: string;
    /** Action of the animation behind the target. */
    backAction?: string;
    /** Colour of the target during the effect. */
    color?: ColorValue;
    /** Layer: 0 among the units, 1 around all units, 2 in front of the map, 3 in front of the interface. */
    target?: number;
  }

  interface SystemParamData {
    /** Default speed of heroes, in pixels per step. */
    HERO_MOVE_SPEED: { speedx: string; speedy: string };
  }

  /** Halos and titles by level. */
  interface UpgradeData {
    id: number;
    data?: UpgradeLevel[];
  }
  interface UpgradeLevel {
    /** Folder of the effect. */
    res?: string;
  }
}

export const rules: TableRules = {
  refs: {
    BuffDataNew: { maxSupperBuffId: 'BuffDataNew', 'bullets.bullet.bId': 'BulletDataNew' },
    BuffResData: {
      addBuffEffectId: 'EffectResData',
      buffEffectId: 'EffectResData',
      removeBuffEffectId: 'EffectResData',
    },
    BulletDataNew: {
      artNumber: 'EffectResData',
      endBullets: 'BulletDataNew',
      'bullets.defenceId': 'DefenceActionData',
      'bullets.effect': 'EffectResData',
    },
    CaromData: { caromBuff: 'BuffDataNew' },
    CombatAI: { initSkills: 'SkillDataNew', 'skillList.skillId': 'SkillDataNew' },
    HeroData: {
      ai: 'CombatAI',
      batiBuff: 'BuffDataNew',
      batiDefenceBuff: 'BuffDataNew',
      batihpBuff: 'BuffDataNew',
      buffList: 'BuffDataNew',
    },
  },
  ends: { BulletDataNew: ['endBullets'], BuffDataNew: ['maxSupperBuffId'] },
};
