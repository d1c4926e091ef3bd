import { AbilityUtils } from '#data/AbilityUtils';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import { SceneType } from '#data/scenes';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { CallLater } from '#platform/core/CallLater';
import { classes, isA } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { GameLog } from '#platform/core/log';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { type FuncChanges, type Hero, HeroCom } from '#player/HeroCom';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import { VipManager } from '#player/vip/VipManager';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import { UI } from '#ui/UI';
import { SpecialBossCon } from '../special/SpecialBossCon';
import type { demonSlayCalls } from './calls';
import { attributesOf, DemonSlayInfo, DemonSlayLevel } from './DemonSlayInfo';

/** Codes of red points. */
export const Red = {
  FREE: 121_001,
  BOSS: 121_002,
  SPEED: 121_003,
  CLAIM: 121_004,
  BAR: 121_005,
  BUY: 121_006,
} as const;
const SPEED_UP = { itemId: 28, num: 1, marketId: 222 };

export const speedUpCost = () => Data.getSystemParam('CUTSOUL_SPEEDUP') ?? SPEED_UP;
/** Returns the server time in seconds, with decimals. */
const now = () => DateUtils.serverNow / 1000;

/**
 * Component for demon slaying. A run takes a fixed time and gives experience, which increases the attributes
 * of all heroes.
 */
export class DemonSlay extends HeroCom implements Handles<typeof demonSlayCalls> {
  static in: DemonSlay | undefined;

  readonly items = new Map<number, DemonSlayInfo>();
  /** Levels by the number that players see. */
  readonly levelItems = new Map<number, DemonSlayLevel>();
  /** Levels by ID. */
  readonly levelMap = new Map<number, DemonSlayLevel>();
  /** True while a request to enter the room waits for its answer. */
  lock = false;
  /** Power that one point of experience gives. Negative until it has been calculated. */
  abilityUnit = -1;
  /** Number of free runs per day. */
  freeTimes = 1;
  /** True until the player has seen the red point for speeding up a run. */
  isShowSpeedRed = true;
  /** True until the player has seen the red point for buying a run. */
  isShowBuyRed = true;
  levelAtt: readonly Prop[] | undefined;
  expAtt: readonly Prop[] | undefined;

  override onCreate(): void {
    super.onCreate();
    const rows = [...Data.getData('CutSoulDate')].sort(
      (a, b) => Number(a.levelLowerLimit ?? 0) - Number(b.levelLowerLimit ?? 0),
    );
    let previous: DemonSlayInfo | undefined;
    for (const row of rows) {
      const info = new DemonSlayInfo(row);
      this.items.set(info.id, info);
      if (previous) previous.nextInfo = info;
      previous = info;
    }
    for (const row of Data.getData('CutSoulLvData')) {
      const level = new DemonSlayLevel(row);
      this.levelItems.set(level.showLevel, level);
      this.levelMap.set(level.id, level);
    }
    this.triggerRedTip();
    this.refreshAllHero();
    // Special bosses can require a level of demon slaying.
    CallLater.add(() => SpecialBossCon.in?.get_sysInfo().updateBossIsUnlock(), this);
  }

