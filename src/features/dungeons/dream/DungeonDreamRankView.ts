/*
 * Asks for the star ranking when the window opens and fills the window when `rankingKnown` reports
 * that ranking. The request returns nothing here; `command` fetches the entries from `Ranking`
 * afterwards. `DungeonDreamRankItem` adds the star count to a ranking row, using the same
 * `starsOf` text as the player's own line.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import type { DungeonDreamRankItemSkin, DungeonDreamRankViewSkin } from './skins';

const RANKING = 'fairylandTotalStarNum';

interface DreamRank {
  readonly rank: number;
  readonly name: string;
  readonly rid?: number;
  readonly fairylandTotalStarNum?: number;
}

/**
 * A missing entry counts as 0 stars, so the own line also has a text when the player is not
 * ranked.
 */
const starsOf = (entry: DreamRank | undefined): string =>
  Msg.getPHE('common_star_desc_1', entry?.fairylandTotalStarNum ?? 0);

export interface DungeonDreamRankView extends PartsOf<typeof DungeonDreamRankViewSkin> {}

/** Window that ranks players by their total number of stars. */
export class DungeonDreamRankView extends DialogView {
  static override skin = 'DungeonDreamRankViewSkin';
  override commands = [Events.rankingKnown];

  protected override onOpen(): void {
    Ranking.in?.getRankList(RANKING, Player.in?.union ?? 0);
  }

  override command(...[, { type }]: Heard<this>): void {
    // The event carries the type of a ranking, so any other type must be skipped before the list
    // is touched.
    if (type !== RANKING) return;
    const entries = (Ranking.in?.getRankInfoByType(RANKING) ?? []) as readonly DreamRank[];
    // Passes a copy, so the list does not hold the array that `Ranking` returned.
    this.rankList.collection = [...entries];
    const own = entries.find(({ rid }) => rid === Player.in?.rid);
    this.myRankTxt.text = own ? own.rank : Msg.getPHE('common_rank_form_1');
    this.myStarTxt.text = starsOf(own);
  }
}

type ItemParts = PartsOf<typeof DungeonDreamRankItemSkin>;
export interface DungeonDreamRankItem extends Pick<ItemParts, 'starTxt'> {}

export class DungeonDreamRankItem extends RankListBaseView<DreamRank> {
  static override skin = 'DungeonDreamRankItemSkin';

  override update(): void {
    if (!this.data) return;
    super.update();
    this.starTxt.text = starsOf(this.data);
    // Gives the stars the text colour that the base class holds for the row.
    this.starTxt.textColor = this.textColor;
  }
}

classes.register('DungeonDreamRankView', DungeonDreamRankView);
classes.register('DungeonDreamRankItem', DungeonDreamRankItem);
