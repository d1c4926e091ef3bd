import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { SoulSealEquip } from '#player/items/index';

/** What formulas of a level give; nothing for a formula that isn't there. */
const resultOf = (formulaId = 0, ...levels: number[]): number => Data.exprts(formulaId, ...levels) ?? 0;
const attsOf = (formulaId: number | undefined, ...levels: number[]): Prop[] =>
  PropUtils.getPropsByRandomAttId(resultOf(formulaId, ...levels));

/** Attributes that are shown as one: what strengthens life stands beside life. */
const FAMILIES = ['hp', 'pd', 'pa'];
const familyOf = (name: string) => FAMILIES.find(family => name.toLowerCase().includes(family));

/** The seal's own attributes, its special ones, and those of both ways in which the slot rises. */
type Kind = 1 | 2 | 3 | 4;

/** A slot for a soul seal. Its levels stay with it when the seal changes. */
export class SoulSlotInfoVo {
  soulSealEquip: SoulSealEquip | undefined = undefined;
  lv = 0;
  /** It raises a buff, too. */
  rLv = 0;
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

  // What it gives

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
    return type === 1 || type === 2 ? seal.getBaseAtts(type) : [];
  }
  get ability(): number {
    return ([1, 2, 3, 4] as const).reduce(
      (sum, type) => sum + AbilityUtils.calculateAttListAbility(this.getAttByType(type)),
      0,
    );
  }

  /** The seal's own, each with what the slot's level adds to the like. */
  getTotalBaseAtts() {
    const gains = new Map((this.lvProps ?? []).map(({ name, value }) => [familyOf(name), value]));
    return (this.soulSealEquip?.getBaseAtts() ?? []).map(({ name, cname, value }) => ({
      name,
      cname,
      baseValue: value,
      extraValue: gains.get(familyOf(name)) ?? 0,
    }));
  }

  // Its buff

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
  /** What takes it further. */
  get conditionStr(): string {
    const wanted = this.skillLevel + 1;
    for (let level = this.rLv + 1; level < this.rmaxLv; level++)
      if (this.getSkillLv(level) === wanted) return Msg.getPHE(118_031, level);
    return '';
  }
}

classes.register('com.SoulSlotInfoVo', SoulSlotInfoVo);
