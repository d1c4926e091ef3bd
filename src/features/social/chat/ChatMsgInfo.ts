import { ChatConstD } from '#data/ChatConstD';
import type { VipInfo } from '#framework/messages/Msg';
import type { CalendarDate } from '#platform/core/CalendarDate';
import { classes } from '#platform/core/classes';
import { nextHashCode } from '#platform/core/hash';
import type { Invitation } from './invitations';

const TYPES = ChatConstD.CHANNEL_MSG_TYPES;

/** Types of messages, by the channel that shows them. */
export const Channel = {
  WORLD: TYPES[1],
  GUILD: TYPES[2],
  PRIVATE: TYPES[3],
  SYSTEM: TYPES[6],
  NOTICE: TYPES[8],
  FRIEND: 9,
  /** Messages of this type are dropped when they arrive. */
  NONE: 10,
  ACTIVITY: TYPES[9],
  /** Activity messages about wanted orders. The server doesn't know this type; only windows use it. */
  WANTED: TYPES[10],
} as const;

/** Sender of a message. If the player has sent the message to a friend, this is the friend. */
export interface Sender extends VipInfo {
  readonly name?: string;
  readonly icon?: number;
  readonly sex?: number;
}

export class ChatMsgInfo {
  /** Unique number, by which a row of the chat notices that it shows another message. */
  readonly id = nextHashCode();
  type!: number;
  /** Name of the sender. Empty or undefined for system messages. */
  srcName: string | undefined;
  targetName!: string;
  /** Text of the message, as markup. */
  msg!: string;
  info: Sender | undefined;
  /** Invitation to a team, if the message contains one. */
  extra: Invitation | undefined;
  activityId = 0;
  camp = 0;
  time: CalendarDate | undefined;
}

classes.register('com.ChatMsgInfo', ChatMsgInfo);
