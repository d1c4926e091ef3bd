import { use } from '#platform/core/classes';
import { Player } from '#player/Player';
import { DemonSlay } from './DemonSlay';

const MORE_RUNS = 21;

/** How many runs the player's VIP level still lets him buy today. */
export function runsToBuy(): number {
  const { vipLevel = 0, cutSoulTimes = 0 } = Player.in ?? {};
  const bought = Math.max(0, cutSoulTimes - (DemonSlay.in?.freeTimes ?? 0));
  return (use('VipManager')?.getVipAddCount(MORE_RUNS, vipLevel) ?? 0) - bought;
}
