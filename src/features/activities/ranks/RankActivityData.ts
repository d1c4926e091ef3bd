/*
 * Holds a ranking's settings from the configuration together with its live state: the player's
 * value, the rows, whether it has ended and whether the reward can be claimed. The settings are
 * fixed in the constructor. The live state changes through setters, which raise an event only when
 * the value differs, and pages redraw from those events. Setting the rows also links each row to
 * its reward tier and can change the claim status, so `flag` has to be set before the rows.
 */
import { Claim } from '#data/Claims';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import {
  Activity,
  type ActivityRecord,
  activityType,
  type Config,
  numbersIn,
  rowsIn,
} from '../activityTypes';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { rewardsAt, type SparseItems } from '../itemsOf';
import type { RankActivity, RankRow, RankTier } from './rankPlaces';

/** Several places in a ranking that have the same reward. */
export class RankActivityDataSubData implements RankTier {
  readonly startRank: number;
  readonly endRank: number;
  readonly dropId: number;
  readonly extraDropId: number;
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  readonly extraItemIds: readonly number[];
  readonly extraItemNums: readonly number[];
  readonly threshold: number;
  readonly thresholdDesc: string;

  constructor(
    config: Config,
    /** Position of the tier, from 1. Unused in this project, but kept for extensions. */
    readonly index: number,
    private readonly activity: Config,
  ) {
    this.startRank = Number(config.startRank) || 0;
    this.endRank = Number(config.endRank) || 0;
    this.dropId = Number(config.dropId) || 0;
    this.extraDropId = Number(config.extraDropId) || 0;
    this.itemIds = numbersIn(config.itemIds);
    this.itemNums = numbersIn(config.itemNums);
    this.extraItemIds = numbersIn(config.extraItemIds);
    this.extraItemNums = numbersIn(config.extraItemNums);
    this.threshold = Number(config.threshold) || 0;
    this.thresholdDesc = String(config.thresholdDesc ?? '');
  }

  /**
   * A row of the list gets only its tier, so the tier passes on texts of the whole activity.
   */
  get typeDesc(): string {
    return String(this.activity.typeDesc ?? '');
  }

  get pointPropName(): string {
    return String(this.activity.pointPropName ?? '');
  }

  /**
   * Also names a medal state in `RankActivityItemView`, so a change of format affects the medals.
   * Places 4 to 4 give "4", places 4 to 10 give the range text, and a missing or zero bound gives
   * an empty text.
   */
  get rankNumStr(): string {
    const { startRank, endRank } = this;
    if (!startRank || !endRank) return '';
    if (startRank === endRank) return String(startRank);
    return Msg.getPHE('common_number_range_form_0', startRank, endRank);
  }

  get_items(): SparseItems {
    const { dropId, itemIds, itemNums } = this;
    return rewardsAt({ dropId, itemIds, itemNums });
  }

  get_extraItems(): SparseItems {
    // Renamed, so that `rewardsAt` gets the same keys as for the main reward.
    const { extraDropId: dropId, extraItemIds: itemIds, extraItemNums: itemNums } = this;
    return rewardsAt({ dropId, itemIds, itemNums });
  }
}

/** An activity that ranks players, for example by their power. */
export class RankActivityData implements RankActivity, ActivityRecord {
  isDynamic = false;
  readonly id: number;
  readonly type: number;
  readonly typeDesc: string;
  readonly valueForm: string;
  readonly rankName: string;
  readonly myValueDesc: string;
  readonly showTime: number;
  readonly bannerRes: string;
  readonly titleRes: string;
  readonly ruleDesc: string;
  readonly info: string;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
  /** Name of the player's property with the points for this ranking. */
  readonly pointPropName: string;
  /** Name of the player's property with the number of point rewards that were claimed. */
  readonly rewardNumPropName: string;
  readonly funcId: number;
  readonly subDatasArr: readonly RankActivityDataSubData[];

  #myValue = 0;
  #isOver = false;
  #rows: readonly RankRow[] = [];
  #receiveFlag: number = Claim.OPEN;

  constructor(config: Config = {}) {
    const number = (name: string) => Number(config[name]) || 0;
    // The standard value replaces only null and undefined. An empty text in the configuration
    // stays empty.
    const text = (name: string, standard = '') => String(config[name] ?? standard);
    this.id = number('id');
    this.type = number('type');
    this.typeDesc = text('typeDesc');
    this.valueForm = text('valueForm', '{$0}');
    this.rankName = text('rankName');
    this.myValueDesc = text('myValueDesc');
    this.showTime = number('showTime');
    this.bannerRes = text('bannerRes');
    this.titleRes = text('titleRes');
    this.ruleDesc = text('ruleDesc');
    this.info = text('info');
    this.linkName = text('linkName');
    this.linkType = number('linkType');
    this.linkProcess = text('linkProcess');
    this.pointPropName = text('pointPropName');
    this.rewardNumPropName = text('rewardNumPropName');
    this.funcId = number('funcId');
    this.subDatasArr = rowsIn(config.items).map(
      (tier, index) => new RankActivityDataSubData(tier, index + 1, config),
    );
  }

