import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { exposeFields } from '#player/fields';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import type { BossReward } from '../BossExtraRewardItemView';
import type { WildBossData } from './tables';

const SHOWN_RANKS = 5;
/** Last rank that has a medal. */
const MEDALS = 3;
/** If a range of ranks ends at this rank or later, its reward is for all players who took part. */
const FOR_ALL = 20;

export const BossState = { GONE: 0, ESCAPED: 1, ALIVE: 2 } as const;

/** Row of the damage ranking. If no player has the rank, only `name` is set. */
export interface HurtRank {
  readonly name: string;
  readonly rid?: number;
  readonly hurt?: number;
  readonly allRank?: number;
}

type Row = Omit<WildBossData, 'id' | 'reliveMoneyNum' | 'reliveCountDown' | 'reliveMoney' | 'timeLimit'>;
export interface WorldBossInfo extends Readonly<Required<Row>> {}

export class WorldBossInfo {
  /** Record of the boss, as sent by the server. */
  bossInfo: Partial<Struct<'WorldBossRecord'>>;

  constructor(readonly config: WildBossData) {
    this.bossInfo = { timeOut: config.timeLimit };
  }

  static {
    exposeFields(WorldBossInfo, ({ config }) => config, {
      award: 0,
      killerAward: 0,
      planLvLimit: 0,
      clearBossBuff: 0,
      bossProps: '',
      bossPic: '',
      bossName: '',
      headPicId: '',
    });
  }

  get id(): number {
    return this.config.id;
  }

  setServerData(record: Partial<Struct<'WorldBossRecord'>>): void {
    const timeOut = record.timeOut || this.config.timeLimit || 0;
    this.bossInfo = { ...record, timeOut };
  }

  get escapeTime(): number {
    const { bossRefreshTime = 0, timeOut = 0 } = this.bossInfo;
    return bossRefreshTime + timeOut;
  }

  getBossState(): number {
    if (!this.bossInfo.hp) return BossState.GONE;
    return this.escapeTime <= DateUtils.serverNow / 1000 ? BossState.ESCAPED : BossState.ALIVE;
  }

  isLock(): boolean {
    const planId = NewFunction.isOpen(Feature.WORLD_BOSSES) ? (Player.in?.planId ?? 0) : 0;
    return this.planLvLimit > planId;
  }

  getUnlockMsg(): string {
    return Msg.getPHE('world_boss_unlock', this.planLvLimit);
  }

  getRankList(): HurtRank[] {
    const { rankList } = this.bossInfo;
    const found = rankList ? StringUtils.parseJson<HurtRank[]>(rankList) : undefined;
    if (!Array.isArray(found)) return [];
    const ranks: HurtRank[] = found.map(rank => ({ ...rank, name: playerText(rank.name) }));
    ranks.sort((a, b) => (a.allRank ?? 0) - (b.allRank ?? 0));
    while (ranks.length < SHOWN_RANKS) ranks.push({ name: Msg.getContent('common_no_data') });
    return ranks;
  }

  get #ranges() {
    return Data.getItem('RankAwardData', this.award)?.datas ?? [];
  }

  getFirstRankReward(): ItemLike[] {
    const first = this.#ranges.find(({ minNum, maxNum }) => minNum <= 1 && maxNum >= 1);
    return first ? DropGroupUtils.getAllDropItems(first.award) : [];
  }

  /**
   * Returns the rewards in this order: by rank, for all players who took part, for the player who kills the
   * boss.
   */
  getRankRewardList(): BossReward[] {
    const rows: BossReward[] = [];
    let forAll: BossReward | undefined;
    for (const range of this.#ranges) {
      if (!range) continue;
      const { minNum, maxNum, award: dropId } = range;
      if (minNum === maxNum) rows.push({ rank: minNum, dropId });
      else if (maxNum >= FOR_ALL) {
        // The text of this row can contain the last rank that has a reward of its own.
        forAll = { rank: minNum - 1, dropId, rankMsg: 'common_rank_join_text' };
      } else {
        for (let rank = minNum; rank <= Math.min(maxNum, MEDALS); rank++) rows.push({ rank, dropId });
        if (maxNum > MEDALS) rows.push({ rank: minNum, dropId, rankLabel: `${minNum}-${maxNum}` });
      }
    }
    if (forAll) rows.push(forAll);
    return [...rows, { rank: 0, dropId: this.killerAward }];
  }

  /**
   * Returns the waiting time and the price for reviving. `times` is the number of times that the player has
   * already paid.
   */
  getReliveInfo(times: number) {
    const { reliveCountDown = 0, reliveMoney = 0, reliveMoneyNum = [] } = this.config;
    return {
      reliveTime: reliveCountDown,
      moneyType: reliveMoney,
      moneyNumber: reliveMoneyNum[times] ?? reliveMoneyNum.at(-1) ?? 0,
    };
  }
}

/** Returns the damage as a text for rankings. */
export const hurtText = (hurt: number | undefined): string => CurrencyConstD.formatMoney(hurt ?? 0);

classes.register('com.WorldBossInfo', WorldBossInfo);
