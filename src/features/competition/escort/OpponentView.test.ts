import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, tapAt } from '#sandbox/inspect';
import { watchRequests } from '#sandbox/truth/effects.testing';
import { open, playGame, world } from '#sandbox/wholeGame.testing';
import { BodyguardCon } from './BodyguardCon';

playGame({ level: 70 });

test('a player on a slow line robs nobody whose power the window does not show yet', async () => {
  Player.in!.hall.reqDartCarList();
  await pass(500);
  const car = BodyguardCon.in!.viewGetData().getCarList(0).list![0];
  const sent: string[] = [];
  watchRequests(({ name }) => name === 'reqRobDartCar' && sent.push(name));
  world.lag = 3000;
  const { robBtn, powerTxt } = await open('BodyguardRobCarView', car);
  const { x, y } = middleOf(robBtn);
  for (const [power, expected] of [
    ['', []],
    [expect.stringMatching(/\d/), ['reqRobDartCar']],
  ]) {
    await pass(1000);
    expect(powerTxt.text).toEqual(power);
    tapAt(screen.stage!, x, y);
    await pass(3500);
    expect(sent).toEqual(expected);
  }
});
