import { classes, type Of, use } from '#platform/core/classes';
import { Activity, type ActivityRecord, activityType, type Config, rowsIn } from '../activityTypes';

export type OneYuanOffer = Of<'OneYuanInfo'>;

/** Value of an offer's `status` after the player has bought it. */
export const BOUGHT = 1;

/** Offers for a small amount of money. One of them can contain the items of all others. */
export class OneYuanGrpInfo implements ActivityRecord {
  readonly infoArr: readonly OneYuanOffer[];
  /** Name of the window that shows the offers. */
  readonly viewClass: string;
  /** Whether the offers have a red point. They do until the player has seen them. */
  isShowRedPoint = true;

  constructor(config: Config) {
    const Offer = use('OneYuanInfo');
    this.viewClass = String(config.viewClass ?? '');
    this.infoArr = Offer
      ? rowsIn(config.items)
          .map(row => new Offer(row))
          .sort((a, b) => a.id - b.id)
      : [];
  }

  /** Unused in this project, but kept for extensions. */
  get totalInfo(): OneYuanOffer | undefined {
    return this.infoArr.findLast(({ isTotal }) => isTotal);
  }

  getInfo(id: number): OneYuanOffer | undefined {
    return this.infoArr.find(offer => offer.id === id);
  }

  /** Unused in this project, but kept for extensions. */
  isBuySome(): boolean {
    return this.infoArr.some(({ status }) => status === BOUGHT);
  }

  hasReward(): boolean {
    return this.isShowRedPoint;
  }

  hasSubReward(): boolean {
    return false;
  }
}

activityType(Activity.ONE_YUAN_OFFERS, {
  record: config => new OneYuanGrpInfo(config),
  arrives: (hall, id) => hall.getOneYuanOperList(id),
});

classes.register('com.OneYuanGrpInfo', OneYuanGrpInfo);
