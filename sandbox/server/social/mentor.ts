import { Feature } from '#data/features';
import { type Done, whenDone } from '../actions';
import { EXPERIENCE } from '../bag';
import { dayNumber, eachDay, seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { command } from '../developer';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person, personById, personOf, question, summaryOf } from '../people';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { advance, type Counts } from '../tasks/duties';
import { money, pay, reward } from '../wallet';
import { Channel, say } from './chat';
import { isBlocked, watch } from './friends';
import { sendMail, writeIfAway } from './mail';

// Masters and apprentices. The IDs of the apprentices are in the master's saved data. The ID of the master is a
// property of the apprentice.

type Player = Entity<'Player'>;

const MOST_APPRENTICES = 2;
const [PERFECT, RECEIVED] = [2, 2];
/** Maximum level of an apprentice, as a share of the master's level. */
const BELOW = 0.9;

const kept = keep('mentors', () => ({
  apprentices: [] as { rid: number; addTime: number; sendExp: 0 | 1 }[],
  /** IDs of the masters who have offered to teach this player. */
  offers: [] as number[],
  /** Time of each offer in seconds, by the master's player ID. */
  offered: {} as Record<number, number>,
  seeks: false,
  counts: {} as Counts,
  /** Number of the day to which `counts` belongs. */
  day: 0,
}));
/** Seconds until a master's offer expires. */
const PATIENCE = 86_400;

const masterOf = (of: Player | Person): Person | undefined =>
  of.props.masterRid ? personById(of, of.props.masterRid) : undefined;
const apprenticesOf = (of: Player | Person): Person[] =>
  kept(of).apprentices.flatMap(({ rid }) => personById(of, rid) ?? []);

watch(
  (player, rid) => player.props.masterRid === rid || kept(player).apprentices.some(each => each.rid === rid),
);

// Daily tasks of the apprentices. A completed task also rewards the master.

const duties = rowsOf('MentorTaskData').map(row => ({ id: row.id, condition: row }));
const tasksOf = (of: Player | Person, counts = kept(of).counts) =>
  duties.map(({ id, condition }) => {
    const num = counts[id] ?? 0;
    return { taskId: id, num, status: num >= condition.condValue! ? RECEIVED : 0 };
  });
/** Returns the apprentice's tasks for today. If the apprentice hasn't logged in today, the tasks have no progress. */
function todayOf(apprentice: Person) {
  const isHere = apprentice.isMadeUp || kept(apprentice).day >= dayNumber(apprentice);
  return tasksOf(apprentice, isHere ? undefined : {});
}

function payFor(apprentice: Person, id: number): void {
  const { mte = 0 } = rowOf('LeaderLevelData', apprentice.props.level) ?? {};
  reward(apprentice, [{ id: EXPERIENCE, num: mte }]);
  const master = masterOf(apprentice);
  if (master) reward(master, rowOf('MentorTaskData', id)!.masterDropId);
}

function tellTasks(apprentice: Person): void {
  masterOf(apprentice)?.player?.client.onApprenticeTasksChanged(apprentice.rid, todayOf(apprentice));
}

whenDone((player, done: Done) => {
  if (!player.props.masterRid) return;
  const me = personOf(player);
  const moved = advance(player, duties, kept(player).counts, done);
  for (const { duty, isNew } of moved) {
    const { taskId, num, status } = tasksOf(player).find(task => task.taskId === duty.id)!;
    player.client.onMentorTaskChanged(taskId, num, status);
    if (isNew) payFor(me, duty.id);
  }
  if (moved.length) tellTasks(me);
});

// Data for clients

const apprenticeInfo = (of: Player | Person, person: Person) => ({
  ...summaryOf(person),
  ...kept(of).apprentices.find(({ rid }) => rid === person.rid),
});

function sendApprentices(player: Player): void {
  const apprentices = apprenticesOf(player);
  player.client.onSyncApprenticeList(apprentices.map(each => apprenticeInfo(player, each)));
  player.client.onSyncMentorTaskList(
    tasksOf(player),
    apprentices.map(each => ({ rid: each.rid, taskList: todayOf(each) })),
  );
}

const sendMaster = (player: Player) => {
  const master = masterOf(player);
  player.client.onSyncMasterList(master ? [summaryOf(master)] : []);
};

// Offers and apprenticeships

/** Returns undefined if the two can become master and apprentice, or the ID of an error message. */
function refusalOf(master: Person, apprentice: Person | undefined): string | undefined {
  if (!apprentice || apprentice === master) return 'mentor_not_possible';
  if (isBlocked(apprentice, master.rid) || isBlocked(master, apprentice.rid)) return 'mentor_not_possible';
  if (!isOpenFor(master, Feature.FATE) || !isOpenFor(apprentice, Feature.FATE)) return 'mentor_not_possible';
  if (apprentice.props.masterRid) return 'mentor_has_master';
  // A player's master can't be the player's apprentice, too.
  if (master.props.masterRid === apprentice.rid) return 'mentor_not_possible';
  if (apprentice.props.level >= BELOW * master.props.level) return 'mentor_not_above';
  return kept(master).apprentices.length >= MOST_APPRENTICES ? 'mentor_tudi_full' : undefined;
}

