import { calls } from '#platform/core/remote/calls';

export const towerRoom = calls('TowerRoom', {
  base: 'LRoom',
  props: { towerId: 'int' },
  client: { onPass: 'items: ItemInfo[], exp: int48' },
});

declare module '#platform/core/remote/calls' {
  interface CallLists {
    towerRoom: typeof towerRoom;
  }
}
