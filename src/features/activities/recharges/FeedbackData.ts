import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, MINUTE_SECONDS } from '#platform/core/DateUtils';
import { StringUtils } from '#platform/core/StringUtils';
import { Player } from '#player/Player';
import { formatCycleTimeStr2 } from '#ui/common/texts';
import {
  Activity,
  type ActivityRecord,
  activityType,
  type Config,
  numbersIn,
  rowsIn,
} from '../activityTypes';
import { itemsOf } from '../itemsOf';

/** A player in the ranking of all servers. */
interface RankEntry {
  readonly rid?: number;
  readonly total?: number;
  readonly name?: string;
  readonly region_name?: string;
}

/** A place in the ranking, with its reward and the player on it. */
export class FeedbackSubData {
  readonly titleRes: string;
  /** Unused in this project, but kept for extensions. */
  rankData: RankEntry | undefined;
  total = 0;
  name = '';
  regionName = '';

  constructor(
    private readonly config: Config,
    readonly rank: number,
  ) {
    this.titleRes = String(config.titleRes ?? '');
  }

  setRank(entry: RankEntry = {}): void {
    this.rankData = entry;
    this.total = Number(entry.total) || 0;
    this.name = String(entry.name ?? '');
    this.regionName = String(entry.region_name ?? '');
  }

  clearRank(): void {
    this.setRank();
    this.rankData = undefined;
  }

  getDropList(): ItemLike[] {
    const { itemIds, itemNums } = this.config;
    const paired = numbersIn(itemIds).slice(0, numbersIn(itemNums).length);
    return itemsOf({ itemIds: paired, itemNums });
  }
}

/** A ranking of players on all servers by the amount that they have recharged. */
export class FeedbackData implements ActivityRecord {
  readonly ruleText: string;
  readonly stopText: string;
  readonly bgUrl: string;
  readonly titleUrl: string;
  /** Server time in seconds when the activity ends. The ranking already stops `durationShowTime` minutes earlier. */
  endTime = 0;
  totalRecharge = 0;
  /** Place of the player in the ranking; 0 if the player has none. */
  myRank = 0;
  /** Last place with a reward. Unused in this project, but kept for extensions. */
  readonly maxRank: number;
  private readonly durationShowTime: number;
  readonly #places = new Map<number, FeedbackSubData>();

  constructor(config: Config) {
    this.ruleText = String(config.ruleText ?? '');
    this.stopText = String(config.stopText ?? '');
    this.bgUrl = ConstD.getDynamicFeedbackRes(`bg/${config.bgUrl ?? ''}`, true);
    this.titleUrl = ConstD.getDynamicFeedbackRes(`title/${config.titleUrl ?? ''}`);
    this.durationShowTime = Number(config.durationShowTime) || 0;
    const ranges = rowsIn(config.datas).filter(({ startRank, endRank }) => startRank && endRank);
    this.maxRank = Math.max(0, ...ranges.map(({ endRank }) => Number(endRank)));
    for (const range of ranges) {
      for (let rank = Number(range.startRank); rank <= range.endRank; rank++) {
        if (!this.#places.has(rank)) this.#places.set(rank, new FeedbackSubData(range, rank));
      }
    }
  }

  getRemainTime(): number {
    return this.endTime - DateUtils.serverNow / 1000 - MINUTE_SECONDS * this.durationShowTime;
  }

  getTimeText(): string {
    const left = this.getRemainTime();
    return left > 0 ? Msg.getContent('time_limit_feedback_desc') + formatCycleTimeStr2(left) : this.stopText;
  }

  getList(): FeedbackSubData[] {
    return [...this.#places.values()].sort((a, b) => a.rank - b.rank);
  }

  /**
   * Updates the player's total recharge and the ranking. `ranking` is JSON: an array of players, sorted from the first
   * place on.
   */
  setServerData(total: number, ranking: string): void {
    const parsed: unknown = StringUtils.parseJson(ranking);
    const entries: RankEntry[] = Array.isArray(parsed) ? parsed : [];
    const own = Player.in?.rid;
    this.totalRecharge = total;
    this.myRank = 0;
    for (const place of this.#places.values()) {
      const entry = entries[place.rank - 1];
      if (!entry) place.clearRank();
      else {
        place.setRank(entry);
        if (entry.rid === own) this.myRank = place.rank;
      }
    }
  }

  hasReward(): boolean {
    return false;
  }

  hasSubReward(): boolean {
    return false;
  }
}

activityType(Activity.FEEDBACK, {
  record: config => new FeedbackData(config),
  arrives: (hall, id) => hall.getFullSvrRanks(id),
  knowsEnd: true,
});

classes.register('com.FeedbackData', FeedbackData);
