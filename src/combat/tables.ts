import type { BulletEntry } from '#data/creationRecords';
import type { TableRules } from '#data/tables';
import type { ColorValue } from '#platform/core/richText';

/**
 * Area in which targets can be hit, relative to the first living hero of the player who has used the skill.
 */
export interface HitArea {
  num?: number;
  offsetx?: number;
  offsety?: number;
  width?: number;
  height?: number;
}

/**
 * Some columns contain a list with a value for each level. Levels beyond the end of the list use the last
 * value.
 */
declare module '#data/tables' {
  interface Tables {
    ArmorLvData: ArmorLvData[];
    DefenceActionData: DefenceActionData[];
    EffectResData: EffectResData[];
    UpgradeData: UpgradeData[];
  }

  interface AttData {
    /**
     * Word that floats up when a buff changes the attribute. Use the words of the sample, because the font contains
     * only certain words.
     */
    resName?: string;
  }

  interface AvatarData {
    /** Name of the folder with the pictures of the avatar's first weapon. */
    weapon?: string;
  }

  interface ExteriorData {
    /** Name of the animation in fights. */
    exteriorRes?: string;
  }

  interface HeroData {
    /** Horizontal speed in pixels per step. */
    moveSpeedX?: number;
    /** Vertical speed in pixels per step. */
    moveSpeedY?: number;
    /** Row of CombatAI. */
    ai?: number;
    /** Whether a monster can move. Other units can always move. */
    canMove?: boolean;
    /** Distance to the target in pixels at which the unit starts a charge. */
    teleDistance?: number;
    /** Element: 1 fire, 2 ice, 3 wood. */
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
    /** IDs of buffs that the unit always has. */
    buffList?: number[];
    /** Whether the unit's titles are shown. */
    isShowTitle?: boolean;
    /** Whether the unit's halo is shown. */
    isShowHalo?: boolean;
    /** Name of the sound that is played when the unit enters. */
    appearSound?: string;
    /** Texts for the speech bubble. The unit says one of them after it has entered. */
    enterDialogue?: string[];
  }

  interface HeroResData {
    /** Name of the folder with the unit's pictures. */
    res?: string;
    /** Name of the image that shows the unit's head. */
    header?: string;
    /** Position of the unit in its hit box: 1 lower edge, 2 centre, 3 upper edge. */
    pivot?: number;
    /** Width of the hit box in pixels. */
    width?: number;
    /** Height of the hit box in pixels. */
    height?: number;
    /**
     * Place where a pet or peri appears. `type` 1: centre of the view, 2: above it, 3: in front of the avatar, 5:
     * behind the avatar, both with an offset in pixels, 4 and 6: at the avatar's position, in front and behind.
     */
    enter?: { type?: number; offsetx?: number; offsety?: number };
  }

  interface SkillDataNew {
    /**
     * Condition for using the skill: 1 the player's avatar must be alive, 2 at least one of the player's
     * heroes must be alive.
     */
    deadLimit?: number;
    /** Number by which each hit of the skill increases the combo. 1 by default. */
    caromRatio?: number;
  }

  interface SkillLevel {
    /**
     * Whether the bullets start at the positions of the targets. The targets are selected when the skill
     * begins.
     */
    isDependTarget?: boolean;
    /**
     * Selection of the targets. `type` 1: the caster. `type` 2: units in the area; `hitType` selects enemies
     * or allies, and `num` can limit their number.
     */
    depend?: HitArea & { type?: number; hitType?: number };
  }

  interface SkillResData {
    attackAction?: string;
    /** Name of the effect that shows the skill's name. */
    nameEffectId?: string;
    nameAction?: string;
    /** Opacity of the colour that covers the scene during the skill. */
    sceneMaskAlpha?: number;
    sceneMaskColor?: number;
  }

  interface BulletDataNew {
    /** ID of the bullet's effect in EffectResData. */
    artNumber?: number;
    pivot?: number;
    width?: number;
    height?: number;
    moveRateX?: number;
    moveRateY?: number;
    /**
     * Area and type of the targets: 0 all units, 1 enemies, 2 units of the own team, 3 units of the same player, 4 the
     * player's avatar, 5 all avatars, 12 the caster, 13 the unit at which the bullet started. With 6 to 11, only units
     * in the area count: enemies with even numbers, units of the own team with odd ones.
     */
    hit?: HitArea & { type?: number };
    /** Whether the bullet can't hit any unit. */
    obtacle?: boolean;
    /** Maximum number of hits on the same target. 0 means no limit. */
    sameTargetHitCount?: number;
    /** Maximum number of hits on all targets together. 0 means no limit. */
    maxHitCount?: number;
    /** IDs of bullets that are launched when this bullet ends. */
    endBullets?: number[];
  }

