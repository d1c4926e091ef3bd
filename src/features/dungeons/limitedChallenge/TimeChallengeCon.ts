import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { limitedCalls } from './calls';
import { TimeChallengeInfo } from './TimeChallengeInfo';

/** Red point codes by challenge ID. */
export const RED_POINTS: Readonly<Record<number, number>> = { 1: 10_901, 2: 13_201, 3: 13_301, 4: 13_401 };

/**
 * Component for limited challenges, which are only open at certain times. Each round of a challenge has one
 * boss. The player can pass each round only once.
 */
export class TimeChallengeCon extends PlayerCom implements Handles<typeof limitedCalls> {
  static in: TimeChallengeCon | undefined;

  readonly timeChallengeInfoDic = new Map<number, TimeChallengeInfo>();
  /** True once the server has sent the passed rounds of any challenge. */
  isFinishedInit = false;
  /** IDs of the challenges whose passed rounds the server has sent. */
  readonly #told = new Set<number>();

  protected override readonly redChecks = Object.entries(RED_POINTS).map(
    ([id, code]): RedCheck => [code, roundId => this.checkTimeLimitRed(Number(id), roundId)],
  );

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('TimeChallengeData')) {
      const challenge = new TimeChallengeInfo(row);
      this.timeChallengeInfoDic.set(challenge.id, challenge);
      challenge.set_defaultCurRoundInfo(0, false);
      const { triggerRedTip } = this;
      CronTriggerUtils.registerTriggerCycle(challenge.cycleId, triggerRedTip, triggerRedTip, this);
    }
  }

  override onDestroy(): void {
    const { triggerRedTip } = this;
    for (const { cycleId } of this.timeChallengeInfoDic.values())
      CronTriggerUtils.removeTriggerCycle(cycleId, triggerRedTip, triggerRedTip, this);
    super.onDestroy();
  }

  getTimeChallengeInfoById(id: number | string | undefined): TimeChallengeInfo | undefined {
    return this.timeChallengeInfoDic.get(Number(id));
  }

  #roundOf(id: number, roundId: number) {
    return this.timeChallengeInfoDic.get(id)?.getRoundInfoById(roundId);
  }

  /** Returns the time when the challenge closes, in server seconds. Returns 0 while it is closed. */
  getEndTime(id: number): number {
    return (this.timeChallengeInfoDic.get(id)?.endTime ?? 0) / 1000;
  }

  /** Returns the lowest ID of the open challenges, or 0 if none is open. */
  getOpenChallengeId(): number {
    const open = [...this.timeChallengeInfoDic.values()].filter(({ isOpen }) => isOpen);
    return open.length ? Math.min(...open.map(({ id }) => id)) : 0;
  }

  checkTimeLimitRed(id: number, roundId: number): boolean {
    const challenge = this.timeChallengeInfoDic.get(id);
    if (!challenge?.isOpen) return false;
    if (challenge.funcId && !NewFunction.isOpen(challenge.funcId)) return false;
    const { curRoundInfo: round } = challenge;
    return round?.id === roundId && !round.isPass && challenge.showRedTip;
  }

  reqChallengeLimitedTimeBoss(id: number, roundId: number): boolean {
    if (!hasRoom()) return false;
    if (!SceneManager.in.checkCanEnterScene(SceneType.LIMITED_CHALLENGE)) return false;
    const round = this.#roundOf(id, roundId);
    if (!round) return false;
    if (!round.isReached || round.isPass) {
      Prompt.msgId(round.isReached ? 'common_have_pass' : 'common_pass_pre_round_first');
      return false;
    }
    this.owner.hall.reqChallengeLimitedTimeBoss(id, roundId);
    UI.in.closeUI('LimitedChallengeView');
    return true;
  }

  reqLimitedTimeBossRank(id: number, roundId: number): boolean {
    if (!this.#roundOf(id, roundId)) return false;
    this.owner.hall.reqLimitedTimeBossRank(id, roundId);
    return true;
  }

  /** Called by `LimitedTimeBossRoom` after a victory. */
  setTimeChallengeInfoPass(id: number, roundId: number): void {
    const round = this.#roundOf(id, roundId);
    round?.set_isPass(true);
    round?.timeChallengeInfo.set_curRoundInfo(round.nextRoundInfo);
  }

  // Server calls

  onSysLimitedTimeBoss(id: number, states: readonly Struct<'LimitedPass'>[]): void {
    const challenge = this.timeChallengeInfoDic.get(id);
    if (!challenge) return;
    for (const { bossId, isPass } of states) this.#roundOf(id, bossId)?.set_isPass(isPass);
    if (!this.isFinishedInit) {
      this.isFinishedInit = true;
      for (const each of this.timeChallengeInfoDic.values()) each.set_defaultCurRoundInfo();
      App.dispatch(Events.challengesKnown);
    } else if (!this.#told.has(id)) challenge.set_defaultCurRoundInfo();
    this.#told.add(id);
    this.triggerRedTip();
  }

  /**
   * Shows a message if the server refuses the fight. If the server accepts the fight, it creates the fight's
   * room after this call.
   */
  onChallengeLimitedTimeBoss(ret: number): void {
    tellRefusal(ret);
  }

  onLimitedTimeBossRank(id: number, roundId: number, rows: readonly Struct<'LimitedRank'>[]): void {
    if (rows.length) this.#roundOf(id, roundId)?.set_rankInfoArr(rows);
  }
}

classes.register('com.TimeChallengeCon', TimeChallengeCon);
