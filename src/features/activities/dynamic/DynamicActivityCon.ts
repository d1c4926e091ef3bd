import { Claim } from '#data/Claims';
import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App, type AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { GameLog } from '#platform/core/log';
import { hasRoom } from '#player/bag/hasRoom';
import { PlayerCom } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import { inTurn } from '#ui/inTurn';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { Activity, type Config, typeOf } from '../activityTypes';
import type { MonsterNianData } from '../games/monsterNian/MonsterNianData';
import * as games from '../games/requests';
import * as login from '../login/requests';
import * as offers from '../offers/requests';
import * as plans from '../plans/requests';
import { RankTargetRewardInfo2 } from '../ranks/pointRewards';
import * as ranks from '../ranks/requests';
import * as recharges from '../recharges/requests';
import { always, install, type OperationsOf, type Requester, refuse } from '../requests';
import * as shops from '../shops/requests';
import { TimeLimitSubData } from '../TimeLimitSubData';
import * as targets from '../targets/requests';
import type { SpinLog } from '../turntables/calls';
import * as turntables from '../turntables/requests';
import { linesOf, POOL_SHARE, type TurntableLogInfo } from '../turntables/TurntableLogInfo';
import type { OperationRow, operationCalls } from './calls';

const RED_POINT = 10_045;

/**
 * Types of the activities that can use ranking points. `pointPropName` in the activity's record is the name of the
 * player's property with the points.
 */
const WITH_POINTS: readonly number[] = [
  Activity.RANKING,
  Activity.TURNTABLE,
  Activity.WHEEL,
  Activity.JACKPOT,
];

/** Item that pays for throws of the board game. */
const DICE = 63;
/** Item that pays for draws from wishes. */
const WISH_TOKEN = 61;

/** Milliseconds that the player must wait between two shots at the activity boss. */
const BULLET_PAUSE = 5000;
/** Type of the scene whose entry rules also apply to the activity boss. */
const LINK_BOSS_RULES = SceneType.MATERIAL_DUNGEON;

type ByType = Record<number, TimeLimitSubData[]>;
/** Creates an empty object without a prototype. Its keys come from operators, so a key could be "constructor". */
const byName = <T>(): Record<string, T> => Object.create(null);

export interface DynamicActivityCon
  extends OperationsOf<typeof operationCalls>,
    games.OperatorCalls,
    login.OperatorCalls,
    offers.OperatorCalls,
    plans.OperatorCalls,
    ranks.OperatorCalls,
    recharges.OperatorCalls,
    shops.OperatorCalls,
    targets.OperatorCalls,
    turntables.OperatorCalls {}

/**
 * Activities that operators add, change and remove at any time. The requests and answers of each type are in the
 * `requests.ts` of its feature. Other code must look up an activity by its ID each time, because a new list replaces
 * all records.
 */
export class DynamicActivityCon extends PlayerCom implements Requester {
  static in: DynamicActivityCon | undefined;

  private readonly _infoMap = new Map<number, TimeLimitSubData>();
  private readonly _infoMapByTypeAndActId = new Map<number, Map<number, TimeLimitSubData>>();
  private readonly _infoMapByFuncId = new Map<number, TimeLimitSubData[]>();
  /** Activities with ranking points. The keys are `pointPropName` and the type of the activity. */
  infoArrMapByRankName = byName<ByType>();

  private readonly _rewardInfoArrMap = new Map<number, RankTargetRewardInfo2[]>();
  private readonly logMap = new Map<number, TurntableLogInfo[]>();
  /** Time of the player's last shot at the activity boss, on the engine's clock in milliseconds. */
  private bulletCd = 0;
  /** True while the client waits for the server's answer to a boss challenge. */
  private lock = false;
  /** Whether the window of the recharge ranking has opened automatically. This happens only once. */
  openFeedback = false;

