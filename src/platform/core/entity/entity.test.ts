/*
 * Drives entities, components and timers through `GameService` and compares the outcome with an
 * ordered list. The hooks of `Hero` and `Part` and the replaced log outputs push to the shared
 * `steps`, so an expectation checks order as well as content. Tests empty `steps` once their setup
 * is done, because creating a hero already adds an entry. Time is simulated, so a timer only runs
 * when a test advances the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { App } from '../App';
import { GameLog } from '../log';
import { ObjectPool } from '../ObjectPool';
import { ByteReader, PacketError } from '../remote/bytes';
import { calls } from '../remote/calls';
import { GameService } from '../remote/GameService';
import { writeCall, writeProps } from '../remote/packets';
import { Schema } from '../remote/Schema';
import { SocketInterface } from '../remote/SocketInterface';
import { SocketService } from '../remote/SocketService';
import { GameCom } from './GameCom';
import { GameEntity } from './GameEntity';

const schema = new Schema(1, [
  calls('Hero', {
    props: { level: 'int = 1', name: 'string', mate: 'string?' },
    hall: { go: '' },
    client: { hit: 'power: int', noSuch: '' },
  }),
]);
const type = schema.classOf('Hero')!;
const block = (values: Record<string, unknown>) => new ByteReader(writeProps(type, values));

let steps: unknown[];
/**
 * Kept before `beforeEach` replaces it, so that `afterEach` can restore it.
 */
const { write } = GameLog;

class Part extends GameCom<Hero> {
  override commands = [Events.functionStateChanged];
  override onCreate() {
    // The number shows when `onCreate` ran: components added earlier are already counted.
    steps.push(`part of ${this.owner.coms.length}`);
    this.addListener('onDead', record => steps.push(['onDead', record]));
  }
  override command(code: string, data: unknown) {
    steps.push([code, data]);
  }
  /**
   * `$end` runs the base method again after this one. The second pass finds empty lists, so it
   * does no harm.
   */
  override onDestroy() {
    super.onDestroy();
    steps.push('part ends');
  }
}

class Hero extends GameEntity {
  /**
   * Has no initial value, because `create` fills in the schema's value with `??=`. An initializer
   * here would win over the 1 from the schema.
   */
  level!: number;
  name!: string;
  mate?: string;

  override setParams(record: unknown) {
    super.setParams(record);
    steps.push(['params', record]);
  }
  override onCreate() {
    steps.push(['create', this.level, this.name, this.mate]);
  }
  hit(power: number) {
    steps.push(`hit ${power}`);
    if (power === 1) throw new Error('ouch');
  }
  on_level(old: number) {
    steps.push(['on_level', old, this.level]);
    if (this.level === 13) throw new Error('unlucky');
  }
  override onPropChange(name: string, old: unknown) {
    steps.push([name, old]);
  }
  override onDestroy() {
    steps.push(['destroy', GameService.getEntity(this.$eid) === this]);
    // Removes the entity from within its own removal. `EntityManager` skips entities in
    // `#leaving`; without that, the two calls would repeat each other endlessly.
    GameService.removeEntity(this.$eid);
    super.onDestroy();
  }
}
const make = (id = 0, values?: Record<string, unknown>, record?: unknown) =>
  GameService.createEntity('Hero' as string, id, values && block(values), record) as Hero;

beforeEach(() => {
  vi.useFakeTimers();
  steps = [];
  GameLog.write = (_, parts) => steps.push(`log: ${parts[0]}`);
  SocketInterface.errorLog = line => steps.push(`log: ${line}`);
  GameService.initialize(schema, {});
  GameService.registerEntityClass('Hero', Hero);
});
afterEach(() => {
  // Comes first, so that the entities' timers are cancelled on the simulated clock and messages
  // from `onDestroy` still go to `steps`.
  GameService.removeEntities();
  GameLog.write = write;
  SocketInterface.errorLog = undefined;
  vi.useRealTimers();
});

test('`createEntity` sets properties and params, and `readProp` reports each change', () => {
  const hero = make(7, { name: '李白' }, { from: 'client' });
  expect(steps.splice(0)).toEqual([
    ['params', { from: 'client' }],
    ['create', 1, '李白', undefined],
  ]);
  expect([hero.$eid, hero.$className, String(hero.hall)]).toEqual([
    7,
    'Hero',
    '<Mailbox Hero@hall[0] eid=7>',
  ]);
  // `Hero` has no `on_mate`, so the change of `mate` only shows up through `onPropChange`.
  hero.readProp(block({ level: 13, mate: '杜甫' }), true);
  // The handler for `level` throws, but the other properties are still set.
  expect(steps.splice(0)).toEqual([
    ['on_level', 1, 13],
    'log: Error: unlucky',
    ['level', 1],
    ['mate', undefined],
  ]);
  // The ID exists, so the block is applied to the same object.
  expect(GameService.refEntity(type.id, 7, block({ level: 2 }))).toBe(hero);
  expect(hero.level).toBe(2);
});

test('entities have unique IDs, are removed once, and are not created from invalid data', () => {
  const one = make();
  const two = make();
  expect(one.$eid).not.toBe(two.$eid);
  steps = [];
  GameService.removeEntity(one.$eid);
  GameService.removeEntity(one.$eid);
  expect(steps).toEqual([['destroy', true]]);
  expect([one.$isRemoved, two.$isRemoved, GameService.getEntity(one.$eid)]).toEqual([true, false, undefined]);
  expect(GameService.createEntity('Nobody', 9)).toBeUndefined();
  expect(steps.pop()).toBe("log: No class is registered for the entity Nobody: it isn't created");
  // Invalid data creates no entity, and doesn't change existing entities.
  const broken = () => new ByteReader(writeProps(type, { level: 5, name: '李白' }).slice(0, -1));
  // The data is read before the old entity with this ID is removed, so `two` survives the failed
  // replacement.
  expect(() => GameService.createEntity('Hero', two.$eid, broken())).toThrow(PacketError);
  expect(() => two.readProp(broken(), true)).toThrow(PacketError);
  expect(GameService.getEntity(two.$eid)).toBe(two);
  expect(two.level).toBe(1);
});

