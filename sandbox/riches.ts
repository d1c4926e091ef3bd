import { Data } from '#data/Data';
import { Player } from '#player/Player';

/** Equipment of promotions, of former lives and of gods, and jewellery. */
const PUT_ON_BELOW = [13, 6, 5, 61];
/** Pieces take a place each, so there are two sets of each kind. */
const PIECES = 16;
const EQUIPMENT_PAGE = 2;

/** Asks the server for levels, money, items and every function, by the developer's commands. */
export function askForRiches(hall: Pick<Player['hall'], 'clientTest'> = Player.in!.hall): void {
  const command = (word: string, ...numbers: number[]) => hall.clientTest(word, JSON.stringify(numbers));
  command('debug_setPlayerVipLevel', 12);
  for (const { id } of Data.getData('MoneyListData')) command('changeMoney', id, 1e9);
  for (const { id } of Data.getData('OpenFunctionData')) command('debug_function', id, 1);
  // Some kinds are put on below.
  const kinds = new Map<number, number>();
  const goods = Data.getData('ItemData').filter(({ subType, listType, level }) => {
    if (listType !== EQUIPMENT_PAGE) return true;
    const count = 1 + (kinds.get(subType) ?? 0);
    kinds.set(subType, count);
    return !PUT_ON_BELOW.includes(subType) && !level && count <= PIECES;
  });
  for (const { id, type } of goods.slice(0, 300)) command('addItem', 0, id, type === 1 ? 5 : 1);
  command('debug_companions');
  command('debug_promotions');
  command('debug_guild');
  command('debug_marriage');
  command('debug_mentors');
  command('debug_advancement');
  command('debug_orders');
  // Last, so that who has this level has all the rest.
  command('debug_addLv', 89);
}
