import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Creates a team, which the window shows. The window can't do it, because the bag is full. */
  WantedPublishView() {
    const [order] = use('Wanted')?.wantedTokeList ?? [];
    if (order) use('Player')?.hall.useRewardToken(order.info!.idx);
  },
};
