/*
 * Renders a whole piece of background music from short text scores. `music` walks through the
 * sections in `order`, and `notesOf` turns their melodies and bass notes into steps and
 * half-tones. Small helpers convert these into times and frequencies, and add the sounds to one
 * shared buffer. Waves are kept in a map during a call, since the same notes return many times.
 * Low tones are removed and the echo is added only after the mix is complete.
 */
import { between, randomOf } from '../random';
import { bell, drum, flute, pluck, rush, strings } from './voices';
import { add, room, silence, type Wave, withoutLows } from './wave';

/**
 * Section of four bars with eight steps each. A digit in a melody is a degree of the scale, "." holds the previous
 * note, and "_" is a rest. "'" after a digit raises the note by an octave, and "," lowers it by an octave. `roots`
 * contains the bass note of each bar.
 */
interface Part {
  /**
   * Played by the instrument in `leadBy`. A part without a lead leaves the melody to `answer`.
   */
  lead?: string;
  /**
   * Second melody, which the other instrument plays more quietly.
   */
  answer?: string;
  /**
   * Four notes separated by single spaces, one for each bar.
   */
  roots: string;
  /**
   * One sign per step: "D" is a large drum, "d" a smaller one and "k" a short, high stroke. Other
   * signs are silent. Spaces only separate the bars.
   */
  drums: string;
}

interface Piece {
  /** Frequency of the scale's first degree in Hz. */
  key: number;
  /** Speed of the music in steps per minute. */
  pace: number;
  parts: Record<string, Part>;
  /**
   * Each letter must be a key of `parts`, and adds 32 steps to the piece. A part can occur several
   * times.
   */
  order: string;
  /** Accompaniment. Contains a note for each step of a bar, in half-tones above the bass note. Undefined is a rest. */
  figure: readonly (number | undefined)[];
  /**
   * Brightness of the plucked strings, passed to `pluck`. Higher values keep more high tones in
   * the noise that starts a note.
   */
  bright: number;
  /**
   * Also affects the drums, which are quieter if the flute leads.
   */
  leadBy: 'flute' | 'string';
  drone?: boolean;
  hall: number;
}

/**
 * Half-tones of a major scale. Index 0 is a filler, because the digits in the scores start at 1.
 */
const degrees = [0, 0, 2, 4, 5, 7, 9, 11];

/**
 * Melodies and drums need 32 steps per part. Anything longer would run into the next section,
 * which starts at a fixed time.
 */
