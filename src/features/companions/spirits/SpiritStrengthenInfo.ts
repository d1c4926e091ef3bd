import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import { SpiritStepInfo } from './SpiritStepInfo';
import type { SoulStrengthenData } from './tables';

/** Strengthening level of a slot. */
export class SpiritStrengthenInfo extends SpiritStepInfo {
  protected override readonly code = Events.spiritEquipStrengthened;

  constructor(
    slotInfo: SpiritSlotInfo | undefined,
    private readonly cfg: SoulStrengthenData,
    isTemp = false,
  ) {
    super(slotInfo, isTemp);
  }

  protected override get datas() {
    return this.cfg.datas ?? [];
  }
  /** Updates the spirit's skill, whose level depends on all slots. */
  protected override onStep(): void {
    this.slotInfo?.info?.update_curSkillLv();
  }

  /** Unused in this project, but kept for extensions. */
  get id(): number {
    return this.cfg.id;
  }
  /** Unused in this project, but kept for extensions. */
  get name(): string {
    return this.cfg.name ?? '';
  }
  get strengthenItem(): number {
    return this.cfg.strengthenItem ?? 0;
  }
  get nextLv(): number {
    return this.nextStep?.level ?? 0;
  }

  /** Current attributes. `extraValue` is the value that the next level adds. */
  get attsWithNext(): (Prop & { readonly extraValue: number })[] {
    const { curAtts, nextAtts } = this;
    const valueIn = (atts: readonly Prop[], name: string) =>
      atts.find(each => each.name === name)?.value ?? 0;
    const isNew = ({ name }: Prop) => !curAtts.some(each => each.name === name);
    return [...curAtts, ...nextAtts.filter(isNew).map(prop => ({ ...prop, value: 0 }))].map(prop => ({
      ...prop,
      extraValue: nextAtts.length ? valueIn(nextAtts, prop.name) - prop.value : 0,
    }));
  }
}

classes.register('com.SpiritStrengthenInfo', SpiritStrengthenInfo);
