import { table } from '../table';

/** The rooms of bosses whom many fight at once. */
export const rooms = table('RoomData', [
  { id: 100, roomName: 'WorldRoom', isShowBattleName: true },
  { id: 114, roomName: 'BossBefailRoom', isShowBattleName: true },
]);
