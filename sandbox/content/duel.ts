/*
 * Registers the room row for scene 118, with battle names shown.
 */
import { table } from './table';

export const rooms = table('RoomData', [{ id: 118, roomName: 'FRoom', hpType: 1, isShowBattleName: true }]);
