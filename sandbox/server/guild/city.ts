/*
 * Runs the town that a guild member visits, and the daily tasks that belong to it. Kills and
 * gathering in the town are announced through `did` and come back through `whenDone`, which moves
 * a stored task from ACCEPTED to MET. Reporting the task pays the reward and moves it to REPORTED,
 * from where a paid reset starts it again. Rewards still at MET when the day ends or the member
 * leaves are mailed instead.
 */
import { Feature } from '#data/features';
import { State } from '#player/tasks/NpcState';
import { tasks as ids, npcs as kinds, places } from '#sandbox/content/guild/city';
import { mapOf } from '#sandbox/content/stages';
import { did, valueAfter, whenDone } from '../actions';
import { EXPERIENCE } from '../bag';
import { type Standing, sendHome, townOf, visitTown } from '../cities/Town';
import { eachDay } from '../clock';
import type { Thing } from '../core/Audience';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import type { Person } from '../people';
import { spoils } from '../rooms/Battle';
import { enterMode } from '../rooms/modes';
import { codeOf, rowOf, rowsOf } from '../tables';
import { whenReported } from '../tasks/main';
import { sendUnclaimed } from '../unclaimed';
import { GOLD, money, pay, reward } from '../wallet';
import { type Guild, guildOf, levelRow, personsOf, whenRemoved } from './guilds';

type Player = Entity<'Player'>;

/** Seconds until the client has loaded the map. */
const BUILDING = 3;

/** Positions of the NPCs. They are neither under the lists at the screen's edges, nor where the player enters. */
const standings: readonly Standing[] = [
  { npcId: kinds.herb, x: 550, y: 1180 },
  { npcId: kinds.herb, x: 820, y: 1270 },
  { npcId: kinds.herb, x: 1170, y: 1270 },
  { npcId: kinds.raider, x: 1100, y: 1125 },
  { npcId: kinds.raider, x: 1235, y: 1185 },
];
/** Position at which the player enters, beside the lists and in front of the other players. */
const ENTRANCE = { x: 1030, y: 1285 };

function fight(player: Player, npc: Standing): void {
  enterMode(player, 'LNpcRoom', {
    props: { npcId: npc.npcId },
    name: '夜行妖蝠',
    map: mapOf('bamboo'),
    level: player.props.level,
    waves: [[2103, 2001]],
    seconds: 90,
    won(room) {
      did(player, 'guildHunt');
      room.client.onPass(spoils(player, [money(GOLD, 2000)]));
      townOf(player)?.beaten(npc);
    },
  });
}

function enter(player: Player): void {
  const guild = guildOf(player);
  if (!guild || !isOpenFor(player, Feature.GUILD))
    return void player.client.onCommonRet(codeOf('party_self_not_in_party'));
  const { rid } = player.props;
  // The name contains the player's `rid`, so no two players use the same one. Other members appear
  // only as bots, from the list that is sent below.
  const town = visitTown(player, `guild city ${rid}`, {
    city: 'PartyCity',
    props: { cityId: places.city },
    agent: 'LCityAgent',
    npcs: standings,
    place: () => ENTRANCE,
    collected: who => did(who, 'guildGather'),
    fight,
  });
  town.addOnceTimer(BUILDING, () => {
    // The members are read when the timer fires, so anyone who went offline while the map was
    // loading is left out.
    const others = personsOf(player, guild).filter(person => person.isOnline && person.rid !== rid);
    (town.city as Thing<'PartyCity'>).client.onSyncPlayerBots(
      others.map(({ name, props }) => ({
        ...{ name, partyName: guild.name, avatarId: props.upAvatarId || 1, titleId: props.titleId },
        ...{ weaponId: props.battleweaponId, fashionId: props.battlefashionId },
      })),
    );
  });
}

// Tasks and requests

const newTask = (taskId: number) => ({ taskId, state: State.ACCEPTED as number, valueList: [0], time: 0 });
const newTasks = () => ({ tasks: Object.values(ids).map(newTask) });
const city = keep('guildCity', newTasks);

function send(player: Player): void {
  if (!player.props.partyId) return;
  for (const task of city(player).tasks) player.client.onTaskConditionChanged(task);
}

whenJoined(send, 2);
// Leaving a guild deletes the tasks only on the client. The stored tasks keep their progress, and
// are sent again if the player joins another guild on the same day.
follow('partyId', player => {
  send(player);
  if (player.props.partyId) return;
  for (const id of Object.values(ids)) player.client.delTaskResult(id);
  if (townOf(player)?.city.props.cityId === places.city) sendHome(player);
});

const prizeOf = (guild: Guild, taskId: number) => {
  const { killDropId, killExp = 0, pickDropId, pickExp = 0 } = levelRow(guild);
  // Every task other than the hunt gets the gathering reward, so a further task ID would need its
  // own case here.
  const [drop, exp] = taskId === ids.hunt ? [killDropId, killExp] : [pickDropId, pickExp];
  return [...dropsOf(drop), { id: EXPERIENCE, num: exp }];
};

