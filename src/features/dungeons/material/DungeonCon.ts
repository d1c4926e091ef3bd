import { inOrder } from '#data/Claims';
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import { NoMoreConst } from '#data/NoMoreConst';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { afterRequests } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { AutoStart } from '#ui/common/AutoStart';
import { pay, payAgreed } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { checkBox, checkTower } from '../dailyTower/redPoints';
import type { materialCalls } from './calls';
import { MaterialInfo } from './MaterialInfo';

type ItemInfos = readonly Struct<'ItemInfo'>[];

/** ID of the daily tower in `OpenFunctionData`. */
const TOWER = 62_040;
/** Value of `kind` that requests the doubled award, which costs money. */
const PAID = 2;
/** Stands for all dungeons. */
const ALL = 0;
/** ID of the dungeon that opens an award window after the first victory. */
const HALO_DUNGEON = 2;

export const FIGHT_RED = 20_404;
export const BOX_RED = 20_405;
export const TOWER_RED = 20_406;
export const SWEEP_RED = 20_407;

/**
 * Component for material dungeons. Also contains the red points and the automatic challenge of the daily
 * tower.
 */
export class DungeonCon extends PlayerCom implements Handles<typeof materialCalls> {
  static in: DungeonCon | undefined;

  readonly materialInfos = new Map<number, MaterialInfo>();
  readonly materialList: MaterialInfo[] = [];
  /** Countdown of five seconds that starts the next tower floor automatically. */
  readonly autoTower = new AutoStart(5, () => this.owner.challengeEverydayTower(false));
  /** True after a victory in the tower. The tower page then turns the automatic challenge on. */
  isAutoChallengeTower = false;
  /**
   * Rewards of the first victory in `HALO_DUNGEON`. The player can claim these rewards a second time in the
   * award window.
   */
  haloItems: readonly ItemLike[] = [];
  /** IDs of the dungeons for which the server hasn't answered the last request yet. */
  readonly #used = new Set<number>();

