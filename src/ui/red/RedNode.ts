import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Loaded } from '#data/rows';
import type { Tables } from '#data/tables';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { GameLog, guarded } from '#platform/core/log';
import { valuesOf } from '../valuesOf';
import { meets } from './condition';
import { type Index, instancesOf } from './instances';
import { type Carrier, type MarkOwner, RedMark } from './RedMark';
import { HAND, RedPointView } from './RedPointView';
import {
  battleMap,
  currencyChange,
  funcIdChange,
  functionMap,
  getNode,
  intervalMap,
  itemIdChange,
  itemIdForNode,
  itemSubtypeChange,
  levelForNode,
  levelLimitList,
  loginShowMap,
  planIdChange,
  propChange,
  type Registry,
  setNode,
  taskIdChange,
  waitType,
} from './registries';

type Row = Loaded<'RedPointData'>;
type Flag = 'isLoginShow' | 'isNeedClick' | 'isBattleShow' | 'isIntervalShow' | 'isOpenClose';

/** `planId` of red points that only require that the target plan is unlocked. */
const PLAN = 1;

interface Unlock {
  readonly table: keyof Tables;
  readonly column: string;
  readonly registry: Registry<RedNode>;
}

/**
 * Table columns with the level or the item that unlocks a record, by the code of the record's red point. The red
 * point is checked again when the player reaches the level or gets the item.
 */
const UNLOCKS: Readonly<Record<number, Unlock>> = {
  20304: { table: 'PersonalBossData', column: 'minLevelLimit', registry: levelForNode },
  // Only the tables of some operators have this column.
  20306: { table: 'ContendData', column: 'minLevelLimit', registry: levelForNode },
  30201: { table: 'TitleData', column: 'needItemId', registry: itemIdForNode },
};

/** Codes whose nodes are being created. Prevents endless recursion if a row is one of its own descendants. */
const making = new Set<number>();

/**
 * Node in the tree of red points. A leaf is red if the check that is bound to its code returns true. Any
 * other node is red while one of its children is red. A node can have several parents.
 */
export class RedNode implements MarkOwner<RedPointView> {
  /**
   * Delay in milliseconds before a flag changes. Without it, a red point would disappear at the moment of the
   * tap.
   */
  static readonly delayTime = 500;

  readonly triggerType: number;
  /**
   * Indices of the parents and of this node. They are the arguments of the check if the control provides no arguments.
   */
  readonly parentsIndices: readonly Index[];
  readonly isLeafNode: boolean;
  readonly parents = new Set<RedNode>();
  readonly children = new Set<RedNode>();
  /** Markers of this red point, by the control that shows them. */
  readonly redPrompts = new Map<Carrier, RedMark<RedPointView>>();

  /** Result of the last check. `state` also depends on flags such as `isBattleShow`. */
  checkState = false;
  state = false;
  /** Number of red children. */
  childShow = 0;

  isLoginShow: boolean;
  isNeedClick: boolean;
  isBattleShow = true;
  isIntervalShow = false;
  isOpenClose = true;

  /** Set until this red point has been checked for the first time. */
  private invalidate = true;
  private checkParams: readonly unknown[] = [];
  private readonly redPool: RedPointView[] = [];
  private readonly offset: { readonly x: number; readonly y: number };

  /** Creates the node and all its descendants. */
  constructor(
    readonly configData: Row,
    parentsIndices: readonly Index[] = [],
    readonly index?: Index,
  ) {
    this.triggerType = configData.triggerType ?? 0;
    this.parentsIndices = isGiven(index) ? [...parentsIndices, index] : parentsIndices;
    this.isLeafNode = !!configData.isLeafNode;
    this.isLoginShow = !!configData.isLoginShow;
    this.isNeedClick = !!configData.isNeedClick;
    const [x, y] = (configData.offset ?? '').split(',').map(Number);
    this.offset = Number.isFinite(x + y) ? { x, y } : { x: 0, y: 0 };

    making.add(this.triggerType);
    if (!this.isLeafNode) this.#makeChildren();
    making.delete(this.triggerType);
    this.#follow();
  }

