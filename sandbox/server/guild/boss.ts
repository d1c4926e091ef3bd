import { Feature } from '#data/features';
import { guildFloors, ladderCycles, reductionFor } from '#sandbox/content/guild/boss';
import { mapOf } from '#sandbox/content/stages';
import { did } from '../actions';
import { now, onWindow, seconds, windowOf } from '../clock';
import { answer, follow, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { personById } from '../people';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, rowOf } from '../tables';
import { reward } from '../wallet';
import { type Guild, guildOf, personsOf, tellGuild } from './guilds';

// Floors with one boss each. Every guild member fights these bosses alone. All floors are reset at fixed times. The
// guild's list shows who has cleared each floor.

type Player = Entity<'Player'>;
interface Here {
  readonly world: Player['world'];
}
interface Pass {
  readonly rid: number;
  /** Time in seconds at which the member cleared the floor. */
  readonly time: number;
}

const SECONDS = 120;

/** Returns the time in seconds at which the floors were last reset; 0 while the floors are closed. */
const since = (here: Here): number =>
  Math.max(0, ...ladderCycles.map(id => Math.floor((windowOf(here, id, now(here))?.start ?? 0) / 1000)));

const ladder = keep('guildFloors', () => ({ since: 0, cleared: [] as number[] }));
function clearedBy(player: Player): number[] {
  const own = ladder(player);
  const start = since(player);
  if (own.since !== start) Object.assign(own, { since: start, cleared: [] });
  return own.cleared;
}

const records = keepForAll(
  'guildFloorPasses',
  (): Record<number, { since: number; max: number; passes: Record<number, Pass[]> }> => ({}),
);
/** Minimum number of seconds that a simulated member needs for one floor. */
const PACE = 900;
const floorsOf = (level: number) => Math.floor((level - 12) / 4);

function recordOf(here: Here, guild: Guild) {
  const record = (records(here)[guild.id] ??= { since: 0, max: 0, passes: {} });
  const start = since(here);
  if (record.since === start) return record;
  Object.assign(record, { since: start, passes: {} });
  for (const { rid, isMadeUp, props } of personsOf(here, guild)) {
    if (!isMadeUp) continue;
    for (let id = 1; id <= Math.min(guildFloors.length, floorsOf(props.level)); id++)
      (record.passes[id] ??= []).push({ rid, time: start + id * (PACE + 40 * (rid % 17)) });
  }
  return record;
}

const passesOf = (here: Here, guild: Guild, id: number): Pass[] =>
  (recordOf(here, guild).passes[id] ?? []).filter(({ time }) => time <= seconds(here));

const passRecord = (here: Here, { rid, time }: Pass) => {
  const person = personById(here, rid);
  return { rid, name: person?.name ?? '', icon: person?.props.icon || person?.props.sex || 0, time };
};

/** Time in seconds of the last message to each player about floors that simulated members have cleared. */
const told = new WeakMap<Player, number>();
const LOOKS_EVERY = 20;

/** Sends the player the floors that simulated members have cleared since the last message. */
function tellPasses(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  const [from, to] = [told.get(player) ?? 0, seconds(player)];
  told.set(player, to);
  for (const { id } of guildFloors)
    for (const pass of passesOf(player, guild, id))
      if (pass.time > from && personById(player, pass.rid)?.isMadeUp)
        player.client.addPartyPerBossPass(id, passRecord(player, pass));
}
whenJoined(player => void player.addLoopTimer(LOOKS_EVERY, () => tellPasses(player)));

function send(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  const passes = guildFloors.map(({ id }) => ({
    bossId: id,
    passPlayer: passesOf(player, guild, id).map(pass => passRecord(player, pass)),
  }));
  const highest = Math.max(
    0,
    ...passes.filter(({ passPlayer }) => passPlayer.length).map(({ bossId }) => bossId),
  );
  const record = recordOf(player, guild);
  record.max = Math.max(record.max, highest);
  told.set(player, seconds(player));
  player.client.onLoadPartyPerBoss(clearedBy(player), passes, record.max);
}
whenJoined(send, 2);
follow('partyId', send);
for (const id of ladderCycles) {
  onWindow(id, {
    open({ players }) {
      for (const player of players) send(player);
    },
  });
}

/** Returns 0 if the player can fight the boss of this floor, or an error code. */
function refusal(player: Player, id: number): number {
  const cleared = clearedBy(player);
  if (!guildOf(player)) return codeOf('party_self_not_in_party');
  if (!since(player)) return codeOf('common_on_reset');
  const isNext =
    rowOf('GuildPersonalBossData', id) && !cleared.includes(id) && (id === 1 || cleared.includes(id - 1));
  return isNext && isOpenFor(player, Feature.GUILD_BOSSES) ? 0 : codeOf('party_per_boss_locked');
}

/**
 * Marks a floor as cleared, and returns its reward. The first guild member who clears the floor gets an additional
 * reward.
 */
function clear(player: Player, id: number, ladderStart = since(player)) {
  const guild = guildOf(player);
  const { firstReward, passReward } = rowOf('GuildPersonalBossData', id)!;
  player.props.partyPerBossMaxId = Math.max(player.props.partyPerBossMaxId, id);
  did(player, 'guildBoss');
  // The floors were reset during the fight, so this victory doesn't count for the new period.
  if (ladderStart !== since(player)) return dropsOf(passReward);
  const isFirst = !!guild && !passesOf(player, guild, id).length;
  clearedBy(player).push(id);
  if (guild) {
    const record = recordOf(player, guild);
    const pass = { rid: player.props.rid, time: seconds(player) };
    record.passes[id] = [...(record.passes[id] ?? []).filter(({ rid }) => rid !== pass.rid), pass];
    record.max = Math.max(record.max, id);
    // Notifies the members after the player has received the result.
    queueMicrotask(() =>
      tellGuild(player, guild, client => client.addPartyPerBossPass(id, passRecord(player, pass))),
    );
  }
  return [...dropsOf(passReward), ...(isFirst ? dropsOf(firstReward) : [])];
}

answer('Player', {
  reqChallengePartyPerBoss(player, bossId) {
    const ret = away(player) || refusal(player, bossId);
    player.client.onChallengePartyPerBoss(ret, bossId);
    if (ret) return;
    const { name, heroId, map, level } = guildFloors[bossId - 1];
    const passed = passesOf(player, guildOf(player)!, bossId).length;
    const ladderStart = since(player);
    enterMode(player, 'PartyPerBossRoom', {
      props: { bossId },
      name: `第${bossId}层 ${name}`,
      map: mapOf(map),
      level,
      waves: [],
      boss: heroId,
      might: 1.4 * (1 - reductionFor(passed)),
      seconds: SECONDS,
      won({ client }) {
        client.onPass(spoils(player, clear(player, bossId, ladderStart)));
        // The client has marked the floor as cleared, which is wrong after a reset.
        if (ladderStart !== since(player)) send(player);
      },
    });
  },
  reqMopPartyPerBoss(player, bossId) {
    const isBelow = bossId <= Math.floor(player.props.partyPerBossMaxId / 2);
    const ret = refusal(player, bossId) || (isBelow ? 0 : codeOf('party_per_boss_locked'));
    if (!ret) reward(player, clear(player, bossId));
    player.client.onMopPartyPerBoss(ret, bossId, 1);
  },
});
