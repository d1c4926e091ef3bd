import { promotionOf } from '../advancement/promote';
import { seconds } from '../clock';
import { answer, keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { prizesOf } from '../items';
import { everybody, onSimulatedPlayer, type Person } from '../people';
import { Ranking } from '../rankings';
import { sendMail } from '../social/mail';
import { codeOf, rowsOf } from '../tables';
import { reward } from '../wallet';
import { beginScore, scoreOf } from './draws';
import {
  type Activity,
  allOf,
  hasMet,
  onArrival,
  onEnd,
  onRest,
  operationOf,
  ownIn,
  progressOf,
  runningOf,
  timeLimitOf,
} from './running';
import { sharePool } from './turntables';

type Player = Entity<'Player'>;

const RANK = 2;
const PRACTICE = 1;
/** Status of a reward that was sent by mail. */
const SENT = 2;

/** Run of the activity whose rewards are currently being sent. The next run may already have started. */
let settled: Activity | undefined;

/**
 * Returns a person's points in the current run of the ranking activity. The points of simulated players grow from 0 to
 * their final value.
 */
function pointsOf(person: Person): number {
  const { props, isMadeUp, world } = person;
  const run = settled ?? allOf({ world }, RANK).find(({ config }) => config.pointPropName);
  if (!run) return props.crossPointTotal;
  if (!isMadeUp) return hasMet(person, run) ? props.crossPointTotal : 0;
  return 10 * Math.floor((props.crossPointTotal / 10) * progressOf({ world }, run));
}

/** Rankings by `rankName`, the name in the activity's configuration. */
const measures: Readonly<Record<string, Ranking>> = {
  points: new Ranking('activityPoints', pointsOf),
  ability: new Ranking('activityAbility', ({ props }) => props.ability),
  promotion: new Ranking('activityPromotion', person => promotionOf(person, PRACTICE)),
  recruit: new Ranking('activityRecruit', scoreOf),
};

onSimulatedPlayer(({ props }, chance) => {
  props.crossPointTotal = 10 * Math.floor(chance.range(2, 32));
});

/**
 * Returns the ranked players. If a player's value is too low for a rank's reward, the player gets the next rank whose
 * requirement is met.
 */
function placesIn(here: { world: World }, { config }: Activity) {
  let rank = 0;
  return measures[config.rankName].list(here).flatMap(({ person, value }) => {
    let tier = tierOf(config, ++rank);
    while (tier && value < (tier.threshold ?? 0)) tier = tierOf(config, ++rank);
    return tier ? { rank, person, value, tier } : [];
  });
}

const tierOf = (config: Activity['config'], rank: number): Record<string, any> | undefined =>
  config.items.findLast(({ startRank, endRank }: any) => startRank <= rank && rank <= endRank);

const rowsFor = (here: { world: World }, activity: Activity, rewardStatus: number) =>
  placesIn(here, activity).map(({ rank, person, value }) => {
    const { name, icon, ability, upAvatarId, battleweaponId, battlefashionId } = person.props;
    const look = { icon, ability, upAvatarId, battleweaponId, battlefashionId };
    return { rank, rid: person.rid, name, ...look, rewardStatus, value, [activity.config.rankName]: value };
  });

/** Final results of each activity's last run. They stay the same when the players' values change later. */
const results = keepForAll('rankResults', () => ({}) as Record<string, Result>);
interface Result {
  readonly run: string;
  readonly rows: ReturnType<typeof rowsFor>;
  readonly values: Readonly<Record<number, number>>;
}
function resultOf(here: { world: World }, { names, run }: Activity): Result | undefined {
  const result = results(here)[`${names}`];
  return result?.run === run ? result : undefined;
}

const isOver = (here: { world: World }, { end }: Activity): boolean => seconds(here) > end;
const listFor = (player: Player, activity: Activity): string =>
  JSON.stringify(resultOf(player, activity)?.rows ?? rowsFor(player, activity, 0));
function ownValue(player: Player, activity: Activity): number {
  const { values } = resultOf(player, activity) ?? {};
  return values ? (values[player.character.rid] ?? 0) : measures[activity.config.rankName].valueOf(player);
}

onEnd(RANK, (world, activity) => {
  settled = activity.config.pointPropName ? activity : undefined;
  try {
    settle(world, activity);
  } finally {
    settled = undefined;
  }
});

function settle(world: World, activity: Activity): void {
  const { names, run, activityId, config, label } = activity;
  const places = placesIn({ world }, activity);
  const measure = measures[config.rankName];
  const real = everybody({ world }).filter(({ isMadeUp }) => !isMadeUp);
  results({ world })[`${names}`] = {
    run,
    rows: rowsFor({ world }, activity, SENT),
    values: Object.fromEntries(real.map(person => [person.rid, measure.valueOf(person)])),
  };
  const shares = config.pointPropName ? sharePool({ world }, config.pointPropName) : [];
  for (const { person, rank, tier } of places) {
    const text = `恭喜少侠在${label}中名列第${rank}名，奖励随信奉上，请及时领取。`;
    sendMail(person, { title: label, text, goods: [...prizesOf(tier), ...shares.slice(rank - 1, rank)] });
  }
  const list = JSON.stringify(places.map(({ rank, person }) => ({ rank, name: person.name })));
  const [openId, index = 0] = names;
  for (const player of world.players.filter(each => isOpenFor(each, activity.funcId)))
    player.client.onRankActivityResult(openId, index, activityId, config.type, label, list);
  if (config.rankName === 'recruit') beginScore(world);
}

onArrival(RANK, (player, activity) => {
  // Resets the points when the player first takes part in a run of the activity.
  if (activity.config.pointPropName) {
    ownIn(player, activity, () => {
      player.props.crossPointTotal = player.props.crossPointReward = 0;
      return {};
    });
  }
});

/** Returns the rewards for points that the player can claim now, in the order in which they are claimed. */
const pointRewardsDue = ({ props }: Player, { activityId }: Activity) =>
  rowsOf('CrossSvrPointRewardData')
    .filter(({ rankId, times }) => rankId === activityId && times > props.crossPointReward)
    .filter(({ integral }) => props.crossPointTotal >= integral)
    .sort((a, b) => a.times - b.times);
const pointPrizes = (row: ReturnType<typeof pointRewardsDue>[number]) =>
  prizesOf({ ...row, dropId: row.rewardId });

onRest(RANK, (player, activity) => pointRewardsDue(player, activity).flatMap(pointPrizes));

answer('Player', {
  getOperRankList(player, id) {
    const activity = runningOf(player, RANK).find(({ names }) => `${names}` === `${id}`);
    // There is no answer for activities of the data table. Their windows also send this request, but get the ranking
    // from `getShowRankList`.
    if (activity) player.client.onGetOperRankList(id, ownValue(player, activity), listFor(player, activity));
  },
  reqRankPointReward(player, id) {
    const activity = operationOf(player, RANK, id);
    if (!activity) return;
    const { props, client } = player;
    const [next] = pointRewardsDue(player, activity);
    if (!next) return client.onReqRankPointReward(id, codeOf('double_eleven_reward_no_get'), []);
    props.crossPointReward = next.times;
    client.onReqRankPointReward(id, 0, reward(player, pointPrizes(next)));
  },
  getShowRankList(player, openId, index) {
    // Also finds ended activities, because clients request the ranking automatically, even after the end.
    const activity = allOf(player, RANK).find(({ names }) => `${names}` === `${[openId, index]}`);
    if (!activity) return;
    const { activityId } = activity;
    const value = ownValue(player, activity);
    const list = listFor(player, activity);
    player.client.onGetShowRankList(openId, index, isOver(player, activity), value, activityId, list);
  },
  /** Always refuses a claim, because the rewards are sent by mail. */
  claimRankReward(player, openId, index) {
    const activity = timeLimitOf(player, RANK, openId, index);
    if (activity)
      player.client.onCommonRet(codeOf(isOver(player, activity) ? 'common_have_get' : 'common_no_get'));
  },
});
