import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { LocalStore } from '#platform/core/LocalStore';
import { StringUtils } from '#platform/core/StringUtils';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom } from '#player/PlayerCom';

const KEY = 'failGift';

/**
 * Number of offers that were shown on one day. Stored on the device, and shared by all players on it. `day` is 1 on the
 * day of the server's opening.
 */
interface Offers {
  readonly day: number;
  readonly count: number;
}

function lastOffers(): Offers | undefined {
  const kept: Partial<Offers> | undefined = StringUtils.parseJson(LocalStore.get(KEY) ?? '');
  return typeof kept?.day === 'number' ? { day: kept.day, count: Number(kept.count) || 0 } : undefined;
}

/** Shows cheap offers after some defeats. */
export class FailGift extends PlayerCom {
  static in: FailGift | undefined;

  /**
   * Decides whether a defeat shows an offer. Returns the current day, counted from the server's opening, or −1 for no
   * offer.
   */
  getGiftId(sceneType: number): number {
    const today = NewFunction.openServerDay();
    const row = Data.getData('BattleFailure').findLast(({ day }) => day === today);
    if (!row?.funid?.includes(sceneType)) return -1;
    const last = lastOffers();
    const isLeft = last?.day !== today || last.count < (row.occurrences ?? 0);
    return isLeft && Math.random() < (row.probability ?? 0) ? today : -1;
  }

  /** Adds 1 to the number of offers that were shown on this day. */
  popGift(day: number): void {
    const last = lastOffers();
    const count = last?.day === day ? last.count + 1 : 1;
    LocalStore.set(KEY, JSON.stringify({ day, count }));
  }
}

classes.register('com.FailGift', FailGift);
