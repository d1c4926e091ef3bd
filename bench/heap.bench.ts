import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { UI } from '#ui/UI';
import { enterGame, growRich, setStage } from '../sandbox/wholeGame';

const ROUNDS = 20;

// Makes V8 store all data about a function at its first call. Otherwise, later calls would add about a megabyte to the
// heap, which would look like a memory leak.
for (const flag of [
  '--no-opt',
  '--no-sparkplug',
  '--no-lazy-feedback-allocation',
  '--no-flush-bytecode',
  '--expose-gc',
])
  setFlagsFromString(flag);
const collect: () => void = runInNewContext('gc');

async function pass(ms: number): Promise<void> {
  for (let time = 0; time < ms; time += 50) {
    await new Promise(resolve => setTimeout(resolve, 50));
    runFrame();
  }
}

async function heapAfterRound(): Promise<number> {
  for (const name of UI.registeredNames) {
    UI.in.openUI(name);
    await pass(50);
    UI.in.closeUI(name);
  }
  await pass(300);
  collect();
  return process.memoryUsage().heapUsed;
}

export async function run() {
  // Hides errors about pictures, which can't be loaded in Node.
  GameLog.enabled = false;
  setStage();
  await growRich(await enterGame(() => {}, pass), pass);
  const first = await heapAfterRound();
  let last = first;
  for (let round = 1; round < ROUNDS; round++) last = await heapAfterRound();
  return [
    {
      name: `heap after opening all windows ${ROUNDS} times, relative to once`,
      value: last / first,
      budget: 1.05,
      unit: '×',
    },
  ];
}
