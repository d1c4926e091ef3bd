import { Data } from '#data/Data';
import { Player } from '#player/Player';

/** Item types for promotions, rebirths, god equipment and jewellery. */
const PUT_ON_BELOW = [13, 6, 5, 61];
/** Number of pieces for each kind: two sets, because each piece takes a place in the bag. */
const PIECES = 16;
const EQUIPMENT_PAGE = 2;

/** Gives the player levels, money, items and all functions, using test commands. */
export function askForRiches(hall: Pick<Player['hall'], 'clientTest'> = Player.in!.hall): void {
  const command = (word: string, ...numbers: number[]) => hall.clientTest(word, JSON.stringify(numbers));
  command('debug_setPlayerVipLevel', 12);
  for (const { id } of Data.getData('MoneyListData')) command('changeMoney', id, 1e9);
  for (const { id } of Data.getData('OpenFunctionData')) command('debug_function', id, 1);
  // Leaves out kinds that are equipped below.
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
  // Must be last: tests wait for this level.
  command('debug_addLv', 89);
}
