import { use } from '#platform/core/classes';
import { mainRoom } from '#ui/ownRoomAgent';

const PLANS = 90_081;

/** Plans show over the usual fight, while no coming function stands in their place. */
export function isPlanShown(): boolean {
  const room = mainRoom();
  return (
    !!room &&
    !room.isBoss &&
    !!use('NewFunction')?.isOpen(PLANS) &&
    !!use('Plan')?.planNeedShow() &&
    !use('Func')?.getForeshowInTarget()
  );
}
