/*
 * Tests `PetCon` together with the real pet records, against small tables and a stubbed player.
 * Calls to the handlers play the server's answers, and what follows is collected in four places:
 * `told` gets events, messages and opened windows in order, `slots` the attributes of a hero,
 * `gate` the offers to buy material, and `player.requests` what would go to the server.
 * `beforeEach` resets them and builds a new `PetCon`, so the tests don't depend on each other.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Feature } from '#data/features';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { PetCon } from './PetCon';

const PILL = 1;
const HERB = 2;
const TOKEN = 3;
/**
 * Number of rows in `PetLvData`, and so the highest level: a pet at level 4 is refused with
 * `common_max_lv`.
 */
const LEVELS = 4;
// IDs of attributes: `LEVEL_ATTS` for level 2, `USE_ATTS` for every two items `HERB` that are used up, `STAR_ATTS`
// for the second star step.
const LEVEL_ATTS = 12;
const USE_ATTS = 21;
const STAR_ATTS = 22;

let player: TestPlayer;
let pets: PetCon;
let bag: Record<number, number>;
let isOpen: boolean;
let told: unknown[];
const slots = new Map<string, number>();
const gate = vi.fn();

// Registered once for the whole file, because doing it in `beforeEach` would add listeners with
// each test and record events repeatedly. The listener reads the variable `told` when it runs, so
// tests may assign a new array. An event with a new level is recorded with it, such as the code of
// `petFed` followed by 1.
for (const code of [
  Events.petsLoaded,
  Events.petSent,
  Events.petActivated,
  Events.petFed,
  Events.petStarred,
] as const) {
  App.addL(code, (data?: any) => told.push(data?.newLevel === undefined ? code : `${code} ${data.newLevel}`));
}

/**
 * The cast lets partial states pass as the server's struct. By default a pet has star step 1 and
 * no experience.
 */
const state = (petId: number, petLv: number, exp = 0, star = 1, starExp = 0) =>
  ({ petId, petLv, exp, star, starExp }) as never;
const load = (...list: never[]) => pets.onLoadPetInfo(list);
const pet = (id: number) => pets.petSysInfo.getPetInfoById(id)!;

beforeEach(() => {
  slots.clear();
  gate.mockClear();
  told = [];
  isOpen = true;
  bag = {};
  // Pet 5 overrides `isStorage` with 0, which keeps it out of the lists expected below.
  const row = (id: number, quality: number, more = {}) => ({ id, quality, isStorage: 1, starId: 1, ...more });
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2, accuracy: 1 }],
    ItemData: [PILL, HERB, TOKEN].map(id => ({ id, name: `item ${id}`, type: 1 })),
    EquipRandomAttData: [
      { id: LEVEL_ATTS, type: 5, att: [{ att: 'pa', min: 20 }] },
      { id: USE_ATTS, type: 5, att: [{ att: 'pa', min: 3 }] },
      { id: STAR_ATTS, type: 5, att: [{ att: 'pa', min: 50 }] },
    ],
    PetData: [
      row(1, 3, { activationItem: TOKEN }),
      row(2, 5),
      row(3, 4),
      row(4, 2),
      row(5, 6, { isStorage: 0 }),
    ],
    PetLvData: Array.from({ length: LEVELS }, (_, index) => ({
      id: index + 1,
      exp: 25,
      addExp: 10,
      consumeItem: PILL,
      consumeNumber: 2,
      moneyType: 3,
      moneyNum: 100,
      itemMarketId: 9,
      addAttId: index === 1 ? LEVEL_ATTS : 0,
    })),
    PetStarData: [
      {
        id: 1,
        data: [
          { star: 1, skillLv: 1, consumeItem: HERB, consumeNumber: 5, singleUse: 2, singleAttId: USE_ATTS },
          { star: 7, skillLv: 2, consumeItem: HERB, consumeNumber: 5, singleUse: 2, attId: STAR_ATTS },
          { star: 7, skillLv: 2 },
        ],
      },
    ],
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: () => isOpen });
  stub('ShareView', { showView_Pet: () => told.push('celebrated') });
  stub('PlatformUtils', { costInterface: gate });
  stub('com.BagItems', { in: { getItemNumByItemId: (id: number) => bag[id] ?? 0 } });
  player = stubPlayer({ upPetId: 0 } as object);
  pets = GameService.createGameCom(PetCon, player, true);
  // A hero that only stores attribute slots. The key joins attribute and slot, as in `pa
  // PetC_id_1_lv_0`, so `slots` shows which attributes are still in place after a change.
  pets.addHero({
    $eid: 5,
    props: {
      setPropSlot: (name: string, slot: string, value: number) => slots.set(`${name} ${slot}`, value),
      delPropSlot: (name: string, slot: string) => slots.delete(`${name} ${slot}`),
    },
  } as never);
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
  vi.spyOn(UI.in, 'openUI').mockImplementation(name => void told.push(`opens ${name}`));
});

