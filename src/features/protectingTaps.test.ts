import type { Container } from 'pixi.js';
import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { middleOf, tapAt } from '#sandbox/inspect';
import { countOf } from '#sandbox/server/bag';
import { hold, open, openPage, player, playGame, row, view, within } from '#sandbox/wholeGame.testing';
import { EquipResolveView } from './advancement/resolve/EquipResolveView';

const USELESS = 2002;
const TALISMAN = 3301;

playGame({ level: 70, grade: 2, bindIngot: 1000, gold: 1e6 });

interface Case {
  /** Opens a window, and returns the control that opens a further window or page. */
  readonly find: () => Promise<Container>;
  /** Returns the control that protects one item from the next tap. */
  readonly protect: () => Container;
  /** Returns the button that destroys or uses items. */
  readonly spend: () => Container;
  readonly itemId: number;
  readonly left: number;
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
    itemId: USELESS,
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
    itemId: TALISMAN,
    left: 1,
  },
};

test.each(Object.entries(cases))(
  'a quick player keeps %s',
  async (_, { find, protect, spend, itemId, left }) => {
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
    expect(countOf(player(), itemId)).toBe(left);
  },
);
