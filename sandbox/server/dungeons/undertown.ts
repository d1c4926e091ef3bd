/*
 * Runs a chapter-based dungeon ladder in which a whole team fights one shared battle. Progress is
 * a single position, the furthest dungeon passed, plus a list of the dungeons already rewarded
 * today. Victories and sweeps both add to that list, so a dungeon gives its main reward once a day
 * whichever way is used. Team requests go through the TeamRoom, whose begin hook ends the team and
 * moves its members into the battle. Sweeps skip the battle and pay directly.
 */
import { Feature } from '#data/features';
import { undertownFight } from '../../content/dungeons/undertown';
import { did } from '../actions';
import { merged } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { type Person, personById } from '../people';
import { spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { SharedBattle } from '../rooms/SharedBattle';
import { explainNothing, fightOf, type Team, TeamRoom } from '../rooms/teams';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { reward } from '../wallet';

type Player = Entity<'Player'>;
interface Place {
  readonly chaId: number;
  readonly dunId: number;
}

const MOST = 3;
const SWEEPING_CHAPTER = 2;

const progress = keep('undertown', () => ({
  /** ID of the chapter that contains the last passed dungeon. */
  chaId: 0,
  /** Number of the last passed dungeon in its chapter. */
  dunId: 0,
  /** Dungeons that were passed or swept today. */
  today: [] as Place[],
}));

const send = (player: Player) => {
  const { chaId, dunId, today } = progress(player);
  player.client.onLoadUndertown({ chaId, dunId }, [], today);
};
// The player is informed last, after the list has been emptied, so the client receives the new
// day's state.
eachDay(player => {
  progress(player).today = [];
  player.props.giveHandUndertownTimes = paramOf('UNDERTOWN_GIVE_HAND_TIMES')!;
  send(player);
});
whenJoined(send);

/**
 * Undefined if the chapter or the dungeon doesn't exist. Code that uses the result with an
 * exclamation mark relies on an earlier check of the place.
 */
const stageOf = ({ chaId, dunId }: Place) =>
  rowOf('DungeonsData', chaId)?.datas.find(({ id }) => id === dunId);

/**
 * Compares the chapter first, then the dungeon. With progress at chapter 2, dungeon 3, dungeon 9
 * of chapter 1 and dungeon 3 of chapter 2 are passed, but dungeon 4 of chapter 2 isn't. A new
 * player's 0 and 0 lie before chapter 1.
 */
const isPassed = (player: Player, { chaId, dunId }: Place): boolean => {
  const { chaId: last, dunId: lastDungeon } = progress(player);
  return chaId < last || (chaId === last && dunId <= lastDungeon);
};
/** Returns whether the player has passed all earlier dungeons. */
function isReached(player: Player, { chaId, dunId }: Place): boolean {
  // Within a chapter, the preceding dungeon decides. Dungeon 1 depends on the last dungeon of the
  // chapter before.
  const before = dunId > 1 ? { chaId, dunId: dunId - 1 } : undefined;
  if (before) return isPassed(player, before);
  // Without a former chapter, the dungeon counts as reached. This opens the first chapter to new
  // players, but also holds for unknown chapters, so the place itself must be checked separately.
  // The length serves as the last dungeon's number, which needs numbering from 1 without gaps.
  const former = rowOf('DungeonsData', chaId - 1);
  return !former || isPassed(player, { chaId: former.id, dunId: former.datas.length });
}
const isDone = (player: Player, { chaId, dunId }: Place): boolean =>
  progress(player).today.some(place => place.chaId === chaId && place.dunId === dunId);

const memberOf = ({ rid, name, props }: Person) => ({
  ...{ rid, name, icon: props.icon || props.sex },
  ...{ level: props.level, grade: props.grade, ability: props.ability },
});

const teams = new TeamRoom<Place>({
  most: MOST,
  // Progress isn't tested here, but when a team is created. Someone who joins for a dungeon they
  // haven't reached is paid for help in prizeFor.
  refuses: (player, place) =>
    (!isOpenFor(player, Feature.UNDERTOWN) && 'activity_not_open') ||
    (!stageOf(place) && 'undertown_dunId_err'),
  joined({ client }, person) {
    const { rid, name, icon, level, grade, ability } = memberOf(person);
    client.onAnotherJoinUndertown(rid, name, icon, level, grade, ability);
  },
  left: ({ client }, rid) => client.onAnotherLeaveUndertown(rid),
  dissolved: ({ client }) => client.onUndertownTeamDissolve(),
  expelled: ({ client }) => client.onBeKickedOutUndertown(),
  invited({ client }, { place, leader, id }, { rid, name }) {
    client.onUndertownBeInvite(place.chaId, place.dunId, leader.rid, { rid, name }, id);
  },
  begin: fight,
});

/**
 * Counts a victory, and returns the drop group of its reward. The first victory per day in a dungeon gives the
 * dungeon's own reward. Further victories count as help for other players. Returns undefined if no rewarded help is
 * left today.
 */
function prizeFor(player: Player, place: Place): number | undefined {
  const kept = progress(player);
  const stage = stageOf(place)!;
  // A dungeon that isn't reached yet never moves progress, so helping others can't skip parts of
  // the ladder.
  if (isReached(player, place) && !isDone(player, place)) {
    // Progress only moves forward. A player at chapter 2, dungeon 5 who wins chapter 1, dungeon 3
    // keeps the position, but still gets that dungeon's reward for the day.
    if (!isPassed(player, place)) Object.assign(kept, place);
    kept.today.push(place);
    return stage.firstDropId;
  }
  // With one help left, the next repeated victory pays and brings the count to 0. The one after
  // that returns undefined and leaves the count alone.
  if (player.props.giveHandUndertownTimes <= 0) return undefined;
  player.props.giveHandUndertownTimes--;
  return stage.passDropId;
}

function fight(team: Team<Place>): void {
  const { place, leader, players } = team;
  const { chaId, dunId } = place;
  // The members are copied and the foes are worked out before the team ends, because both are
  // derived from the team.
  const members = [...team.members];
  const stage = stageOf(place)!;
  const foes = fightOf(team, undertownFight(chaId, dunId));
  teams.end(team);
  const battle = new SharedBattle(leader.world, 'UndertownRoom', {
    props: { ...place, leaderRid: leader.rid },
    name: `${rowOf('DungeonsData', chaId)!.chapterName} · ${stage.stageName}`,
    ...foes,
    seconds: stage.time ?? 180,
    // Settled separately for each winner, so the same battle can give one player the dungeon's own
    // reward and another the one for help.
    won(player) {
      const dropId = prizeFor(player, place);
      did(player, 'undertown');
      const items = spoils(player, dropsOf(dropId));
      explainNothing(player, items);
      player.client.onUndertownBattleEnd(chaId, dunId, leader.rid, true, items);
    },
    lost: (_, { client }) => client.onFail(),
  });
  // All clients are told to enter the room before the first member joins the battle. The second
  // loop covers all members, not just the players.
  for (const player of players) player.client.enterUndertownRoom();
  for (const member of members) battle.join(member);
}

/** Sweeps dungeons that the player has passed before. */
function sweep(player: Player, places: readonly Place[]) {
  // Recording the places uses up their main reward for today: a later victory there counts as
  // help. Nothing is checked here, so callers must pass existing, passed dungeons that aren't done
  // yet.
  progress(player).today.push(...places);
  return reward(player, merged(places.flatMap(place => dropsOf(stageOf(place)!.firstDropId))));
}

answer('Player', {
  reqCreateUndertownTeam(player, chaId, dunId) {
    const place = { chaId, dunId };
    const lacksVip = player.props.vipLevel < (rowOf('DungeonsData', chaId)?.vipLv ?? 0);
    // Either false or a code. The team is only created if it is false, and a VIP level that is too
    // low gives the same message as missing progress.
    const refusal = (!isReached(player, place) || lacksVip) && codeOf('undertown_need_pass_prev');
    player.client.onCreateUndertownTeam(refusal || teams.create(player, place), chaId, dunId);
  },
  reqJoinUndertownTeam(player, chaId, dunId, leaderRid) {
    const team = teams.byLeader(player.world, leaderRid);
    const isThere = team?.place.chaId === chaId && team.place.dunId === dunId;
    const ret = teams.join(player, isThere ? team : undefined);
    const members = ret ? [] : team!.members.map(memberOf);
    player.client.onJoinUndertownTeam(ret, chaId, dunId, leaderRid, members);
  },
  reqLeaveUndertownTeam: player => player.client.onLeaveUndertownTeam(teams.leave(player)),
  reqKickSomeoneOutUndertown: (player, rid) =>
    player.client.onKickAnotherOutUndertown(teams.expel(player, rid), rid),
  reqStartUndertown: player => player.client.onStartUndertown(teams.start(player)),
  reqMopUndertown(player, chaId, dunId) {
    const place = { chaId, dunId };
    // The order matters for the message: an unknown dungeon is reported first, then a locked
    // feature or missing pass, then a dungeon already done today.
    const refusal = !stageOf(place)
      ? 'undertown_dunId_err'
      : !isOpenFor(player, Feature.UNDERTOWN) || !isPassed(player, place)
        ? 'undertown_needs_pass_thet'
        : isDone(player, place) && 'undertown_has_mop';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    if (!ret) sweep(player, [place]);
    player.client.onMopUndertown(ret, chaId, dunId, 0);
  },
  reqMopAllUndertown(player) {
    // Sweeping everything at once requires the last dungeon of this chapter to be passed, although
    // the sweep then covers passed dungeons of every chapter.
    const last = { chaId: SWEEPING_CHAPTER, dunId: rowOf('DungeonsData', SWEEPING_CHAPTER)!.datas.length };
    const may = isOpenFor(player, Feature.UNDERTOWN) && isPassed(player, last) && !away(player);
    // A refusal has no code of its own here: if the player may not sweep, the filter drops every
    // place, and the client gets two empty lists.
    const places = rowsOf('DungeonsData')
      .flatMap(({ id: chaId, datas }) => datas.map(({ id: dunId }) => ({ chaId, dunId })))
      .filter(place => may && isPassed(player, place) && !isDone(player, place));
    player.client.onMopAllUndertown(places, places.length ? sweep(player, places) : []);
  },
  inviteUndertownPlayer: (player, rid) => player.client.onUndertownInvitePlayer(teams.invite(player, rid)),
  rejectUndertownInvite(player, chaId, dunId, leaderRid) {
    // The leader may have no player behind the person, or may have left the team since the
    // invitation. In both cases, nobody is informed.
    const leader = personById(player, leaderRid)?.player;
    if (leader && teams.teamOf(leader)) leader.client.onBeRejectUndertownInvite(chaId, dunId);
  },
  sendUndertownInviteMsg(player, channel, _rid, ability, text) {
    const place = teams.teamOf(player)?.place;
    if (place)
      teams.call(player, channel, ability, text, { type: paramOf('UNDERTOWN_ACTIVITY_ID'), ...place });
  },
});
