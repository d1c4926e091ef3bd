/*
 * Shows who has dealt the most damage to a boss, along with the player's own rank and damage. The
 * window reads the ranking from the boss's `WorldBossInfo` and passes it to the list, whose item
 * class fills in each row.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import type { WildBossDamageRankItemSkin, WildBossDamageRankTipsSkin } from './skins';
import { WorldBossCon } from './WorldBossCon';
import { type HurtRank, hurtText } from './WorldBossInfo';

export interface WorldBossDamageRankView extends PartsOf<typeof WildBossDamageRankTipsSkin> {}

/** Window with the damage ranking of a boss. `params` is the ID of the boss. */
export class WorldBossDamageRankView extends DialogView<number> {
  static override skin = 'WildBossDamageRankTipsSkin';
  override layerIndex = Layer.FLOAT_DIALOG;
  override autoClose = true;
  override modal = false;
  /**
   * The ranking is part of the server's boss records. `WorldBossCon` dispatches this event once it
   * has stored them.
   */
  override commands = [Events.worldBossesKnown];

  override update(): void {
    const ranks = WorldBossCon.in?.items.get(this.params ?? 0)?.getRankList() ?? [];
    this.rankList.collection = ranks;
    // Rows that pad a short ranking have no `rid`. Without the first check, such a row would match
    // while `Player.in` is undefined.
    const own = ranks.find(({ rid }) => rid && rid === Player.in?.rid);
    this.myRankTxt.text = own ? (own.allRank ?? 0) : Msg.getContent('common_rank_form_1');
    this.myHurtTxt.text = own
      ? Msg.getPHE('common_rank_hurt_text', hurtText(own.hurt))
      : Msg.getContent('common_nothing');
  }
}

type ItemParts = PartsOf<typeof WildBossDamageRankItemSkin>;
export interface WorldBossDamageRankItemView extends Pick<ItemParts, 'hurtTxt'> {}

export class WorldBossDamageRankItemView extends RankListBaseView<HurtRank> {
  static override skin = 'WildBossDamageRankItemSkin';

  override update(): void {
    if (!this.data) return;
    super.update();
    // A padding row has no `hurt`, which `hurtText` shows as zero damage.
    this.hurtTxt.text = Msg.getPHE('common_rank_hurt_text', hurtText(this.data.hurt));
    // Gives the damage the row's inherited text colour.
    this.hurtTxt.textColor = this.textColor;
  }
}

classes.register('WorldBossDamageRankView', WorldBossDamageRankView);
classes.register('WorldBossDamageRankItemView', WorldBossDamageRankItemView);
