import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { Activity, type ActivityRecord, activityType, type Config, numbersIn } from '../activityTypes';
import { tagsIn } from './TurntableData';

/** A turntable with a jackpot, which grows with the spins of all players. Some cells win a share of the jackpot. */
export class JackpotInfo implements ActivityRecord {
  readonly id: number;
  readonly moneyType: number;
  readonly moneyNum: number;
  readonly pointPropName: string;
  /** Number of points that the player gets for a spin. */
  readonly point: number;
  /** Share of the jackpot that each cell wins: 0.03 is 3 percent. */
  readonly poolRates: readonly number[];
  /** Share of the jackpot that each place in the ranking wins. */
  readonly rankItemNums: readonly number[];
  readonly banner: string;
  readonly bannerDesc: string;
  readonly maxPool: number;
  readonly info: string;
  curVal = 0;
  private readonly _rewardItemIds: readonly number[];
  private readonly _rewardItemNums: readonly number[];
  private readonly _tagMap: Readonly<Record<string, unknown>>;

  constructor(
    config: Config,
    readonly mainId: number,
  ) {
    this.id = Number(config.id) || 0;
    this.moneyType = Number(config.moneyType) || 0;
    this.moneyNum = Number(config.moneyNum) || 0;
    this.pointPropName = String(config.pointPropName ?? '');
    this.point = Number(config.point) || 0;
    this.poolRates = numbersIn(config.poolRates);
    this.rankItemNums = numbersIn(config.rankItemNums);
    this.banner = String(config.banner ?? '');
    this.bannerDesc = String(config.bannerDesc ?? '');
    this.maxPool = Number(config.maxPool) || 0;
    this.info = String(config.info ?? '');
    this._rewardItemIds = numbersIn(config.rewardItemIds);
    this._rewardItemNums = numbersIn(config.rewardItemNums);
    this._tagMap = tagsIn(config.tag);
  }

  set_curVal(value: number): void {
    if (!isNewNumber(value, this.curVal)) return;
    this.curVal = value;
    App.dispatch(Events.poolChanged, { id: this.mainId });
  }

  /** Returns the prize of each cell. Unknown items leave their cell empty. */
  get_showItemArr(): (ItemLike | undefined)[] {
    return this._rewardItemIds.map((id, index) => {
      const pReward = this.poolRates[index];
      const extra = pReward ? JSON.stringify({ pReward }) : undefined;
      return Item.getItemObject(0, id, this._rewardItemNums[index], extra);
    });
  }

  getTagByIndex(cell: number): string {
    return String(this._tagMap[cell] ?? '');
  }

  hasReward(): boolean {
    return false;
  }

  hasSubReward(): boolean {
    return false;
  }
}

activityType(Activity.JACKPOT, {
  record: (config, { mainActivityId }) => new JackpotInfo(config, mainActivityId),
  operationPage: 'DynamicRouletteStackView2',
});

classes.register('com.JackpotInfo', JackpotInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.poolChanged]: { readonly id: number };
  }
}
