import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { PlotStepBase } from '#platform/core/PlotStepBase';
import { RpcInterface } from '#platform/core/remote/RpcInterface';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { Utils } from '#platform/core/Utils';
import { RootLayer } from '#platform/kit/RootLayer';
import { ResManager } from '#platform/resources/ResManager';
import { Login } from './Login';
import { showTip } from './page/showTip';

/** Root of the display list. The engine creates it when the stage is ready. */
export class Main extends RootLayer {
  protected override childrenCreated(): void {
    this.#setLogs(Login.isDebug);
    this.#setStage();
    Login.start().catch(failure => {
      GameLog.error('Main', failure);
      showTip('failureTip');
    });
  }

  #setLogs(isDebug: boolean): void {
    GameLog.enabled = GameLog.outputDebug = GameLog.outputWarning = isDebug;
    PlotStepBase.logSteps = isDebug;
    for (const layer of [SocketInterface, RpcInterface]) {
      layer.errorLog = isDebug ? (...parts) => GameLog.error(...parts) : undefined;
      layer.debugLog = isDebug ? (...parts) => GameLog.debug(...parts) : undefined;
    }
    // Makes the classes available to the console, tests and the sandbox's tools.
    if (isDebug) Object.assign(globalThis, { classes });
  }

  #setStage(): void {
    const stage = this.stage!;
    App.stage = stage;
    App.uiRoot = this;
    App.appName = 'vrk';
    const isPhone = Utils.getOSInfo() !== 'PC';
    stage.orientation = isPhone ? 'portrait' : 'auto';
    const chooseScale = () => {
      // Keeps the scale while the player types, because the keyboard makes the page smaller only for a short time.
      if (globalThis.document?.activeElement?.matches('input, textarea')) return;
      stage.scaleMode = isPhone && !stage.isScreenSquat ? 'fixedWidth' : 'showAll';
    };
    chooseScale();
    // The stage gets a new size when a phone is turned, unfolded or shows two apps side by side.
    stage.addListener('resize', chooseScale);
    // Chooses the scale again one second after an input field has lost the focus, because the keyboard has closed by
    // then.
    globalThis.document?.addEventListener('focusout', () => setTimeout(chooseScale, 1000));
    stage.addListener('resize', () => App.dispatch(App.APPEVENT_RESIZE));
    ResManager.maxLoads = 10;
  }
}

classes.register('Main', Main);
