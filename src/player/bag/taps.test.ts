import { expect, test } from 'vitest';
import { shown } from '#sandbox/inspect';
import { countOf } from '#sandbox/server/bag';
import { agreeToAll, hold, openPage, player, playGame, press, tap, view } from '#sandbox/wholeGame.testing';
import { use } from '../../platform/core/classes';
import { pass } from '../../platform/core/testing';
import { BagGoodsItem } from './BagGoodsItem';

const [PELLET, TOKEN] = [201, 511];

playGame({ level: 40 });
const told = agreeToAll();

const cellOf = (page: any, id: number) =>
  [...shown(page)].find(each => each instanceof BagGoodsItem && each.data.id === id);

test('whoever uses some while others are used or found takes what is there', async () => {
  await hold([PELLET, 9]);
  await tap(cellOf(await openPage('BagView', 1), PELLET));
  const held = countOf(player(), PELLET);
  use('BagItems')!.useItem(PELLET, held - 4);
  await pass(500);
  const tip = view('ItemUseTip');
  expect([tip.stepNumView.num, tip.numTxt.text]).toEqual([4, '4']);
  await press(tip.useBtn, 500);
  expect([countOf(player(), PELLET), told]).toEqual([0, []]);
});

test('a token too many becomes what the companion grows by', async () => {
  await hold([TOKEN, 3]);
  const pet = use('Player')!.assistController!.getInfoByItemId(TOKEN)!;
  const { activationItem2, demolitionNum } = pet;
  use('Player')!.hall.petActive(pet.id);
  await pass(1500);
  const left = countOf(player(), TOKEN);
  await tap(cellOf(await openPage('BagView', 1), TOKEN));
  const former = countOf(player(), activationItem2);
  await press(view('ItemDeView').deBtn, 500);
  expect(countOf(player(), activationItem2)).toBe(former + left * demolitionNum);
});