/** Mails the rewards of finished tasks that the player hasn't claimed. */
function sendPrizes(to: Player | Person, guild: Guild): void {
  const done = city(to).tasks.filter(({ state }) => state === State.MET);
  // The filtered list holds the stored task objects themselves, so this change is kept, and a
  // second call finds nothing to mail.
  for (const task of done) task.state = State.REPORTED;
  const goods = done.flatMap(({ taskId }) => prizeOf(guild, taskId));
  sendUnclaimed(to, '帮会任务奖励', goods, '少侠此前完成的帮会任务尚未回报，奖励特此奉上。');
}
whenRemoved((person, guild) => {
  if (!person.isMadeUp) sendPrizes(person, guild);
});

eachDay(player => {
  const guild = guildOf(player);
  // This must come before the new tasks replace the old ones, because a finished task is
  // recognized only by its stored state.
  if (guild) sendPrizes(player, guild);
  Object.assign(city(player), newTasks());
  Object.assign(player.props, { partyKillResetNum: 0, partyPickResetNum: 0 });
  send(player);
});

whenDone((player, done) => {
  if (!player.props.partyId) return;
  for (const task of city(player).tasks) {
    const [condition] = rowOf('TaskDataNew', task.taskId)?.data ?? [];
    // A finished or reported task ignores further actions, so its value stays as it is until a
    // reset or the next day.
    if (task.state !== State.ACCEPTED || !condition) continue;
    const value = valueAfter(player, condition, task.valueList[0], done);
    if (value === task.valueList[0]) continue;
    task.valueList = [value];
    if (value >= condition.condValue!) task.state = State.MET;
    player.client.onTaskConditionChanged(task);
  }
});

whenReported((player, taskId) => {
  const task = city(player).tasks.find(each => each.taskId === taskId);
  const guild = guildOf(player);
  // False means that the ID isn't a guild task. True claims the report even if nothing is paid, as
  // for an unfinished task, and then no result is sent from here.
  if (!task) return false;
  if (!guild || task.state !== State.MET) return true;
  task.state = State.REPORTED;
  const items = reward(player, prizeOf(guild, taskId));
  player.client.reportTaskResult(taskId, 0, 0, 0, 0, 0, items, 0);
  return true;
});

/**
 * For each task ID, names the player property with today's number of resets, and the column of "VipData" with the daily
 * maximum.
 */
const RESETS = new Map([
  [ids.hunt as number, ['partyKillResetNum', 'partyFightRestNum'] as const],
  [ids.gather, ['partyPickResetNum', 'partyCollectRestNum'] as const],
]);

/** Charges for finishing or resetting a task, which must be in the state `from`. Returns 0 or an error code. */
function buy(player: Player, taskId: number, from: number, what: 'oneclick' | 'reset'): number {
  // Checks everything before paying, and leaves the task itself unchanged: the callers update it
  // once this returns 0.
  const task = city(player).tasks.find(each => each.taskId === taskId);
  const price = rowOf('TaskDataNew', taskId)?.[what];
  if (!task || !price || task.state !== from || !player.props.partyId) return codeOf('party_task_not_yours');
  return pay(player, [money(price.moneyType, price.num)]);
}

answer('Player', {
  reqEnterPartyCity: enter,
  finishPartyTask(player, taskId) {
    const ret = buy(player, taskId, State.ACCEPTED, 'oneclick');
    const task = city(player).tasks.find(each => each.taskId === taskId);
    if (!ret && task) {
      // Only the completion is bought: the task becomes MET, and the player still has to report it
      // to get the reward. The handler doesn't call `did`, so the purchase isn't announced as a
      // hunt or as gathering.
      Object.assign(task, {
        state: State.MET,
        valueList: [rowOf('TaskDataNew', taskId)!.data![0].condValue],
      });
      player.client.onTaskConditionChanged(task);
    }
    player.client.onFinishPartyTask(ret, taskId);
  },
  resetPartyTask(player, taskId) {
    // An unknown task ID yields no property name. That counts as used up, so `right` isn't needed
    // then.
    const [used, right] = RESETS.get(taskId) ?? [];
    const vip = rowsOf('VipData').find(({ lv = 0 }) => lv === player.props.vipLevel);
    // With a daily maximum of 2, the counts 0 and 1 allow a reset, and 2 refuses it. Without a
    // matching VIP row, the maximum is 0. The limit is tested before `buy`, so a refusal costs
    // nothing.
    const isOver = !used || player.props[used] >= (vip?.[right!] ?? 0);
    const ret = isOver ? codeOf('party_task_reset_tip') : buy(player, taskId, State.REPORTED, 'reset');
    if (!ret) {
      const { tasks } = city(player);
      player.props[used!]++;
      Object.assign(tasks.find(each => each.taskId === taskId)!, newTask(taskId));
      send(player);
    }
    player.client.onResetPartyTask(ret);
  },
});