function bind(master: Person, apprentice: Person): void {
  const addTime = seconds(master);
  for (const other of kept(apprentice).offers) if (other !== master.rid) turnDown(apprentice, other);
  const { apprentices } = kept(master);
  apprentices.push({ rid: apprentice.rid, addTime, sendExp: 0 });
  Object.assign(kept(apprentice), { offers: [], seeks: false, counts: {}, day: dayNumber(master) });
  Object.assign(apprentice.props, { masterRid: master.rid, masterTime: addTime, masterExp: 0 });
  if (apprentices.length >= MOST_APPRENTICES) withdrawAll(master);
  if (master.player) {
    sendApprentices(master.player);
    master.player.client.onCommonRet(codeOf('mentor_bound'));
  }
  if (apprentice.player) {
    sendMaster(apprentice.player);
    sendApprentices(apprentice.player);
    sendOffers(apprentice.player);
  }
  renewSeekers(master.world.players);
}

function release(master: Person | undefined, apprentice: Person): void {
  // The apprentice gets the experience that the master has sent and that wasn't claimed.
  receive(apprentice);
  Object.assign(apprentice.props, { masterRid: 0, masterTime: 0 });
  if (!master) return;
  const own = kept(master);
  own.apprentices = own.apprentices.filter(({ rid }) => rid !== apprentice.rid);
  master.player?.client.onKickoutAprentice(apprentice.rid);
}

function receive(apprentice: Person): void {
  const { masterExp } = apprentice.props;
  apprentice.props.masterExp = 0;
  if (masterExp) reward(apprentice, [{ id: EXPERIENCE, num: masterExp }]);
}

/**
 * Returns the players who are looking for a master and don't have an offer from this player. Simulated players are only
 * included in the first 10 of every 30 minutes.
 */
function seekersFor(player: Player): Person[] {
  const me = personOf(player);
  const theyCome = Math.floor(seconds(player) / 600) % 3 === 0;
  return everybody(player)
    .filter(person => {
      const seeks = person.isMadeUp
        ? theyCome && person.isOnline && person.rid % 3 === 0
        : kept(person).seeks;
      return seeks && !hasOffer(player, person) && !refusalOf(me, person);
    })
    .slice(0, 12);
}

const recordOf = ({ rid, name, props }: Person) => ({ rid, name, level: props.level });

/** IDs of the possible apprentices that each client currently shows. */
const shownSeekers = new WeakMap<Player, string>();
const idsOf = (seekers: readonly Person[]) => String(seekers.map(({ rid }) => rid));

function sendSeekers(player: Player): void {
  const seekers = seekersFor(player);
  shownSeekers.set(player, idsOf(seekers));
  player.client.onGetBaiShiMsg(seekers.map(recordOf));
}

/** Sends a master's offer to a player. */
function offer(master: Person, apprentice: Person): void {
  const { offers, offered } = kept(apprentice);
  if (!offers.includes(master.rid)) offers.push(master.rid);
  offered[master.rid] = seconds(master);
  apprentice.player?.client.onBeShouTu(master.rid, master.props.level);
}

/** Sends the possible apprentices again to the players who have looked at them, if they have changed since then. */
function renewSeekers(players: readonly Player[]): void {
  for (const player of players) {
    const shown = shownSeekers.get(player);
    if (shown !== undefined && shown !== idsOf(seekersFor(player))) sendSeekers(player);
  }
}

function sendOffers(player: Player): void {
  const masters = kept(player).offers.flatMap(rid => personById(player, rid) ?? []);
  player.client.onGetReqShouTuList(masters.map(recordOf));
}

function seek(player: Player): number {
  if (!isOpenFor(player, Feature.FATE)) return codeOf('mentor_not_possible');
  if (player.props.masterRid) return codeOf('mentor_self_has_master');
  const me = personOf(player);
  kept(player).seeks = true;
  renewSeekers(player.world.players);
  const { name, level } = player.props;
  say(player, Channel.WORLD, { by: player, key: 'mentor_seeks', params: [name, level] });
  const master = everybody(player).find(
    person => person.isMadeUp && person.isOnline && !refusalOf(person, me),
  );
  if (master) player.addOnceTimer(3, () => !refusalOf(master, me) && offer(master, me));
  return 0;
}

