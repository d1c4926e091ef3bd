/*
 * Renders sounds with `soundArt` and checks the samples in the WAV data. `measure` converts both
 * sample formats to 16-bit values and derives duration, average level and peak, which the tests
 * compare with limits.
 */
import { expect, test } from 'vitest';
import { soundArt } from './index';

/** Converts an 8-bit μ-law sample of music to 16 bits. */
function fromMuLaw(byte: number): number {
  // μ-law data is stored with inverted bits. Byte 255 gives 132 - 132 = 0, and byte 0 gives -(252
  // * 128 - 132) = -32124.
  const bits = ~byte;
  const size = ((((bits & 15) << 3) + 132) << ((bits >> 4) & 7)) - 132;
  return bits & 0x80 ? -size : size;
}

function measure(bytes: Buffer) {
  // Offset 34 of the header holds the bits per sample. The 16-bit data is copied below, because an
  // Int16Array can't start at an odd offset.
  const isMusic = bytes.readUInt16LE(34) === 8;
  const waves = isMusic
    ? Int16Array.from(bytes.subarray(44), fromMuLaw)
    : new Int16Array(bytes.buffer.slice(bytes.byteOffset + 44, bytes.byteOffset + bytes.length));
  const level = Math.sqrt(waves.reduce((sum, value) => sum + value * value, 0) / waves.length) / 32768;
  // Spreading more than a million samples into `Math.max` could exceed the limit for arguments.
  const peak = waves.reduce((most, value) => Math.max(most, Math.abs(value)), 0) / 32768;
  return { waves, seconds: waves.length / 22050, level, peak };
}

const effects =
  'ui/common_button_on ui/common_button_off ui/common_back ui/page_change ui/common_change_filter ui/common_popup_window ui/common_close_popup_window ui/common_popup_small ui/common_hero_upgrade ui/common_hero_getexp ui/common_craft_success ui/battle_win ui/battle_lose ui/skill_upgrade ui/battle_fury_full ui/boss_refresh battle/jishaboss ui/drop_item ui/open_box ui/ten_recruit ui/one_recruit ui/shop_refresh_success system/anything battle/sword battle/fire_hit battle/roar battle/step voice/avatar_1 plot/story_12'.split(
    ' ',
  );

test.each(effects)('gives the effect %s a suitable volume, without clicks or distortion', name => {
  const { waves, seconds, level, peak } = measure(soundArt(`assets/res/sound/${name}.mp3`));
  expect(seconds).toBeLessThan(4);
  expect(level).toBeGreaterThan(0.03);
  expect(level).toBeLessThan(0.13);
  expect(peak).toBeLessThan(0.97);
  // A sound that starts or ends far from zero would click.
  expect(Math.abs(waves[0])).toBeLessThan(200);
  expect(Math.abs(waves[waves.length - 1])).toBeLessThan(20);
});

test.each(['login', 'city', 'fight', 'boss'])('repeats the music "%s" without a click', name => {
  const { waves, seconds, level, peak } = measure(soundArt(`assets/res/sound/music/${name}.mp3`));
  expect(seconds).toBeGreaterThan(40);
  expect(level).toBeGreaterThan(0.07);
  expect(peak).toBeLessThan(0.97);
  let steps = 0;
  for (let i = 1; i < waves.length; i++) steps += Math.abs(waves[i] - waves[i - 1]);
  // In a loop, the first sample follows the last one.
  const seam = Math.abs(waves[0] - waves[waves.length - 1]);
  expect(seam).toBeLessThan((steps / waves.length) * 4);
});
