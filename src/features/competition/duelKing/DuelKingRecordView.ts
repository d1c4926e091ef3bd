/*
 * Lists the stored duels and tells each one from the player's point of view. The window sorts the
 * logs of `DuelKingCon` and redraws when they change. Each row finds out whether the player was
 * the challenger, and `storyOf` turns that and the result into a text and a win or a loss.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { DuelKingCon, type KingLog } from './DuelKingCon';
import type { DuelKingRecordListItemSkin, DuelKingRecordViewSkin } from './skins';

const CHALLENGED = '1';
const CHALLENGER = '2';
const WIN = '1';
const LOSS = '2';

export interface DuelKingRecordView extends PartsOf<typeof DuelKingRecordViewSkin> {}

/** Window that lists the player's duels, the latest first. */
export class DuelKingRecordView extends DialogView {
  static override skin = 'DuelKingRecordViewSkin';
  override commands = ['kingLogsKnown'] as const;

  override update(): void {
    const logs = DuelKingCon.in?.logs ?? [];
    // Sorts a copy, because `onAddKingLog` appends to `logs` and the entries are numbered by their
    // position there. Logs without a time come last.
    this.recordList.collection = logs.toSorted((a, b) => (b.time ?? 0) - (a.time ?? 0));
  }
}

/**
 * Returns whether the player has won a duel, and a text about the duel. `isChallenger` is true if the player
 * was the challenger.
 */
export function storyOf(log: KingLog, isChallenger: boolean): { isWon: boolean; text: string } {
  const { rank = 0, orank = 0, result } = log;
  const hasWon = result === 1;
  // `result` is from the challenger's side. If the challenger loses, both values are false for the
  // other player, who has therefore won.
  const isWon = hasWon === isChallenger;
  const ladder = DuelKingCon.in;
  // If the challenger loses or was already ranked higher, no ranks change.
  if (!hasWon || rank <= orank)
    return { isWon, text: Msg.getPHE(isWon ? 'duel_king_desc_wined' : 'duel_king_desc_fail') };
  // The two players swap ranks. If rank 20 beats rank 5, the challenger reads about rank 5 and the
  // other player about rank 20.
  const place = isChallenger ? orank : rank;
  const standing = Msg.getPHE(
    'duel_king_rank_show',
    ladder?.getGuardName(place) ?? '',
    ladder?.getRelaRank(place) ?? place,
  );
  return { isWon, text: Msg.getPHE(isWon ? 'duel_king_desc_win' : 'duel_king_desc_faild', standing) };
}

export interface DuelKingRecordListItem extends PartsOf<typeof DuelKingRecordListItemSkin> {}

export class DuelKingRecordListItem extends ItemView<KingLog> {
  static override skin = 'DuelKingRecordListItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { rid, name = '', oname = '', number = 0, time = 0 } = data;
    const isChallenger = rid === Player.in?.rid;
    const { isWon, text } = storyOf(data, isChallenger);
    this.currentState = isChallenger ? CHALLENGER : CHALLENGED;
    this.resultImg.currentState = isWon ? WIN : LOSS;
    // Shows the other player: `name` belongs to the challenger and `oname` to the one challenged.
    this.nameTxt.text = isChallenger ? oname : name;
    this.descTxt.markup = text;
    // Rows with even numbers are paler. The number comes from the order in `logs`, not from the
    // sorted list.
    this.ground.alpha = number % 2 ? 1 : 0.6;
    // Converts seconds to milliseconds.
    this.timeTxt.text = DateUtils.formatDigit(DateUtils.getRelativeDate(time * 1000));
  }
}

classes.register('DuelKingRecordView', DuelKingRecordView);
classes.register('DuelKingRecordListItem', DuelKingRecordListItem);
