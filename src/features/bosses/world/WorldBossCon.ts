import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerCom } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { BossReward } from '../BossExtraRewardItemView';
import type { worldBossCalls } from './calls';
import { BossState, WorldBossInfo } from './WorldBossInfo';
import { WorldBossOppositeInfo } from './WorldBossOppositeInfo';

/** Returns the ID of the `WildBossRewardData` row that applies to the player now. */
export const ownRewardId = (): number => WorldBossCon.in?.getPlanIdByCurrent(Player.in?.planId ?? 0) ?? 0;

/**
 * Component for world bosses. Contains their schedules, the challenges, and the rewards for the player's
 * score.
 */
export class WorldBossCon extends PlayerCom implements Handles<typeof worldBossCalls> {
  static in: WorldBossCon | undefined;

  readonly items = new Map<number, WorldBossInfo>();
  readonly itemList: WorldBossInfo[] = [];
  /** Reward tiers. The key is the score that the tier requires. */
  readonly opposites = new Map<number, WorldBossOppositeInfo>();
  readonly oppositeList: WorldBossOppositeInfo[] = [];
  readonly scoreList: number[] = [];
  /** IDs of the `WildBossRewardData` rows. */
  readonly planList: number[] = [];
  /** Index of the boss that was selected last. */
  selectedIndex = -1;
  /** True while a challenge request waits for its answer. */
  lock = false;

  override onCreate(): void {
    super.onCreate();
    this.decodeData();
    for (const id of this.#activityCycles) {
      CronTriggerUtils.registerTriggerCycle(id, this.#onActivity, this.#onActivity, this);
    }
    this.addL(Events.functionOpened, ({ id }) => {
      if (id === Feature.WORLD_BOSSES) App.dispatch(Events.worldBossEntryChanged);
    });
    this.getWorldBossInfo(0);
  }

  override onDestroy(): void {
    for (const id of this.#activityCycles) {
      CronTriggerUtils.removeTriggerCycle(id, this.#onActivity, this.#onActivity, this);
    }
    this.items.clear();
    this.itemList.length = 0;
    super.onDestroy();
  }

  get #activityCycles(): readonly number[] {
    return ActivityHallCon.in?.getInfo_FuncId(Feature.WORLD_BOSSES)?.cycleList ?? [];
  }

  readonly #onActivity = () => App.dispatch(Events.worldBossAwardChanged);

  decodeData(): void {
    for (const row of Data.getData('WildBossData')) {
      const boss = new WorldBossInfo(row);
      this.items.set(boss.id, boss);
      this.itemList.push(boss);
    }
    for (const { id, name, datas } of Data.getData('WildBossRewardData')) {
      this.planList.push(id);
      for (const { awardNum, boxPic, boxName, normAward } of datas) {
        let tier = this.opposites.get(awardNum);
        if (!tier) {
          tier = new WorldBossOppositeInfo(awardNum, boxPic, boxName);
          this.opposites.set(awardNum, tier);
          this.oppositeList.push(tier);
          this.scoreList.push(awardNum);
        }
        tier.addItem(id, normAward, name);
      }
    }
    this.itemList.sort((a, b) => a.id - b.id);
    this.oppositeList.sort((a, b) => a.score - b.score);
    this.scoreList.sort((a, b) => a - b);
    this.planList.sort((a, b) => a - b);
    for (const tier of this.oppositeList) tier.sortList();
  }

  // Requests

  getWorldBossInfo(type: number): void {
    this.owner.hall.getWorldBossInfo(type);
  }

  challengeWorldBoss(bossId: number): void {
    if (this.lock || !SceneManager.in.checkCanEnterScene(SceneType.WORLD_BOSS, true)) return;
    if (!hasRoom()) return;
    this.lock = true;
    this.owner.hall.challengeWorldBoss(bossId);
  }

  getWorldBossAward(): void {
    if (hasRoom()) this.owner.hall.getWorldBossAward();
    // Closes the reward window. It would cover the windows in which the player can make room in the bag.
    else UI.in.closeUI('WorldBossGetRewardView');
  }

  reqWorldBossRelive(): void {
    this.owner.hall.reqWorldBossRelive();
  }

  // Server calls

  onGetWorldBossInfo(ret: number, list: readonly Struct<'WorldBossRecord'>[]): void {
    if (ret) return;
    for (const record of list) {
      const boss = this.items.get(record.id);
      if (!boss) continue;
      if (record.bossRefreshTime && record.timeOut) {
        this.#awaitEscape(boss.id, record.bossRefreshTime + record.timeOut);
      }
      boss.setServerData(record);
    }
    App.dispatch(Events.worldBossesKnown);
    App.dispatch(Events.worldBossEntryChanged);
  }

  onChallengeWorldBoss(ret: number): void {
    this.lock = false;
    if (!isRefused(ret)) UI.in.closeUI('WorldBossView');
  }

  onGetWorldBossAward(ret: number): void {
    UI.in.closeUI('WorldBossGetRewardView');
    tellRefusal(ret);
  }

  onWorldBossRelive(ret: number): void {
    const { room } = SceneManager.in;
    if (!isRefused(ret) && isA(room, 'WorldRoom')) room.reliveTime++;
  }

  onUpdateBossState(bossId: number, isLive: boolean, refreshTime: number): void {
    const boss = this.items.get(bossId);
    if (!boss) return;
    const { bossInfo } = boss;
    if (isLive) {
      bossInfo.maxHp ||= 1;
      bossInfo.hp = bossInfo.maxHp;
      bossInfo.bossRefreshTime = refreshTime;
      // Clears the ranking of the previous boss. The server sends the new one when the window opens.
      bossInfo.rankList = '';
      this.#awaitEscape(bossId, boss.escapeTime);
    } else bossInfo.hp = 0;
    App.dispatch(Events.worldBossChanged, bossId);
    App.dispatch(Events.worldBossEntryChanged);
  }

  /**
   * Dispatches an event one second after the boss has escaped, so that `getBossState` already returns
   * `ESCAPED`.
   */
  #awaitEscape(bossId: number, time: number): void {
    this.addOnceTimer(Math.max(0, time + 1 - DateUtils.serverNow / 1000), () => this.onTimeEnd(bossId));
  }

