import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { openings } from '#sandbox/openings/index';
import { enterGame, growRich, leaveGame, setStage } from '#sandbox/wholeGame';
import { GameLog } from '../platform/core/log';
import { pass } from '../platform/core/testing';
import { Player } from '../player/Player';
import { RegisterClass } from './registration/RegisterClass';
import { UI } from './UI';

const { write } = GameLog;
let errors: string[];

beforeAll(() => void setStage());

beforeEach(() => {
  vi.useFakeTimers();
  errors = [];
  GameLog.write = (level, [failure]) => {
    if (level === 'error') errors.push(String((failure as Error)?.stack ?? failure));
  };
});

afterEach(() => {
  UI.in.closeOpenedUI(false);
  vi.useRealTimers();
});

afterAll(() => {
  GameLog.write = write;
});

/** Time that passes on the screen as well. */
/** Opens each window alone, looks at it for a while, and closes it. */
async function sweep(given: Partial<typeof openings> = {}): Promise<Record<string, string[]>> {
  const faults: Record<string, string[]> = {};
  for (const name of UI.registeredNames) {
    errors = [];
    UI.in.openUI(name, given[name]?.());
    await pass(500);
    UI.in.closeUI(name);
    await pass(100);
    if (errors.length) faults[name] = errors;
  }
  return faults;
}

test('every window opens before there are any data', async () => {
  RegisterClass.registerClass();
  expect(UI.registeredNames.length).toBeGreaterThan(0);
  expect(await sweep()).toEqual({});
});

test('every window opens for a new player, and for a rich one', async () => {
  const world = await enterGame(line => errors.push(line), pass);
  expect(Player.in?.level).toBe(1);
  expect([errors, await sweep()]).toEqual([[], {}]);

  await growRich(world, pass);
  expect([Player.in!.level, Player.in!.gold]).toEqual([90, expect.any(Number)]);
  expect([errors, await sweep(openings)]).toEqual([[], {}]);
  leaveGame();
});