  // Red points

  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.FREE, () => this.freeTimes > this.owner.cutSoulTimes],
    [Red.BOSS, () => this.owner.cutSoulBossNum > 0],
    [Red.SPEED, () => this.#isUnderWay() && this.#canSpeedUp() && this.isShowSpeedRed],
    [Red.CLAIM, () => this.#endTime > 0 && this.#endTime <= now()],
    [Red.BUY, () => this.checkBuy()],
  ];

  /** Time when the current run ends, in server seconds. 0 if there is no run. */
  get #endTime(): number {
    const { lastCutSoulRoomStartTime: start, cutSoulRoomId } = this.owner;
    const info = this.getInfoById(cutSoulRoomId);
    return start && info ? start + info.duration : 0;
  }

  #isUnderWay(): boolean {
    return this.#endTime > now();
  }

  #canSpeedUp(): boolean {
    const { itemId, num } = speedUpCost();
    return (BagItems.in?.getItemNumByItemId(itemId) ?? 0) >= num;
  }

  checkBuy(): boolean {
    const { cutSoulTimes, lastCutSoulRoomStartTime } = this.owner;
    return (
      cutSoulTimes >= this.freeTimes && this.runsToBuy > 0 && !lastCutSoulRoomStartTime && this.isShowBuyRed
    );
  }

  /** Number of runs that the player can still buy today. It depends on the VIP level. */
  get runsToBuy(): number {
    const { vipLevel, cutSoulTimes } = this.owner;
    const bought = Math.max(0, cutSoulTimes - this.freeTimes);
    return (VipManager.instance?.getVipAddCount(VipRight.DEMON_SLAYING, vipLevel) ?? 0) - bought;
  }

  // Data of runs and levels

  /** Returns the settings with this ID, or the settings for the player's level if the ID is unknown. */
  getInfoById(id: number): DemonSlayInfo | undefined {
    return this.items.get(id) ?? this.getCurrentInfo();
  }

  /** Returns the settings for the player's level. */
  getCurrentInfo(): DemonSlayInfo | undefined {
    return [...this.items.values()]
      .sort((a, b) => a.id - b.id)
      .findLast(({ level }) => level <= this.owner.level);
  }

  /**
   * Settings of the current run. Without a run, these are the settings of the current demon slaying room.
   * Outside of such a room, they depend on the player's level.
   */
  get presentInfo(): DemonSlayInfo | undefined {
    const { lastCutSoulRoomStartTime, cutSoulRoomId } = this.owner;
    const { room } = SceneManager.in;
    const here = isA(room, 'CutSoulRoom') ? room.cutSoulId : 0;
    return this.getInfoById(lastCutSoulRoomStartTime ? cutSoulRoomId : here);
  }

  getLevelInfo(level = this.owner.cutSoulLv): DemonSlayLevel | undefined {
    return this.levelItems.get(level);
  }

  getLevelById(id: number): number {
    return this.levelMap.get(id)?.showLevel ?? 0;
  }

  getAbilityByExp(exp: number): number {
    if (this.abilityUnit < 0) this.abilityUnit = AbilityUtils.calculateAttListAbility(attributesOf(1));
    return exp * this.abilityUnit;
  }

  // Requests

  reqEnterCutSoulRoom(): void {
    if (this.lock || !hasRoom()) return;
    if (!SceneManager.in.checkCanEnterScene(SceneType.DEMON_SLAYING, true)) return;
    if (!NewFunction.isOpen(Feature.DEMON_SLAYING, true)) return;
    this.lock = true;
    this.owner.hall.reqEnterCutSoulRoom();
  }

  /** Price of the next run that the player must pay for. */
  get nextPrice(): { moneyType: number; num: number } | undefined {
    const ordinal = this.owner.cutSoulTimes - this.freeTimes + 1;
    return Data.getSystemParam('CUTSOUl_BUYNUM')?.[ordinal];
  }

  reqStarCutSoulRoom(): void {
    const request = () => this.owner.hall.reqStarCutSoulRoom();
    if (this.freeTimes > this.owner.cutSoulTimes) {
      request();
      return;
    }
    if (!this.nextPrice) {
      Prompt.msg(VipManager.instance?.getVipAddCountTipMsg(VipRight.DEMON_SLAYING) ?? '');
      return;
    }
    pay(
      this,
      () => ({ currencyArr: this.nextPrice }),
      { key: 'reqStarCutSoulRoom', action: 'cut_soul_buy_time_msg' },
      request,
    );
  }

  reqCallCutSoulBoss(): void {
    pauseTaps();
    this.owner.hall.reqCallCutSoulBoss();
  }

  reqGetCutSoulExp(): void {
    this.owner.hall.reqGetCutSoulExp();
  }

  reqSpeedUpCutSoul(): void {
    if (this.#canSpeedUp()) {
      this.owner.hall.reqSpeedUpCutSoul();
      return;
    }
    const { itemId, num, marketId } = speedUpCost();
    const item = Player.in?.shop?.getMarketItemInfo(marketId);
    const missing = num - (BagItems.in?.getItemNumByItemId(itemId) ?? 0);
    UI.in.openUI('BuyMaterialWindow', { item, num: missing });
  }

  // Server calls

  #answered(
    ret: number,
    code:
      | typeof Events.demonRunChanged
      | typeof Events.demonsChanged
      | typeof Events.demonExpTaken
      | typeof Events.demonRunHurried,
  ): boolean {
    if (isRefused(ret)) return false;
    App.dispatch(code);
    this.triggerRedTip();
    return true;
  }

  onEnterCutSoulRoom(ret: number): void {
    this.lock = false;
    if (this.#answered(ret, Events.demonRunChanged)) UI.in.closeUI('DemonSlayMainView');
  }

  onStarCutSoulRoom(ret: number): void {
    this.#answered(ret, Events.demonRunChanged);
  }

  onCallCutSoulBoss(ret: number): void {
    this.#answered(ret, Events.demonsChanged);
  }

  onGetCutSoulExp(ret: number): void {
    this.#answered(ret, Events.demonExpTaken);
  }

  onSpeedUpCutSoul(ret: number): void {
    this.#answered(ret, Events.demonRunHurried);
  }

  /**
   * Called when a run has started or ended. If a run has started, updates the red points again when the run
   * ends.
   */
  onStartTimeChange(): void {
    if (this.#isUnderWay()) {
      CronTriggerUtils.registerTriggerAbsoluteTime(this.#endTime * 1000, this.triggerRedTip, this);
    }
    this.triggerRedTip();
  }

  // Hero attributes

  override onPropsAdd(): void {
    if (!NewFunction.isOpen(Feature.DEMON_SLAYING)) return;
    if (this.levelAtt) GameLog.warning('onlevelAttAdd has atts');
    if (this.expAtt) GameLog.warning('onexpAttAdd has atts');
    const level = this.getLevelInfo();
    this.levelAtt = level?.getLevelAtt();
    this.expAtt = level?.getExpAtt();
  }

  override onPropsDel(): void {
    this.levelAtt = this.expAtt = undefined;
  }

  #apply(hero: Hero, isRemove: boolean): void {
    this.applyAttList(hero, 'CutS_lv_{0}', this.levelAtt, isRemove);
    this.applyAttList(hero, 'CutS_exp_{0}', this.expAtt, isRemove);
  }

  override addProps(hero: Hero): void {
    this.#apply(hero, false);
  }

  override delProps(hero: Hero): void {
    this.#apply(hero, true);
  }

  override onPropsRefreshByFunc(changes: FuncChanges): void {
    if (changes.some(({ funcId }) => funcId === Feature.DEMON_SLAYING)) this.refreshAllHero();
  }
}

classes.register('com.DemonSlay', DemonSlay);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.demonRunChanged]: undefined;
    [Events.demonRewardAdded]: undefined;
    [Events.demonsChanged]: undefined;
    [Events.demonExpTaken]: undefined;
    [Events.demonRunHurried]: undefined;
  }
}
