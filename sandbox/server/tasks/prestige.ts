import { funcs, prestigeDuties } from '../../content/tasks/daily';
import { whenDone } from '../actions';
import { addAttributes, updateAbility } from '../attributes';
import { dayNumber, eachDay } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { pay, reward } from '../wallet';
import { priceOf } from './daily';
import { advance, type Counts, progressOf } from './duties';

type Player = Entity<'Player'>;

/** Maximum number of days for which each missed task's points are for sale. */
const MOST_DAYS = 3;

const kept = keep('prestige', () => ({
  counts: {} as Counts,
  /** Missed tasks whose points are for sale. `num` is the number of days on which the task was missed. */
  missed: [] as { taskId: number; num: number }[],
  isBegun: false,
  /** Number of the day on which the player was last online. */
  day: 0,
}));

const isOpen = (player: Player) => isOpenFor(player, funcs.prestige);
const pointsOf = (taskId: number) => prestigeDuties.find(({ id }) => id === taskId)?.points ?? 0;

/** Adds the attributes of the prestige level, even if prestige is locked. */
addAttributes(({ props }) =>
  (rowOf('PrestigeLevelData', props.prestigeLevel)?.prop ?? []).map(({ property, num }) => ({
    name: property,
    value: num,
  })),
);

/** Returns whether the player has enough points for the last level. */
const isAtEnd = ({ props }: Player) =>
  rowsOf('PrestigeLevelData').every(({ exp = 0 }) => exp <= props.prestigeValue);

function send(player: Player): void {
  const state = kept(player);
  // A player at the last level can't use more points, so no points are for sale.
  if (isAtEnd(player)) state.missed = [];
  const { counts, missed } = state;
  player.client.onSyncPerstigeTaskList(prestigeDuties.map(duty => progressOf(duty, counts)));
  player.client.onSyncPrestigeRecycleList(missed);
}
whenJoined(send);
follow('prestigeValue', player => {
  if (kept(player).missed.length && isAtEnd(player)) send(player);
});

whenDone((player, done) => {
  if (!isOpen(player)) return;
  const { counts } = kept(player);
  kept(player).isBegun = true;
  for (const { duty, isNew } of advance(player, prestigeDuties, counts, done)) {
    player.client.onPrestigeTaskChanged(progressOf(duty, counts));
    if (isNew) player.props.prestigeValue += duty.points;
  }
});

eachDay(player => {
  const state = kept(player);
  const today = dayNumber(player);
  const days = state.day ? today - state.day : 1;
  if (state.isBegun) {
    state.missed = prestigeDuties.flatMap(duty => {
      const before = state.missed.find(({ taskId }) => taskId === duty.id)?.num ?? 0;
      const num = Math.min(MOST_DAYS, before + days - progressOf(duty, state.counts).state);
      return num ? { taskId: duty.id, num } : [];
    });
  }
  Object.assign(state, { counts: {}, day: today });
  send(player);
});

/** Sells the points of missed tasks. Returns 0 or an error code. */
function recover(player: Player, taskIds: readonly number[]): number {
  const state = kept(player);
  const chosen = state.missed.filter(({ taskId }) => taskIds.includes(taskId));
  if (!chosen.length) return codeOf('prestige_no_recycle_task');
  const points = chosen.reduce((sum, { taskId, num }) => sum + num * pointsOf(taskId), 0);
  const ret = pay(player, priceOf(paramOf('PRESTIGE_RECOVER_COST')!, points));
  if (ret) return ret;
  state.missed = state.missed.filter(entry => !chosen.includes(entry));
  player.props.prestigeValue += points;
  return 0;
}

answer('Player', {
  upgradePerstigeLevel(player) {
    const { props, client } = player;
    const next = rowOf('PrestigeLevelData', props.prestigeLevel + 1);
    if (!next || !isOpen(player) || props.prestigeValue < (next.exp ?? 0))
      return client.onUpgradePerstigeLevel(codeOf('prestige_insufficient_exp'), props.prestigeLevel);
    props.prestigeLevel++;
    client.onUpgradePerstigeLevel(0, props.prestigeLevel);
    reward(player, next.dropId);
    updateAbility(player);
  },
  recoverPerstige: (player, taskId) => player.client.onRecoverPerstige(taskId, recover(player, [taskId])),
  recoverPerstigeAll(player) {
    const ret = recover(
      player,
      kept(player).missed.map(({ taskId }) => taskId),
    );
    if (ret) player.client.onCommonRet(ret);
    else player.client.onRecoverPerstigeAll(0);
  },
});