  onTimeEnd(bossId: number): void {
    App.dispatch(Events.worldBossChanged, bossId);
    App.dispatch(Events.worldBossEntryChanged, bossId);
  }

  // Values for the views

  getRankRewardList(bossId: number): BossReward[] {
    return this.items.get(bossId)?.getRankRewardList() ?? [];
  }

  /**
   * Returns the score that the highest reached tier requires. Returns 0 if the player hasn't reached a tier.
   */
  getScoreByCurrent(points: number): number {
    return this.scoreList.findLast(score => score <= points) ?? 0;
  }

  /** Returns the ID of the `WildBossRewardData` row that applies to the player's plan. */
  getPlanIdByCurrent(planId: number): number {
    const reached = NewFunction.isOpen(Feature.PLANS) ? planId : 0;
    return (
      this.planList.findLast(id => (Data.getItem('WildBossRewardData', id)?.planLvLimit ?? 0) <= reached) ?? 0
    );
  }

  getRewardInfo(): { current?: WorldBossOppositeInfo; next?: WorldBossOppositeInfo } {
    const { worldBossPoint } = this.owner;
    return {
      current: this.opposites.get(this.getScoreByCurrent(worldBossPoint)),
      next: this.oppositeList.find(({ score }) => score > worldBossPoint),
    };
  }

  get #refreshCycles(): readonly number[] {
    return Data.getSystemParam('WORLD_BOSS_REFLASH_CYCLE_LIST') ?? [];
  }

  /** Returns when the next bosses appear, in milliseconds. Returns 0 if no time is known. */
  getNextRefreshTime(): number {
    const times = this.#refreshCycles.map(id => CronUtils.instance.getDefaultNextStartTime(id));
    const next = Math.min(...times.filter(Boolean));
    return Number.isFinite(next) ? next : 0;
  }

  /** Returns the ID of the schedule that is active now. Returns 0 for none. */
  isInCycle(): number {
    return this.#refreshCycles.find(id => CronUtils.instance.getDefaultStartTime(id)) ?? 0;
  }

  showTip(): boolean {
    const mayFight = NewFunction.isOpen(Feature.WORLD_BOSSES) && this.owner.worldBossCount > 0;
    return mayFight && this.itemList.some(boss => boss.getBossState() === BossState.ALIVE);
  }
}

classes.register('com.WorldBossCon', WorldBossCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.worldBossesKnown]: undefined;
    /** ID of the boss that has changed. */
    [Events.worldBossChanged]: number;
    [Events.worldBossEntryChanged]: number | undefined;
  }
}
