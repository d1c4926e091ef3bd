/*
 * Contains the windows for buying a challenge, for the rewards and for the result, and the panel
 * shown during a fight. They keep no beast data of their own: each `update` reads the current
 * state from `PartyBossManager.in` and returns early if the manager or the beast is missing. Taps
 * go to the manager as requests, and the answers come back as the events listed in `commands`. The
 * damage panel differs, since its event carries the new total.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import type { BuyTimesLimitWindowSkin } from '#player/purchases/skins';
import { VipManager } from '#player/vip/VipManager';
import { SceneManager } from '#scene/SceneManager';
import { DialogView } from '#ui/DialogView';
import { View } from '#ui/View';
import { show } from '#ui/widgets/show';
import { PartyBossManager } from './PartyBossManager';
import { showDamage } from './rows';
import type { GuildBeastHomeViewSkin, GuildBeastResultViewSkin, GuildBeastRewardWindowSkin } from './skins';

export interface GuildBeastBuyCountView extends PartsOf<typeof BuyTimesLimitWindowSkin> {}

/** Window in which the player buys a challenge. Each purchase costs more than the previous one. */
export class GuildBeastBuyCountView extends DialogView {
  static override skin = 'BuyTimesLimitWindowSkin';
  /**
   * The VIP level counts too, because it determines how many purchases a day allows.
   */
  override commands = [Events.beastCountBought, Events.vipLevelChanged];

  protected override addUI(): void {
    super.addUI();
    // Each tap buys a single challenge, since the price changes with the number of purchases.
    this.onTap(this.sureBtn, () => PartyBossManager.in?.reqBuyPartyBossCount(1));
    this.onTap(this.cancelBtn, () => this.close());
  }

  override update(): void {
    const beasts = PartyBossManager.in;
    if (!beasts) return;
    const { left, all } = beasts.purchases;
    this.timeLimit.markup = ColorUtils.getProgressText(left, all);
    // If there is no price for a further purchase, the icon and the number are emptied, so the
    // previous price doesn't remain visible.
    const { type, number = '' } = beasts.nextPrice ?? {};
    this.updateImage(this.coinIcon, type ? ConstD.getCurrencyIconByType(type) : '');
    this.price.text = number;
    const hint = VipManager.instance?.getVipAddCountTipMsg(VipRight.GUILD_BEASTS) ?? '';
    this.vipTxt.markup = hint;
  }
}

export interface GuildBeastRewardView extends PartsOf<typeof GuildBeastRewardWindowSkin> {}

/** Window with the rewards for places in the ranking and for the guild's damage. */
export class GuildBeastRewardView extends DialogView {
  static override skin = 'GuildBeastRewardWindowSkin';

  protected override initUI(): void {
    // With cells 84 wide, the gap of 24 makes the tiers start 108 apart.
    this.damageList.layout = new RowLayout({ gap: 24 });
  }

  override update(): void {
    // Outside the schedules there is no current beast, and the lists keep their contents.
    const boss = PartyBossManager.in?.getBossByCycle();
    if (!boss) return;
    this.rankRewardList.collection = boss.allRankReward;
    this.damageList.collection = boss.allDamageReward;
  }
}

export interface GuildBeastResultView extends PartsOf<typeof GuildBeastResultViewSkin> {}

/** Window with the player's result after the fights against a beast have closed. The parameter is the beast's ID. */
export class GuildBeastResultView extends DialogView<number> {
  static override skin = 'GuildBeastResultViewSkin';
  override commands = [Events.beastRankingKnown];

  protected override initUI(): void {
    // Shows the player's share of the guild's damage: 300 of 350 gives 86%. A maximum of 0 gives
    // 0%, which avoids a division by zero.
    this.hurtBar.labelFunction = (value, maximum) => `${maximum ? Math.round((value / maximum) * 100) : 0}%`;
    // The next tier is grey because the guild hasn't reached it yet.
    this.nextItem.filters = FiltersUtils.GRAY_FILTER;
  }

  override update(): void {
    // Looks the beast up by ID. `getBossByCycle` wouldn't find it, because its schedule is over
    // when this window opens.
    const boss = PartyBossManager.in?.getBossInfoById(this.params ?? 0);
    if (!boss) return;
    // The defaults cover a beast whose ranking isn't known yet. `nextDamage` has none here because
    // `showDamage` replaces a missing value with 0.
    const { rank = 0, hurt = 0, totalDamage = 0, nextDamage, ...summary } = boss.selfRankInfo;
    this.rankTxt.text = rank;
    this.hurtTxt.text = CurrencyConstD.formatMoney(hurt);
    this.hurtBar.maximum = totalDamage;
    this.hurtBar.value = hurt;
    this.itemList.collection = boss.getRankItems();
    this.totalTxt.text = Msg.getPHE('party_boss_total_damage_num', CurrencyConstD.formatMoney(totalDamage));
    this.progressTxt.markup = summary.totalDamageText ?? '';
    showDamage(this.demandBar, totalDamage, nextDamage);
    // Without a reached tier, the cell beside the title hides itself, and the title must disappear
    // with it.
    show(this.reachedTitle, !!summary.curDropInfo?.dropId);
    this.reachedItem.data = this.curItem.data = summary.curDropInfo;
    this.nextItem.data = summary.nextDropInfo;
  }
}

export interface GuildBeastHomeView extends PartsOf<typeof GuildBeastHomeViewSkin> {}

/** Panel that shows the damage of the guild during the fight. */
export class GuildBeastHomeView extends View {
  static override skin = 'GuildBeastHomeViewSkin';
  override commands = [Events.guildDamageChanged];

  protected override initUI(): void {
    this.nextItem.filters = FiltersUtils.GRAY_FILTER;
  }

  override update(): void {
    // 0 means that no total was told, so `#show` takes it from the room.
    this.#show(0);
  }

  /**
   * The first element is the code of the event. It isn't needed, as the view listens to one event.
   */
  override command(...[, total]: Heard<this>): void {
    this.#show(total);
  }

  #show(told: number): void {
    const room = SceneManager.in.room;
    const total = told || (isA(room, 'PartyRoom') ? room.totalHurt : undefined);
    const boss = PartyBossManager.in?.getBossByCycle();
    // Compares with undefined because a total of 0 is valid at the start of a fight. Outside a
    // `PartyRoom` there is no total, and the panel stays as it is.
    if (total === undefined || !boss) return;
    const { curDropInfo, nextDropInfo, nextDamage } = boss.getDamageRewardInfo(total);
    // After the last tier, `nextDamage` stays at that tier's damage. With tiers at 100 and 500, a
    // total of 499 still aims at 500, while 500 counts as the top.
    const isTop = nextDamage <= total;
    // At the top the text names the reached tier, and otherwise the tier to aim for.
    const { name, level } = isTop ? curDropInfo : nextDropInfo;
    this.progressTxt.text = isTop
      ? Msg.getPHE('party_boss_top_reward_text', `${name}${level}`)
      : Msg.getPHE('party_boss_home_view_damage', CurrencyConstD.formatMoney(nextDamage), name, level);
    showDamage(this.demandBar, total, nextDamage);
    this.curItem.data = curDropInfo;
    this.nextItem.data = nextDropInfo;
  }
}

// The manager closes this window by its registered name, so the two strings must match.
classes.register('GuildBeastBuyCountView', GuildBeastBuyCountView);
classes.register('GuildBeastRewardView', GuildBeastRewardView);
classes.register('GuildBeastResultView', GuildBeastResultView);
classes.register('GuildBeastHomeView', GuildBeastHomeView);