// Pet 9 has no row in the tables, so its state is ignored. Activation raises the level and star
// events twice: first when the pet becomes active, before the celebration, and again when the
// server's values are set. The refused answer with level 3 only shows its message and leaves the
// record alone.
test('raises events about pets only after the server has sent all pets, and none for a refused request', () => {
  Object.assign(player, { upPetId: 2 });
  load(state(2, 2, 5), state(9, 1));
  expect(told).toEqual([Events.petSent, Events.petsLoaded]);
  told = [];
  pets.onPetActive(0, state(1, 1));
  expect(told).toEqual([
    `${Events.petFed} 1`,
    `${Events.petStarred} 1`,
    'celebrated',
    Events.petActivated,
    `${Events.petFed} 1`,
    `${Events.petStarred} 1`,
  ]);
  expect([pet(1).canUpBattle(), pet(2).canUpBattle()]).toEqual([true, false]);
  told = [];
  pets.onPetLvUp(15, state(1, 3));
  pets.onPetLvUp(0, state(1, 1));
  pets.onBattlePet(0, 1);
  expect([told, pet(1).canUpBattle()]).toEqual([['says 15', `${Events.petFed} 1`, Events.petSent], false]);
});

// Before loading no pet is active, so even the battle pet 3 is sorted by quality: 2, 3, 4, 5 gives
// the IDs 4, 1, 3, 2. `gloryKingDatas` moves the given pets to the front and skips the unknown ID
// 77.
test('lists the pet in battle first, then active pets from the highest quality, then inactive ones from the lowest', () => {
  Object.assign(player, { upPetId: 3 });
  const ids = () => pets.petSysInfo.petInfoArr.map(({ id }) => id);
  expect(ids()).toEqual([4, 1, 3, 2]);
  load(state(1, 1), state(2, 1), state(3, 1));
  expect(ids()).toEqual([3, 2, 1, 4]);
  expect(pets.petSysInfo.gloryKingDatas([4, 77]).map(({ id }) => id)).toEqual([4, 3, 2, 1]);
});

// Star experience 4 at 2 items per use makes 2 uses of 3 each, hence 6. The second star step
// replaces that with 50, and level 3 has no attributes, so the level's slot disappears instead of
// keeping the old 20.
test('gives the attributes of a pet to the heroes only while the game feature for pets is open', () => {
  load(state(1, 2, 0, 1, 4));
  expect([...slots]).toEqual([
    ['pa PetC_id_1_lv_0', 20],
    ['pa PetC_id_1_star_0', 6],
  ]);
  pets.onPetStarUp(0, state(1, 2, 0, 2, 0));
  pets.onPetLvUp(0, state(1, 3));
  expect([...slots]).toEqual([['pa PetC_id_1_star_0', 50]]);
  isOpen = false;
  pets.onPropsRefreshByFunc([{ funcId: Feature.PETS }]);
  expect(slots.size).toBe(0);
});

// The first calls each stop at another check: inactive, highest level, full stars, missing
// activation item. The unknown ID 77 ends silently, and none of them reaches the server.
test('requests an upgrade if the player has the material, offers to buy missing material, and shows why an upgrade is impossible', () => {
  load(state(1, 1, 0), state(2, LEVELS), state(3, 1, 0, 2));
  told = [];
  pets.petLvUp(4);
  pets.petLvUpAll(2);
  pets.petStarUpAll(3);
  pets.petActive(4);
  pets.petLvUp(77);
  expect([told, player.requests]).toEqual([
    [
      'says pet_no_active',
      'says common_max_lv',
      'says pet_full_star',
      'says common_material_num_not_enough',
      'opens BuyMaterialWindow',
    ],
    [],
  ]);

  // The level needs 2.5 more feedings, and the player has no material.
  pets.petLvUpAll(1, true);
  pets.petStarUpAll(1);
  // 2.5 feedings are rounded up to 3, so the offer is 3 × 2 = 6 pills and 3 × 100 = 300 of the
  // money.
  expect(gate.mock.calls.map(([cost, , , { isHideIndex }]) => [isHideIndex, cost])).toEqual([
    [
      'petLvUpAll',
      {
        itemArr: { itemId: PILL, num: 6, marketId: 9 },
        currencyArr: { moneyType: 3, num: 300 },
        isCoin: true,
      },
    ],
    ['petStarUpAll', { itemArr: { itemId: HERB, num: 2.5, marketId: undefined } }],
  ]);
  // Accepting the offer sends the request with the buying flag 1. Afterwards two pills, enough for
  // one feeding but not for the level, are sufficient to send it with 0.
  gate.mock.calls[0][1].successHandler();
  bag = { [PILL]: 2, [HERB]: 2 };
  pets.petLvUpAll(1, true);
  pets.petStarUpAll(1);
  expect(player.requests).toEqual([
    ['petLvUpAll', 1, 1],
    ['petLvUpAll', 1, 0],
    ['petStarUpAll', 1],
  ]);
});
