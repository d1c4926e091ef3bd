import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { guarded } from '#platform/core/log';
import type { List } from '#platform/kit/List';
import type { Scroller } from '#platform/kit/Scroller';
import { type Arrow, type ArrowOptions, ArrowRed } from './ArrowRed';
import { addFuncByType, checkFuncByType, removeFuncByType } from './afterCheck';
import { namedCodes } from './codes';
import type { Index } from './instances';
import type { Carrier } from './RedMark';
import { RedNode } from './RedNode';
import {
  battleMap,
  currencyChange,
  funcIdChange,
  functionMap,
  getNode,
  type Instances,
  intervalMap,
  itemIdChange,
  itemIdForNode,
  itemSubtypeChange,
  levelForNode,
  levelLimitList,
  loginShowMap,
  nodeMap,
  planIdChange,
  propChange,
  setNode,
  taskIdChange,
  waitNode,
  waitType,
} from './registries';

type Check = (...values: any[]) => unknown;

// Codes of the ladder's red points
const LADDER_CHALLENGE = 20105;
const LADDER_REWARD = 20106;
const LADDER_MOP = 20107;

/**
 * Manages the red points, which mark controls that need the player's attention. Features bind a check to each
 * code, and queue the code when the result may have changed. Windows bind their controls to codes. Queued
 * codes are checked every half second.
 */
export class RedManager {
  // Codes whose names contain a number. They are defined in codes.ts.
  static readonly [name: `PROMOTE_${string}`]: number | undefined;
  static readonly [name: `SHOP_TAG_${number}`]: number | undefined;

  static readonly rootId = 1;
  /** Code of the second root in the tree of red points. Some red points have both roots as ancestors. */
  static readonly secondRootId = 10039;

  /** Red point of each control, by the control's `hashCode`. */
  private static readonly itemDic = new Map<number, RedNode>();
  private static readonly absoluteMap = new Map<number, { triggerTime: number; fire: () => void }>();
  private static readonly arrowRedMap = new Map<number, ArrowRed>();

  /**
   * Called for each new player. Queues all codes. The nodes are kept, because windows and features refer to
   * them.
   */
  static init(): void {
    if (!nodeMap.size) guarded(RedManager.createRoot, undefined);
    addAll(waitType, nodeMap.keys());
    App.addL(Events.functionsSynced, RedManager.onAllFuncs);
    // The ladder has no feature that could bind its checks.
    RedManager.bindFunc(LADDER_REWARD, RedManager.checkEncounterRewardRedTip);
    RedManager.bindFunc(LADDER_CHALLENGE, RedManager.checkEncounterChallengeRedTip);
    RedManager.bindFunc(LADDER_MOP, RedManager.checkEncounterMopRedTip);
    RedManager.initTrigger();
  }

  private static createRoot(): void {
    const { rootId, secondRootId } = RedManager;
    const second = Data.getItem('RedPointData', secondRootId);
    if (second) setNode(new RedNode(second), secondRootId, []);
    const first = Data.getItem('RedPointData', rootId);
    const root = first?.isRoot ? first : Data.getData('RedPointData').find(row => row?.isRoot);
    if (root) setNode(new RedNode(root), root.triggerType ?? rootId, []);
  }

  /**
   * Returns the red point with this code and these indices. Without `indices`, returns all red points of the
   * code.
   */
  static getNode(code: number, indices?: readonly Index[]): RedNode | Instances | undefined {
    return getNode(code, indices);
  }

  /** Unused in this project, but kept for extensions. */
  static setNode(node: RedNode, code: number, indices: readonly Index[] = []): void {
    setNode(node, code, indices);
  }

  static bindFunc(code: number, check: Check, owner?: unknown): void {
    if (!code || !check) return;
    functionMap.set(code, owner ? check.bind(owner) : check);
    RedManager.addCheckType(code);
  }

  static unbindFunc(code: number): void {
    functionMap.delete(code);
  }

  /** Binds a check to a code whose red points are only shown once after the login. */
  static bindLoginFunc(code: number, check: Check, owner?: unknown): void {
    if (code && check) loginShowMap.set(code, owner ? check.bind(owner) : check);
  }