  get myValue(): number {
    return this.#myValue;
  }
  set myValue(value: number) {
    if (value === this.#myValue) return;
    this.#myValue = value;
    this.#raise(Events.activityOwnValue);
  }

  get flag(): boolean {
    return this.#isOver;
  }
  set flag(value: boolean) {
    if (value === this.#isOver) return;
    this.#isOver = value;
    this.#raise(Events.activityRankOver);
  }

  get receiveFlag(): number {
    return this.#receiveFlag;
  }
  set receiveFlag(value: number) {
    if (value === this.#receiveFlag) return;
    this.#receiveFlag = value;
    this.#raise(Events.activityPrizeChanged);
  }

  get showListArr(): readonly RankRow[] {
    return this.#rows;
  }
  /** Sorts the rows, and adds fields that pages need to each row. Setting the same list again has no effect. */
  set showListArr(rows: RankRow[]) {
    if (rows === this.#rows) return;
    // Sorts the caller's own array and stores it, so the check above recognises the same array
    // later. A new array with equal rows is processed again.
    this.#rows = rows.sort((a, b) => a.rank - b.rank);
    const { type: clientType, typeDesc: clientTypeDesc, valueForm: clientValueForm } = this;
    for (const row of rows) {
      const config = this.getSubDataByRank(row.rank);
      // Writes into the row itself. Pages read `config` from it to find the rewards, and it is
      // undefined for a rank outside all tiers.
      Object.assign(row, { clientType, clientTypeDesc, clientValueForm, config });
    }
    const own = this.#ownRow;
    // A status of 0 or none falls back on `flag`: READY if the ranking has ended, otherwise OPEN.
    // This is why `flag` must be current by now.
    if (own) this.receiveFlag = Number(own.rewardStatus) || (this.flag ? Claim.READY : Claim.OPEN);
    this.#raise(Events.activityRankList);
  }

  get #ownRow(): RankRow | undefined {
    const rid = Player.in?.rid;
    // Without a known player there is no own row. Comparing anyway would match a row that has no
    // `rid` either.
    return rid ? this.#rows.find(row => row.rid === rid) : undefined;
  }

  get myRankStr(): string {
    const own = this.#ownRow;
    return own ? Msg.getPHE('common_rank_form_0', own.rank) : Msg.getPHE('common_rank_form_1');
  }

  /** Returns the range of places that includes `rank`. If there are several such ranges, returns the last one. */
  getSubDataByRank(rank: number): RankActivityDataSubData | undefined {
    // Both ends belong to the tier. With tiers 1-1, 2-3 and 4-10, rank 3 gets the second and rank
    // 11 gets none. A tier with missing places runs from 0 to 0 and so matches no rank from 1 up.
    return this.subDatasArr.findLast(({ startRank, endRank }) => startRank <= rank && rank <= endRank);
  }

  hasReward(): boolean {
    // Rankings marked by `isDynamic` have rewards for points, so their status comes from the
    // controller. `receiveFlag` decides for the others.
    if (!this.isDynamic) return this.receiveFlag === Claim.READY;
    return DynamicActivityCon.in?.getCurRewardInfo(this.id)?.get_status() === Claim.READY;
  }

  hasSubReward(): boolean {
    return false;
  }

  /**
   * Events carry only the activity's type, and `RankActivityStackView` ignores those of other
   * types.
   */
  #raise(
    code:
      | typeof Events.activityOwnValue
      | typeof Events.activityRankOver
      | typeof Events.activityRankList
      | typeof Events.activityPrizeChanged,
  ): void {
    App.dispatch(code, { type: this.type });
  }
}

activityType(Activity.RANKING, {
  record: config => new RankActivityData(config),
  table: 'RankActivityData',
  operationPage: 'DynamicRankStackView',
  timeLimitPage: 'RankActivityStackView',
});

classes.register('com.RankActivityData', RankActivityData);
/**
 * Tells the compiler which data goes with each event, so that `#raise` can dispatch them.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.activityOwnValue]: { readonly type: number };
    [Events.activityRankOver]: { readonly type: number };
    [Events.activityRankList]: { readonly type: number };
    [Events.activityPrizeChanged]: { readonly type: number };
  }
}
