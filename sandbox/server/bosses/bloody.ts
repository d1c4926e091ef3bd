/*
 * Runs the stages that teams of players fight once a day for rewards, and the sweeping of stages
 * already passed. Requests create or join a team in `teams`, which calls `fight` to begin; `fight`
 * builds a shared battle, and each victory goes through `prizeFor`, which updates progress and
 * picks the rewards. Progress lives in `kept`: `passed` grows for good, while `today` and `boxes`
 * are emptied daily. A stage opens when its predecessor in table order has been passed, so the
 * order of the table rows matters.
 */
import { Feature } from '#data/features';
import { bloodyFight } from '../../content/bosses/bloody';
import { addMeasure, did } from '../actions';
import { merged } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person, summaryOf } from '../people';
import { spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { SharedBattle } from '../rooms/SharedBattle';
import { explainNothing, fightOf, type Team, TeamRoom } from '../rooms/teams';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;
interface Place {
  readonly chapterId: number;
  readonly stageId: number;
}

const MOST = 3;
const SECONDS = 240;
/** Players who have completed this chapter can sweep all stages with one tap. */
const SWEEPING_CHAPTER = 3;
/**
 * CLOSED: the previous stage isn't passed. WAITING: reached, but never passed. PASSED: passed and
 * used up for today. SWEPT_NEXT: passed and free to sweep today.
 */
const [CLOSED, WAITING, PASSED, SWEPT_NEXT] = [0, 1, 2, 3];
/** ID of the condition "has passed the stage", whose parameter is a stage such as "2-3". */
const STAGE_CONDITION = 165;

const kept = keep('bloodyBattle', () => ({
  /** Stages that the player has ever passed, for example "2-3". */
  passed: [] as string[],
  /** Stages that the player has passed or swept today. */
  today: [] as string[],
  /** Stages whose treasure box the player has opened today. */
  boxes: [] as string[],
}));

/**
 * The same text form serves progress, boxes, records and the stage condition, so changing it would
 * orphan kept data.
 */
const keyOf = ({ chapterId, stageId }: Place) => `${chapterId}-${stageId}`;
/**
 * Flattens the chapters in table order, so the last stage of a chapter stands directly before the
 * first stage of the next one.
 */
const rowsOfStages = () =>
  rowsOf('BloodyBattleData').flatMap(({ id: chapterId, items }) =>
    items.map(({ id: stageId }) => ({ chapterId, stageId })),
  );
const stageOf = ({ chapterId, stageId }: Place) =>
  rowOf('BloodyBattleData', chapterId)?.items.find(({ id }) => id === stageId);

const isPassed = (player: Player, place: Place) => kept(player).passed.includes(keyOf(place));
const isDone = (player: Player, place: Place) => kept(player).today.includes(keyOf(place));
const mayMop = (player: Player, place: Place) => isPassed(player, place) && !isDone(player, place);
/** Returns whether the player has passed the previous stage. Always returns true for the first stage. */
function isReached(player: Player, place: Place): boolean {
  const stages = rowsOfStages();
  const index = stages.findIndex(each => keyOf(each) === keyOf(place));
  // An unknown stage has index -1 and counts as not reached. With six stages in chapter 1, stage
  // 2-1 has index 6 and requires 1-6.
  return index === 0 || (index > 0 && isPassed(player, stages[index - 1]));
}
/**
 * A player without the open feature counts as having plan 0, which is enough for chapters without
 * a required plan level.
 */
const isAwake = (player: Player, { chapterId }: Place) =>
  (isOpenFor(player, Feature.PLANS) ? player.props.planId : 0) >=
  (rowOf('BloodyBattleData', chapterId)?.planLv ?? 0);

/** Returns the number of passed stages. Some shop goods require a minimum. */
export const stagesPassed = (player: Player): number => kept(player).passed.length;
// Accepts the parameter alone or as the first element of a list. A passed stage yields the whole
// `condValue`, so the condition is either met in full or at 0.
addMeasure(STAGE_CONDITION, (player, { condParam, condValue = 1 }) =>
  kept(player).passed.includes(String([condParam ?? ''].flat()[0])) ? condValue : 0,
);

const statusOf = (player: Player, place: Place): number => {
  if (isPassed(player, place)) return isDone(player, place) ? PASSED : SWEPT_NEXT;
  return isReached(player, place) ? WAITING : CLOSED;
};
function sendList(player: Player): void {
  const { boxes } = kept(player);
  const chapters = rowsOf('BloodyBattleData').map(({ id, items }) => ({
    id,
    items: items.map(({ id: stageId }) => {
      const place = { chapterId: id, stageId };
      return {
        stageId,
        status: statusOf(player, place),
        boxOpenned: Number(boxes.includes(keyOf(place))),
        firstPass: Number(isPassed(player, place)),
      };
    }),
  }));
  player.client.onBloodyBattleList(chapters);
}
eachDay(player => {
  Object.assign(kept(player), { today: [], boxes: [] });
  player.props.bloodyHelpNum = 0;
  sendList(player);
});
whenJoined(sendList);

// Records

interface Record {
  readonly teamName: string;
  readonly timeCost: number;
  readonly passTime: number;
}
const records = keepForAll(
  'bloodyRecords',
  (): { [key: string]: { first: Record; fastest: Record } } => ({}),
);

/**
 * `first` never changes once set. `fastest` gives way only to a shorter time: after 120 seconds,
 * another 120 changes nothing, but 119 replaces it.
 */
function note(world: World, place: Place, team: Team<Place>, timeCost: number): void {
  const all = records({ world });
  const key = keyOf(place);
  const record = { teamName: team.leader.name, timeCost, passTime: seconds({ world }) };
  const known = Object.hasOwn(all, key) ? all[key] : undefined;
  all[key] = {
    first: known?.first ?? record,
    fastest: known && known.fastest.timeCost <= timeCost ? known.fastest : record,
  };
}

/**
 * Returns the records of a stage. If a stage of the first chapters has no records yet, adds records of a simulated
 * player.
 */
function recordOf(player: Player, place: Place) {
  const all = records(player);
  const key = keyOf(place);
  if (Object.hasOwn(all, key)) return all[key];
  const people = everybody(player).filter(({ isMadeUp }) => isMadeUp);
  // Picks by stage, so neighbours can show different names: with 10 people, 1-2 gives index 9 and
  // 1-3 gives index 0. Math.max keeps the divisor from being 0; an empty list then yields no
  // person.
  const person = people[(7 * place.chapterId + place.stageId) % Math.max(1, people.length)];
  if (!person || place.chapterId >= SWEEPING_CHAPTER) return undefined;
  // Dates the victory 7 days back for stage 1 and 2 days back for stage 6.
  const at = { teamName: person.name, passTime: seconds(player) - 86_400 * (8 - place.stageId) };
  // The fastest time falls from 155 seconds at stage 1 to 130 at stage 6. The entry is stored, so
  // `note` compares real victories with it.
  all[key] = { first: { ...at, timeCost: 200 }, fastest: { ...at, timeCost: 160 - 5 * place.stageId } };
  return all[key];
}

// Teams, fights and requests

const memberOf = ({ rid, name, props }: Person) => ({
  ...{ rid, name, icon: props.icon || props.sex, ability: props.ability },
  ...{ grade: props.grade, level: props.level, vipLevel: props.vipLevel },
});

const teams = new TeamRoom<Place>({
  most: MOST,
  // Checks just feature and existence. Progress is checked for the leader in
  // `reqBloodyBattleCreateTeam`, so others can join to help at stages they haven't reached.
  refuses: (player, place) =>
    (!isOpenFor(player, Feature.BLOODY_BATTLES) && 'activity_not_open') ||
    (!stageOf(place) && 'bloody_stage_closed'),
  joined: ({ client }, person) => client.onBloodyBattleAnotherJoin(person.rid, memberOf(person)),
  left: ({ client }, rid) => client.onBloodyBattleAnotherLeave(rid),
  dissolved: ({ client }) => client.onBloodyBattleTeamDissolve(),
  expelled: ({ client }) => client.onBloodyBattleBeKickedOut(),
  invited: ({ client }, { place, leader, id }, by) =>
    client.onBloodyBattleBeInvite(place.chapterId, place.stageId, leader.rid, summaryOf(by), id),
  begin: fight,
});

/**
 * Holds drop IDs. `usual` comes with or without `first`, `help` comes alone, and an empty prize
 * means that the player gets nothing.
 */
interface Prize {
  readonly first?: number;
  readonly usual?: number;
  readonly help?: number;
}

/**
 * Counts a victory, and returns its rewards: the stage's own rewards if the player can still pass it today, or the
 * reward for helping others.
 */
function prizeFor(player: Player, place: Place): Prize {
  const { firstDropId: first, passDropId: usual, helpDropId: help } = stageOf(place)!;
  const own = kept(player);
  // Read before `passed` is extended below; afterwards each victory would look like a repeated
  // one.
  const isFirst = !isPassed(player, place);
  // A member who fails one of these tests, for example by having swept the stage today, counts as
  // a helper.
  if (isReached(player, place) && isAwake(player, place) && !isDone(player, place)) {
    own.today.push(keyOf(place));
    if (isFirst) own.passed.push(keyOf(place));
    return isFirst ? { first, usual } : { usual };
  }
  if (player.props.bloodyHelpNum >= paramOf('BLOODY_BATTLE_HELP_NUM')!) return {};
  player.props.bloodyHelpNum++;
  return { help };
}

function fight(team: Team<Place>): void {
  const { place, leader } = team;
  const { chapterId, stageId } = place;
  const { world } = leader;
  const start = seconds({ world });
  const members = [...team.members];
  let isNoted = false;
  const battle = new SharedBattle(world, 'BloodyBattleRoom', {
    name: `${rowOf('BloodyBattleData', chapterId)!.chapterName} · ${stageOf(place)!.stageName}`,
    ...fightOf(team, bloodyFight(chapterId, stageId)),
    seconds: SECONDS,
    won(player) {
      // `won` runs for each winner, but the record and the dissolving belong to the team, so just
      // the first call does them.
      if (!isNoted) {
        note(world, place, team, seconds({ world }) - start);
        // Dissolves the team, because its members may have to continue with different stages.
        teams.dissolve(team);
      }
      isNoted = true;
      const { first, usual, help } = prizeFor(player, place);
      did(player, 'bloodyBattle');
      // The order matches the last three arguments of `onBloodyBattleOver`. An ID missing from the
      // prize is passed on as undefined.
      const [drops, helps, firsts] = [usual, help, first].map(id => spoils(player, dropsOf(id)));
      explainNothing(player, drops, helps, firsts);
      player.client.onBloodyBattleOver(chapterId, stageId, true, drops, helps, firsts);
    },
    lost: ({ client }) => client.onBloodyBattleOver(chapterId, stageId, false, [], [], []),
    /** The team stays together after a defeat. */
    ended() {
      teams.rest(team);
    },
  });
  for (const member of members) battle.join(member);
}

/** Sweeps stages that the player has passed before, and returns the rewards. */
function sweep(player: Player, places: readonly Place[]) {
  // Callers must have checked `mayMop`, because nothing here prevents a stage from being listed
  // and paid twice.
  kept(player).today.push(...places.map(keyOf));
  return reward(player, merged(places.flatMap(place => dropsOf(stageOf(place)!.passDropId))));
}

answer('Player', {
  getBloodyBattleChapterList: sendList,
  getBloodyBattleStageDetail(player, chapterId, stageId) {
    const place = { chapterId, stageId };
    // Merely viewing the details can create the simulated record. An unknown stage yields empty
    // lists.
    const record = stageOf(place) && recordOf(player, place);
    const listed = (which: 'first' | 'fastest') => (record ? [record[which]] : []);
    player.client.onBloodyBattleStageDetail(chapterId, stageId, listed('first'), listed('fastest'));
  },
  reqBloodyBattleCreateTeam(player, chapterId, stageId) {
    const place = { chapterId, stageId };
    const isFree = isReached(player, place) && isAwake(player, place);
    const ret = isFree ? teams.create(player, place) : codeOf('bloody_stage_closed');
    player.client.onBloodyBattleCreateTeam(ret, chapterId, stageId);
  },
  reqBloodyBattleJoinTeam(player, chapterId, stageId, leaderRid) {
    const team = teams.byLeader(player.world, leaderRid);
    // The client names both leader and stage. If the leader's team is at another stage, it's
    // treated as no team at all.
    const isThere = team && keyOf(team.place) === keyOf({ chapterId, stageId });
    const ret = teams.join(player, isThere ? team : undefined);
    const members = ret ? [] : team!.members.map(memberOf);
    player.client.onBloodyBattleJoinTeam(ret, chapterId, stageId, leaderRid, members);
  },
  reqBloodyBattleLeaveTeam: player => player.client.onBloodyBattleLeaveTeam(teams.leave(player)),
  reqBloodyBattleKickSomeoneOut: (player, rid) =>
    player.client.onBloodyBattleKickAnotherOut(teams.expel(player, rid), rid),
  reqBloodyBattleStartDungeon: player => player.client.onBloodyBattleStartDungeon(teams.start(player)),
  inviteBloodyBattlePlayer: (player, rid) =>
    player.client.onBloodyBattleInvitePlayer(teams.invite(player, rid)),
  rejectBloodyBattleInvite(player, chapterId, stageId, leaderRid) {
    const leader = teams.byLeader(player.world, leaderRid)?.leader.player;
    leader?.client.onBeRejectBloodyBattleInvite(chapterId, stageId);
  },
  sendBloodyBattleInviteMsg(player, channel, _rid, ability, text) {
    const place = teams.teamOf(player)?.place;
    if (place)
      teams.call(player, channel, ability, text, { type: paramOf('BLOODY_BATTLE_ACTIVITY_ID'), ...place });
  },

  moppingBloodyBattle(player, chapterId, stageId) {
    const place = { chapterId, stageId };
    const isFree = isOpenFor(player, Feature.BLOODY_BATTLES) && mayMop(player, place);
    const ret = away(player) || (isFree ? 0 : codeOf('bloody_nothing_to_mop'));
    // `sweep` marks and pays while the arguments are evaluated, so it must not run when `ret` is a
    // refusal.
    player.client.onBloodyBattleMopping(chapterId, stageId, ret, ret ? [] : sweep(player, [place]));
  },
  moppingAllBloodyBattle(player) {
    // Stages can be passed only in order, so passing the last one of the chapter implies all
    // earlier ones.
    const last = rowsOfStages().findLast(({ chapterId }) => chapterId === SWEEPING_CHAPTER);
    const isFree = last && isOpenFor(player, Feature.BLOODY_BATTLES) && isPassed(player, last);
    // Isn't limited to chapter 3: later stages that were passed and not done today are swept as
    // well.
    const places = isFree ? rowsOfStages().filter(place => mayMop(player, place)) : [];
    const refusal = isFree ? 'bloody_nothing_to_mop' : 'bloody_mop_all_closed';
    const ret = away(player) || (places.length ? 0 : codeOf(refusal));
    player.client.onBloodyBattleMoppingAll(ret, ret ? [] : sweep(player, places));
  },
  openBloodyBattleTreasureBox(player, chapterId, stageId) {
    const place = { chapterId, stageId };
    const own = kept(player);
    const isFree = isPassed(player, place) && !own.boxes.includes(keyOf(place));
    const price = paramOf('BLOODY_BATTLE_BOX_OPEN_COST')!.money![1];
    // The payment happens here, and 0 means success. The box is marked afterwards, so a player who
    // can't pay can try again.
    const ret = isFree ? pay(player, [money(price.moneyType, price.num)]) : codeOf('bloody_box_closed');
    if (!ret) own.boxes.push(keyOf(place));
    const items = ret ? [] : reward(player, stageOf(place)!.boxDropId);
    player.client.onOpenBloodyBattleTreasureBox(chapterId, stageId, ret, items);
  },
});
