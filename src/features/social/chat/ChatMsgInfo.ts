import { ChatConstD } from '#data/ChatConstD';
import type { VipInfo } from '#framework/messages/Msg';
import type { CalendarDate } from '#platform/core/CalendarDate';
import { classes } from '#platform/core/classes';
import type { Invitation } from './invitations';

const TYPES = ChatConstD.CHANNEL_MSG_TYPES;

/** Message types by channel. */
export const Channel = {
  WORLD: TYPES[1],
  GUILD: TYPES[2],
  PRIVATE: TYPES[3],
  SYSTEM: TYPES[6],
  NOTICE: TYPES[8],
  FRIEND: 9,
  /** Dropped when received. */
  NONE: 10,
  ACTIVITY: TYPES[9],
  /** Activity messages of the wanted orders. Used only by screens. */
  WANTED: TYPES[10],
} as const;

/** Sender of a message; for the player's own friend messages, the receiver. */
export interface Sender extends VipInfo {
  readonly name?: string;
  readonly icon?: number;
  readonly sex?: number;
}

export class ChatMsgInfo {
  type!: number;
  /** Undefined for system messages. */
  srcName: string | undefined;
  targetName!: string;
  /** Text with markup. */
  msg!: string;
  info: Sender | undefined;
  /** Team invitation, if the message contains one. */
  extra: Invitation | undefined;
  activityId = 0;
  camp = 0;
  time: CalendarDate | undefined;
}

classes.register('com.ChatMsgInfo', ChatMsgInfo);
