import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { player, playGame, world } from '#sandbox/wholeGame.testing';
import { moveClock } from '../clock';
import { Guest } from '../core/guest.testing';
import { openAll } from '../functions';

const DAY = 86_400_000;

playGame({ level: 60 });

test('what was paid for and not taken comes by letter, also to who is away when it ends', async () => {
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  await pass(1000);
  for (const { props } of [player(), guest.player]) props.rechargeIngotTotal += 300;
  await pass(1000);
  guest.leave();
  // An end each for the day, a pack, the operator's activities and those of the table.
  for (const days of [1, 3, 5, 7]) {
    moveClock(world, days * DAY);
    await pass(1500);
  }
  guest.enter();
  await pass(1000);
  for (const { areas } of [player().character, guest.character]) {
    const { mails } = areas.mail as { mails: { title: string; items: object[] }[] };
    const gifts = mails.filter(({ items }) => items.length).map(({ title }) => title);
    expect(gifts).toEqual(
      expect.arrayContaining(['每日充值', '回馈礼包', '循环充值', '累充豪礼', '众人同购']),
    );
    // Twice by the operator's and the table's: each has ended once.
    expect(gifts.filter(title => title === '累充豪礼')).toHaveLength(2);
  }
});
