/*
 * Tracks targets that a player reaches by raising properties such as level or total recharge, and
 * gives a reward once for each. States are not stored but calculated from the current properties,
 * the starting values and the list of claimed indexes. `send` and `claim` both build on
 * `statesOf`, and then choose the client call by activity type and number of names. Changes to the
 * followed properties send the states again.
 */
import { answer, follow } from '../core/area';
import type { Entity } from '../core/Entity';
import { prizesOf } from '../items';
import { codeOf } from '../tables';
import { reward } from '../wallet';
import { type Activity, onArrival, onRest, operationOf, ownIn, runningOf, timeLimitOf } from './running';

type Player = Entity<'Player'>;

const CUMULATIVE = 1;
const ADVANCED = 8;
const ADVANCED_ALL = 9;

const REACHED = 1;
const TAKEN = 2;

/**
 * The starting values are taken when this record is first created, not when the activity begins.
 * Later calls must find the same record, because `claim` adds to its `taken` list.
 */
const own = (player: Player, activity: Activity) =>
  ownIn(player, activity, () => ({
    /** Values of the player's properties when the player first took part in the activity. */
    base: { ...measures(player) },
    /** Indexes of the targets whose rewards the player has claimed. */
    taken: [] as number[],
  }));

const PROPS = ['rechargeIngotTotal', 'level', 'vipLevel', 'maxAbility', 'maxTowerId'] as const;
/**
 * Config entries refer to these values by name. A name outside `PROPS` would give NaN in
 * `reachedBy`, and no target is reached with NaN.
 */
const measures = ({ props }: Player): Record<string, number> =>
  Object.fromEntries(PROPS.map(name => [name, Number(props[name])]));

function reachedBy(player: Player, activity: Activity, item = activity.config): number {
  // `prop` and `sinceStart` come from the same place: the item if it names a property, otherwise
  // the whole activity. An item without `prop` therefore can't set its own `sinceStart`.
  const { prop, sinceStart } = item.prop ? item : activity.config;
  if (!prop) return 0;
  // With `sinceStart`, only progress since the player's first participation counts: a level of 42
  // with a base of 30 gives 12.
  return measures(player)[prop] - (sinceStart ? own(player, activity).base[prop] : 0);
}

function statesOf(player: Player, activity: Activity) {
  const { taken } = own(player, activity);
  return (activity.config.items as Record<string, any>[]).map(item => {
    const num = reachedBy(player, activity, item);
    const isReached = num >= (item.num ?? item.value);
    // A claimed target stays TAKEN whatever the current value is, so this is checked first.
    const status = taken.includes(item.index) ? TAKEN : isReached ? REACHED : 0;
    return { index: item.index as number, status, num };
  });
}

/** Sends the state of all targets. Each type of activity has its own call. */
function send(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const { client } = player;
  const { type, names, activityId } = activity;
  const [id, index = 0] = names;
  const states = statesOf(player, activity);
  // This is the value of the activity's own property. It is 0 if only the items name properties,
  // while `states` holds a value for each item.
  const value = reachedBy(player, activity);
  const isOperation = names.length === 1;
  if (type === CUMULATIVE) {
    if (isOperation) client.onGetAccumulateOperInfo(id, value, states);
    else client.onGetAccumulateInfo(id, index, activityId, value, states);
  } else if (isOperation) client.onGetGradeOperInfo(id, value, states);
  else if (type === ADVANCED) client.onGetGradeEventInfo(id, index, activityId, value, states);
  else client.onGetGradeAllInfo(id, index, activityId, states);
}

function claim(player: Player, activity: Activity | undefined, target: number): void {
  if (!activity) return;
  // The state is worked out again here instead of relying on the client. An unknown target has no
  // state and gets the same code as one that isn't reached.
  const state = statesOf(player, activity).find(each => each.index === target);
  if (state?.status !== REACHED) {
    player.client.onCommonRet(codeOf(state?.status === TAKEN ? 'common_have_get' : 'common_no_get'));
    return;
  }
  // Recorded before the reward is given, so that any state calculated from here on shows the
  // target as TAKEN and another claim is refused.
  own(player, activity).taken.push(target);
  const items = reward(player, prizesOf(activity.config.items.find((item: any) => item.index === target)));

  const { client } = player;
  const { type, names, activityId } = activity;
  const [id, index = 0] = names;
  if (names.length === 1) {
    if (type === CUMULATIVE) client.onClaimAccumulateOperReward(id, target, items);
    else client.onClaimGradeOperReward(id, target, items);
  } else if (type === CUMULATIVE) client.onClaimAccumulateReward(id, index, activityId, target, items);
  else if (type === ADVANCED) client.onClaimGradeEventReward(id, index, activityId, target, items);
  else client.onClaimGradeAllReward(id, index, activityId, target, items);
}

/** Returns the activity with this ID. Two types of activity use the same request, so both are searched. */
const gradeOf = (player: Player, id: number) => {
  // Joining the names makes a one-name activity with ID 5 equal to "5", while one with two names
  // gives "5,1" and doesn't match.
  const isAll = runningOf(player, ADVANCED_ALL).some(({ names }) => `${names}` === `${id}`);
  return operationOf(player, isAll ? ADVANCED_ALL : ADVANCED, id);
};

answer('Player', {
  getAccumulateOperInfo: (player, id) => send(player, operationOf(player, CUMULATIVE, id)),
  claimAccumulateOperReward: (player, id, target) =>
    claim(player, operationOf(player, CUMULATIVE, id), target),
  getGradeOperInfo: (player, id) => send(player, gradeOf(player, id)),
  claimGradeOperReward: (player, id, target) => claim(player, gradeOf(player, id), target),

  getAccumulateInfo: (player, ...place) => send(player, timeLimitOf(player, CUMULATIVE, ...place)),
  claimAccumulateReward: (player, openId, index, target) =>
    claim(player, timeLimitOf(player, CUMULATIVE, openId, index), target),
  getGradeEventInfo: (player, ...place) => send(player, timeLimitOf(player, ADVANCED, ...place)),
  claimGradeEventReward: (player, openId, index, target) =>
    claim(player, timeLimitOf(player, ADVANCED, openId, index), target),
  getGradeAllList: (player, ...place) => send(player, timeLimitOf(player, ADVANCED_ALL, ...place)),
  claimGradeAllReward: (player, openId, index, target) =>
    claim(player, timeLimitOf(player, ADVANCED_ALL, openId, index), target),
});

const KINDS = [CUMULATIVE, ADVANCED, ADVANCED_ALL];
for (const type of KINDS) {
  onArrival(type, send);
  onRest(type, (player, activity) => {
    // Only reached but unclaimed targets are returned, so a claimed reward isn't given a second
    // time.
    const ready = statesOf(player, activity).filter(({ status }) => status === REACHED);
    return activity.config.items
      .filter((item: any) => ready.some(({ index }) => index === item.index))
      .flatMap(prizesOf);
  });
}
for (const name of PROPS) {
  follow(name, player => {
    // All three types are gone through, because any activity or item may depend on the changed
    // property.
    for (const type of KINDS) for (const activity of runningOf(player, type)) send(player, activity);
  });
}
