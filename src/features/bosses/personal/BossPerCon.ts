/*
 * Keeps one `BossPersonalInfo` for each row of `PersonalBossData` and updates it from server
 * calls. Requests are checked here first and then go to the server through `owner.hall`. Attempts
 * are not used up when a request is sent, but when the server reports a victory or a sweep.
 * Handlers change the bosses first and refresh the red tips afterwards, because the tips are
 * computed from the bosses. `onCreate` has to run before anything else, since it fills the
 * dictionary.
 */
import { inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { Outcome, SceneType } from '#data/scenes';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { VipManager } from '#player/vip/VipManager';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { BossPersonalInfo, VIP_BOSS } from './BossPersonalInfo';
import type { personalBossCalls } from './calls';

type ItemInfos = readonly Struct<'ItemInfo'>[];

export const RED = 20_304;

/** Component for personal bosses. Each player fights them alone. */
export class BossPerCon extends PlayerCom implements Handles<typeof personalBossCalls> {
  static in: BossPerCon | undefined;
  /**
   * Filled in `onCreate` and emptied in `onDestroy`. It also contains bosses that the page doesn't
   * list, such as VIP bosses.
   */
  readonly _bossPersonalInfoDic = new Map<number, BossPersonalInfo>();
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED, (id: number) => this.checkPersonalBossRedTip(id)],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const { id } of Data.getData('PersonalBossData')) {
      this._bossPersonalInfoDic.set(id, BossPersonalInfo.create('PersonalBossData', id));
    }
  }

  override onDestroy(): void {
    this._bossPersonalInfoDic.clear();
    super.onDestroy();
  }

  /** Bosses that the page lists. Those with attempts left come first. */
  get normalBossPersonalInfoArr(): BossPersonalInfo[] {
    // Sorts a copy, so the dictionary keeps its order. The keys apply in turn: bosses with
    // attempts left, then higher types, then lower IDs. At level 20, unused bosses 1 and 5 of type
    // 1 and boss 2 of type 2 give 2, 1, 5.
    return [...this._bossPersonalInfoDic.values()]
      .filter(({ type, showLv }) => type !== VIP_BOSS && showLv <= this.owner.level)
      .sort(
        inOrder(
          ({ isKilled }) => (isKilled ? 1 : 0),
          ({ type }) => -type,
          ({ id }) => id,
        ),
      );
  }

  getBossPersonalInfoById(id: number): BossPersonalInfo | undefined {
    return this._bossPersonalInfoDic.get(id);
  }

  onLevelChange(): void {
    // The red tips depend on `isUnlock`, so all bosses are updated before `triggerRedTip` runs.
    for (const info of this._bossPersonalInfoDic.values()) info.updateIsUnlock();
    this.triggerRedTip();
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.PERSONAL_BOSSES)) super.triggerRedTip();
  }

  checkPersonalBossRedTip(bossId: number): boolean {
    const info = this._bossPersonalInfoDic.get(bossId);
    // An ID that isn't in the table gives false.
    return !!info && info.type !== VIP_BOSS && info.isUnlock && info.challengeTimes > 0;
  }

  // Requests

  /** Requests a fight against a personal boss. Returns true if the request was sent. */
  chanllengeBoss(id: number): boolean {
    if (!hasRoom()) return false;
    if (!SceneManager.in.checkCanEnterScene(SceneType.PERSONAL_BOSS)) return false;
    // Refuses unknown IDs as well as bosses with 0 attempts. The number stays unchanged here;
    // `onPersonalBossChallengeEnd` lowers it after a victory.
    if (!this._bossPersonalInfoDic.get(id)?.challengeTimes) return false;
    this.owner.hall.challengePersonalBoss(id);
    return true;
  }

  autoMopPersonalBoss(): void {
    const vip = VipManager.instance;
    // A count of 0 means that the VIP level doesn't include sweeping. A missing `VipManager` is
    // treated the same way.
    if (!vip?.getVipAddCount(VipRight.SWEEPING_BOSSES, this.owner.vipLevel)) {
      Prompt.msg(vip?.getVipAddCountTipMsg(VipRight.SWEEPING_BOSSES) ?? '');
      return;
    }
    const infos = [...this._bossPersonalInfoDic.values()];
    // One suitable boss is enough, and VIP bosses count too. The request names no boss; the answer
    // in `onAutoMopPersonalBoss` says which were swept and how often.
    if (infos.some(({ challengeTimes, isCanRush }) => challengeTimes > 0 && isCanRush)) {
      this.owner.hall.autoMopPersonalBoss();
    } else Prompt.msgId('boss_personal_no_mop');
  }

  // Server calls

  onPersonalBossInfo(list: readonly Struct<'PersonalBossState'>[]): void {
    // The fallback must match the one in the constructor of `BossPersonalInfo`, or the number of
    // attempts would jump when the first list arrives.
    const max = Data.getSystemParam('BOSS_PERSONAL_CHALLEGE_MAX_NUM') ?? 1;
    for (const { id, times, canMopping } of list) {
      const info = this._bossPersonalInfoDic.get(id);
      if (info) {
        // `times` counts used attempts. With a maximum of 2 and one used, 1 is left. If more are
        // used than allowed, the setter stores 0.
        info.challengeTimes = max - times;
        info.isCanRush = canMopping;
      }
    }
    this.triggerRedTip();
    // Sent once after the whole list, so that listeners see the new numbers of all its bosses.
    App.dispatch(Events.personalBossesKnown);
  }

  onPersonalBossChallengeBegin(ret: number, _bossId: number, flag: boolean): void {
    if (!isRefused(ret) && !flag) UI.in.closeUI('DungeonView');
    this.triggerRedTip();
  }

  onPersonalBossChallengeEnd(
    ret: number,
    bossId: number,
    flag: boolean,
    _time: number,
    _moneyRate: number,
    dropItems: ItemInfos,
  ): void {
    if (!isRefused(ret)) {
      const info = this._bossPersonalInfoDic.get(bossId);
      if (info && flag) {
        // A victory makes the boss available for sweeping and costs one attempt. A defeat changes
        // neither.
        info.isCanRush = true;
        info.challengeTimes--;
      }
      this.#showReward(dropItems);
    }
    this.triggerRedTip();
  }

  onAutoMopPersonalBoss(bossIds: readonly Struct<'PersonalBossSweep'>[] | undefined, items: ItemInfos): void {
    // The server may send no list at all or an empty one. Both mean that nothing was swept.
    if (!bossIds?.length) {
      Prompt.msgId('boss_personal_no_mop');
      return;
    }
    for (const { id, times } of bossIds) {
      const info = this._bossPersonalInfoDic.get(id);
      // One sweep can use several attempts of a boss, so `times` is subtracted and not 1.
      if (info) info.challengeTimes -= times;
    }
    this.#showReward(items);
    this.triggerRedTip();
  }

  /** Shows the rewards in the window that is also used for the result of a fight. */
  #showReward(items: ItemInfos): void {
    SceneManager.in.battleOver(
      0,
      SceneType.PERSONAL_BOSS,
      0,
      Outcome.VICTORY,
      ItemUtils.decodeDropItems(items),
    );
  }
}

classes.register('com.BossPerCon', BossPerCon);
