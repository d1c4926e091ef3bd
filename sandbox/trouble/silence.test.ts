/*
 * Checks how the client reacts when the server falls silent while the connection stays open. All
 * tests share one game, and each logs in again at the end, so that the next one starts connected.
 * The last test also needs the player to be back in `MainRoom`.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { handleTap } from '#platform/core/remote/answers';
import { GameService } from '#platform/core/remote/GameService';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { SEED } from './setting.testing';
import { TroubledGame, USUAL_LAG } from './TroubledGame.testing';

const DAY = 86_400_000;
const MATERIALS = 1;

let game: TroubledGame;
beforeAll(async () => {
  game = await TroubledGame.start(SEED);
  await game.growRich();
});
afterAll(() => game.end());

const sceneName = () => (SceneManager.in.city ?? SceneManager.in.room)?.$className;

/** Runs `act` while the server doesn't answer. Returns whether the client is still connected after ten seconds. */
async function isConnectedAfter(act: () => void): Promise<boolean> {
  game.lag = DAY;
  act();
  await game.pass(10_000);
  // Must be read before the connection is cut below, which would hide the result.
  const { connected } = GameService;
  game.lag = USUAL_LAG;
  // Cuts a surviving connection too, so that both outcomes continue with a new login.
  if (connected) game.loseConnection();
  await game.pass(1000);
  await game.comeBack();
  return connected;
}

test.each<[scene: string, enter: () => void]>([
  ['MaterialRoom', () => Player.in!.hall.reqChallengeMaterialPlot(MATERIALS)],
  ['PartyCity', () => Player.in!.hall.reqEnterPartyCity()],
])('a player with a dead connection can leave a %s, and connect again', async (scene, enter) => {
  // Enters at the usual lag, because the silence may only begin once the scene is open.
  enter();
  await game.pass(3000);
  expect(sceneName()).toBe(scene);
  expect(await isConnectedAfter(() => handleTap({}, () => Player.in!.exitScene()))).toBe(false);
});

test('an interruption of ten seconds does not end the automatic fights of an absent player', async () => {
  expect(sceneName()).toBe('MainRoom');
  const { room } = SceneManager.in;
  // Calls `quit` directly instead of through `handleTap`, and expects the connection to outlast
  // the silence.
  expect(await isConnectedAfter(() => room?.getAgentByRid(Player.in!.rid)?.quit())).toBe(true);
});
