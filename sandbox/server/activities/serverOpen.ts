import { funcs, runs } from '../../content/activities/serverOpen';
import { dayNumber, eachDay, openDay, TIME_ZONE } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { HIDDEN, hideWhen, isOpenFor, SHOWN, setFunction } from '../functions';
import { dropsOf } from '../items';
import { codeOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';

type Player = Entity<'Player'>;
type Props = Player['props'];

const [OPEN, READY, TAKEN] = [0, 1, 2];
const DAY = 86_400;

const own = keep('serverOpen', () => ({
  /** Claimed rewards, as texts such as "1 2 3": ID of the group of goals, ID of the goal, number of the step. */
  taken: [] as string[],
  /** IDs of the groups of goals that have ended. Their unclaimed rewards were sent by mail. */
  ended: [] as number[],
  isOver: false,
}));

/**
 * Player property that each type of goal uses. `count` converts the value of the property, for example from the ID of a
 * round to the number of this round.
 */
const MEASURES: Readonly<Record<number, { readonly prop: keyof Props; count?(value: number): number }>> = {
  1: { prop: 'level' },
  2: { prop: 'maxAbility' },
  3: { prop: 'vipLevel' },
  4: { prop: 'maxRoundId', count: id => rowOf('CopyData', id)?.serialNumber ?? 0 },
  5: { prop: 'maxTowerId' },
  19: { prop: 'fairylandRecordId' },
};

function isRunning(player: Player, openId: number): boolean {
  const { from, days } = runs[openId];
  const today = openDay(player);
  return today >= from && today < from + days;
}

/** Returns the end of a group of goals in seconds, which is the midnight after its last day. */
function endOf(player: Player, openId: number): number {
  const { from, days } = runs[openId];
  return (dayNumber(player) - openDay(player) + from + days) * DAY - TIME_ZONE * 3600;
}

function stepsOf(player: Player, openId: number, activityId: number) {
  const { type, items } = rowOf('PromotionData', activityId)!;
  const { prop, count = Number } = MEASURES[type];
  const value = Number(player.props[prop]);
  return items.map(({ index, value: needed }) => {
    const isTaken = own(player).taken.includes(`${openId} ${activityId} ${index}`);
    return { index, value, status: isTaken ? TAKEN : count(value) >= needed ? READY : OPEN };
  });
}

const listFor = (player: Player) =>
  rowsOf('ServerOpenData')
    .filter(({ id }) => isRunning(player, id))
    .map(({ id, items }) => ({
      openId: id,
      endTime: endOf(player, id),
      activityItems: items.map(({ activityId }) => ({ activityId, items: stepsOf(player, id, activityId) })),
    }));

/** Sends the running groups of goals. Hides the icon if there are none. */
function send(player: Player): void {
  const list = listFor(player);
  player.client.onSyncServerOpenList(list);
  const isOver = !list.length;
  if (own(player).isOver === isOver || !isOpenFor(player, funcs.goals)) return;
  own(player).isOver = isOver;
  setFunction(player, funcs.goals, isOver ? HIDDEN : SHOWN);
}

/** Mails the unclaimed rewards of groups of goals that have ended. */
function endGroups(player: Player): void {
  const { ended } = own(player);
  const over = rowsOf('ServerOpenData').filter(
    ({ id }) => openDay(player) >= runs[id].from + runs[id].days && !ended.includes(id),
  );
  ended.push(...over.map(({ id }) => id));
  if (!isOpenFor(player, funcs.goals)) return;
  const rest = over.flatMap(({ id, items }) =>
    items.flatMap(({ activityId }) => dueIn(player, id, activityId)),
  );
  sendUnclaimed(
    player,
    '开服盛典',
    rest.flatMap(({ dropId }) => dropsOf(dropId)),
  );
}

function dueIn(player: Player, openId: number, activityId: number) {
  const ready = stepsOf(player, openId, activityId).filter(({ status }) => status === READY);
  const steps = rowOf('PromotionData', activityId)!.items;
  return steps.filter(({ index }) => ready.some(each => each.index === index));
}

hideWhen((player, funcId) => funcId === funcs.goals && !listFor(player).length);
whenJoined(send, 1);
eachDay(player => {
  endGroups(player);
  send(player);
});
for (const { prop } of Object.values(MEASURES)) follow(prop, send);

answer('Player', {
  getServerOpenList: player => player.client.onGetServerOpenList(listFor(player)),
  claimServerOpenReward(player, openId, activityId, index) {
    const { client } = player;
    const group = rowOf('ServerOpenData', openId);
    const isThere = group?.items.some(each => each.activityId === activityId) && isRunning(player, openId);
    const step = isThere && stepsOf(player, openId, activityId).find(each => each.index === index);
    if (!step || step.status !== READY)
      return client.onClaimServerOpenReward(codeOf(isThere ? 'common_no_get' : 'activity_not_open'));
    own(player).taken.push(`${openId} ${activityId} ${index}`);
    reward(player, rowOf('PromotionData', activityId)!.items.find(each => each.index === index)!.dropId);
    client.onServerOpenStatusChanged(openId, activityId, index, TAKEN);
    client.onClaimServerOpenReward(0);
  },
});
