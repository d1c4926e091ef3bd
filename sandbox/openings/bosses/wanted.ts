import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** A team that waits for members. Its leader's bag is too full for him to ask himself. */
  WantedPublishView() {
    const [order] = use('Wanted')?.wantedTokeList ?? [];
    if (order) use('Player')?.hall.useRewardToken(order.info!.idx);
  },
};
