import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { befailCalls } from './calls';

const CHALLENGE_RED = 20_612;
const AWARD_RED = 20_613;
const DEFAULT_ACTIVITY = 1014;
const DEFAULT_KILL_AWARD = 6556;

/** Component for the boss of a scheduled activity. All players fight the same boss. */
export class BossBefail extends PlayerCom implements Handles<typeof befailCalls> {
  bossInfo = { hp: 0, maxHp: 0 };
  /** True while the boss is alive. Undefined until the server sends the state of the boss. */
  isLive: boolean | undefined;
  /** True if the server has sent the boss's health. Later changes of `isLive` arrive separately. */
  initLive = false;
  /** True if the player is in the damage ranking. */
  hasRank = false;
  /** True if the player has fought during the current activity. */
  isBattled = false;
  /** True until the server answers the request for a fight. */
  isBattleReq = false;
  protected override readonly redChecks: readonly RedCheck[] = [
    [CHALLENGE_RED, () => this.checkCanChallenge()],
    [AWARD_RED, () => this.checkReward()],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const id of this.#cycles) {
      CronTriggerUtils.registerTriggerCycle(id, this.#onStart, this.#onEnd, this);
    }
  }

  override onDestroy(): void {
    for (const id of this.#cycles) {
      CronTriggerUtils.removeTriggerCycle(id, this.#onStart, this.#onEnd, this);
    }
    super.onDestroy();
  }

  get #cycles(): readonly number[] {
    const id = Data.getSystemParam('BOSS_BEFAIL_ACT_ID') ?? DEFAULT_ACTIVITY;
    return Data.getItem('ActivityMgrData', id)?.cycleList ?? [];
  }

  readonly #onStart = () => this.onCron(true);
  readonly #onEnd = () => this.onCron(false);

  onCron(isStart: boolean): void {
    if (isStart) this.isBattled = false;
    else this.hasRank = false;
    this.#tell();
  }

  #tell(): void {
    this.triggerRedTip();
    App.dispatch(Events.sealedBossChanged);
  }

  // Red points

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.BEFAIL_BOSSES)) super.triggerRedTip();
  }

  checkCanChallenge(): boolean {
    const isRunning = this.#cycles.some(id => CronUtils.instance.getDefaultStartTime(id));
    return isRunning && !this.isBattled && !!this.isLive;
  }

  /** Condition of the red point. */
  checkReward(): boolean {
    return this.hasReward();
  }

  hasReward(): boolean {
    return !this.owner.bossBefailAwardGet && this.hasRank && !this.isLive;
  }

  // Requests

  reqBossBefailInfo(): void {
    this.owner.hall.reqBossBefailInfo();
  }

  /** Requests a fight against the boss. Returns true if the request was sent. */
  reqChallenegBossBefail(): boolean {
    if (!SceneManager.in.checkCanEnterScene(SceneType.BEFAIL_BOSS)) return false;
    if (!hasRoom() || this.isBattleReq) return false;
    this.isBattleReq = true;
    this.owner.hall.reqChallenegBossBefail();
    return true;
  }

  reqGetBossBefailAward(): void {
    if (!hasRoom() || !this.hasReward()) return;
    this.owner.hall.reqGetBossBefailAward();
  }

  // Server calls

  onBossBefailInfo(
    bossStr: Struct<'BossBefailInfo'> | undefined,
    myRankStr: Partial<Struct<'RRoomRankInfo'>> | undefined,
  ): void {
    if (!bossStr) return;
    const { hp = 0, maxHp = 0 } = bossStr;
    this.bossInfo = { hp, maxHp };
    if (!this.initLive) {
      this.initLive = true;
      this.isLive = hp > 0;
    }
    this.hasRank = myRankStr?.rid === this.owner.rid;
    this.#tell();
  }

  onChallenegBossBefail(ret: number): void {
    this.isBattleReq = false;
    if (!isRefused(ret)) this.isBattled = true;
  }

  onUpdateBossBefailState(isLive: boolean): void {
    this.isLive = isLive;
    this.#tell();
  }

  onGetBossBefailAward(ret: number): void {
    if (isRefused(ret)) return;
    const award = Data.getSystemParam('BOSS_BEFAIL_KILL_AWARD') ?? DEFAULT_KILL_AWARD;
    UI.in.openUI('GetRewardView', { items: DropGroupUtils.getAllDropItems(award) });
    this.#tell();
  }

  /** Called by the room when the damage ranking changes. */
  onRank(ranks: readonly { readonly rid: number }[]): void {
    if (ranks.some(({ rid }) => rid === this.owner.rid)) this.hasRank = true;
    this.triggerRedTip();
  }
}

classes.register('com.BossBefail', BossBefail);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.sealedBossChanged]: undefined;
  }
}
