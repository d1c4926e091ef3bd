/*
 * Tests how an animation steps through its frames, raises events and copes with files that arrive
 * late or are missing. The tests describe their art with `TestFiles`, load a folder and let the
 * files arrive before they look at a picture. Then they advance the animation in one of two ways:
 * `manualEnterFrame` plays one step per call, while `wait` lets time pass for animations started
 * with `playAction`. Results are read from the list of raised events and from the index of the
 * visible picture.
 */
import { describe, expect, it, vi } from 'vitest';
import { CConst } from '#platform/core/CConst';
import { runFrame } from '#platform/core/frame';
import { Picture } from '#platform/resources/Picture';
import { graphicsCard } from '#platform/resources/uploads';
import { Stage } from '../Stage';
import { MmeRender } from './MmeRender';
import { RenderEvent } from './RenderEvent';
import { action, settled, TestFiles } from './testArt';

const { DIRCTION_RIGHT, DIRCTION_LEFT } = CConst;

/**
 * In `effect/fire`, `burn` has four frames but takes six steps, because frame 2 is held for steps
 * 2 to 4. That is 250 ms at 24 steps per second. `burn` in `effect/big fire` has six frames, so
 * picture 5 can only come from that folder.
 */
const art = {
  'effect/fire': {
    isNew: true,
    frameRate: 24,
    mc: {
      burn: action(4, { 0: { sound: 'whoosh' }, 2: { events: [['hit']], hold: 3 } }),
      glow: action(2),
    },
  },
  'effect/big fire': { mc: { burn: action(6), glow: action(2) } },
};

/** Events of a step in the order in which they are raised. */
const STEP_EVENTS: string[] = [
  RenderEvent.RENDER_FRAME_MOVE,
  RenderEvent.RENDER_FRAME_EVENT,
  RenderEvent.RENDER_FRAME_SOUND,
  RenderEvent.RENDER_PLAY_END,
];

/** Creates an `MmeRender` and a list of its events. By default, the list contains all events except movements. */
function renderOf(...events: string[]): { render: MmeRender; list: string[] } {
  const render = new MmeRender();
  const list: string[] = [];
  // Movements are left out because `manualEnterFrame` raises one in every call, even if the frame
  // doesn't move.
  if (!events.length) events = [RenderEvent.RES_READY, ...STEP_EVENTS.slice(1)];
  for (const event of events) {
    // An event without a parameter ends with a space, as in "renderFrameEvent hit ", because its
    // parameter is an empty string.
    render.addListener(event, ({ data }) => list.push([event, ...Object.values(data ?? {})].join(' ')));
  }
  return { render, list };
}

/**
 * Shared by all tests, so that the time passed to `runFrame` never goes back.
 */
let now = 1000;
/** Runs frames for `ms` milliseconds, at 60 frames a second. */
function wait(ms: number): void {
  for (const end = now + ms; now < end; ) runFrame((now += 1000 / 60));
}

/**
 * The frames lie 20 pixels apart in the test pictures, so an x position of 40 means frame 2.
 */
const picture = (render: MmeRender) => (render.children[0] as any).texture.frame.x / 20;

