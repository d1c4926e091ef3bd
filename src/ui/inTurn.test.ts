import { expect, test } from 'vitest';
import { classes } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { shown } from '#sandbox/inspect';
import { updateAbility } from '#sandbox/server/attributes';
import { setFunction } from '#sandbox/server/functions';
import { player, playGame } from '#sandbox/wholeGame.testing';
import { UI } from './UI';

const FORGE = 40_010;

playGame({ level: 20 });

test('the player sees his new power first, and then what is new at his level', async () => {
  const eventful = ['FightPowerChangeItem', 'FuncNewWindow'];
  const moments: string[] = [];
  setFunction(player(), FORGE, 0);
  // An offer at the login.
  UI.in.closeOpenedUI();
  await pass(5000);
  player().props.level++;
  updateAbility(player());
  setFunction(player(), FORGE, 1);
  for (let time = 0; time < 9000; time += 100) {
    await pass(100);
    const seen = [...shown(screen.stage!)].map(each => classes.nameOf(each)?.replace('com.', '') ?? '');
    const now = seen.filter(name => eventful.includes(name)).join(' and ');
    if (now !== moments.at(-1)) moments.push(now);
  }
  expect(moments.filter(Boolean)).toEqual(['FightPowerChangeItem', 'FuncNewWindow']);
});

test('nothing new is announced over a window in which he is doing something', async () => {
  const isCelebrated = () => UI.in.isOpen('FuncNewWindow');
  await pass(9000);
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  setFunction(player(), FORGE, 0);
  await pass(500);
  setFunction(player(), FORGE, 1);
  await pass(9000);
  expect(isCelebrated()).toBe(false);
  // Going from one window to the next is no end of it.
  UI.in.closeUI('BagView');
  UI.in.openUI('MailView');
  await pass(2000);
  expect(isCelebrated()).toBe(false);
  UI.in.closeUI('MailView');
  await pass(1000);
  expect(isCelebrated()).toBe(true);
});
