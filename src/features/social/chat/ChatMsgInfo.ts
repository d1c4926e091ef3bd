import type { VipInfo } from '#framework/messages/Msg';
import type { CalendarDate } from '#platform/core/CalendarDate';
import { classes } from '#platform/core/classes';
import { nextHashCode } from '#platform/core/hash';
import type { Invitation } from './invitations';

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
  /** Unused in this project, but kept for extensions. */
  camp = 0;
  time: CalendarDate | undefined;
}

classes.register('com.ChatMsgInfo', ChatMsgInfo);
