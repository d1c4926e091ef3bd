/*
 * Lists the reward tiers and marks the one that the player's points have reached. The window fills
 * `tierList` from `WorldBossCon`, and each row draws one tier. Window and rows listen to the same
 * two events but split them: a change of points affects the score label and the frame, a change of
 * plan affects the level label and the items shown. A tap on a row's button opens the tip window
 * with that row's tier.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import type { WildBossScoreRewardItemSkin, WildBossScoreRewardWindowSkin } from './skins';
import { ownRewardId, WorldBossCon } from './WorldBossCon';
import type { WorldBossOppositeInfo } from './WorldBossOppositeInfo';

export interface WorldBossScoreRewardView extends PartsOf<typeof WildBossScoreRewardWindowSkin> {}

/** Window that lists the reward tiers, with the score that each tier requires. */
export class WorldBossScoreRewardView extends DialogView {
  static override skin = 'WildBossScoreRewardWindowSkin';
  override commands = [Events.worldBossPointChanged, Events.worldBossPlanIdChanged];

  override update(): void {
    this.tierList.collection = [...(WorldBossCon.in?.oppositeList ?? [])];
    this.#showLevel();
    this.#showScore();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.worldBossPointChanged) this.#showScore();
    else this.#showLevel();
  }

  #showLevel(): void {
    const bosses = WorldBossCon.in;
    // `current` is empty while the player has reached no tier. The first tier then stands in for
    // it, so the label can still show a level.
    const tier = bosses?.getRewardInfo().current ?? bosses?.oppositeList[0];
    // The level is the ID of the player's entry in the tier. If `ownRewardId()` is 3 and the tier
    // has an entry 3, the label gets 3; without such an entry it gets 0.
    this.levelTxt.text = Msg.getPHE('world_boss_current_lv', tier?.getItem(ownRewardId())?.id ?? 0);
  }

  #showScore(): void {
    this.scoreTxt.text = Msg.getPHE('world_boss_current_score', Player.in?.worldBossPoint ?? 0);
  }
}

export interface WorldBossScoreRewardItemView extends PartsOf<typeof WildBossScoreRewardItemSkin> {}

export class WorldBossScoreRewardItemView extends ItemView<WorldBossOppositeInfo> {
  static override skin = 'WildBossScoreRewardItemSkin';
  override commands = [Events.worldBossPointChanged, Events.worldBossPlanIdChanged];

  protected override addUI(): void {
    super.addUI();
    // `this.data` is read at the tap and not when the handler is added, so a row that was given
    // another tier opens the right one.
    this.onTap(this.lookBtn, () => UI.in.openUI('WorldBossScoreRewardTipView', this.data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.scoreTxt.text = Msg.getPHE('world_boss_score', data.score);
    this.boxImg.source = data.boxImage;
    this.#highlight();
    this.#showItems();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.worldBossPointChanged) this.#highlight();
    else this.#showItems();
  }

  #highlight(): void {
    const score = WorldBossCon.in?.getScoreByCurrent(Player.in?.worldBossPoint ?? 0);
    // Tiers are compared by their score, which therefore has to differ between tiers. Otherwise
    // two rows would be marked.
    this.highlight.visible = this.data?.score === score;
  }

  #showItems(): void {
    // A tier without an entry for the player's plan shows an empty list.
    this.itemList.collection = this.data?.getItem(ownRewardId())?.getShowItem() ?? [];
  }
}

classes.register('WorldBossScoreRewardView', WorldBossScoreRewardView);
classes.register('WorldBossScoreRewardItemView', WorldBossScoreRewardItemView);
