import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { UI } from '#ui/UI';
import { enterGame, growRich, setStage } from '../sandbox/wholeGame';

const ROUNDS = 20;

// V8 would go on compiling for some rounds, which takes a megabyte and is no leak: here the first round does it all.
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
  // There are no pictures here to load.
  GameLog.enabled = false;
  setStage();
  await growRich(await enterGame(() => {}, pass), pass);
  const first = await heapAfterRound();
  let last = first;
  for (let round = 1; round < ROUNDS; round++) last = await heapAfterRound();
  return [
    {
      name: `heap after ${ROUNDS} rounds over all windows, against after the first`,
      value: last / first,
      budget: 1.05,
      unit: '×',
    },
  ];
}
