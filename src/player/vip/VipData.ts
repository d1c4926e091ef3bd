/*
 * Turns a row of the VIP table into an object with numeric rights and the state of the level's
 * gift. The constructor fills in missing values once, so readers needn't check for them.
 * Afterwards `VipManager` changes `state`, and `canReceive` follows it.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { VipRights, VipRow } from './tables';

/** `OPEN`: the player can buy the gift. `CLAIMED`: the player has bought it. */
export const GiftState = { CLOSED: 0, OPEN: 1, CLAIMED: 2 } as const;

/** Names of the VIP rights. The key is the ID that `getVipAddCount` expects. */
const RIGHTS: Readonly<Record<number, keyof VipRights>> = {
  1: 'arenaBuyCount',
  2: 'qualifyingBuyCount',
  3: 'materialSweepCount',
  4: 'dailyBuyCount',
  5: 'expGetCount',
  6: 'fieldBuyCount',
  7: 'secretBuyCount',
  8: 'godBuyCount',
  10: 'bagResolve',
  11: 'addOfflineTime',
  12: 'addExp',
  13: 'addCoin',
  14: 'partyCollectRestNum',
  15: 'partyFightRestNum',
  16: 'oneKeyWorship',
  17: 'moneyConverTimes',
  18: 'personalBossMop',
  19: 'encounterMop',
  20: 'partyBossBuyCount',
  21: 'cutSoulBuy',
  22: 'oneStage',
};

export interface VipData extends VipRights {}

/** A VIP level, with the state of its gift. */
export class VipData {
  state: number = GiftState.CLOSED;

  readonly id: number;
  readonly lv: number;
  readonly showLv: number;
  readonly showtype: number;
  readonly svipLv: number;
  readonly exp: number;
  readonly desc: string;
  readonly viewDescText: string;
  readonly giftId: number;
  readonly giftPrice: number;
  readonly moneyNum: number;

  constructor(row: Readonly<VipRow>) {
    // `RIGHTS` calls this right `cutSoulBuy`, but its number is in the column `killDevilBuyCount`.
    const rights = { ...row, cutSoulBuy: row.killDevilBuyCount };
    // Text such as '3' becomes 3. A missing or unreadable value becomes 0.
    for (const name of Object.values(RIGHTS)) this[name] = Number(rights[name]) || 0;
    this.id = row.id;
    this.lv = row.lv ?? 0;
    this.showLv = Number(row.showLv) || 0;
    // `||` also turns 0 into 1, so the level counts as an ordinary VIP level.
    this.showtype = row.showtype || 1;
    this.svipLv = row.svipLv ?? 0;
    this.exp = row.exp ?? 0;
    this.desc = row.desc ?? '';
    this.viewDescText = row.viewDescText ?? '';
    this.giftId = row.giftId ?? 0;
    this.giftPrice = row.giftPrice ?? 0;
    this.moneyNum = row.moneyNum ?? 0;
    // Has no ID in `RIGHTS`, so the loop doesn't set it and `addCount` can't return it.
    this.canFairylandMop = row.canFairylandMop ?? 0;
  }

  get isSuper(): boolean {
    return this.showtype === 2;
  }

  get canReceive(): boolean {
    return this.state === GiftState.OPEN;
  }

  get gifts(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.giftId);
  }

  /**
   * An unknown ID such as 9 finds no name and gives 0.
   */
  addCount(kind: number): number {
    return this[RIGHTS[kind]] ?? 0;
  }
}

classes.register('com.VipData', VipData);
