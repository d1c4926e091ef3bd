/*
 * Turns what members do into guild progress and personal rewards. Offerings raise a guild total
 * that opens reward boxes, donation items add contributions, and actions arrive through `whenDone`
 * as activity points, which pay for levels and unlock daily rewards. The day's counters are in the
 * player's props and in `duties`, whose day number is compared with the guild's to tell whether
 * both are in the same day. When the day changes, unclaimed rewards are mailed before the counters
 * are cleared.
 */
import { effects } from '#sandbox/content/goods';
import { did, whenDone } from '../actions';
import { updateAbility } from '../attributes';
import { dayNumber, eachDay, seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { dropsOf, whenUsed } from '../items';
import { type Person, personOf } from '../people';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { money, pay, reward } from '../wallet';
import {
  contribute,
  type Guild,
  guildOf,
  levelRow,
  memberOf,
  offer,
  personsOf,
  sendGuild,
  tellGuild,
  whenDayEnds,
  whenRemoved,
} from './guilds';

type Player = Entity<'Player'>;

/**
 * The order matters: a request sends the position counted from 1, so kind 3 means `money`. Other
 * numbers find no entry and are refused.
 */
const KINDS = ['ingot', 'bindIngot', 'money'] as const;

// Offerings

function sacrifice(player: Player, kind: number): number {
  const guild = guildOf(player);
  const option = KINDS[kind - 1] && paramOf('PARTY_DONATE')![KINDS[kind - 1]];
  if (!guild || !option) return codeOf('party_self_not_in_party');
  if (player.props.partyDaySacrifice > 0) return codeOf('party_sacrifice_god_num');
  if (guild.sacrificeTimes >= levelRow(guild).sacrificeMaxTimes!) return codeOf('party_sacrifice_max_times');
  // Payment is the last check, so a refused offering costs nothing, and a paid one can't be
  // refused any more.
  const ret = pay(player, [money(option.moneyType!, option.num!)]);
  if (ret) return ret;
  player.props.partyDaySacrifice++;
  offer(guild, personOf(player), kind, option.sacrifice!, seconds(player));
  contribute(player, option.contri!, option.exp!);
  const { rid, donate, donateToday } = memberOf(guild, player)!;
  tellGuild(player, guild, client =>
    client.onPartySacrifice(rid, donate, donateToday, guild.sacrifice, guild.sacrificeTimes),
  );
  did(player, 'offer');
  return 0;
}

/** Gives the player the next reward box for the guild's offerings. Returns 0 or an error code. */
function openBox(player: Player): number {
  const guild = guildOf(player);
  // The grade counts the boxes already opened, so it is also the index of the next one. Boxes are
  // opened strictly in order, and after the last one there is nothing to claim.
  const box = guild && levelRow(guild).reward?.[player.props.partyDaySacrificeGrade];
  if (!box) return codeOf('party_nothing_to_claim');
  // If a player is fighting at midnight, the player's daily reset is delayed. Until then, the player can't open the
  // boxes of the guild's new day.
  const isLate = duties(player).day < guild.day;
  if (isLate || guild.sacrifice < box.value) return codeOf('party_box_closed');
  player.props.partyDaySacrificeGrade++;
  reward(player, box.reward);
  return 0;
}

/** Donation items can only be used by members of a guild. */
whenUsed(effects.donation, ({ misc }, num, _choice, player) => {
  if (!guildOf(player)) return 'msg_party_no';
  const worth = (misc?.[0] ?? 0) * num;
  contribute(player, worth, Math.round(worth / 2));
  did(player, 'donate', num);
  return [];
});

// Activity points and requests. Each kind of action gives points only a limited number of times per day.

const duties = keep('guildDuties', () => ({ times: {} as Record<number, number>, day: 0 }));

whenDone((player, { condType, num }) => {
  if (!player.props.partyId || !condType) return;
  const { times } = duties(player);
  for (const { id, taskType, maxNUM, activeNum } of rowsOf('PartyTaskData')) {
    const former = times[id] ?? 0;
    // With a `maxNUM` of 5 and a former count of 4, an action with `num` 3 gains only 1. At a
    // count of 5 it gains 0, and the row is skipped.
    const gained = taskType === condType ? Math.min(num, maxNUM - former) : 0;
    if (gained <= 0) continue;
    times[id] = former + gained;
    // There are two totals: this one is kept across days and spent on levels, while the next one
    // is only compared with thresholds and returns to 0 each day.
    player.props.partyActivity += gained * activeNum;
    player.props.partyDayActivity += gained * activeNum;
    player.client.onCompletePartyTask(id, times[id], gained * activeNum);
  }
});

const sendDuties = (player: Player) =>
  player.client.onSyncPartyDayActivityTasks(
    Object.entries(duties(player).times).map(([id, times]) => ({ taskId: Number(id), times })),
  );

answer('Player', {
  sacrificeGod: (player, kind) => player.client.onSacrificeGod(kind, sacrifice(player, kind)),
  getPartySacrificeLog: player => player.client.onPartySacrificeLog(guildOf(player)?.logs ?? []),
  getPartyDaySacrificeAward(player) {
    const ret = openBox(player);
    if (ret) player.client.onCommonRet(ret);
    player.client.onGetPartyDaySacrificeAward(ret);
  },
  updatePartyActivityLevel(player) {
    const { props, client } = player;
    // The cost comes from the current level's row, the reward from the next one's. At the highest
    // level there is no next row, so the request is refused. Points beyond the cost are kept.
    const [now, next] = [0, 1].map(step => rowOf('PartyActiveLevelData', props.partyActivityLevel + step));
    if (!props.partyId || !now || !next || props.partyActivity < now.needActiveNum)
      return client.onUpdatePartyActivityLevel(codeOf('party_active_no_enough'));
    props.partyActivity -= now.needActiveNum;
    props.partyActivityLevel++;
    updateAbility(player);
    reward(player, next.rewardId);
    client.onUpdatePartyActivityLevel(0);
  },
  getPartyDayActivityAward(player) {
    const { props, client } = player;
    const next = rowOf('PartyDayActiveRewardData', props.partyDayActivityGrade + 1);
    if (!props.partyId || !next || props.partyDayActivity < next.needActiveNum)
      return client.onGetPartyDayActivityAward(codeOf('party_nothing_to_claim'));
    props.partyDayActivityGrade++;
    reward(player, next.reward);
    client.onGetPartyDayActivityAward(0);
  },
});

/** Mails the reward boxes that were left unclaimed on the player's last day online. */
function sendBoxes(person: Person, guild: Readonly<Guild>): void {
  // A different day number means that the player's data wasn't reset on the guild's current day,
  // so the current offerings open no boxes for this person.
  if (person.isMadeUp || duties(person).day !== guild.day) return;
  const boxes = levelRow(guild).reward?.slice(person.props.partyDaySacrificeGrade) ?? [];
  const due = boxes.filter(({ value }) => value <= guild.sacrifice);
  if (!due.length) return;
  // This relies on box values that rise with their position. With the values 10, 20 and 30, a
  // grade of 1 and offerings of 20, one box is mailed and the grade becomes 2, so a second removal
  // on that day mails nothing.
  person.props.partyDaySacrificeGrade += due.length;
  const goods = due.flatMap(({ reward }) => dropsOf(reward));
  const text = '此前帮会祭祀所开的宝箱，少侠尚未领取，特此奉上。';
  sendUnclaimed(person, '帮会祭祀奖励', goods, text);
}
whenRemoved(sendBoxes);
whenDayEnds((here, guild) => {
  for (const person of personsOf(here, guild)) sendBoxes(person, guild);
});

/** Mails the unclaimed rewards for the previous day's activity points. */
function sendActivity(player: Player): void {
  const { partyDayActivity, partyDayActivityGrade } = player.props;
  // The grade isn't raised here, so the caller must reset the counters afterwards. Otherwise,
  // another call would mail the same rewards again.
  const due = rowsOf('PartyDayActiveRewardData').filter(
    ({ id, needActiveNum }) => id > partyDayActivityGrade && needActiveNum <= partyDayActivity,
  );
  const goods = due.flatMap(({ reward }) => dropsOf(reward));
  const text = '少侠此前的帮会活跃奖励尚未领取，特此奉上。';
  sendUnclaimed(player, '帮会活跃奖励', goods, text);
}

eachDay(player => {
  // `guildOf` starts the guild's new day, and mails the player's unclaimed boxes. This must happen before the player's
  // data is reset.
  guildOf(player);
  sendActivity(player);
  Object.assign(player.props, {
    partyDaySacrifice: 0,
    partyDaySacrificeGrade: 0,
    partyDayActivity: 0,
    partyDayActivityGrade: 0,
  });
  Object.assign(duties(player), { times: {}, day: dayNumber(player) });
  sendDuties(player);
  sendGuild(player);
});
whenJoined(sendDuties);
