import { Feature } from '#data/features';
import { masks } from '../../content/social/marryDungeon';
import { eachDay, seconds } from '../clock';
import { answer, follow } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import type { Person } from '../people';
import { spoils } from '../rooms/Battle';
import { SharedBattle } from '../rooms/SharedBattle';
import { explainNothing, type Team, TeamRoom } from '../rooms/teams';
import { codeOf, paramOf } from '../tables';
import { mateOf } from './marriage';

// Dungeon for married couples. One of six masks makes the fight easier. The second member sees which one, and gives a
// hint; the leader selects a mask.

type Player = Entity<'Player'>;

interface Choice {
  right: number;
  hint: number;
  chosen: number;
  /** Time in seconds at which the leader started to wait for a hint. */
  since: number;
}

const OPTIONS = 6;
const SECONDS = 180;
/** Seconds after which the leader can start the fight without a hint. */
const PATIENCE = 15;
/** Seconds until a simulated member gives a hint. */
const THINKS = 2;

const anyOption = () => 1 + Math.floor(OPTIONS * Math.random());
const isOption = (option: number) => option >= 1 && option <= OPTIONS;

const memberOf = ({ rid, name, props }: Person) => {
  const { icon, sex, level, grade, ability, vipLevel, partyId, partyName } = props;
  return { rid, name, icon: icon || sex, level, grade, ability, vipLevel, partyId, partyName };
};

const teams = new TeamRoom<Choice>({
  most: 2,
  refuses: player =>
    (!isOpenFor(player, Feature.FATE) && 'activity_not_open') ||
    (!player.props.mateRid && 'marry_dungeon_no_marry'),
  hinders({ leader, members, place }) {
    const isWaiting = !place.right && seconds(leader) - place.since < PATIENCE;
    if (members.length < 2) return leader.isMadeUp && 'team_member_busy';
    return isWaiting && (leader.isMadeUp ? 'team_member_busy' : 'marry_dungeon_no_hint');
  },
  came: meet,
  joined: ({ client }, person) => client.onMarryDungeonAnotherJoin(person.rid, memberOf(person)),
  left({ client }, rid, team) {
    client.onMarryDungeonAnotherLeave(rid);
    forgetHint(team);
  },
  dissolved: ({ client }) => client.onMarryDungeonTeamDissolve(),
  expelled: ({ client }) => client.onMarryDungeonBeKickedOut(),
  invited: ({ client }, { leader }) => client.onBeMarryDungeonInvite(leader.rid, leader.name),
  begin: fight,
});

/**
 * Resets the masks for the next fight. If the second member is simulated, chooses the mask that makes the fight easier.
 * A real member's client chooses this mask itself.
 */
function meet(team: Team<Choice>): void {
  const { place, leader, members } = team;
  Object.assign(place, { hint: 0, chosen: 0, since: seconds(leader) });
  const member = members.find(each => each !== leader);
  if (!member?.isMadeUp) return;
  place.right = anyOption();
  leader.player?.addOnceTimer(THINKS, () => {
    if (team.has(member.rid) && !team.isFighting) hint(team, place.right);
  });
}

/** Resets the masks and removes the hint, because the member has left. */
function forgetHint({ place, leader }: Team<Choice>): void {
  Object.assign(place, { right: 0, hint: 0, chosen: 0 });
  leader.player?.client.onShowDungeonPrompt(0);
}

function hint({ place, leader }: Team<Choice>, option: number): void {
  place.hint = option;
  leader.player?.client.onShowDungeonPrompt(option);
}

function fight(team: Team<Choice>): void {
  const { leader, members, place } = team;
  const option = place.chosen || place.hint || anyOption();
  // If the server doesn't know the right mask, it chooses one at random.
  const isRight = option === (place.right || anyOption());
  const { map, kinds, boss } = masks;
  const [one, other, third] = kinds;
  const battle = new SharedBattle(leader.world, 'MarryDungeonRoom', {
    name: '同心劫',
    map,
    level: Math.round(members.reduce((sum, { props }) => sum + props.level, 0) / members.length),
    waves: isRight
      ? [[one, other]]
      : [
          [one, other, one],
          [third, other, third],
        ],
    boss,
    seconds: SECONDS,
    isTeam: true,
    leaderRid: leader.rid,
    won(player) {
      const isPaid = player.props.marryDungeonNum < paramOf('MARRY_DUNGEON_NUM')!;
      if (isPaid) player.props.marryDungeonNum++;
      const goods = isPaid ? dropsOf(paramOf('MARRY_DUNGEON_DROP_ID')) : [];
      const prize = goods.map(each => ({ ...each, num: each.num * (isRight ? 2 : 1) }));
      explainNothing(player, prize);
      player.client.onMarryDungeonOver(true, spoils(player, prize), option);
    },
    lost: ({ client }) => client.onMarryDungeonOver(false, [], option),
    /**
     * Called after the fight. Keeps the team for the next fight if both members are still married, and the leader is a
     * real player.
     */
    ended() {
      teams.rest(team);
      if (!isCouple(team)) team.players.forEach(leave);
      else if (leader.isMadeUp) teams.dissolve(team);
      else meet(team);
    },
  });
  for (const member of [...members]) battle.join(member);
}