test('`onComsCreate` calls `onCreate` of all components, except those for which it was already called', () => {
  const hero = make();
  steps = [];
  GameService.createGameCom(Part, hero);
  GameService.createGameCom(Part, hero, true);
  // The first component still waits. The second is created at once and counts both.
  expect(steps).toEqual(['part of 2']);
  hero.onComsCreate();
  GameService.createGameCom(Part, hero);
  // `onComsCreate` adds only the first component's entry, because `$create` ignores the second,
  // which is no longer waiting. The third is created at once, since `$comsCreated` is now true.
  expect(steps.splice(0)).toEqual(['part of 2', 'part of 2', 'part of 3']);

  App.dispatch(Events.functionStateChanged, { funcId: 1, state: 1, isFirst: false });
  hero.dispatch('onDead', { by: 3 });
  // Three components times two events. `$create` follows `commands` twice, but a code that already
  // has a handler is skipped, so no entry is doubled.
  expect(steps.splice(0)).toHaveLength(6);
  GameService.removeEntity(hero.$eid);
  expect(steps.splice(0)).toEqual([['destroy', true], 'part ends', 'part ends', 'part ends']);
  App.dispatch(Events.functionStateChanged, { funcId: 1, state: 1, isFirst: false });
  hero.dispatch('onDead');
  expect(steps).toEqual([]);
});

test('components end in reverse order of creation', () => {
  const hero = make();
  // These replacements never call the base method; `$end` does it for them.
  for (const place of [1, 2, 3]) {
    GameService.createGameCom(Part, hero, true).onDestroy = () => void steps.push(place);
  }
  steps = [];
  GameService.removeEntity(hero.$eid);
  expect(steps.slice(1)).toEqual([3, 2, 1]);
});

test('a component from the object pool can be used again for a new owner', () => {
  const fire = vi.fn();
  for (let round = 1; round <= 3; round++) {
    const hero = make();
    const part = GameService.createGameCom(Part, hero, false, true);
    part.addOnceTimer(1, fire, round);
    if (round < 3) {
      GameService.removeEntity(hero.$eid);
      ObjectPool.push(part);
    }
  }
  vi.advanceTimersByTime(5000);
  // The timers of rounds 1 and 2 were cancelled with their owners. Only the third fires, which
  // also shows that a reused component accepts timers again.
  expect(fire.mock.calls).toEqual([[3]]);
  steps = [];
  App.dispatch(Events.functionStateChanged, { funcId: 1, state: 1, isFirst: false });
  // A listener left over from an earlier round would add a second entry.
  expect(steps).toHaveLength(1);
});

test('timers call their function with the owner as `this`, and are cancelled when the owner is removed', () => {
  const hero = make();
  const run: unknown[] = [];
  const ids = [
    hero.addOnceTimer(
      0.5,
      function (this: unknown, ...values: unknown[]) {
        run.push(this === hero, ...values);
      },
      1,
      2,
    ),
    hero.addOnceTimer(-1, () => run.push('prompt')),
    hero.addLoopTimer(1, () => run.push('loop') < 7),
    hero.addOnceTimer(0.1, () => {
      throw new Error('once');
    }),
  ];
  expect(new Set(ids).size).toBe(4);
  hero.delTimer(0);
  // Timer IDs are looked up per object, so another entity can't cancel this timer.
  make().delTimer(ids[0]);
  // Even the timer with negative seconds has to wait for the clock.
  expect(run).toEqual([]);
  vi.advanceTimersByTime(60_000);
  // `push` returns the new length. The loop finds four entries, so its calls return 5, 6 and 7,
  // and the third gives false and ends it. The timer that throws doesn't stop the others.
  expect(run).toEqual(['prompt', true, 1, 2, 'loop', 'loop', 'loop']);

  hero.addLoopTimer(1, () => run.push('late'));
  hero.addOnceTimer(2, () => GameService.removeEntity(hero.$eid));
  vi.advanceTimersByTime(60_000);
  hero.addOnceTimer(0, () => run.push('after the end'));
  vi.advanceTimersByTime(60_000);
  // The loop runs after one second. At two seconds the removal, which was scheduled earlier than
  // the loop's second timeout, runs first and cancels it. A timer added after the end is never
  // started.
  expect(run.slice(7)).toEqual(['late']);
});

test.each([true, false])(
  'calls still run after a handler has thrown an error (catchRecvErrors: %s)',
  caught => {
    const { instance } = SocketService;
    const { $eid } = make();
    steps = [];
    instance.catchRecvErrors = caught;
    const call = (name: string, eid: number, ...args: unknown[]) =>
      instance.receive(writeCall(schema.methodsOf('Hero', 'client').get(name)!, eid, args));
    call('hit', $eid, 1);
    call('hit', $eid, 2);
    call('noSuch', $eid);
    // Local IDs count upwards and this hero has the latest one, so no entity has the next ID.
    call('hit', $eid + 1, 3);
    // Without catching, the error isn't logged here but thrown later from a timer, so `hit 2`
    // still runs in both cases.
    expect(steps).toEqual(caught ? ['hit 1', 'log: Error: ouch', 'hit 2'] : ['hit 1', 'hit 2']);
    if (caught) vi.runAllTimers();
    else expect(() => vi.runAllTimers()).toThrow('ouch');
    instance.catchRecvErrors = true;
  },
);
