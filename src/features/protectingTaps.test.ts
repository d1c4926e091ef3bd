import type { Container } from 'pixi.js';
import { expect, test } from 'vitest';
import { Feature } from '#data/features';
import { ActivityIconView } from '#hud/activities/ActivityIconView';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, shown, tapAt } from '#sandbox/inspect';
import { countOf } from '#sandbox/server/bag';
import { rowsOf } from '#sandbox/server/tables';
import {
  hold,
  open,
  openPage,
  player,
  playGame,
  press,
  row,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { EquipResolveView } from './advancement/resolve/EquipResolveView';

const USELESS = 2002;
const TALISMAN = 3301;
/** Box from which the player chooses one of three pieces of equipment. */
const BOX = 411;
const SECOND_PIECE = 2047;
const FOOD = 104;
const REBIRTH_SWORD = 3101;
const DRAWING = 4122;
/** Soul seals for the first two slots, and the material that strengthens them. */
const SEALS = [7311, 7321];
const INK = 7303;

playGame({ level: 70, grade: 2, bindIngot: 1000, gold: 1e6 });

interface Case {
  /** Opens a window, and returns the control that opens a further window or page. */
  readonly find: () => Promise<Container>;
  /** Returns the control that protects something from the next tap, or that selects something for it. */
  readonly protect: () => Container;
  /** Returns the button that destroys or uses items. */
  readonly spend: () => Container;
  /** Returns a number that would be different if the tap on the result of `protect` was ignored. */
  readonly count: () => number;
  /** Expected result of `count`. */
  readonly left: number;
}

const petPage = () => view('PetMainView').page;
const expOf = (id: number): number => (player().character as any).areas.pets[id].level.exp;

/** Gives the player two pets. Opens their window, and returns the tab of the page on which the player feeds them. */
async function openPets(): Promise<Container> {
  const pets = rowsOf('PetData').slice(0, 2);
  await hold(...pets.map(({ activationItem = 0 }) => [activationItem, 1] as const));
  for (const { id } of pets) Player.in!.hall.petActive(id);
  await pass(1000);
  UI.in.closeOpenedUI();
  return row((await open('PetMainView', 1)).tabBar);
}

const talismanPage = () => view('TalismanMainView').page;
const equipmentPage = () => within(view('ResolveView'), EquipResolveView);

const cases: Record<string, Case> = {
  'equipment that the player takes out': {
    find: async () => {
      await hold([USELESS, 3]);
      return (await openPage('BagView')).resolveBtn;
    },
    protect: () => {
      const { resolveList } = equipmentPage();
      return row(
        resolveList,
        [...resolveList.collection!].findIndex(piece => piece?.id === USELESS),
      );
    },
    spend: () => equipmentPage().resolveBtn,
    count: () => countOf(player(), USELESS),
    // The window takes two of three pieces. The player keeps one of them.
    left: 2,
  },
  'talismans whose quality the player deselects': {
    find: async () => {
      await hold([TALISMAN, 1]);
      const { tabBar } = await open('TalismanMainView');
      return row(tabBar, 3);
    },
    protect: () => {
      const { qualityList } = talismanPage();
      const { quality } = [...talismanPage().itemList.collection].find(({ id }) => id === TALISMAN);
      return row(
        qualityList,
        [...qualityList.collection].findIndex(each => each.quality === quality),
      );
    },
    spend: () => talismanPage().resolveBtn,
    count: () => countOf(player(), TALISMAN),
    left: 1,
  },
  'a talisman by locking it': {
    // The only talisman in the bag is the one of the previous case.
    find: async () => row((await openPage('TalismanMainView', 3)).itemList),
    protect: () => view('TalismanLockTipView').lockBtn,
    spend: () => talismanPage().resolveBtn,
    count: () => Number(row(talismanPage().itemList).checkBox.selected),
    left: 1,
  },
  'the choice of a piece from a box': {
    find: async () => {
      await hold([BOX, 1]);
      const bag = await openPage('BagView', 1);
      await press([...shown(bag)].find((each: any) => each.data?.id === BOX));
      return view('ItemUseTip').useBtn;
    },
    // A tap on the icon would also open a tip.
    protect: () => row(view('ChooseItemWindowTip').itemList, 1).itemName,
    spend: () => view('ChooseItemWindowTip').sureBtn,
    count: () => countOf(player(), SECOND_PIECE),
    left: 1,
  },
  'the permission to buy missing food': {
    find: openPets,
    protect: () => petPage().autoCheckBox,
    spend: () => petPage().upLevelBtn,
    count: () => expOf(2),
    left: 10,
  },
  'the choice of a pet': {
    find: async () => {
      await hold([FOOD, 1]);
      return openPets();
    },
    protect: () => row(petPage().tweenListView.itemList, 1),
    spend: () => petPage().upLevelBtn,
    count: () => expOf(1),
    left: 10,
  },
  'the choice of a soul seal': {
    find: async () => {
      await hold([INK, 99], ...SEALS.map(id => [id, 1] as const));
      await press((await openPage('WarSpiritMainView', '2')).oneKeyBtn);
      UI.in.closeOpenedUI();
      return row((await open('WarSpiritMainView')).tabBar, 1);
    },
    protect: () => view('WarSpiritMainView').page.item1,
    spend: () => view('WarSpiritMainView').page.lvBtn,
    count: () => (player().character as any).areas.soulSeals.slots[2].lv,
    left: 1,
  },
  // The last case, because it leaves a question open.
  'the lock of an attribute': {
    find: async () => {
      await hold([REBIRTH_SWORD, 1], [DRAWING, 2]);
      await press((await openPage('RebirthView', 1)).autoWearBtn);
      const { clearBtn, exchangeBtn } = await openPage('RebirthView', 2);
      for (const button of [clearBtn, exchangeBtn]) await press(button);
      UI.in.closeOpenedUI();
      return row((await open('RebirthView', 1)).tabBar, 2);
    },
    protect: () => row(view('RebirthView').page.curPropList).checkBox,
    spend: () => view('RebirthView').page.clearBtn,
    count: () => Number(row(view('RebirthView').page.curPropList).checkBox.selected),
    left: 1,
  },
};

test('persons and icons of the city react 0.35 seconds after the player has closed a large window', async () => {
  UI.in.openUI('HomeCityView');
  await pass(1000);
  const { awakeBtn } = view('HomeCityView');
  const icons = [...shown(view('HomeCityView'))].filter(each => each instanceof ActivityIconView);
  const rankings = icons.find(({ funcId }) => funcId === Feature.RANKINGS)!;
  for (const [control, name] of [
    [awakeBtn, 'TargetPlanStackView'],
    [rankings, 'RankingInterfaceBottomView'],
  ] as const) {
    UI.in.openUI('SeekTreasureView');
    await pass(1500);
    for (const { x, y } of [view('SeekTreasureView').panelBottomView.closeBtn, control].map(middleOf)) {
      tapAt(screen.stage!, x, y);
      await pass(350);
    }
    expect(UI.in.isOpen(name)).toBe(true);
    UI.in.closeUI(name);
  }
});

test('a player keeps equipment by unticking its automatic dismantling, even if the server is slow', async () => {
  player().props.monthCard_m = 2e9;
  await open('ResolveView');
  const { autoCheckBox } = equipmentPage();
  world.lag = 1500;
  for (const ms of [700, 4000]) await press(autoCheckBox, ms);
  world.lag = 0;
  expect(autoCheckBox.selected).toBe(false);
});

test.each(Object.entries(cases))(
  'a quick player keeps %s',
  async (_, { find, protect, spend, count, left }) => {
    const tap = async (control: Container, ms: number) => {
      const { x, y } = middleOf(control);
      tapAt(screen.stage!, x, y);
      await pass(ms);
    };
    const opener = await find();
    await pass(1000);
    await tap(opener, 400);
    await tap(protect(), 650);
    await tap(spend(), 1500);
    expect(count()).toBe(left);
  },
);