const pieces: Record<string, Piece> = {
  login: {
    key: 146.83,
    pace: 148,
    leadBy: 'flute',
    bright: 0.35,
    hall: 0.5,
    drone: true,
    figure: [0, undefined, 7, 12, 19, 12, 7, undefined],
    order: 'ABAC',
    parts: {
      A: {
        lead: "3' . . 5' 6' . . . | 5' . 3' 2' 3' . . . | 2' . . 3' 5' . 3' 2' | 1' . . . _ . 6 1'",
        roots: '1 6, 2 5,',
        drums: 'd..._... ....d... d....... ....d.k.',
      },
      B: {
        lead: "2' . . 3' 5' . 6' . | 5' . 3' . 2' . 1' . | 6 . 1' 2' 3' . 2' 1' | 5 . . . . . _ _",
        answer: "_ _ _ _ _ _ _ _ | _ _ _ _ _ _ _ _ | _ _ _ _ _ _ _ _ | _ _ 5' 6' 1'' . 6' 5'",
        roots: '2 1 6, 5,',
        drums: 'd....... ....d... d....... ....d.kk',
      },
      C: {
        lead: "6' . . 5' 3' . 5' . | 2' . . 3' 1' . . . | 6 . 1' . 2' 3' 5' 2' | 1' . . . . . _ _",
        answer: "_ _ _ _ _ _ _ _ | _ _ _ _ _ _ 5' 6' | 3'' . . . _ _ _ _ | _ _ 3' 5' 6' . 5' 3'",
        roots: '6, 2 5, 1',
        drums: 'd....... ....d... d...d... d.......',
      },
    },
  },
  city: {
    key: 196,
    pace: 192,
    leadBy: 'string',
    bright: 0.6,
    hall: 0.34,
    figure: [0, undefined, 12, 7, undefined, 19, 12, 7],
    order: 'ABCDABCD',
    parts: {
      A: {
        lead: "5' 3' 5' 6' 1'' . 6' 5' | 3' . 5' 3' 2' . . . | 1' 2' 3' 5' 6' . 5' 3' | 2' . . . _ _ 5' 6'",
        roots: '1 6, 1 5,',
        drums: 'd.k.d.kk d.k.d.k. d.k.d.kk d.k.d...',
      },
      B: {
        lead: "1'' . 6' 1'' 2'' . 1'' 6' | 5' . 6' 5' 3' . . . | 2' 3' 5' 3' 2' . 1' 6 | 1' . . . _ _ _ _",
        roots: '6, 1 5, 1',
        drums: 'd.k.d.kk d.k.d.k. d.k.d.kk d.k.d.kk',
      },
      C: {
        answer: "3' . . 2' 1' . 6 . | 5 . 6 1' 6 . 5 . | 3' . 5' 6' 5' . 3' . | 2' . . . . . _ _",
        lead: "_ _ _ _ _ _ 5' 6' | _ _ _ _ _ _ 3' 5' | _ _ _ _ _ _ 1'' 6' | _ _ 5' 6' 1'' 6' 5' 3'",
        roots: '6, 1 3 5,',
        drums: 'd...k... d...k... d...k... d...k.kk',
      },
      D: {
        answer: "6 . 1' 2' 3' . 2' 1' | 6 . 5 . 3 . 5 . | 6 1' 2' 3' 5' . 3' 2' | 1' . . . . . _ _",
        lead: "_ _ _ _ _ _ 6' 5' | _ _ _ _ _ _ 2' 3' | _ _ _ _ _ _ _ _ | _ _ 3' 5' 6' 5' 3' 2'",
        roots: '6, 3 5, 1',
        drums: 'd...k... d...k... d...k.k. d.k.d.kk',
      },
    },
  },
  fight: {
    key: 174.61,
    pace: 264,
    leadBy: 'string',
    bright: 0.8,
    hall: 0.24,
    drone: true,
    figure: [0, 0, 12, 0, 7, 0, 12, 7],
    order: 'AABCAADB',
    parts: {
      A: {
        lead: "6' 6' _ 6' 1'' 6' 5' 3' | 6' . 5' 6' 3' . 2' 3' | 6' 6' _ 1'' 2'' 1'' 6' 5' | 6' . . . _ 3' 5' 6'",
        roots: '6, 6, 2 6,',
        drums: 'D.kkd.k. D.kkd.kk D.kkd.k. D.kkdkdk',
      },
      B: {
        lead: "3'' . 2'' 1'' 6' . 5' . | 3' 5' 6' 1'' 6' . . . | 2'' . 1'' 6' 5' . 3' . | 2' 3' 5' 3' 6' . . .",
        answer: "6 . . . 3' . . . | 1' . . . 6 . . . | 2' . . . 5 . . . | 3' . . . 6 . . .",
        roots: '1 6, 5, 6,',
        drums: 'D.kkd.kk D.kkd.kk D.kkd.kk D.kdDkdk',
      },
      C: {
        answer: "6' . . . 5' . 3' . | 2' . 3' . 5' . . . | 6' . 1'' . 2'' . 1'' 6' | 3' . . . . . _ _",
        lead: "6 3 6 3 6 3 6 3 | 5 2 5 2 5 2 5 2 | 6 3 6 3 6 3 6 3 | 3 5 6 1' 2' 3' 5' 6'",
        roots: '6, 5, 6, 3,',
        drums: 'D...d... D...d... D...d.k. D.d.D.dk',
      },
      D: {
        lead: "1'' 6' 5' 6' 3' . 5' 6' | 2' . 3' 5' 6' . 1'' . | 2'' 1'' 6' 5' 3' 5' 6' 1'' | 6' . . . 6' . . .",
        roots: '1 2 5, 6,',
        drums: 'D.kkd.kk D.kkd.kk D.kkd.kk D.D.DkDk',
      },
    },
  },
  boss: {
    key: 138.59,
    pace: 276,
    leadBy: 'string',
    bright: 0.55,
    hall: 0.42,
    drone: true,
    figure: [0, undefined, 0, 7, 0, undefined, 12, 0],
    order: 'ABACDBAC',
    parts: {
      A: {
        lead: "6 _ 6 _ 1' . 6 . | 7 . 6 . 3 . . . | 6 _ 6 _ 1' . 2' . | 3' . 2' 1' 7 . . .",
        roots: '6, 6, 6, 3,',
        drums: 'D..dD..d D..dD.dd D..dD..d D.dDD.dd',
      },
      B: {
        answer: "6' . . . 3' . . . | 5' . 4' . 3' . . . | 2' . . . 3' . 1' . | 7 . . . . . _ _",
        lead: "6, 6 6, 6 6, 6 6, 6 | 5, 5 5, 5 5, 5 5, 5 | 2 2' 2 2' 2 2' 2 2' | 3 3' 3 3' 3 3' 4 4'",
        roots: '6, 5, 2 3,',
        drums: 'D.d.D.d. D.d.D.dd D.d.D.d. DdDdDddd',
      },
      C: {
        lead: "3' . 4' 3' 1' . 7 . | 6 . 1' . 3' . . . | 4' . 3' 1' 7 . 1' . | 6 . . . 6 . . .",
        roots: '6, 4, 3, 6,',
        drums: 'D..dD..d D..dD..d D..dDddd D.D.D...',
      },
      D: {
        answer: "3'' . . . 1'' . . . | 7' . . . 6' . . . | 4' . . 3' 1' . . . | 7 . 1' . 3' . . .",
        roots: '6, 3, 4, 3,',
        drums: 'D....... D....... D...D... D.D.DdDd',
      },
    },
  },
};

