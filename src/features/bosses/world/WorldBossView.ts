/*
 * Drives the main window of the world bosses. The selected tab decides which boss `#boss` returns,
 * and the drawing methods read that boss, `WorldBossCon` and `Player` anew each time, so the view
 * keeps no copy of their state. `update` fills the tabs and draws the whole window, and `command`
 * then redraws the part that an event touches. A tapped tab passes `#refuseLocked` first and then
 * reaches `#onBoss`, which stores the index in `WorldBossCon` for the next `update`.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';
import { PanelView } from '#ui/PanelView';
import { USE_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import type { WildBossViewSkin } from './skins';
import { WorldBossCon } from './WorldBossCon';
import { BossState, hurtText, type WorldBossInfo } from './WorldBossInfo';
import type { WorldBossOppositeInfo } from './WorldBossOppositeInfo';

/** Returns `value` as a whole percentage of `maximum`. */
const percent = (value: number, maximum: number) => `${maximum ? Math.round((value / maximum) * 100) : 0}%`;

export interface WorldBossView extends PartsOf<typeof WildBossViewSkin> {}

/** Window of the world bosses. It shows their state, the damage ranking and the rewards. */
export class WorldBossView extends PanelView {
  static override skin = 'WildBossViewSkin';
  override commands = [
    Events.worldBossCountChanged,
    Events.worldBossAwardChanged,
    Events.worldBossPointChanged,
    Events.worldBossPlanIdChanged,
    Events.worldBossesKnown,
    Events.worldBossChanged,
    Events.planIdChanged,
    Events.itemsChanged,
  ];
  /**
   * One slot serves the figures of all tabs. `#showBoss` puts the chosen boss into it, and
   * `removeUI` disposes of it.
   */
  readonly #figure = new FigureSlot();

