import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import type { TextRun } from '#platform/core/richText';
import { toCss } from '#platform/engine/text/color';
import type { DartCarData } from './tables';

/** Quality of a car. It determines the car's appearance, its rewards, and the price of the next quality. */
export class BodyguardCfgInfo {
  constructor(private readonly row: Partial<DartCarData> = {}) {}

  get type(): number {
    return this.row.color ?? 1;
  }
  get name(): string {
    return this.row.name ?? '';
  }
  get state(): string {
    return this.row.skinstate ?? '';
  }
  get effectUrl(): string {
    return this.row.res ? ConstD.getSkillEffectUrl(`bodyguard/${this.row.res}`) : '';
  }

  get #nameWords(): [string, string] {
    return [toCss(ColorUtils.getDartCarColor(this.type)), this.name];
  }
  get colorName(): TextRun[] {
    return this.name ? Msg.getRich('item_color_name', ...this.#nameWords) : [];
  }
  get stringName(): string {
    return this.name ? Msg.getPHE('item_color_name', ...this.#nameWords) : '';
  }

  // Prices for the next quality, and for letting the car arrive immediately

  get _costType(): number {
    return this.row.costType ?? 0;
  }
  get _costNum(): number {
    return this.row.costNum ?? 0;
  }
  get costType(): string | undefined {
    return ConstD.getCurrencyIconByType(this._costType);
  }
  get costNum(): string {
    return String(this._costNum);
  }
  get finishType(): number {
    return this.row.finishTpye ?? 0;
  }
  get finishNum(): number {
    return this.row.finishNum ?? 0;
  }

  // Rewards

  #drops(times: number | undefined): ItemLike[] {
    return DropGroupUtils.getTimesDropItems(this.row.dropId ?? 0, times || 1);
  }
  get dropItems(): ItemLike[] {
    return this.#drops(this.row.dropNum);
  }
  get robItems(): ItemLike[] {
    return this.#drops(this.row.missNum);
  }
  get revengeItems(): ItemLike[] {
    return this.#drops(this.row.revengeNum);
  }

  /**
   * Returns the reward for an escort. The player gets the drop group `dropNum` times. Each robbery reduces
   * this number by 1, but the player gets the drop group at least once.
   */
  getRewardItems(robTimes: number, isDouble: boolean): ItemLike[] {
    const portions = Math.max(0, (this.row.dropNum ?? 0) - robTimes);
    return this.#drops(portions * (isDouble ? 2 : 1));
  }
}
