import { Msg } from '#framework/messages/Msg';

/** Numbers of the masks in the marriage dungeon. */
export const OPTIONS: readonly number[] = [1, 2, 3, 4, 5, 6];

/** Returns the name of a mask. */
export const nameOf = (option: number): string =>
  Msg.getContent('fate_monkey_data').split(',')[option - 1] ?? '';
