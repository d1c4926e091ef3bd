import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import type { TextRun } from '#platform/core/richText';
import type { DartCarData } from './tables';

/** Quality of a car: its look, its rewards, and the price of the next quality. */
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
    return [`#${ColorUtils.getDartCarColor(this.type).toString(16).padStart(6, '0')}`, this.name];
  }
  get colorName(): TextRun[] {
    return this.name ? Msg.getRich('item_color_name', ...this.#nameWords) : [];
  }
  get stringName(): string {
    return this.name ? Msg.getPHE('item_color_name', ...this.#nameWords) : '';
  }

  // Prices of the next quality, and of immediate arrival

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

  /** Returns the reward of an escort. Each robbery takes one share, but at least one share is left. */
  getRewardItems(robTimes: number, isDouble: boolean): ItemLike[] {
    const shares = Math.max(0, (this.row.dropNum ?? 0) - robTimes);
    return this.#drops(shares * (isDouble ? 2 : 1));
  }
}
