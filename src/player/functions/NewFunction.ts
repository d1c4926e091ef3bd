import { Data } from '#data/Data';
import type { Key } from '#data/rows';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DAY, DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { FunctionState, UnOpenShow } from './tables';

/** Returns the state of a game feature. `funcId` can be a text, because skins store it that way. */
const stateOf = (funcId: Key) => NewFunction.openFuncMap.get(Number(funcId));

/**
 * States of the game features, as sent by the server: 0 closed, 1 and 2 open and visible, 3 open but hidden.
 * Features without a state are closed.
 */
export class NewFunction {
  /**
   * `funcId` of the activities that start again after each period. Each payment counts for all of these
   * activities.
   */
  static readonly ACTIVITY_RECYCLE_ARR: readonly number[] = [71091, 71101, 71111, 71120];

  /** States of the game features, by `funcId`. The states stay valid while the connection is lost. */
  static openFuncMap = new Map<number, number>();

  /** Returns whether the game feature is open. With `showMsg`, shows the reason if it is closed. */
  static isOpen(funcId: Key, showMsg = false): boolean {
    const isOpen = !!stateOf(funcId);
    if (isOpen || !showMsg) return isOpen;
    const row = NewFunction.newFunctionCfg(funcId);
    if (row) Prompt.msg(row.unOpenShowDes ?? '');
    else Prompt.msgId('sys_func_id_error', funcId);
    return false;
  }

  static isShow(funcId: Key): boolean {
    const state = stateOf(funcId);
    return state === 1 || state === 2;
  }

  /** Returns whether the game feature is listed as a source of items. */
  static isSourceShow(funcId: Key): boolean {
    const state = stateOf(funcId);
    if (state) return state !== FunctionState.HIDDEN;
    const row = NewFunction.newFunctionCfg(funcId);
    return !!row && row.unOpenShowType !== UnOpenShow.HIDDEN;
  }

  /**
   * Returns whether the tab or button of a game feature is visible before the feature opens. Missing
   * conditions count as fulfilled.
   */
  static isPreShow(funcId?: Key): boolean {
    const row = funcId && !NewFunction.isShow(funcId) && NewFunction.newFunctionCfg(funcId);
    if (!row) return true;
    const { condition, preShowLevel, preShowTaskId, preShowOpenDay } = row;
    const met = [
      !preShowLevel || (use('Player')?.level ?? 0) >= preShowLevel,
      !preShowTaskId || !!use('TaskCon')?.isTaskDone(preShowTaskId),
      !preShowOpenDay || NewFunction.openServerDay() >= preShowOpenDay,
    ];
    return condition ? met.every(Boolean) : met.some(Boolean);
  }

  static isTabShow(funcId?: Key): boolean {
    if (!funcId || NewFunction.isShow(funcId)) return true;
    return (
      NewFunction.newFunctionCfg(funcId)?.unOpenShowType !== UnOpenShow.HIDDEN || NewFunction.isOpen(funcId)
    );
  }

  /**
   * Returns the number of days since the server opened, starting at 1. A new day begins at the given hour of
   * the server's clock.
   */
  static openServerDay(
    openTime = use('Player')?.openServerTime,
    now = DateUtils.serverNow,
    hour = 0,
  ): number {
    // Any date in the past would do, because only the difference between two days counts.
    const origin = DateUtils.getSummerTime(1989, 6, 4, hour, 0, 0, 0);
    const dayOf = (time: number) => Math.floor((time - origin) / DAY);
    return dayOf(now) - dayOf(openTime ?? now) + 1;
  }

  static newFunctionCfg(funcId: Key) {
    return Data.getItem('OpenFunctionData', funcId);
  }

  /** Replaces the states of all game features. */
  static onSyncNewFunc(functions: readonly Pick<Struct<'FuncState'>, 'funcId' | 'state'>[]): void {
    NewFunction.openFuncMap = new Map(functions.map(({ funcId, state }) => [funcId, state]));
    App.dispatch(Events.functionsSynced);
  }
}

classes.register('com.NewFunction', NewFunction);
