import { ConstD } from '#data/ConstD';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App, type AppEvents } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { CrossBossActivityInfo } from './CrossBossActivityInfo';
import type { crossBossCalls } from './calls';

export const RED = 20_204;
/** Value of `kind` for a revival that costs money. */
const PAID = 1;
/**
 * Seconds to wait after the start of the activity before `cycleStart` is called. Earlier, the schedule may
 * not be active yet.
 */
const AFTER_START = 3;
/** Distance between the "advance" effect and the upper edge of the screen, in pixels. */
const FORWARD_TOP = 300;
const FORWARD_SECONDS = 5;

export type CrossBossPlayerRankInfo = Struct<'CrossBossPlayerRank'>;
export type PlayerDetail = Struct<'CrossBossPlayerDetail'>;

/** Row of a guild in the ranking, with the rewards for its rank. */
export interface CrossBossPartyRankInfo extends Struct<'CrossBossPartyRank'> {
  readonly items: readonly ItemLike[];
}

/**
 * Component for the cross-server boss. Players enter a city, where they first fight the guard and then the
 * boss.
 */
export class CrossBossCon extends PlayerCom implements Handles<typeof crossBossCalls> {
  static in: CrossBossCon | undefined;

  // IDs from the system parameters, which `onCreate` reads.
  CROSS_BOSS_ACTIVITY_ID = 1000;
  CROSS_BOSS_ACTIVITY_MGR_ID = 1002;
  CROSS_BOSS_NPC_ID1 = 100_100;
  CROSS_BOSS_NPC_ID2 = 100_110;

  crossBossActivityInfo: CrossBossActivityInfo | undefined;
  /** Start of the current activity in server seconds. 0 if there is none yet. */
  startTime = 0;
  endTime = 0;
  #forecastTime = 0;
  readonly #bossHp = new Map<number, number>();

  // Flags for the "advance" effect, which tells the player to go on to the boss after the guard's death.
  isReadyHp = false;
  hpState = false;
  crossBossCityState = false;
  battleResultState = false;
  isRunning = false;
  readonly #forward = new EffectSlot();
  #forwardGrp: Group | undefined;

  isDead = false;
  reliveTime = 0;
  punishTime = 0;
  autoRelive = false;
  /** True while a request to revive waits for its answer. */
  #isRising = false;
  autoFight = false;
  /** Length of the countdown before an automatic fight, in seconds. */
  readonly AUTO_FIGHT_CD = 5;
  #autoFightCD = this.AUTO_FIGHT_CD;

  #playerRanks: CrossBossPlayerRankInfo[] = [];
  partyRankList: readonly CrossBossPartyRankInfo[] = [];
  partyRankListLast: readonly CrossBossPartyRankInfo[] = [];
  myPartyRank: CrossBossPartyRankInfo | undefined;
  myPartyRankLast: CrossBossPartyRankInfo | undefined;
  myPartyRankAndMyHurt = { rank: 0, hurt: 0 };
  /**
   * Latest details that the server has sent about a player in the ranking. Unused in this project, but kept for
   * extensions.
   */
  info: PlayerDetail | undefined;
  #opensInfo = false;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.#isWorthIt()]];

  override onCreate(): void {
    super.onCreate();
    const param = (name: Parameters<typeof Data.getSystemParam>[0]) => Number(Data.getSystemParam(name));
    this.CROSS_BOSS_ACTIVITY_ID = param('CROSS_BOSS_ID');
    this.CROSS_BOSS_ACTIVITY_MGR_ID = param('CROSS_BOSS_ACTIVITY_ID');
    this.CROSS_BOSS_NPC_ID1 = param('CROSS_BOSS_NPC_ID');
    this.CROSS_BOSS_NPC_ID2 = param('CROSS_BOSS_NPC_ID2');
    this.#forgetHealth();
    const row = Data.getItem('CrossBossData', this.CROSS_BOSS_ACTIVITY_ID);
    if (row) this.crossBossActivityInfo = new CrossBossActivityInfo().setTemplateCfg(row);
    this.cycleStart();
    for (const id of this.#hallCycles) {
      CronTriggerUtils.registerTriggerCycle(id, this.triggerRedTip, this.triggerRedTip, this);
    }
  }

  override onDestroy(): void {
    for (const id of this.#cycles) {
      CronTriggerUtils.removeTriggerCycle(id, this.cycleStart, undefined, this);
    }
    for (const id of this.#hallCycles) {
      CronTriggerUtils.removeTriggerCycle(id, this.triggerRedTip, this.triggerRedTip, this);
    }
    this.#leaveCity();
    this.#endForward();
    super.onDestroy();
  }

