import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Creates a team for the window to show. The window itself can't create one if the bag is full. */
  WantedPublishView() {
    const [order] = use('Wanted')?.wantedTokeList ?? [];
    if (order) use('Player')?.hall.useRewardToken(order.info!.idx);
  },
};