/**
 * Must match the keys of `pieces`. That record accepts any string as its key, so the compiler
 * doesn't report a name without a piece.
 */
export type PieceName = 'login' | 'city' | 'fight' | 'boss';

/**
 * Returns the notes of a melody. `step` is the start of a note, `tone` its distance from the scale's first degree in
 * half-tones, and `length` its duration in steps.
 */
function notesOf(text: string): [step: number, tone: number, length: number][] {
  const notes: [number, number, number][] = [];
  // A bar line and the spaces around it form one separator, so it takes up no step.
  const tokens = text.split(/[\s|]+/);
  tokens.forEach((token, step) => {
    const last = notes[notes.length - 1];
    // Without this check, a "." before the first note would fail, as there is nothing to hold.
    if (token === '.' && last) last[2]++;
    // "." and "_" give NaN here and add no note, but they still count as steps. With octave marks,
    // "1''" becomes 0 + 24 half-tones, and "6," becomes 9 - 12 = -3.
    const degree = Number(token[0]);
    if (degree)
      notes.push([step, degrees[degree] + 12 * (token.split("'").length - token.split(',').length), 1]);
  });
  return notes;
}

export function music(name: PieceName): Wave {
  const piece = pieces[name];
  // Length of a step in seconds. At a pace of 148 it is about 0.405, so the 128 steps of `login`
  // last about 52 seconds.
  const step = 60 / piece.pace;
  const bars = [...piece.order].length * 4;
  const mix = silence(bars * 8 * step);
  // All plucked notes draw from this one source. Adding a note therefore also changes the small
  // variations of the notes after it.
  const random = randomOf(name);
  const made = new Map<string, Wave>();
  // Calls `make` only if nothing is stored under the key yet.
  const once = (key: string, make: () => Wave) => made.get(key) ?? made.set(key, make()).get(key)!;
  // Twelve half-tones double the frequency. Tone 0 is the key itself.
  const pitch = (tone: number) => piece.key * 2 ** (tone / 12);

  const string = (at: number, tone: number, gain: number, ring = 1.9) => {
    // The key includes `ring`, because the same tone is used with different lengths for melody,
    // repeats and bass.
    const sound = once(`s${tone} ${ring}`, () => pluck(pitch(tone), ring, piece.bright));
    // Changes the time and the volume of each note slightly, so that the music sounds as if a person played it.
    add(mix, sound, at + random() * 0.014, gain * between(random, 0.82, 1.1), true);
  };
  const wind = (at: number, tone: number, length: number, gain: number) => {
    // A flute note lasts as long as it is held, so each length needs its own wave. It is made
    // slightly shorter than its steps, because `flute` adds 0.12 seconds for fading out.
    const sound = once(`f${tone} ${length}`, () => flute(pitch(tone), length * step * 0.97));
    add(mix, sound, at, gain, true);
  };

  [...piece.order].forEach((letter, index) => {
    const part = piece.parts[letter];
    const start = index * 32 * step;
    for (const [at, tone, length] of notesOf(part.lead ?? '')) {
      if (piece.leadBy === 'flute') wind(start + at * step, tone, length, 0.3);
      else {
        // Notes of one or two steps are played only once. A note of three steps gets five repeats,
        // half a step apart, whose gain falls from 0.16 to about 0.07. Longer notes get at most
        // seven.
        string(start + at * step, tone, 0.42);
        // During a long note, the string is played several more times, and becomes quieter.
        for (let i = 1; i < Math.min(length * 2, 8) && length > 2; i++)
          string(start + (at + i * 0.5) * step, tone, 0.2 * 0.8 ** i, 0.7);
      }
    }
    for (const [at, tone, length] of notesOf(part.answer ?? '')) {
      if (piece.leadBy === 'flute') string(start + at * step, tone, 0.3);
      else wind(start + at * step, tone, length, 0.24);
    }
    // Seven holds are inserted between the bass notes, so that they fall on steps 0, 8, 16 and 24,
    // the starts of the bars.
    notesOf(part.roots.split(' ').join(' . . . . . . . ')).forEach(([at, tone]) => {
      // Keeps the bass low. A root of "5" is 7 half-tones up and moves to -5, the same note as
      // "5,". Roots up to the third degree stay where they are.
      const low = tone - (tone > 4 ? 12 : 0);
      piece.figure.forEach((rise, i) => {
        // A rise of 0 is the bass note itself, so the test must be for undefined. The first note
        // of the bar is louder to mark the beat.
        if (rise !== undefined) string(start + (at + i) * step, low + rise, i ? 0.2 : 0.34, 1.6);
      });
      // The chord lasts a full bar, and `strings` adds 0.4 seconds, so that it fades out while the
      // next one begins.
      if (piece.drone) {
        const sound = once(`d${low}`, () => strings(pitch(low - 12), 8 * step));
        add(mix, sound, start + at * step, 0.13, true);
        add(
          mix,
          once(`d${low + 7}`, () => strings(pitch(low + 7), 8 * step)),
          start + at * step,
          0.07,
          true,
        );
      }
    });
    [...part.drums.replaceAll(' ', '')].forEach((sign, at) => {
      const hit = { D: 0.62, d: 0.34, k: 0.14 }[sign];
      // A "." has no entry in the table above and is skipped.
      if (!hit) return;
      const sound = once(sign, () =>
        sign === 'D' ? drum(52, 0.8, 0.5) : sign === 'd' ? drum(78, 0.5, 0.25) : drum(420, 0.09, 0.5),
      );
      add(mix, sound, start + at * step, hit * (piece.leadBy === 'flute' ? 0.55 : 1), true);
    });
    // Marks the start of every fourth section. Pieces with eight sections get this twice, `login`
    // only once.
    if (index % 4 === 0) {
      add(
        mix,
        once('bell', () => bell(pitch(12), 4)),
        start,
        0.05,
        true,
      );
      // The pieces for fights add a gong to the bell. The calmer ones get five seconds of soft
      // wind.
      if (name === 'boss' || name === 'fight')
        add(
          mix,
          once('gong', () => bell(82, 4.5, [1, 1.48, 2.1, 2.83, 3.6])),
          start,
          0.16,
          true,
        );
      else
        add(
          mix,
          once('air', () => rush(300, 900, 5, 0.1)),
          start,
          0.05,
          true,
        );
    }
  });
  // Removes low tones. Phones can't play them, and they would reduce the volume of the melody.
  return room(withoutLows(mix, 110), piece.hall, true);
}
