import { expect, test } from 'vitest';
import { rowOf, rowsOf } from '../../server/tables';
import { effects } from '../goods';
import { finds } from '../stages';

/** What a group may bring, also out of its boxes. */
function goodsIn(groupId: number | undefined): number[] {
  return (rowOf('DropGroupData', groupId)?.data ?? []).flatMap(({ item, drop }) => {
    if (drop) return goodsIn(drop.id);
    const { useEffect, misc = [] } = rowOf('ItemData', item?.id) ?? {};
    return item ? [item.id, ...(useEffect === effects.drops ? misc.flatMap(goodsIn) : [])] : [];
  });
}

const [MAIN_STAGE, PERSONAL_BOSSES, MATERIAL_DUNGEONS] = [2, 3, 8];
const places: Readonly<Record<number, readonly number[]>> = {
  [MAIN_STAGE]: [
    ...finds.map(({ id }) => id),
    ...rowsOf('CopyData').flatMap(({ dropId }) => goodsIn(dropId)),
  ],
  [PERSONAL_BOSSES]: rowsOf('PersonalBossData').flatMap(({ dropId }) => goodsIn(dropId)),
  [MATERIAL_DUNGEONS]: rowsOf('MaterialData').flatMap(({ datas }) =>
    datas.flatMap(({ dropId }) => goodsIn(dropId)),
  ),
};

test('who looks for an item finds it where he is sent', () => {
  const wrong = rowsOf('ItemData').flatMap(({ id, name, gainSource = [] }) =>
    gainSource.flatMap(source => (places[source]?.includes(id) === false ? `${name}: ${source}` : [])),
  );
  expect(wrong).toEqual([]);
});
