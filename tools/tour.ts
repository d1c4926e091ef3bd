/*
 * Plays through the chosen areas one after another, all in one browser and against one game
 * server. Each area gets its own players, and its faults come from thrown errors, the players and
 * the server's log. A failed area doesn't stop the next one, but it makes the exit code 1. The
 * windows seen are collected across areas for the closing list.
 */
import { basename } from 'node:path';
import { chromium } from 'playwright-core';
import { NO_SERVER, startGame } from '../tests/browser/startGame';
import type { Road } from '../tests/browser/tour/Road';
import { Tourist } from '../tests/browser/tour/Tourist';
import { ensureChromium, findChromium } from './chromium';

// `npm run tour -- bosses social` plays through the areas "bosses" and "social". Without a name, it plays through all
// areas.

const files = import.meta.glob<{ play: Road }>('../tests/browser/tour/roads/*.ts');
const roads = new Map(Object.entries(files).map(([path, load]) => [basename(path, '.ts'), load]));
const names = process.argv.length > 3 ? process.argv.slice(3) : [...roads.keys()];
/**
 * Checked before the browser and the game start, so a mistyped name fails at once.
 */
const unknown = names.filter(name => !roads.has(name));
if (unknown.length) throw new Error(`Unknown area: ${unknown}. Available areas: ${[...roads.keys()]}`);

if (!ensureChromium()) throw new Error('Chromium was not found. Install it, or set CHROMIUM to its path');
const browser = await chromium.launch({ executablePath: findChromium() });
const game = await startGame({ built: true });
const seen = new Set<string>();
let windows: readonly string[] = [];
let isGood = true;

for (const road of names) {
  const start = Date.now();
  const players: Tourist[] = [];
  const arrive = async (name: string) => {
    const player = await Tourist.arrive(browser, game.address, `${road}-${name}`);
    players.push(player);
    return player;
  };
  const restart = async () => {
    // Faults about the unreachable server are expected during a restart. Only those added since
    // this point are filtered: with 2 faults before and 3 new ones, of which 1 matches NO_SERVER,
    // 4 remain.
    const before = players.map(({ faults }) => faults.length);
    await game.restart(async () => {});
    for (const [index, { faults }] of players.entries())
      faults.push(...faults.splice(before[index]!).filter(fault => !NO_SERVER.test(fault)));
  };
  const faults: string[] = [];
  try {
    const { play } = await roads.get(road)!();
    await play(await arrive('player'), arrive, restart);
  } catch (lost) {
    faults.push((lost as Error).stack ?? String(lost));
  }
  const seenHere = new Set(players.flatMap(player => [...player.seen]));
  for (const name of seenHere) seen.add(name);
  // Must be asked before the players leave. If no player arrived, the list from the previous area
  // stays.
  windows = (await players[0]?.allWindows()) ?? windows;
  // Emptying the log keeps these entries from being blamed on the next area, too.
  faults.push(...players.flatMap(player => player.faults), ...game.log.splice(0));
  for (const player of players) await player.leave();

  const seconds = Math.round((Date.now() - start) / 1000);
  console.log(`${road}: ${faults.length ? 'FAILED' : 'passed'}, ${seconds} s, ${seenHere.size} windows`);
  // Repeated faults are printed once, with every line indented.
  for (const fault of new Set(faults)) console.log(fault.replace(/^/gm, '  '));
  isGood &&= !faults.length;
}
await browser.close();
await game.stop();

console.log('\nWindows that were not opened:');
console.log(windows.filter(name => !seen.has(name)).join(' '));
process.exit(isGood ? 0 : 1);
