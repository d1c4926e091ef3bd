/*
 * Keeps one `PartyBossInfo` for each row of the `GuildBoss` table and connects them with the
 * server, the windows and the red points. Requests go out through `owner.hall`. The answers arrive
 * in the `on…` methods, which first update the beast concerned, then dispatch an event for the
 * windows and check the red points again. The numbers of challenges and purchases aren't stored
 * here but read from the owner each time. `isBattle` spans the time between a challenge and its
 * answer.
 */
import { ColorUtils } from '#data/ColorUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { VipManager } from '#player/vip/VipManager';
import { SceneManager } from '#scene/SceneManager';
import { payAgreed } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { Party } from '../hall/Party';
import type { partyBossCalls } from './calls';
import { PartyBossInfo } from './PartyBossInfo';

/**
 * The events carry no data. Listeners read the new state from the manager, so it has to be updated
 * before the dispatch.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.beastsChanged]: undefined;
    [Events.beastRankingKnown]: undefined;
    [Events.beastCountBought]: undefined;
  }
}

/** Codes of the red points for beasts. `redChecks` only contains a condition for the first one. */
const REDS = [20_610, 20_611];

const isOpen = () => [Feature.GUILD, Feature.GUILD_BEAST].every(id => NewFunction.isOpen(id));

/** Component for the beasts of the player's guild, and for the fights against them. */
export class PartyBossManager extends PlayerCom implements Handles<typeof partyBossCalls> {
  static in: PartyBossManager | undefined;

