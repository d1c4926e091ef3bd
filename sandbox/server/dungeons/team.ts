/*
 * Lets small teams attempt dungeons, and rewards their victories. Client requests go to the
 * TeamRoom, which calls the hooks given to it to test players and inform clients. When a team
 * begins, it is ended at once, and its players each fight in a room of their own with the other
 * members as allies. A victory is settled per player from two records: the dungeons passed so far
 * decide the first reward, and a daily count decides the usual one.
 */
import { Feature } from '#data/features';
import { teamDungeons } from '../../content/dungeons/team';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { EXPERIENCE } from '../bag';
import { eachDay, windowOf } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import type { Person } from '../people';
import { spoils } from '../rooms/Battle';
import { enterMode } from '../rooms/modes';
import { explainNothing, TeamRoom } from '../rooms/teams';
import { codeOf, paramOf, rowOf, type rowsOf } from '../tables';

type Player = Entity<'Player'>;
type Dungeon = ReturnType<typeof rowsOf<'ShuraMysteryData'>>[number];

const MOST = 3;
const SECONDS = 120;

const passed = keep('teamDungeons', () => ({ ids: [] as number[] }));
whenJoined(player => player.client.onTeamDungeonInfo(passed(player).ids));
// The passed IDs aren't cleared here, so a first reward can't be earned again on the next day.
eachDay(({ props }) => {
  props.teamDungeonNum = 0;
});

const isReached = ({ props }: Pick<Person, 'props'>, { lv = 0, grade = 0 }: Dungeon) =>
  props.level >= lv && props.grade >= grade;

const memberOf = ({ rid, name, isMadeUp, props }: Person) => ({
  ...{ rid, name, robId: isMadeUp ? rid : 0, icon: props.icon || props.sex },
  ...{ level: props.level, grade: props.grade, ability: props.ability },
});

const teams = new TeamRoom<Dungeon>({
  most: MOST,
  // Returns a message key, or false if nothing stands in the way. If both conditions fail, the
  // locked feature is the one reported.
  refuses: (player, dungeon) =>
    (!isOpenFor(player, Feature.TEAM_DUNGEONS) && 'activity_not_open') ||
    (!isReached(player, dungeon) && 'team_dungeon_unreach_condition'),
  suits: ({ rid }, team) => !team.expelled.has(rid),
  joined({ client }, person) {
    const { rid, name, robId, icon, level, grade, ability } = memberOf(person);
    client.onAnotherJoin(rid, name, robId, icon, level, grade, ability);
  },
  left: ({ client }, rid) => client.onAnotherLeave(rid),
  dissolved: ({ client }) => client.onTeamDissolve(),
  expelled: ({ client }) => client.onBeKickedOut(),
  begin(team) {
    // Copied before the team ends, so that changes to the team's own list can't alter the allies.
    const members = [...team.members];
    const { players } = team;
    teams.end(team);
    for (const player of players) {
      const allies = members.filter(({ rid }) => rid !== player.character.rid);
      fight(player, team.place, allies);
    }
  },
});

const isDouble = (player: Player): boolean =>
  !!rowOf('ActivityMgrData', paramOf('TEAM_DUNGEON_ACT_ID'))?.doubleType?.some(id => windowOf(player, id));

/**
 * Might grows by 0.6 per ally: a player alone gets 1, and a player with two allies gets 1 + 0.6 *
 * 2 = 2.2.
 */
function fight(player: Player, dungeon: Dungeon, allies: readonly Person[]): void {
  // Relies on the list being in ID order, starting at 1: dungeon 3 reads index 2. An ID without an
  // entry would throw here.
  const { level, boss, kinds, map } = teamDungeons[dungeon.id - 1];
  enterMode(player, 'TeamDungeonRoom', {
    props: { teamDungeonId: dungeon.id },
    name: dungeon.name,
    map: mapOf(map),
    level,
    waves: [
      [kinds[0], kinds[1], kinds[0], kinds[1]],
      [kinds[1], kinds[0], kinds[1]],
    ],
    boss,
    might: 1 + 0.6 * allies.length,
    seconds: SECONDS,
    allies,
    // The client shows the team until the server sends this call.
    left: () => player.client.onTeamDissolve(),
    won({ client }) {
      const { props } = player;
      const { ids } = passed(player);
      // Must be read before the ID is added, or no victory would count as the first.
      const isFirst = !ids.includes(dungeon.id);
      if (isFirst) ids.push(dungeon.id);
      // A victory is only rewarded if the player has attempts left today.
      const isPaid = props.teamDungeonNum < paramOf('TEAM_DUNGEON_NUM')!;
      if (isPaid) props.teamDungeonNum++;
      // A drop of 3 becomes 6 in a double period, 3 otherwise, and 0 without attempts left.
      // Experience follows the same factor.
      const times = isPaid ? (isDouble(player) ? 2 : 1) : 0;
      const usual = dropsOf(dungeon.dropId).map(each => ({ ...each, num: each.num * times }));
      const exp = (dungeon.exp ?? 0) * times;
      if (exp) spoils(player, [{ id: EXPERIENCE, num: exp }]);
      did(player, 'teamDungeon');
      // Without a paid attempt, an empty list is passed instead of stacks with a count of 0.
      const items = spoils(player, times ? usual : []);
      // The first reward ignores both the daily limit and the double period, so it is given even
      // if no attempt is left.
      const firstItems = spoils(player, isFirst ? dropsOf(dungeon.firstDropId) : []);
      explainNothing(player, items, firstItems);
      client.onPass(items, firstItems, exp);
    },
  });
}

answer('Player', {
  reqTeamList(player, dungeonId) {
    const dungeon = rowOf('ShuraMysteryData', dungeonId);
    if (!dungeon) return player.client.onTeamList(0, []);
    if (isReached(player, dungeon)) teams.offer(player, dungeonId, dungeon);
    // Compares row objects by reference, so it needs rowOf to return the same object for the same
    // ID.
    const open = teams.open(player.world).filter(({ place }) => place === dungeon);
    player.client.onTeamList(
      0,
      open.map(({ leader, members }) => ({
        dungeonId,
        leaderRid: leader.rid,
        players: members.map(memberOf),
      })),
    );
  },
  reqCreateTeam(player, dungeonId) {
    const dungeon = rowOf('ShuraMysteryData', dungeonId);
    if (dungeon) player.client.onCreateTeam(teams.create(player, dungeon), dungeonId);
  },
  reqJoinTeam(player, dungeonId, leaderRid) {
    const team = teams.byLeader(player.world, leaderRid);
    // Expelled players get their own code before join is tried. A leader whose team is for another
    // dungeon is treated like a leader without a team.
    const ret = team?.expelled.has(player.character.rid)
      ? codeOf('wanted_kickout_team')
      : teams.join(player, team?.place.id === dungeonId ? team : undefined);
    // A code other than 0 means failure, so the team is only read once join has accepted it.
    const players = ret ? [] : team!.members.map(memberOf);
    player.client.onJoinTeam(ret, dungeonId, leaderRid, players);
  },
  reqLeaveTeam: player => player.client.onLeaveTeam(teams.leave(player)),
  reqKickSomeoneOut: (player, rid) => player.client.onKickAnotherOut(teams.expel(player, rid), rid),
  reqRobotJoinTeam(player) {
    const team = teams.teamOf(player);
    if (team?.leader.rid === player.character.rid) teams.bring(team);
  },
  reqStartDungeon(player) {
    const ret = teams.start(player);
    player.client.onStartDungeon(ret);
  },
});
