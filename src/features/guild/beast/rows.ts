/*
 * Draws the rows and small cells of the beast windows: places in the damage ranking, rewards for
 * places, and damage tiers. A list or a window sets `data`, and `update` then fills the parts that
 * the skin defines. `showDamage` is the shared way to fill a progress bar with the guild's damage.
 * Views can be reused with other data, so each `update` also has to clear or hide what the new
 * data lacks.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { RankListBaseView } from '#ui/widgets/chrome/RankListBaseView';
import { showMedal } from '#ui/widgets/places';
import { show } from '#ui/widgets/show';
import type { BeastRank, Tier } from './PartyBossInfo';
import type { GuildBeastItemSkin, GuildBeastListItemSkin, GuildBeastRewardItemSkin } from './skins';

/** Shows the damage of the guild in a progress bar. */
export function showDamage(bar: ProgressBar, value = 0, maximum = 0): void {
  // Both numbers get the same format, so reached and required damage can be compared directly.
  // Missing arguments count as 0.
  bar.labelFunction = (now, max) => `${CurrencyConstD.formatMoney(now)}/${CurrencyConstD.formatMoney(max)}`;
  bar.maximum = maximum;
  bar.value = value;
}

/**
 * Merges with the class of the same name and gives it typed access to the part from the skin. It
 * creates no code at run time.
 */
export interface GuildBeastRankItemView extends Pick<PartsOf<typeof GuildBeastListItemSkin>, 'hurtTxt'> {}

export class GuildBeastRankItemView extends RankListBaseView<BeastRank> {
  static override skin = 'GuildBeastListItemSkin';
  override changeState = false;

  override update(): void {
    if (!this.data) return;
    super.update();
    const { hurt } = this.data;
    // The ranking is padded with empty entries up to three places. Such an entry has no damage,
    // and its text stays empty instead of showing 0.
    this.hurtTxt.text = hurt ? Msg.getPHE('party_boss_rank_format', CurrencyConstD.formatMoney(hurt)) : '';
    this.hurtTxt.textColor = this.textColor;
  }
}

export interface GuildBeastRewardItemView extends PartsOf<typeof GuildBeastRewardItemSkin> {}

/** Reward for a place in the damage ranking, or for several places. */
export class GuildBeastRewardItemView extends ItemView<{ readonly rank: number; readonly dropId: number }> {
  static override skin = 'GuildBeastRewardItemSkin';
  /** Text from the skin that is shown if several places have the same reward. */
  #range = '';

  protected override initUI(): void {
    // Has to be read before the first `update`, which overwrites the label with a number.
    this.#range = this.rankTxt.text;
  }

  override update(): void {
    if (!this.data) return;
    const { rank, dropId } = this.data;
    // `showMedal` returns whether the place has a medal. The text is a substitute for the medal,
    // so the two aren't visible together.
    this.rankTxt.visible = !showMedal(this.rankImg, rank);
    // A rank of 0 stands for several places: 0 shows the text from the skin, while 12 shows 12.
    this.rankTxt.text = rank || this.#range;
    this.itemList.collection = DropGroupUtils.getAllDropItems(dropId);
  }
}

export interface GuildBeastGoodsItemView extends PartsOf<typeof GuildBeastItemSkin> {}

/** A damage tier. Shows the tier's first reward. The view is hidden if the tier doesn't exist. */
export class GuildBeastGoodsItemView extends ItemView<Tier | undefined> {
  static override skin = 'GuildBeastItemSkin';

  override update(): void {
    // `data` is undefined if there is no such tier, for example no next tier after the last one.
    // The ID then becomes 0, and no drop group is looked up.
    const { dropId = 0, level = '' } = this.data ?? {};
    const [prize] = dropId ? DropGroupUtils.getAllDropItems(dropId) : [];
    // Also hides the cell if the drop group exists but yields no items. It is shown again as soon
    // as a tier with a reward is set.
    show(this, !!prize);
    if (!prize) return;
    this.goodsItem.data = prize;
    this.levelTxt.text = level;
  }
}

// The skins refer to these classes by the registered names, as `itemRenderer` or in `part`, so
// both must change together.
classes.register('GuildBeastRankItemView', GuildBeastRankItemView);
classes.register('GuildBeastRewardItemView', GuildBeastRewardItemView);
classes.register('GuildBeastGoodsItemView', GuildBeastGoodsItemView);
