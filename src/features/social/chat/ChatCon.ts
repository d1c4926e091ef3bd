import { Channel, ChatConstD } from '#data/ChatConstD';
import { Data } from '#data/Data';
import { HtmlUtils } from '#data/HtmlUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { PlayerCom } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { FriendCon } from '../friends/FriendCon';
import { ChatMsgInfo, type Sender } from './ChatMsgInfo';
import type { chatCalls } from './calls';
import { type Invitation, modeOf } from './invitations';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.chatLineAdded]: { msg: ChatMsgInfo };
    [Events.chatListsRenewed]: undefined;
    [Events.privateLinesChanged]: undefined;
  }
}

/** Number of messages that are stored for each channel, friend and activity. */
const CAPACITY = 50;
// Levels that the player needs for messages in the world channel, and for private messages.
const WORLD_LEVEL = 50;
const PRIVATE_LEVEL = 30;
/** Seconds between two messages, if the tables don't contain this time. */
const DEFAULT_PAUSE = 10;
const NAME_COLOR = '#3c6fb3';

/** IDs of the messages about reached levels. If several arrive at the same time, the lowest level is added first. */
const LEVEL_UPS = ['role_level_up', 'hero_level_up'];
/** Priority of these messages in `assistQueue`, from which the level is subtracted. */
const LEVEL_PRIORITY = 510_000;
/** Milliseconds to wait for further messages of this kind, before all of them are added to the queue by priority. */
const LEVEL_WAIT = 200;

type Lines = ChatMsgInfo[];

/** Data of a received message, except for its text. */
interface Origin {
  readonly type: number;
  readonly srcName: string | undefined;
  readonly info?: string | null;
  readonly activityId?: number;
  readonly camp?: number;
  readonly extra?: string | null;
  readonly noNotice?: boolean;
}

const clean = (text: string): string => text.replace(/[<>]/g, '*');
const byTime = (a: ChatMsgInfo, b: ChatMsgInfo): number => Number(a.time) - Number(b.time);

function refuse(key: string, ...args: unknown[]): false {
  Prompt.msgId(key, ...args);
  return false;
}

function file<K>(lists: Map<K, Lines>, key: K, line: ChatMsgInfo): void {
  const list = lists.get(key);
  if (!list) lists.set(key, [line]);
  else {
    if (list.length >= CAPACITY) list.shift();
    list.push(line);
  }
}

function rename(lines: readonly ChatMsgInfo[], before: string, name: string): void {
  for (const line of lines) {
    if (line.srcName === before) line.srcName = name;
    if (line.targetName === before) line.targetName = name;
  }
}

/**
 * Escapes a parameter of a message from the message table. VIP data can follow a player's name after a semicolon, so
 * each part is escaped separately.
 */
const safeParam = (value: unknown): unknown =>
  typeof value === 'string' ? value.split(';').map(playerText).join(';') : value;

/**
 * The player's chat. Sends messages, and stores the last messages of each channel, friend and activity. The server
 * confirms a message only by sending it back to the sender. Markup in messages of players is escaped here, so that
 * every window can show these messages.
 */
export class ChatCon extends PlayerCom implements Pick<Handles<typeof chatCalls>, 'onSendMsg'> {
  static in: ChatCon | undefined;
  /**
   * Last unread message from a friend. Cleared when the player taps the message icon or closes the friend chat. Kept if
   * the connection is lost.
   */
  static currentPrivateInfo: ChatMsgInfo | undefined;

  readonly #byType = new Map<number, Lines>();
  readonly #byActivity = new Map<number, Lines>();
  readonly #byFriend = new Map<string, Lines>();
  /** Time on the engine's clock when the player's last message came back from the server, in milliseconds. */
  #lastOwn = Number.NEGATIVE_INFINITY;

  get currentPrivateInfo(): ChatMsgInfo | undefined {
    return ChatCon.currentPrivateInfo;
  }
  set currentPrivateInfo(line: ChatMsgInfo | undefined) {
    ChatCon.currentPrivateInfo = line;
  }

  // Sending. Each method returns whether it has sent a request.