function recruit(player: Player, rid: number): number {
  const [me, person] = [personOf(player), personById(player, rid)];
  const refusal = refusalOf(me, person);
  if (refusal || !person) return codeOf(refusal!);
  if (kept(person).offers.includes(me.rid)) return codeOf('mentor_asked_already');
  const ret = pay(player, [{ id: paramOf('MENTOR_SHITU_ITEM_ID')!, num: 1 }]);
  if (ret) return ret;
  offer(me, person);
  askToLearn(player, person);
  return 0;
}

const hasOffer = (by: Player, person: Person): boolean => kept(person).offers.includes(by.character.rid);

const askToLearn = question(
  player => everybody(player).filter(person => person.isMadeUp && hasOffer(player, person)),
  (player, person, isAccepted) => {
    if (!hasOffer(player, person)) return;
    const [me, asked] = [personOf(player), kept(person)];
    asked.offers = asked.offers.filter(each => each !== me.rid);
    if (isAccepted && !refusalOf(me, person)) bind(me, person);
    else giveBack(me);
  },
);

/** Withdraws all offers of a master who can't have more apprentices, and returns the items that the offers cost. */
function withdrawAll(master: Person): void {
  for (const asked of everybody(master)) {
    const own = kept(asked);
    if (!own.offers.includes(master.rid)) continue;
    own.offers = own.offers.filter(each => each !== master.rid);
    giveBack(master, '门下弟子已满，余下的收徒帖随信退回。');
    if (asked.player) sendOffers(asked.player);
  }
}

function giveBack(master: Person, text = '对方婉拒了收徒之意，收徒帖随信退回。'): void {
  sendMail(master, {
    title: '收徒未成',
    text,
    goods: [{ id: paramOf('MENTOR_SHITU_ITEM_ID')!, num: 1 }],
  });
}

function agree(player: Player, rid: number): number {
  const own = kept(player);
  const [me, master] = [personOf(player), personById(player, rid)];
  if (!master || !own.offers.includes(rid)) return codeOf('mentor_not_asked');
  const refusal = refusalOf(master, me);
  if (refusal) return codeOf(refusal);
  bind(master, me);
  return 0;
}

function turnDown(me: Person, rid: number): void {
  const own = kept(me);
  const master = personById(me, rid);
  if (!master || !own.offers.includes(rid)) return;
  own.offers = own.offers.filter(each => each !== rid);
  giveBack(master);
}

// Experience from masters, ends of apprenticeships, and requests

/** Returns the experience that a master gives an apprentice each day. */
const lessonOf = ({ props }: Person) => 200 * props.level;

function teach(master: Person, rid: number): number {
  const record = kept(master).apprentices.find(each => each.rid === rid);
  const apprentice = personById(master, rid);
  if (!record || !apprentice) return codeOf('mentor_apprentice_gone');
  if (record.sendExp) return codeOf('mentor_taught_already');
  record.sendExp = 1;
  apprentice.props.masterExp += lessonOf(master);
  return 0;
}

function graduate(player: Player, kind: number): number {
  const [me, master] = [personOf(player), masterOf(player)];
  const since = seconds(player) - player.props.masterTime;
  if (!player.props.masterRid || since < paramOf('MENTOR_TUDU_LEAVE_TIME')!)
    return codeOf('mentor_too_early');
  const isPerfect = kind === PERFECT;
  const { moneyType, num } = paramOf('MENTOR_PERFECT_COST')!.money[1];
  const ret = isPerfect ? pay(player, [money(moneyType, num)]) : 0;
  if (ret) return ret;
  reward(player, paramOf(`MENTOR_${isPerfect ? 'PERFECT' : 'NORMAL'}_DROP_ID1`));
  thank(me, master, isPerfect);
  return 0;
}

/** Ends an apprenticeship after its full time, and mails the master a gift. */
function thank(apprentice: Person, master: Person | undefined, isPerfect: boolean): void {
  if (master)
    sendMail(master, {
      title: '弟子出师',
      text: '弟子学成出师，特备薄礼，以谢师恩。',
      fromName: apprentice.name,
      goods: dropsOf(paramOf(`MENTOR_${isPerfect ? 'PERFECT' : 'NORMAL'}_DROP_ID2`)),
    });
  release(master, apprentice);
}

function dismiss(player: Player, rid: number): number {
  const record = kept(player).apprentices.find(each => each.rid === rid);
  const apprentice = personById(player, rid);
  const isTime = record && seconds(player) - record.addTime >= paramOf('MENTOR_SHIFU_LEAVE_TIME')!;
  if (!apprentice || !isTime) return codeOf('mentor_too_early_to_part');
  release(personOf(player), apprentice);
  apprentice.player?.client.onCommonRet(codeOf('mentor_sent_away'));
  writeIfAway(apprentice, { title: '师徒缘尽', text: '江湖路远，各自珍重。', fromName: player.props.name });
  return 0;
}

