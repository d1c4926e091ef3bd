import { ChatConstD } from '#data/ChatConstD';
import type { VipInfo } from '#framework/messages/Msg';
import type { CalendarDate } from '#platform/core/CalendarDate';
import { classes } from '#platform/core/classes';
import type { Invitation } from './invitations';

const TYPES = ChatConstD.CHANNEL_MSG_TYPES;

/** Kinds of messages by the channel that they belong to. */
export const Channel = {
  WORLD: TYPES[1],
  GUILD: TYPES[2],
  PRIVATE: TYPES[3],
  SYSTEM: TYPES[6],
  NOTICE: TYPES[8],
  FRIEND: 9,
  /** Comes from servers, and is for nobody. */
  NONE: 10,
  ACTIVITY: TYPES[9],
  /** The screens' own word for activity lines of the wanted orders. */
  WANTED: TYPES[10],
} as const;

/** Who wrote a line; of a friend's line, who the partner is. */
export interface Sender extends VipInfo {
  readonly name?: string;
  readonly icon?: number;
  readonly sex?: number;
}

/** One line of the chat. */
export class ChatMsgInfo {
  type!: number;
  /** None for the system. */
  srcName: string | undefined;
  targetName!: string;
  /** For rich texts and markup alike. */
  msg!: string;
  info: Sender | undefined;
  /** The line then invites to a team. */
  extra: Invitation | undefined;
  activityId = 0;
  camp = 0;
  time: CalendarDate | undefined;
}

classes.register('com.ChatMsgInfo', ChatMsgInfo);
