import { calls } from '#platform/core/remote/calls';

export const yinYangCalls = calls('Player', {
  structs: {
    /** `id` is the row of YinYangData. `lv` starts at 0. */
    YinYangLevel: { id: 'int', lv: 'int' },
  },
  hall: {
    /** Raises the level of the row `id` by one, for the `cost` of the current level. */
    upYinYangLv: 'id: int, autoBuy: int',
  },
  client: {
    onLoadYinYangInfo: 'levels: YinYangLevel[]',
    /** If `ret` is 0, the item `id` has gained one level. */
    onUpYinYangLv: 'ret: int, id: int, autoBuy: int',
  },
});
