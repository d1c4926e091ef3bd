/*
 * Changes the player's `overLord` state before the windows open. Neither window gets a parameter.
 */
import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Openings } from '../index';

export const openings: Openings = {
  OverLordView() {
    // Counts in seconds and lies half an hour after the server's time.
    use('Player')!.overLord!.endTime = DateUtils.serverNow / 1000 + 1800;
  },
  OverLordRecordView() {
    const seats = use('Player')!.overLord!;
    const [player, oplayer] = [
      { rid: 1, name: '慕容长风', rank: 3 },
      { rid: 2, name: '上官惊鸿', rank: 1 },
    ];
    // Lists the same pair twice, once as a win and once as a loss.
    seats.onOverlordInfos(
      [],
      [
        { player, oplayer, time: 2, isWin: true },
        { player, oplayer, time: 1, isWin: false },
      ],
    );
  },
};
