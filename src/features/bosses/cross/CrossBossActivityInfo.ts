/*
 * Wraps a row of the cross-server boss table and answers which items each kind of reward contains.
 * `setTemplateCfg` must run first: it copies the columns and turns each range of ranks into a
 * `CrossBossRewardInfo`. Items are looked up in the drop groups on first use and then kept.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import type { CrossBossData, CrossBossReward } from './tables';

const SHOWN = 12;

/** Rewards that guilds get for a range of ranks. */
export class CrossBossRewardInfo {
  startRank = 0;
  endRank = 0;
  dropId = 0;
  #items: readonly ItemLike[] | undefined;

  setTemplateCfg({ startRank, endRank, dropId }: CrossBossReward): this {
    return Object.assign(this, { startRank, endRank, dropId });
  }

  get dropItems(): readonly ItemLike[] {
    // The list is kept after the first read, so `dropId` must be set before that.
    return (this.#items ??= DropGroupUtils.getAllDropItems(this.dropId));
  }

  get rankStr(): string {
    const { startRank, endRank } = this;
    // Ranks 4 to 10 pass `4-10` to the message, whereas a range from 1 to 1 gives a plain `1`.
    return startRank === endRank ? `${endRank}` : Msg.getPHE('common_rank_form_0', `${startRank}-${endRank}`);
  }
}

/** Title of a reward, with its items. */
export interface RewardDetail {
  readonly rankStr: string;
  readonly dropItems: readonly ItemLike[];
}

/**
 * Merges with the class below, which gives it the types of the columns that `Object.assign`
 * copies. The three omitted columns have other types in the class.
 */
export interface CrossBossActivityInfo extends Omit<CrossBossData, 'items' | 'pkTime' | 'partyLevel'> {}

/** Settings of the cross-server boss activity: its times, prices and rewards. */
export class CrossBossActivityInfo {
  pkTime = 0;
  partyLevel = 0;
  items: readonly CrossBossRewardInfo[] = [];
  readonly #drops = new Map<number, readonly ItemLike[]>();

  setTemplateCfg({ items = [], pkTime, partyLevel, ...row }: CrossBossData): this {
    // These two columns can be text: `'3'` becomes 3, and a missing value becomes NaN and then 0.
    return Object.assign(this, row, {
      pkTime: Number(pkTime) || 0,
      partyLevel: Number(partyLevel) || 0,
      items: items.map(reward => new CrossBossRewardInfo().setTemplateCfg(reward)),
    });
  }

  /**
   * Columns with the same drop group share one cached list. A missing column counts as group 0.
   */
  #itemsOf(group = 0): readonly ItemLike[] {
    let items = this.#drops.get(group);
    if (!items) {
      items = DropGroupUtils.getAllDropItems(group, SHOWN);
      this.#drops.set(group, items);
    }
    return items;
  }

  get showGuardItems(): readonly ItemLike[] {
    return this.#itemsOf(this.showGuardReward);
  }
  get showBossItems(): readonly ItemLike[] {
    return this.#itemsOf(this.showBossReward);
  }
  get killerDropItems(): readonly ItemLike[] {
    return this.#itemsOf(this.killerDropId);
  }

  get rewardDetais(): readonly RewardDetail[] {
    return [
      { rankStr: Msg.getContent('cross_boss_guard_reward'), dropItems: this.showGuardItems },
      { rankStr: Msg.getContent('cross_boss_rate_drop_reward'), dropItems: this.showBossItems },
      { rankStr: Msg.getContent('cross_boss_last_kill_reward'), dropItems: this.killerDropItems },
    ];
  }

  /**
   * Both ends of a range are included, and the first match wins. With ranges 1-1 and 2-5, rank 3
   * gets the second reward and rank 6 an empty list.
   */
  getGuildRankReward(rank: number): readonly ItemLike[] {
    const row = this.items.find(({ startRank, endRank }) => startRank <= rank && rank <= endRank);
    return row?.dropItems ?? [];
  }
}
