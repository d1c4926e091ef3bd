/*
 * Answers the client's guild requests and runs the guild steps at login. Each request is checked
 * here first, because functions such as `join`, `remove` and `rename` change the guild and notify
 * its members without checking permission, capacity or cost. Helpers report a refusal as a message
 * key, which the handlers turn into a code for the client. An application goes through `apply` to
 * a timer and then `admit`, while an officer's decision goes through `letIn`. Delayed steps look
 * at the guild again when they run, since it may have changed in the meantime.
 */
import { Feature } from '#data/features';
import { Utils } from '#platform/core/Utils';
import { now, seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { command } from '../developer';
import { isOpenFor } from '../functions';
import { everybody, type Person, personById, personByName, personOf, question } from '../people';
import { Channel, inGuild, say } from '../social/chat';
import { watch } from '../social/friends';
import { writeIfAway } from '../social/mail';
import { codeOf, paramOf } from '../tables';
import { money, pay, reward } from '../wallet';
import {
  applicantsFor,
  disband,
  dropApplication,
  dropInvitation,
  found,
  type Guild,
  guildByName,
  guildOf,
  guildsFor,
  isFull,
  isOfficer,
  Job,
  join,
  leaderOf,
  levelRow,
  memberOf,
  personsOf,
  recordOf,
  remove,
  rename,
  sendGuild,
  tellGuild,
  tellOfficers,
} from './guilds';
import { skillsOf } from './skills';

type Player = Entity<'Player'>;

/**
 * Counted in code points by `faultOf`, which refuses longer names. The limit for announcements
 * below cuts the text instead, and counts UTF-16 units.
 */
const LONGEST_NAME = 6;
const LONGEST_NOTICE = 120;
const AD_PAUSE = 60;
/** Minimum pause in seconds between two throws of the dice. */
const THROW_PAUSE = 9;
/**
 * Time of the player's last throw, in seconds. The initial 0 lets the first throw pass.
 */
const lastThrow = keep('guildDice', () => ({ time: 0 }));
/**
 * Seconds until an application is accepted automatically. The delay lets the client receive the answer to its request
 * first.
 */
const AT_ONCE = 0.2;
/** Number of simulated players who apply to a new guild. */
const APPLICANTS = 3;
const MOTTO = '落霞与孤鹜齐飞，秋水共长天一色。每晚八时驻地集合，新人有酒喝！';

/**
 * Sends the message as a general notice. Requests that have an answer of their own, such as
 * `createParty`, put the code into that answer instead.
 */
const refuse = (player: Player, msgId: string) => player.client.onCommonRet(codeOf(msgId));

/** Returns the player's guild if the player is an officer. Otherwise sends an error message and returns undefined. */
function ledBy(player: Player): Guild | undefined {
  const guild = guildOf(player);
  if (guild && isOfficer(guild, player)) return guild;
  refuse(player, guild ? 'party_operation_limit' : 'party_self_not_in_party');
  return undefined;
}

/**
 * Returns the message key of the first rule that the name breaks, or undefined if the name can be
 * used. Serves both founding and renaming.
 */
function faultOf(player: Player, name: string): string | undefined {
  if (!name) return 'guild_name_empty';
  if (!Utils.checkSpecialChar(name)) return 'party_name_unclean';
  // Spreading the string counts a character outside the basic plane once, where `length` would
  // count it twice.
  if ([...name].length > LONGEST_NAME) return 'sys_name_illegal';
  const own = guildOf(player);
  // A guild may return to one of its own former names, but not to its current one, so that nobody
  // pays for a rename that changes nothing. Former names of other visible guilds stay blocked.
  const isTaken = guildsFor(player).some(
    guild => guild.name === name || (guild !== own && guild.formerNames?.includes(name)),
  );
  return isTaken ? 'party_name_taken' : undefined;
}

// Joining. `apply` and `letIn` return a message key if they refuse the request.

function apply(player: Player, guild: Guild): string | undefined {
  const person = personOf(player);
  if (guildOf(player)) return 'party_self_already_in';
  if (!isOpenFor(player, Feature.GUILD)) return 'party_not_grown';
  if (isFull(guild)) return 'party_full';
  // An invitation is an officer's consent, so the person joins at once, without the power check
  // and without becoming an applicant. The checks above still apply.
  if (isInvited(person, guild)) {
    join(person, guild);
    return undefined;
  }
  if (guild.applicants.includes(person.rid)) return 'party_applied_already';
  if (player.props.ability < guild.abilityApplyNeed) return 'party_ability_limit';
  guild.applicants.push(person.rid);
  player.client.onReqApplyToParty(guild.id, guild.name);
  tellOfficers(player, guild, client => client.onApplyToParty(recordOf(guild, person)));
  // If an officer is online, the officer's client handles the automatic acceptance.
  const isLed = personsOf(player, guild).some(each => each.player && isOfficer(guild, each));
  // With automatic acceptance and no officer online, the wait is 0.2 seconds. Otherwise it is
  // random from 1 to 3 seconds, for example 2 when `Math.random()` gives 0.5. The timer only
  // starts the decision; `admit` may still leave the application open.
  const wait = guild.vipAutoAccept && !isLed ? AT_ONCE : 1 + 2 * Math.random();
  player.addOnceTimer(wait, () => admit(person, guild));
  return undefined;
}

const isInvited = ({ rid }: Person, guild: Guild): boolean =>
  guild.invitations.some(each => each.rid === rid);

/**
 * Accepts an applicant without an officer's decision, if all officers are simulated or the applicant meets the
 * conditions for automatic acceptance.
 */
function admit(person: Person, guild: Guild): void {
  // Runs from the timer in `apply` and at login, so everything is checked afresh. Looking for the
  // person among the applicants also covers those who were refused or have joined elsewhere,
  // because joining a guild deletes all of a person's applications.
  const { applicants } = guild;
  const isWelcome = guild.vipAutoAccept && person.props.ability >= guild.abilityApplyNeed;
  // Counts real officers even when they are offline, unlike the check in `apply`. Without
  // automatic acceptance, an application to a guild with a real officer therefore waits for that
  // officer, while a guild led only by simulated players accepts it.
  const isLed = personsOf(person, guild).some(each => !each.isMadeUp && isOfficer(guild, each));
  if ((isWelcome || !isLed) && applicants.includes(person.rid) && !isFull(guild)) join(person, guild);
}

/** Last applicant whom each guild has refused. */
const turnedDown = new WeakMap<Guild, { readonly rid: number; readonly time: number }>();
/** Milliseconds during which other officers may still see an application that was refused. */
const UNSEEN = 1000;

/** Accepts an applicant. If the person hasn't applied, sends an invitation instead. */
function letIn(player: Player, guild: Guild, name: string): string | undefined {
  const person = personByName(player, name);
  // Comparing with the player's own guild matters because the client sends the guild's name, which
  // could be that of another guild.
  if (guildOf(player) !== guild || !isOfficer(guild, player)) return 'party_player_invite_limit';
  if (!person) return 'fighter_math_bookmake_orid_err';
  if (person.props.partyId) return 'party_other_in_party';
  if (isFull(guild)) return 'party_full';
  // Accepting comes before the checks for invitations, so a waiting applicant is never invited as
  // well.
  if (guild.applicants.includes(person.rid)) {
    join(person, guild);
    return undefined;
  }
  // Two officers can decide at almost the same time. If one refuses and the other accepts 300 ms
  // later, the application is already gone, and without this check the acceptance would turn into
  // an invitation. Only the latest refusal of each guild is remembered.
  const last = turnedDown.get(guild);
  if (last?.rid === person.rid && now(player) - last.time < UNSEEN) return 'party_turned_down';
  if (!isOpenFor(person, Feature.GUILD)) return 'party_not_grown';
  if (isInvited(person, guild)) return 'party_invited_already';
  guild.invitations.push({ rid: person.rid, inviter: player.props.name });
  person.player?.client.onInviteToParty(guild.id, guild.name, player.props.name);
  askToJoin(player, person);
  return undefined;
}

/** Asks a person whether to join the player's guild. */
const askToJoin = question(
  player => {
    // Reads the guild's present invitations, so the list is empty for a player who has left the
    // guild or is no longer an officer.
    const guild = guildOf(player);
    const invitations = guild && isOfficer(guild, player) ? guild.invitations : [];
    return invitations.map(({ rid }) => personById(player, rid));
  },
  (player, person, isAccepted) => {
    const guild = guildOf(player);
    // The invitation may have gone before the answer arrives, for example because the person has
    // joined another guild. The answer then has no effect.
    if (!guild || !isInvited(person, guild)) return;
    // If the guild has filled up in the meantime, even an accepted invitation is dropped and
    // reported as declined.
    if (isAccepted && !isFull(guild)) join(person, guild);
    else {
      dropInvitation(person, guild);
      refuse(player, 'party_declined');
    }
  },
);

/** Lets simulated players apply to a new guild. */
function attract(player: Player, guild: Guild): void {
  const free = everybody(player).filter(
    ({ isMadeUp, props, rid }) => isMadeUp && !props.partyId && !guild.applicants.includes(rid),
  );
  for (const [index, person] of free.slice(0, APPLICANTS).entries()) {
    // The applications arrive one by one, after 4, 9 and 14 seconds.
    player.addOnceTimer(4 + 5 * index, () => {
      // Repeats the conditions when the timer fires, because another call may have chosen the same
      // person, or the guild may have been disbanded, filled up or raised its required power.
      if (guildOf(player) !== guild || person.props.partyId || guild.applicants.includes(person.rid)) return;
      if (isFull(guild) || person.props.ability < guild.abilityApplyNeed) return;
      guild.applicants.push(person.rid);
      tellOfficers(player, guild, client => client.onApplyToParty(recordOf(guild, person)));
    });
  }
}

// List of guilds

function ranked(player: Player) {
  // Orders the visible guilds by level, then by the total power of their members. A guild of level
  // 3 thus ranks above any guild of level 2, however strong. Each guild must have a leader, since
  // `leaderOf` relies on one.
  return guildsFor(player)
    .map(guild => {
      const members = personsOf(player, guild);
      return { guild, members, ability: members.reduce((sum, { props }) => sum + props.ability, 0) };
    })
    .sort((a, b) => b.guild.level - a.guild.level || b.ability - a.ability)
    .map(({ guild, members, ability }, index) => ({
      ...{ partyId: guild.id, name: guild.name, level: guild.level, announcement: guild.announcement },
      ...{ abilityApplyNeed: guild.abilityApplyNeed, vipAutoAccept: guild.vipAutoAccept, ability },
      ...{ leaderName: leaderOf(player, guild).name, rank: index + 1, membersNum: members.length },
    }));
}

// Positions in the guild, and requests

function changeJob(player: Player, guild: Guild, rid: number, job: number): string | undefined {
  // Only the leader can change positions, and never their own directly. A member can become vice
  // leader while a place is free; a vice leader can become leader or go back to member. Elites can
  // be promoted, but nobody can be made elite here.
  const [own, target] = [memberOf(guild, player), guild.members.find(each => each.rid === rid)];
  if (!target) return 'party_member_gone';
  if (own?.job !== Job.LEADER || target === own) return 'party_not_permit';
  const isVice = target.job === Job.VICE_LEADER;
  const vices = guild.members.filter(each => each.job === Job.VICE_LEADER).length;
  if (job === Job.VICE_LEADER) {
    if (isVice) return 'party_not_permit';
    if (vices >= levelRow(guild).viceleaderNum!) return 'party_viceleader_num_exceed';
  } else if (!isVice || (job !== Job.LEADER && job !== Job.MEMBER)) return 'party_not_permit';
  const changed = [target];
  target.job = job;
  // The former leader becomes vice leader.
  if (job === Job.LEADER) {
    // Keeps exactly one leader. The number of vice leaders stays the same, because the new leader
    // gives up the place that the former one takes, so the limit needs no check here.
    own.job = Job.VICE_LEADER;
    changed.push(own);
    const leader = personById(player, rid);
    if (leader)
      writeIfAway(leader, {
        title: '继任会长',
        text: `${player.props.name}已将${guild.name}会长之位托付给少侠。`,
      });
  }
  // Sent after all positions are set, because `applicantsFor` depends on the recipient's new
  // position: a new officer receives the applicants, and a demoted one an empty list.
  for (const each of changed)
    tellGuild(player, guild, (client, to) =>
      client.onChangePartyJob(each.rid, each.job, applicantsFor(to, guild)),
    );
  return undefined;
}

const MOST_LISTED = 100;
function sendGuilds(player: Player, page: number, count: number): void {
  const all = ranked(player);
  // Keeps the page size between 1 and 100. Page 2 with a count of 20 gives `first` = 20 and lists
  // entries 20 to 39. A page below 1 shows the first page, but the answer repeats the number that
  // was requested.
  const most = Math.max(1, Math.min(count, MOST_LISTED));
  const first = (Math.max(1, page) - 1) * most;
  player.client.onSearchPartyList(page, all.length, all.slice(first, first + most));
}

answer('Player', {
  createParty(player, name, announcement, _kind, isSecondLevel) {
    const level = isSecondLevel ? 2 : 1;
    const { vip = 0, cost } = paramOf('PARTY_COST')![level];
    const { moneyType, num } = cost.money[1];
    // Finds the first obstacle before any payment, so a refused request costs nothing.
    const reason = guildOf(player)
      ? 'party_self_already_in'
      : !isOpenFor(player, Feature.GUILD)
        ? 'party_not_grown'
        : player.props.vipLevel < vip
          ? 'party_vip_too_low'
          : faultOf(player, name);
    // A code of 0 means that the payment succeeded. Only then is the guild founded.
    const ret = reason ? codeOf(reason) : pay(player, [money(moneyType, num)]);
    if (ret) return player.client.onCreateParty(name, 0, ret);
    const guild = found(personOf(player), name, announcement.slice(0, LONGEST_NOTICE), level);
    player.client.onCreateParty(name, guild.id, 0);
    sendGuild(player);
    attract(player, guild);
  },
  addParty(player, partyName, playerName) {
    // One request serves two purposes: with the player's own name it is an application, and with
    // another name it is an officer accepting or inviting that person.
    const guild = guildByName(player, partyName);
    const isOwn = playerName === player.props.name;
    const reason = !guild
      ? 'party_not_found'
      : isOwn
        ? apply(player, guild)
        : letIn(player, guild, playerName);
    if (reason) refuse(player, reason);
    // Sends the current list of guilds, because the client's list may be out of date.
    if (!guild || (isOwn && reason)) sendGuilds(player, 1, MOST_LISTED);
  },
  refuseApplyToParty(player, playerName) {
    const guild = ledBy(player);
    const person = personByName(player, playerName);
    // `dropApplication` returns false if there was no application, so only a real refusal is
    // recorded for `letIn`.
    if (guild && person && dropApplication(person, guild))
      turnedDown.set(guild, { rid: person.rid, time: now(player) });
  },
  refuseInviteToParty(player, partyName) {
    const guild = guildByName(player, partyName);
    if (guild) dropInvitation(personOf(player), guild);
  },
  searchPartyList: sendGuilds,
  searchPartyName(player, name) {
    // Filters after ranking, so each result keeps its rank among all guilds. An empty name finds
    // nothing, although every name would include it.
    const found = name ? ranked(player).filter(each => each.name.includes(name)) : [];
    player.client.onSearchPartyName(name, found);
  },

  // Handles both leaving and removing somebody else, depending on the name.
  delParty(player, playerName) {
    const guild = guildOf(player);
    const own = guild && memberOf(guild, player);
    if (!guild || !own) return refuse(player, 'party_self_not_in_party');
    const person = playerName === player.props.name ? personOf(player) : personByName(player, playerName);
    const target = person && memberOf(guild, person);
    if (!target) return refuse(player, 'party_member_gone');
    // A leader has to hand over the position or disband the guild, because other functions expect
    // every guild to have a leader.
    if (target === own && own.job === Job.LEADER) return refuse(player, 'party_quit_tip');
    // Lower numbers are higher positions. A vice leader (1) can remove an elite (2) or a member
    // (3), but not another vice leader, since 1 >= 1.
    if (target !== own && (own.job > Job.VICE_LEADER || own.job >= target.job))
      return refuse(player, 'party_not_permit');
    remove(person, guild, personOf(player));
  },
  disbandParty(player) {
    const guild = guildOf(player);
    if (!guild || memberOf(guild, player)?.job !== Job.LEADER)
      return refuse(player, 'party_disband_not_permit');
    tellGuild(player, guild, client => client.onCommonRet(codeOf('party_disbanded')));
    disband(player, guild);
  },
  changePartyJob(player, rid, job) {
    const guild = guildOf(player);
    const reason = guild ? changeJob(player, guild, rid, job) : 'party_self_not_in_party';
    if (reason) refuse(player, reason);
  },
  changePartyAnnouncement(player, text) {
    const guild = ledBy(player);
    if (!guild) return;
    guild.announcement = text.slice(0, LONGEST_NOTICE);
    tellGuild(player, guild, client => client.onChangePartyAnnouncement(guild.announcement));
  },
  changePartyName(player, name) {
    const guild = guildOf(player);
    const { moneyType, num } = paramOf('PARTY_CHANGE_NAME_COST')!.money[1];
    // Doesn't use `ledBy`, because the refusal belongs in the answer to this request and not in a
    // general notice.
    const reason = guild && isOfficer(guild, player) ? faultOf(player, name) : 'party_operation_limit';
    const ret = reason ? codeOf(reason) : pay(player, [money(moneyType, num)]);
    // A result of 0 means there was no reason to refuse, which implies that the guild exists.
    if (!ret) rename(player, guild!, name);
    player.client.onChangePartyName(name, ret);
  },
  changePartyAbilityNeed(player, ability) {
    const guild = ledBy(player);
    const most = paramOf('PARTY_APPLY_ABILITY_CONDITION')!.condition.maxAbility;
    if (!guild) return;
    guild.abilityApplyNeed = Math.max(0, Math.min(most, ability));
    tellGuild(player, guild, client => client.onChangePartyAbilityNeed(guild.abilityApplyNeed));
  },
  changeVipAuto(player, isOn) {
    const guild = ledBy(player);
    if (!guild) return;
    guild.vipAutoAccept = isOn;
    tellGuild(player, guild, client => client.onChangeVipAuto(isOn));
  },
  partyRecruitAd(player) {
    const guild = guildOf(player);
    if (!guild || !isOfficer(guild, player))
      return player.client.onPartyRecruitAd(codeOf('party_operation_limit'));
    const now = seconds(player);
    // The absolute difference keeps a clock that was set back from blocking the request. With
    // `lastAd` = 1000 and `now` = 400, the difference is 600 and the request passes, whereas -600
    // would count as too soon.
    if (Math.abs(now - guild.lastAd) < AD_PAUSE)
      return player.client.onPartyRecruitAd(codeOf('party_recruit_too_soon'));
    const isAnybodyFree = everybody(player).some(({ props }) => !props.partyId);
    if (!isAnybodyFree) return player.client.onPartyRecruitAd(codeOf('party_nobody_free'));
    // Set only after all checks, so a failed attempt doesn't start the pause.
    guild.lastAd = now;
    say(player, Channel.WORLD, { key: 'party_recruits', params: [guild.name, guild.level], by: player });
    player.client.onPartyRecruitAd(0);
    attract(player, guild);
  },

  getPartyReward(player) {
    const guild = guildOf(player);
    // `enrich` sets the mark for every member when the guild gains a level. It is a mark and not a
    // count, so several levels gained before collecting give one gift, that of the current level.
    if (!guild || !player.props.partyReward)
      return player.client.onGetPartyReward(0, codeOf('party_no_reward'));
    player.props.partyReward = 0;
    const { giftItemId: id = 0 } = levelRow(guild);
    reward(player, [{ id, num: 1 }]);
    player.client.onGetPartyReward(id, 0);
  },
  sendCraps(player) {
    const { partyId, name } = player.props;
    const [dice, now] = [lastThrow(player), seconds(player)];
    // A throw that comes too soon is ignored without an answer. A throw outside a guild starts the
    // pause too, but isn't announced.
    if (Math.abs(now - dice.time) < THROW_PAUSE) return;
    dice.time = now;
    const points = 1 + Math.floor(6 * Math.random());
    if (partyId)
      say(player, Channel.GUILD, { key: 'party_thrown', params: [name, points], to: inGuild(partyId) });
  },
});

// Login

watch((player, rid) => {
  const guild = guildOf(player);
  return !!guild?.members.some(each => each.rid === rid) || !!guild?.applicants.includes(rid);
});

whenJoined(player => {
  const person = personOf(player);
  const { rid } = person;
  const guilds = guildsFor(player);
  // `join` deletes the person's other applications, so at most one guild accepts the player in
  // this loop. It runs before the lists below are built, so that they don't contain requests that
  // have just been settled.
  for (const guild of guilds) if (guild.applicants.includes(rid)) admit(person, guild);
  const invitations = guilds.flatMap(({ id: partyId, name: partyName, invitations }) =>
    invitations.filter(each => each.rid === rid).map(({ inviter }) => ({ partyId, partyName, inviter })),
  );
  const applications = guilds
    .filter(({ applicants }) => applicants.includes(rid))
    .map(({ id: partyId, name: partyName }) => ({ partyId, partyName }));
  player.client.onLoadPartyReqList(invitations, applications, skillsOf(player));
  const guild = guildOf(player);
  // Removes a guild that doesn't exist on this server from the player's properties.
  if (!guild && player.props.partyId) Object.assign(player.props, { partyId: 0, partyName: '' });
  sendGuild(player);
  // Guilds with fewer than three members receive new applicants at each login of an officer.
  if (guild && isOfficer(guild, player) && guild.members.length < APPLICANTS) attract(player, guild);
});

/** Makes the player the leader of a guild with members and applicants. */
command('debug_guild', player => {
  if (guildOf(player)) return;
  const guild = found(personOf(player), '落霞帮', MOTTO, 3);
  // The first three free simulated players become applicants and all others join. With 10 free
  // players, 7 join.
  const free = everybody(player).filter(({ isMadeUp, props }) => isMadeUp && !props.partyId);
  for (const person of free.slice(APPLICANTS)) join(person, guild);
  // Assigned directly, after the members have joined, so no notices are sent; `sendGuild` then
  // delivers the finished guild at once.
  guild.applicants = free.slice(0, APPLICANTS).map(({ rid }) => rid);
  guild.exp = 700;
  sendGuild(player);
});
