/*
 * Drives equipment windows of a complete running game under a fake clock, so that a tap can reach
 * the server and its answer can come back before the texts are compared. One setup serves the
 * whole run, and what a test changes on the server remains for the next ones. The order therefore
 * matters: the levels must still be 0 when intensifying is tested.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { useMessages } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import type { Label } from '#platform/kit/Label';
import type { List } from '#platform/kit/List';
import { give } from '#sandbox/server/bag';
import { enterGame, growRich, leaveGame, setStage } from '#sandbox/wholeGame';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { UI } from '#ui/UI';
import { Player } from '../Player';
import type { HeroEquips } from './HeroEquips';

// Client and server run in one process. The player owns all material, but the last equipment slots are empty.

let equips: HeroEquips;
/**
 * Filled from the setup onwards and never emptied, so an error logged while the game starts
 * already fails the first test.
 */
let errors: unknown[];

async function open(name: string, params?: unknown): Promise<any> {
  UI.in.openUI(name, params);
  await pass(200);
  return UI.getClassVO(name)!.view;
}

/** Returns the text of the label `part` in each cell of the list. */
const texts = (list: List, part: string) =>
  [...list.shownRenderers].map(([, cell]) => (cell as unknown as Record<string, Label>)[part].text);

const { write } = GameLog;
beforeAll(async () => {
  vi.useFakeTimers();
  errors = [];
  GameLog.write = (level, values) => void (level === 'error' && errors.push(values));
  // With these short templates, level 1 gives the text `+1`, and `{$1}` keeps only the second
  // argument, without the first.
  useMessages({
    strengthen_plus_txt: '+{$0}',
    common_change_color: '{$1}',
    common_not_activated: '{$0} sleeps',
    equip_gem_desc: '{$0}',
    equip_cameo_active_level: ' until {$0}',
  });
  setStage();
  RegisterClass.registerClass();
  const world = await enterGame(() => {}, pass);
  give(world.players[0], [{ id: 101, num: 8 }]);
  await growRich(world, pass);
  equips = use('HeroEquips')!;
});

beforeEach(() => void vi.useFakeTimers());

afterEach(() => {
  UI.in.closeOpenedUI(false);
  vi.restoreAllMocks();
  // The check comes last, so that the windows are closed and the mocks restored even when it
  // fails.
  expect(errors).toEqual([]);
});

afterAll(() => {
  leaveGame();
  GameLog.write = write;
});

// The page number counts from 0, unlike `type` in `ForgeKind`: 2 shows casting, whose `type` is 3.
// Missing or unreadable parameters lead to the first page, and the number can also arrive as text
// in `extra`.
test.each([
  [undefined, 'IntensifyView'],
  ['x', 'IntensifyView'],
  [2, 'CastingView'],
  [{ extra: ['3'] }, 'CameoView'],
])('ForgeView opened with %j shows %s', async (params, page) => {
  const { viewStack } = await open('ForgeView', params);
  expect(viewStack.children.map((shown: object) => shown.constructor.name)).toEqual([page]);
});

test('IntensifyView upgrades all slots and shows their new levels', async () => {
  const page = (await open('ForgeView', 0)).viewStack.children[0];
  expect([texts(page.equipList, 'levelTxt'), page.equipList.selectedIndex]).toEqual([Array(8).fill('+0'), 0]);
  // All eight slots share the lowest level 0, so one tap raises them all to 1.
  page.intensifyBtn.dispatch('tap');
  await pass(500);
  expect([Number(page.powerTxt.text) > 0, texts(page.equipList, 'levelTxt')]).toEqual([
    true,
    Array(8).fill('+1'),
  ]);
});

test('GemView shows that the highest level is reached', async () => {
  // The slot hasn't really reached the highest level. The mock must be in place before the page
  // opens and asks for it.
  vi.spyOn(equips.getEquipLevelInfoBySlotId(Player.in!.gemSlotId)!, 'isFull').mockReturnValue(true);
  const page = (await open('ForgeView', 1)).viewStack.children[0];
  expect([page.currentState, page.fullTxt.parent !== null]).toEqual(['fullLevel', true]);
  expect(texts(page.nextAttList, 'propTxt')).toEqual([expect.stringContaining('common_max_lv')]);
});

test('CameoView shows the level that activates each attribute', async () => {
  const page = (await open('ForgeView', 3)).viewStack.children[0];
  const lines = ['攻击 sleeps until 1', '暴击 sleeps until 4', '破甲 sleeps until 8'];
  expect(texts(page.curAttList, 'propTxt')).toEqual(lines);
});

test('EquipView puts on better equipment until there is none', async () => {
  const told = vi.spyOn(Prompt, 'msgId').mockImplementation(() => {});
  const page = (await open('RoleView')).viewStack.children[0];
  const slots = page.normalEquipList;
  const shown = () => Number(page.powerNumView.text);
  const power = shown();
  slots.dispatch('itemTap', { item: slots.collection.itemAt(7) });
  // Ends with the second message, which is expected once nothing better is left to put on. The
  // limit of five taps keeps a failure from looping forever.
  for (let taps = 0; taps < 5 && told.mock.calls.length < 2; taps++) {
    page.autoWearEquipBtn.dispatch('tap');
    await pass(500);
  }
  expect(told.mock.calls).toEqual([['equip_no_wear_equip'], ['equip_no_equip_wear']]);
  expect([shown(), equips.checkAutoWearEquip()]).toEqual([Player.in!.clientAbility, false]);
  expect(shown()).toBeGreaterThan(power);
});
