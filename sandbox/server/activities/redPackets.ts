import { keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import { BOUND_INGOT, money, reward } from '../wallet';

type Player = Entity<'Player'>;

/** Who has opened one. */
interface PacketLine {
  readonly name: string;
  readonly items: ReturnType<typeof reward>;
}

const KEPT = 20;
const lines = keepForAll('redPackets', (): Record<string, PacketLine[]> => ({}));

/** Those of one activity, the newest last. */
export const packetsOf = (player: Player, run: string): PacketLine[] => (lines(player)[run] ??= []);

export function openPacket(player: Player, log: PacketLine[]): PacketLine['items'] {
  const items = reward(player, [money(BOUND_INGOT, 18 + Math.floor(Math.random() * 71))]);
  log.push({ name: player.props.name, items });
  if (log.length > KEPT) log.shift();
  return items;
}