  override onCreate(): void {
    super.onCreate();
    this.#makePointRewards();
    this.addL(Events.recharged, this.#onRecharge);
    this.addL(`${Events.itemsChanged}_${DICE}`, this.triggerRedTip);
    this.addL(`${Events.itemsChanged}_${WISH_TOKEN}`, this.triggerRedTip);
    // Some turntables have a red point while the player can pay for a spin.
    this.addL(Events.moneyChanged, this.triggerRedTip);
  }

  override onDestroy(): void {
    this.#release();
    super.onDestroy();
  }

  // List of activities

  onGetOperationList(rows: readonly OperationRow[]): void {
    this.#release();
    for (const row of rows) this.creatInfo(row);
    this.#announceChange();
  }

  onAddOperation(row: OperationRow): void {
    this.creatInfo(row);
    this.#announceChange();
  }

  onDelOperation(id: number): void {
    const info = this._infoMap.get(id);
    if (info) this.#remove(info);
    this.#announceChange();
  }

  #announceChange(): void {
    App.dispatch(Events.activitiesChanged);
    this.triggerRedTip();
  }

  /**
   * Returns the activity with the ID of `row`, and updates the activity's end time. Creates the activity if it isn't
   * known yet. If the configuration is invalid, logs a warning and returns undefined.
   */
  creatInfo(row: OperationRow): TimeLimitSubData | undefined {
    try {
      const info = this._infoMap.get(row.id) ?? makeInfo(row);
      info.setStruct({ endTime: row.stopTime });
      this.setInfoDetails(info);
      return info;
    } catch (failure) {
      GameLog.warning(`The activity ${row.id} of type ${row.type} can't be shown`, failure);
      return undefined;
    }
  }

  /** Adds the activity to all maps, and requests its state. Extensions can call this method by its name. */
  private setInfoDetails(info: TimeLimitSubData): void {
    const { mainActivityId: id, type, activityId, funcId, data } = info;
    this._infoMap.set(id, info);
    const sameType = this._infoMapByTypeAndActId.get(type) ?? new Map();
    this._infoMapByTypeAndActId.set(type, sameType.set(activityId, info));
    const shown = this._infoMapByFuncId.get(funcId) ?? [];
    if (!shown.includes(info)) shown.push(info);
    this._infoMapByFuncId.set(
      funcId,
      shown.sort((a, b) => a.orderIndex - b.orderIndex),
    );

    if (type === Activity.RANKING) this.#countPoints(info);
    typeOf(type)?.arrives?.(this.owner.hall, id);
    if (!WITH_POINTS.includes(type) || !data?.pointPropName) return;
    this.infoArrMapByRankName[data.pointPropName] ??= {};
    const sameField = this.infoArrMapByRankName[data.pointPropName];
    sameField[type] ??= [];
    if (!sameField[type].includes(info)) sameField[type].push(info);
  }

