import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { fullText } from './floors';
import type { DungeonTowerRankItemSkin } from './skins';

export interface TowerRank {
  readonly rank: number;
  readonly name: string;
  readonly rid?: number;
  readonly maxTowerId?: number;
}

type Parts = PartsOf<typeof DungeonTowerRankItemSkin>;
/** `bgCom` is optional, because the rows on the tower page have no background. */
export interface DungeonTowerRankItem
  extends Pick<Parts, 'nameLab' | 'floor'>,
    Partial<Pick<Parts, 'bgCom'>> {}

/** Row of a player in the ranking by the highest passed floor. */
export class DungeonTowerRankItem extends RankListBaseView<TowerRank> {
  override changeState = false;

  /** Returns the skin of the row for lists that don't set a skin. */
  protected override defaultSkin() {
    return findSkin('DungeonTowerRankItemSkin');
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    super.update();
    const { rank, name, maxTowerId = 0 } = data;
    this.floor.textColor = this.nameLab.textColor = this.textColor;
    if (this.bgCom) this.bgCom.skinName = rank % 2 ? 'Bg_common_skin10' : 'Bg_common_skin11';
    this.nameLab.text = name;
    const floor = Data.getItem('TowerData', maxTowerId);
    this.floor.text = floor ? fullText(floor) : '';
  }
}

classes.register('DungeonTowerRankItem', DungeonTowerRankItem);
