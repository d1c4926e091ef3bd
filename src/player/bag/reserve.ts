import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

const GOODS = 1;
const EQUIPMENT = 2;
const TALISMAN = 7;

/** Grids of a page that are kept free: with no more than these, it counts as full. */
export const reserveOf = (page: number): number => Data.getSystemParam('BAG_NUM_LIMIT_WARNING')?.[page] ?? 0;

/** Talismans lie among the equipment, and have a page of their own where they are broken up. */
function whereToResolve(): [view: string, params?: number] {
  const bag = use('BagItems');
  const isForTalismans = !bag?.getUselessEquips().length && !!bag?.getItemsBySubType(TALISMAN).length;
  return isForTalismans ? ['TalismanMainView', 3] : ['ResolveView'];
}

/** Says that a page is full, and leads to where room is made, if the bag is still there by then. */
export function warnOfFull(page: number, isThere: () => boolean): void {
  const title = Msg.getContent('common_alert_title_tishi');
  const opens = (where: () => [view: string, params?: number]) => () => {
    const [view, params] = where();
    if (isThere()) use('UI')?.openUI(view, params);
  };
  if (page === EQUIPMENT) {
    const text = Msg.getPHE('bag_equip_capability_unenough', reserveOf(page));
    use('Prompt')?.alert(
      text,
      title,
      Msg.getContent('bag_go_resolve'),
      opens(whereToResolve),
      undefined,
      true,
    );
  } else if (page === GOODS) {
    const text = Msg.getPHE('bag_item_capability_unenough', reserveOf(page));
    use('Prompt')?.confirm(
      text,
      title,
      Msg.getContent('bag_open_item_bag'),
      opens(() => ['BagView', 1]),
    );
  }
}
