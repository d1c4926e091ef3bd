import { Texture, TextureSource } from 'pixi.js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Login } from '#boot/Login';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { onPhase, runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { Random } from '#platform/core/Random';
import type { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { makers } from '#platform/resources/makers';
import { art } from '../art';
import { pictureArt } from '../art/pictures';
import { tapAt } from '../inspect';
import { enterGame, leaveGame, setStage } from '../wholeGame';
import { Critic, MINUTE } from './Critic';
import { Newcomer } from './Newcomer';
import { readSight, type Sight } from './sight';

// Plays the game with the simulated player of `npm run evening`, but without a browser. Eight minutes of play take some
// seconds. EVENING=30 plays 30 minutes. DIARY=FILE writes the player's progress to a file.

const MINUTES = Number(process.env.EVENING) || 8;
const { SEED = '1', DIARY } = process.env;
/**
 * Minimum number of rounds that the player must win per minute. With fewer, a new player wouldn't reach the third
 * chapter in one evening.
 */
const ROUNDS_A_MINUTE = 0.75;
const FRAME = 1000 / 24;
const GLANCE = 450;
const { setImmediate: nextTurn } = globalThis;
const { write } = GameLog;

const critic = new Critic();
let stage: Stage;
/** Number of files that are being loaded. */
let asked = 0;

async function pass(ms: number): Promise<void> {
  for (let time = 0; time < ms; time += FRAME) {
    await vi.advanceTimersByTimeAsync(FRAME);
    while (asked) await new Promise(resolve => nextTurn(resolve));
    runFrame();
  }
}

const texts = new Map<string, Promise<string | undefined>>();
/** Replaces `fetch`. It only loads text files, such as the descriptions of animations. */
async function read(url: string) {
  const path = url.replace(/^.*?(?=resource\/)/, '').replace(/\?.*/, '');
  if (!texts.has(path))
    texts.set(
      path,
      art(path).then(drawn => drawn?.body.toString()),
    );
  asked++;
  const text = await texts.get(path);
  asked--;
  return { ok: !!text, text: async () => text, json: async () => JSON.parse(text!) };
}

const pictures = new Map<string, Texture>();
/** Returns an empty texture that has the size of the real picture. */
function blank(path: string): Texture {
  if (!/resource\/(?!.*\/map\/).*\.(?:png|jpg)/.test(path)) return Texture.WHITE;
  const plain = path.replace(/^.*?(?=resource\/)/, '').replace(/\?.*/, '');
  if (!pictures.has(plain)) {
    const { width, height } = pictureArt(plain).canvas;
    pictures.set(plain, new Texture({ source: new TextureSource({ width, height }) }));
  }
  return pictures.get(plain)!;
}

/** Runs `readSight`, which expects the global variables of a browser page. They are replaced while `readSight` runs. */
function see(): Sight | undefined {
  vi.stubGlobal('window', { classes });
  vi.stubGlobal('document', {
    querySelector: () => ({ getBoundingClientRect: () => ({ left: 0, top: 0 }) }),
  });
  const sight = readSight();
  vi.unstubAllGlobals();
  vi.stubGlobal('fetch', read);
  return sight;
}

beforeAll(async () => {
  vi.useFakeTimers({ now: new Date('2026-03-04T19:20:00Z') });
  const chance = new Random(Number(SEED));
  vi.spyOn(Math, 'random').mockImplementation(() => chance.random());
  vi.spyOn(makers, 'image').mockImplementation(async ({ path }) => blank(path));
  vi.spyOn(makers, 'sound').mockImplementation(async () => new ArrayBuffer(0));
  vi.stubGlobal('fetch', read);
  GameLog.write = (level, [failure]) => {
    if (level === 'error') critic.faults.add(String((failure as Error)?.stack ?? failure));
  };
  stage = setStage();
  App.stage = stage;
  onPhase('tweens', Tween.update);
  await enterGame(line => critic.faults.add(`Server: ${line}`), pass, true);
  // Makes the login count as finished. Otherwise, messages would appear at a different place.
  Login.game ??= {} as never;
});

afterAll(() => {
  Login.game = undefined;
  leaveGame();
  GameLog.write = write;
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('lets a new player progress without getting stuck, and unlocks game features regularly', async () => {
  const player = new Newcomer(() => ({ width: stage.stageWidth, height: stage.stageHeight }));
  const diary: string[] = [];
  let rounds = 0;
  for (let start: number | undefined; ; await pass(GLANCE)) {
    const sight = see();
    if (!sight) continue;
    start ??= sight.time;
    const minutes = (sight.time - start) / MINUTE;
    if (!critic.judge(sight) || minutes >= MINUTES) break;
    if (sight.player && minutes > diary.length) {
      const { level, round, functions, task } = sight.player;
      rounds = round;
      diary.push([diary.length, level, round, functions, player.defeats, task].join('\t'));
    }
    const place = player.choose(sight);
    if (place) tapAt(stage, place.x, place.y);
  }
  if (DIARY)
    (await import('node:fs')).writeFileSync(DIARY, `${diary.join('\n')}\n${[...critic.faults].join('\n')}\n`);
  expect([...critic.faults]).toEqual([]);
  expect(rounds).toBeGreaterThan(ROUNDS_A_MINUTE * MINUTES);
});
