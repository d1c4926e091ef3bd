/*
 * Runs guild dungeon stages that members fight in teams, from listing and joining a team to paying
 * the rewards. The request handlers at the end pass through one shared team room, which holds the
 * teams and calls the hooks given to it for admission, notices and the start of the fight. A
 * victory is counted per player against two daily counters in the props and a kept list of stages
 * already won. Once a result has been sent, the team is dissolved.
 */
import { Feature } from '#data/features';
import { guildStages } from '#sandbox/content/guild/stage';
import { did } from '../actions';
import { EXPERIENCE } from '../bag';
import { eachDay } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import type { Person } from '../people';
import { spoils } from '../rooms/Battle';
import { SharedBattle } from '../rooms/SharedBattle';
import { explainNothing, fightOf, type Team, TeamRoom } from '../rooms/teams';
import { codeOf, paramOf, rowOf, type rowsOf } from '../tables';
import { guildOf, whenRemoved } from './guilds';

// Stages for teams of three guild members. Only a limited number of victories per day gives the full reward. Further
// victories give a smaller reward for helping, which is limited, too.

type Player = Entity<'Player'>;
type Stage = ReturnType<typeof rowsOf<'PartyDungeonData'>>[number];

const MOST = 3;
const SECONDS = 180;
/** Seconds until the next simulated member joins a team. */
const COMES = 5;

/**
 * The list grows only in claim, which takes a missing id as a first victory. Removing an id would
 * therefore grant the first reward again.
 */
const passed = keep('guildStages', () => ({ ids: [] as number[] }));
const send = (player: Player) =>
  player.client.onPartyDungeonList(passed(player).ids.map(id => ({ id, status: 1 })));
whenJoined(send);
/** Players who leave the guild also leave its teams. */
follow('partyId', player => {
  const team = teams.teamOf(player);
  // The new partyId is compared with that of every member. With partyId 0, isMate fails even for
  // the player compared with themselves, so a player alone in a team leaves it too. A fighting
  // team stays together.
  if (!team || team.isFighting || team.members.every(member => isMate(member, player))) return;
  teams.leave(player);
  player.client.onPartyDungeonLeaveTeam(0);
});
whenRemoved(person => person.isMadeUp && teams.withdraw(person));
// Claim compares both counters with their limits, so they must be reset together for a new day to
// start with full rewards.
eachDay(({ props }) => {
  Object.assign(props, { partyDungeonNum: 0, partyDungeonHelpNum: 0 });
});

const memberOf = ({ rid, name, props }: Person) => {
  // An icon of 0 counts as missing, hence || instead of ??, and the entry then carries the value
  // of sex.
  const { icon, sex, level, grade, ability, vipLevel } = props;
  return { rid, name, icon: icon || sex, level, grade, ability, vipLevel };
};
/**
 * Without the check for a positive id, two people without a guild, both with partyId 0, would
 * count as mates.
 */
const isMate = (person: Pick<Person, 'props'>, { props }: Pick<Person, 'props'>) =>
  person.props.partyId > 0 && person.props.partyId === props.partyId;

/** Returns whether a simulated player belongs to the leader's guild and has unlocked the guild stages. */
const comes = (person: Person, leader: Pick<Person, 'props'>) =>
  isMate(person, leader) && isOpenFor(person, Feature.GUILD_STAGES);

const teams = new TeamRoom<Stage>({
  most: MOST,
  // Returns false if the player may take part, or the message key of the first obstacle. A guild
  // of level 2 is refused with 'party_dungeon_locked' at a levelLimit of 3, while a stage without
  // a limit accepts every guild level from 0.
  refuses(player, { levelLimit = 0 }) {
    if (!isOpenFor(player, Feature.GUILD_STAGES)) return 'activity_not_open';
    const guild = guildOf(player);
    return !guild ? 'party_self_not_in_party' : guild.level < levelLimit && 'party_dungeon_locked';
  },
  suits: (person, { leader, expelled }) => comes(person, leader) && !expelled.has(person.rid),
  joined: ({ client }, person) => client.onPartyDungeonAnotherJoin(person.rid, memberOf(person)),
  left: ({ client }, rid) => client.onPartyDungeonAnotherLeave(rid),
  dissolved: ({ client }) => client.onPartyDungeonTeamDissolve(),
  expelled: ({ client }) => client.onPartyDungeonBeKickedOut(),
  begin: fight,
});

/**
 * Counts a victory, and returns its rewards: `first` for the first victory in this stage, `usual` if the player has
 * rewarded victories left today, and `help` if not.
 */
function claim(player: Player, { id, exp = 0, firstDropId, dropId }: Stage) {
  const { props } = player;
  const { ids } = passed(player);
  // Must be read before the id is added, or no victory would ever be the first.
  const isFirst = !ids.includes(id);
  if (isFirst) ids.push(id);
  // With limits of 2 and 1, for example, the first two victories are paid, the third counts as
  // help, and the fourth gives neither. A victory uses up only one of the two limits.
  const isPaid = props.partyDungeonNum < paramOf('PARTY_DUNGEON_NUM')!;
  const isHelp = !isPaid && props.partyDungeonHelpNum < paramOf('PARTY_DUNGEON_HELP_NUM')!;
  if (isPaid) props.partyDungeonNum++;
  else if (isHelp) props.partyDungeonHelpNum++;
  // The flags were set before the counters rose, so the victory that reaches a limit is still
  // rewarded. The first reward doesn't depend on the daily limits.
  return {
    first: isFirst ? dropsOf(firstDropId) : [],
    usual: isPaid ? dropsOf(dropId) : [],
    help: isHelp ? dropsOf(guildStages.help) : [],
    exp: isPaid ? exp : 0,
  };
}

