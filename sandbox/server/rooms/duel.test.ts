/*
 * Runs a duel live, then replays its recorded packets and checks that the client calculates the
 * same fight. In the live run, a silent second player collects packets on a tape. In the second
 * run, the client connects to a dial that feeds it this tape in random bursts. Both runs store
 * unit states by step number, and the steps they share must match.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { isA } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';
import type { Dial } from '#platform/core/remote/link';
import { SocketService } from '#platform/core/remote/SocketService';
import { FRoom } from '#scene/FRoom';
import { SceneManager } from '#scene/SceneManager';
import type { Entity } from '../core/Entity';
import { Fight } from '../core/fight.testing';
import type { Character } from '../core/World';
import { begin } from './duel';

let fight: Fight;
afterEach(() => fight.end());

const COMPANY = { upPetId: 1, upPeriId: 1, upStoicId: 1, battleSpiritId: 1, battleWarSpiritId: 1 };

/** Adds a second player without a client. The packets for this player are stored in `tape`. */
function welcomeSilent(tape: Uint8Array[]): Entity<'Player'> {
  const { world } = fight;
  // `slice()` copies the packet, so later writes to its buffer can't change the tape.
  const session = world.welcome({ send: packet => tape.push(packet.slice()), close() {} });
  const props = { rid: 200_001, svrId: 1, name: '对手', sex: 2, job: 1, level: 40, ...COMPANY };
  const character: Character = { rid: props.rid, account: 'silent', svrId: 1, props, areas: {} };
  world.characters.set(props.rid, character);
  session.enter(character);
  return session.player!;
}

/** Records position, health and state of all units after each step. */
function watch(): Map<number, string> {
  const numbers = new Map<number, string>();
  // Read before `spyOn` replaces the method. Read inside the mock, it would be the mock itself and
  // recurse forever.
  const { onEnterFrame } = FRoom.prototype;
  vi.spyOn(FRoom.prototype, 'onEnterFrame').mockImplementation(function (this: FRoom, dt) {
    onEnterFrame.call(this, dt);
    // After the end of the duel, the last step may have been calculated only in part.
    if (this.isOver) return;
    const units = this.objList.filter(unit => isA(unit, 'Role'));
    const shown = units.map(({ $eid, x, y, z, state, props }) => [$eid, x, y, z, state, props.gv('hp')]);
    numbers.set(this.stepTotal, JSON.stringify(shown));
  });
  return numbers;
}

test('shows the same fight to both clients, even if its steps arrive late or in bursts', async () => {
  fight = await Fight.start(3);
  const tape: Uint8Array[] = [];
  const own = fight.world.players[0];
  Object.assign(own.props, { level: 40, ...COMPANY });
  // This player never reports events, so the duel applies them 5 seconds after the real client's
  // report.
  const other = welcomeSilent(tape);
  await fight.play(1);
  const first = watch();
  begin([own, other]);
  const kinds = new Set<number>();
  const command = vi.spyOn(FRoom.prototype, 'onLockStepCommand');
  expect(await fight.play(240, () => !!(SceneManager.in.room as FRoom)?.isOver)).toBe(true);
  for (const [each] of command.mock.calls) kinds.add(each!.type!);
  expect([...kinds].sort()).toEqual([1, 2, 3, 4, 5, 6]);
  fight.disconnect();
  // Otherwise `watch` would wrap the first mock, and the playback would overwrite `first` with its
  // own states, so the comparison would prove nothing.
  vi.mocked(FRoom.prototype.onEnterFrame).mockRestore();

  const second = watch();
  let places = 0;
  const playBack: Dial = (_, events) => {
    const next = () => {
      const burst = Math.random() < 0.5 ? 1 : Math.ceil(Math.random() * 60);
      for (const packet of tape.slice(places, places + burst)) events.received(packet);
      places += burst;
      // The pause grows with the burst: 30 packets are followed by up to 1200 ms, or 20 ms per
      // packet on average.
      if (places < tape.length) setTimeout(next, Math.random() * 40 * burst);
    };
    setTimeout(() => {
      events.opened();
      next();
    });
    return { send() {}, close() {} };
  };
  SocketService.instance.dial = playBack;
  GameService.connect();
  expect(await fight.play(600, () => places >= tape.length)).toBe(true);
  const steps = [...second.keys()];
  // 500 steps of 41 ms are about 20 seconds of fight, so a playback that stalls early can't pass.
  expect(steps.length).toBeGreaterThan(500);
  // Skips steps that only the playback recorded. On failure, the message shows the first differing
  // step.
  expect(steps.find(step => first.get(step) !== second.get(step) && first.has(step))).toBeUndefined();
  expect(fight.faults).toEqual([]);
});
