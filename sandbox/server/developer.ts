import type { Row } from '#data/tables';
import { Functor } from '#platform/core/Functor';
import { countOf, give, stackAt, swap, take } from './bag';
import { answer, control, keepForAll } from './core/area';
import type { Entity } from './core/Entity';
import { openAll, setFunction } from './functions';
import { gainExp } from './levels';
import { rowOf, rowsOf } from './tables';

/** Test command. Returns false if the bag has too little room or contains too few items. */
type Command = (player: Entity<'Player'>, ...numbers: number[]) => boolean | void;

/** Whether test commands are allowed. */
export const setting = keepForAll('developer', () => ({ isOn: false }));

const MOST_PLACES = 1000;
const HIGHEST_LEVEL = 100;
const HIGHEST_VIP = 15;
/** Sub-type of items that are used as soon as the player gets them. */
const INSTANT = 53;
const PLENTY = 9999;

const COMPANY = ['upPetId', 'upPeriId', 'upStoicId', 'battleSpiritId', 'battleWarSpiritId'] as const;

const commands = new Map<string, Command>();

/** Registers a test command. `word` is the name that the client sends. */
export function command(word: string, run: Command): void {
  commands.set(word, run);
}

const within = (value: number, high: number) => Math.max(0, Math.min(high, value));

command('addItem', (player, _, id, num) => give(player, [{ id, num: within(num, 9999) }]));
command('delItem', take);
command('debug_clearBag', player => {
  for (let idx = 1; idx <= MOST_PLACES; idx++) {
    if (stackAt(player, idx)) swap(player, idx, null);
  }
});
command('changeMoney', ({ props }, kind, amount) => {
  const name = rowOf('MoneyListData', kind)?.propName as 'gold' | undefined;
  if (name) props[name] = within(props[name] + amount, 1e12);
});
command('debug_addHeroExp', (player, amount) => gainExp(player, within(amount, 1e9)));
command('debug_addLv', ({ props }, levels) => {
  props.level = Math.max(1, within(props.level + levels, HIGHEST_LEVEL));
});
command('debug_function', setFunction);
/** Selects a companion of each kind for fights, unless the player has already selected one. */
command('debug_company', ({ props }) => {
  for (const name of COMPANY) props[name] ||= 1;
});
/** Unlocks all features, and gives the highest level, money and items. */
command('debug_veteran', player => {
  openAll(player);
  const { props } = player;
  commands.get('debug_setPlayerVipLevel')?.(player, HIGHEST_VIP);
  for (const { propName } of rowsOf('MoneyListData')) props[propName as 'gold'] = 1e9;
  props.level = HIGHEST_LEVEL;
  // Returns whether an item would disturb a test, because it expires, is used immediately, or shows a reminder.
  const isInTheWay = (row: Row<'ItemData'>) => row.remindUse || row.existSeconds || row.subType === INSTANT;
  const goods = rowsOf('ItemData').filter(row => row.listType === 1 && row.type === 1 && !isInTheWay(row));
  return give(
    player,
    goods.flatMap(({ id }) => {
      const num = PLENTY - countOf(player, id);
      return num > 0 ? { id, num } : [];
    }),
  );
});

/**
 * Returns a function that runs the test command. Returns an error message if the command is invalid, or if test
 * commands are switched off.
 */
function read(player: Entity<'Player'>, word: string, text: string): (() => boolean | void) | string {
  if (!setting(player).isOn) return 'Test commands are off: switch them on at /sandbox';
  const numbers: unknown = Functor.parse(text);
  const run = commands.get(word);
  const isSound = Array.isArray(numbers) && numbers.every(Number.isSafeInteger);
  if (!run || !isSound || numbers.length < run.length - 1) {
    return `Unknown test command or wrong numbers: ${JSON.stringify(word.slice(0, 40))}`;
  }
  return () => run(player, ...numbers);
}

answer('Player', {
  clientTest(player, word, text) {
    const command = read(player, word, text);
    if (typeof command !== 'string') command();
    else if (setting(player).isOn) player.world.log(command);
    else player.world.logOnce(command);
  },
});

/** Switches test commands on with `?on=1`, and off with `?on=0`. The setting is saved. */
control('/sandbox/developer', (query, world) => {
  if (query.has('on')) setting({ world }).isOn = query.get('on') !== '0';
  return setting({ world });
});

/** Runs a test command for the character `rid`. Example: `?rid=ID&word=addItem&numbers=[0,401,5]`. */
control('/sandbox/test', (query, world) => {
  const player = world.players.find(({ character }) => character.rid === Number(query.get('rid')));
  if (!player) return { fault: 'This player has left the game' };
  const command = read(player, query.get('word') ?? '', query.get('numbers') ?? '');
  if (typeof command === 'string') return { fault: command };
  return command() === false ? { fault: 'The bag has too little room, or too few of these items' } : {};
});
