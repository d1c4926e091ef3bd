/*
 * Plays actions of a `UnitBody` on test files and records what it reports through
 * `FrameEventCenter` and through callbacks. Each test creates its `TestFiles` before the body,
 * waits until loading has settled, and then advances the animation by hand with `renderAction`. No
 * clock is involved, so the expected results are counted in steps.
 */
import { describe, expect, it } from 'vitest';
import { CConst } from '#platform/core/CConst';
import { FrameEvent } from './FrameEvent';
import { FrameEventCenter } from './FrameEventCenter';
import { action, settled, TestFiles } from './testArt';
import { UnitBody } from './UnitBody';

const { DIRCTION_RIGHT, DIRCTION_LEFT } = CConst;
const HERO = 'hero/li';

/**
 * The folder 'hero/nobody' and the action C_charge are absent on purpose, for the tests of missing
 * art. C_attack1 has five steps in both outfits, so it can continue at the same step after a
 * change.
 */
const art = {
  [HERO]: {
    isNew: true,
    mc: {
      C_idle: action(4),
      C_attack1: action(5, { 1: { move: [6, 0] }, 3: { events: [['bullet', '3,0']], sound: 'sword' } }),
      D_stand_air: action(3),
      D_air_up_behit: action(4),
      D_air_down_behit: action(3),
      D_air_idle: action(2),
      D_air_land: action(5),
      D_land_stand: action(4),
    },
  },
  'hero/new clothes': { isNew: true, mc: { C_idle: action(4), C_attack1: action(5) } },
};

/**
 * Returns a body that loops C_idle. `RES_COMPLETE` has already been raised by then, so handlers
 * added afterwards don't hear it.
 */
async function bodyOf(folder = HERO): Promise<UnitBody> {
  const body = new UnitBody();
  body.createBody(folder, 'C_idle', DIRCTION_RIGHT, 0, true, true, true);
  await settled();
  return body;
}

/**
 * Returns a list that keeps growing as events arrive. Each entry holds the event name, followed by
 * the values passed to the handler.
 */
function heard(body: UnitBody, ...events: string[]): unknown[][] {
  const list: unknown[][] = [];
  for (const event of events)
    FrameEventCenter.addEventHandler(body, event, (...values) => list.push([event, ...values]));
  return list;
}

