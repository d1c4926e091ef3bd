import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { scrambleCalls } from './calls';
import { ScrambleBossInfo } from './ScrambleBossInfo';

export const BOSS_RED = 20_306;
export const BAG_RED = 20_307;
/** Width of a page of the map in pixels. */
export const PAGE_WIDTH = 728;
/** Coordinates of the bosses on each page of the map, in pixels. */
const SLOTS = [
  [275, -15],
  [17, 136],
  [264, 264],
  [492, 389],
  [260, 556],
  [28, 637],
] as const;

/**
 * Component for scramble bosses. A player who wins the fight for a boss holds the boss for some hours, or
 * until another player wins it.
 */
export class ScrambleCon extends PlayerCom implements Handles<typeof scrambleCalls> {
  static in: ScrambleCon | undefined;
  readonly pageLimit = SLOTS.length;

  readonly items = new Map<number, ScrambleBossInfo>();
  /** Bosses, sorted by level. */
  itemList: ScrambleBossInfo[] = [];
  layout: { x: number; y: number }[] = [];
  /** ID of the boss that the player holds. Undefined for none. */
  ownerId: number | undefined;
  /** Bosses that have a holder. The key is the player ID of the holder. */
  readonly ridMap = new Map<number, ScrambleBossInfo>();
  bagItems: { id: number; num: number }[] = [];
  /** True while a challenge request waits for its answer. */
  battleSwitch = false;
  /** Number of the holding time in the last challenge request, from 1. */
  #option = 1;
  protected override readonly redChecks: readonly RedCheck[] = [
    [BOSS_RED, (id: number) => this.#isWorthIt(this.items.get(id))],
    [BAG_RED, () => this.bagItems.length > 0],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('ContendData')) {
      if (row?.id) this.items.set(row.id, new ScrambleBossInfo(row, this.#tell));
    }
    this.itemList = [...this.items.values()].sort((a, b) => a.configData.lv - b.configData.lv);
    this.layout = this.itemList.map((_, index) => {
      const [x, y] = SLOTS[index % SLOTS.length];
      return { x: PAGE_WIDTH * Math.floor(index / SLOTS.length) + x, y };
    });
    this.#changeTriggers(CronTriggerUtils.registerTriggerCycle);
  }

  override onDestroy(): void {
    this.#changeTriggers(CronTriggerUtils.removeTriggerCycle);
    for (const boss of this.itemList) boss.clear();
    super.onDestroy();
  }

  /** Registers or removes the triggers for the schedules of the activity. */
  #changeTriggers(change: typeof CronTriggerUtils.registerTriggerCycle): void {
    for (const id of ActivityHallCon.in?.getInfo_FuncId(Feature.SCRAMBLE_BOSSES)?.cycleList ?? []) {
      change(id, this.#onWindow, this.#onWindow, this);
    }
    change(Data.getSystemParam('SCRAMBLE_BOSS_REFLASH_CYCLE_ID') ?? 0, this.#onRefresh, undefined, this);
  }

  /** Removes the holders of all bosses. Called when the activity starts or ends. */
  readonly #onWindow = () => {
    for (const boss of this.itemList) boss.clear();
    this.#tell();
  };
  readonly #onRefresh = () => {
    if (this.ownerId) this.reqScrambleBossList();
  };
  readonly #tell = () => {
    this.triggerRedTip();
    App.dispatch(Events.scrambleChanged);
  };

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.SCRAMBLE_BOSSES)) super.triggerRedTip();
  }
  #isWorthIt(boss: ScrambleBossInfo | undefined): boolean {
    return !this.ownerId && !!boss?.isWorthIt;
  }

  // Values for the views

  viewGetList(): readonly ScrambleBossInfo[] {
    return this.itemList;
  }
  viewGetDescription(): { readonly desc: string; readonly reset: string } {
    const { desc = '', reset = '' } = this.itemList[0]?.configData ?? {};
    return { desc, reset };
  }
  linkGetInfo(bossId: number): ScrambleBossInfo | undefined {
    return this.items.get(bossId);
  }
  get pageCount(): number {
    return Math.ceil(this.itemList.length / this.pageLimit);
  }
  /**
   * Page of the map that is shown first. It contains the boss that the player holds, or the strongest boss
   * that the player can defeat.
   */
  get firstPage(): number {
    const power = this.owner.ability;
    const own = this.itemList.findIndex(({ id }) => id === this.ownerId);
    const beyond = this.itemList.findIndex(({ configData }) => (configData.nominatePower ?? 0) > power);
    const best = (beyond < 0 ? this.itemList.length : beyond) - 1;
    return Math.floor(Math.max(0, own < 0 ? best : own) / this.pageLimit);
  }
  /** Returns true if a boss on the pages from `from` up to, but not including, `to` has a red point. */
  isRedWithin(from: number, to: number): boolean {
    const { pageLimit } = this;
    return this.itemList.slice(from * pageLimit, to * pageLimit).some(boss => this.#isWorthIt(boss));
  }

  // Requests

  reqScrambleBossList(): void {
    this.owner.hall.reqScrambleBossList();
  }

  /** Requests the fight for a boss. `option` is the number of the selected holding time, from 1. */
  reqScrambleBoss(bossId: number, option: number): void {
    if (this.battleSwitch) return;
    if (this.bagItems.length) {
      Prompt.msgId('scramble_need_claim');
      UI.in.openUI('ScrambleBossBagView');
      return;
    }
    if (!hasRoom()) return;
    if (!SceneManager.in.checkCanEnterScene(SceneType.SCRAMBLE_BOSS)) return;
    const challenge = () => {
      this.battleSwitch = true;
      this.#option = option;
      this.owner.hall.reqScrambleBoss(bossId, option);
    };
    const holder = () => this.items.get(bossId)?.serverData.ownerRid ?? 0;
    const asked = holder();
    // If somebody else has taken the boss before the player answers, the window shows the new holder first.
    const agree = () => holder() === asked && challenge();
    if (this.ownerId === bossId) Prompt.msgId('bubble_point_not_pk_self');
    else if (this.ownerId) Prompt.confirm(Msg.getPHE('scramble_confirm'), '', '', agree);
    else challenge();
  }

  reqScrambleBossItemBox(): void {
    if (!hasRoom() || !this.bagItems.length) return;
    this.owner.hall.reqScrambleBossItemBox();
  }

  // Server calls

  /** Updates `ownerId` after the holder of a boss has changed. */
  #noteOwner(boss: ScrambleBossInfo): void {
    if (boss.isOwn) this.ownerId = boss.id;
    else if (this.ownerId === boss.id) this.ownerId = undefined;
  }

  #fillBag(items: readonly Struct<'ScrambleItem'>[]): void {
    this.bagItems = items.map(({ id, num }) => ({ id, num }));
  }

  onScrambleBossList(
    list: readonly Struct<'ScrambleBoss'>[],
    items: readonly Struct<'ScrambleItem'>[],
  ): void {
    this.ridMap.clear();
    for (const holding of list) {
      const boss = this.items.get(holding.bossId);
      if (!boss) continue;
      boss.setServerData(holding);
      this.#noteOwner(boss);
      if (boss.isHeld) this.ridMap.set(holding.ownerRid, boss);
    }
    this.#fillBag(items);
    this.#tell();
  }

  onScrambleBoss(ret: number, bossId: number): void {
    this.battleSwitch = false;
    UI.in.closeUI('ScrambleBossWindowView');
    if (isRefused(ret)) return;
    this.items.get(bossId)?.notePayment(this.#option);
    this.triggerRedTip();
    UI.in.closeUI('ScrambleBossStackView');
    App.dispatch(Events.scrambleFightStarted);
  }

  onScrambleBossFail(ret: number): void {
    tellRefusal(ret);
  }

  onScrambleBossIsScrambled(
    bossId: number,
    ownerRid: number,
    ownerIcon: number,
    ownerName: string,
    ability: number,
    startTime: number,
    time: number,
  ): void {
    const boss = this.items.get(bossId);
    if (!boss) return;
    boss.onBossIsScrambled({ ownerRid, ownerIcon, ownerName, ability, startTime, time });
    this.#noteOwner(boss);
    if (ownerRid) {
      // Removes the player from the previous boss, because a player can hold only one boss.
      const previous = this.ridMap.get(ownerRid);
      if (previous && previous !== boss && previous.serverData.ownerRid === ownerRid) previous.clear();
      this.ridMap.set(ownerRid, boss);
    }
    this.triggerRedTip();
    App.dispatch(Events.scrambleHolderChanged);
  }

  onScrambleBossItemBox(items: readonly Struct<'ScrambleItem'>[]): void {
    this.#fillBag(items);
    App.dispatch(Events.scrambleBoxChanged);
    this.triggerRedTip();
  }
}

classes.register('com.ScrambleCon', ScrambleCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.scrambleChanged]: undefined;
    [Events.scrambleFightStarted]: undefined;
    [Events.scrambleHolderChanged]: undefined;
    [Events.scrambleBoxChanged]: undefined;
  }
}
