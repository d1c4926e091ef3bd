/*
 * Tests `SoundPlayer` against a simulated Web Audio and a test server. `file` puts a sound on the
 * server whose bytes are its own name, the simulated decoder turns them back into that name, and
 * `heard` lists the names of the sources that were started and not stopped. Loading is
 * asynchronous, so a test awaits `server.settled()` before it looks at what is heard.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameLog } from '#platform/core/log';
import { TestServer } from '#platform/resources/testServer';
import type { SoundPlayer as Player } from './SoundPlayer';

/**
 * Simulates the Web Audio functions that `SoundPlayer` uses. A sound lasts one millisecond for each byte of its file.
 */
class FakeContext {
  static current: FakeContext;
  state = 'suspended';
  currentTime = 0;
  destination = {};
  heard = new Set<string>();

  constructor() {
    FakeContext.current = this;
  }

  async resume(): Promise<void> {
    this.state = 'running';
  }

  async decodeAudioData(data: ArrayBuffer): Promise<{ name: string; duration: number }> {
    const name = Buffer.from(data).toString();
    if (name === 'broken') throw new Error('Not a sound');
    return { name, duration: name.length / 1000 };
  }

  createGain(): object {
    const gain = {
      value: 1,
      cancelScheduledValues() {},
      setValueAtTime() {},
      // Jumps to the target at once and ignores the time, so tests can read the final volume
      // without waiting for a fade.
      linearRampToValueAtTime(value: number) {
        gain.value = value;
      },
    };
    return { gain, context: this, connect: (to: unknown) => to, disconnect() {} };
  }

  /**
   * `heard` is a set, so two sources with the same name count as one, and stopping either removes
   * it. A source that simply ends stays in it.
   */
  createBufferSource(): object {
    const source = {
      buffer: { name: '' },
      loop: false,
      connect: (to: unknown) => to,
      start: () => this.heard.add(source.buffer.name + (source.loop ? ' looping' : '')),
      stop: () => this.heard.delete(source.buffer.name + (source.loop ? ' looping' : '')),
    };
    return source;
  }
}

/**
 * Long enough that no sound ends by itself during a test that runs in real time.
 */
const LONG = 5000;
let SoundPlayer: typeof Player;
let server: TestServer;
let gestures: Record<string, () => void>;
let serial = 0;

beforeEach(async () => {
  vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  server = new TestServer({});
  gestures = {};
  vi.stubGlobal('AudioContext', FakeContext);
  vi.stubGlobal('addEventListener', (type: string, fn: () => void) => (gestures[type] = fn));
  // The audio context and the channels live in modules. Loading these anew keeps limits, volumes
  // and sounds of one test out of the next.
  vi.resetModules();
  ({ SoundPlayer } = await import('./SoundPlayer'));
  SoundPlayer.initialize();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The serial number gives each call a new address, even for equal names. `padEnd` never shortens,
 * so a length of 0 leaves the name as it is, which 'broken' relies on.
 */
function file(name: string, length = LONG): string {
  const url = `sound/${++serial}/${name}.mp3`;
  server.files[url] = name.padEnd(length, '.');
  return url;
}

function heard(): string[] {
  return [...FakeContext.current.heard].map(name => name.replace(/\.+/, ''));
}

test('a touch resumes a suspended audio context', () => {
  const { current } = FakeContext;
  for (let i = 0; i < 2; i++) {
    current.state = 'suspended';
    gestures.touchend();
    expect(current.state).toBe('running');
  }
});

test('in a full channel, a sound with `replace` stops the oldest sound, and a sound without it is skipped', async () => {
  SoundPlayer.setChannelLimitCount(6, 2);
  const ended: string[] = [];
  for (const name of ['one', 'two', 'three']) {
    SoundPlayer.registerSound(6, file(name), 7, false, true, 0, () => ended.push(name));
  }
  // The limit is 2, so 'three' has already replaced 'one'. 'four' comes without `replace` and is
  // dropped.
  SoundPlayer.registerSound(6, file('four'), 7);
  await server.settled();
  expect(heard()).toEqual(['two', 'three']);
  expect(ended).toEqual(['one']);
});

test('sounds can be stopped by address or owner, even while they are loading', async () => {
  SoundPlayer.setChannelLimitCount(6, 9);
  const [mine, other] = [file('mine'), file('other')];
  const ended = vi.fn();
  SoundPlayer.registerSound(6, mine, 7, false, false, 0, ended);
  SoundPlayer.registerSound(6, other, 7);
  SoundPlayer.registerSound(6, mine, 8);
  await server.settled();
  // Not awaited, so that this sound is still loading when its owner is stopped below.
  SoundPlayer.registerSound(6, file('late'), 7);
  SoundPlayer.unregisterSound(6, other, 7);
  expect(heard()).toEqual(['mine']);
  SoundPlayer.unregisterHashCodeSound(6, 7);
  await server.settled();
  expect(ended).not.toHaveBeenCalled();
  SoundPlayer.registerSound(6, mine, 8, false, false, 0, ended);
  // Stops both entries of owner 8 for this address. The earlier one has no callback, so `ended`
  // runs once.
  SoundPlayer.unregisterSound(6, mine, 8, 0, true);
  await server.settled();
  expect([heard(), ended.mock.calls.length]).toEqual([[], 1]);
});

test.each([
  { what: 'a sound', url: () => file('short', 20), context: FakeContext },
  { what: 'a missing file', url: () => 'sound/none.mp3', context: FakeContext },
  { what: 'an invalid file', url: () => file('broken', 0), context: FakeContext },
  { what: 'a page without Web Audio', url: () => file('short', 20), context: undefined },
])('the end callback runs once and asynchronously for $what', async ({ url, context }) => {
  vi.stubGlobal('AudioContext', context);
  // `beforeEach` has already created a context, which the module would keep. Only a fresh module
  // notices that `AudioContext` is now undefined.
  vi.resetModules();
  ({ SoundPlayer } = await import('./SoundPlayer'));
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const ended = vi.fn();
  SoundPlayer.registerSound(4, url(), 7, false, true, 0, ended);
  expect(ended).not.toHaveBeenCalled();
  // Loading and the timers that follow it alternate, so several rounds are needed. They also give
  // a second, wrong call the chance to show up.
  for (let i = 0; i < 3; i++) {
    await server.settled();
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(ended).toHaveBeenCalledOnce();
});

test('music that is already playing is not started again', async () => {
  const music = file('music');
  const play = vi.spyOn(FakeContext.current, 'createBufferSource');
  for (let i = 0; i < 2; i++) {
    // With `replace` and the default limit of 1, the second call would restart the music if the
    // channel didn't check for the same loop first.
    SoundPlayer.registerSound(3, music, 7, true, true, 1);
    await server.settled();
  }
  expect([heard(), play.mock.calls.length]).toEqual([['music looping'], 1]);
});

test('a muted channel keeps its volume', async () => {
  const gain = vi.spyOn(FakeContext.current, 'createGain');
  const player = SoundPlayer.getPlayer(2);
  player.setVolume(0.4);
  player.setMute(true);
  SoundPlayer.registerSound(2, file('tap'), 7);
  await server.settled();
  // The channel creates its gain node only when the first sound plays, and then applies the stored
  // volume and mute flag. Hence 0 here, not 0.4.
  const output = gain.mock.results[0].value.gain;
  expect([player.mute, output.value]).toEqual([true, 0]);
  player.setVolume(0.2, undefined, 1);
  expect(output.value).toBe(0);
  player.setMute(false);
  expect(output.value).toBe(0.2);
});
