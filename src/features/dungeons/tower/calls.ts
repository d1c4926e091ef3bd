/*
 * Declares the tower room's properties and the server call that reports a victory.
 */
import { calls } from '#platform/core/remote/calls';

export const towerRoom = calls('TowerRoom', {
  base: 'LRoom',
  props: { towerId: 'int' },
  client: { onPass: 'items: ItemInfo[], exp: int48' },
});
