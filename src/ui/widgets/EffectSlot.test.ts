/*
 * Plays a short action twice through one slot and steps its frames by hand: the picture is visible
 * after the first step and hidden after the second.
 */
import { expect, test } from 'vitest';
import { action, settled, TestFiles } from '#platform/engine/animation/testArt';
import { Stage } from '#platform/engine/Stage';
import { EffectSlot } from './EffectSlot';

test('`playOnce` hides the effect when the action has ended, and can play it again', async () => {
  new TestFiles({ 'effect/fire': { mc: { burn: action(2) } } });
  const slot = new EffectSlot();
  const stage = new Stage();
  // The slot is reused on purpose, so the second pass starts from an unloaded player.
  for (let time = 0; time < 2; time++) {
    slot.playOnce(stage, 'effect/fire', 'burn');
    await settled();
    const [effect] = stage.children as any[];
    const isShown = () => effect.children[0].visible;
    effect.manualEnterFrame();
    expect(isShown()).toBe(true);
    effect.manualEnterFrame();
    expect(isShown()).toBe(false);
  }
});