  /**
   * Holds the same objects as `itemList`, so a change made through an ID also shows in the sorted
   * list.
   */
  readonly items = new Map<number, PartyBossInfo>();
  /** Beasts, sorted by ID. */
  itemList: readonly PartyBossInfo[] = [];
  /** Whether the client is waiting for the server's answer to a challenge. */
  isBattle = false;
  protected override readonly redChecks: readonly RedCheck[] = [[REDS[0], () => this.checkCanChallenge()]];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('GuildBoss')) this.items.set(row.id, new PartyBossInfo(row));
    this.itemList = [...this.items.values()].sort((a, b) => a.id - b.id);
    // Starts the beasts after the map and the list are complete.
    for (const boss of this.itemList) boss.onCreate();
    this.triggerRedTip();
  }

  override onDestroy(): void {
    // The beasts are reached through `itemList`, so they must be destroyed before it is emptied.
    for (const boss of this.itemList) boss.onDestroy();
    this.items.clear();
    this.itemList = [];
    super.onDestroy();
  }

  override triggerRedTip(): void {
    if (isOpen()) for (const code of REDS) RedManager.addCheckType(code);
  }

  checkCanChallenge(): boolean {
    return this.itemList.some(boss => boss.checkCanChallenge());
  }

  getBossByCycle(): PartyBossInfo | undefined {
    // If the schedules of several beasts overlap, the one with the lowest ID wins, because the
    // list is sorted.
    return this.itemList.find(({ inCycle }) => inCycle);
  }
  getBossInfoById(id: number): PartyBossInfo | undefined {
    return this.items.get(id);
  }

  get #max(): number {
    return Data.getSystemParam('PARTY_BOSS_USER_CHALLEGE_NUM') ?? 0;
  }
  progress(): string {
    return ColorUtils.getProgressText(this.owner.partyBossCount ?? 0, this.#max);
  }

  /** Number of challenges that the player can still buy today, and the maximum for the VIP level. */
  get purchases(): { readonly left: number; readonly all: number } {
    // Without a `VipManager` the maximum is 0, and `left` can fall below 0. That is why the
    // purchase tests for `<= 0`.
    const all = VipManager.instance?.getVipAddCount(VipRight.GUILD_BEASTS, this.owner.vipLevel) ?? 0;
    return { left: all - this.owner.partyBossBuyCount, all };
  }
  get nextPrice(): { readonly type: number; readonly number: number } | undefined {
    // Keys count purchases from 1: after 0 purchases today the price is under key 1, after 2 under
    // key 3. The result is undefined if the table has no such key.
    return Data.getSystemParam('PARTY_BOSS_BUY_COUNT')?.[this.owner.partyBossBuyCount + 1];
  }

  // Requests

  getPartyBossList(): void {
    if (Party.in?.hasParty()) this.owner.hall.getPartyBossList();
  }

  getPartyBossRankList(id: number): void {
    this.owner.hall.getPartyBossRankList(id);
  }

  /** Requests a fight against a beast. Returns whether the request was sent. */
  challengePartyBoss(id: number): boolean {
    // The order matters: `checkCanChallenge(true)` can show a message to the player, so it comes
    // last, after the silent flag and the general conditions. An unknown ID yields undefined and
    // counts as a refusal.
    const mayGo =
      !this.isBattle &&
      isOpen() &&
      hasRoom() &&
      SceneManager.in.checkCanEnterScene(SceneType.GUILD_BEAST) &&
      this.getBossInfoById(id)?.checkCanChallenge(true);
    if (!mayGo) return false;
    // Set before the request is sent, so that a second tap can't send another one while the answer
    // is pending.
    this.isBattle = true;
    this.owner.hall.challengePartyBoss(id);
    return true;
  }

  reqBuyPartyBossCount(count: number): void {
    // Within this method the name stands for the result of these conditions and hides the imported
    // function.
    const isRefused = refuses(
      [this.purchases.left <= 0, 'sys_buy_times_fail'],
      [this.owner.partyBossCount >= this.#max, 'party_boss_buy_count_not_enough'],
    );
    if (isRefused) return;
    const { type = 0, number = 0 } = this.nextPrice ?? {};
    // The request is sent from the callback of `payAgreed`, not directly. If the currency doesn't
    // suffice, the player gets a message that names it.
    if (this.owner.checkCurrencyEnough(type, number))
      payAgreed(this, { moneyType: type, num: number }, () => this.owner.hall.reqBuyPartyBossCount(count));
    else Prompt.msg(Msg.getPHE('common_item_un_enough', CurrencyConstD.getCurrencyNameByType(type)));
  }

  // Answers

  onPartyBossList(list: readonly Struct<'PartyBossRecord'>[]): void {
    // Records with an unknown ID are skipped. The change is announced once, after the whole list
    // is stored.
    for (const record of list) this.getBossInfoById(record.id)?.setData(record);
    this.#onChange();
  }

  #onChange(): void {
    App.dispatch(Events.beastsChanged);
    this.triggerRedTip();
  }

  onChallengePartyBoss(ret: number): void {
    // Must come before the check for a refusal. Otherwise a refused challenge would leave the flag
    // set and block the following ones.
    this.isBattle = false;
    if (isRefused(ret)) return;
    for (const view of ['GuildBeastView', 'GuildView', 'ActivityHallView']) UI.in.closeUI(view);
    this.triggerRedTip();
  }

  onPartyBossRankList(id: number, rankList: string): void {
    const boss = this.getBossInfoById(id);
    if (!boss) return;
    // The ranking is stored before the event, because the result window reads it from the beast
    // when it updates.
    boss.updateRankList(rankList);
    App.dispatch(Events.beastRankingKnown);
  }

  onUpdatePartyBossState(id: number, flag: number): void {
    const boss = this.getBossInfoById(id);
    if (!boss) return;
    boss.updateState(flag);
    this.#onChange();
  }

  onBuyPartyBossCount(ret: number): void {
    if (isRefused(ret)) return;
    // `ret` just tells whether the purchase succeeded. The new counts aren't set here; `purchases`
    // and `progress` take them from the owner.
    App.dispatch(Events.beastCountBought);
    UI.in.closeUI('GuildBeastBuyCountView');
    this.triggerRedTip();
  }
}

classes.register('com.PartyBossManager', PartyBossManager);
