import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { use } from '#platform/core/classes';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { HeroCom } from '#player/HeroCom';
import { Player } from '#player/Player';
import { STEP_TIME } from '#scene/steps';
import { makeEntity } from '#scene/testing';
import { UI } from '#ui/UI';
import { enterGame, growRich, setStage } from '../sandbox/wholeGame';

const SHOP = 15001;
const GOODS = 300;
const CHANNEL = 3;
const LINES = 100;
const SECONDS = 60;
const STEPS = 200;
/** Number of updates of the city after which the people in it get a new destination. */
const TURN = 40;

setFlagsFromString('--expose-gc');
const collect: () => void = runInNewContext('gc');

async function pass(ms: number): Promise<void> {
  for (let time = 0; time < ms; time += 50) {
    await new Promise(resolve => setTimeout(resolve, 50));
    runFrame();
  }
}

const rank = (times: number[], share: number) =>
  times.toSorted((a, b) => a - b)[Math.ceil(share * times.length) - 1];

/** Returns the CPU time of a function in milliseconds. The time of other programs isn't included. */
function timed(work: () => unknown): number {
  const start = performance.now();
  const before = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(before);
  return Math.min(performance.now() - start, (user + system) / 1000);
}

/**
 * Returns the median time of an update of the city in milliseconds, while all people in it walk. Animations aren't
 * included, because no pictures are loaded.
 */
function walking(people: number, city: any, agent: string, values = {}): number {
  const agents = Array.from({ length: people }, (_, index) => {
    const rid = index ? 1e6 + index : Player.in!.rid;
    const who = makeEntity(agent, { rid, avatarId: 1, teamId: index + 1, teamSlotId: 1, ...values });
    who.enterScene(city.$eid);
    who.onClientLocation(100 + index, 500, 0, true);
    return who;
  });
  let places: number[] = [];
  const times = Array.from({ length: STEPS }, (_, step) => {
    // The destination is so far away that nobody reaches it before the next one is set.
    if (step % TURN === 0) for (const who of agents) who.onMove((step / TURN) % 2 ? 100 : 1200, 520, 0, true);
    places = agents.map(({ x }) => x);
    return timed(() => city.onEnterFrame(STEP_TIME));
  });
  const moving = agents.filter(({ x }, index) => x !== places[index]).length;
  // One person is the player, whom the server doesn't move.
  if (moving < people - 1) throw new Error(`Only ${moving} of ${people} people are walking`);
  return rank(times, 0.5);
}

export async function run() {
  // Hides errors about pictures, which can't be loaded in Node.
  GameLog.enabled = false;
  setStage();
  let created = 0;
  const { onCreate } = Player.prototype;
  Player.prototype.onCreate = function (this: Player) {
    created = timed(() => onCreate.call(this));
  };
  await growRich(await enterGame(() => {}, pass), pass);
  const player = Player.in!;

  // Components that add attributes to heroes. The benchmark makes each of them calculate its attributes again.
  const growing = player.coms.filter(com => com instanceof HeroCom) as HeroCom[];
  const recounts = growing.map(com =>
    rank(
      Array.from({ length: 20 }, () =>
        timed(() => {
          com.refreshAllHero();
          if (!player.props!.gv('ability')) throw new Error('The hero has no power');
        }),
      ),
      0.5,
    ),
  );

  const people = walking(50, makeEntity('RCity', { cityId: 1 }), 'RCityAgent');
  const camps = walking(60, makeEntity('ThreeCity', { cityId: 1, threeId: 1 }), 'ThreeCityAgent', {
    side: 1,
    bornNodeId: 1,
    nodeId: 1,
  });

  const openings: number[] = [];
  for (const name of UI.registeredNames) {
    openings.push(
      timed(() => {
        UI.in.openUI(name);
        runFrame();
      }),
    );
    await pass(50);
    UI.in.closeUI(name);
  }

  const shop = player.shop!;
  const [offer] = shop.getRandomShopListById(SHOP);
  shop.getRandomShopListById = () => Array.from({ length: GOODS }, () => offer);
  const goods = timed(() => {
    UI.in.openUI('ShopCommonView', { id: SHOP, label: '' });
    runFrame();
  });
  UI.in.closeUI('ShopCommonView');

  const talk = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      for (let line = 0; line < LINES; line++)
        player.receive('onSendMsg', [
          CHANNEL,
          `somebody ${line}`,
          `${second}: who comes along?`,
          '',
          0,
          0,
          '',
        ]);
      await pass(50);
    }
    collect();
    return process.memoryUsage().heapUsed;
  };
  const before = await talk(10);
  const after = await talk(SECONDS);
  const kept = use('ChatCon')?.getTypeMsgList(CHANNEL).length;
  if (!kept) throw new Error('No chat line has arrived');
  return [
    { name: 'creating the player with all components', value: created, budget: 150, unit: 'ms' },
    {
      name: "a hero's attributes computed again, for the largest feature",
      value: Math.max(...recounts),
      budget: 2,
      unit: 'ms',
    },
    { name: 'a step of a city with 50 walking people', value: people, budget: 2, unit: 'ms' },
    { name: 'a step of the three camps with 60 walking people', value: camps, budget: 2, unit: 'ms' },
    { name: `opening a shop with ${GOODS} goods`, value: goods, budget: 50, unit: 'ms' },
    {
      name: 'first opening of a window, 95th percentile',
      value: rank(openings, 0.95),
      budget: 50,
      unit: 'ms',
    },
    { name: 'chat lines kept of 7,000', value: kept, budget: 50 },
    {
      name: 'heap after 6,000 more chat lines, relative',
      value: after / before,
      budget: 1.02,
      unit: '×',
    },
  ];
}