describe('UnitBody', () => {
  it('plays all actions of a unit that is thrown into the air, lands and gets up', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    const played: string[] = [];
    let z = 0;
    let step = 0;
    let falls = false;
    let lands = false;
    const play = (name: string, then?: () => void) => {
      played.push(name);
      // Only C_idle is looped. A looped action has no end, so the chain of callbacks stops there.
      body.playAction(name, 0, name === 'C_idle', then);
    };
    // Height of a thrown unit. It changes with each FRAME_MOVE, like after a hit with a knock-back.
    const height = (frame: number) => (490 * frame) / 24 - 490 * (frame / 24) ** 2;
    // Each step moves the unit, and the height then decides which action comes next. The height
    // peaks at frame 12 with 245 - 122.5 = 122.5 and is back at 0 at frame 24. Upward is negative
    // in `z`.
    FrameEventCenter.addEventHandler(body, FrameEvent.FRAME_MOVE, () => {
      // The formula falls below the ground after landing, so it must not be applied any longer.
      if (lands) return;
      // The left operand is evaluated before `step++`, so for step 0 this is height(1) -
      // height(0).
      const rise = height(step + 1) - height(step++);
      z = Math.min(z - rise, 0);
      if (z === 0) {
        lands = true;
        // Starting this action replaces the one played in the air. The nested callbacks then play
        // the rest, each at the end of the action before it.
        play('D_air_land', () => play('D_land_stand', () => play('C_idle')));
      } else if (rise < 0 && !falls) {
        // The unit keeps falling for many steps. Without this flag, each of them would start the
        // action again.
        falls = true;
        play('D_air_down_behit', () => play('D_air_idle'));
      }
    });
    play('D_stand_air', () => play('D_air_up_behit'));
    let highest = 0;
    // About 24 steps in the air, 5 for landing and 4 for getting up leave enough steps to reach
    // C_idle.
    for (let i = 0; i < 60; i++) {
      body.renderAction();
      highest = Math.min(highest, z);
    }
    expect(highest).toBeCloseTo(-122.5, 0);
    expect(z).toBe(0);
    expect(played).toEqual([
      'D_stand_air',
      'D_air_up_behit',
      'D_air_down_behit',
      'D_air_idle',
      'D_air_land',
      'D_land_stand',
      'C_idle',
    ]);
  });

  it('raises FRAME_MOVE at each step, even after the end of an action and without files', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    const moves = heard(body, FrameEvent.FRAME_MOVE);
    body.playAction('C_attack1');
    // Three steps more than the action has. They must still report a movement, of 0.
    for (let i = 0; i < 8; i++) body.renderAction();
    expect(moves.map(([, x]) => x)).toEqual([0, 6, 0, 0, 0, 0, 0, 0]);

    const bare = await bodyOf('hero/nobody');
    const bareMoves = heard(bare, FrameEvent.FRAME_MOVE);
    for (let i = 0; i < 3; i++) bare.renderAction();
    expect(bareMoves).toEqual(Array(3).fill(['frame_move', 0, 0]));
  });

  it.each([HERO, 'hero/nobody'])('raises RES_COMPLETE once and asynchronously for %s', async folder => {
    new TestFiles(art);
    // In the second round, all files are already loaded.
    for (let round = 0; round < 2; round++) {
      const body = new UnitBody();
      body.createBody(folder, 'C_idle', DIRCTION_RIGHT, 0, true, true, true);
      expect(body.unitRender?.url).toBe(folder);
      // Added after `createBody`, which works only because the event is never raised during that
      // call.
      const complete = heard(body, FrameEvent.RES_COMPLETE);
      expect([complete.length, body.isResComplete]).toEqual([0, false]);
      await settled();
      expect([complete.length, body.isResComplete]).toEqual([1, true]);
    }
  });

  it('a missing action ends after one step, and raises no end event if it is played in a loop', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    const ends = heard(body, FrameEvent.ACTION_PLAY_END);
    expect(body.hasActionByName('C_charge')).toBe(false);
    body.playAction('C_charge', 0, true);
    for (let i = 0; i < 5; i++) body.renderAction();
    expect(ends.length).toBe(0);
    body.playAction('C_charge');
    // Playing the missing action doesn't end it yet. The end comes with the next step, so the
    // caller can finish its own work first.
    expect(ends.length).toBe(0);
    body.renderAction();
    expect(ends.length).toBe(1);
    for (let i = 0; i < 5; i++) body.renderAction();
    expect(ends.length).toBe(1);
  });

  it('calls the callback at the end of an action, unless another action has started', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    const calls: string[] = [];
    const end = (name: string) => calls.push(name);
    body.playAction('C_attack1', 0, false, end, undefined, ['interrupted']);
    body.renderAction();
    // Replaces the callback of C_attack1 after one of its five steps, so "interrupted" is never
    // recorded. D_air_idle ends within the six steps below, and its value reaches the callback as
    // an argument.
    body.playAction('D_air_idle', 0, false, end, undefined, ['played']);
    for (let i = 0; i < 6; i++) body.renderAction();
    expect(calls).toEqual(['played']);

    // Handlers of ACTION_PLAY_END run before the callback, and can start the next action.
    const next = () => body.playAction('C_idle', 0, true);
    // The handler's `playAction` discards the stored callback. `UnitBody` notices the difference
    // after raising the event and doesn't call "too late".
    FrameEventCenter.addEventHandler(body, FrameEvent.ACTION_PLAY_END, next);
    body.playAction('D_air_idle', 0, false, end, undefined, ['too late']);
    for (let i = 0; i < 6; i++) body.renderAction();
    expect(calls).toEqual(['played']);
  });

  it('raises events and sounds of the animation only if `createBody` was called with `raisesEvents`', async () => {
    new TestFiles(art);
    for (const raisesEvents of [true, false]) {
      const body = new UnitBody();
      body.createBody(HERO, 'C_attack1', DIRCTION_RIGHT, 0, true, true, raisesEvents);
      await settled();
      const list = heard(body, FrameEvent.BULLET, FrameEvent.FRAME_SOUND);
      // Five steps are needed to pass step 3, which carries both the event and the sound.
      for (let i = 0; i < 5; i++) body.renderAction();
      expect(list).toEqual(
        raisesEvents
          ? [
              ['bullet', '3,0'],
              ['frame_sound', 'sword'],
            ]
          : [],
      );
    }
  });

  it('the current action continues after a change of the outfit', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    const events = heard(body, FrameEvent.RES_COMPLETE, FrameEvent.ACTION_PLAY_END);
    let ended = 0;
    body.playAction('C_attack1', 0, false, () => ended++);
    body.renderAction();
    body.renderAction();
    const render = body.unitRender!;
    const { curFrame } = render;
    const loop = render.getLoop();
    render.unload();
    // Loads into the render directly. `createBody` would discard the callback and raise
    // `RES_COMPLETE` again.
    render.load('hero/new clothes', 'C_attack1', DIRCTION_RIGHT, curFrame, loop, true);
    await settled();
    expect([render.curFrame, render.getCurActionName(), render.isPlaying]).toEqual([2, 'C_attack1', true]);
    // Two steps were played in the old outfit. These two make four, and the one after them ends
    // the action of five steps.
    for (let i = 0; i < 2; i++) body.renderAction();
    expect(ended).toBe(0);
    body.renderAction();
    expect(ended).toBe(1);

    // After the end of the action, a new outfit shows the last picture and doesn't raise the end again.
    render.load(HERO, 'C_attack1', DIRCTION_RIGHT, render.curFrame, false, true);
    await settled();
    for (let i = 0; i < 3; i++) body.renderAction();
    expect([ended, ...events]).toEqual([1, ['action_play_end']]);
  });

  it('the named positions are mirrored when the unit faces left', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    expect(body.getUnitRefPoint('D_HPSite')).toMatchObject({ x: 10, y: -150 });
    body.updateDirction(DIRCTION_LEFT);
    // A direction of 0 keeps the current one, so the unit still faces left.
    body.updateDirction(0);
    expect(body.getUnitRefPoint('D_HPSite')).toMatchObject({ x: -10, y: -150 });
    expect(body.getUnitRefPoint('D_none')).toMatchObject({ x: 0, y: 0 });
    const { minX, maxX, minY, maxY } = body.getBounds();
    // The picture is 20 pixels wide and lies unevenly around the feet, so mirroring shows in the
    // bounds.
    expect([minX, maxX, minY, maxY]).toEqual([-15, 5, -40, 0]);
  });

  it('dispose and initialize reset the body for its next owner', async () => {
    new TestFiles(art);
    const body = await bodyOf();
    const events = heard(body, FrameEvent.RES_COMPLETE, FrameEvent.ACTION_PLAY_END);
    body.updateColorTransform({ color: '#66ccff' });
    body.playAction('D_air_idle', 0, false, () => events.push(['callback']));
    body.dispose();
    expect(body.unitRender).toBeUndefined();
    // Without a render, these steps do nothing. The pending callback must not run either, or the
    // list would no longer be empty.
    for (let i = 0; i < 4; i++) body.renderAction();
    body.initialize();
    expect([body.tint, body.colorInfo, body.isResComplete, events.length]).toEqual([
      0xffffff,
      undefined,
      false,
      0,
    ]);
    body.createBody(HERO, 'C_idle', DIRCTION_LEFT, 0, true);
    await settled();
    // The handlers were added before `dispose` and still hear the body, so a new owner's events
    // reach them too.
    expect(events).toEqual([['res_complete']]);
  });
});
