/*
 * Lists the winners of a finished ranking and tells the player their own place. The window
 * receives the rows as JSON text in its parameters, finds the player by name, and then builds one
 * entry for each of the first 20 places. Both the entries and the player's own place take their
 * colour from the same rule.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { rowsIn } from '../activityTypes';
import { TOP_PLACES } from './rankPlaces';
import type { RankActivityResultItemSkin, RankActivityResultTipsSkin } from './skins';

const PLACES = 20;
const TOP = 0xf95555;
const PLACED = 0xfb9d59;
const WITHOUT = 0x31d935;

const colorOf = (rank: number): number => (rank <= TOP_PLACES ? TOP : PLACED);

interface Result {
  readonly rank: number;
  readonly name: string;
}

export interface RankActivityResultItemView extends PartsOf<typeof RankActivityResultItemSkin> {}

export class RankActivityResultItemView extends ItemView<Result> {
  static override skin = 'RankActivityResultItemSkin';

  override update(): void {
    if (!this.data) return;
    const { rank, name } = this.data;
    this.labelDisplay.text = `${Msg.getPHE('common_rank_form_0', rank)}: ${name || Msg.getContent('common_nothing')}`;
    this.labelDisplay.textColor = colorOf(rank);
  }
}

export interface RankActivityResultTipView extends PartsOf<typeof RankActivityResultTipsSkin> {}

/** Window with the winners of a ranking that has ended. */
export class RankActivityResultTipView extends DialogView<{ actName?: string; showList?: string }> {
  static override skin = 'RankActivityResultTipsSkin';
  override centerOffsetV = 0;
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  override update(): void {
    const { actName = '', showList } = this.params ?? {};
    const rows = rowsIn(StringUtils.parseJson(showList ?? ''));
    // An empty name never counts as a match. 0 means that the player isn't in the list, and the
    // window then shows the text and colour for no place.
    const own = Number(rows.find(({ name }) => name && name === Player.in?.name)?.rank) || 0;
    this.nameTxt.text = actName;
    this.rankTxt.text = own >= 1 ? Msg.getPHE('common_rank_form_0', own) : Msg.getPHE('common_rank_form_1');
    this.rankTxt.textColor = own >= 1 ? colorOf(own) : WITHOUT;
    // The number of entries doesn't depend on the data: with winners for ranks 1 to 3, entries 4
    // to 20 get an empty name, and their rows show `common_nothing`. If a rank occurs twice, the
    // last row counts.
    this.itemList.collection = Array.from({ length: PLACES }, (_, index): Result => {
      const rank = index + 1;
      return { rank, name: String(rows.findLast(row => row.rank === rank)?.name ?? '') };
    });
  }
}

classes.register('RankActivityResultItemView', RankActivityResultItemView);
classes.register('RankActivityResultTipView', RankActivityResultTipView);