  /**
   * Undefined while no tab is selected, because index -1 finds nothing in the list. Callers have
   * to allow for that.
   */
  get #boss(): WorldBossInfo | undefined {
    return WorldBossCon.in?.itemList[this.bossTabs.selectedIndex];
  }

  protected override initUI(): void {
    // With 1234 of 5000 health, `percent` rounds 24.68 and gives "25%". Before the health is
    // known, the maximum is 0 and the result is "0%" instead of a division by 0.
    this.hpBar.labelFunction = percent;
  }

  protected override addUI(): void {
    super.addUI();
    WorldBossCon.in?.getWorldBossInfo(0);
    // Selected means that the ranking is visible. `update` applies this first value through
    // `#fold`.
    this.foldBtn.selected = true;
    this.addL(this.foldBtn, 'change', this.#fold);
    // This handler runs before the selection changes and can still refuse it. The `selectedIndex`
    // handler below runs after the change.
    this.addL(this.bossTabs, 'changing', this.#refuseLocked);
    this.onProperty(this.bossTabs, 'selectedIndex', this.#onBoss);
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: 'WildBossViewSkin' }));
    this.onTap(this.rankBtn, () => UI.in.openUI('WorldBossRankRewardView', this.#boss?.id));
    this.onTap(this.damageRankBtn, () => UI.in.openUI('WorldBossDamageRankView', this.#boss?.id));
    this.onTap(this.lookBtn, () => UI.in.openUI('WorldBossScoreRewardView'));
    this.onTap(this.curBoxImg, () => this.#openTier(WorldBossCon.in?.getRewardInfo().current));
    this.onTap(this.nextBoxImg, () => this.#openTier(WorldBossCon.in?.getRewardInfo().next));
    this.onTap(this.challengeBtn, () => {
      if (this.#boss) WorldBossCon.in?.challengeWorldBoss(this.#boss.id);
    });
  }

  override update(): void {
    const bosses = WorldBossCon.in;
    if (!bosses) return;
    this.#fold();
    // Read this before the list is refilled. Refilling can move the selection, and `#onBoss` would
    // then write the moved index over the stored one. A stored -1 becomes 0, the first tab.
    const chosen = Math.max(0, bosses.selectedIndex);
    this.bossTabs.collection = [...bosses.itemList];
    this.bossTabs.selectedIndex = chosen;
    this.updateImage(this.scenery, ConstD.getWorldBossBg());
    this.#checkLastReward();
    this.#showScoreItem();
    this.#showState();
  }

  /**
   * The fifth branch takes the two events that report boss data, since the other codes are handled
   * before it. What remains is `itemsChanged`, and only its `data` has `itemIds`, so the order of
   * the last two branches matters.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.worldBossCountChanged) this.#showCount();
    else if (code === Events.worldBossAwardChanged) this.#checkLastReward();
    else if (code === Events.worldBossPointChanged || code === Events.worldBossPlanIdChanged)
      this.#showLadder();
    else if (code === Events.planIdChanged) this.#showLock();
    else if (code !== Events.itemsChanged) this.#showState();
    else if (data.itemIds.includes(this.#scoreItemId)) this.#showScoreItemNum();
  }

  #fold(): void {
    this.rankGrp.visible = this.foldBtn.selected;
  }

  /**
   * Redraws what can change while the window is open. The tabs, the scenery and the icon of the
   * score item are left to `update`.
   */
  #showState(): void {
    this.#showCount();
    this.#showLadder();
    this.#showBoss();
    this.#showScoreItemNum();
  }

  #refuseLocked(event: DisplayEvent<{ index: number }>): void {
    const boss = WorldBossCon.in?.itemList[event.data.index];
    if (!boss?.isLock()) return;
    event.refuse();
    Prompt.msg(boss.getUnlockMsg());
  }

  /**
   * The index can be negative while the list has no selection. Such a value must not reach
   * `WorldBossCon`, which keeps the last real choice.
   */
  #onBoss(): void {
    const { selectedIndex } = this.bossTabs;
    if (!WorldBossCon.in || selectedIndex < 0) return;
    WorldBossCon.in.selectedIndex = selectedIndex;
    this.#showBoss();
  }

  #showBoss(): void {
    const boss = this.#boss;
    if (!boss) return;
    this.#showLock();
    const state = boss.getBossState();
    const isAlive = state === BossState.ALIVE;
    // The button and the refresh time exclude each other: a living boss can be challenged, for the
    // others the player sees when the next one appears.
    show(this.challengeBtn, isAlive);
    show(this.refreshTxt, !isAlive);
    this.killedImg.visible = state === BossState.GONE;
    this.escapedImg.visible = state === BossState.ESCAPED;
    const next = WorldBossCon.in?.getNextRefreshTime() ?? 0;
    this.refreshTxt.text = Msg.getPHE('common_next_refresh_time', DateUtils.formatTime(next, 'HH:mm'));
    this.firstList.collection = boss.getFirstRankReward();
    const ranks = boss.getRankList();
    // Three labels are filled even if the ranking is shorter. With two entries, `ranks[2]` is
    // undefined, `rid` is missing and the third label shows the text for no data.
    for (const [index, text] of [this.rankTxt1, this.rankTxt2, this.rankTxt3].entries()) {
      const { rid, name = '', hurt } = ranks[index] ?? {};
      text.text = rid
        ? Msg.getPHE('world_boss_rank_text', name, hurtText(hurt))
        : Msg.getContent('common_no_data');
    }
    this.updateImage(this.propImg, ConstD.getCommonImg(boss.bossProps));
    this.#figure.show(this.figureGrp, boss.bossPic);
    const { hp = 0, maxHp = 0 } = boss.bossInfo;
    // Set the maximum before the value, because a bar may clip its value to the range that it has
    // at that moment. After a boss with less health, the new value could be cut.
    this.hpBar.maximum = maxHp;
    this.hpBar.value = hp;
    this.#showTime();
  }

  /**
   * Kept apart from `#showBoss` because `planIdChanged` affects the lock alone. The group and the
   * text share one place in the row, so exactly one of them is shown.
   */
  #showLock(): void {
    const isLock = !!this.#boss?.isLock();
    show(this.challengeGrp, !isLock);
    show(this.lockTxt, isLock);
    if (isLock) this.lockTxt.text = this.#boss!.getUnlockMsg();
  }

  /** Shows the remaining time of the current schedule while the boss is alive. */
  readonly #showTime = () => {
    const left = CronUtils.instance.getRemainTime(WorldBossCon.in?.isInCycle() ?? 0);
    const isShown = left > 0 && this.#boss?.getBossState() === BossState.ALIVE;
    this.timeGrp.visible = isShown;
    if (isShown) {
      this.remainTimeTxt.text = Msg.getPHE('common_remaining_time_1', formatCycleTimeStr(left / SECOND));
      // The task runs this same function again, so it ends itself: once the time is up, the boss
      // is no longer alive or a tab without a living boss is chosen, the other branch removes it.
      this.addCycle(SECOND, this.#showTime);
    } else this.removeTask(this.hashCode);
  };

  #showCount(): void {
    const count = Player.in?.worldBossCount ?? 0;
    const max = Data.getSystemParam('OUTSIDE_BOSS_USER_CHALLEGE_NUM') ?? 0;
    this.countTxt.markup = Msg.getPHE(
      'party_boss_activity_descprogress',
      ColorUtils.getProgressText(count, max, true, true),
    );
  }

  #showLadder(): void {
    const bosses = WorldBossCon.in;
    if (!bosses) return;
    const { worldBossPoint = 0, planId = 0 } = Player.in ?? {};
    const { current, next } = bosses.getRewardInfo();
    // Below the first tier there is no `current`, so the label names the reward of the first one.
    // The player's `planId` isn't a key of the tier's entries; `getPlanIdByCurrent` turns it into
    // one.
    const reward = (current ?? bosses.oppositeList[0])?.getItem(bosses.getPlanIdByCurrent(planId));
    this.levelTxt.text = reward ? Msg.getPHE('world_boss_reward_lv_text', reward.name) : '';
    show(this.curGrp, !!current);
    this.curBoxImg.source = current?.boxImage ?? '';
    this.nextBoxImg.source = next?.boxImage ?? '';
    // At the highest tier, the bar is full and has no label.
    this.scoreBar.minimum = next ? (current?.score ?? 0) : 0;
    // The bar covers the stretch between two tiers. With tiers at 100 and 300 and 150 points, it
    // runs from 100 to 300 and is a quarter full. Before the first tier it starts at 0.
    this.scoreBar.maximum = next?.score ?? 1;
    this.scoreBar.value = next ? worldBossPoint : 1;
    // The default label has to be restored with `undefined`, because the points can drop from the
    // highest tier to 0 while the window exists.
    this.scoreBar.labelFunction = next ? undefined : () => '';
    this.scoreTxt.text = next
      ? Msg.getPHE('world_boss_next_reward_text', next.score, next.boxName)
      : Msg.getPHE('world_boss_top_level_reward');
  }

  #openTier(tier: WorldBossOppositeInfo | undefined): void {
    if (tier) UI.in.openUI('WorldBossScoreRewardTipView', tier);
  }

  /** Opens the reward window if the player hasn't claimed the reward for yesterday's score. */
  #checkLastReward(): void {
    const bosses = WorldBossCon.in;
    const { worldBossAwardIsGot, worldBossLastPoint = 0, worldBossLastPlanId = 0 } = Player.in ?? {};
    // Only an explicit false opens the window. While the player or the flag is still undefined,
    // nothing happens.
    if (!bosses || worldBossAwardIsGot !== false) return;
    // `opposites` is keyed by the score of a tier, so the points have to be converted first.
    // Points and plan both come from the `Last` fields, since the current ones already count for
    // the next reward.
    const tier = bosses.opposites.get(bosses.getScoreByCurrent(worldBossLastPoint));
    if (tier?.getItem(bosses.getPlanIdByCurrent(worldBossLastPlanId))) {
      UI.in.openUI('WorldBossGetRewardView');
    }
  }

  get #scoreItemId(): number {
    // 0 means that no score item is configured, and `#showScoreItem` then hides the counter.
    return Data.getSystemParam('WORLD_BOSS_SCORE_ITEM_ID') ?? 0;
  }

  #showScoreItem(): void {
    const item = this.#scoreItemId ? Item.getItemObject(0, this.#scoreItemId, 0) : undefined;
    show(this.scoreItem, !!item);
    if (!item) return;
    this.updateImage(this.scoreItemImg, ConstD.getItemIcon(item.icon));
    this.attachTip(this.scoreItem, USE_TIP, item, { inBag: true });
  }

  /**
   * Separate from `#showScoreItem`, so a change in the bag updates the number without loading the
   * icon or attaching the tip again.
   */
  #showScoreItemNum(): void {
    const num = BagItems.in?.getItemNumByItemId(this.#scoreItemId) ?? 0;
    this.scoreItemTxt.text = CurrencyConstD.formatMoney(num);
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

classes.register('WorldBossView', WorldBossView);
