/*
 * Checks `PeriCon` with small tables and a fake hero: how the last boundary unlocks the stars, and
 * how open and closed game features change attributes and power. The listeners write the events
 * into `told`, and the fake hero writes its attributes into `slots`. `beforeEach` empties both and
 * builds a new component, so the tests don't depend on each other.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { PeriCon } from './PeriCon';

const PERIS = 10_070;
const BOUNDARIES = 20_100;
/**
 * These four are row IDs in `EquipRandomAttData` and also the attribute values of those rows. As
 * they differ, a sum shows which sources went into it: 23 can only be `LEVEL` + `SPAN`.
 */
const LEVEL = 11;
const SPAN = 12;
const BOUNDARY = 13;
const STAR = 14;

let player: TestPlayer;
let peris: PeriCon;
let closed: Set<number>;
let told: string[];
const slots = new Map<string, number>();

for (const code of [
  Events.perisLoaded,
  Events.periSent,
  Events.periActivated,
  Events.periRaised,
  Events.periBoundaryRaised,
  Events.periStarred,
] as const) {
  // Listeners are added once for the whole module. They read the variable `told` at each event, so
  // they write to the new array that `beforeEach` assigns. Events with a `newLevel` are noted with
  // that level behind the code.
  App.addL(code, (data?: any) => told.push(data?.newLevel === undefined ? code : `${code} ${data.newLevel}`));
}

const state = (periLv: number, exp: number, jjlv: number, starLv = 0) =>
  ({ periId: 1, periLv, exp, jjlv, jjexp: 0, starLv, starExp: 0 }) as never;
const peri = () => peris.periSysInfo.getPeriInfoById(1)!;

beforeEach(() => {
  slots.clear();
  told = [];
  closed = new Set();
  // Builds a boundary that takes 2 feedings of 1 item. The peri below has two of them, so boundary
  // 2 is the last one.
  const boundary = (star: number, more = {}) => ({
    star,
    singleUse: 1,
    consumeNumber: 2,
    color: star,
    ...more,
  });
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2, accuracy: 1 }],
    EquipRandomAttData: [LEVEL, SPAN, BOUNDARY, STAR].map(id => ({
      id,
      type: 5,
      att: [{ att: 'pa', min: id }],
    })),
    SpiritData: [{ id: 1, isStorage: 1, spiritGradationId: 1, starId: 1, name: '洛神' }],
    SpiritLvData: [1, 2, 3].map(id => ({
      id,
      exp: 20,
      addExp: 10,
      base: 10,
      baseAttId: SPAN,
      addAttId: LEVEL,
    })),
    SpiritGradationData: [
      {
        id: 1,
        data: [
          boundary(1, { nameStr: 'first' }),
          boundary(2, { skillLv: 1, nameStr: 'second', titleRes: 'two', attId: BOUNDARY }),
        ],
      },
    ],
    SpiritStarData: [
      {
        id: 1,
        buffId: 5,
        data: [
          { star: 1, buffLv: 1, attId: STAR },
          { star: 2, buffLv: 2 },
        ],
      },
    ],
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: (id: number) => !closed.has(id) });
  stub('ShareView', { showView_Peri: () => {} });
  // Power is simply the sum of the attribute values here, which lets the tests compare it with the
  // row IDs.
  stub('com.AbilityUtils', {
    calculateAttListAbility: (list: { value: number }[]) => list.reduce((sum, { value }) => sum + value, 0),
  });
  player = stubPlayer({ upPeriId: 0 } as object);
  peris = GameService.createGameCom(PeriCon, player, true);
  peris.addHero({
    $eid: 5,
    props: {
      setPropSlot: (_name: string, slot: string, value: number) => slots.set(slot, value),
      delPropSlot: (_name: string, slot: string) => slots.delete(slot),
    },
  } as never);
  vi.restoreAllMocks();
});

test('unlocks the stars of a peri together with the last boundary, before the server sends the stars', () => {
  peris.onLoadPeriInfo([]);
  // `onPeriActive` activates the peri first and sets the levels of the record afterwards. The
  // raised events therefore come once before `periActivated` and once more after it.
  peris.onPeriActive(0, state(1, 0, 1));
  expect(told).toEqual([
    Events.perisLoaded,
    `${Events.periRaised} 1`,
    `${Events.periBoundaryRaised} 1`,
    Events.periActivated,
    `${Events.periRaised} 1`,
    `${Events.periBoundaryRaised} 1`,
    `${Events.periStarred} 0`,
  ]);
  const before = [peri().isOpen, peri().starIconRes, peri().conditionDesc, peri().star];
  told = [];
  // The record still says `starLv` 0, but `onPeriJjLvUp` reads just `jjlv` and `jjexp`. Star 1
  // comes from reaching the last boundary, and `periStarred` is sent before `periBoundaryRaised`.
  peris.onPeriJjLvUp(0, state(1, 0, 2));
  expect([before, told]).toEqual([
    [false, '', 'peri_skill_unlock_condition_desc', 0],
    [`${Events.periStarred} 1`, `${Events.periBoundaryRaised} 2`],
  ]);
  expect([peri().isOpen, peri().starIconRes, peri().quality, peri().star]).toEqual([true, 'two', 2, 1]);
  // Records of other players' peris unlock the stars in the same way.
  expect([1, 2].map(boundary => peri().getTempInfo(1, boundary).isOpen)).toEqual([false, true]);
});

test('peris and their boundaries only give attributes and power while their game features are open', () => {
  peris.onLoadPeriInfo([state(2, 10, 2, 1)]);
  const all = {
    PeriC_id_1_lv_0: LEVEL + SPAN,
    PeriC_id_1_star_0: BOUNDARY,
    PeriC_id_1_new_star_0: STAR,
  };
  // The boundary's slot should be the one that vanishes when the boundaries are closed.
  const { PeriC_id_1_star_0: _, ...others } = all;
  const change = (funcId: number, isClosed: boolean) => {
    if (isClosed) closed.add(funcId);
    else closed.delete(funcId);
    // The component has to be told about the change: it refreshes the slots of the hero for the
    // given feature.
    peris.onPropsRefreshByFunc([{ funcId }]);
    return [Object.fromEntries(slots), peri().ability];
  };
  const whole = LEVEL + SPAN + BOUNDARY + STAR;
  expect([Object.fromEntries(slots), peri().ability]).toEqual([all, whole]);
  // All sources together give 11 + 12 + 13 + 14 = 50. Closing the boundaries takes away 13 and
  // leaves 37.
  expect(change(BOUNDARIES, true)).toEqual([others, whole - BOUNDARY]);
  expect(change(BOUNDARIES, false)).toEqual([all, whole]);
  expect(change(PERIS, true)[0]).toEqual({});
});
