import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import type { BossReward } from '#features/bosses/BossExtraRewardItemView';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import {
  Activity,
  type ActivityRecord,
  activityType,
  type Config,
  numbersIn,
  rowsIn,
} from '../../activityTypes';
import type { TimeLimitSubData } from '../../TimeLimitSubData';

/** States of the player's subscription to the boss. Subscribers get a reward when the boss appears. */
export const Subscription = { NONE: 0, MADE: 1, REWARDED: 2 } as const;

/** `rank` of the reward for killing the boss. */
const KILL = 0;
/** `rank` of the reward for taking part. */
const TAKING_PART = -1;
/** Rows of `RankAwardData` with a `maxNum` of at least this value contain the reward for taking part. */
const ALL = 100;

export interface DamageRank {
  readonly allRank: number;
  readonly rid?: number;
  readonly name?: string;
  readonly hurt?: number;
  /** Damage as a share of the boss's life, such as "12.5%". */
  readonly percent?: string;
}

interface LinkBossInfo {
  readonly bossId?: number;
  readonly hp?: number;
  readonly maxHp?: number;
  readonly rankList?: readonly DamageRank[];
  readonly myRank?: DamageRank;
  /** Whether the boss can be fought now. */
  readonly inCycle?: boolean;
}

type ScoreRank = Struct<'LinkBossRank'>;

/** One of the activity's bosses, with its own schedule. */
export class MonsterNianSubData {
  readonly id: number;
  /** Unused in this project, but kept for extensions. */
  readonly name: string;
  readonly showItemId: readonly number[];
  readonly killRewardId: number;
  readonly rankingRewardId: number;
  readonly difficulty: number;
  readonly refreshCycleId: number;
  /** Seconds for which the boss can be fought. */
  readonly time: number;

  constructor(
    readonly config: Config,
    readonly extraId: number,
  ) {
    const number = (name: string) => Number(config[name]) || 0;
    this.id = number('id');
    this.name = String(config.name ?? '');
    this.showItemId = numbersIn(config.showItemId);
    this.killRewardId = number('killRewardId');
    this.rankingRewardId = number('rankingRewardId');
    this.difficulty = number('difficulty');
    this.refreshCycleId = number('refreshCycleId');
    this.time = number('time');
  }

  /** Start of the current fight on the server's clock, in milliseconds; 0 if there is no fight now. */
  getStartTime(): number {
    return CronUtils.instance.getDefaultStartTime(this.refreshCycleId);
  }

  /** Start of the next fight on the server's clock, in milliseconds; 0 if no fight follows. */
  getNextTime(): number {
    return CronUtils.instance.getDefaultNextStartTime(this.refreshCycleId);
  }

  getRewardList(): BossReward[] {
    const rows = Data.getItem('RankAwardData', this.rankingRewardId)?.datas;
    if (!rows) return [];
    const rewards: BossReward[] = [];
    let takingPart: BossReward | undefined;
    for (const { minNum, maxNum, award: dropId, integralReward = 0 } of rows) {
      const extra = this.extraId ? Item.getItemObject(0, this.extraId, integralReward) : undefined;
      const reward = { dropId, extraItems: extra ? [extra] : [] };
      if (minNum !== maxNum && maxNum >= ALL) takingPart = { rank: TAKING_PART, ...reward };
      else for (let rank = minNum; rank <= maxNum; rank++) rewards.push({ rank, ...reward });
    }
    if (takingPart) rewards.push(takingPart);
    if (this.killRewardId) rewards.push({ rank: KILL, dropId: this.killRewardId });
    return rewards;
  }
}

/** An activity with bosses that players of several servers fight at fixed hours. */
export class MonsterNianData implements ActivityRecord {
  isDynamic = false;
  /** Whether the window of the activity is open. */
  openView = false;
  readonly items = new Map<number, MonsterNianSubData>();
  readonly itemList: readonly MonsterNianSubData[];
  bossInfo: LinkBossInfo = {};
  bossAlive = false;
  bossSubscribe: number = Subscription.NONE;
  scoreRankInfo: { readonly rankList: readonly ScoreRank[]; readonly myRank?: ScoreRank } | undefined =
    undefined;
  /** ID of the schedule whose end calls `onTrigger`. */
  triggerId = 0;

  readonly integralId: number;
  readonly integralRewardId: number;
  readonly subscribeRewardId: number;
  readonly bulletId: number;
  readonly buffId: number;
  readonly heroRes: number;
  readonly aniRes: string;
  readonly activityId: number;
  /**
   * The operator's configuration. The constructor converts the listed fields to numbers, because requests and
   * `MonsterNianRoomView` need them.
   */
  readonly config: Config & {
    readonly itemId: number;
    readonly itemNum: number;
    readonly moneyType: number;
    /** Prices of the buffs: the first entry for the first buff, and so on. */
    readonly moneyNum: readonly number[];
  };

