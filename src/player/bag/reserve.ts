import { Data } from '#data/Data';
import { BagTab, EquipKind } from '#data/itemKinds';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { UI } from '#ui/UI';

/** Number of free slots at which a page of the bag counts as full. */
export const reserveOf = (page: number): number => Data.getSystemParam('BAG_NUM_LIMIT_WARNING')?.[page] ?? 0;

type Opening = [view: string, tab?: number];

/** Windows that dismantle or compose equipment which `ResolveView` doesn't accept. */
const OPENINGS: readonly (readonly [subType: number, ...opening: Opening])[] = [
  [EquipKind.GOD, 'GodArmsResolveWindow'],
  [EquipKind.TALISMAN, 'TalismanMainView', 3],
  [EquipKind.RED, 'DiamondMainView', 2],
  [EquipKind.SPIRIT, 'WantedOrderMainView', 2],
  [EquipKind.JEWELLERY, 'DiamondMainView', 4],
  [EquipKind.SOUL_SEAL, 'WarSpiritMainView', 2],
];

/**
 * Returns the window in which the player can free space: `ResolveView` if the bag contains useless equipment,
 * otherwise the window for the most frequent sub-type in the bag.
 */
function windowToFreeSpace(): Opening {
  const bag = use('BagItems');
  let chosen: Opening = ['ResolveView'];
  if (!bag || bag.getUselessEquips().length) return chosen;
  let highest = 0;
  for (const [subType, ...opening] of OPENINGS) {
    const count = bag.getItemsBySubType(subType).length;
    if (count <= highest) continue;
    highest = count;
    chosen = opening;
  }
  return chosen;
}

/**
 * Warns that a page of the bag is full, then opens a window in which the player can free space. For goods,
 * the window only opens if the player agrees. `isThere` returns whether the bag still exists.
 */
export function warnOfFull(page: number, isThere: () => boolean): void {
  const title = Msg.getContent('common_alert_title_tishi');
  const open = (view: string, params?: number) => {
    if (isThere()) UI.in.openUI(view, params);
  };
  if (page === BagTab.EQUIPMENT) {
    const text = Msg.getPHE('bag_equip_capability_unenough', reserveOf(page));
    const label = Msg.getContent('bag_go_resolve');
    Prompt.alert(text, title, label, () => open(...windowToFreeSpace()), undefined, true);
  } else if (page === BagTab.GOODS) {
    const text = Msg.getPHE('bag_item_capability_unenough', reserveOf(page));
    Prompt.confirm(text, title, Msg.getContent('bag_open_item_bag'), () => open('BagView', 1));
  }
}
