import type { BulletEntry } from '#data/creationRecords';
import type { TableRules } from '#data/tables';
import type { ColorValue } from '#platform/core/richText';

/** Where a target may stand, seen from the living hero of the caster's player. */
export interface HitArea {
  num?: number;
  offsetx?: number;
  offsety?: number;
  width?: number;
  height?: number;
}

/** Lists with a value for each level hold the last one for all further levels. */
declare module '#data/tables' {
  interface Tables {
    ArmorLvData: ArmorLvData[];
    DefenceActionData: DefenceActionData[];
    EffectResData: EffectResData[];
    UpgradeData: UpgradeData[];
  }

  interface AttData {
    /** The word that floats up when a buff changes it. */
    resName?: string;
  }

  interface AvatarData {
    /** The fashion that stands for its first weapon. */
    weapon?: string;
  }

  interface ExteriorData {
    exteriorRes?: string;
  }

  interface HeroData {
    /** Points of one step. */
    moveSpeedX?: number;
    moveSpeedY?: number;
    ai?: number;
    /** Monsters only: all others can. */
    canMove?: boolean;
    /** It rushes at a target that comes this near. */
    teleDistance?: number;
    /** 1 fire, 2 ice, 3 wood. */
    element?: number;
    /** Nothing ever throws it off balance. */
    bati?: boolean;
    /** Of 100 times that it gets up, so many bring this buff. */
    batiProbability?: number;
    batiDefenceBuff?: number;
    /** After so many blows comes this buff. */
    batiNum?: number;
    batiBuff?: number;
    /** After the loss of so many percent of its health comes this buff. */
    batihpNum?: number;
    batihpBuff?: number;
    /** It always has these. */
    buffList?: number[];
    isShowTitle?: boolean;
    isShowHalo?: boolean;
    appearSound?: string;
    /** It says one of these when it has entered. */
    enterDialogue?: string[];
  }

  interface HeroResData {
    /** The folder of its pictures. */
    res?: string;
    /** The icon of its head. */
    header?: string;
    /** Where the box stands on the unit: 1 above its feet, 2 around them, 3 below them. */
    pivot?: number;
    width?: number;
    height?: number;
    enter?: { type?: number; offsetx?: number; offsety?: number };
  }

  interface SkillDataNew {
    /** 1 while the avatar lives, 2 while any hero of the player lives. */
    deadLimit?: number;
    /** What a hit adds to the combo; 1 without it. */
    caromRatio?: number;
  }

  interface SkillLevel {
    /** Its bullets start at those whom it found when it began. */
    isDependTarget?: boolean;
    /** Type 1 is the caster, 2 whoever stands in the area. */
    depend?: HitArea & { type?: number; hitType?: number };
  }

  interface SkillResData {
    attackAction?: string;
    /** The skill's name crosses the screen. */
    nameEffectId?: string;
    nameAction?: string;
    /** The scene takes this colour meanwhile. */
    sceneMaskAlpha?: number;
    sceneMaskColor?: number;
  }

  interface BulletDataNew {
    /** A row of EffectResData. */
    artNumber?: number;
    pivot?: number;
    width?: number;
    height?: number;
    moveRateX?: number;
    moveRateY?: number;
    /** Whom it can hit; the types are those of the target search. */
    hit?: HitArea & { type?: number };
    /** It hits nobody. */
    obtacle?: boolean;
    /** 0 for no limit. */
    sameTargetHitCount?: number;
    maxHitCount?: number;
    /** Bullets that its end brings. */
    endBullets?: number[];
  }

  interface BulletStage {
    /** The box that strikes, seen from the bullet. */
    offsetX?: number;
    offsetY?: number;
    width?: number;
    height?: number;
    /** Beyond this many points above or below its owner it reaches nobody; 0 for no limit. */
    rangeY?: number;
    /** A row of DefenceActionData: how a target takes the blow. */
    defenceId?: number;
    /** A row of EffectResData. */
    effect?: number;
    /** 1 thrown by the speeds, 2 pushed by the pictures of the blow's action. */
    moveType?: number;
    moveRateX?: number;
    moveRateY?: number;
    /** Points a second. */
    speedX?: number;
    speedY?: number;
    /** 1 along the bullet's way, 2 away from its owner. */
    bulletDirType?: number;
    /** Steps before it begins to move. */
    skipFrameX?: number;
    skipFrameY?: number;
  }

