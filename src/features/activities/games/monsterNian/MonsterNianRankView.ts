/*
 * Shows the ranking by points together with the prizes for each place. On opening, the window
 * requests the ranking; `update` then reads it from the activity's current record, not from the
 * event, and joins it with the configured reward ranges. The result is one `Place` per rank, which
 * the row class displays, including places nobody holds yet.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { showMedal } from '#ui/widgets/places';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../../TimeLimitSubData';
import type { MonsterNianData } from './MonsterNianData';
import type { MonsterNianRankItemSkin, MonsterNianRankStackViewSkin } from './skins';

const SCORE_COLOR = '#C00C0C';

interface Place {
  readonly rank: number;
  /** Player on this place in the ranking; undefined if the place is free. */
  readonly rankInfo: Struct<'LinkBossRank'> | undefined;
  readonly items: readonly ItemLike[];
}

export interface MonsterNianRankView extends PartsOf<typeof MonsterNianRankStackViewSkin> {}

/** Ranking by the points of the whole activity, with the reward for each place. */
export class MonsterNianRankView extends PanelView<TimeLimitSubData<MonsterNianData>> {
  static override skin = 'MonsterNianRankStackViewSkin';
  override commands = [Events.linkBossRanked];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getBtn, 'tap', () => {
      UI.in.openUI('MonsterNianView');
      this.close();
    });
    this.ruelTxt.markup = Msg.getPHE('time_limit_monster_nian_rank_rule');
    if (this.params) DynamicActivityCon.in?.reqLinkBossScoreRank(this.params.mainActivityId);
  }

  override update(): void {
    const id = this.params?.mainActivityId ?? 0;
    const record: MonsterNianData | undefined = DynamicActivityCon.in?.recordOf(id);
    // The ranking is undefined until `setScoreRank` has stored an answer. Until then the window
    // keeps its initial content.
    if (!record?.scoreRankInfo) return;
    const { rankList, myRank } = record.scoreRankInfo;
    const rows = Data.getItem('RankAwardData', record.integralRewardId)?.datas ?? [];
    // Turns each range of ranks into single rows. A range from 4 to 10 gives 10 - 4 + 1 = 7 rows
    // with the ranks 4 to 10, which all share one `items` array. A range whose end lies before its
    // start gives no rows.
    this.rankList.collection = rows.flatMap(({ minNum, maxNum, award }) => {
      const items = DropGroupUtils.getAllDropItems(award);
      return Array.from({ length: Math.max(0, maxNum - minNum + 1) }, (_, index): Place => {
        const rank = minNum + index;
        // Players are matched by `allRank`, not by their position in the list, so gaps in the
        // ranking leave the right places free.
        return { rank, rankInfo: rankList.find(({ allRank }) => allRank === rank), items };
      });
    });
    const own = myRank?.allRank;
    // A missing rank and rank 0 both count as unranked and get the fallback text.
    this.myRankTxt.text =
      Msg.getContent('my_rank') +
      (own ? Msg.getPHE('common_rank_form_0', own) : Msg.getContent('common_rank_form_1'));
    this.myScoreTxt.text = Msg.getPHE('link_boss_score', myRank?.score ?? 0);
  }
}

export interface MonsterNianRankItemView extends PartsOf<typeof MonsterNianRankItemSkin> {}

/** A place in the ranking. */
export class MonsterNianRankItemView extends ItemView<Place> {
  static override skin = 'MonsterNianRankItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.playerIcon, 'tap', () => {
      // A free place has no `rid`, so a tap on its icon does nothing.
      const rid = this.data?.rankInfo?.rid;
      if (rid) Player.in?.getAnotherPlayerInfo(rid);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { rank, rankInfo, items } = this.data;
    // `showMedal` also reports whether it has shown a medal for this rank; the number is written
    // only if it hasn't.
    this.rankNumTxt.text = showMedal(this.rankImg, rank) ? '' : Msg.getPHE('common_rank_form_0', rank);
    this.playerIcon.data = rankInfo?.icon;
    // A free place and a player with an empty name both get the fallback text, and a missing score
    // counts as 0.
    const name = playerText(rankInfo?.name) || Msg.getContent('common_rank_form_1');
    const score = Msg.getPHE('link_boss_score', rankInfo?.score ?? 0);
    this.labelDisplay.markup = `${name}<br/>${colored(SCORE_COLOR, score)}`;
    this.itemList.collection = items;
  }
}

classes.register('MonsterNianRankView', MonsterNianRankView);
classes.register('MonsterNianRankItemView', MonsterNianRankItemView);
