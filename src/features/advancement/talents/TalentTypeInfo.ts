/*
 * Adds up what the talents of one type give: merged attributes, power and income rates. The merged
 * attributes are cached until `updateAtts` is called, while power and rates are summed again at
 * each read. `curAttStrs` turns both kinds of values into sorted lines for display.
 */
import { Data } from '#data/Data';
import type { Prop, PropLine } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { mergeAtts } from '#player/items/atts';
import { percent, type TalentInfo } from './TalentInfo';

interface TalentLine extends PropLine {
  readonly order: number;
}

const sumOf = (talents: readonly TalentInfo[], field: 'curAbility' | 'goldRate' | 'expRate'): number =>
  talents.reduce((sum, talent) => sum + talent[field], 0);

/** Talents of one type, with the sum of their attributes. */
export class TalentTypeInfo {
  /** Talents, sorted by ID. */
  readonly infoArr: TalentInfo[] = [];
  /**
   * Must be cleared with `updateAtts` after a talent's attributes change, or `curAtts` keeps
   * returning the old sum.
   */
  #curAtts: Prop[] | undefined;

  constructor(readonly type: number) {}

  updateAtts(): void {
    this.#curAtts = undefined;
  }

  get curAtts(): Prop[] {
    return (this.#curAtts ??= mergeAtts(...this.infoArr.map(({ curAtts }) => curAtts)));
  }
  get ability(): number {
    return sumOf(this.infoArr, 'curAbility');
  }

  /** Lines for the attribute window: attributes in table order, then income rates. */
  get curAttStrs(): TalentLine[] {
    // An attribute without a table row gets the order 0.
    const lines: TalentLine[] = this.curAtts.map(({ name, value }) => ({
      name,
      value,
      order: Data.getOppProp(name)?.id ?? 0,
    }));
    for (const [field, title] of [
      ['goldRate', 'talent_gold_rate_name'],
      ['expRate', 'talent_exp_rate_name'],
    ] as const) {
      const rate = sumOf(this.infoArr, field);
      // A rate of 0 gives no line. Both rate lines have the same highest order, and as the sort is
      // stable, gold stays before experience.
      if (rate)
        lines.push({ cname: Msg.getPHE(title), cvalue: percent(rate), order: Number.MAX_SAFE_INTEGER });
    }
    return lines.sort((a, b) => a.order - b.order);
  }
}

classes.register('com.TalentTypeInfo', TalentTypeInfo);