  interface BulletStage {
    /** Left edge of the area that is hit, relative to the bullet, in pixels. */
    offsetX?: number;
    offsetY?: number;
    /** Width of the area in pixels. */
    width?: number;
    /** Height of the area in pixels. */
    height?: number;
    /** Maximum vertical distance between the bullet's owner and a target, in pixels. 0 means no limit. */
    rangeY?: number;
    /** ID in DefenceActionData of the target's reaction to the hit. */
    defenceId?: number;
    /** ID in EffectResData of the effect that is shown on the target. */
    effect?: number;
    /**
     * 1 if `speedX` and `speedY` determine the target's movement, 2 if the frames of the target's animation
     * do.
     */
    moveType?: number;
    /** Factor for the horizontal movement of the target's animation. 1 by default. */
    moveRateX?: number;
    moveRateY?: number;
    /** Horizontal speed of the target after the hit, in pixels per second. */
    speedX?: number;
    /** Vertical speed of the target after the hit, in pixels per second. */
    speedY?: number;
    /** Direction of the target's movement: 1 the bullet's direction, 2 away from the bullet's owner. */
    bulletDirType?: number;
    /** Number of steps between the hit and the start of the target's horizontal movement. */
    skipFrameX?: number;
    skipFrameY?: number;
  }

  interface BuffDataNew {
    /** Number of stacks that a new buff has. */
    initSuper?: number;
    /** Milliseconds between two effects of the buff. */
    actionInterval?: number;
    /**
     * Type of the buff. Other buffs can remove or refuse all buffs of a type. Invincible units refuse the
     * types 1 and 4.
     */
    buffType?: number;
    immune?: BuffImmunity;
    /**
     * Effect of adding a buff that the unit already has: 0 replaces the old buff, 1 adds stacks to the old
     * buff, 2 extends the old buff's duration, 3 keeps both buffs.
     */
    superType?: number;
    /** Maximum number of stacks, 999 by default. */
    maxSuper?: number;
    /** Number of stacks that are added if the unit already has the buff. 1 by default. */
    addSuper?: number;
    /** ID of the buff that is added when the number of stacks reaches `maxSuper`. */
    maxSupperBuffId?: number;
    /** Maximum number of these buffs on a unit; 0 for no limit. */
    existNum?: number;
    /** Whether the buff is merged with the same buff from a different caster. */
    canSuperDifferent?: boolean;
    /** Whether added stacks restart the buff's duration. */
    isReset?: boolean;
    /** Whether the buff has its first effect immediately, and not after the first interval. */
    instantEffect?: boolean;
    /** States that the unit has as long as the buff: 1 doesn't react to hits, 2 frozen, 3 invincible, 4 locked. */
    addState?: number[];
    /** Unit whose attribute `dependAttr` is used: 1 the unit that has the buff, otherwise the caster. */
    dependTargetType?: number;
    /** Set to 1 if a value that depends on an attribute grows exponentially with the number of stacks. */
    addedType?: number;
    bullets?: { bullet?: BulletEntry }[];
    /**
     * Occasion on which the buff is added: 1 the unit has entered, 2 the stoic appears, 3 the first enemy is
     * in view, 4 the avatar transforms. Only used for buffs that the server grants.
     */
    addType?: number;
    /**
     * Units that receive the buff: 1 only the unit itself, 2 the player's avatar, 3 all units of the player, 4 all
     * enemies, 5 enemy avatars, 6 enemy soldiers, 7 enemy goddesses, 8 all units of the team. Only used for buffs that
     * the server grants.
     */
    addTarget?: number;
  }

  interface BuffImmunity {
    /**
     * Effect on the buffs that match the rule: 1 removes a stack of the oldest buff, 2 removes the oldest
     * buff, 3 removes all buffs, 4 removes all buffs and refuses new ones. Only buffs with an `immune` column
     * can be refused.
     */
    optType?: number;
    /** IDs of the buffs that match. */
    removeBuffIds?: number[];
    /** `buffType` of the buffs that match. */
    removeBuffType?: number;
    /** Values of `existType` that match, up to the `existLevel` in `removeExistLevel`. */
    removeExistType?: number[];
    removeExistLevel?: number;
    /** Kind of this buff for the rules of other buffs. */
    existType?: number;
    /** Strength of this buff for the rules of other buffs. */
    existLevel?: number;
  }

