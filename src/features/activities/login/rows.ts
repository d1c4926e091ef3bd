import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { StringUtils } from '#platform/core/StringUtils';
import { recordRows, type Show } from '#ui/recordRows';

const AMOUNT = '#EE532F';

/** Returns a text with the numbers and names of items, such as "3侠客令、1灵石". */
export function itemList(
  entries: readonly { idx: number; id: number; num: number; extra?: string }[] = [],
): string {
  return entries
    .flatMap(({ idx, id, num, extra }) => Item.getItemObject(idx, id, num, extra) ?? [])
    .map(item => Msg.getPHE('common_change_color', AMOUNT, item.num) + item.name)
    .join('、');
}

export const loginLine: Show = (part, record) => {
  part.runs = StringUtils.textToRichText(
    record ? Msg.getPHE('double_eleven_log', playerText(record.name), itemList(record.items)) : '',
  );
};

recordRows({
  DynamicLoginLogItem: { look: 'LogRowSkin', parts: { labelDisplay: loginLine } },
});
