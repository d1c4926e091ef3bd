import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import type { Label } from '#platform/kit/Label';
import { colored } from '#ui/common/texts';
import { recordRow, type Show } from '#ui/recordRow';
import type { LogRowSkin } from '#ui/skins';

const AMOUNT = '#EE532F';

/** Returns a text with the numbers and names of items, such as "3侠客令、1灵石". */
export function itemList(
  entries: readonly { idx: number; id: number; num: number; extra?: string }[] = [],
): string {
  return entries
    .flatMap(({ idx, id, num, extra }) => Item.getItemObject(idx, id, num, extra) ?? [])
    .map(item => colored(AMOUNT, item.num) + item.name)
    .join('、');
}

/** Name of a player, and the items that this player has received for a login. */
export interface LoginLog {
  readonly name: string;
  readonly items: Parameters<typeof itemList>[0];
}

export const loginLine: Show<Label, LoginLog> = (part, record) => {
  part.markup = record
    ? Msg.getPHE('double_eleven_log', playerText(record.name), itemList(record.items))
    : '';
};

recordRow<typeof LogRowSkin, LoginLog>('DynamicLoginLogItem', {
  defaultSkin: 'LogRowSkin',
  parts: { labelDisplay: loginLine },
});
