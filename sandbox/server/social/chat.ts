import { Random } from '#platform/core/Random';
import { seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { everybody, type Person, personById, personByName, personOf } from '../people';
import { codeOf, paramOf, rowOf } from '../tables';
import { areFriends, isBlocked } from './friends';
import { ANSWERS, GREETINGS, GUILD_TALK, isGreeting, WORLD_TALK } from './smallTalk';

// Sends chat messages. Players don't receive messages of players whom they have blocked.
//
//   say(player, Channel.SYSTEM, { key: 'world_boss_dead', params: [name] });       to all players
//   say(player, Channel.GUILD, { key: 'party_level_up', to: inGuild(partyId) });
//   say(player, Channel.WORLD, { by: player, invitation: { type, leaderRid, ability, num, msg } });   team invitation

type Player = Entity<'Player'>;

/** Separate random numbers for the chat, so that chat messages don't change other random results in tests. */
const chance = new Random();

export const Channel = { WORLD: 2, GUILD: 3, SYSTEM: 7, NOTICE: 8, FRIEND: 9, ACTIVITY: 11 } as const;

/** Chat message. It contains either `text`, or `key` (the ID of a translated message) with its `params`. */
export interface Line {
  readonly text?: string;
  readonly key?: string;
  readonly params?: readonly (string | number)[];
  /** Sender; undefined for messages of the system. */
  readonly by?: Player | Person;
  /** Returns whether a player receives the message. By default, all players do. */
  readonly to?: (player: Player) => boolean;
  readonly activityId?: number;
  /** Camp of the sender, in activities in which camps have their own chats. */
  readonly camp?: number;
  /** Invitation to a team. See `Invitation` in the client's chat. */
  readonly invitation?: object;
}

export const inGuild =
  (partyId: number) =>
  ({ props }: Player): boolean =>
    partyId > 0 && props.partyId === partyId;

/** Returns the sender's data as JSON. In a private chat, `name` is the name of the other player. */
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
    // Players only see messages from their own server. Simulated players belong to all servers.
    if (svrId && svrId !== player.character.svrId) continue;
    if (by && isBlocked(player, by.character.rid)) continue;
    if (key) player.client.onSendMsgId(channel, name, key, params, info, activityId, extra);
    else player.client.onSendMsg(channel, name, text, info, activityId, camp, extra);
  }
}

// Messages of real players

const WORLD_LEVEL = 50;

const desk = keep('chat', () => ({
  /** Time in seconds of the player's last message. */
  lastLine: 0,
  /** Private messages that arrived while the player was offline. */
  unread: [] as { from: number; text: string }[],
}));
const MOST_UNREAD = 50;

/** Returns undefined if the text can be sent, or the ID of an error message. */
function faultOf(text: string): string | undefined {
  if (!text.trim()) return 'chat_message_empty';
  return new TextEncoder().encode(text).length > paramOf('MSG_MAX_NUM')! ? 'msg_maxnum' : undefined;
}

/** Returns whether the player can send this text now. If not, shows the reason. */
function maySpeak(player: Player, text: string): boolean {
  const fault = faultOf(text);
  if (fault) {
    player.client.onCommonRet(codeOf(fault));
    return false;
  }
  const kept = desk(player);
  const now = seconds(player);
  // If the clock was moved back, the time since the last message is negative.
  const passed = Math.abs(now - kept.lastLine);
  // The client's timer may be up to one second ahead.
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
    // The client only has a chat for known activities.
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
  /** The client doesn't use this call. */
  sendPriviteMsg() {},
});

whenJoined(player => {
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

// Simulated players

const oneOf = <T>(list: readonly T[]): T => list[Math.floor(chance.random() * list.length)];

/** Seconds between two messages of simulated players. */
const SILENCE = 40;

/** Sends a message of a simulated player to all players, or to the guild of the real player. */
function chatter(player: Player): void {
  // Each player has this timer, but only the first player's timer sends messages.
  if (player.world.players[0] !== player) return;
  const { partyId } = player.props;
  const present = everybody(player).filter(each => each.isMadeUp && each.isOnline);
  const members = present.filter(({ props }) => partyId > 0 && props.partyId === partyId);
  if (members.length && chance.random() < 0.4)
    say(player, Channel.GUILD, { by: oneOf(members), text: oneOf(GUILD_TALK), to: inGuild(partyId) });
  else if (present.length) say(player, Channel.WORLD, { by: oneOf(present), text: oneOf(WORLD_TALK) });
}

whenJoined(player => {
  player.addOnceTimer(5, () => chatter(player));
  player.addLoopTimer(SILENCE, () => chatter(player));
}, 1);
