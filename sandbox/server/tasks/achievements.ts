/*
 * Saves how far a player has come in each achievement and pays three kinds of reward: per task,
 * per achievement level and per day. Reported actions raise the saved counts in `advance`, and
 * `listed` then picks the one task of each group that the client sees and may claim. A claimed
 * task adds `achieveExp`, which can raise `achieveLevel`, and that level's row supplies the
 * attributes, the buff and the daily reward. Each handler records a claim before it pays, so a
 * repeated request finds nothing left.
 */
import type { AchievementData } from '#features/tasks/plans/tables';
import { achievements, funcs } from '../../content/tasks/plans';
import { addMeasure, type Done, remeasure, valueAfter, whenDone } from '../actions';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { eachDay, seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { addBuffs } from '../rooms/Team';
import { codeOf, rowOf, rowsOf } from '../tables';
import { reward } from '../wallet';

type Player = Entity<'Player'>;

const [OPEN, READY, TAKEN] = [0, 1, 2];
const POWER = 114;

const kept = keep('achievements', () => ({
  counts: {} as Record<number, number>,
  taken: [] as number[],
  /** Achievement levels whose reward the player has claimed. */
  levels: [] as number[],
}));

addMeasure(POWER, ({ props }) => props.maxAbility);
follow('maxAbility', remeasure);

const isOpen = (player: Player) => isOpenFor(player, funcs.achievements);
const levelOf = ({ props }: Pick<Player, 'props'>) => rowOf('AchievementUpLevelData', props.achieveLevel);

addAttributes(player => (isOpen(player) ? listOf(levelOf(player)?.attId) : []));

/** Returns one task of each group: the first one whose reward wasn't claimed, or the last one. */
function listed(player: Player): AchievementData[] {
  const { taken } = kept(player);
  const shown = new Map<number, AchievementData>();
  for (const task of achievements) {
    const former = shown.get(task.groupId);
    // Depends on the order of `achievements`. With tasks 1, 2 and 3 in a group and `taken` = [1],
    // task 2 replaces 1, and 3 is skipped because 2 is unclaimed. Once all are claimed, 3 stays.
    if (!former || taken.includes(former.id)) shown.set(task.groupId, task);
  }
  return [...shown.values()];
}

function recordOf(player: Player, { id, condValue = 0 }: { id: number; condValue?: number }) {
  const { counts, taken } = kept(player);
  // Capped for display, so a saved count of 12 with a `condValue` of 10 is sent as 10. A task
  // without `condValue` needs 0 and is ready at once.
  const num = Math.min(counts[id] ?? 0, condValue);
  return { taskId: id, num, state: taken.includes(id) ? TAKEN : num >= condValue ? READY : OPEN };
}

const send = (player: Player) =>
  player.client.onSyncAchievementList(listed(player).map(task => recordOf(player, task)));

/** Updates the progress of all tasks, even of those that the client doesn't show yet. Returns the changed tasks. */
function advance(player: Player, done?: Done) {
  const { counts } = kept(player);
  return achievements.filter(task => {
    const before = counts[task.id] ?? 0;
    // A count never falls, even if the measured value does, so a task that was ready stays ready.
    counts[task.id] = Math.max(before, valueAfter(player, task, before, done));
    return counts[task.id] !== before;
  });
}

whenDone((player, done) => {
  const moved = advance(player, done);
  if (!moved.length) return;
  const shown = listed(player);
  // `includes` compares by identity, which works because both lists hold the same objects from
  // `achievements`.
  for (const task of moved)
    if (shown.includes(task)) player.client.onAchievementChanged(recordOf(player, task));
});

whenJoined(player => {
  advance(player);
  send(player);
  player.client.onSyncAchievementAwardList(kept(player).levels.map(id => ({ id, state: 1 })));
}, 1);

eachDay(({ props }) => {
  props.achieveDailyAward = 0;
});

const gone = () => codeOf('plan_award_gone');

addBuffs('Avatar', player => {
  const { buffId = 0, buffLevel = 0 } = levelOf(player) ?? {};
  return [[buffId, buffLevel]];
});

answer('Player', {
  receiveAchievementTaskAward(player, taskId) {
    const { props, client } = player;
    // Searches only the listed tasks, so a later task of a group can't be claimed before the
    // earlier ones, even if its count is sufficient.
    const task = listed(player).find(({ id }) => id === taskId);
    if (!task || !isOpen(player) || recordOf(player, task).state !== READY)
      return client.onReceiveAchievementTaskAward(taskId, gone(), []);
    kept(player).taken.push(taskId);
    client.onReceiveAchievementTaskAward(taskId, 0, reward(player, task.dropId));
    props.achieveExp += task.growExp ?? 0;
    // Needs rows in ascending order of `growExp`. One claim can skip levels: with thresholds 50,
    // 120 and 200, 130 points give the second.
    const reached = rowsOf('AchievementUpLevelData').findLast(({ growExp }) => growExp <= props.achieveExp);
    if (reached && reached.id > props.achieveLevel) {
      props.achieveLevel = reached.id;
      updateAbility(player);
    }
    send(player);
  },
  receiveAchievementReachAward(player, level) {
    const { props, client } = player;
    const { levels } = kept(player);
    const row = rowOf('AchievementUpLevelData', level);
    if (!row || !isOpen(player) || level > props.achieveLevel || levels.includes(level))
      return client.onReceiveAchievementReachAward(level, gone(), []);
    levels.push(level);
    // The time limit runs from the first login and is checked when the player claims. Without
    // `reachTime`, it ends at the first login itself.
    const isInTime = seconds(player) < props.firstLogin + (row.reachTime ?? 0);
    const goods = [...dropsOf(row.dropId), ...(isInTime ? dropsOf(row.limitDropId) : [])];
    client.onReceiveAchievementReachAward(level, 0, reward(player, goods));
  },
  receiveAchievementDailyAward(player) {
    const { props, client } = player;
    const level = levelOf(player);
    if (!level || !isOpen(player) || props.achieveDailyAward)
      return client.onReceiveAchievementDailyAward(gone(), []);
    props.achieveDailyAward = 1;
    client.onReceiveAchievementDailyAward(0, reward(player, level.dailyDropId));
  },
});
