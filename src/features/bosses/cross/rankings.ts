/*
 * Fills the windows for guild rankings and rewards, and the rows in their lists. The ranking
 * window requests the ranking that `params` selects when it's built, and `update` later reads the
 * matching lists from `CrossBossCon`. Rows share a base class that sets the skin's state once and
 * then fills in rank and rewards for each entry, while subclasses supply the state, texts and
 * items. Skins name the row classes as strings, so the registrations at the end must keep these
 * names.
 */
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { show } from '#ui/widgets/show';
import type { CrossBossRewardInfo, RewardDetail } from './CrossBossActivityInfo';
import { CrossBossCon, type CrossBossPartyRankInfo } from './CrossBossCon';
import type {
  CrossServerBossHurtRankSkin,
  CrossServerBossRewardViewSkin,
  CrossServerRewardItemSkin,
} from './skins';

/** Rankings that `CrossServerBossHurtRank` can show. */
export const Ranking = { CURRENT: 1, PREVIOUS: 2 } as const;

export interface CrossServerBossHurtRank extends PartsOf<typeof CrossServerBossHurtRankSkin> {}

/** Window with the damage ranking of guilds for the activity that `params` selects from `Ranking`. */
export class CrossServerBossHurtRank extends PanelView<number> {
  static override skin = 'CrossServerBossHurtRankSkin';
  override commands = [Events.crossRankingsKnown, Events.crossLastRanking];

  protected override addUI(): void {
    super.addUI();
    const isCurrent = this.params === Ranking.CURRENT;
    // The state numbers run opposite to `Ranking`: `CURRENT` is 1 but uses state 2, and `PREVIOUS`
    // is 2 but uses state 1.
    this.currentState = isCurrent ? '2' : '1';
    // The call only asks for the ranking. Until the answer arrives, `update` shows what
    // `CrossBossCon` already holds.
    if (isCurrent) CrossBossCon.in?.getCrossBossPartyRankList();
    else CrossBossCon.in?.getCrossBossLastPartyRankList();
  }

  override update(): void {
    const bosses = CrossBossCon.in;
    // Both values of `Ranking` differ from 0, so this stops only when no ranking was selected.
    if (!this.params || !bosses) return;
    const isCurrent = this.params === Ranking.CURRENT;
    // For the current activity, `hurt` is shown under the title for the player's own damage, and
    // for the previous one under the title for the guild's damage. The skin's states exchange
    // these titles.
    const own = isCurrent ? bosses.myPartyRankAndMyHurt : bosses.myPartyRankLast;
    this.rankList.collection = [...(isCurrent ? bosses.partyRankList : bosses.partyRankListLast)];
    // Without an entry of its own, the guild gets 0 for both rank and damage.
    this.myRankTxt.text = own?.rank ?? 0;
    this.myHurtTxt.text = own?.hurt ?? 0;
  }
}

export interface CrossServerBossRewardView extends PartsOf<typeof CrossServerBossRewardViewSkin> {}

/** Window with the rewards for the ranks of guilds, and for killing the bosses. */
export class CrossServerBossRewardView extends PanelView<undefined> {
  static override skin = 'CrossServerBossRewardViewSkin';

  override update(): void {
    const terms = CrossBossCon.in?.crossBossActivityInfo;
    if (!terms) return;
    this.rankList.collection = [...terms.items];
    this.detailList.collection = [...terms.rewardDetais];
  }
}

export interface CrossServerRewardItem<T = unknown>
  extends ItemView<T>,
    PartsOf<typeof CrossServerRewardItemSkin> {}

/** Base class of rows with a title and a list of rewards. */
export abstract class CrossServerRewardItem<T = unknown> extends ItemView<T> {
  static override skin = 'CrossServerRewardItemSkin';
  /**
   * State of the shared skin, which decides what parts the row has. It's a field of the subclass,
   * so `initUI` can read it only after the constructors have finished.
   */
  protected abstract readonly rowState: string;

  protected override initUI(): void {
    this.currentState = this.rowState;
  }

  override update(): void {
    if (!this.data) return;
    this.showRank(this.data);
    this.itemList.collection = [...this.itemsOf(this.data)];
  }

  /**
   * Fills the parts other than the rewards. An implementation should use only parts that its
   * `rowState` keeps.
   */
  protected abstract showRank(data: T): void;
  protected abstract itemsOf(data: T): readonly ItemLike[];
}

export class CrossBossGuildReward extends CrossServerRewardItem<CrossBossRewardInfo> {
  protected readonly rowState = '1';

  protected showRank({ endRank, rankStr }: CrossBossRewardInfo): void {
    // Each of the first three ranks has a row of its own, so `rankStr` is then the state of the medal.
    const hasMedal = endRank <= 3;
    // Both parts are set each time, so a row that gets new data can change from medal to text and
    // back. An `endRank` of 3 shows the medal, 4 or more the text.
    show(this.rankImg, hasMedal);
    show(this.rankTxt, !hasMedal);
    if (hasMedal) this.rankImg.currentState = rankStr;
    else this.rankTxt.text = rankStr;
  }

  protected itemsOf({ dropItems }: CrossBossRewardInfo): readonly ItemLike[] {
    return dropItems;
  }
}

export class CrossBossRewardDetail extends CrossServerRewardItem<RewardDetail> {
  protected readonly rowState = '2';

  protected showRank({ rankStr }: RewardDetail): void {
    this.rankTxt.text = rankStr;
  }

  protected itemsOf({ dropItems }: RewardDetail): readonly ItemLike[] {
    return dropItems;
  }
}

export class CrossBossGuildHurtRank extends CrossServerRewardItem<CrossBossPartyRankInfo> {
  protected readonly rowState = '3';

  protected showRank({ rank, partyName, hurt }: CrossBossPartyRankInfo): void {
    // State 3 has no medal, so even the first three ranks appear as text.
    this.rankTxt.text = Msg.getPHE('common_rank_form_0', rank);
    this.nameTxt.text = partyName;
    this.hurtTxt.text = hurt;
  }

  protected itemsOf({ items }: CrossBossPartyRankInfo): readonly ItemLike[] {
    return items;
  }
}

classes.register('CrossServerBossHurtRank', CrossServerBossHurtRank);
classes.register('CrossServerBossRewardView', CrossServerBossRewardView);
classes.register('CrossServerRewardItem', CrossServerRewardItem);
classes.register('CrossBossGuildReward', CrossBossGuildReward);
classes.register('CrossBossRewardDetail', CrossBossRewardDetail);
classes.register('CrossBossGuildHurtRank', CrossBossGuildHurtRank);