/** Creates a team with the player's simulated mate as the leader. This is only possible in every fourth minute. */
function awaitPlayer(player: Player): void {
  const mate = teams.teamOf(player) ? undefined : mateOf(player);
  const isTime = Math.floor(seconds(player) / 60) % 4 === 0;
  if (mate?.isMadeUp && mate.isOnline && isTime && !teams.isBusy(mate)) teams.gather([mate], newChoice());
}
/** Ends the team that the simulated mate has created, because the player creates one. */
function recall(player: Player): void {
  const mate = mateOf(player);
  const team = mate && teams.byLeader(player.world, mate.rid);
  if (team && !team.players.length) teams.end(team);
}
const newChoice = (): Choice => ({ right: 0, hint: 0, chosen: 0, since: 0 });

answer('Player', {
  reqMarryDungeonTeamList(player) {
    awaitPlayer(player);
    const open = teams.open(player.world);
    player.client.onMarryDungeonTeamList(
      open.map(({ leader, members }) => ({ leaderRid: leader.rid, items: members.map(memberOf) })),
    );
  },
  reqMarryDungeonCreateTeam(player) {
    recall(player);
    player.client.onMarryDungeonCreateTeam(teams.create(player, newChoice()));
  },
  reqMarryDungeonJoinTeam(player, leaderRid) {
    const team = teams.byLeader(player.world, leaderRid);
    const ret = teams.join(player, team);
    player.client.onMarryDungeonJoinTeam(ret, leaderRid, ret ? [] : team!.members.map(memberOf));
  },
  reqMarryDungeonLeaveTeam(player) {
    const ret = teams.leave(player);
    if (ret) player.client.onCommonRet(ret);
    else player.client.onMarryDungeonLeaveTeam(0);
  },
  reqMarryDungeonKickSomeoneOut(player, rid) {
    const ret = teams.expel(player, rid);
    player.client.onMarryDungeonKickAnotherOut(ret, rid);
    const team = teams.teamOf(player);
    if (!ret && team) forgetHint(team);
  },
  reqMarryDungeonStartDungeon(player, option) {
    const team = teams.teamOf(player);
    if (team?.leader.rid === player.character.rid) team.place.chosen = isOption(option) ? option : 1;
    player.client.onMarryDungeonStartDungeon(teams.start(player));
  },
  sendDungeonPrompt(player, option, systemFlag) {
    const team = teams.teamOf(player);
    if (!team || team.isFighting || team.leader.rid === player.character.rid || !isOption(option)) return;
    team.place.right = isOption(systemFlag) ? systemFlag : 0;
    hint(team, option);
  },
  inviteMarryDungeon(player) {
    const { mateRid } = player.props;
    player.client.onMarryDungeonInvite(
      mateRid ? teams.invite(player, mateRid) : codeOf('marry_dungeon_no_marry'),
    );
  },
});

function leave(player: Player): void {
  teams.leave(player);
  player.client.onMarryDungeonLeaveTeam(0);
}
/**
 * Returns whether the two members are married to each other. If the team has only one member, returns whether this
 * player is married.
 */
const isCouple = ({ members: [one, other] }: Team<Choice>) =>
  other ? one.props.mateRid === other.rid : !!one?.props.mateRid;

/** Removes the player from the team after a divorce. If a fight is running, `ended` does this later. */
follow('mateRid', player => {
  const team = teams.teamOf(player);
  if (!player.props.mateRid && team && !team.isFighting) leave(player);
});

eachDay(player => {
  player.props.marryDungeonNum = 0;
});