  protected override readonly redChecks: readonly RedCheck[] = [
    [FIGHT_RED, id => this.checkMaterialRedTip(id)],
    [SWEEP_RED, () => this.checkMaterialMop()],
    [BOX_RED, checkBox],
    [TOWER_RED, checkTower],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('MaterialData')) {
      if (!row) continue;
      const info = new MaterialInfo(row);
      this.materialInfos.set(info.id, info);
      this.materialList.push(info);
    }
    this.triggerRedTip();
  }

  override onDestroy(): void {
    this.autoTower.stop();
    this.materialInfos.clear();
    this.materialList.length = 0;
    super.onDestroy();
  }

  // Red points

  override triggerRedTip(): void {
    const codes = [
      ...(NewFunction.isOpen(Feature.MATERIAL_DUNGEONS) ? [FIGHT_RED, SWEEP_RED] : []),
      ...(NewFunction.isOpen(TOWER) ? [BOX_RED, TOWER_RED] : []),
    ];
    for (const code of codes) RedManager.addCheckType(code);
  }

  checkMaterialRedTip(id: number): boolean {
    const info = this.materialInfos.get(id);
    return !!info?.checkCanChallenge() && !info.getMoney() && info.getRemainTimes() > 0;
  }

  checkMaterialMop(): boolean {
    return this.materialList.some(info => info.canFreeSweep());
  }

  // Values for the views

  /**
   * Returns the listed dungeons, sorted by four conditions: uses left, open, free, never passed. Dungeons
   * that meet a condition come before the others.
   */
  getMaterialList(): MaterialInfo[] {
    const order = inOrder<MaterialInfo>(
      info => (info.getRemainTimes() ? 0 : 1),
      info => (info.checkCanChallenge() ? 0 : 1),
      info => (info.getMoney() ? 1 : 0),
      info => (info.passId ? 1 : 0),
      info => info.id,
    );
    return this.materialList.filter(({ showLv }) => showLv <= this.owner.level).sort(order);
  }

  /** Returns true if a victory in the dungeon `materialId` opens the award window. */
  showHalo(materialId: number): boolean {
    return materialId === HALO_DUNGEON && this.materialInfos.get(materialId)?.passId === 0;
  }

  // Requests and prices

  reqChallengeMaterialPlot(id: number): void {
    const info = this.materialInfos.get(id);
    if (!info?.checkCanChallenge(true)) return;
    const { isSweep, dungeonName: name } = info;
    const price = isSweep ? info.getSweepMoney() : info.getMoney();
    if (isSweep && price) {
      this.#payFor(price, { price, name, id }, () => this.realReqChallengeMop(id));
      return;
    }
    if (!hasRoom()) return;
    if (!isSweep && !SceneManager.in.checkCanEnterScene(SceneType.MATERIAL_DUNGEON)) return;
    if (!isSweep && price) {
      UI.in.openUI('BuyMaterialDungeonTimesLimitWindow', { price, name, id, isChallenge: true });
    } else this.realReqChallengeMop(id);
  }

  /**
   * Asks the player to pay for a sweep. If the player has disabled the question, pays immediately, or shows
   * that ingots are missing.
   */
  #payFor(price: number, question: { price: number; name?: string; id?: number }, send: () => void): void {
    if (!NoMoreConst.dungeonMaterialMop) UI.in.openUI('BuyMaterialDungeonTimesLimitWindow', question);
    else if ((Player.in?.ownCurrencyNum(INGOT, false) ?? 0) < price)
      Prompt.msgId('common_currency_not_enough');
    else payAgreed(this, { moneyType: INGOT, num: price }, send);
  }

  realReqChallengeMop(id: number): void {
    this.#use(id, () => this.owner.hall.reqChallengeMaterialPlot(id));
  }

  /**
   * Sends a request that uses the dungeon `id`, or all dungeons if the ID is 0. Sends nothing while an unanswered request
   * uses the same dungeon. That request may use up the last free use, so that the next one would cost ingots.
   */
  #use(id: number, send: () => void): void {
    const isInUse = id ? this.#used.has(id) || this.#used.has(ALL) : this.#used.size > 0;
    if (isInUse) return;
    this.#used.add(id);
    send();
    afterRequests(() => this.#used.delete(id));
  }

  reqAutoSweepMaterialPlot(): void {
    if (!hasRoom()) return;
    if (this.checkMaterialMop()) this.realReqSweepAll();
    else if (this.materialList.some(info => info.canSweep())) {
      const price = this.sweepAllMoney;
      this.#payFor(price, { price }, () => this.realReqSweepAll());
    } else Prompt.msgId('meterial_has_no_sweep');
  }

  /**
   * Returns the price of the next use of a dungeon. Without an ID, returns the price for sweeping all
   * dungeons.
   */
  priceOf(id?: number): number {
    return id ? (this.materialInfos.get(id)?.getMoney() ?? 0) : this.sweepAllMoney;
  }

  /**
   * Total price for sweeping all dungeons that can be swept. 0 while one of these dungeons has a free use.
   */
  get sweepAllMoney(): number {
    if (this.checkMaterialMop()) return 0;
    return this.materialList.reduce((sum, info) => sum + info.getSweepMoney(), 0);
  }

  realReqSweepAll(): void {
    this.#use(ALL, () => this.owner.hall.reqAutoSweepMaterialPlot());
  }

  offerHalo(): void {
    const { haloItems: items } = this;
    if (items.length) classes.find('SuccessPromoteWindow')?.pop_HaloDungeon(items);
  }

  reqHaloDungeonAward(kind = 1): void {
    const request = () => this.owner.hall.reqHaloDungeonAward(kind);
    if (kind !== PAID) {
      request();
      return;
    }
    const moneyType = Data.getSystemParam('HALO_AWARD_COST_TYPE') ?? 0;
    const num = Data.getSystemParam('HALO_AWARD_COST_NUM') ?? 0;
    const asking = { key: 'reqHaloDungeonAward', action: 'promote_award_double' };
    pay(this, { currencyArr: [{ moneyType, num }] }, asking, request);
  }

  // Server calls

  onMaterialPlotInfo(list: readonly Struct<'MaterialPlot'>[]): void {
    for (const { dungeonId, times, passId } of list) {
      const info = this.materialInfos.get(dungeonId);
      if (info) {
        info.challengeNum = times;
        info.passId = passId;
      }
    }
    this.triggerRedTip();
    App.dispatch(Events.materialsChanged);
  }

  /**
   * Closes the dungeon window if the server has accepted the fight. The server creates the fight's room after
   * this call.
   */
  onChallengeMaterialPlot(ret: number): void {
    if (isRefused(ret)) return;
    UI.in.closeUI('DungeonView');
    this.triggerRedTip();
  }

  onSweepMaterialPlot(ret: number, dungeonId: number, items: ItemInfos): void {
    if (isRefused(ret)) return;
    if (!this.#countUse(dungeonId)) return;
    this.triggerRedTip();
    UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
    App.dispatch(Events.materialSwept);
  }

  onAutoSweepMaterialPlot(materIds: readonly number[], awardItems: ItemInfos): void {
    for (const id of materIds) this.#countUse(id);
    this.triggerRedTip();
    UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(awardItems) });
    App.dispatch(Events.materialsChanged);
  }

  onHaloDungeonAward(ret: number): void {
    if (isRefused(ret)) return;
    // Deletes the rewards only after the claim, because a new fight can close the award window before the
    // player claims them.
    this.haloItems = [];
    UI.in.closeUI('SuccessPromoteWindow');
  }

  /** Called by `MaterialRoom` after a victory. */
  onPassMaterialPlot(materialId: number, roundId: number): void {
    const info = this.#countUse(materialId);
    if (!info) return;
    info.passId = Math.max(info.passId, roundId);
    this.triggerRedTip();
  }

  #countUse(id: number): MaterialInfo | undefined {
    const info = this.materialInfos.get(id);
    if (info) info.challengeNum++;
    return info;
  }
}

classes.register('com.DungeonCon', DungeonCon);
