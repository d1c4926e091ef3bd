import { Data } from '#data/Data';
import { Player } from '#player/Player';

/**
 * Types of equipment for promotions, rebirths, god equipment and jewellery. The last test commands of `askForRiches`
 * equip the player with such pieces, so they aren't added to the bag.
 */
const PUT_ON_BELOW = [13, 6, 5, 61];
/**
 * Maximum number of pieces of each type. This is enough for two sets. More would fill the bag, because each piece takes
 * a place in it.
 */
const PIECES = 16;
const EQUIPMENT_PAGE = 2;

/** Uses test commands of the server to give the player levels, money and items, and to unlock all features. */
export function askForRiches(hall: Pick<Player['hall'], 'clientTest'> = Player.in!.hall): void {
  const command = (word: string, ...numbers: number[]) => hall.clientTest(word, JSON.stringify(numbers));
  command('debug_setPlayerVipLevel', 12);
  for (const { id } of Data.getData('MoneyListData')) command('changeMoney', id, 1e9);
  for (const { id } of Data.getData('OpenFunctionData')) command('debug_function', id, 1);
  // Leaves out the types in `PUT_ON_BELOW`, because later commands equip the player with them.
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
  // This command must come last, because tests wait until the player has reached this level.
  command('debug_addLv', 89);
}