  static addCheckType(code: number): void {
    waitType.add(code);
  }

  /** Unused in this project, but kept for extensions. */
  static addCheckNode(node: RedNode): void {
    waitNode.add(node);
  }

  // Functions that are called each time a red point of a code was checked. Extensions use these names.
  static readonly addFuncByType = addFuncByType;
  static readonly removeFuncByType = removeFuncByType;
  static readonly checkFuncByType = checkFuncByType;

  /** Checks all queued codes. A code that is queued during the checks is checked by the next call. */
  static checkNode(): void {
    if (!waitType.size && !waitNode.size) return;
    const nodes = new Set(waitNode);
    for (const code of waitType) collect(nodeMap.get(code), nodes);
    waitType.clear();
    waitNode.clear();
    for (const node of nodes) {
      guarded(node.verifyNode, node);
      checkFuncByType(node.triggerType);
    }
  }

  static getAllLeafNode(found: RedNode | Instances | undefined): RedNode[] {
    const nodes = new Set<RedNode>();
    collect(found, nodes);
    return [...nodes].filter(({ isLeafNode }) => isLeafNode);
  }

  /** Shows a red point on a control. Replaces the control's previous red point. Code 0 removes the red point. */
  static bindItem(control: Carrier, code: number, indices?: readonly Index[], ...args: unknown[]): void {
    if (code <= 0) {
      RedManager.unbindItem(control);
      return;
    }
    const node = getNode(code, indices);
    if (!(node instanceof RedNode)) return;
    if (RedManager.itemDic.get(control.hashCode) === node) {
      node.updateItem(control);
      return;
    }
    RedManager.unbindItem(control);
    RedManager.itemDic.set(control.hashCode, node);
    node.bindItem(control, ...args);
  }

  static unbindItem(control: Carrier): void {
    const node = RedManager.itemDic.get(control.hashCode);
    RedManager.itemDic.delete(control.hashCode);
    node?.unbindItem(control);
  }

  /**
   * Adds red points to the arrows of a list while a hidden entry has a red point. Pass the same `owner` to
   * `unbindArrowRed` to remove them.
   */
  static bindArrowRed(
    owner: number,
    scroller: Scroller,
    list: List,
    leftArrow: Arrow,
    rightArrow: Arrow,
    options: ArrowOptions = {},
    ...codes: (number | readonly number[])[]
  ): void {
    RedManager.unbindArrowRed(owner);
    const arrows = new ArrowRed(owner, scroller, list, leftArrow, rightArrow, options, codes.flat());
    RedManager.arrowRedMap.set(owner, arrows);
  }

  static unbindArrowRed(owner: number): void {
    RedManager.arrowRedMap.get(owner)?.end();
    RedManager.arrowRedMap.delete(owner);
  }

  /** Unused in this project, but kept for extensions. */
  static updateArrowRed(owner: number): void {
    RedManager.arrowRedMap.get(owner)?.update();
  }

  static onItemSubtypeChange(subtype: number): void {
    addAll(waitType, itemSubtypeChange.get(subtype));
  }

  static onItemIdChange(itemId: number): void {
    addAll(waitType, itemIdChange.get(itemId));
    addAll(waitNode, itemIdForNode.get(itemId));
  }

  static onCurrencyChange(type: number): void {
    addAll(waitType, currencyChange.get(type));
  }

  static onFuncIdChange(funcId: number): void {
    addAll(waitType, funcIdChange.get(funcId));
  }

  static onAllFuncs(): void {
    for (const funcId of funcIdChange.keys) addAll(waitType, funcIdChange.get(funcId));
  }

  static onPropChange(name: string, old: unknown): void {
    addAll(waitType, propChange.get(name));
    if (name !== 'level') return;
    addAll(waitType, levelLimitList);
    const level = use('Player')?.level ?? 0;
    for (const key of levelForNode.keys) {
      if (Number(key) > Number(old) && Number(key) <= level) addAll(waitNode, levelForNode.get(key));
    }
  }

  static onPlanId(): void {
    addAll(waitType, planIdChange);
  }