  #remove(info: TimeLimitSubData): void {
    const { mainActivityId, type, activityId, funcId, data } = info;
    data?.onDestroy?.();
    drop(this._infoMapByFuncId.get(funcId), info);
    this._infoMap.delete(mainActivityId);
    // A newer run of the activity has the same key in this map and must stay.
    const sameType = this._infoMapByTypeAndActId.get(type);
    if (sameType?.get(activityId) === info) sameType.delete(activityId);
    if (WITH_POINTS.includes(type)) drop(this.infoArrMapByRankName[data?.pointPropName]?.[type], info);
  }

  #release(): void {
    for (const { data } of this._infoMap.values()) data?.onDestroy?.();
    this._infoMap.clear();
    this._infoMapByTypeAndActId.clear();
    this._infoMapByFuncId.clear();
    this.infoArrMapByRankName = byName<ByType>();
  }

  // Lookups

  getInfoById(id: number): TimeLimitSubData | undefined {
    return this._infoMap.get(id);
  }

  recordOf(id: number) {
    return this.getInfoById(id)?.data;
  }

  getInfoByTypeAndActId(type: number, activityId: number): TimeLimitSubData | undefined {
    return this._infoMapByTypeAndActId.get(type)?.get(activityId);
  }

  getInfosByType(type: number): TimeLimitSubData[] {
    return [...(this._infoMapByTypeAndActId.get(type)?.values() ?? [])].sort(
      (a, b) => a.activityId - b.activityId,
    );
  }

  /** Returns the activities of a game feature, sorted by `orderIndex`. */
  getInfoArrByFuncId(funcId: number): readonly TimeLimitSubData[] {
    return this._infoMapByFuncId.get(funcId) ?? [];
  }

  // Red points

  override triggerRedTip(): void {
    RedPrompt.instance.checkDynamicRedTip();
    RedManager.addCheckType(RED_POINT);
  }

  checkTab(info: TimeLimitSubData | undefined): boolean {
    return !!info?.checkRed();
  }

  checkEntry(funcId: number): boolean {
    return this.getInfoArrByFuncId(funcId).some(info => info.checkRed());
  }

  // Rewards for points in a ranking

  #makePointRewards(): void {
    for (const row of Data.getData('CrossSvrPointRewardData')) {
      const reward = new RankTargetRewardInfo2(row);
      const others = this._rewardInfoArrMap.get(reward.rankId) ?? [];
      this._rewardInfoArrMap.set(reward.rankId, [...others, reward]);
    }
    for (const rewards of this._rewardInfoArrMap.values()) rewards.sort((a, b) => a.times - b.times);
  }

  getRewardInfoArr(rankId: number): readonly RankTargetRewardInfo2[] {
    return this._rewardInfoArrMap.get(rankId) ?? [];
  }

  /** Returns the first reward of a ranking that wasn't claimed yet, or the last one if all were claimed. */
  getCurRewardInfo(rankId: number): RankTargetRewardInfo2 | undefined {
    const rewards = this.getRewardInfoArr(rankId);
    return rewards.find(reward => reward.get_status() !== Claim.TAKEN) ?? rewards.at(-1);
  }

  #countPoints({ activityId, data }: TimeLimitSubData): void {
    if (data) for (const reward of this.getRewardInfoArr(activityId)) reward.count(data);
  }

  /** Called when any property of the player has changed. Updates the rankings that read this property. */
  onOwnerProp(name: string): void {
    for (const info of this._infoMapByTypeAndActId.get(Activity.RANKING)?.values() ?? []) {
      const { pointPropName, rewardNumPropName } = info.data ?? {};
      if (name === pointPropName || name === rewardNumPropName) this.#countPoints(info);
    }
  }

  reqRankPointReward(id: number): boolean {
    const reward = this.getCurRewardInfo(this.getInfoById(id)?.activityId ?? 0);
    if (reward?.get_status() !== Claim.READY) return refuse('double_eleven_reward_no_get');
    this.owner.hall.reqRankPointReward(id);
    return true;
  }

  onReqRankPointReward(id: number, ret: number): void {
    const info = this.getInfoById(id);
    if (!isRefused(ret) && info) {
      this.#countPoints(info);
      this.triggerRedTip();
    }
  }

  // Logs and jackpots of turntables

  getLogs(id: number): readonly TurntableLogInfo[] {
    return this.logMap.get(id) ?? [];
  }

  onGetTurntableOperHistory(id: number, logs: readonly SpinLog[]): void {
    this.#keepLogs(id, logs);
    App.dispatch(Events.turntableLogKnown, { id });
  }

  onGetPoolTurntableHistory(id: number, logs: readonly SpinLog[]): void {
    this.#keepLogs(id, logs, id);
    App.dispatch(Events.poolLogKnown, { id });
  }

  /**
   * Replaces all logs with a new one. Older logs aren't needed, because each page requests its log when the page is
   * shown.
   */
  #keepLogs(id: number, logs: readonly SpinLog[], ownerId?: number): void {
    this.logMap.clear();
    this.logMap.set(id, linesOf(logs, ownerId));
  }

  /**
   * Returns an item that represents a share of the jackpot. The size of the share depends on `rank`, the place in the
   * ranking.
   */
  getJackpotItem(pointName: string, rank: number): ItemLike | undefined {
    const pReward =
      this.infoArrMapByRankName[pointName]?.[Activity.JACKPOT]?.[0]?.data?.rankItemNums?.[rank - 1];
    return pReward ? Item.getItemObject(0, POOL_SHARE, 1, JSON.stringify({ pReward })) : undefined;
  }

  // Rewards for reaching a number of spins. The client marks a reward as claimed before the server answers. If the
  // server refuses, the client requests the turntable's state again.

  /** Unused in this project, but kept for extensions. */
  receiveFinishRewardOper(id: number, index: number): boolean {
    const turntable = this.recordOf(id);
    if (turntable?.finishList[index] === Claim.TAKEN) return refuse('common_have_get');
    const reward = turntable?.finish[index];
    if (!reward || turntable.total < reward.num) return refuse('turntable_receive_reward_fail');
    this.owner.hall.receiveFinishRewardOper(id, index + 1);
    turntable.finishList[index] = Claim.TAKEN;
    return true;
  }

  onReceiveFinishRewardOper(id: number, ret: number): void {
    if (isRefused(ret)) this.owner.hall.getTurntableOperInfo(id);
    else App.dispatch(Events.turntableRewardTaken);
  }

  // Recharges and their ranking

  onGetFullSvrRanks(id: number, total: number, isOpen: number, ranking: string): void {
    const info = this.getInfoById(id);
    if (!info?.data) return;
    if (isOpen === 1 && !this.openFeedback) {
      this.openFeedback = true;
      const params = { funcId: info.funcId, dispatch: true };
      inTurn(() => UI.in.openUI('DynamicFeedbackView', params));
    }
    info.data.setServerData(total, ranking);
    App.dispatch(Events.serverRankingKnown);
  }

  #onRecharge(ingots: AppEvents[typeof Events.recharged]): void {
    for (const { data } of this.getInfosByType(Activity.SINGLE_RECHARGE)) data.setRechargeNum(ingots);
    App.dispatch(Events.singleRechargeGrew);
  }

  // Boss that players of several servers fight

  reqChallengeLinkBoss(id: number): boolean {
    if (this.lock || !hasRoom() || !SceneManager.in.checkCanEnterScene(LINK_BOSS_RULES, true)) return false;
    this.lock = true;
    this.owner.hall.reqChallengeLinkBoss(id);
    return true;
  }

  onChallengeLinkBoss(_id: number, ret: number): void {
    this.lock = false;
    if (isRefused(ret)) return;
    UI.in.closeUI('MonsterNianView');
    UI.in.closeUI('HomeCityView');
  }

  reqLinkBossBullet(id: number): boolean {
    const boss: MonsterNianData | undefined = this.recordOf(id);
    if (!boss) return false;
    const now = engineTime();
    const wait = this.bulletCd + BULLET_PAUSE - now;
    if (wait > 0) return refuse('time_limit_monster_bullet_cd', Math.ceil(wait / 1000));
    const { itemId, itemNum } = boss.config;
    const shoot = () => {
      this.bulletCd = now;
      this.owner.hall.reqLinkBossBullet(id);
    };
    pay(
      this,
      { itemArr: { itemId, num: itemNum, marketId: 0 } },
      { key: 'reqLinkBossBullet', neverAsks: true },
      shoot,
    );
    return true;
  }
}

function drop<T>(list: T[] | undefined, entry: T): void {
  const index = list?.indexOf(entry) ?? -1;
  if (index >= 0) list!.splice(index, 1);
}

function makeInfo(row: OperationRow): TimeLimitSubData {
  const { id, actId: activityId, name: tabName, ...same } = row;
  if (!typeOf(row.type)) GameLog.warning(`The activity ${id} has the unknown type ${row.type}`);
  return new TimeLimitSubData({ ...same, activityId, tabName }, id, configOf(row));
}

function configOf({ id, cfg }: OperationRow): Config {
  const config: unknown = Functor.parse(cfg);
  if (config && typeof config === 'object') return config;
  if (cfg) GameLog.warning(`The activity ${id} has a configuration that can't be read`);
  return {};
}

const features = [games, login, offers, plans, ranks, recharges, shops, targets, turntables];
install(
  DynamicActivityCon,
  [{ getOperationList: always }, ...features.map(feature => feature.operationChecks)],
  features.map(feature => feature.operationAnswers),
);

classes.register('com.DynamicActivityCon', DynamicActivityCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.serverRankingKnown]: undefined;
  }
}
