import { lacksTitle, pagesOf, textFaults } from '#sandbox/inspect';
import { layoutFaults } from '#sandbox/layoutFaults';
import { openings } from '#sandbox/openings/index';
import { askForRiches } from '#sandbox/riches';
import { pages } from '#sandbox/server/core/area';
import { connectTo, Player as Visitor } from '#sandbox/server/core/smallClient';
import { World } from '#sandbox/server/core/World';
import { Dump } from '../../src/calls';
import '../../src/game';
import '../../src/theme';
import { initFramework } from '#boot/initFramework';
import { Login } from '#boot/Login';
import { Config } from '#data/Config';
import { Data } from '#data/Data';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { screen } from '#platform/engine/screen';
import { startEngine } from '#platform/engine/startEngine';
import { loadFonts } from '#platform/engine/text/fonts';
import { RootLayer } from '#platform/kit/index';
import '#platform/resources/AssetAdapter';
import { network } from '#platform/resources/fetchFile';
import { ResManager } from '#platform/resources/ResManager';
import { isUploading } from '#platform/resources/uploads';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { Game } from '#ui/registration/Game';
import { UI } from '#ui/UI';

// Runs the game and its server in one page. There is no login, no fight and no story. The player has all game features
// and items.

/** Takes a photo of the page. The command in tools/photo.ts adds this function to the page. */
declare function shoot(window: string, tabs: string[], faults: string[]): Promise<void>;

/** Layers that are hidden, because they would cover the windows or are slow to draw. */
const HIDDEN = [
  'MAP',
  'MAP_EFFECT',
  'SCENE_EFFECT',
  'GUIDE',
  'FLOAT_GUIDE',
  'FLOAT_EFFECT',
  'LOADING',
] as const;
const PROMPTS = ['PROMPT', 'FLOAT_PROMPT', 'SYSTEM_MSG', 'ANNOUNCEMENT'] as const;
/** Milliseconds until a window has opened completely, and tabs that have just moved accept taps. */
const OPENING = 300;
/** Maximum number of milliseconds to wait for the pictures of a window. */
const PATIENCE = 8000;

const sleep = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms));

async function until(isSo: () => unknown, patience = 30_000): Promise<void> {
  for (const end = performance.now() + patience; !isSo(); await sleep(10)) {
    if (performance.now() > end) throw new Error(`Timed out after ${patience} ms waiting for ${isSo}`);
  }
}

let errors: string[] = [];
GameLog.write = (level, parts) => {
  if (level === 'error') errors.push(parts.map(part => (part as Error)?.stack ?? String(part)).join(' '));
};

const frames = async (count: number) => {
  for (let frame = 0; frame < count; frame++) await new Promise(resolve => requestAnimationFrame(resolve));
};

/** Waits until the window has opened and all of its pictures and texts are visible. */
async function settle(): Promise<void> {
  await sleep(OPENING);
  const end = performance.now() + PATIENCE;
  for (let quiet = 0; quiet < 3 && performance.now() < end; await frames(1)) {
    quiet = network.queue.isIdle && !isUploading() ? quiet + 1 : 0;
  }
  // Simulates a frame of 500 ms. This is long enough to draw all texts.
  runFrame(engineTime() + 500);
  const texts = (screen.renderer!.renderPipes as any).textField;
  while (!texts.isPainted && performance.now() < end) await sleep(10);
  await frames(2);
}

/** Starts the game and returns the names of all windows. */
async function enter(): Promise<string[]> {
  classes.register('PhotoRoot', RootLayer);
  const stage = await startEngine({
    entry: 'PhotoRoot',
    host: document.body,
    contentWidth: 750,
    contentHeight: 1206,
    scaleMode: 'fixedWidth',
  });
  App.stage = stage;
  App.uiRoot = stage.children[0];
  await Promise.all([loadFonts(), ResManager.loadConfig('default.res.json', 'resource/')]);
  await Promise.all(['config', 'preload', 'common'].map(group => ResManager.loadGroup(group)));
  initFramework();
  for (const name of [...HIDDEN, ...PROMPTS]) LayerManager.getLayer(Layer[name]).visible = false;
  for (const story of ResManager.groupItems('config')[0].content.StoryData) story.steps = [];
  Config.buildConfig();
  Data.init();
  Login.preLoadStatu = 2;

  const world = new World({ schema: Dump.instance, log: line => errors.push(`server: ${line}`) });
  connectTo(world, Dump.instance);
  // A first client unlocks all game features before the real one logs in. Otherwise the real client would announce each
  // feature.
  GameService.connect();
  await until(() => Visitor.in);
  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  askForRiches(Visitor.in.hall as Player['hall']);
  await until(() => Visitor.in.level === 90);
  GameService.disconnect();
  GameService.removeEntities();

  GameService.registerEntityClass('Player', Player);
  new Game().startGame();
  GameService.connect();
  await until(() => UI.in.isOpen('HomeView') && SceneManager.in.room);
  SceneManager.in.room!.leaveMap(1);
  // Prevents the question about the frame rate, which is low without a graphics card.
  const frameRate = classes.find('XingNengHelp') as any;
  frameRate.ins.stop();
  frameRate.prototype.start = () => {};
  return UI.registeredNames;
}

async function photograph(name: string): Promise<void> {
  errors = [];
  UI.in.closeOpenedUI(false);
  try {
    const params = openings[name]?.();
    // Waits for the answers to the requests of the opening. The first tower window would otherwise be empty, because it
    // lists the bosses of the room that the player is still entering.
    if (openings[name]) await settle();
    UI.in.openUI(name, params);
  } catch (failure) {
    // An error in one window must not prevent the pictures of the others.
    errors.push(`The window did not open: ${failure}`);
  }
  const window = UI.in.getUI(name);
  const layer = window?.parent;
  if (!window || !layer) return shoot(name, [], [...errors, 'The window has closed at once']);
  // Shows the layer of the window, because it can be one of the hidden layers.
  const { visible } = layer;
  layer.visible = true;
  await settle();
  for await (const tabs of pagesOf(window, settle)) {
    if (lacksTitle(window)) errors.push('The window has no title: add one with `titles` in sandbox/content');
    await shoot(name, tabs, [...errors, ...textFaults(window), ...layoutFaults(window)]);
    errors = [];
  }
  layer.visible = visible;
}

Object.assign(globalThis, { enter, photograph, classes });
