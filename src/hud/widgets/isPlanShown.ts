import { Feature } from '#data/features';
import { use } from '#platform/core/classes';
import { Func } from '#player/functions/Func';
import { NewFunction } from '#player/functions/NewFunction';
import { mainRoom } from '#ui/ownRoomAgent';

/**
 * Returns whether the player's target plan is visible. It is hidden outside of the main stage, during boss
 * fights, and while `HomeTargetPreView` announces a game feature.
 */
export function isPlanShown(): boolean {
  const room = mainRoom();
  return (
    !!room &&
    !room.isBoss &&
    NewFunction.isOpen(Feature.PLANS) &&
    !!use('Plan')?.planNeedShow() &&
    !Func.in?.getForeshowInTarget()
  );
}
