/*
 * Drives the whole game in a sandbox and checks what a player sees of the rankings: result
 * windows, the page's link and the page after the end. The tests read shown texts and recorded
 * requests, and they move the sandbox's clock or waiting time forward instead of waiting for a
 * real end.
 */
import { expect, test } from 'vitest';
import { Msg } from '#framework/messages/Msg';
import { pass } from '#platform/core/testing';
import { FirstChargeCon } from '#player/payment/FirstChargeCon';
import { moveClock, now } from '#sandbox/server/clock';
import { watchRequests } from '#sandbox/truth/effects.testing';
import { open, player, playGame, tap, view, within, world } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { RankActivityStackView } from './RankActivityStackView';

playGame({ level: 50 });

test('shows the results of several rankings one after another if they end at the same time', async () => {
  // Closes the windows that open after the login. The result windows don't open before these windows are closed.
  UI.in.closeOpenedUI();
  const told: string[] = [];
  for (const name of ['战力冲榜', '修行冲榜']) player().client.onRankActivityResult(0, 0, 0, 0, name, '[]');
  // Two results are expected, but there are three rounds. The spare one allows for a round without
  // an open window, and a result that is shown twice would make the list too long. Closing the
  // window makes room for the next one.
  for (let window = 0; window < 3; window++) {
    await pass(3000);
    if (!UI.in.isOpen('RankActivityResultTipView')) continue;
    told.push((UI.in.getUI('RankActivityResultTipView') as any).nameTxt.text);
    UI.in.closeUI('RankActivityResultTipView');
  }
  expect(told).toEqual(['战力冲榜', '修行冲榜']);
});

test('requests the ranking again only when the player returns from the window that the link has opened', async () => {
  await open('TimeLimitView', '1000:2');
  const page = within(view('TimeLimitView'), RankActivityStackView);
  Object.assign(page.viewData!.data!, { linkProcess: 'RechargeView' });
  const sent: string[] = [];
  watchRequests(({ name }) => name === 'getShowRankList' && sent.push(name));
  const closeAnother = async () => {
    await open('IntroductionView', { content: '' });
    UI.in.closeUI('IntroductionView');
  };
  await tap(page.commonBtn);
  await closeAnother();
  // Closing an unrelated window doesn't count as a return, so nothing has been requested yet.
  expect([UI.in.isOpen('FirstRechargeMainView'), sent.length]).toEqual([true, 0]);
  // Closes the window. From now on, the link opens `RechargeView`.
  FirstChargeCon.in!.onClaimFirstRechargeReward(FirstChargeCon.in!.curInfo!.id);
  expect([UI.in.isOpen('FirstRechargeMainView'), sent.length]).toEqual([false, 1]);
  await closeAnother();
  expect(sent).toHaveLength(1);
});

test("shows the result on the ranking's page if the ranking ends while the page is open", async () => {
  const page = () => within(view('TimeLimitView'), RankActivityStackView);
  await open('TimeLimitView', '1000:2');
  const { endTime = 0 } = page().viewData!;
  // `endTime` is in seconds and the clock in milliseconds. This leaves 3 seconds: after 1.5 the
  // ranking still runs, and after 6 more it has been over for about 4.5.
  moveClock(world, 1000 * endTime - now(world) - 3000);
  await pass(1500);
  expect(page().remainingTimeTitleTxt.text).toBe(Msg.getContent('time_limit_rank_remaining_time_title_0'));
  await pass(6000);
  expect([page().remainingTimeTitleTxt.text, page().remainingTimeTxt.text]).toEqual([
    Msg.getContent('time_limit_rank_remaining_time_title_1'),
    expect.stringMatching(/^23:59:/),
  ]);
});
