import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { mergeAtts } from '#player/items/atts';
import type { SoulSealEquip } from '#player/items/index';

/** ID of the message with the ascension level that raises the buff. */
const NEXT_BUFF = 118_031;

/** Returns the result of a formula; 0 if the formula doesn't exist. */
const resultOf = (formulaId = 0, ...levels: number[]): number => Data.exprts(formulaId, ...levels) ?? 0;
const attsOf = (formulaId: number | undefined, ...levels: number[]): Prop[] =>
  PropUtils.getPropsByRandomAttId(resultOf(formulaId, ...levels));

/**
 * Parts of attribute names. An attribute of the seal and an attribute of the slot's level are shown in the same line if
 * their names contain the same part.
 */
const FAMILIES = ['hp', 'pd', 'pa'];
const familyOf = (name: string) => FAMILIES.find(family => name.toLowerCase().includes(family));

/**
 * Source of attributes: 1 the seal's base attributes, 2 the seal's special attributes, 3 the slot's level, 4 the slot's
 * ascension level.
 */
type Kind = 1 | 2 | 3 | 4;

/** A slot for a soul seal. It keeps its levels when the seal is replaced. */
export class SoulSlotInfoVo {
  soulSealEquip: SoulSealEquip | undefined;
  lv = 0;
  /** Ascension level of the slot. It also determines the level of the slot's buff. */
  rLv = 0;
  /** Highest grade whose reward the slot has earned. Unused in this project, but kept for extensions. */
  awardLv = 0;
  readonly maxLv: number;
  readonly rmaxLv: number;

  constructor(
    readonly id: number,
    readonly cfg: Loaded<'SoulSealData'> | undefined,
  ) {
    this.maxLv = cfg?.s?.maxLv ?? 0;
    this.rmaxLv = resultOf(cfg?.r?.maxLv);
  }

  // Attributes

  get lvProps(): Prop[] | undefined {
    const { cfg, soulSealEquip: seal } = this;
    return cfg && seal && attsOf(cfg.s?.attId, this.lv, seal.equipLv);
  }
  get raiseProps(): Prop[] {
    return this.getRaiseProps(this.rLv);
  }
  getRaiseProps(level: number): Prop[] {
    return attsOf(this.cfg?.r?.attId, level);
  }

  getAttByType(type: Kind): Prop[] {
    const seal = this.soulSealEquip;
    if (!seal) return [];
    if (type === 3) return this.lvProps ?? [];
    if (type === 4) return this.raiseProps;
    return seal.getBaseAtts(type);
  }
  /** Returns the attributes of all kinds. Unused in this project, but kept for extensions. */
  getAllAtt(): Prop[] {
    return mergeAtts(...([4, 3, 2, 1] as const).map(type => this.getAttByType(type)));
  }
  get ability(): number {
    return ([1, 2, 3, 4] as const).reduce(
      (sum, type) => sum + AbilityUtils.calculateAttListAbility(this.getAttByType(type)),
      0,
    );
  }

  /** Returns the base attributes of the seal. `extraValue` is the value that the slot's level adds. */
  getTotalBaseAtts() {
    const gains = new Map((this.lvProps ?? []).map(({ name, value }) => [familyOf(name), value]));
    return (this.soulSealEquip?.getBaseAtts() ?? []).map(({ name, cname, value }) => ({
      name,
      cname,
      baseValue: value,
      extraValue: gains.get(familyOf(name)) ?? 0,
    }));
  }

  // Buff

  get skillId(): number {
    return this.cfg?.r?.buffId ?? 0;
  }
  get skillCfg(): Loaded<'BuffDataNew'> | undefined {
    return Data.getItem('BuffDataNew', this.skillId);
  }
  get skillLevel(): number {
    return this.getSkillLv(this.rLv);
  }
  getSkillLv(level: number): number {
    return resultOf(this.cfg?.r?.buff, level);
  }
  get isUnlock(): boolean {
    return this.skillLevel > 0;
  }
  /** Text with the ascension level at which the buff gets its next level; empty if there is none. */
  get conditionStr(): string {
    const wanted = this.skillLevel + 1;
    for (let level = this.rLv + 1; level < this.rmaxLv; level++)
      if (this.getSkillLv(level) === wanted) return Msg.getPHE(NEXT_BUFF, level);
    return '';
  }
}

classes.register('com.SoulSlotInfoVo', SoulSlotInfoVo);
