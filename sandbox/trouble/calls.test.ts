import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { writeCall } from '#platform/core/remote/packets';
import { SocketService } from '#platform/core/remote/SocketService';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { openings } from '../openings';
import { ArgumentMaker, type Supply, TRAPS } from './ArgumentMaker.testing';
import { LENGTH, RUN, SEED } from './setting.testing';
import { TroubledGame } from './TroubledGame.testing';

// Sends calls with unknown IDs and extreme values to the client. A server of another version could send such calls.

const SUPPLIES: readonly Supply[] = [
  { numbers: [0], texts: [''], lengths: [0] },
  { numbers: [987_654], texts: ['不存在'], lengths: [1, 2] },
  { numbers: [-1, 0, 1, 2, 2 ** 31 - 1, 987_654], texts: [...TRAPS, '1'], lengths: [0, 1, 3] },
];
/**
 * Calls that control the connection. They are left out, because wrong values would break the encryption or the clock.
 */
const OWN = ['setNetSeed', 'connectError', 'adjustTime', 'adjustTimeLatacy'];

const calls = Dump.instance.MethodList.filter(
  ({ toClient, isStatic, className, name }) =>
    toClient && (isStatic || className === 'Player') && !OWN.includes(name),
);

test('continues after server calls with invalid arguments, and logs at most three errors for each call', async () => {
  const game = await TroubledGame.start(SEED);
  await game.growRich();
  const maker = new ArgumentMaker(SEED);
  const windows = UI.registeredNames.filter(name => !openings[name]);
  const faults = new Set<string>();
  let told = 0;
  const openAnother = async () => {
    UI.in.closeOpenedUI();
    UI.in.openUI(maker.pick(windows));
    await game.pass(200);
  };
  for (const supply of Array.from({ length: LENGTH }, () => SUPPLIES).flat()) {
    for (const entry of calls) {
      if (!Player.in) await game.comeBack();
      if (++told % 20 === 0) await openAnother();
      const args = entry.wire!.map(type => maker.make(type, supply));
      const shown = `${entry.name}(${JSON.stringify(args).slice(1, 200)}`;
      game.errors.length = 0;
      SocketService.instance.receive(writeCall(entry, Player.in!.$eid, args));
      const said = game.errors.splice(0);
      // Three errors are allowed, because a list contains up to three invalid records, and each record can cause an
      // error.
      if (said.length > 3) faults.add(`${shown}: ${said}`);
      // Only waits after every third call on average, so that some calls arrive before the next frame.
      if (maker.pick([true, false, false])) await game.pass(100);
      for (const fault of game.errors) faults.add(`After ${shown}: ${fault}`);
    }
  }
  await game.comeBack();
  expect([...faults], RUN).toEqual([]);
  game.end();
});