answer('Player', {
  sendBaiShiMsg(player) {
    const ret = seek(player);
    player.client.onSendBaiShiMsg(ret);
    if (!ret) player.client.onCommonRet(codeOf('mentor_sought'));
  },
  getBaiShiMsgs: sendSeekers,
  getReqShouTuList: sendOffers,
  reqShouTu(player, rid) {
    const ret = recruit(player, rid);
    player.client.onReqShouTu(rid, ret);
    // Sends the possible apprentices again, because the chosen one may have found another master.
    if (ret) sendSeekers(player);
  },
  agreeShouTu: (player, rid) => player.client.onAgreeShouTu(rid, agree(player, rid)),
  rejectShouTu(player, rid) {
    turnDown(personOf(player), rid);
    // Sends the current offers, because the client's list may be out of date.
    sendOffers(player);
  },
  sendExpToAprentice: (player, rid) => player.client.onSendExpToAprentice(rid, teach(personOf(player), rid)),
  receiveMasterExp: player => receive(personOf(player)),
  leaveMaster: (player, kind) => player.client.onLeaveMaster(graduate(player, kind)),
  kickoutAprentice(player, rid) {
    const ret = dismiss(player, rid);
    if (ret) player.client.onCommonRet(ret);
  },
  /** The server counts the tasks itself, so this call has no effect. */
  reportMentorTask() {},
});

command('debug_mentors', player => {
  const [me, others] = [personOf(player), everybody(player).filter(person => person.isMadeUp)];
  const free = others.filter(({ props }) => !props.masterRid);
  if (!player.props.masterRid) bind(others[0], me);
  if (!kept(player).apprentices.length) bind(me, free.at(-1)!);
});

// Simulated players, daily resets and login

const LEARNS_EVERY = 90;
const HOUR = 3600;

/** Ends the apprenticeship of simulated players within a day after its full time. */
function graduateMadeUp(player: Player): void {
  const master = personOf(player);
  for (const { rid, addTime } of [...kept(player).apprentices]) {
    const apprentice = personById(player, rid);
    const time = addTime + paramOf('MENTOR_TUDU_LEAVE_TIME')! + HOUR * (rid % 24);
    if (apprentice?.isMadeUp && seconds(player) >= time) thank(apprentice, master, rid % 3 === 0);
  }
}

/** Adds some progress to the next unfinished task of a simulated apprentice. */
function learn(apprentice: Person): void {
  const { counts } = kept(apprentice);
  const next = duties.find(({ id, condition }) => (counts[id] ?? 0) < condition.condValue!);
  if (!next) return;
  counts[next.id] = (counts[next.id] ?? 0) + 1;
  if (counts[next.id] >= next.condition.condValue!) payFor(apprentice, next.id);
  tellTasks(apprentice);
}

eachDay(player => {
  graduateMadeUp(player);
  const own = kept(player);
  Object.assign(own, { counts: {}, day: dayNumber(player) });
  tellTasks(personOf(player));
  for (const each of own.apprentices) each.sendExp = 0;
  for (const apprentice of apprenticesOf(player)) if (apprentice.isMadeUp) kept(apprentice).counts = {};
  const master = masterOf(player);
  if (master?.isMadeUp) {
    const record = kept(master).apprentices.find(({ rid }) => rid === player.character.rid);
    if (record) record.sendExp = 0;
    teach(master, player.character.rid);
  }
  sendApprentices(player);
});

/** Cancels the player's expired offers to teach other players, and returns the items that the offers cost. */
eachDay(player => {
  for (const asked of everybody(player)) {
    const since = kept(asked).offered[player.character.rid] ?? 0;
    if (!hasOffer(player, asked) || seconds(player) - since < PATIENCE) continue;
    turnDown(asked, player.character.rid);
    if (asked.player) sendOffers(asked.player);
  }
});

/** Notifies the master and the apprentices when a player's name, level, portrait or sex has changed. */
for (const name of ['name', 'level', 'icon', 'sex'] as const)
  follow(name, player => {
    const me = personOf(player);
    const master = masterOf(player);
    for (const { player: apprentice } of apprenticesOf(player))
      apprentice?.client.onSetMasterInfo(summaryOf(me));
    if (!master?.player) return;
    master.player.client.onAddApprentice(apprenticeInfo(master, me));
    master.player.client.onNotifyOnline(me.rid, true);
  });

whenJoined(player => {
  sendMaster(player);
  sendApprentices(player);
  player.addLoopTimer(LEARNS_EVERY, () => {
    graduateMadeUp(player);
    for (const apprentice of apprenticesOf(player)) if (apprentice.isMadeUp) learn(apprentice);
    // Simulated players are only on the list for some of the time.
    renewSeekers([player]);
  });
});
