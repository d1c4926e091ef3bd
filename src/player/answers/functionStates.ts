import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Handles } from '#platform/core/remote/calls';
import { inTurn } from '#ui/inTurn';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { call } from '../components';
import { NewFunction } from '../functions/NewFunction';
import { FunctionState } from '../functions/tables';
import type { FuncChanges } from '../HeroCom';
import type { Player } from '../Player';
import type { functionCalls } from '../playerCalls';

/** `funcId` of each tab in the fund window. */
const FUNDS: readonly number[] = [Feature.LEVEL_FUND, Feature.SMALL_FUND, Feature.LARGE_FUND];
const CONTINUOUS_LOGIN = 73000;

export interface FunctionStates extends Handles<typeof functionCalls> {
  /** Passes `changes` to all features, so that they refresh their attributes. */
  onPropsRefreshByFunc(changes: FuncChanges | undefined): void;
}

/** Handles game features that the server opens or closes. */
export const functionStates: FunctionStates & ThisType<Player> = {
  onSyncNewFunc(functions) {
    NewFunction.onSyncNewFunc(functions);
    RedPrompt.instance.onSyncNewFunc(functions);
    this.shop?.onSyncNewFunc(functions);
    this.onPropsRefreshByFunc(functions);
    classes.find('PromoteCon')?.updateRemindFlag();
  },

  onFuncStateChanged(funcId, state, isFirst) {
    const previous = NewFunction.openFuncMap.get(funcId) ?? 0;
    NewFunction.openFuncMap.set(funcId, state);
    if (isFirst && state > 0) {
      this._func?.openUIById(funcId);
      // Delays the event until the window that announces the game feature is open.
      Functor.delay(() => App.dispatch(Events.functionOpened, { id: funcId }), 1);
    } else if (state === FunctionState.CLOSED || state === FunctionState.HIDDEN) {
      App.dispatch(Events.functionClosed, { id: funcId });
    }
    App.dispatch(Events.functionStateChanged, { funcId, state, isFirst });

    if (FUNDS.includes(funcId)) this.fundController?.genTabBar();
    if (funcId === Feature.FEEDBACK) showFeedback(this, previous, state);
    RedPrompt.instance.onFuncStateChanged(funcId, state);
    RedManager.onFuncIdChange(funcId);
    this.shop?.onFuncChange(funcId);
    this.onPropsRefreshByFunc([{ funcId, status: state }]);
    classes.find('PromoteCon')?.updateRemindFlag();
    if (funcId === CONTINUOUS_LOGIN) this._continuousLoginController?.triggerRedTip();
    if (funcId === Feature.MONSTER_NIAN && state === FunctionState.CLOSED) UI.in.closeUI('MonsterNianView');
  },

  onPropsRefreshByFunc(changes) {
    if (!changes?.length) return;
    for (const com of this.coms) call(com, 'onPropsRefreshByFunc', [changes]);
  },
};

/** Opens the recharge ranking when it becomes available, but only once after each login. */
function showFeedback({ _dynamicActivityCon: activities }: Player, previous: number, state: number): void {
  if (!activities || activities.openFeedback) return;
  const wasVisible = previous === 1 || previous === 2;
  // State 2 means that the ranking has new content, so the window opens even if the ranking was visible.
  if (state !== 2 && (state !== 1 || wasVisible)) return;
  inTurn(() => UI.in.openUI('DynamicFeedbackView', { funcId: Feature.FEEDBACK, dispatch: true }));
  activities.openFeedback = true;
}
