/*
 * Plays escorts and robberies through simulated clients and checks the answers, the counters and
 * the stored car. Each test gets its own world and a level 40 guest for whom the function is open.
 * Time is moved by hand, so a whole escort or day passes at once. Reading messages with `told`
 * also clears them, so some calls serve just to drop old ones.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { battleOf, goHome } from '../rooms/Battle';
import { codeOf } from '../tables';

let world: World;
let guest: Guest;
const faults: string[] = [];

beforeEach(() => {
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  guest = new Guest(world, '小红', { level: 40, bindIngot: 1000 });
  setFunction(guest.player, 70_011, 1);
  // Vitest runs the returned function after each test. The log must have stayed empty, so an error
  // that the server catches and logs still fails the test.
  return () => {
    world.close();
    expect(faults).toEqual([]);
  };
});

test('charges for a better car, records robberies during the escort, and pays the reward once', () => {
  const { props } = guest.player;
  expect(guest.answerTo('reqDartCarLeverUp', 'onDartCarLeverUp', 0)).toEqual([0]);
  expect(guest.answerTo('reqDartCarLeverUp', 'onDartCarLeverUp', 1)).toEqual([0]);
  expect(guest.answerTo('reqDartCarLeverUp', 'onDartCarLeverUp', 1)).toEqual([codeOf('dart_car_level_max')]);
  // Mode 0 raises the car from type 1 to 2, and mode 1 jumps to the best type, 5. Both payments
  // together take 220 of the 1000 ingots, and the refused third request costs nothing.
  expect([props.dartCarType, props.bindIngot]).toEqual([5, 780]);

  // With this value, simulated players always plan a robbery and win it.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  expect(guest.answerTo('reqStartDartCar', 'onStartDartCar', 5)).toEqual([0, 5, expect.any(Number)]);
  expect(guest.answerTo('reqStartDartCar', 'onStartDartCar', 5)[0]).toBe(codeOf('dart_car_is_start'));
  expect(guest.answerTo('reqFinishDartCar', 'onFinishDartCar')[0]).toBe(codeOf('dart_car_not_arrived'));
  // The planned robberies come due while the guest is away or entering again, so the login has to
  // deliver their results.
  moveClock(guest.player, 900_000);
  guest.leave();
  guest.told('onLoadDartCar');
  guest.enter();
  vi.restoreAllMocks();
  const [type, , robTimes] = guest.told('onLoadDartCar').at(-1)!;
  const records = guest.told('onDartCarAddRecord').map(([[record]]: any) => record.robTime);
  // The two robberies are planned for different parts of the way, so their times must differ.
  expect([type, robTimes, new Set(records).size]).toEqual([5, 2, 2]);
  expect(guest.answerTo('reqFinishDartCar', 'onFinishDartCar')).toEqual([0, 5, 0]);
  expect(guest.answerTo('reqFinishDartCar', 'onFinishDartCar')[0]).toBe(codeOf('dart_car_gone'));
  const after = guest.player.props;
  // Claiming counts the escort as finished and puts the next car back to type 1.
  expect([after.dartCarNum, after.dartCarTimes, after.dartCarType]).toEqual([1, 1, 1]);
});

test('finishes an escort immediately for ingots, and allows three escorts a day', () => {
  const { props } = guest.player;
  for (let escort = 0; escort < 3; escort++) {
    guest.ask('reqStartDartCar', 1);
    const [ret, , , items] = guest.answerTo('reqFinishDartCarNow', 'onFinishDartCarNow');
    expect([ret, items.length > 0]).toEqual([0, true]);
  }
  expect(props.dartCarTimes).toBe(3);
  // Drops the answers to the three starts in the loop, so that the next check reads the refusal.
  guest.told('onStartDartCar');
  expect(guest.answerTo('reqStartDartCar', 'onStartDartCar', 1)[0]).toBe(codeOf('dart_car_no_times'));
  moveClock(guest.player, 86_400_000);
  expect(guest.answerTo('reqStartDartCar', 'onStartDartCar', 1)[0]).toBe(0);
});

test("refuses to rob the player's own car, a car that has arrived, and a fourth car in one day", () => {
  const cars = guest.answerTo('reqDartCarList', 'onDartCarList')[0] as { rid: number; svrId: number }[];
  expect(cars.length).toBeGreaterThan(4);
  const rob = (rid: number) => guest.answerTo('reqRobDartCar', 'onRobDartCar', rid, 0)[0];
  expect([rob(guest.rid), rob(7)]).toEqual([codeOf('dart_car_gone'), codeOf('dart_car_gone')]);
  // Sets the used attempts directly to the daily limit instead of fighting three times.
  guest.player.props.robDartCarNum = 3;
  expect(rob(cars[0].rid)).toBe(codeOf('dart_car_no_rob_times'));
  // The guest was never robbed, so no record matches and there is nothing to avenge.
  const revenge = guest.answerTo('reqRevengeDartCar', 'onRevengeDartCar', cars[0].rid, 5);
  expect(revenge[0]).toBe(codeOf('dart_car_gone'));
});

test("doesn't reduce the next car's reward if a robbery of the previous car ends late", () => {
  const robber = new Guest(world, '小明', { level: 40 });
  setFunction(robber.player, 70_011, 1);
  const car = () => guest.character.areas.escort as any;
  const rob = () => expect(robber.answerTo('reqRobDartCar', 'onRobDartCar', guest.rid)[0]).toBe(0);
  // Ends the running battle by bringing down the rival, then takes the robber home so that the
  // next robbery isn't refused for being away.
  const win = () => {
    const battle = battleOf(robber.player) as any;
    expect(battle.isPlaying).toBe(true);
    battle.fall(battle.rival.agent.eid);
    goHome(robber.player);
  };
  guest.ask('reqStartDartCar', 1);
  rob();
  // Cars are told apart by their start time in seconds. Without these 5 seconds, both escorts
  // could start in the same second and the late robbery would count against the second car.
  moveClock(world, 5000);
  guest.ask('reqFinishDartCarNow');
  guest.ask('reqStartDartCar', 1);
  win();
  expect([car().robTimes, car().records.length]).toEqual([0, 0]);
  rob();
  win();
  expect([car().robTimes, car().records.length]).toEqual([1, 1]);
  rob();
  // The car arrives during this fight, so the victory changes neither the count nor the owner's
  // records.
  moveClock(world, 3_600_000);
  win();
  expect([car().robTimes, car().records.length]).toEqual([1, 1]);
});
