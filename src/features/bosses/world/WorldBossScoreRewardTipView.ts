/*
 * Shows the rewards of one tier with a row for each plan, and marks the row that belongs to the
 * player. The opener passes the tier as `params`, and the window hands the tier's entries to its
 * list, where each row receives one as `data`. Both classes compare an entry's ID with
 * `ownRewardId()`: the window to choose and scroll to a row, the row to show its frame.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { scrollToIndex } from '#ui/common/lists';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import type { WildBossScoreRewardTipsItemSkin, WildBossScoreRewardTipsSkin } from './skins';
import { ownRewardId, WorldBossCon } from './WorldBossCon';
import type { WorldBossOppositeInfo, WorldBossOppositeSubInfo } from './WorldBossOppositeInfo';

/**
 * Merges with the class of the same name, so the parts of the skin are typed as fields of the view
 * without being declared in it.
 */
export interface WorldBossScoreRewardTipView extends PartsOf<typeof WildBossScoreRewardTipsSkin> {}

/** Window with the rewards of a tier for each plan. It scrolls to the player's plan. */
export class WorldBossScoreRewardTipView extends DialogView<WorldBossOppositeInfo> {
  static override skin = 'WildBossScoreRewardTipsSkin';
  override autoClose = true;
  override modal = false;

  protected override addUI(): void {
    super.addUI();
    // The height of the rows can settle after `update` has filled the list, so the scroll is
    // repeated whenever the content height changes.
    this.onProperty(this.planList, 'contentHeight', this.#scrollToOwn);
  }

  override update(): void {
    const { params: tier } = this;
    if (!tier) return;
    this.scoreTxt.text = Msg.getPHE('world_boss_score', tier.score);
    this.boxImg.source = tier.boxImage;
    this.boxNameTxt.text = tier.boxName;
    this.planList.collection = [...tier.getList()];
    this.#scrollToOwn();
  }

  #scrollToOwn(): void {
    const rows = this.params?.getList() ?? [];
    if (!rows.length) return;
    const own = ownRewardId();
    // `findIndex` gives -1 if no row has the player's ID. `Math.max` turns that into 0, so the
    // first row is chosen.
    const index = Math.max(
      0,
      rows.findIndex(({ id }) => id === own),
    );
    scrollToIndex(this.planScroller, index, 'V');
    this.planList.selectedIndex = index;
  }
}

export interface WorldBossScoreRewardTipItemView extends PartsOf<typeof WildBossScoreRewardTipsItemSkin> {}

export class WorldBossScoreRewardTipItemView extends ItemView<WorldBossOppositeSubInfo> {
  static override skin = 'WildBossScoreRewardTipsItemSkin';
  override commands = [Events.worldBossPlanIdChanged];

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.nameTxt.text = data.name;
    // The boss with the same ID unlocks this reward.
    const isLocked = WorldBossCon.in?.items.get(data.id)?.isLock();
    // If no boss has this ID, `isLocked` is undefined and the text stays empty, as for an unlocked
    // boss.
    this.lockTxt.text = isLocked ? Msg.getPHE('world_boss_unlock_need_boss', data.id) : '';
    this.itemList.collection = data.getShowItem();
    this.#highlight();
  }

  /**
   * The event can move the frame to another row, so the frame is redrawn without refilling the
   * item list.
   */
  override command(): void {
    this.#highlight();
  }

  #highlight(): void {
    this.selectImg.visible = this.data?.id === ownRewardId();
  }
}

classes.register('WorldBossScoreRewardTipView', WorldBossScoreRewardTipView);
classes.register('WorldBossScoreRewardTipItemView', WorldBossScoreRewardTipItemView);
