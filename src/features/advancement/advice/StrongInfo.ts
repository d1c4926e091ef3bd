/*
 * Combines a table row with the power that the player currently has from a feature, and derives
 * from both how many stars the feature gets. `setCfgData` has to come first; the getters then read
 * the row and replace missing columns by defaults. `updateStar` stores the stars, power and
 * target, which stay as they are until it runs again.
 */
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { abilityOfSource } from './abilitySources';
import type { StrengthenDatas, StrongSource, StrongTarget } from './tables';

const USUAL_THRESHOLD = 0.6;

/** Recommended feature. More stars mean a stronger recommendation. */
export class StrongInfo {
  id = 0;
  sourceList: readonly StrongSource[] = [];
  // Values from the last call of `updateStar`
  ability = 0;
  curStar = 0;
  recommendCfg: StrongTarget | undefined;
  #row: StrengthenDatas = { id: 0 };

  setCfgData(row: StrengthenDatas): void {
    this.#row = row;
    this.id = row.id;
    // An entry with nothing but a `linkparam` is dropped, so it doesn't make `hasSource` true.
    this.sourceList = row.source?.filter(({ linktype, name, content }) => linktype || name || content) ?? [];
  }

  get youxianji(): number {
    return this.#row.youxianji ?? 0;
  }

  get pageType(): number {
    return this.#row.pageType ?? 0;
  }

  get funcId(): number {
    return this.#row.functionId ?? 0;
  }

  get activityId(): number {
    return this.#row.activityId ?? 0;
  }

  get rankingName(): string {
    return this.#row.rankingName ?? '';
  }

  get linkType(): number {
    return this.#row.linkType ?? 0;
  }

  get linkParam(): string | number {
    return this.#row.linkParam ?? 0;
  }

  get maxStar(): number {
    return this.#row.maxStar ?? 0;
  }

  get minStar(): number {
    return this.#row.minStar ?? 0;
  }

  get display(): boolean {
    return !!this.#row.display;
  }

  get closeUI(): boolean {
    return !!this.#row.closeUI;
  }

  get openLv(): number {
    return NewFunction.newFunctionCfg(this.funcId)?.openLevel ?? 0;
  }

  get showAbilityBar(): boolean {
    return !!this.#row.data?.length;
  }

  get hasSource(): boolean {
    return this.sourceList.length > 0;
  }

  getTotalAbility(): number {
    return (this.#row.affectType ?? []).reduce((sum, code) => sum + abilityOfSource(code), 0);
  }

  /**
   * Updates the number of stars. It is `maxStar` while the feature adds little power, and decreases to
   * `minStar` at the target power.
   */
  updateStar(): void {
    const { maxStar, minStar } = this;
    const targets = this.#row.data ?? [];
    // Targets are listed by level, starting at level 1. Above the last entry, and without a
    // player, the last target is used.
    const target = targets[(Player.in?.level ?? 0) - 1] ?? targets.at(-1);
    this.recommendCfg = target;
    this.ability = target ? this.getTotalAbility() : 0;
    this.curStar = maxStar;
    if (!target || maxStar <= minStar) return;
    const threshold = target.rate || USUAL_THRESHOLD;
    // The cap of 1 keeps the stars from falling below `minStar`, and a target of 0 counts as 1 to
    // avoid dividing by 0.
    const reached = Math.min(1, this.ability / (target.ta || 1));
    if (reached > threshold) {
      // With 5 to 1 stars, the threshold 0.6 and 150 of 200 power: 0.15 / 0.4 * 4 = 1.5, rounded
      // up to 2, leaves 3 stars. Since `reached` is at most 1, the threshold is below 1 here.
      this.curStar -= Math.ceil(((reached - threshold) / (1 - threshold)) * (maxStar - minStar));
    }
  }
}

classes.register('com.StrongInfo', StrongInfo);