  // Schedule, and conditions for entering the city

  get #cycles(): readonly number[] {
    return Data.getItem('ActivityMgrData', this.CROSS_BOSS_ACTIVITY_MGR_ID)?.cycleList ?? [];
  }
  get #hallCycles(): readonly number[] {
    return ActivityHallCon.in?.getInfo_FuncId(Feature.CROSS_SERVER_BOSS)?.cycleList ?? [];
  }

  /**
   * Stores the start and the end of the activity if it is open. Otherwise, this method is called again when
   * the activity starts.
   */
  cycleStart(): void {
    for (const id of this.#cycles) {
      const start = CronUtils.instance.getDefaultStartTime(id);
      if (start) {
        this.startTime = Math.trunc(start / 1000);
        this.endTime = this.startTime + (Data.getItem('CycleData', id)?.duration ?? 0);
        return;
      }
      CronTriggerUtils.registerTriggerCycle(id, this.cycleStart, undefined, this, AFTER_START);
    }
  }

  get isOpen(): boolean {
    const now = serverSeconds();
    return this.startTime < now && now < this.endTime;
  }
  get activityRemainTime(): number {
    return Math.max(0, this.endTime - serverSeconds());
  }
  get activityOpenRemainTime(): number {
    return Math.max(0, this.startTime - serverSeconds());
  }

  set openForecastTime(time: number) {
    this.#forecastTime = time;
  }
  /** Number of seconds until the first fight is allowed. Negative after that. */
  get isForecastTime(): number {
    return this.#forecastTime - serverSeconds();
  }
  get inPunishTime(): boolean {
    return serverSeconds() < this.punishTime;
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.CROSS_SERVER_BOSS)) super.triggerRedTip();
  }

  get #mayEnter(): boolean {
    return (this.crossBossActivityInfo?.partyLevel ?? 0) <= (use('Party')?.level ?? 0);
  }
  #isWorthIt(): boolean {
    const isThere = !!this.crossBossActivityInfo && this.#mayEnter;
    return isThere && !!ActivityHallCon.in?.getInfo_FuncId(Feature.CROSS_SERVER_BOSS)?.isInCycle;
  }

  // City

  /** Requests to enter the city. Returns true if the request was sent. */
  reqEnterCrossBossCity(showMsg = true): boolean {
    if (!NewFunction.isOpen(Feature.CROSS_SERVER_BOSS, showMsg)) return false;
    const isInCycle = ActivityHallCon.in?.checkIsInCycle(this.CROSS_BOSS_ACTIVITY_MGR_ID);
    let refusal = '';
    if (!this.#mayEnter) refusal = 'cross_boss_party_level_limit';
    else if (!isInCycle) refusal = 'activity_hall_not_in_cycle';
    else if (this.inPunishTime) refusal = 'cross_boss_punish_time';
    if (refusal) {
      if (showMsg) Prompt.msgId(refusal);
      return false;
    }
    this.owner.hall.reqEnterCrossBossCity();
    return true;
  }

  onReqEnterCrossBossCity(err: number): void {
    if (isRefused(err)) return;
    App.addL(Events.sceneLeft, this.#onSceneLeft, this);
    App.addL(Events.npcHealthChanged, this.#onNpcHp, this);
    this.cycleStart();
    this.startCheckAutoFight();
    this.checkTriggerReliveUI();
  }

  /** Ends the visit when the player leaves the city. Leaving the room of a fight doesn't end the visit. */
  #onSceneLeft({ sceneType }: AppEvents[typeof Events.sceneLeft]): void {
    if (sceneType === SceneType.CROSS_BOSS_CITY) this.#leaveCity();
  }

  #leaveCity(): void {
    App.removeL(Events.sceneLeft, this.#onSceneLeft, this);
    App.removeL(Events.npcHealthChanged, this.#onNpcHp, this);
    this.isReadyHp = false;
    this.#forgetHealth();
    this.#clearForward();
    this.reliveTime = this.punishTime = 0;
    this.isDead = this.autoRelive = false;
    this.setAutoFight(false);
  }

  // Health of the guard and the boss, and the "advance" effect

  /**
   * Resets the health of the guard to 0 and that of the boss to 1. The server reports the guard's health only
   * if the guard is alive.
   */
  #forgetHealth(): void {
    this.#bossHp.set(this.CROSS_BOSS_NPC_ID1, 0).set(this.CROSS_BOSS_NPC_ID2, 1);
  }

  /** Returns the health of the guard or the boss, from 0 (dead) to 1 (full). */
  getBossHpByNpcID(npcId: number): number {
    return this.#bossHp.get(npcId) ?? 0;
  }

  get #isWayFree(): boolean {
    const { CROSS_BOSS_NPC_ID1: guard, CROSS_BOSS_NPC_ID2: boss } = this;
    return this.getBossHpByNpcID(guard) <= 0 && this.getBossHpByNpcID(boss) > 0;
  }

  #onNpcHp({ npcId, value }: AppEvents[typeof Events.npcHealthChanged]): void {
    this.#bossHp.set(npcId, Number(value));
    App.dispatch(Events.crossBossHealth);
    if (npcId === this.CROSS_BOSS_NPC_ID1) this.specialCheckGoEffect();
  }

  specialCheckGoEffect(): void {
    if (!this.#isWayFree || this.isReadyHp) return;
    this.isReadyHp = this.hpState = true;
    this.showGoGoGoEffect();
  }

  enterCrossBossCityState(flag: boolean, show = true): void {
    this.crossBossCityState = flag;
    if (show) this.showGoGoGoEffect();
  }
  exitBattleResultState(flag: boolean, show = true): void {
    this.battleResultState = flag;
    if (show) this.showGoGoGoEffect();
  }
  resetHpReady(): void {
    this.isReadyHp = false;
  }

  #clearForward(): void {
    this.hpState = this.crossBossCityState = this.battleResultState = false;
  }

  showGoGoGoEffect(): void {
    if (!this.hpState || !(this.crossBossCityState || this.battleResultState)) return;
    if (this.isRunning) {
      this.#clearForward();
      return;
    }
    if (!this.#isWayFree) return;
    this.isRunning = true;
    const holder = new Group();
    holder.touchEnabled = false;
    holder.touchChildren = false;
    holder.horizontalCenter = 0;
    holder.top = FORWARD_TOP;
    holder.width = 0;
    holder.height = 0;
    this.#forwardGrp = holder;
    LayerManager.addLayer(Layer.FLOAT_EFFECT, holder);
    this.#forward.show(holder, ConstD.getUIEffect('qianjin/'), 'qianjin');
    this.addOnceTimer(FORWARD_SECONDS, this.#endForward);
  }

  readonly #endForward = () => {
    this.#forward.dispose();
    this.#forwardGrp?.removeFromParent();
    this.#forwardGrp = undefined;
    this.isRunning = false;
  };

  // Death and revival

  on_isDead(value: boolean): void {
    this.#isRising = false;
    this.isDead = value;
    App.dispatch(Events.cityLifeChanged);
  }
  on_reliveTime(value: number): void {
    this.reliveTime = value;
    App.dispatch(Events.cityLifeChanged);
  }
  on_punishTime(value: number): void {
    this.punishTime = value;
  }

  get #canPay(): boolean {
    const { moneyType = 0, money = 0 } = this.crossBossActivityInfo ?? {};
    return this.owner.checkCurrencyEnough(moneyType, money);
  }

  checkTriggerReliveUI(): void {
    if (SceneManager.in.sceneType !== SceneType.CROSS_BOSS_CITY) return;
    if (!this.autoRelive) {
      App.dispatch(Events.cityLifeChanged);
      return;
    }
    if (!this.isDead) return;
    if (this.#canPay) {
      this.reliveCrossBoss(PAID);
      return;
    }
    Prompt.msgId('common_ingot_not_enough');
    this.autoRelive = false;
    App.dispatch(Events.crossReviveFailed);
    App.dispatch(Events.cityLifeChanged);
  }

  /** Requests to revive. `kind` 1: immediately, for money. `kind` 2: free, after the waiting time. */
  reliveCrossBoss(kind: number): void {
    const rise = () => {
      if (!this.isDead || this.#isRising) return;
      this.#isRising = true;
      this.owner.hall.reliveCrossBoss(kind);
    };
    if (kind !== PAID) rise();
    else if (!this.#canPay) Prompt.msgId('common_ingot_not_enough');
    else if (this.isDead && !this.#isRising) this.#pay(rise);
  }

  /**
   * Pays for a revival. The player must confirm the payment only if ingots replace missing bound ingots.
   */
  #pay(rise: () => void): void {
    const { moneyType = 0, money: num = 0 } = this.crossBossActivityInfo ?? {};
    const onCancel = () => {
      if (!this.isDead) return;
      this.autoRelive = false;
      App.dispatch(Events.crossReviveFailed);
    };
    const asking = { key: 'reliveCrossBoss', action: 'common_relive_now', isAgreed: true, onCancel };
    pay(this, { currencyArr: { moneyType, num } }, asking, rise);
  }

  onReliveCrossBoss(err: number): void {
    this.#isRising = false;
    if (!isRefused(err)) App.dispatch(Events.cityLifeChanged);
  }

  setAutoRelive(flag: boolean): void {
    this.autoRelive = flag;
  }

  // Automatic fights. `CrossServerBossMain` counts `autoFightCD` down.

  /** Number of seconds until the next automatic fight. */
  get autoFightCD(): number {
    return Math.max(0, this.#autoFightCD);
  }
  set autoFightCD(seconds: number) {
    this.#autoFightCD = seconds;
  }

  setAutoFight(flag: boolean): void {
    if (flag !== this.autoFight) this.autoFightCD = this.AUTO_FIGHT_CD;
    this.autoFight = flag;
    this.startCheckAutoFight();
  }

  startCheckAutoFight(): void {
    if (this.autoFight) this.addCycle(1000, this.#checkAutoFight);
    else this.stopCheckAutoFight();
  }
  stopCheckAutoFight(): void {
    this.removeTask();
  }

  /** Starts a fight if it is allowed now. Called every second while automatic fights are on. */
  readonly #checkAutoFight = () => {
    const isThere = SceneManager.in.sceneType === SceneType.CROSS_BOSS_CITY && this.isOpen;
    if (!isThere || this.isForecastTime > 0 || this.isDead || this.inPunishTime || this.autoFightCD) return;
    SceneManager.in.fightNpc([this.CROSS_BOSS_NPC_ID1, this.CROSS_BOSS_NPC_ID2]);
  };

  // Rankings

  getCrossBossPlayerRankList(): void {
    this.owner.hall.getCrossBossPlayerRankList();
  }
  getCrossBossPartyRankList(): void {
    this.owner.hall.getCrossBossPartyRankList();
  }
  getCrossBossLastPartyRankList(): void {
    this.owner.hall.getCrossBossLastPartyRankList();
  }
  getCrossBossPlayerDetailInfo(svrId: number, rid: number, openUI = true): void {
    this.#opensInfo = openUI;
    this.owner.hall.getCrossBossPlayerDetailInfo(svrId, rid);
  }

  get showPlayerRankList(): readonly CrossBossPlayerRankInfo[] {
    return this.#playerRanks;
  }

  onGetCrossBossPlayerRankList(list: readonly CrossBossPlayerRankInfo[] | undefined): void {
    const { rid, name } = this.owner;
    this.#playerRanks = [...(list ?? [])].sort((a, b) => a.rank - b.rank);
    const own = this.#playerRanks.findLast(rank => rank.rid === rid && rank.name === name);
    this.myPartyRankAndMyHurt.hurt = own?.hurt ?? 0;
    App.dispatch(Events.crossRankingsKnown);
  }

  #withItems(list: readonly Struct<'CrossBossPartyRank'>[]): CrossBossPartyRankInfo[] {
    return list.map(row => ({
      ...row,
      items: this.crossBossActivityInfo?.getGuildRankReward(row.rank) ?? [],
    }));
  }

  onGetCrossBossPartyRankList(list: readonly Struct<'CrossBossPartyRank'>[] | undefined): void {
    if (list) {
      this.partyRankList = this.#withItems(list);
      this.myPartyRank = this.partyRankList.findLast(({ partyId }) => partyId === this.owner.partyId);
      this.myPartyRankAndMyHurt.rank = this.myPartyRank?.rank ?? 0;
    }
    App.dispatch(Events.crossRankingsKnown);
  }

  onGetCrossBossLastPartyRankList(list: readonly Struct<'CrossBossPartyRank'>[] | undefined): void {
    const { rid, partyId } = this.owner;
    this.myPartyRankLast = undefined;
    if (list) {
      this.partyRankListLast = this.#withItems(list);
      this.myPartyRankLast = this.partyRankListLast.findLast(
        row => row.partyId === partyId && row.rid === rid,
      );
    }
    App.dispatch(Events.crossLastRanking);
  }

  onGetCrossBossPlayerDetailInfo(list: readonly PlayerDetail[] | undefined): void {
    const [info] = list ?? [];
    const opens = this.#opensInfo;
    this.#opensInfo = false;
    if (!info) return;
    this.info = info;
    if (opens) UI.in.openUI('CrossServerBossPlayerInfoView', info);
  }
}

classes.register('com.CrossBossCon', CrossBossCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.cityLifeChanged]: undefined;
    [Events.crossRankingsKnown]: undefined;
    [Events.crossBossHealth]: undefined;
    [Events.crossLastRanking]: undefined;
    [Events.crossReviveFailed]: undefined;
  }
}
