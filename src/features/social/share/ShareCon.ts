import { Claim, inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { Player } from '#player/Player';
import { PlayerCom } from '#player/PlayerCom';
import type { shareCalls } from './calls';
import { ShareInfo } from './ShareInfo';

const SHARE_COIN = 26;

type Task = Struct<'WeChatShareTask'>;

/**
 * Tasks for sharing the game. They give coins, which pay for spins on a turntable. The window of the turntable shows
 * the tasks.
 */
export class ShareCon extends PlayerCom implements Handles<typeof shareCalls> {
  static in: ShareCon | undefined;

  private readonly _infoMap = new Map<number, ShareInfo>();
  private readonly _infoGroupMap = new Map<number, ShareInfo[]>();
  #isKnown = false;

  /** Unused in this project, but kept for extensions. */
  get isInitFinished(): boolean {
    return this.#isKnown;
  }
  set_isInitFinished(value: boolean): void {
    if (value === this.#isKnown) return;
    this.#isKnown = value;
    // The event has the same code as the one for soldiers.
    if (value) App.dispatch(Events.soldiersLoaded);
  }

  getInfoById(id: number): ShareInfo | undefined {
    return this._infoMap.get(id);
  }

  /** Returns a task of each group: the first one whose reward wasn't claimed, or the last one if all were claimed. */
  getShowInfoArr(): ShareInfo[] {
    return [...this._infoGroupMap]
      .sort(([a], [b]) => a - b)
      .map(([, tasks]) => tasks.find(({ state }) => state !== Claim.TAKEN) ?? tasks.at(-1)!);
  }

  /** Returns the number of coins that the player has got for sharing the game. */
  getNumOfShareCoin(): number {
    let coins = 0;
    for (const { cfg, state } of this._infoMap.values()) {
      if (state !== Claim.TAKEN) continue;
      for (const { id, num } of DropGroupUtils.getAllDropItems(cfg.dropId))
        if (id === SHARE_COIN) coins += num;
    }
    return coins;
  }

  receiveWeChatShareTaskAward(id: number): void {
    if (this.getInfoById(id)?.state === Claim.READY) this.owner.hall.receiveWeChatShareTaskAward(id);
  }

  /** Called by the host page after the player has shared the game. Only has an effect on the platform "wxgame". */
  weChatShareSuccess(): void {
    if (pageSetting('$serverData')?.platform === 'wxgame') Player.in?.hall.weChatShareSuccess();
  }

  onSyncWeChatShareList(tasks: readonly Task[]): void {
    this.set_isInitFinished(false);
    for (const task of tasks) this.#keep(task);
    this.set_isInitFinished(true);
  }
  onWeChatShareChanged(task: Task): void {
    this.#keep(task);
  }
  onReceiveWeChatShareTaskAward(id: number, ret: number): void {
    if (!isRefused(ret)) this.getInfoById(id)?.set_state(Claim.TAKEN);
  }

  #keep({ taskId, num, state }: Task): void {
    const info = this.getInfoById(taskId) ?? this.#make(taskId);
    info?.set_num(num);
    info?.set_state(state);
  }

  #make(taskId: number): ShareInfo | undefined {
    const row = Data.getItem('WeChatShareData', taskId);
    if (!row) return undefined;
    const info = new ShareInfo(row, () => this.#isKnown);
    const group = [...(this._infoGroupMap.get(row.groupId) ?? []), info];
    this._infoMap.set(taskId, info);
    this._infoGroupMap.set(row.groupId, group.sort(inOrder(({ cfg }) => cfg.id)));
    return info;
  }
}

classes.register('com.ShareCon', ShareCon);