  #makeChildren(): void {
    for (const code of this.configData.childNodeList ?? []) {
      const row = Data.getOppItem('RedPointData', code);
      if (!row) continue;
      if (making.has(code)) {
        GameLog.warning(`The red point ${code} lies below itself`);
        continue;
      }
      for (const { index, record } of instancesOf(row.numType, row.numTypeParam, this)) {
        if (record === undefined || this.checkChildCondition(row.childCondition, record))
          this.createNode(code, row, index);
      }
    }
  }

  /** Returns whether a red point is created below this one for a record. */
  checkChildCondition(condition: Row['childCondition'], record: unknown): boolean {
    return meets(this, condition, record);
  }

  createNode(code: number, row: Row, index: Index | undefined): void {
    const path = isGiven(index) ? [...this.parentsIndices, index] : this.parentsIndices;
    const found = getNode(code, path);
    if (found instanceof Map) return;
    const node = found ?? new RedNode(row, this.parentsIndices, index);
    if (!found) setNode(node, code, path);
    this.addChild(node);
  }

  /** Adds a child. Features can also use this method to give a red point a further parent. */
  addChild(node: RedNode): void {
    if (this.children.has(node) || node === this || node.#isAbove(this)) return;
    this.children.add(node);
    node.parents.add(this);
    if (node.state) this.#countChild(1);
  }

  /** Unused in this project, but kept for extensions. */
  addParent(node: RedNode): void {
    node.addChild(this);
  }

  #isAbove(node: RedNode): boolean {
    for (const parent of node.parents) if (parent === this || this.#isAbove(parent)) return true;
    return false;
  }

  /** Registers the node for each kind of change that can affect its state. */
  #follow(): void {
    const { configData: row } = this;
    this.addTriggerMap(row.subTypeList, itemSubtypeChange);
    this.addTriggerMap(row.currencyList, currencyChange);
    this.addTriggerMap(row.funcIdList, funcIdChange);
    this.addTriggerMap(row.itemIdList, itemIdChange);
    this.addTriggerMap(row.playerPropList, propChange);
    this.addTriggerMap(row.isBattleShow, battleMap, false);
    this.addTriggerMap(row.isIntervalShow, intervalMap, false);
    this.addTriggerMap(row.isOpenClose, intervalMap, false);
    if (row.levelLimit || row.preLevelShow) this.addTriggerList(levelLimitList);
    if (row.planId) this.addTriggerList(planIdChange);
    if (row.planId === PLAN) this.addTriggerMap([Feature.PLANS], funcIdChange);
    if (row.TaskId) this.addTriggerList(taskIdChange);
    this.handleSpecial();
  }

  /**
   * Registers the node for changes of these keys. With `byCode`, a change leads to a check of all red points with the
   * same code. Without `byCode`, only this node is checked.
   */
  addTriggerMap(keys: readonly Index[] | undefined, registry: Registry<number>, byCode?: true): void;
  addTriggerMap(keys: readonly Index[] | undefined, registry: Registry<RedNode>, byCode: false): void;
  addTriggerMap(keys: readonly Index[] | undefined, registry: Registry<any>, byCode = true): void {
    for (const key of keys ?? []) registry.add(key, byCode ? this.triggerType : this);
  }

  addTriggerList(codes: Set<number>): void {
    codes.add(this.triggerType);
  }

  handleSpecial(): void {
    const unlock = UNLOCKS[this.triggerType];
    const id = this.parentsIndices.at(-1);
    if (!unlock || id === undefined) return;
    const row = Data.getItem(unlock.table, id) as Record<string, any> | undefined;
    const key = row?.[unlock.column];
    if (key) this.addTriggerMap([key], unlock.registry, false);
  }

  // State

  /**
   * Returns the result of the last check. Runs the check if the node hasn't been checked yet. Unused in this
   * project, but kept for extensions.
   */
  checkNode(): boolean {
    return this.invalidate ? this.verifyNode() : this.checkState;
  }

  /** Runs the check. Updates the controls and the parents if the state has changed. */
  verifyNode(): boolean {
    this.invalidate = false;
    this.#setCheck(this.#passesGates() && (this.childShow > 0 || (this.isLeafNode && this.#askFeature())));
    return this.checkState;
  }

  #setCheck(check: boolean): void {
    this.checkState = check;
    const state = this.getComboState(check);
    if (state === this.state) return;
    this.state = state;
    for (const control of [...this.redPrompts.keys()]) this.updateItem(control);
    for (const parent of this.parents) parent.#countChild(state ? 1 : -1);
  }

  /**
   * Called when a child has changed its state. A red child makes this node red even if the node's own conditions
   * (player level, plan and task) aren't met.
   */
  #countChild(change: 1 | -1): void {
    this.childShow += change;
    if (change > 0) this.#setCheck(true);
    else this.verifyNode();
  }

  #passesGates(): boolean {
    const { levelLimit, planId, TaskId } = this.configData;
    if (levelLimit && playerLevel() < levelLimit) return false;
    if (planId === PLAN && !use('NewFunction')?.isOpen(Feature.PLANS)) return false;
    if (planId && planId !== PLAN && (use('Player')?.planId ?? 0) < planId) return false;
    return !TaskId || !!use('TaskCon')?.isTaskDone(TaskId);
  }

  #askFeature(): boolean {
    const check = functionMap.get(this.triggerType) as ((...values: unknown[]) => unknown) | undefined;
    if (!check) return false;
    const params = this.checkParams.length ? this.checkParams : this.parentsIndices;
    return !!guarded(() => check(...valuesOf(params)), undefined);
  }

  getComboState(check: boolean): boolean {
    return (
      (check || this.isNeedClick || (this.isLoginShow && this.#showsAtLogin())) &&
      this.isFuncOpen &&
      (this.isBattleShow || this.isIntervalShow) &&
      this.isOpenClose
    );
  }

  #showsAtLogin(): boolean {
    const asked = loginShowMap.get(this.triggerType);
    return !asked || !!guarded(asked, undefined);
  }

  get isFuncOpen(): boolean {
    const { funcIdList, preLevelShow } = this.configData;
    if (!funcIdList?.length || (preLevelShow && playerLevel() >= preLevelShow)) return true;
    const functions = use('NewFunction');
    return funcIdList.every(id => functions?.isShow(id));
  }

  change(flag: Flag, value: boolean): void {
    Functor.delay(() => {
      this[flag] = value;
      waitType.add(this.triggerType);
    }, RedNode.delayTime);
  }

  // Controls

  bindItem(control: Carrier, ...args: unknown[]): void {
    if (this.isLoginShow) this.change('isLoginShow', false);
    if (this.isNeedClick) control.addListener('tap', this.onTouchTap, this);
    this.checkParams = args;
    const mark = new RedMark<RedPointView>(control, this);
    mark.marker.style = this.configData.style;
    this.redPrompts.set(control, mark);
    this.updateItem(control);
  }

  unbindItem(control: Carrier): void {
    control.removeListener('tap', this.onTouchTap, this);
    this.redPrompts.get(control)?.end(!!this.configData.isItemShow);
    this.redPrompts.delete(control);
  }

  updateItem(control: Carrier): void {
    const mark = this.redPrompts.get(control);
    if (mark) guarded(mark.show, mark, this.state, !!this.configData.isItemShow);
  }

  private onTouchTap(): void {
    this.change('isNeedClick', false);
    for (const control of this.redPrompts.keys()) control.removeListener('tap', this.onTouchTap, this);
  }

  getRedView(): RedPointView {
    const { style } = this.configData;
    const skin = style === HAND ? 'RedEffectSkin' : 'RedPointSkin';
    return this.redPool.pop() ?? Object.assign(new RedPointView(skin), { style });
  }

  releaseRedView(marker: RedPointView): void {
    this.redPool.push(marker);
  }

  place(marker: RedPointView, control: Carrier): void {
    marker.updatePosition(control, this.configData.position, this.offset);
  }
}

const playerLevel = (): number => use('Player')?.level ?? 0;

function isGiven(index: Index | undefined | null): index is Index {
  return index !== undefined && index !== null && index !== '';
}

classes.register('com.RedNode', RedNode);
