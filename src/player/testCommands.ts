/*
 * Turns console calls on a player into `clientTest` requests to the hall, each with a command name
 * and its numbers as a JSON array. The names in `COMMANDS` get a generated method that passes its
 * numbers on, while commands with their own argument rules are written out below. They share
 * `send`, which takes the hall from the player, so `this` must be the player when a command runs.
 */
import { mainRoom } from '#ui/ownRoomAgent';
import type { Player } from './Player';

/** Commands for the developer's console. The server only accepts them if its settings allow it. */
const COMMANDS = {
  debug_delItem: 'delItem',
  debug_clearBag: 'debug_clearBag',
  debug_mail: 'debug_mail',
  debug_addAchievementExp: 'debug_addAchievementExp',
  debug_addHeroExp: 'debug_addHeroExp',
  debug_reportPlanB: 'debug_reportPlanB',
  debug_changeMoney: 'changeMoney',
  debug_addLv: 'debug_addLv',
  debug_setPlayerVipLevel: 'debug_setPlayerVipLevel',
  debug_endPersonalBoss: 'debug_endPersonalBoss',
  debug_function: 'debug_function',
  debug_enterDungeon: 'debug_enterDungeon',
  debug_openDungeons: 'debug_openDungeons',
  debug_finishTask: 'debug_finishTask',
} as const;

export interface TestCommands extends Record<keyof typeof COMMANDS, (...numbers: number[]) => void> {
  debug_addItem(id: number, num: number): void;
  /** Adds `num` of each item whose ID is between `first` and `last`. */
  debug_items(first: number, last: number, num: number): void;
  debug_enterLocalRoom(roomId: number): void;
}

const send = ({ hall }: Player, command: string, ...numbers: number[]) =>
  hall.clientTest(command, JSON.stringify(numbers));

export const testCommands: TestCommands & ThisType<Player> = {
  ...(Object.fromEntries(
    Object.entries(COMMANDS).map(([name, command]) => [
      name,
      function (this: Player, ...numbers: number[]): void {
        // A call without numbers sends `[0]` instead of an empty array.
        send(this, command, ...(numbers.length ? numbers : [0]));
      },
    ]),
  ) as Record<keyof typeof COMMANDS, (...numbers: number[]) => void>),

  debug_addItem(id, num) {
    // This command always starts with a 3.
    send(this, 'addItem', 3, id, num);
  },

  debug_items(first, last, num) {
    // Both ends count: `debug_items(5, 7, 2)` sends three requests. Nothing is sent if `first` is
    // greater than `last`.
    for (let id = first; id <= last; id++) this.debug_addItem(id, num);
  },

  debug_enterLocalRoom(roomId) {
    if (mainRoom()) send(this, 'debug_enterLocalRoom', roomId);
  },
};
