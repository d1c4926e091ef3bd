/*
 * Finds the table entry for a sound's name, synthesises its layers with the basic voices and mixes
 * them into one wave. `effect` picks the entry and calls its `layers`, then adds each resulting
 * sound to a silent buffer at its own time and gain. Entries with a `hall` pass through `room` at
 * the end. `call` doesn't use the table, and derives a voice directly from a number. The tables
 * stay constant, and no wave is built until one of these two functions runs.
 */
import { speaksOf } from '../random';
import { bell, cry, drum, flute, pluck, rush } from './voices';
import { add, room, silence, type Wave } from './wave';

/** Sounds that are played together. `at` is the start of a sound in seconds, `gain` its volume. */
type Layers = readonly (readonly [sound: Wave, at?: number, gain?: number])[];

/**
 * The entries are searched from the top, so if several match a name, the first one wins. Moving an
 * entry can therefore change the sound of a name that fits two of them.
 */
interface Effect {
  /**
   * Words are separated by single spaces. An underscore doesn't separate them, so `battle_win` is
   * one word that matches a full file name.
   */
  words: string;
  /**
   * Length of the mix before its tail is added. In `battle_win`, the bell starts at 1.05 and lasts
   * 2.4 seconds. It ends at 3.45, after the 3.2 seconds given here, but within the 3.7 seconds of
   * the buffer.
   */
  seconds: number;
  /** Volume. It is low for frequent sounds, such as those of buttons. */
  level: number;
  /**
   * Strength of the echo that is given to `room`. Without it, `effect` skips `room` and adds a
   * tail of only 0.05 seconds instead of 0.5.
   */
  hall?: number;
  /**
   * This is a function so that loading the module doesn't synthesise every sound. `effect` calls
   * it detached from its entry, so it can't use `this`.
   */
  layers(): Layers;
}

/**
 * Pitches in Hz of a scale with five notes per octave, from C5 to G6. `run` reads them by index,
 * so `from + count` must not exceed 9. Otherwise, the pitch would be undefined.
 */
const scale = [523.25, 587.33, 659.25, 783.99, 880, 1046.5, 1174.66, 1318.5, 1567.98];
/**
 * Plays neighbouring notes of the scale, each `gap` seconds after the previous one. `run(3, 5,
 * 0.08, 0.5)` starts at 783.99 Hz and reaches 1318.5 Hz after 0.32 seconds. `ring` is the length
 * of each note, so the notes overlap if it is longer than the gap.
 */
const run = (from: number, count: number, gap: number, gain: number, ring = 0.9): Layers =>
  Array.from({ length: count }, (_, i) => [pluck(scale[from + i], ring, 0.7), i * gap, gain] as const);
/**
 * These overtones are nearly whole multiples of the pitch, so the bell sounds clearer than with
 * the default ones.
 */
const bright = (pitch: number, seconds: number) => bell(pitch, seconds, [1, 2, 3.01, 4.2]);

