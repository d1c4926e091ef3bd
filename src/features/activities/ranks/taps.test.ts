import { expect, test } from 'vitest';
import { Msg } from '#framework/messages/Msg';
import { pass } from '#platform/core/testing';
import { moveClock, now } from '#sandbox/server/clock';
import { open, playGame, within, world } from '#sandbox/wholeGame.testing';
import { RankActivityStackView } from './RankActivityStackView';

playGame({ level: 50 });

test('a ranking that ends under its open page turns to its result', async () => {
  const page = within(await open('TimeLimitView', '1000:2'), RankActivityStackView);
  const { endTime = 0 } = page.viewData!;
  moveClock(world, 1000 * endTime - now(world) - 3000);
  await pass(1500);
  expect(page.remainingTimeTitleTxt.text).toBe(Msg.getContent('time_limit_rank_remaining_time_title_0'));
  await pass(6000);
  expect([page.remainingTimeTitleTxt.text, page.remainingTimeTxt.text]).toEqual([
    Msg.getContent('time_limit_rank_remaining_time_title_1'),
    expect.stringMatching(/^23:59:/),
  ]);
});
