/*
 * Shows announcements that are started through a control request and run for a set time. They are
 * kept in one list for all players, so those who join later also see the running ones. Ended
 * announcements are removed when a player joins, not by a timer.
 */
import { seconds } from '../clock';
import { control, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';

interface Announcement {
  readonly id: number;
  readonly msg: string;
  /** Time in seconds at which the announcement starts. */
  readonly beginTime: number;
  readonly endTime: number;
}

const MINUTE = 60;
const announcements = keepForAll('announcements', () => ({ count: 0, running: [] as Announcement[] }));

const tell = ({ client }: Entity<'Player'>, { id, ...notice }: Announcement) =>
  client.onAddNoticeMsg(id, JSON.stringify(notice));

whenJoined(player => {
  const all = announcements(player);
  all.running = all.running.filter(({ endTime }) => endTime > seconds(player));
  for (const each of all.running) tell(player, each);
});

/** Starts an announcement that all players see once a minute. `?text=…&minutes=5` shows it for five minutes. */
control('/sandbox/announce', (query, world) => {
  const all = announcements({ world });
  const beginTime = seconds({ world });
  // A missing, invalid or smaller number counts as one minute. With `minutes=5`, the end is 300
  // seconds after the start.
  const endTime = beginTime + MINUTE * Math.max(1, Number(query.get('minutes')) || 0);
  const announcement = { id: ++all.count, msg: query.get('text') ?? '', beginTime, endTime };
  all.running.push(announcement);
  for (const player of world.players) tell(player, announcement);
  return announcement;
});