const effects: readonly Effect[] = [
  {
    words: 'common_button_off disable',
    seconds: 0.16,
    level: 0.05,
    layers: () => [[drum(190, 0.12, 0.5)], [pluck(196, 0.14, 0.2), 0, 0.5]],
  },
  {
    words: 'common_button_on button press click',
    seconds: 0.2,
    level: 0.06,
    // The drum gives the tap of the button, and the string follows after 4 ms, so that both are
    // heard as one click.
    layers: () => [
      [drum(620, 0.05, 0.7), 0, 0.6],
      [pluck(783.99, 0.2, 0.5), 0.004, 0.7],
    ],
  },
  {
    words: 'common_back back',
    seconds: 0.24,
    level: 0.06,
    // The second note is lower than the first, which suggests a step back.
    layers: () => [[pluck(659.25, 0.2, 0.4)], [pluck(493.88, 0.2, 0.4), 0.05, 0.8]],
  },
  {
    words: 'page_change common_change_filter tab filter',
    seconds: 0.26,
    level: 0.055,
    layers: () => [
      [rush(1600, 3600, 0.16, 0.1), 0, 0.5],
      [pluck(880, 0.2, 0.5), 0.05, 0.6],
    ],
  },
  {
    words: 'common_close_popup_window close',
    seconds: 0.36,
    level: 0.06,
    // The noise falls from 2400 to 700 Hz. In the effects for opening a window it rises instead.
    layers: () => [
      [rush(2400, 700, 0.26, 0.15), 0, 0.8],
      [pluck(392, 0.3, 0.4), 0.03, 0.5],
    ],
  },
  {
    words: 'common_popup_small',
    seconds: 0.34,
    level: 0.06,
    layers: () => [
      [rush(900, 2600, 0.2, 0.1), 0, 0.6],
      [pluck(587.33, 0.3, 0.5), 0.05, 0.6],
    ],
  },
  {
    words: 'common_popup_window popup open window',
    seconds: 0.6,
    level: 0.065,
    hall: 0.3,
    // The last of the three notes starts at 0.1 and rings for 0.5 seconds, so it ends exactly at
    // `seconds`.
    layers: () => [[rush(600, 2800, 0.3, 0.15), 0, 0.7], ...run(0, 3, 0.05, 0.55, 0.5)],
  },
  {
    words: 'common_hero_getexp getexp exp',
    seconds: 0.6,
    level: 0.07,
    hall: 0.3,
    layers: () => run(2, 4, 0.055, 0.5, 0.5),
  },
  {
    words: 'common_hero_upgrade upgrade levelup level shengji',
    seconds: 1.7,
    level: 0.09,
    hall: 0.5,
    // The last note of the run starts at 0.42 seconds. The bell and the drum enter together at
    // 0.5, about where the next note would be.
    layers: () => [
      ...run(0, 7, 0.07, 0.6),
      [bright(1046.5, 1.2), 0.5, 0.5],
      [rush(400, 4200, 0.8, 0.2), 0, 0.6],
      [drum(70, 0.6), 0.5, 0.6],
    ],
  },
  {
    words: 'skill_upgrade unlock',
    seconds: 1.3,
    level: 0.085,
    hall: 0.45,
    layers: () => [...run(3, 5, 0.08, 0.5), [bright(1318.5, 1), 0.4, 0.4]],
  },
  {
    words: 'common_craft_success craft forge strengthen',
    seconds: 1.2,
    level: 0.09,
    hall: 0.4,
    // Two hammer strokes with slightly different pitches come first. `run` always starts at 0, so
    // its notes are moved by 0.45 seconds to follow the strokes.
    layers: () => [
      [bell(740, 0.6), 0, 0.8],
      [drum(160, 0.12, 1), 0, 0.8],
      [bell(830, 0.6), 0.22, 0.8],
      [drum(170, 0.12, 1), 0.22, 0.8],
      ...run(4, 3, 0.06, 0.4).map(([wave, at = 0, gain]) => [wave, at + 0.45, gain] as const),
    ],
  },
  {
    words: 'battle_win win victory shengli',
    seconds: 3.2,
    level: 0.1,
    hall: 0.5,
    // The run leads to the flute at 0.55 seconds. The final chord of flute, bell and drum begins
    // at 1.05, when the first flute note starts to fade out.
    layers: () => [
      [drum(60, 0.8, 0.5), 0, 0.9],
      [drum(60, 0.8, 0.5), 0.18, 0.7],
      ...run(0, 5, 0.11, 0.6, 1.4),
      [flute(1046.5, 0.5), 0.55, 0.4],
      [flute(1318.5, 1.3), 1.05, 0.45],
      [bell(262, 2.4), 1.05, 0.5],
      [drum(52, 1, 0.5), 1.05, 1],
    ],
  },
  {
    words: 'battle_lose lose defeat shibai',
    seconds: 2.8,
    level: 0.09,
    hall: 0.6,
    layers: () => [
      [flute(440, 0.6), 0, 0.5],
      [flute(392, 0.6), 0.6, 0.5],
      [flute(329.63, 1.2), 1.2, 0.5],
      [drum(48, 1.2), 1.2, 0.8],
      [pluck(110, 1.5, 0.3), 1.2, 0.7],
    ],
  },
  {
    words: 'battle_fury_full fury',
    seconds: 1,
    level: 0.09,
    hall: 0.4,
    layers: () => [
      [rush(300, 3800, 0.7, 0.5), 0, 0.9],
      [bright(880, 0.7), 0.42, 0.6],
      [drum(58, 0.6), 0.42, 0.7],
    ],
  },
  {
    words: 'boss_refresh warning',
    seconds: 2.2,
    level: 0.1,
    hall: 0.5,
    // The uneven overtones make the bell sound like a gong. The music for fights and bosses uses
    // the same ones.
    layers: () => [
      [bell(82, 2, [1, 1.48, 2.1, 2.83, 3.6]), 0, 1],
      [drum(46, 1), 0, 1],
      [drum(46, 1), 0.5, 0.8],
      [cry(62, 1.1, [420, 900], 0.9), 0.3, 0.5],
    ],
  },
  {
    words: 'jishaboss kill',
    seconds: 1.9,
    level: 0.11,
    hall: 0.5,
    layers: () => [
      [drum(44, 1.2, 1), 0, 1.2],
      [rush(2600, 180, 0.9, 0.1), 0, 1],
      [cry(70, 1.2, [380, 840], 1), 0.08, 0.6],
      [bell(196, 1.5), 0.1, 0.4],
    ],
  },
  {
    words: 'drop_item drop get',
    seconds: 0.5,
    level: 0.07,
    hall: 0.2,
    // The second pitch lies above the end of `scale`, so these notes can't come from `run`.
    layers: () => [
      [bright(1567.98, 0.3), 0, 0.5],
      [bright(2093, 0.4), 0.07, 0.5],
    ],
  },
  {
    words: 'coin gold money sell buy',
    seconds: 0.6,
    level: 0.075,
    hall: 0.15,
    layers: () => [
      [bell(2350, 0.25, [1, 1.52, 2.3]), 0, 0.8],
      [bell(2790, 0.3, [1, 1.52, 2.3]), 0.06, 0.8],
      [bell(2500, 0.35, [1, 1.52, 2.3]), 0.15, 0.6],
    ],
  },
  {
    words: 'open_box box gift reward',
    seconds: 1.3,
    level: 0.085,
    hall: 0.45,
    layers: () => [
      [drum(150, 0.16, 1), 0, 0.8],
      [rush(500, 4500, 0.6, 0.25), 0.08, 0.6],
      ...run(3, 6, 0.055, 0.45).map(([wave, at = 0, gain]) => [wave, at + 0.16, gain] as const),
    ],
  },
  {
    words: 'ten_recruit',
    seconds: 2.2,
    level: 0.09,
    hall: 0.5,
    // The run uses all nine notes of the scale. The bell repeats the highest one, which makes ten
    // tones.
    layers: () => [
      ...run(0, 9, 0.09, 0.5),
      [bright(1567.98, 1.2), 0.9, 0.5],
      [rush(300, 5000, 1.1, 0.2), 0, 0.7],
    ],
  },
  {
    words: 'one_recruit recruit',
    seconds: 1.3,
    level: 0.085,
    hall: 0.5,
    layers: () => [...run(2, 5, 0.08, 0.5), [bright(1318.5, 0.9), 0.4, 0.4]],
  },
  {
    words: 'shop_refresh_success refresh',
    seconds: 0.6,
    level: 0.07,
    hall: 0.3,
    layers: () => [[rush(900, 3400, 0.32, 0.2), 0, 0.7], ...run(4, 3, 0.06, 0.4, 0.4)],
  },
  {
    words: 'step foot run jiao',
    seconds: 0.16,
    level: 0.05,
    layers: () => [[drum(96, 0.1, 0.9)], [rush(1400, 500, 0.1, 0), 0.01, 0.5]],
  },
  {
    words: 'fire huo flame burn 火',
    seconds: 1,
    level: 0.1,
    hall: 0.25,
    // The last argument of `rush` only changes the seed of its noise.
    layers: () => [
      [rush(500, 1900, 0.8, 0), 0, 1.3],
      [drum(64, 0.5, 0.9), 0.05, 0.9],
      [rush(2600, 700, 0.5, 0, 'spark'), 0.14, 0.6],
    ],
  },
  {
    words: 'ice bing frost snow 冰',
    seconds: 0.9,
    level: 0.09,
    hall: 0.45,
    layers: () => [
      [bell(2100, 0.6, [1, 1.37, 1.83, 2.4]), 0, 0.6],
      [bell(2630, 0.6, [1, 1.41, 1.9]), 0.07, 0.5],
      [rush(5200, 2600, 0.5, 0.5), 0, 0.7],
    ],
  },
  {
    words: 'thunder lei lightning dian 雷 电',
    seconds: 1.3,
    level: 0.11,
    hall: 0.4,
    // A short crack falls quickly from a high pitch. A longer, lower rumble starts 0.06 seconds
    // later and continues after it.
    layers: () => [
      [rush(5000, 400, 0.22, 0), 0, 1.5],
      [rush(900, 120, 1.1, 0), 0.06, 1.2],
      [drum(42, 0.9, 1), 0.03, 1],
    ],
  },
  {
    words: 'wind feng 风',
    seconds: 0.9,
    level: 0.085,
    hall: 0.3,
    layers: () => [
      [rush(500, 2400, 0.8, 0.6), 0, 1],
      [rush(900, 3400, 0.6, 0.5, 'high'), 0.12, 0.6],
    ],
  },
  {
    words: 'heal zhiliao buff light',
    seconds: 1.1,
    level: 0.08,
    hall: 0.5,
    layers: () => [...run(4, 4, 0.09, 0.4), [flute(1046.5, 0.6, 0.02), 0.1, 0.3]],
  },
  {
    words: 'water shui wave 水',
    seconds: 0.9,
    level: 0.09,
    hall: 0.35,
    layers: () => [
      [rush(700, 2100, 0.7, 0.1), 0, 1.1],
      [rush(300, 900, 0.6, 0.5, 'deep'), 0.08, 0.7],
    ],
  },
  {
    words: 'arrow bow jian_shoot shoot',
    seconds: 0.4,
    level: 0.085,
    layers: () => [
      [pluck(146.83, 0.2, 0.9), 0, 0.9],
      [rush(3400, 1500, 0.28, 0.5), 0.02, 0.8],
    ],
  },
  {
    words: 'heavy axe hammer big',
    seconds: 0.7,
    level: 0.11,
    hall: 0.15,
    // The weapon swings for 0.3 seconds. Drum and metal strike at 0.2, while the swing is still
    // fading.
    layers: () => [
      [rush(260, 1300, 0.3, 0.2), 0, 1],
      [drum(50, 0.5, 1), 0.2, 1.3],
      [bell(310, 0.3, [1, 1.7, 2.6]), 0.2, 0.3],
    ],
  },
  {
    words: 'hit hurt behit impact punch',
    seconds: 0.32,
    level: 0.1,
    layers: () => [[drum(86, 0.24, 1.1)], [rush(2300, 500, 0.12, 0), 0, 1]],
  },
  // Thuds are short, because they are frequent, and the game plays only three sounds of a fight at the same time.
  {
    words: 'thud',
    seconds: 0.16,
    level: 0.07,
    layers: () => [[drum(64, 0.16, 1)], [rush(700, 240, 0.12, 0), 0, 0.6]],
  },
  {
    words: 'cast',
    seconds: 0.2,
    level: 0.07,
    layers: () => [[rush(600, 2800, 0.18, 0.4)], [bell(1320, 0.14, [1, 1.5]), 0.05, 0.25]],
  },
  {
    words: 'smash',
    seconds: 0.36,
    level: 0.13,
    layers: () => [[drum(54, 0.34, 1.3)], [rush(3200, 400, 0.18, 0), 0, 1.1]],
  },
  {
    words: 'block parry shield defend',
    seconds: 0.5,
    level: 0.095,
    hall: 0.15,
    layers: () => [[bell(920, 0.4, [1, 1.47, 2.09, 2.56, 3.9])], [drum(130, 0.12, 1), 0, 0.7]],
  },
  {
    words: 'sword slash jian swing dao attack cut 剑 刀',
    seconds: 0.42,
    level: 0.09,
    layers: () => [
      [rush(900, 4200, 0.24, 0.45), 0, 1.1],
      [bell(2400, 0.24, [1, 1.34, 1.77]), 0.1, 0.16],
    ],
  },
  {
    words: 'roar monster howl dragon beast boss',
    seconds: 1.2,
    level: 0.1,
    hall: 0.35,
    layers: () => [[cry(74, 1, [430, 980], 0.8)], [cry(52, 1.1, [300, 700], 1), 0.04, 0.8]],
  },
  {
    words: 'die dead death siwang',
    seconds: 0.8,
    level: 0.09,
    hall: 0.25,
    // The drum is the fall of the body. It starts before the cry has ended.
    layers: () => [[cry(118, 0.6, [520, 1050], 0.5)], [drum(70, 0.3, 0.6), 0.42, 0.7]],
  },
];

