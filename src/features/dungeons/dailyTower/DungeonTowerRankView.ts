/*
 * Requests the tower ranking when the window is built, and fills the list once `rankingKnown`
 * arrives. The player's own place comes from the ranked rows, but the own floor comes from
 * `Player`, so it is known even for a player outside the ranking.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { DialogView } from '#ui/DialogView';
import type { TowerRank } from './DungeonTowerRankItem';
import { fullText } from './floors';
import type { DungeonTowerRankSkin } from './skins';

const RANKING = 'tower';

export interface DungeonTowerRankView extends PartsOf<typeof DungeonTowerRankSkin> {}

/** Window that ranks players by their highest passed floor. */
export class DungeonTowerRankView extends DialogView {
  static override skin = 'DungeonTowerRankSkin';
  override commands = [Events.rankingKnown];

  protected override addUI(): void {
    super.addUI();
    Ranking.in?.getRankList(RANKING, Player.in?.union ?? 0);
    this.rankList.scrollV = 0;
  }

  override command(...[, { type }]: Heard<this>): void {
    if (type === RANKING) {
      const rows = (Ranking.in?.getRankInfoByType(RANKING) ?? []) as readonly TowerRank[];
      this.rankList.collection = [...rows];
      const own = rows.find(({ rid }) => rid === Player.in?.rid);
      // Without an own row, the text of the skin stays.
      if (own) this.myRank.text = own.rank;
    }
    // Runs for an answer about any ranking. If no floor was passed, there is no row, and
    // `fullText` shows layer 0 and floor 0.
    this.myFloor.text = fullText(Data.getItem('TowerData', Player.in?.maxTowerId ?? 0));
  }
}

classes.register('DungeonTowerRankView', DungeonTowerRankView);