  sendMsg(type: number, text: string): boolean {
    const line = StringUtils.trim(clean(text));
    if (!line) return refuse('chat_message_empty');
    if (!this.#mayTalk()) return false;
    if (type === Channel.WORLD && this.owner.level < WORLD_LEVEL)
      return refuse('chat_level_limit', WORLD_LEVEL);
    if (type === Channel.GUILD && !this.owner.partyName) return refuse('msg_party_no');
    this.owner.hall.sendMsg(type, line);
    return true;
  }

  sendActivityMsg(activityId: number, text: string): boolean {
    if (!this.#mayTalk()) return false;
    const city = SceneManager.in.city;
    const agent = isA(city, 'ThreeCity') ? city.getAgentByRid(this.owner.rid) : undefined;
    this.owner.hall.sendActivityMsg(activityId, clean(text), agent?.side ?? 0);
    return true;
  }

  sendFriendMsg(name: string, text: string): boolean {
    const line = StringUtils.trim(clean(text));
    if (!line) return refuse('chat_message_empty');
    this.owner.hall.sendFriendMsg(name, line);
    return true;
  }

  /** Unused in this project, but kept for extensions. */
  sendPriviteMsg(name: string, text: string): boolean {
    if (!name) return refuse('chat_target_name_empty');
    if (name === this.owner.name) return false;
    if (this.owner.level < PRIVATE_LEVEL) return refuse('chat_private_chat_level');
    if (!text) return refuse('chat_message_empty');
    this.owner.hall.sendPriviteMsg(name, clean(text));
    return true;
  }

  #mayTalk(): boolean {
    const seconds = Number(Data.getSystemParam('WORLD_MSG_SECONDS')) || DEFAULT_PAUSE;
    const isTooSoon = this.#lastOwn + 1000 * seconds > engineTime();
    return !isTooSoon || refuse('chat_world_need_seconds', seconds);
  }

  // Receiving

  /**
   * Adds a message to its channel. Called by the server, and by other features of the client. These features leave out
   * `info`, and their system messages can contain markup.
   */
  onSendMsg(
    type: number,
    srcName: string | undefined,
    msg: string,
    info?: string | null,
    activityId = 0,
    camp = 0,
    extra?: string | null,
    noNotice = false,
  ): void {
    const isSystem = !srcName || type === Channel.SYSTEM || type === Channel.NOTICE;
    let text = msg;
    if (!isSystem) text = playerText(msg);
    else if (info != null) text = PHE.format(msg);
    this.#receive(text, { type, srcName, info, activityId, camp, extra, noNotice });
  }

  /**
   * Adds a message from the message table. Messages about reached levels and received items wait for the animations at
   * the end of a fight.
   */
  onSendMsgId(
    type: number,
    srcName: string | undefined,
    key: string,
    params: readonly unknown[],
    info?: string | null,
    activityId = 0,
    camp = 0,
    extra?: string | null,
  ): void {
    const text = Msg.getParam(key, params?.map(safeParam));
    const origin: Origin = { type, srcName, info, activityId };
    const receive = () => this.#receive(text, origin);
    const { battleWait, customsWait, assistQueue } = GameStatic;
    if (LEVEL_UPS.includes(key)) {
      const priority = LEVEL_PRIORITY - (Number(params[1]) || 0);
      battleWait.add(() => customsWait.add(() => assistQueue.priorAdd(priority, LEVEL_WAIT, receive)));
    } else if (key === 'item_gain_msg') battleWait.add(receive);
    else this.#receive(text, { ...origin, camp, extra });
  }

  #receive(msg: string, origin: Origin): void {
    const { type, srcName, activityId = 0, camp = 0 } = origin;
    if (srcName && FriendCon.in?.isInBlockByName(srcName)) return;
    if (type === Channel.NONE) return;
    const { name } = this.owner;
    const isOwn = srcName === name;
    const info = StringUtils.parseJson<Sender>(origin.info ?? '');
    const isPrivate = type === Channel.PRIVATE || type === Channel.FRIEND;
    const line: ChatMsgInfo = Object.assign(new ChatMsgInfo(), {
      type,
      srcName,
      msg,
      info,
      activityId,
      camp,
      targetName: (isPrivate && info?.name) || name,
      extra: invitationOf(origin.extra),
      time: DateUtils.serverDateTime,
    });
    if (type === Channel.FRIEND) {
      file(this.#byFriend, isOwn ? line.targetName : (srcName ?? ''), line);
      if (!isOwn) {
        ChatCon.currentPrivateInfo = line;
        App.dispatch(Events.privateLinesChanged);
      }
    } else if (type === Channel.ACTIVITY) file(this.#byActivity, activityId, line);
    else file(this.#byType, type, line);
    if (isOwn) this.#lastOwn = engineTime();
    if (type === Channel.NOTICE && !origin.noNotice) Prompt.notice(msg);
    App.dispatch(Events.chatLineAdded, { msg: line });
  }

  // Stored messages

  /**
   * Returns the messages of a channel, without those of `excludedTypes`. Type 0 stands for all channels except those of
   * activities and friends.
   */
  getTypeMsgList(type: number, excludedTypes?: readonly number[]): Lines {
    if (type !== 0 && !excludedTypes) return this.#byType.get(type) ?? [];
    const lines = type === 0 ? [...this.#byType.values()].flat() : (this.#byType.get(type) ?? []);
    return lines.filter(line => !excludedTypes?.includes(line.type)).sort(byTime);
  }

  getMsgListByMessageTypes(types: readonly number[], isSorted = true): Lines {
    const lines = types.flatMap(type => this.#byType.get(type) ?? []);
    return isSorted ? lines.sort(byTime) : lines;
  }

  getMsgListByActivity(activityId: number): Lines {
    return this.#byActivity.get(activityId) ?? [];
  }

  getFriendMsgList(name: string): Lines | undefined {
    return this.#byFriend.get(name);
  }

  override onCreate(): void {
    super.onCreate();
    // Otherwise, chats with friends would show the player's earlier messages on the side of the friend.
    this.addL(Events.nameChanged, ({ old, now }) => rename([...this.#byFriend.values()].flat(), old, now));
  }

  /** Moves the messages of a renamed friend to the new name. */
  renameFriend(before: string, name: string): void {
    const lines = this.#byFriend.get(before);
    if (!lines || before === name) return;
    this.#byFriend.delete(before);
    this.#byFriend.set(name, lines);
    rename(lines, before, name);
  }

  clearTypeMsgList(type: number): void {
    this.#byType.delete(type);
  }

  /** Returns a message as markup. The sender's name is a link, and an invitation has a link to the team. */
  combineChatMsg({ type, srcName, info, extra, msg }: ChatMsgInfo): string {
    const name = Msg.mergeUserName(srcName ?? '', info);
    const text = extra ? modeOf(extra).line(extra, name) : msg;
    return Msg.getParam('chat_msg_normal', {
      color: NAME_COLOR,
      name,
      msg: HtmlUtils.color(ChatConstD.CHANNEL_MSG_COLORS[type], text),
    });
  }
}

function invitationOf(text: string | null | undefined): Invitation | undefined {
  const extra = StringUtils.parseJson<Invitation>(text ?? '');
  return extra && typeof extra === 'object' ? { ...extra, msg: playerText(extra.msg) } : undefined;
}

classes.register('com.ChatCon', ChatCon);
