/*
 * Fills a list and a separate row for the player from the ranking that arrives with
 * `bossRankingChanged`. The view stores no ranking of its own: each event replaces the whole
 * content, and `update` empties it. Both the list entries and the player's row get a rank entry as
 * `data`; the item class turns it into a name and an amount of damage, in a form that depends on
 * the scene type.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Struct } from '#platform/core/remote/calls';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { ItemView } from '#ui/ItemView';
import { View } from '#ui/View';
import { show } from '#ui/widgets/show';
import type { HomeBossRankListItemSkin, HomeBossRankViewSkin } from './skins';

type Rank = Struct<'RRoomRankInfo'>;

export interface HomeBossRankView extends PartsOf<typeof HomeBossRankViewSkin> {}

/** Lists the players by their damage to the boss. The player's own rank is shown below. */
export class HomeBossRankView extends View {
  static override skin = 'HomeBossRankViewSkin';
  override commands = [Events.bossRankingChanged];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override update(): void {
    // Clears the entries of an earlier fight. The list stays empty until the next event brings a
    // ranking.
    this.#show([]);
  }

  override command(...[, ranks]: Heard<this>): void {
    this.#show(ranks);
  }

  #show(ranks: readonly Rank[]): void {
    this.damageRankList.collection = [...ranks];
    // Players are compared by `rid`. If the player isn't in the ranking, `own` is undefined, which
    // empties the row and hides its place.
    const own = ranks.find(({ rid }) => rid === Player.in?.rid);
    this.myRankItem.data = own;
    show(this.ownPlace, !!own);
  }
}

export interface HomeBossRankListItem extends PartsOf<typeof HomeBossRankListItemSkin> {}

export class HomeBossRankListItem extends ItemView<Rank | undefined> {
  static override skin = 'HomeBossRankListItemSkin';

  override update(): void {
    const { data, rankAndNameTxt, damageNumTxt } = this;
    // The player's row gets undefined as `data` while the player has no rank, so the texts of the
    // previous entry must be cleared here.
    if (!data) {
      rankAndNameTxt.runs = [];
      damageNumTxt.text = '';
      return;
    }
    const { allRank, name, hurt } = data;
    rankAndNameTxt.markup = Msg.getPHE('boss_damage_rank_and_name_text', allRank, playerText(name));
    // In other scenes the damage is shown as an amount. In this one it is shown as a share of the
    // boss's maximum health.
    if (SceneManager.in.sceneType !== SceneType.MONSTER_NIAN) {
      damageNumTxt.text = CurrencyConstD.formatMoney(hurt);
      return;
    }
    const props = GameStatic.bossInfo?.target?.props;
    if (!props) return;
    // Damage of 1234 to a boss with 40000 health is 3.085, shown as 3.1%. `Number` drops a
    // trailing zero, so 5.0 becomes 5%. `|| 1` avoids a division by 0.
    const share = (100 * hurt) / (props.gv('maxHp') || 1);
    damageNumTxt.text = `${Number(share.toFixed(1))}%`;
  }
}

classes.register('HomeBossRankView', HomeBossRankView);
classes.register('HomeBossRankListItem', HomeBossRankListItem);
