import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** A team that waits for members. */
  WantedPublishView() {
    const [order] = use('Wanted')?.wantedTokeList ?? [];
    if (order) use('Wanted')?.useRewardToken(order.info!.idx);
  },
};