describe('MmeRender', () => {
  it('shows each frame of an action for its number of steps, and raises the events of the frame once', async () => {
    new TestFiles(art);
    const { render, list } = renderOf();
    render.load('effect/fire', 'burn');
    await settled();
    const shown = [];
    // The seventh pass comes after the end of the action: the last picture stays, and no event is
    // raised again.
    for (let i = 0; i < 7; i++) {
      shown.push(picture(render));
      render.manualEnterFrame();
    }
    expect(shown).toEqual([0, 1, 2, 2, 2, 3, 3]);
    expect(list).toEqual(['resReady', 'renderFrameSound whoosh', 'renderFrameEvent hit ', 'renderPlayEnd']);
    expect(render.isPlaying).toBe(false);
  });

  it.each([
    { name: 'once', times: 1, loop: false, ends: 1, after: 250 },
    { name: 'three times', times: 3, loop: false, ends: 1, after: 750 },
    { name: 'forever if times is 0', times: 0, loop: false, ends: 0, after: 2000 },
    { name: 'forever if loop is true', times: 1, loop: true, ends: 0, after: 2000 },
  ])('plays an animation as often as `playAction` requests: $name', async ({ times, loop, ends, after }) => {
    new TestFiles(art);
    const { render, list } = renderOf(RenderEvent.RENDER_PLAY_END);
    // The endless cases need a stage, because they would pause without one.
    new Stage().addChild(render);
    // Animations also play while they are invisible.
    render.visible = false;
    render.load('effect/fire', 'burn');
    render.playAction('burn', DIRCTION_RIGHT, times, loop);
    await settled();
    // Checks 50 ms before the nominal end, then 70 ms after it. The first frame only sets the time
    // of the first step, so one round of 250 ms really ends after about 267 ms.
    wait(after - 50);
    expect(list.length).toBe(0);
    expect(render.isPlaying).toBe(true);
    wait(120);
    expect(list.length).toBe(ends);
    wait(1000);
    expect(list.length).toBe(ends);
    render.dispose();
  });

  it('only endless animations pause while they are not on the stage', async () => {
    new TestFiles(art);
    const { render, list } = renderOf(RenderEvent.RENDER_FRAME_SOUND, RenderEvent.RENDER_PLAY_END);
    const stage = new Stage();
    stage.addChild(render);
    render.load('effect/fire', 'burn');
    render.playAction('burn', DIRCTION_RIGHT, 0);
    await settled();
    stage.removeChild(render);
    wait(500);
    expect(list).toEqual([]);
    stage.addChild(render);
    // The pause discarded the time of the next step, so missed steps aren't caught up. Step 0 is
    // played after about 58 ms and raises the sound.
    wait(100);
    expect(list).toEqual(['renderFrameSound whoosh']);
    stage.removeChild(render);
    // With a single round left, the animation continues without a stage. The sound isn't repeated,
    // because step 0 has already passed.
    render.setLoop(false);
    wait(500);
    expect(list).toEqual(['renderFrameSound whoosh', 'renderPlayEnd']);
  });

  it.each(['effect/missing', 'effect/fire'])(
    'raises the hit event and the end event for a missing action in %s',
    async folder => {
      new TestFiles(art);
      const { render, list } = renderOf();
      render.load(folder, 'unknown');
      render.playAction('unknown');
      await settled();
      // The action played instead has 12 steps and raises "hit" at step 5. Counting the first
      // frame, "hit" comes after about 267 ms and the end after about 517 ms. The waits stop
      // before and after both times.
      wait(240);
      expect(list).toEqual(['resReady']);
      wait(60);
      expect(list).toEqual(['resReady', 'renderFrameEvent hit ']);
      wait(150);
      expect(list.length).toBe(2);
      wait(100);
      expect(list).toEqual(['resReady', 'renderFrameEvent hit ', 'renderPlayEnd']);

      // In a loop, a missing action stops after one round. It raises "hit", but not "renderPlayEnd".
      new Stage().addChild(render);
      render.playAction('unknown', 0, 0);
      wait(2000);
      expect(list.slice(3)).toEqual(['renderFrameEvent hit ']);
      expect(render.isPlaying).toBe(false);
    },
  );

  it('ignores and releases files that arrive after another load or after unload', async () => {
    const files = new TestFiles(art);
    files.holdsBack = true;
    const { render, list } = renderOf();
    render.load('effect/fire', 'burn');
    // Replaces the first request, whose answer is then ignored, so "resReady" is raised only once.
    render.load('effect/big fire', 'burn', DIRCTION_RIGHT, 5);
    await files.answer();
    expect(list).toEqual(['resReady']);
    expect([render.url, picture(render)]).toEqual(['effect/big fire', 5]);

    files.holdsBack = true;
    render.load('effect/missing', 'burn');
    render.unload();
    await files.answer();
    render.load('effect/missing', 'burn');
    render.dispose();
    await settled();
    expect(list).toEqual(['resReady']);
    expect([render.isResComplete, render.url, render.children[0].visible]).toEqual([false, '', false]);
    // `load`, `unload` and `dispose` also release requests that haven't been answered yet.
    expect(files.kept).toBe(0);
  });

  it('load without a folder or an action unloads the animation', async () => {
    new TestFiles(art);
    const { render } = renderOf();
    for (const [folder, name] of [
      ['', 'burn'],
      ['effect/fire', ''],
    ]) {
      render.load('effect/fire', 'burn');
      await settled();
      render.load(folder, name);
      expect([render.url, render.isResComplete, render.isPlaying]).toEqual(['', false, false]);
      // Without a folder, `playAction` and `gotoAction` return at once.
      render.playAction('burn');
      render.gotoAction('burn');
      render.manualEnterFrame();
      expect(render.isPlaying).toBe(false);
    }
  });

  it.each<[string, (render: MmeRender) => void]>([
    ['unloads it', render => render.unload()],
    ['disposes of it', render => render.dispose()],
    ['plays something else', render => render.gotoAction('glow', 0, 0, true)],
    ['loads something else', render => render.load('effect/big fire', 'burn')],
  ])('cancels the current step of the animation when a listener %s', async (_, act) => {
    new TestFiles({
      ...art,
      'effect/fire': {
        mc: {
          burn: action(1, { 0: { move: [1, 0], events: [['hit'], ['bullet', '1,0']], sound: 'boom' } }),
          glow: action(2),
        },
      },
    });
    // All five events belong to one step, because `burn` has a single frame here.
    const all = [
      'renderFrameMove 1 0',
      'renderFrameEvent hit ',
      'renderFrameEvent bullet 1,0',
      'renderFrameSound boom',
      'renderPlayEnd',
    ];
    for (let count = 1; count <= all.length; count++) {
      const { render, list } = renderOf(...STEP_EVENTS);
      render.load('effect/fire', 'burn');
      await settled();
      for (const event of STEP_EVENTS) {
        // The listener from `renderOf` was added first, so the list already contains the current
        // event. With a count of 2, `act` runs during "hit", and "bullet" must not follow.
        render.addListener(event, () => list.length === count && act(render));
      }
      render.manualEnterFrame();
      expect(list).toEqual(all.slice(0, count));
    }
  });

  it('load can start at the current step of another MmeRender, so that both show the same pictures', async () => {
    new TestFiles(art);
    const { render } = renderOf();
    const { render: other } = renderOf();
    render.load('effect/fire', 'burn', DIRCTION_LEFT, 0, true);
    await settled();
    // Stops at step 3, in the middle of the held frame 2.
    for (let i = 0; i < 3; i++) render.manualEnterFrame();
    other.load(
      'effect/fire',
      render.getCurActionName(),
      DIRCTION_LEFT,
      render.curFrame,
      render.getLoop(),
      true,
    );
    await settled();
    // Starting at step 3, 20 steps pass the end of the six-step loop three times.
    for (let i = 0; i < 20; i++) {
      expect([other.curFrame, picture(other)]).toEqual([render.curFrame, picture(render)]);
      render.manualEnterFrame();
      other.manualEnterFrame();
    }
    other.gotoAction('glow', 0, 5);
    // `glow` has two steps, so step 5 becomes 5 % 2 = 1. The loop setting stays because the call
    // doesn't pass one.
    expect([other.curFrame, other.getLoop()]).toEqual([1, true]);
  });

  it('loads the picture of an action when the action is first played, and shows the previous picture meanwhile', async () => {
    const files = new TestFiles(art);
    const { render } = renderOf();
    render.load('effect/fire', 'burn');
    await settled();
    expect(files.asked).toEqual(['effect/fire/fire.json', 'effect/fire/burn.png']);
    files.holdsBack = true;
    const before = (render.children[0] as any).texture;
    render.gotoAction('glow', 0, 0, true);
    // The picture has already been requested, so the second call must not ask for it again.
    render.gotoAction('glow', 0, 0, true);
    expect((render.children[0] as any).texture).toBe(before);
    await files.answer();
    expect(files.asked.slice(2)).toEqual(['effect/fire/fire.json', 'effect/fire/glow.png']);
    expect((render.children[0] as any).texture).not.toBe(before);
  });

  it('shows the last picture of an action, even if it has to be uploaded to the graphics card again', async () => {
    new TestFiles(art);
    const { render } = renderOf();
    render.load('effect/fire', 'burn');
    await settled();
    const { source } = (render.children[0] as any).texture;
    // Only sources that are instances of `Picture` are checked for a missing upload.
    Object.assign(Object.setPrototypeOf(source, Picture.prototype), { pack: vi.fn() });
    vi.stubGlobal('document', { hidden: true });
    graphicsCard.renderer = { uid: 1, texture: { initSource: vi.fn(), managedTextures: [] } } as never;
    for (let step = 0; step < 6; step++) render.manualEnterFrame();
    // The steps don't wait for uploads, so picture 0 is still visible. Later, only the upload of
    // the latest texture changes the picture, which goes straight to 3.
    const meanwhile = picture(render);
    await settled();
    expect([meanwhile, picture(render)]).toEqual([0, 3]);
    graphicsCard.renderer = undefined;
    vi.unstubAllGlobals();
  });
});