  interface BuffDataNew {
    /** Stacks of a new one. */
    initSuper?: number;
    /** Milliseconds from one effect to the next. */
    actionInterval?: number;
    /** A class by which others refuse and remove it. An invincible unit refuses 1 and 4. */
    buffType?: number;
    immune?: BuffImmunity;
    /** A second one 0 replaces the first, 1 adds to its stacks, 2 adds to its time, 3 lies beside it. */
    superType?: number;
    maxSuper?: number;
    addSuper?: number;
    /** Comes when the stacks reach their limit. */
    maxSupperBuffId?: number;
    existNum?: number;
    /** It joins with those of other casters. */
    canSuperDifferent?: boolean;
    isReset?: boolean;
    /** Its first effect comes at once. */
    instantEffect?: boolean;
    addState?: number[];
    /** 1 reads `dependAttr` from its holder, not from its caster. */
    dependTargetType?: number;
    /** 1 lets a dependent value grow by its rate with each stack. */
    addedType?: number;
    bullets?: { bullet?: BulletEntry }[];
    /** Of buffs that a server grants: when they come (1 to 4), and to whom (1 to 8). */
    addType?: number;
    addTarget?: number;
  }

  interface BuffImmunity {
    /** 1 takes a stack of the oldest match, 2 removes it, 3 removes all; 4 also keeps them away. */
    optType?: number;
    removeBuffIds?: number[];
    removeBuffType?: number;
    removeExistType?: number[];
    removeExistLevel?: number;
    existType?: number;
    existLevel?: number;
  }

  interface BuffTrigger {
    /** 1 what befalls the holder, 2 what the holder does to others. */
    event?: number;
    source?: number;
    targetType?: number;
    /** 1 hands its stacks on. */
    inheritSuper?: number;
    /** 1 removes it after the last time. */
    autoDel?: number;
  }

  interface BuffDamage {
    /** 1 damage, 2 healing. */
    effectType?: number;
    /** 0 is held off by defence; 3 also by nothing else of the target's. */
    type?: number;
    dependTargetType?: number;
    pveRate?: number[];
    pvpRate?: number[];
    /** One factor for all levels. */
    hurtRete?: number;
  }

  interface BuffResData {
    /** Rows of EffectResData: at its beginning, while it lies, and at its end. */
    addBuffEffectId?: number;
    buffEffectId?: number;
    removeBuffEffectId?: number;
  }

  interface CaromData {
    caromLv?: number;
    /** Hits that this level asks for beyond those before it. */
    caromLvUp?: number;
    caromBuff?: number;
    /** Milliseconds until the next hit must come. */
    time?: number;
  }

  interface CombatAI {
    /** It opens with these, in order. */
    initSkills?: number[];
    /** Then it takes the first that it can use. */
    skillList?: AISkill[];
  }

  interface AISkill {
    id: number;
    skillId: number;
    /** How often it is thought of; 1 without it. */
    rate?: number;
    /** Seconds before it comes again. */
    cycle?: number;
  }

  interface ConstantData {
    /** The amount of defence that halves a chance, or a blow. */
    const?: number;
  }

  interface WarSpirit {
    /** Milliseconds. */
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
    /** The folder of its pictures. */
    res?: string;
    /** Actions before and behind what it befalls. */
    frontAction?: string;
    backAction?: string;
    /** Colours whom it befalls. */
    color?: ColorValue;
    /** 0 among the units, 1 around all of them, 2 over the view, 3 over the interface. */
    target?: number;
  }

  interface SystemParamData {
    /** Points of a step, for heroes without a speed of their own. */
    HERO_MOVE_SPEED: { speedx: string; speedy: string };
  }

  /** Looks that grow with a level: those of halos, of titles. */
  interface UpgradeData {
    id: number;
    data?: UpgradeLevel[];
  }
  interface UpgradeLevel {
    /** The folder of its effect. */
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
