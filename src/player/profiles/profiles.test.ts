/*
 * Checks the classes that show other players, using small records in place of server data. The
 * first tests cover the fields, offline times and companion figures of profiles, and the last one
 * covers equipment slots. Features that the classes look up by name are stubbed or registered
 * within the tests, so the order of these steps matters.
 */
import { beforeEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { OthersEquipInfo } from './OthersEquipInfo';
import { PlayerInfo } from './PlayerInfo';
import { PlayerStruct } from './PlayerStruct';

const HOUR_SECONDS = 3600;
/**
 * `offlineTime` is in seconds, but `serverNow` is in milliseconds.
 */
const now = () => DateUtils.serverNow / 1000;

// Both classes must behave alike, although a profile keeps the summary one level deeper, in
// `master`.
test.each([
  ['a summary', (data?: object) => new PlayerInfo(data)],
  ['a profile', (data?: object) => new PlayerStruct(data && ({ master: data } as object))],
])('%s reads and writes its record', (_, make) => {
  expect(make()).toMatchObject({ name: '', icon: 1, ability: 0, level: 0, vipLevel: 0, rid: undefined });
  const player = make({ rid: 7, name: '李白', icon: 3, isOnline: false });
  expect(player).toMatchObject({ rid: 7, name: '李白', icon: 3, isOnline: false });
  Object.assign(player, { name: '杜甫', level: 9, isOnline: 1 });
  expect(player.summary).toMatchObject({ name: '杜甫', level: 9, isOnline: true });
  // `rid` is exposed without a setter, so assigning it throws instead of changing the record.
  expect(() => Object.assign(player, { rid: 8 })).toThrow(TypeError);
  // Without an argument, the record is replaced by an empty one. The name falls back to its
  // default, while `isOnline` stays undefined rather than false.
  player.setData();
  expect([player.name, player.isOnline]).toEqual(['', undefined]);
});

// A time in the future counts as 0. Seconds are rounded, but hours and days are rounded down: 5400
// seconds are 1.5 hours and give 1, and 49 hours give 2 days.
test.each([
  [-60, 0, 0, 0],
  [90 * 60, 5400, 1, 0],
  [49 * HOUR_SECONDS + 0.4, 49 * HOUR_SECONDS, 49, 2],
])('returns how long a player has been offline: %d seconds', (away, seconds, hours, days) => {
  const player = new PlayerInfo({ offlineTime: now() - away });
  expect([player.offlineTimeSecond, player.offlineTimeHours, player.offlineTimeDays]).toEqual([
    seconds,
    hours,
    days,
  ]);
});

test('takes the figures of the avatar and the companions from the records of the player on this device', () => {
  const heroCfg = { guise: 5 };
  stub('com.Player', {
    in: { avatarTrain: { getAvatarInfo: (id: number) => (id === 2 ? { heroCfg } : undefined) } },
  });
  // Only avatar 2 has a record, so avatar 1 gets the empty fallback.
  const avatars = [2, 1].map(id => new PlayerStruct({ avatar: { id } } as object).avatarHeroCfg);
  expect(avatars).toEqual([heroCfg, {}]);
  stub('com.PetCon', {
    in: { petSysInfo: { getPetInfoById: (id: number) => (id === 3 ? { heroCfg } : undefined) } },
  });
  const profile = (id: number) => new PlayerStruct({ pet: { id } } as object);
  // Pet 4 is unknown, and the profile has no stoic, so both give an empty object instead of
  // undefined.
  expect([profile(3).petHeroCfg, profile(4).petHeroCfg, profile(3).stoicHeroCfg]).toEqual([heroCfg, {}, {}]);
  expect([profile(3).warSpiritId, profile(3).soldierId]).toEqual([0, undefined]);
  stub('com.FriendCon', { in: { isMutual: (rid: number) => rid === 7 } });
  expect([new PlayerInfo({ rid: 7 }).isMutual, new PlayerInfo().isMutual]).toEqual([true, false]);
});

// Although it is declared here, this hook also runs before the tests above.
beforeEach(() => {
  useTables({
    AttData: [
      { id: 3, name: 'ability', type: 1, depend: ['hit'] },
      { id: 10, name: 'hit', type: 2 },
    ],
    ItemData: [{ id: 5, name: '剑', type: 3, subType: 1 }],
  });
});

test('shows the equipment of another player', () => {
  // Builds one attribute column of the slot record, with an entry for each value.
  const atts = (...values: number[]) => ({ props: values.map(value => ({ name: 'hit', value })) }) as any;
  const all: OthersEquipInfo[] = [];
  const slot = new OthersEquipInfo(
    {
      slotId: 2,
      itemId: 5,
      extra: '{bind:1}',
      starLv: 4,
      qiangCfg: atts(0, 2.5),
      gemCfg: atts(1),
      castCfg: atts(),
      newGemCfg: atts(0, 1),
      godClears: { slotId: 2, gradeLv: 6, failTimes: 1, atts: [8, 9], mults: [2, 3] } as any,
    },
    2,
    all,
  );
  expect(slot.equip).toMatchObject({ id: 5, idx: 0, num: 1, clientStarLv: 4, bind: true });
  // The item is created at each access, so two reads are never the same object.
  expect(slot.equip).not.toBe(slot.equip);
  // The 0 is dropped from `qiangCfg` but kept in `newGemCfg`. Power is calculated for each list
  // and then added: 2.5 gives 9, and the two lists with a 1 give 3 each.
  expect([slot.intensifyAtts.length, slot.newGemAtts.length, slot.forgeAbility()]).toEqual([1, 2, 9 + 3 + 3]);

  const steps: unknown[] = [];
  // Logs the ID of an object, or the value itself if it has none, so that the steps can be
  // compared as plain data.
  const note = (name: string) => (value: any) => steps.push([name, value?.id ?? value]);
  class GodSlot {
    gradeModuleInfo = { set_grade: note('grade'), set_failTimes: note('fails') };
    add_propSlotInfo = note('att');
    set_godEquip = note('equip');
    constructor(...values: unknown[]) {
      steps.push(values);
    }
  }
  class GodAtt {
    id: string;
    constructor(_parent: GodSlot, ...values: unknown[]) {
      this.id = values.join();
    }
  }
  // Must come before the two classes are registered, as it checks the result without them.
  expect(slot.godEquipSlotInfo).toBeUndefined();
  classes.register('com.GodEquipSlotInfo', GodSlot);
  classes.register('com.GodEquipPropSlotInfo', GodAtt);
  expect(slot.godEquipSlotInfo).toBeInstanceOf(GodSlot);
  // The grade and failures are set first, then the attributes in order, and the item last.
  expect(steps).toEqual([
    [undefined, 2, true],
    ['grade', 6],
    ['fails', 1],
    ['att', '1,8,2,true'],
    ['att', '2,9,3,true'],
    ['equip', 5],
  ]);

  // A slot without a record must be readable without errors.
  const empty = new OthersEquipInfo(undefined, 1, all);
  expect([
    empty.equip,
    empty.intensifyAtts,
    empty.newGemAtts,
    empty.godEquipSlotInfo,
    empty.equipStarInfo,
  ]).toEqual([undefined, [], [], undefined, undefined]);
});
