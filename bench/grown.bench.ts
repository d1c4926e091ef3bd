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
/** Steps from which on they go elsewhere. */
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

/** Milliseconds, without those in which a busy machine did something else. */
function timed(work: () => unknown): number {
  const start = performance.now();
  const before = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(before);
  return Math.min(performance.now() - start, (user + system) / 1000);
}

/**
 * The median of a city's steps while the server sends all these people from one end to the other. No picture is loaded
 * here, so it is their walking alone, without the frames of their figures.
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
    // The way is longer than they get until the next turn, so that nobody ever stands.
    if (step % TURN === 0) for (const who of agents) who.onMove((step / TURN) % 2 ? 100 : 1200, 520, 0, true);
    places = agents.map(({ x }) => x);
    return timed(() => city.onEnterFrame(STEP_TIME));
  });
  const moving = agents.filter(({ x }, index) => x !== places[index]).length;
  // The player himself is moved by nobody else.
  if (moving < people - 1) throw new Error(`only ${moving} of ${people} are walking`);
  return rank(times, 0.5);
}

export async function run() {
  // There are no pictures here to load.
  GameLog.enabled = false;
  setStage();
  let created = 0;
  const { onCreate } = Player.prototype;
  Player.prototype.onCreate = function (this: Player) {
    created = timed(() => onCreate.call(this));
  };
  await growRich(await enterGame(() => {}, pass), pass);
  const player = Player.in!;

  // All that a feature gives is taken back and given anew, for each feature in turn.
  const growing = player.coms.filter(com => com instanceof HeroCom) as HeroCom[];
  const recounts = growing.map(com =>
    rank(
      Array.from({ length: 20 }, () =>
        timed(() => {
          com.refreshAllHero();
          if (!player.props!.gv('ability')) throw new Error('no power');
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
  if (!kept) throw new Error('no line has arrived');
  return [
    { name: 'creating the player with all components', value: created, budget: 150, unit: 'ms' },
    {
      name: "a rich player's hero recounted, for the largest feature",
      value: Math.max(...recounts),
      budget: 2,
      unit: 'ms',
    },
    { name: '50 people walking in a city, a step', value: people, budget: 2, unit: 'ms' },
    { name: '60 people walking between three camps, a step', value: camps, budget: 2, unit: 'ms' },
    { name: `a shop of ${GOODS} goods opened`, value: goods, budget: 50, unit: 'ms' },
    {
      name: "a window's first opening, 95th percentile",
      value: rank(openings, 0.95),
      budget: 50,
      unit: 'ms',
    },
    { name: 'chat lines kept of 7,000', value: kept, budget: 50 },
    {
      name: 'heap after 6,000 more chat lines',
      value: after / before,
      budget: 1.02,
      unit: '×',
    },
  ];
}