  static onTaskId(): void {
    addAll(waitType, taskIdChange);
  }

  /**
   * Switches off the red points whose `isBattleShow` contains this type of scene. Called after each fight, whether it
   * was won or lost.
   */
  static onBattleOver(sceneType: number): void {
    for (const node of battleMap.get(sceneType)) node.change('isBattleShow', false);
  }

  /**
   * Called when the player has opened the window to which a code belongs. Switches the red points of this code off for
   * some time.
   */
  static onOpen(code: number, closes = true, indices?: readonly Index[]): void {
    for (const node of RedManager.getAllLeafNode(getNode(code, indices))) {
      if (!node.state) continue;
      node.change('isIntervalShow', false);
      if (closes) node.change('isOpenClose', false);
    }
  }

  /** Switches the red points of a code on again. Called when there is something new to see. */
  static onTriggerShow(code: number, indices?: readonly Index[]): void {
    for (const node of RedManager.getAllLeafNode(getNode(code, indices))) node.change('isOpenClose', true);
  }

  // Red points that are switched on again after an interval

  private static initTrigger(): void {
    RedManager.onDestroy();
    for (const seconds of intervalMap.keys.map(Number)) if (seconds) RedManager.#wait(seconds);
  }

  static #wait(seconds: number): void {
    const triggerTime = DateUtils.serverNow + seconds * 1000;
    const fire = () => RedManager.onCronTrigger(seconds);
    RedManager.absoluteMap.set(seconds, { triggerTime, fire });
    CronTriggerUtils.registerTriggerAbsoluteTime(triggerTime, fire, RedManager, 0);
  }

  static onCronTrigger(seconds: number): void {
    for (const node of intervalMap.get(seconds)) {
      node.change('isIntervalShow', true);
      node.change('isOpenClose', true);
    }
    RedManager.#wait(seconds);
  }

  /** Stops the timers that switch red points on again. Called when the connection is lost. */
  static onDestroy(): void {
    for (const { triggerTime, fire } of RedManager.absoluteMap.values()) {
      CronTriggerUtils.removeTriggerAbsoluteTime(triggerTime, fire, RedManager);
    }
    RedManager.absoluteMap.clear();
  }

  // Checks for the red points of the ladder

  static checkEncounterRewardRedTip(): boolean {
    return !!use('Player')?.encounterReward;
  }

  static checkEncounterChallengeRedTip(): boolean {
    return !!use('NewFunction')?.isOpen(Feature.LADDER) && use('Player')!.encounterCount > 0;
  }

  static checkEncounterMopRedTip(): boolean {
    const player = use('Player');
    return (
      !!use('NewFunction')?.isOpen(Feature.LADDER) &&
      !!use('VipManager')?.getVipAddCount(VipRight.SWEEPING_LADDER, player!.vipLevel) &&
      player!.encounterRank <= (Data.getSystemParam('ENCOUNTER_MOP_RANK') ?? 0) &&
      player!.encounterCount > 0
    );
  }

  // Helpers for checks

  /** Returns whether the player has enough of an item. Returns true if no item is required. */
  static checkItemEnough(itemId?: number, count?: number): boolean {
    return !itemId || !count || (use('BagItems')?.getItemNumByItemId(itemId) ?? 0) >= count;
  }

  static checkCurrencyEnough(type?: number, amount?: number, withIngot = false): boolean {
    return !type || !amount || (use('Player')?.ownCurrencyNum(type, withIngot) ?? 0) >= amount;
  }
}

/** Collects all red points of a code and their descendants. Children come before their parents. */
function collect(found: RedNode | Instances | undefined, nodes: Set<RedNode>): void {
  if (found instanceof Map) for (const node of found.values()) collect(node, nodes);
  else if (found && !nodes.has(found)) {
    for (const child of found.children) collect(child, nodes);
    nodes.add(found);
  }
}

function addAll<T>(queue: Set<T>, entries: Iterable<T>): void {
  for (const entry of entries) queue.add(entry);
}

Object.assign(RedManager, namedCodes);
classes.register('com.RedManager', RedManager);