/**
 * Starts one battle for the whole team. The stage with id 1 takes the first entry of
 * guildStages.list, so that list must follow the ids without gaps.
 */
function fight(team: Team<Stage>): void {
  const { place: stage, leader, members } = team;
  const battle = new SharedBattle(leader.world, 'PartyDungeonRoom', {
    name: stage.name,
    ...fightOf(team, guildStages.list[stage.id - 1]),
    seconds: SECONDS,
    // Claims for this player alone, so members of the same team can get different rewards from one
    // victory.
    won(player) {
      const { first, usual, help, exp } = claim(player, stage);
      if (exp) spoils(player, [{ id: EXPERIENCE, num: exp }]);
      did(player, 'guildStage');
      const [firstItems, usualItems, helpItems] = [first, usual, help].map(goods => spoils(player, goods));
      explainNothing(player, firstItems, usualItems, helpItems);
      player.client.onPartyDungeonOver(stage.id, true, firstItems, usualItems, helpItems, exp);
      part(team);
    },
    lost(player) {
      player.client.onPartyDungeonOver(stage.id, false, [], [], [], 0);
      part(team);
    },
    left(player) {
      teams.leave(player);
      player.client.onPartyDungeonLeaveTeam(0);
    },
  });
  // Loops over a copy, so that a change to the members during a join can't make the loop skip
  // someone.
  for (const member of [...members]) battle.join(member);
}

/** Dissolves the team after all members have received the result. */
const part = (team: Team<Stage>) => queueMicrotask(() => teams.dissolve(team));

answer('Player', {
  getPartyDungeonList: send,
  reqPartyDungeonTeamList(player, stageId) {
    const stage = rowOf('PartyDungeonData', stageId);
    const guild = guildOf(player);
    if (!stage || !guild) return player.client.onPartyDungeonTeamList([]);
    // The key combines guild and stage: guild 7 and stage 3 give 7003. Keys stay distinct as long
    // as stage ids are below 1000. A guild below the level limit gets no offer, but still receives
    // the list.
    if (guild.level >= (stage.levelLimit ?? 0))
      teams.offer(player, 1000 * guild.id + stageId, stage, person => comes(person, player));
    const { rid } = player.character;
    // The offer above comes first, so that a team it creates can already be listed. Stages are
    // compared as objects, which relies on rowOf returning the same row for the same id.
    const open = teams
      .open(player.world)
      .filter(
        ({ place, leader, expelled }) => place === stage && isMate(leader, player) && !expelled.has(rid),
      );
    player.client.onPartyDungeonTeamList(
      open.map(({ leader, members }) => ({
        dungeonId: stageId,
        leaderRid: leader.rid,
        items: members.map(memberOf),
      })),
    );
  },
  reqPartyDungeonCreateTeam(player, stageId) {
    const stage = rowOf('PartyDungeonData', stageId);
    if (!stage) return;
    const ret = teams.create(player, stage);
    player.client.onPartyDungeonCreateTeam(ret, stageId);
    const team = teams.teamOf(player);
    if (ret || !team) return;
    // The timer is bound to this team object. If the player leaves and creates another team, the
    // old timer sees a different team and brings nobody, so two timers never fill the same team.
    player.addLoopTimer(COMES, () => {
      const isLeading = teams.teamOf(player) === team;
      // Does nothing while the team is full or fights.
      if (isLeading) teams.bring(team);
      return isLeading;
    });
  },
  reqPartyDungeonJoinTeam(player, stageId, leaderRid) {
    // The client's list may be outdated, so the leader's team is checked again for stage and
    // guild. If it doesn't match, join gets undefined and must return an error code, because the
    // members are read from the team whenever the code is 0.
    const team = teams.byLeader(player.world, leaderRid);
    const isThere = team?.place.id === stageId && isMate(team.leader, player);
    const ret =
      isThere && team.expelled.has(player.character.rid)
        ? codeOf('wanted_kickout_team')
        : teams.join(player, isThere ? team : undefined);
    const members = ret ? [] : team!.members.map(memberOf);
    player.client.onPartyDungeonJoinTeam(ret, stageId, leaderRid, members);
  },
  reqPartyDungeonLeaveTeam(player) {
    const ret = teams.leave(player);
    if (ret) player.client.onCommonRet(ret);
    else player.client.onPartyDungeonLeaveTeam(0);
  },
  reqPartyDungeonKickSomeoneOut: (player, rid) =>
    player.client.onPartyDungeonKickAnotherOut(teams.expel(player, rid), rid),
  // The argument is evaluated first, so anything that the start sends directly reaches the client
  // before this answer.
  reqPartyDungeonStartDungeon: player => player.client.onPartyDungeonStartDungeon(teams.start(player)),
});
