import { Random } from '#platform/core/Random';
import { seconds } from '../clock';
import { answer, follow, greet, keep } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { everybody, type Person, personById, personByName, personOf } from '../people';
import { codeOf, paramOf, rowOf } from '../tables';
import { areFriends, isBlocked } from './friends';
import { ANSWERS, GREETINGS, GUILD_TALK, isGreeting, WORLD_TALK } from './smallTalk';

// Lines of the chat. All areas have the server speak by one call, and nobody hears whom he has blocked:
//
//   say(player, Channel.SYSTEM, { key: 'world_boss_dead', params: [name] });       to everybody here
//   say(player, Channel.GUILD, { key: 'party_level_up', to: inGuild(partyId) });
//   say(player, Channel.WORLD, { by: player, invitation: { type, leaderRid, ability, num, msg } });   a team looks for members

type Player = Entity<'Player'>;

/** Of its own, so that idle talk changes nothing else that is left to chance. */
const chance = new Random();

export const Channel = { WORLD: 2, GUILD: 3, SYSTEM: 7, NOTICE: 8, FRIEND: 9, ACTIVITY: 11 } as const;

/** A text as it stands, or a message of the tables and what fills it. */
export interface Line {
  readonly text?: string;
  readonly key?: string;
  readonly params?: readonly (string | number)[];
  /** Without one it is the system's. */
  readonly by?: Player | Person;
  /** Left out, all players hear it. */
  readonly to?: (player: Player) => boolean;
  readonly activityId?: number;
  /** The side of who speaks, where there are sides. */
  readonly camp?: number;
  /** A team that looks for members, as `Invitation` of the client's chat tells. */
  readonly invitation?: object;
}

export const inGuild =
  (partyId: number) =>
  ({ props }: Player): boolean =>
    partyId > 0 && props.partyId === partyId;

/** What the rows show of a person; `name` is whom the line is exchanged with. */
const infoOf = ({ props: { vipLevel, icon, sex } }: Player | Person, name: string) =>
  JSON.stringify({ name, vipLevel, icon, sex });

export function say({ world }: { readonly world: World }, channel: number, line: Line): void {
  const { text = '', key, params = [], by, to, activityId = 0, camp = 0, invitation } = line;
  const name = by?.props.name ?? '';
  const svrId = by?.character.svrId;
  const info = by ? infoOf(by, name) : '';
  const extra = invitation ? JSON.stringify(invitation) : '';
  for (const player of world.players) {
    if (to && !to(player)) continue;
    // The made-up are at home on every server.
    if (svrId && svrId !== player.character.svrId) continue;
    if (by && isBlocked(player, by.character.rid)) continue;
    if (key) player.client.onSendMsgId(channel, name, key, params, info, activityId, extra);
    else player.client.onSendMsg(channel, name, text, info, activityId, camp, extra);
  }
}

// Players

const WORLD_LEVEL = 50;

/** When each has spoken last, and what friends wrote while he was away. */
const desk = keep('chat', () => ({ lastLine: 0, unread: [] as { from: number; text: string }[] }));
const MOST_UNREAD = 50;

/** A message that says why nobody can say this, or none. */
function faultOf(text: string): string | undefined {
  if (!text.trim()) return 'chat_message_empty';
  return new TextEncoder().encode(text).length > paramOf('MSG_MAX_NUM')! ? 'msg_maxnum' : undefined;
}

/** Tells the player why he may not speak, or notes that he did. */
function maySpeak(player: Player, text: string): boolean {
  const fault = faultOf(text);
  if (fault) {
    player.client.onCommonRet(codeOf(fault));
    return false;
  }
  const kept = desk(player);
  const now = seconds(player);
  // A clock that was moved back silences nobody.
  const passed = Math.abs(now - kept.lastLine);
  // The client counts from the line's return, so it may be a little ahead.
  if (passed < paramOf('WORLD_MSG_SECONDS')! - 1) {
    player.client.onCommonRet(codeOf('chat_too_fast'));
    return false;
  }
  kept.lastLine = now;
  return true;
}

function whisper(from: Person, to: Person, text: string): void {
  to.player?.client.onSendMsg(Channel.FRIEND, from.name, text, infoOf(from, from.name), 0, 0, '');
  if (to.player || to.isMadeUp) return;
  const { unread } = desk(to);
  unread.push({ from: from.rid, text });
  if (unread.length > MOST_UNREAD) unread.shift();
}

answer('Player', {
  sendMsg(player, type, text) {
    const { level, partyId } = player.props;
    if (type === Channel.WORLD) {
      if (level < WORLD_LEVEL) return player.client.onCommonRet(codeOf('chat_low_level'));
      if (maySpeak(player, text)) say(player, type, { by: player, text });
    } else if (type === Channel.GUILD) {
      if (!partyId) return player.client.onCommonRet(codeOf('msg_party_no'));
      if (maySpeak(player, text)) say(player, type, { by: player, text, to: inGuild(partyId) });
    }
  },
  sendActivityMsg(player, activityId, text, camp) {
    // Clients keep a list for each.
    const isKnown =
      activityId === paramOf('OFFER_REWARD_ACTIVITY_ID') || rowOf('ActivityMgrData', activityId);
    if (isKnown && maySpeak(player, text))
      say(player, Channel.ACTIVITY, { by: player, text, activityId, camp });
  },
  sendFriendMsg(player, name, text) {
    const me = personOf(player);
    const friend = personByName(player, name);
    const fault = faultOf(text);
    if (fault) return player.client.onCommonRet(codeOf(fault));
    if (!friend || !areFriends(me, friend))
      return player.client.onCommonRet(codeOf('chat_friend_must_be_mutual'));
    player.client.onSendMsg(Channel.FRIEND, me.name, text, infoOf(me, friend.name), 0, 0, '');
    whisper(me, friend, text);
    if (friend.isMadeUp) {
      player.addOnceTimer(2 + 4 * chance.random(), () => {
        if (areFriends(me, friend)) whisper(friend, me, oneOf(isGreeting(text) ? GREETINGS : ANSWERS));
      });
    }
  },
  /** No screen offers it. */
  sendPriviteMsg() {},
});

greet(player => {
  const kept = desk(player);
  const me = personOf(player);
  for (const { from, text } of kept.unread) {
    const friend = personById(player, from);
    if (friend && areFriends(me, friend)) whisper(friend, me, text);
  }
  kept.unread = [];
}, 1);

follow('level', player =>
  say(player, Channel.SYSTEM, {
    key: 'role_level_up',
    params: [player.props.name, player.props.level],
    to: each => each === player,
  }),
);

// The made-up

const oneOf = <T>(list: readonly T[]): T => list[Math.floor(chance.random() * list.length)];

/** Seconds between two lines of theirs. */
const SILENCE = 40;

/** One of those who are here says something to all, or to his guild. */
function chatter(player: Player): void {
  // One player's clock is enough for everybody.
  if (player.world.players[0] !== player) return;
  const { partyId } = player.props;
  const present = everybody(player).filter(each => each.isMadeUp && each.isOnline);
  const members = present.filter(({ props }) => partyId > 0 && props.partyId === partyId);
  if (members.length && chance.random() < 0.4)
    say(player, Channel.GUILD, { by: oneOf(members), text: oneOf(GUILD_TALK), to: inGuild(partyId) });
  else if (present.length) say(player, Channel.WORLD, { by: oneOf(present), text: oneOf(WORLD_TALK) });
}

greet(player => {
  player.addOnceTimer(5, () => chatter(player));
  player.addLoopTimer(SILENCE, () => chatter(player));
}, 1);
