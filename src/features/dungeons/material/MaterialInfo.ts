import { CurrencyConstD } from '#data/CurrencyConstD';
import type { ItemLike } from '#data/items';
import { VipRight } from '#data/VipRight';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { vipAddition } from '#player/vip/vipAddition';
import { MaterialSubInfo } from './MaterialSubInfo';
import type { MaterialData } from './tables';

/** Material dungeon with the player's progress. */
export class MaterialInfo {
  readonly id: number;
  readonly minLv: number;
  readonly openfunctionId: number;
  readonly showLv: number;
  readonly dungeonName: string;
  readonly bgUrl: string;
  readonly itemList: readonly MaterialSubInfo[];
  readonly items: ReadonlyMap<number, MaterialSubInfo>;
  readonly maxStar: number;
  /** Number of times that the player has fought in or swept this dungeon today. */
  challengeNum = 0;
  /** Number of the highest round that the player has passed. */
  passId = 0;

  constructor(readonly config: MaterialData) {
    this.id = config.id;
    this.minLv = config.minLv ?? 0;
    this.openfunctionId = config.openfunctionId ?? 0;
    this.showLv = config.showLv ?? 0;
    this.dungeonName = config.bossName ?? '';
    this.bgUrl = String(config.picId ?? '');
    this.itemList = (config.datas ?? []).map((round, index) => new MaterialSubInfo(round, index + 1));
    this.items = new Map(this.itemList.map(round => [round.index, round]));
    this.maxStar = Math.max(0, ...this.itemList.map(({ starNum }) => starNum));
  }

  // Rounds

  /** Returns the number of the last round that the player's highest power allows. Returns 0 for none. */
  getCurRoundId(): number {
    const power = Player.in?.maxAbility ?? 0;
    return this.itemList.findLast(({ powerNum }) => powerNum <= power)?.index ?? 0;
  }

  /**
   * True if the player has already passed the round that `getCurRoundId` returns. The round then gives its
   * rewards without a fight.
   */
  get isSweep(): boolean {
    return this.getCurRoundId() <= this.passId;
  }

  get #current(): MaterialSubInfo | undefined {
    return this.items.get(this.getCurRoundId());
  }

  get #next(): MaterialSubInfo | undefined {
    return this.items.get(this.getCurRoundId() + 1);
  }

  getCurStar(): number {
    return this.#current?.starNum ?? 0;
  }

  getNextStar(): number {
    return this.#next?.starNum ?? 0;
  }

  isFull(): boolean {
    return !this.#next;
  }

  getShowList(): ItemLike[] {
    return this.#current?.getItems() ?? [];
  }

  getNextItem(): ItemLike[] {
    return this.#next?.getItems() ?? [];
  }

  getNextStarDesc(): string {
    const next = this.#next;
    if (!next) return Msg.getPHE('material_item_full');
    if (!this.getCurRoundId()) return '';
    return Msg.getPHE('material_item_next_power', CurrencyConstD.formatMoney(next.powerNum));
  }

  getRewardText(): string {
    const next = this.#next;
    return next ? Msg.getPHE('material_next_level') + next.rewardTxt : '';
  }

  // Conditions

  get #isFunctionOpen(): boolean {
    return !this.openfunctionId || NewFunction.isOpen(this.openfunctionId);
  }

  getUnlock(): boolean {
    return (Player.in?.level ?? 0) >= this.minLv && this.#isFunctionOpen;
  }

  offDesc(): string {
    return this.config.offDesc ?? '';
  }

  /**
   * Returns true if the dungeon is open. If `report` is true and the player has no use left, also shows a
   * message.
   */
  checkCanChallenge(report = false): boolean {
    if (!Player.in?.checkGradeLevelLimit(this.minLv, 0) || !this.#isFunctionOpen) return false;
    if (report && this.getRemainTimes() <= 0) Prompt.msgId('material_no_challenge_times');
    return true;
  }

  // Number of uses, and their price

  getRemainTimes(): number {
    return vipAddition(VipRight.MATERIAL_DUNGEONS) + this.freeTimes();
  }

  freeTimes(): number {
    return (this.config.challengeTimss ?? 0) - this.challengeNum;
  }

  /** Returns the price of the next use, in ingots. */
  getMoney(): number {
    const free = this.freeTimes();
    return free > 0 ? 0 : (this.config.cleanConsume?.[-free] ?? 0);
  }

  canFreeSweep(): boolean {
    return this.checkCanChallenge() && this.passId >= 1 && this.freeTimes() > 0;
  }

  canSweep(): boolean {
    return this.checkCanChallenge() && !this.canFreeSweep() && this.passId >= 1 && this.getRemainTimes() > 0;
  }

  getSweepMoney(): number {
    return this.canSweep() ? this.getMoney() : 0;
  }
}

classes.register('com.MaterialInfo', MaterialInfo);
