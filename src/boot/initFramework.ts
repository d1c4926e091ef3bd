/*
 * Connects the engine's services to each other and to the stage. `App.stage` and `App.uiRoot` must
 * be set before the call. `Main` sets both before it starts the login.
 */
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { ExternalInterfaceUtils } from '#platform/core/ExternalInterfaceUtils';
import { addTick } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { SoundPlayer } from '#platform/engine/sound/SoundPlayer';
import type { Component } from '#platform/kit/Component';
import { LayerManager } from '#platform/views/LayerManager';
import { RpcStatic } from './RpcStatic';

/** Called once when the stage is ready. Sets up remote calls, markup, timers, sounds and layers. */
export function initFramework(): void {
  // The `!` silences the compiler only, so `Dump` here and `Account` in the next call must already
  // be registered under these names. Importing the module that registers a class is enough.
  GameService.initialize(use('Dump')!, RpcStatic.instance);
  GameService.registerEntityClass('Account', classes.find('Account')!);
  Msg.initPHE();
  TimerManager.initialize(App.stage);
  addTick(TimerManager.onFrame, TimerManager);
  SoundPlayer.initialize();
  LayerManager.init(App.uiRoot as Component);
  App.stage.addListener('deactivate', ExternalInterfaceUtils.onPause);
  App.stage.addListener('activate', ExternalInterfaceUtils.onResume);
  ExternalInterfaceUtils.init();
}