/** Effects for names that contain no known word. The key is the folder. */
const others: Record<string, readonly Effect[]> = {
  battle: ['sword', 'hit', 'heavy', 'block'].map(
    word => effects.find(({ words }) => words.split(' ').includes(word))!,
  ),
  ui: ['click', 'tab', 'getexp'].map(word => effects.find(({ words }) => words.split(' ').includes(word))!),
};

/**
 * A word equal to `name` takes priority over the looser test of `speaksOf`. If neither finds an
 * entry, `choice` selects one from the folder's list, and unknown folders use the list of `ui`.
 * For `battle`, a choice of 6 gives 6 % 4 = 2, the heavy blow. `choice` must be a whole number
 * that isn't negative, because a negative index can miss the list.
 */
export function effect(name: string, folder: string, choice: number): { wave: Wave; level: number } {
  const exact = effects.find(({ words }) => words.split(' ').includes(name));
  const spoken = exact ?? effects.find(({ words }) => speaksOf(name, words.split(' ')));
  const list = others[folder] ?? others.ui;
  const { seconds, level, hall, layers } = spoken ?? list[choice % list.length];
  const mix = silence(seconds + (hall ? 0.5 : 0.05));
  for (const [sound, at = 0, gain = 1] of layers()) add(mix, sound, at, gain);
  return { wave: hall ? room(mix, hall) : mix, level };
}

/** Returns a short cry. `choice` is a number for the speaker. Each speaker's voice has its own pitch. */
export function call(choice: number, low: boolean): Wave {
  // Low voices lie between 96 and 132 Hz, the others between 190 and 286 Hz. A choice of 10 gives
  // 96 Hz or 238 Hz.
  const pitch = low ? 96 + (choice % 5) * 9 : 190 + (choice % 7) * 16;
  const hollow = [
    [760, 1250],
    [520, 1080],
    [430, 1900],
  ] as const;
  // The remainders for 7 pitches, 4 lengths and 3 resonances have no common factor, so high voices
  // repeat only after 84 choices, and low ones, with 5 pitches, after 60.
  return cry(pitch, 0.3 + (choice % 4) * 0.05, hollow[choice % 3], low ? 0.3 : 0.05);
}
