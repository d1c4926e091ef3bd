import { classes } from '#platform/core/classes';

/** Tables about chat messages. `Channel` names the types of messages. The types 1, 4 and 5 are never used. */
export class ChatConstD {
  /** Message type by channel number. Chat tabs and callers use channel numbers. */
  static readonly CHANNEL_MSG_TYPES: Readonly<Record<number, number>> = {
    1: 2,
    2: 3,
    3: 6,
    4: 4,
    5: 5,
    6: 7,
    7: 1,
    8: 8,
    9: 11,
    10: 12,
  };

  /** Tab index by message type. */
  static readonly CHANNEL_TAB_INDEX: Readonly<Record<number, number>> = {
    2: 0,
    3: 1,
    4: 5,
    7: 2,
    11: 4,
    12: 3,
  };

  /** Text colour by message type. Other types have no colour. */
  static readonly CHANNEL_MSG_COLORS: Readonly<Record<number, string>> = Object.fromEntries(
    [1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map(type => [type, '#86310c']),
  );

  /** Names of the emotes, "01" to "33", in the order of the panel. */
  static readonly EMOT_LIST: readonly string[] = Array.from({ length: 33 }, (_, index) =>
    String(index + 1).padStart(2, '0'),
  );
}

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

classes.register('com.ChatConstD', ChatConstD);