  interface BuffTrigger {
    /**
     * Event to which the buff reacts: 1 death by damage, 2 critical hit, 3 parried hit, 4 refused buff, 5 buff before
     * it is added, 6 added buff, 7 removed buff, 8 buff with its maximum of stacks, 9 damage or healing; 10 to 12 hit
     * by an attacker whose element is strong against the target; 13 and 14 avatar with less than 60 or 30 percent of
     * its health.
     */
    event?: number;
    /**
     * Events that fire the trigger: 1 events of the unit that has the buff, 2 events that this unit causes on
     * other units.
     */
    source?: number;
    /**
     * Units that receive the buff of the trigger: 1 the unit with the trigger, 2 the unit that has caused the event, 3
     * the unit that has given the buff with the trigger, 4 the target of the event, 6 the player's avatar, 7 all units
     * of the player, 8 all enemies, 9 enemy soldiers, 10 enemy avatars, 11 enemy goddesses, 12 all units of the team.
     */
    targetType?: number;
    /** Set to 1 if the buff that the trigger adds gets as many stacks as the buff with the trigger. */
    inheritSuper?: number;
    /** Set to 1 if the buff is removed after the last use of its trigger. */
    autoDel?: number;
  }

  interface BuffDamage {
    /** Kind of effect: 1 damage, 2 healing. */
    effectType?: number;
    /**
     * Kind of damage: 0 is reduced by all of the target's defence attributes. 3 can't be parried, and ignores the
     * target's `pd` and `defAtk` and the caster's `damageIncreaseRate`. All other kinds only ignore `pd`.
     */
    type?: number;
    /** Unit whose `dependAttr` is used: 1 the unit that has the buff, otherwise the caster. */
    dependTargetType?: number;
    /** Additional fraction of damage to monsters. */
    pveRate?: number[];
    /** Additional fraction of damage to players' units. */
    pvpRate?: number[];
    /** Factor for damage and healing. Unlike `dependRate`, it is the same at all levels. */
    hurtRete?: number;
  }

  interface BuffResData {
    /** ID in EffectResData of the effect that is shown when the buff is added. */
    addBuffEffectId?: number;
    /** ID in EffectResData of the effect that is shown as long as the unit has the buff. */
    buffEffectId?: number;
    /** ID in EffectResData of the effect that is shown when the buff is removed. */
    removeBuffEffectId?: number;
  }

  interface CaromData {
    caromLv?: number;
    /** Number of hits that are needed for the next level. The hits for previous levels aren't included. */
    caromLvUp?: number;
    caromBuff?: number;
    /** Milliseconds without a hit after which the combo ends. */
    time?: number;
  }

  interface CombatAI {
    /** IDs of the skills that the unit uses first, in this order. */
    initSkills?: number[];
    /**
     * Skills that the unit uses after those of `initSkills`. The unit uses the first skill in the list that
     * is possible.
     */
    skillList?: AISkill[];
  }

  interface AISkill {
    id: number;
    skillId: number;
    /** Probability that the unit considers this skill. 1 by default. */
    rate?: number;
    /** Seconds until the unit can use this entry of its skill list again. */
    cycle?: number;
  }

  interface ConstantData {
    /** Divisor that converts attributes to probabilities, for targets of this level. */
    const?: number;
  }

  interface WarSpirit {
    /** Milliseconds from the start of a transformation until the avatar can transform again. */
    cd?: number;
    /** Milliseconds from the start of a fight until the avatar can transform. */
    beginCd?: number;
    /** Duration of a transformation in milliseconds. */
    continuedTime?: number;
  }

  interface ArmorLvData {
    id: number;
    /** Level of the stoic's skills. */
    skillLv?: number;
  }

  interface DefenceActionData {
    id: number;
    defenceAction: string;
  }

  interface EffectResData {
    id: number;
    /** Folder with the pictures of the effect. */
    res?: string;
    /** Action of the animation in front of the target. */
    frontAction?: string;
    /** Action of the animation behind the target. */
    backAction?: string;
    /** Colour of the target during the effect. */
    color?: ColorValue;
    /**
     * Place of the effect. 0: among the units. 1: in front of all units and behind them. 2: like 1, but fixed
     * on the screen. 3: fixed on the screen, in front of the map.
     */
    target?: number;
  }

  interface SystemParamData {
    /** Speed in pixels per step of units that have no speed in HeroData. */
    HERO_MOVE_SPEED: { speedx: string; speedy: string };
  }

  /** Halos or titles of one kind, by level. */
  interface UpgradeData {
    id: number;
    data?: UpgradeLevel[];
  }
  interface UpgradeLevel {
    /** Folder with the pictures of the halo or title. */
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
