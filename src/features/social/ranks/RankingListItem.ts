/*
 * Fills one row from a ranking entry: place, name, value and VIP level. Rows can get a new entry
 * at any time, so `update` sets each of these parts again or hides it.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { RankEntry } from '#player/ranks/Ranking';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { show } from '#ui/widgets/show';
import type { RankingListItemSkin } from './skins';

const COMMON_VALUE = 0x0c690e;
const BADGES = 3;

export interface RankingListItem extends PartsOf<typeof RankingListItemSkin> {}

/** Row of a player in a ranking. A tap opens the window about this player. */
export class RankingListItem extends RankListBaseView<RankEntry> {
  static override skin = 'RankingListItemSkin';
  /**
   * `declare` creates no field. It only gives the type from the skin, and a real field could
   * overwrite the part with undefined.
   */
  declare readonly rankTxt: PartsOf<typeof RankingListItemSkin>['rankTxt'];
  declare readonly nameTxt: PartsOf<typeof RankingListItemSkin>['nameTxt'];
  declare readonly firstBg: PartsOf<typeof RankingListItemSkin>['firstBg'];

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => {
      if (this.data?.name) Player.in?.getAnotherPlayerInfo(this.data.name);
    });
  }

  override update(): void {
    if (!this.data) return;
    super.update();
    const { rank, name = '', desc = '', vipLevel = 0 } = this.data;
    this.nameTxt.text = name;
    this.placeImg.visible = rank <= BADGES;
    // Places 1 to 3 have a picture, such as word_rank_3. From place 4 on the old picture stays
    // loaded but invisible.
    if (rank <= BADGES) this.placeImg.source = `word_rank_${rank}`;
    this.valueTxt.text = desc;
    // The first three places use `textColor` of the base class, so this comes after
    // `super.update()`.
    this.valueTxt.textColor = rank > BADGES ? COMMON_VALUE : this.textColor;
    show(this.vipGroup, vipLevel > 0);
    this.vipItem.data = vipLevel;
  }
}

classes.register('RankingListItem', RankingListItem);
