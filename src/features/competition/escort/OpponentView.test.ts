/*
 * Checks in a simulated game when the button of the robbery window accepts taps on a slow line.
 * The tests set world.lag, open the window for a listed car and tap the screen where the button
 * is.
 */
import { expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, tapAt } from '#sandbox/inspect';
import { watchRequests } from '#sandbox/truth/effects.testing';
import { open, playGame, view, world } from '#sandbox/wholeGame.testing';
import { BodyguardCon } from './BodyguardCon';

playGame({ level: 70 });

/** Returns the cars that the player can rob. */
async function findCars() {
  // The list arrives as an answer to this request, so time has to pass before it is read.
  Player.in!.hall.reqDartCarList();
  await pass(500);
  return BodyguardCon.in!.viewGetData().getCarList(0).list!;
}

test('a tap counts if the server has just sent the same power of the opponent again', async () => {
  const [car] = await findCars();
  // Replaces the request, so the test counts calls without robbing the car.
  const rob = vi.spyOn(BodyguardCon.in!, 'reqRobDartCar').mockReturnValue();
  // The first opening makes the opponent's details known before the line gets slow.
  await open('BodyguardRobCarView', car);
  view('BodyguardRobCarView').close();
  await pass(2000);
  world.lag = 500;
  const { robBtn } = await open('BodyguardRobCarView', car);
  await pass(100);
  const { x, y } = middleOf(robBtn);
  tapAt(screen.stage!, x, y);
  world.lag = 0;
  expect(rob).toHaveBeenCalledOnce();
});

test("劫镖 ignores taps until a slow line has shown the opponent's power", async () => {
  const [, car] = await findCars();
  const sent: string[] = [];
  watchRequests(({ name }) => name === 'reqRobDartCar' && sent.push(name));
  world.lag = 3000;
  const { robBtn, powerTxt } = await open('BodyguardRobCarView', car);
  const { x, y } = middleOf(robBtn);
  // After 1000 ms the answer is still held up by the lag of 3000, so the power is empty and the
  // tap must send nothing. The next round comes 4500 ms later, when the power is shown and the tap
  // must send one request.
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
