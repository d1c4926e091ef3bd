import { CurrencyConstD } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { List } from '#platform/kit/List';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { SparseItems } from '../itemsOf';
import { type RankPlace, showHolder, TOP_PLACES, withPool } from './rankPlaces';
import type { RankActivityItemSkin } from './skins';

export interface RankActivityItemView extends PartsOf<typeof RankActivityItemSkin> {}

/** Row for a place below the first. Shows the player on this place and the reward. */
export class RankActivityItemView extends ItemView<RankPlace | undefined> {
  /** Additional rewards. No skin in this project has this list, but it is kept for extensions. */
  declare readonly extraItemList: List | undefined;

  protected override defaultSkin() {
    return findSkin('RankActivityItemSkin');
  }

  protected override initUI(): void {
    show(this.extraItemList, false);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.playerIcon, 'tap', () => {
      if (this.data?.rid) Player.in?.getAnotherPlayerInfo(this.data.rid);
    });
  }

  override update(): void {
    const { data: place, rankImg } = this;
    if (!place) return;
    const { rank, config: tier } = place;
    this.currentState = rank <= TOP_PLACES ? 'topThree' : 'other';
    this.rankNumTxt.text = Msg.getPHE('common_rank_form_0', rank);
    if (rank <= TOP_PLACES) {
      this.headImg.currentState = String(rank);
      // Shows the medal for the whole tier, for example for the places "2-3". If the skin has no such medal, shows the
      // medal for this place.
      rankImg.currentState = tier && rankImg.hasState(tier.rankNumStr) ? tier.rankNumStr : String(rank);
    }
    showHolder(this, place, tier?.typeDesc, this.formatValue);
    this.itemList.collection = this.rewardsOf(place);
    if (this.extraItemList) this.extraItemList.collection = tier?.get_extraItems() ?? [];
  }

  protected formatValue(value: number): string {
    return String(value);
  }

  protected rewardsOf({ config }: RankPlace): SparseItems {
    return config?.get_items() ?? [];
  }
}

/** Row for a place in an operator's ranking. */
export class DynamicRankItem extends RankActivityItemView {
  protected override formatValue(value: number): string {
    return CurrencyConstD.formatMoney(value);
  }

  protected override rewardsOf(place: RankPlace): SparseItems {
    return withPool(super.rewardsOf(place), place.config?.pointPropName, place.rank);
  }
}

classes.register('DynamicRankItem', DynamicRankItem);
classes.register('RankActivityItemView', RankActivityItemView);
