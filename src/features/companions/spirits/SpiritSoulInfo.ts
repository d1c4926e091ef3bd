/*
 * Turns the rows of `SoulInjectionData` into the soul level of a slot, with its cost item,
 * attributes and the skill that it raises. The base class supplies the current `step`, and the
 * getters here read skill index and skill level from it. The constructor collects the soul level
 * at which each skill level starts, from which the condition texts are built.
 */
import { Data } from '#data/Data';
import type { PropStep } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { stepsTo } from '#player/growth/exteriors';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import { SpiritStepInfo } from './SpiritStepInfo';
import type { SoulInjectionData } from './tables';

type Step = NonNullable<SoulInjectionData['datas']>[number];

/** Soul level of a slot. It raises one of the spirit's skills. */
export class SpiritSoulInfo extends SpiritStepInfo<Step> {
  protected override readonly code = Events.spiritSoulRaised;
  /** Lowest soul level above 0 that unlocks each skill level. The key is the skill level. */
  readonly #unlocks = new Map<number, number>();

  constructor(
    slotInfo: SpiritSlotInfo | undefined,
    private readonly cfg: Partial<SoulInjectionData> = {},
    isTemp = false,
  ) {
    // `cfg` and `#unlocks` are set only once `super` has returned, so the rows can't be read any
    // earlier than this.
    super(slotInfo, isTemp);
    for (const { skilllv, level = 0 } of this.datas) {
      // `||` replaces a stored 0 by the level of the next row. Rows for skill level 1 at soul
      // levels 0, 3 and 4 store 0, then 3, and 3 stays as the lower of 3 and 4.
      if (skilllv) this.#unlocks.set(skilllv, Math.min(this.#unlocks.get(skilllv) || level, level));
    }
  }

  protected override get datas() {
    return this.cfg.datas ?? [];
  }

  get id(): number {
    return this.cfg.id ?? 0;
  }
  get name(): string {
    return this.cfg.name ?? '';
  }
  get injectionItem(): number {
    return this.cfg.injectionItem ?? 0;
  }
  get itemIcon(): string | undefined {
    return Data.getItem('ItemData', this.injectionItem)?.icon;
  }
  get showAtt(): PropStep[] {
    return stepsTo(this.curAtts, this.nextAtts);
  }

  get skillRes(): string {
    return this.cfg.skillRes ?? '';
  }
  get skillIdx(): number {
    return this.step?.skill ?? 0;
  }
  get skillLv(): number {
    return this.step?.skilllv ?? 0;
  }
  get skillCfg(): Loaded<'SkillDataNew'> | undefined {
    // `skillIdx` counts from 1. Without a step it is 0, which reads index -1 and gives undefined.
    return this.slotInfo?.info?.skillCfgArr[this.skillIdx - 1];
  }
  getSkillNeedLv(skillLv: number): number | undefined {
    return this.#unlocks.get(skillLv);
  }
  get curConditionDesc(): string {
    return this.#conditionOf(this.skillLv);
  }
  get nextConditionDesc(): string {
    return this.#conditionOf(this.skillLv + 1);
  }
  #conditionOf(skillLv: number): string {
    const level = this.getSkillNeedLv(skillLv);
    // A skill level without an unlock level, such as 0 or the one after the last, has no text.
    if (!level) return '';
    const soul = Msg.getPHE('spirit_soul_slot_name', this.name);
    return soul + Msg.getPHE('common_active_msg', Msg.getPHE('common_level_desc', level));
  }

  /** Returns a copy of the slot's soul at another level, for tips. */
  getTempInfo(index: number): SpiritSoulInfo {
    // The copy shares slot and configuration but is marked temporary, and the level is set on it
    // instead of on the slot's own soul.
    const copy = new SpiritSoulInfo(this.slotInfo, this.cfg, true);
    copy.set_lvIndex(index);
    return copy;
  }
}

classes.register('com.SpiritSoulInfo', SpiritSoulInfo);
