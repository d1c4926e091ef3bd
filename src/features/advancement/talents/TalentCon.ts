/*
 * Builds a TalentInfo for each row of AvatarGiftData, groups them by type and applies the levels
 * that the server sends. Level changes go through TalentInfo.set_level, which calls back
 * updateTalentPropById so that the hero attributes follow. The red points are checked again after
 * each load or upgrade.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import type { talentCalls } from './calls';
import { TalentInfo } from './TalentInfo';
import { TalentTypeInfo } from './TalentTypeInfo';

/** Codes of red points. */
export const Red = {
  TYPE: 31_300,
  TALENT: 31_301,
} as const;

/** Talents of the avatar. */
export class TalentCon extends GrowthCom implements Handles<typeof talentCalls> {
  static in: TalentCon | undefined;

  protected override readonly funcId = 1001;
  /**
   * The point of a type lights up as soon as one of its talents can be upgraded. Unknown IDs give
   * false.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.TALENT, id => !!this.getInfoById(id)?.canUpLevel],
    [Red.TYPE, type => !!this.getTypeInfoByType(type)?.infoArr.some(({ canUpLevel }) => canUpLevel)],
  ];
  readonly #talentAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Tat_id_{0}_{1}' });
  protected override readonly given = [this.#talentAtt];

  readonly #infos = new Map<number, TalentInfo>();
  readonly #types = new Map<number, TalentTypeInfo>();
  #isInit = false;

  override onCreate(): void {
    // The first row of a type creates its TalentTypeInfo, and later rows find it in the map. Both
    // maps are complete before the base class continues with onCreate.
    for (const row of Data.getData('AvatarGiftData')) {
      const { type = 0 } = row;
      const parent = this.#types.get(type) ?? new TalentTypeInfo(type);
      const info = new TalentInfo(row, parent);
      this.#types.set(type, parent);
      this.#infos.set(row.id, info);
      parent.infoArr.push(info);
    }
    for (const { infoArr } of this.#types.values()) infoArr.sort((a, b) => a.id - b.id);
    super.onCreate();
  }

  /** True once the server has sent the levels of the talents. */
  get isInit(): boolean {
    return this.#isInit;
  }

  getTypeInfoByType(type: number): TalentTypeInfo | undefined {
    return this.#types.get(type);
  }
  getInfoById(id: number): TalentInfo | undefined {
    return this.#infos.get(id);
  }

  /** Total rate by which talents increase the gold of the idle income, such as 0.1. */
  get totalGoldRate(): number {
    return this.#sum('goldRate');
  }
  get totalExpRate(): number {
    return this.#sum('expRate');
  }
  /**
   * Talents without a rate at their current level add 0, so rates of 0.05 and 0.03 give 0.08.
   */
  #sum(field: 'goldRate' | 'expRate'): number {
    return [...this.#infos.values()].reduce((sum, info) => sum + info[field], 0);
  }

  reqAvatarGiftLvUp(id: number): void {
    const info = this.getInfoById(id);
    // Unknown talents end here silently, those at full level with a message.
    if (!info || refuses([info.isFullLevel, 'common_max_lv'])) return;
    this.pay({ itemId: info.costId, num: info.costNum }, { key: 'reqAvatarGiftLvUp' }, () =>
      this.owner.hall.reqAvatarGiftLvUp(id),
    );
  }

  onLoadAvatarGift(gifts: readonly Struct<'AvatarGift'>[]): void {
    // While this is false, set_level dispatches no talentRaised. Loading levels therefore doesn't
    // look like a series of upgrades, and listeners get a single talentsKnown at the end.
    this.#isInit = false;
    for (const { giftId, level } of gifts) this.getInfoById(giftId)?.set_level(level);
    this.#isInit = true;
    App.dispatch(Events.talentsKnown);
    this.triggerRedTip();
  }

  onAvatarGiftLvUp(ret: number, giftId: number): void {
    if (isRefused(ret)) return;
    const info = this.getInfoById(giftId);
    // The answer carries no level, so each successful one counts as exactly one step.
    info?.set_level(info.level + 1);
    this.triggerRedTip();
  }

  // Hero attributes

  override onPropsAdd(): void {
    for (const id of this.#infos.keys()) this.#talentAtt.keep(this.#attsOf(id), id);
  }

  updateTalentPropById(id: number): void {
    this.#talentAtt.replace(this.#attsOf(id), id);
  }

  #attsOf(id: number): { atts: Prop[] } | undefined {
    // While the feature is closed, there are no attributes to hand over, whatever the levels are.
    const info = this.isOpen(false) ? this.getInfoById(id) : undefined;
    return info && { atts: info.curAtts };
  }
}

classes.register('com.TalentCon', TalentCon);
