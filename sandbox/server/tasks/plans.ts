import type { PlanBData } from '#features/tasks/plans/tables';
import { Condition } from '#player/tasks/tables';
import { funcs } from '../../content/tasks/plans';
import { addMeasure, type Done, remeasure, valueAfter, whenDone } from '../actions';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { merged } from '../bag';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor, setFunction } from '../functions';
import { dropsOf } from '../items';
import { addUselessCheck } from '../shop/market';
import { codeOf, rowOf } from '../tables';
import { pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const [OPEN, READY, TAKEN] = [0, 1, 2];

/** Progress of the current plan stage. */
const kept = keep('plan', () => ({
  /** Progress of the tasks, by task ID. */
  counts: {} as Record<number, number>,
  /** IDs of the tasks whose reward was claimed. */
  taken: [] as number[],
  /** Whether the last stage was completed. */
  isOver: false,
}));

addMeasure(Condition.TOWER, ({ props }) => props.maxTowerId);
follow('maxTowerId', remeasure);

const isOpen = (player: Player) => isOpenFor(player, funcs.plans);
const stageOf = ({ props }: Player) => rowOf('PlanBData', props.planId);

addAttributes(player => (isOpen(player) ? listOf(stageOf(player)?.attId) : []));

function stateOf(player: Player, plan: PlanBData, taskId: number): number {
  const { counts, taken } = kept(player);
  if (taken.includes(taskId)) return TAKEN;
  const { condValue = 0 } = plan.items.find(({ id }) => id === taskId) ?? {};
  return (counts[taskId] ?? 0) >= condValue ? READY : OPEN;
}

const isComplete = (player: Player, plan: PlanBData) =>
  plan.items.every(({ id }) => stateOf(player, plan, id) !== OPEN);

const recordOf = (player: Player, plan: PlanBData) => ({
  planId: plan.id,
  state: kept(player).isOver ? TAKEN : isComplete(player, plan) ? READY : OPEN,
  taskList: plan.items.map(({ id, condValue = 0 }) => ({
    taskId: id,
    num: Math.min(kept(player).counts[id] ?? 0, condValue),
    state: stateOf(player, plan, id),
  })),
});

/** Sends the current stage and all previous ones, which are complete. */
function send(player: Player): void {
  const plan = stageOf(player);
  const former = Array.from({ length: player.props.planId - 1 }, (_, index) => ({
    planId: index + 1,
    state: READY,
    taskList: (rowOf('PlanBData', index + 1)?.items ?? []).map(({ id, condValue = 0 }) => ({
      taskId: id,
      num: condValue,
      state: TAKEN,
    })),
  }));
  player.client.onSyncPlanBList([...former, ...(plan ? [recordOf(player, plan)] : [])]);
}

/** Updates the progress of the current stage's tasks. Returns whether it has changed. */
function advance(player: Player, done?: Done): boolean {
  const { counts } = kept(player);
  const moved = (stageOf(player)?.items ?? []).filter(task => {
    const before = counts[task.id] ?? 0;
    // Keeps the highest value, even if the measured one has fallen.
    counts[task.id] = Math.max(before, valueAfter(player, task, before, done));
    return counts[task.id] !== before;
  });
  return moved.length > 0;
}

whenDone((player, done) => {
  const plan = isOpen(player) && stageOf(player);
  if (plan && advance(player, done)) player.client.onPlanBChanged(recordOf(player, plan));
});

whenJoined(player => {
  player.props.planId ||= 1;
  advance(player);
  send(player);
}, 1);

/**
 * Completes a stage: unlocks its feature, gives its rewards and those of its unclaimed tasks, and starts the next
 * stage.
 */
function complete(player: Player, plan: PlanBData): void {
  const { props, client } = player;
  const state = kept(player);
  const left = plan.items.filter(({ id }) => !state.taken.includes(id));
  const func = rowOf('OpenFunctionData', plan.functionId);
  if (func && !isOpenFor(player, func.id)) setFunction(player, func.id, 1);
  reward(player, func?.openReward);
  const items = reward(player, merged([...left, plan].flatMap(({ dropId }) => dropsOf(dropId))));
  if (rowOf('PlanBData', plan.id + 1)) {
    Object.assign(state, { counts: {}, taken: [] });
    props.planId++;
    advance(player);
  } else {
    state.isOver = true;
    state.taken = plan.items.map(({ id }) => id);
  }
  send(player);
  // Sends the result after the new states, because the client then shows whether another stage follows.
  client.onReportPlanB(plan.id, 0, items);
  updateAbility(player);
}

/** Returns the row of a requested stage, or undefined if it isn't the player's current one. */
const askedFor = (player: Player, planId: number) =>
  isOpen(player) && planId === player.props.planId && !kept(player).isOver ? stageOf(player) : undefined;

addUselessCheck((player, itemId) => kept(player).isOver && itemId === stageOf(player)?.passItemId);

answer('Player', {
  receivePlanBTaskAward(player, planId, taskId) {
    const { client } = player;
    const plan = askedFor(player, planId);
    const task = plan?.items.find(({ id }) => id === taskId);
    if (!plan || !task || stateOf(player, plan, taskId) !== READY)
      return client.onReceivePlanBTaskAward(planId, taskId, codeOf('plan_award_gone'), []);
    kept(player).taken.push(taskId);
    client.onReceivePlanBTaskAward(planId, taskId, 0, reward(player, task.dropId));
  },
  reportPlanB(player, planId) {
    const plan = askedFor(player, planId);
    if (plan && isComplete(player, plan)) complete(player, plan);
    else player.client.onReportPlanB(planId, codeOf('plan_condition_no_enough'), []);
  },
  passPlanB(player, planId) {
    const { client } = player;
    const plan = askedFor(player, planId);
    if (!plan?.canUsePass || isComplete(player, plan))
      return client.onPassPlanB(planId, codeOf('plan_all_item_finish'));
    const ret = pay(player, [{ id: plan.passItemId!, num: plan.consumeNum! }]);
    client.onPassPlanB(planId, ret);
    if (!ret) complete(player, plan);
  },
});
