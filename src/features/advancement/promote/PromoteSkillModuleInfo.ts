/*
 * Builds the skills of one promotion system from its level rows and adds up their attributes. Each
 * skill gets this object as its module and calls `updateAtts` on it when its own attributes
 * change.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { AttSource } from '#player/growth/AttSource';
import { mergeAtts } from '#player/items/atts';
import type { Parent } from './PromoteModule';
import { PromoteSkillInfo } from './PromoteSkillInfo';

/** Skills that a promotion system unlocks at certain levels. */
export class PromoteSkillModuleInfo extends AttSource {
  readonly promoteSkillInfoArr: readonly PromoteSkillInfo[];

  constructor(
    private readonly cfg: Loaded<'UpgradeData'>,
    readonly parent?: Parent,
  ) {
    super();
    this.promoteSkillInfoArr = (cfg.data ?? [])
      .flatMap(({ lv, openUpgradeSkillId }) => {
        const row = Data.getItem('UpgradeSkillData', openUpgradeSkillId || 0);
        // A level row without a known skill yields an empty array, which `flatMap` drops. The
        // row's `lv` becomes the unlock level.
        return row ? new PromoteSkillInfo(this, row, lv) : [];
      })
      .sort((a, b) => a.id - b.id);
  }

  /** Unused in this project, but kept for extensions. */
  get id(): number {
    return this.cfg.id;
  }
  get type(): number {
    return this.cfg.type || 0;
  }

  getSkillInfoById(id: number | undefined): PromoteSkillInfo | undefined {
    // Gives undefined for an unknown or missing ID.
    return this.promoteSkillInfoArr.find(skill => skill.id === id);
  }

  protected override makeAtts(): Prop[] {
    return mergeAtts(...this.promoteSkillInfoArr.map(({ curAtts }) => curAtts));
  }
}

classes.register('com.PromoteSkillModuleInfo', PromoteSkillModuleInfo);
