import { calls } from '#platform/core/remote/calls';

export const yinYangCalls = calls('Player', {
  structs: { YinYangLevel: { id: 'int', lv: 'int' } },
  hall: { upYinYangLv: 'id: int, autoBuy: int' },
  client: {
    onLoadYinYangInfo: 'levels: YinYangLevel[]',
    /** If `ret` is 0, the item `id` has gained one level. */
    onUpYinYangLv: 'ret: int, id: int, autoBuy: int',
  },
});
