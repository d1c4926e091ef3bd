/*
 * Lets a player multiply experience for a limited time, with a daily number of uses for each
 * multiplier. The kept `uses` hold counts and states, while `props.expMultiple` holds the running
 * multiplier, so both have to change together. Starting a multiplier sets them, and `checkEnd`,
 * which runs on joining, on a timer and at the day's reset, clears them. The remaining uses can
 * also be sold at once for experience.
 */
import { funcs } from '../../content/tasks/daily';
import { EXPERIENCE } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { isFullyGrown } from '../levels';
import { codeOf, paramOf, rowOf } from '../tables';
import { pay, reward } from '../wallet';
import { priceOf } from './daily';

type Player = Entity<'Player'>;

const [FREE, RUNNING, USED_UP] = [0, 1, 2];
/** Seconds for which an experience multiplier lasts. */
const DURATION = 1200;
const MOST = paramOf('HANGUP_EXP_MULTIPLE_MAX')!;
const multiples = Object.values(paramOf('HANGUP_EXP_MULTIPLE_LIST')!);

/**
 * Builds new objects on each call, because the uses are later changed in place.
 */
const fresh = () => multiples.map(multiple => ({ multiple, status: FREE, num: 0, startTime: 0 }));
const kept = keep('hangUpExp', () => ({ uses: fresh() }));

/**
 * A running multiplier keeps its status, so that `checkEnd` can still stop it. With `num` at MOST,
 * it then becomes USED_UP instead of FREE.
 */
const useUp = (use: ReturnType<typeof fresh>[number]) =>
  Object.assign(use, { num: MOST, status: use.status || USED_UP });

function send(player: Player): void {
  const { uses } = kept(player);
  if (isFullyGrown(player)) uses.forEach(useUp);
  player.client.onSyncHangUpExpList(uses);
}
for (const prop of ['level', 'grade'] as const) follow(prop, player => isFullyGrown(player) && send(player));

/** Ends the running experience multiplier when its time is over. The time also passes while the player is offline. */
function checkEnd(player: Player): void {
  const use = kept(player).uses.find(({ status }) => status === RUNNING);
  if (!use || seconds(player) < use.startTime + DURATION) return;
  use.status = use.num < MOST ? FREE : USED_UP;
  player.client.onHangUpExpInfoChanged(use.multiple, use);
  player.props.expMultiple = 0;
}

/**
 * Resets the daily uses of the experience multipliers. A multiplier that is still running continues, but doesn't reduce
 * the new day's uses.
 */
eachDay(player => {
  // Has to come first: otherwise a multiplier whose time is already over would be carried into the
  // new day as running.
  checkEnd(player);
  const running = kept(player).uses.find(({ status }) => status === RUNNING);
  kept(player).uses = fresh().map(use => (use.multiple === running?.multiple ? { ...running, num: 0 } : use));
  send(player);
});

whenJoined(player => {
  checkEnd(player);
  player.addLoopTimer(1, () => checkEnd(player));
  send(player);
});

answer('Player', {
  startSpeedUpExp(player, multiple) {
    const { props, client } = player;
    const use = kept(player).uses.find(each => each.multiple === multiple);
    // A nonzero `expMultiple` means that some multiplier is running, so two never overlap.
    if (!use || use.status !== FREE || props.expMultiple || !isOpenFor(player, funcs.hangUp))
      return client.onStartSpeedUpExp(multiple, codeOf('daily_task_exp_busy'));
    Object.assign(use, { status: RUNNING, num: use.num + 1, startTime: seconds(player) });
    props.expMultiple = multiple;
    client.onHangUpExpInfoChanged(multiple, use);
    client.onStartSpeedUpExp(multiple, 0);
  },
  /** Sells all of today's remaining uses of the experience multipliers, and gives their experience immediately. */
  hangUpExpOneClick(player) {
    const { props, client } = player;
    // Includes a running multiplier that has uses left. If MOST were 3, uses with `num` 1 and 0
    // would leave 2 + 3 = 5 to pay for.
    const left = kept(player).uses.filter(({ num }) => num < MOST);
    const count = left.reduce((sum, { num }) => sum + MOST - num, 0);
    const isPossible = count && isOpenFor(player, funcs.hangUp);
    const ret = isPossible
      ? pay(player, priceOf(paramOf('HANGUP_EXP_ONECLICK_COST')!, count))
      : codeOf('daily_task_all_exp_finish');
    client.onHangUpExpOneClick(ret);
    if (ret) return;
    // Has to be computed before `useUp`, which raises `num` to MOST and would make this sum 0.
    const times = left.reduce((sum, { num, multiple }) => sum + (MOST - num) * multiple, 0);
    left.forEach(useUp);
    send(player);
    const exp = rowOf('LeaderLevelData', props.level)?.mdbe ?? 0;
    reward(player, [{ id: EXPERIENCE, num: Math.round((exp * times) / 2) }]);
    client.onCommonRet(codeOf('daily_task_all_exp_gained'));
  },
});
