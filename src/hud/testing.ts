import { stub } from '#data/testing';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { addTick, onPhase, runFrame } from '#platform/core/frame';
import { TimerManager } from '#platform/core/TimerManager';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { Tween } from '#platform/engine/tween/Tween';
import { RootLayer } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import { GCManager } from '#platform/resources/GCManager';
import { LayerManager } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import * as battleSkins from './battle/skins';
import * as loadingSkins from './loading/skins';
import * as skins from './skins';
import * as widgetSkins from './widgets/skins';

/**
 * Creates a stage with all layers and registers the skins. `runFrame` then also runs timers and tweens.
 * Effects aren't loaded.
 */
export function openStage(...more: object[]): Stage {
  const own = [skins, battleSkins, loadingSkins, widgetSkins];
  for (const each of [...own, ...more]) registerSkins(each as Record<string, unknown>);
  const stage = new Stage();
  screen.stage = stage;
  App.stage = stage;
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
  onPhase('tweens', Tween.update);
  GCManager.use = EffectSlot.prototype.show = () => {};
  return stage;
}

/** Runs frames for `ms` milliseconds, 10 milliseconds each. `advance` moves the mocked clock. */
export function pass(ms: number, advance: (ms: number) => void): void {
  for (let time = 0; time < ms; time += 10) {
    advance(10);
    runFrame();
  }
}

/**
 * Creates a scene of this class and makes it the current scene. Without a class name, there is no current
 * scene.
 */
export function enter(className: string | undefined, values: object = {}): any {
  const isCity = !!className?.endsWith('City');
  const scene = className && Object.assign(new (classOf(className))(), values);
  const place = { room: isCity ? undefined : scene, city: isCity ? scene : undefined };
  const sceneType = (scene as { sceneType?: number } | undefined)?.sceneType ?? -1;
  stub('com.SceneManager', { in: { ...place, sceneType, updateSceneState() {}, getPlayerAvatar() {} } });
  return scene;
}

/** Returns the class with this name. If there is none, registers an empty class. */
function classOf(name: string): new () => object {
  const known = classes.find<new () => object>(name);
  if (known) return known;
  const made = class {};
  classes.register(name, made);
  return made;
}

export const openNames = (): string[] => UI.registeredNames.filter(name => UI.in.isOpen(name));
