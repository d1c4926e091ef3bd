import { Dump } from '../src/calls';
import { content } from './content';
import { askForRiches } from './riches';
import { pages } from './server/core/area';
import { connectTo } from './server/core/smallClient';
import { World } from './server/core/World';
import '../src/game';
import '../src/theme';
import { Account } from '#boot/Account';
import { Login } from '#boot/Login';
import { Config } from '#data/Config';
import { Msg } from '#framework/messages/Msg';
import { addTick } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { RootLayer } from '#platform/kit/index';
import { ResManager } from '#platform/resources/ResManager';
import { LayerManager } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { Game } from '#ui/registration/Game';

// Client and server in one process without drawing, for tests and benchmarks.

/** Account that logs in and creates a character by itself. */
class Tester extends Account {
  override onCreate(): void {
    this.gateway.login('tester', 'a-secret', '', 1, 1, '{}');
  }

  override onLogin(ret: number, rid: number): void {
    if (rid) this.onCreateRole(0, rid);
    else if (!ret) this.gateway.createRole('李白', 1, 2);
  }

  override onCreateRole(_code: number, rid: number): void {
    this.selectedRid = rid;
    this.startGame();
  }
}

export function setStage(): Stage {
  const stage = new Stage();
  screen.stage = stage;
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  // Render groups keep removed objects until they are drawn, which never happens here.
  for (const layer of root.children) layer.isRenderGroup = false;
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
  return stage;
}

/** Loads the sample's tables. Stories are left out by default, because their dialogues would cover the screen. */
export function loadTables(withStories = false): void {
  const tables = JSON.parse(content('resource/config/data.json')!);
  if (!withStories) for (const story of tables.StoryData) story.steps = [];
  const { groupItems } = ResManager;
  ResManager.groupItems = group => (group === 'config' ? [{ content: tables } as never] : []);
  Config.buildConfig();
  ResManager.groupItems = groupItems;
  // Makes `Msg` use the loaded messages.
  Login.preLoadStatu = 2;
  Msg.initPHE();
}

/** Logs in a new player. `pass` advances the time. */
export async function enterGame(
  log: (line: string) => void,
  pass: (ms: number) => Promise<void>,
  withStories = false,
): Promise<World> {
  loadTables(withStories);
  const world = new World({ schema: Dump.instance, log });
  connectTo(world, Dump.instance);
  new Game().startGame();
  GameService.registerEntityClass('Account', Tester);
  GameService.registerEntityClass('Player', Player);
  GameService.connect();
  await pass(500);
  return world;
}

/** Gives the player levels, money, items and all functions. */
export async function growRich(world: World, pass: (ms: number) => Promise<void>): Promise<void> {
  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  askForRiches();
  await pass(5000);
}

export function leaveGame(): void {
  GameService.disconnect();
  GameService.removeEntities();
}
