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

// Runs the client and the server in one process, without drawing anything. Tests and benchmarks use this.

/** Account of a test player. It logs in and creates a character without any taps. */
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
  // Switches render groups off. They keep removed objects until the next drawing, but nothing is ever drawn here.
  for (const layer of root.children) layer.isRenderGroup = false;
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
  return stage;
}

/**
 * Loads the tables with the sample data. Unless `withStories` is set, the stories are empty, because their dialogs
 * would cover the screen.
 */
export function loadTables(withStories = false): void {
  const tables = JSON.parse(content('resource/config/data.json')!);
  if (!withStories) for (const story of tables.StoryData) story.steps = [];
  const { groupItems } = ResManager;
  ResManager.groupItems = group => (group === 'config' ? [{ content: tables } as never] : []);
  Config.buildConfig();
  ResManager.groupItems = groupItems;
  // This value means that the messages are loaded. Otherwise, `Msg` wouldn't use them.
  Login.preLoadStatu = 2;
  Msg.initPHE();
}

/**
 * Logs in a new player, and returns the server's world. `pass` must advance the time by the given number of
 * milliseconds.
 */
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

/** Gives the player levels, money and items, and unlocks all features. */
export async function growRich(world: World, pass: (ms: number) => Promise<void>): Promise<void> {
  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  askForRiches();
  await pass(5000);
}

export function leaveGame(): void {
  GameService.disconnect();
  GameService.removeEntities();
}
