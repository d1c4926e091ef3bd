import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { TimerManager } from '#platform/core/TimerManager';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { hasRoom } from '../bag/hasRoom';
import { NewFunction } from '../functions/NewFunction';
import { PlayerCom, type RedCheck } from '../PlayerCom';
import { TaskCon } from '../tasks/TaskCon';
import type { firstRechargeCalls } from './calls';
import { FirstRechargeInfo, State } from './FirstRechargeInfo';

/** Code of the red point for gifts that the player can claim. */
export const RED = 12_200;

/** Values that FIRST_RECHARGE_AD can leave out. */
const DEFAULTS = { time: 60, count: 3, level: 10, taskId: 10_160 };

function advertRules(): typeof DEFAULTS {
  const { time, count, level, taskId } = Data.getSystemParam('FIRST_RECHARGE_AD') ?? {};
  return {
    time: time || DEFAULTS.time,
    count: count || DEFAULTS.count,
    level: level || DEFAULTS.level,
    taskId: taskId || DEFAULTS.taskId,
  };
}

/** Offers for the player's first payment. The main interface shows adverts for them. */
export class FirstChargeCon extends PlayerCom implements Handles<typeof firstRechargeCalls> {
  static in: FirstChargeCon | undefined;

  /** Offers, sorted by ID. */
  infoArr: readonly FirstRechargeInfo[] = [];
  /** Seconds between closing an advert and showing the next one. */
  showTime = DEFAULTS.time;
  /** Number of adverts that can still be shown before the next login. */
  showCount = DEFAULTS.count;
  private showedAd = false;
  #isAdShown = false;
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED, () => this.infoArr.some(({ isCanClaim }) => isCanClaim)],
  ];

  override onCreate(): void {
    super.onCreate();
    const onChange = ({ id }: FirstRechargeInfo) => {
      this.handlerRechargeAd();
      App.dispatch(Events.firstChargeChanged, { id });
    };
    this.infoArr = Data.getData('FirstRecahrgeData')
      .map(row => new FirstRechargeInfo(row, onChange))
      .sort((a, b) => a.id - b.id);
    this.getFirstRechargeList();
    if (!Data.getSystemParam('FIRST_RECHARGE_AD')) return;
    const { time, count } = advertRules();
    this.showTime = time;
    this.showCount = count;
    this.handlerRechargeAd();
  }

  override onDestroy(): void {
    TimerManager.removeTask(this.hashCode);
    super.onDestroy();
  }

  /** Offer that is available now. */
  get curInfo(): FirstRechargeInfo | undefined {
    return this.infoArr.find(({ isInCycle }) => isInCycle);
  }
  getInfoById(id: number): FirstRechargeInfo | undefined {
    return this.infoArr.find(info => info.id === id);
  }

  getFirstRechargeList(): void {
    this.owner.hall.getFirstRechargeList();
  }

  claimFirstRechargeReward(id: number): void {
    if (this.getInfoById(id)?.isCanClaim && hasRoom()) this.owner.hall.claimFirstRechargeReward(id);
  }

  onGetFirstRechargeList(list: readonly Struct<'FirstRechargeState'>[]): void {
    for (const { id, status, closeTime } of list) {
      const info = this.getInfoById(id);
      if (info) {
        info.closeTime = closeTime;
        // Must be set last, because this updates an open window, which also shows `closeTime`.
        info.status = status;
      }
    }
    this.#checkRedPoint();
  }

  onClaimFirstRechargeReward(id: number): void {
    const info = this.getInfoById(id);
    if (!info) return;
    info.status = State.TAKEN;
    this.#checkRedPoint();
    UI.in.closeUI('FirstRechargeMainView');
  }

  onRecharge(): void {
    this.#checkRedPoint();
  }

  #checkRedPoint(): void {
    if (NewFunction.isOpen(Feature.FIRST_RECHARGE)) RedManager.addCheckType(RED);
  }

  // Adverts for the first payment. The first one is shown immediately, later ones some time after the player has closed
  // the previous one.

  get showRechargeAd(): boolean {
    return this.#isAdShown;
  }

  onLevel(): void {
    this.handlerRechargeAd();
  }

  /** Starts or stops the adverts. Called when one of their conditions may have changed. */
  handlerRechargeAd(): void {
    const { level, taskId } = advertRules();
    const isOffered =
      this.curInfo?.isCanBuy &&
      this.owner.level >= level &&
      this.showCount > 0 &&
      TaskCon.in?.isTaskDone(taskId);
    if (!isOffered) {
      TimerManager.removeTask(this.hashCode);
      this.#isAdShown = false;
      return;
    }
    App.dispatch(Events.firstChargeAdChanged);
    if (this.showedAd) {
      // Has no effect if the timer is already running.
      TimerManager.addCycleTask(this.showTime * 1000, this.#showAd, this);
    } else {
      this.showedAd = true;
      this.#showAd();
    }
  }

  #showAd(): void {
    TimerManager.removeTask(this.hashCode);
    this.#isAdShown = true;
    App.dispatch(Events.firstChargeAdChanged);
  }

  onCloseAd(): void {
    if (!this.#isAdShown) return;
    this.#isAdShown = false;
    this.showCount--;
    this.handlerRechargeAd();
  }
}

classes.register('com.FirstChargeCon', FirstChargeCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.firstChargeChanged]: { id: number };
    [Events.firstChargeAdChanged]: undefined;
  }
}
