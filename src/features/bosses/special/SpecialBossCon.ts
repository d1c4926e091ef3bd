/*
 * Checks the player's requests about special bosses before they go to the server, and applies the
 * server's answers to the boss objects of SpecialBossSysInfo. The list from the server passes
 * through the setters of the bosses before the store is marked as initialised, so the first load
 * raises one event instead of one for each changed value. Later answers and victories change the
 * same objects, whose setters inform the views. Methods that change progress refresh the red tips
 * afterwards, because the checks read these objects.
 */
import { SceneType } from '#data/scenes';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import { UI } from '#ui/UI';
import type { specialBossCalls } from './calls';
import { type SpecialBossInfo, SpecialBossSysInfo } from './SpecialBossInfo';

/** VIP level required for sweeping all bosses of a type at once. */
const SWEEP_VIP = 11;
export const Red = { CHALLENGE: 14_302, RESET: 14_303, SWEEP: 14_304 } as const;

/** Component for special bosses. Besides a player level, they can require other progress. */
export class SpecialBossCon extends PlayerCom implements Handles<typeof specialBossCalls> {
  static in: SpecialBossCon | undefined;
  #sysInfo: SpecialBossSysInfo | undefined;
  #viewIndex = 0;
  /**
   * The views bind their buttons with the same arguments in the same order, type before id.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.CHALLENGE, (type, id) => !!this.#ofType(type, id)?.isCanChallenge],
    [Red.RESET, (type, id) => !!this.#ofType(type, id)?.isCanReset],
    [
      Red.SWEEP,
      (type: number) => {
        // The first boss can stand for its whole type here, because funcId depends only on the
        // type. A type without bosses gives no red tip.
        const [boss] = this.get_sysInfo().getBosses(type);
        return !!boss && this.#isOpen(boss) && this.get_isCanSweep(type);
      },
    ],
  ];

  /** Returns the special boss `id` if it has this type, and if the game feature for the type is unlocked. */
  #ofType(type: number, id: number): SpecialBossInfo | undefined {
    const boss = this.#boss(id);
    return boss?.type === type && this.#isOpen(boss) ? boss : undefined;
  }

  get_sysInfo(): SpecialBossSysInfo {
    // Built on first use and then kept, so that this component and the views work on the same boss
    // objects.
    return (this.#sysInfo ??= new SpecialBossSysInfo());
  }

  /** Index of the tab from which the player has started the last fight. */
  get_viewIndex(): number {
    return this.#viewIndex;
  }

  #boss(id: number): SpecialBossInfo | undefined {
    return this.get_sysInfo().bosses.get(id);
  }

  #isOpen({ funcId }: SpecialBossInfo): boolean {
    // A type without an entry in FUNCTIONS has no funcId and counts as closed.
    return !!funcId && NewFunction.isOpen(funcId);
  }

  get_isCanSweep(type: number): boolean {
    // One boss that was passed before and is still open today is enough.
    const may = ({ isCanChallenge, isCanSweep }: SpecialBossInfo) => isCanChallenge && isCanSweep;
    return this.owner.vipLevel >= SWEEP_VIP && this.get_sysInfo().getBosses(type).some(may);
  }

  // Requests

  reqChallengeTrialBoss(bossId: number, tabIndex: number): void {
    const boss = this.#boss(bossId);
    if (!boss || !hasRoom()) return;
    if (!SceneManager.in.checkCanEnterScene(SceneType.SPECIAL_BOSS)) return;
    if (!boss.isCanChallenge) {
      // A boss that can't be challenged is either locked or already beaten today, so isUnlock
      // alone picks the right message.
      Prompt.msgId(boss.isUnlock ? 'special_boss_killed' : 'special_boss_lock');
      return;
    }
    // A boss that was passed before is swept without entering a room, so the window stays open.
    // Only a real fight closes it.
    if (!boss.isCanSweep) UI.in.closeOpenedUI();
    this.#viewIndex = tabIndex;
    this.owner.hall.reqChallengeTrialBoss(bossId);
  }

  reqSweepTrialBossAll(type: number): void {
    if (this.get_isCanSweep(type)) this.owner.hall.reqSweepTrialBossAll(type);
    else Prompt.msgId('special_boss_can_not_sweep');
  }

  reqReflashTrialBossTimes(bossId: number): void {
    const boss = this.#boss(bossId);
    if (!boss) return;
    pay(
      this,
      { itemArr: { itemId: boss.resetItem, num: boss.itemNum } },
      { key: 'reqReflashTrialBossTimes' },
      () => this.owner.hall.reqReflashTrialBossTimes(bossId),
    );
  }

  // Server calls

  onTrialBoss(list: readonly Struct<'TrialBossState'>[]): void {
    // Unknown IDs are skipped, and bosses that the list doesn't mention keep their values.
    for (const { bossId, passId, totalTimes, dayTimes } of list) {
      const boss = this.#boss(bossId);
      if (boss) {
        boss.level = passId;
        boss.times = totalTimes;
        boss.dayTimes = dayTimes;
      }
    }
    this.get_sysInfo().initialise();
    this.triggerRedTip();
  }

  onChallengeTrialBoss(ret: number): void {
    tellRefusal(ret);
  }

  #countFight(bossId: number): void {
    const boss = this.#boss(bossId);
    if (!boss) return;
    // Going from 0 to 1 makes isKilled true, which ends challenges for today.
    boss.dayTimes++;
    boss.times++;
  }

  onSweepTrialBoss(ret: number, bossId: number): void {
    // A single sweep is counted like a list with one boss.
    this.onSweepTrialBossAll(ret, [bossId]);
  }

  onSweepTrialBossAll(ret: number, bossIds: readonly number[]): void {
    if (isRefused(ret)) return;
    for (const id of bossIds) this.#countFight(id);
    this.triggerRedTip();
  }

  onReflashTrialBossTimes(ret: number, bossId: number): void {
    const boss = this.#boss(bossId);
    if (!isRefused(ret) && boss) {
      // Only the count of today is cleared. The total in times stays.
      boss.dayTimes = 0;
      this.triggerRedTip();
    }
  }

  /** Called by the room after a victory. */
  onPass(bossId: number, roundId: number): void {
    const boss = this.#boss(bossId);
    if (!boss) return;
    // roundId counts from 1, so after a first victory isCanSweep is true and the next challenge
    // becomes a sweep.
    this.#countFight(bossId);
    boss.level = roundId;
    this.triggerRedTip();
  }
}

classes.register('com.SpecialBossCon', SpecialBossCon);