  constructor(
    config: Config,
    readonly timeLimitSubData: TimeLimitSubData,
  ) {
    const number = (name: string) => Number(config[name]) || 0;
    this.config = {
      ...config,
      itemId: number('itemId'),
      itemNum: number('itemNum'),
      moneyType: number('moneyType'),
      moneyNum: numbersIn(config.moneyNum),
    };
    this.integralId = number('integralId');
    this.integralRewardId = number('integralRewardId');
    this.subscribeRewardId = number('subscribeReward');
    this.bulletId = number('bulletId');
    this.buffId = number('buffId');
    this.heroRes = number('heroRes');
    this.aniRes = String(config.effectRes ?? '');
    this.activityId = timeLimitSubData.mainActivityId;
    this.itemList = rowsIn(config.datas).map(row => new MonsterNianSubData(row, this.integralId));
    for (const boss of this.itemList) this.items.set(boss.id, boss);
  }

  /** Unused in this project, but kept for extensions. */
  getCfg(): Config {
    return this.config;
  }

  setBossInfo(info: LinkBossInfo = {}): void {
    const { maxHp = 0, rankList = [], myRank } = info;
    const withShare = (rank: DamageRank): DamageRank => ({
      ...rank,
      percent: shareOf(rank.hurt ?? 0, maxHp),
    });
    this.bossInfo = { ...info, rankList: rankList.map(withShare), myRank: myRank && withShare(myRank) };
    this.bossAlive = false;
  }

  setScoreRank(info: NonNullable<MonsterNianData['scoreRankInfo']>): void {
    this.scoreRankInfo = info;
  }

  getItemById(id: number): MonsterNianSubData | undefined {
    return this.items.get(id);
  }

  /** Returns the ID of the boss that can be fought now. If there is none, returns the ID of the next boss. */
  getNowBossId(): number {
    const boss = this.itemList.find(each => each.getStartTime()) ?? this.getNextBossInfo()?.info;
    return boss?.id ?? 0;
  }

  /** Returns the boss with the earliest next start. A boss without a further start comes first, with the time 0. */
  getNextBossInfo(): { readonly info: MonsterNianSubData; readonly nextTime: number } | undefined {
    const [next] = this.itemList
      .map(info => ({ info, nextTime: info.getNextTime() }))
      .sort((a, b) => a.nextTime - b.nextTime);
    return next;
  }

  /**
   * Tells whether the player can subscribe to the next boss: the boss appears before the activity ends, or `num` isn't
   * above `repeatNum`. Also true if one of the bosses has no further start, because its time is then 0.
   */
  get canSubscribe(): boolean {
    const next = this.getNextBossInfo();
    if (!next) return false;
    const { endTime = 0, num, repeatNum } = this.timeLimitSubData;
    return next.nextTime / 1000 < endTime || num <= repeatNum;
  }

  getBossRes(): string {
    return Data.getItem('HeroResData', this.heroRes)?.res ?? '';
  }

  hasReward(): boolean {
    const { inCycle, hp = 0 } = this.bossInfo;
    if (inCycle || this.bossAlive)
      return hp > 0 || this.bossAlive || this.bossSubscribe === Subscription.MADE;
    return this.bossSubscribe === Subscription.NONE && this.canSubscribe;
  }

  hasSubReward(): boolean {
    return false;
  }

  /** Called when the time for fighting a boss is over. */
  onTrigger(): void {
    const con = use('DynamicActivityCon');
    this.bossAlive = false;
    this.bossSubscribe = Subscription.NONE;
    con?.triggerRedTip();
    if (!this.openView) return;
    con?.reqLinkBossInfo(this.activityId);
    con?.getSubscribeLinkBossState(this.activityId);
  }

  onDestroy(): void {
    if (this.triggerId) CronTriggerUtils.removeTriggerCycle(this.triggerId, undefined, this.onTrigger, this);
  }
}

/** Returns the damage as a percentage of the boss's life, or "0%" if the life is unknown. */
function shareOf(hurt: number, maxHp: number): string {
  const share = maxHp > 0 ? (100 * Math.min(hurt, maxHp)) / maxHp : 0;
  return `${Number(share.toFixed(1))}%`;
}

activityType(Activity.BOSSES, {
  record: (config, entry) => new MonsterNianData(config, entry),
  arrives(hall, id) {
    hall.reqLinkBossInfo(id);
    hall.reqLinkBossScoreRank(id);
    hall.getSubscribeLinkBossState(id);
  },
});

classes.register('com.MonsterNianData', MonsterNianData);
