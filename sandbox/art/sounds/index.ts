import { hashOf } from '../random';
import { call, effect } from './effects';
import { music, type PieceName } from './music';
import { pluck } from './voices';
import { add, room, silence, type Wave, wavBytes } from './wave';

const pieces: readonly (readonly [words: RegExp, piece: PieceName])[] = [
  [/login|denglu|title|create/i, 'login'],
  [/boss|shouling|final|首领/i, 'boss'],
  [/fight|battle|war|zhan|round|arena|dungeon|fuben|战/i, 'fight'],
  [/city|zhucheng|home|town|party|guild|城/i, 'city'],
];

/**
 * Returns the WAV file for a path. The names of the folder and the file determine whether the sound is music, a voice
 * or an effect.
 */
export function soundArt(path: string): Buffer {
  const [, folder = '', name = ''] = /([^/]*)\/([^/]+)\.\w+$/.exec(`/${path}`) ?? [];
  const choice = hashOf(name);
  if (folder === 'music' || /bgm|music/i.test(name)) {
    const known = pieces.find(([words]) => words.test(name));
    return wavBytes(music(known?.[1] ?? (['fight', 'city'] as const)[choice % 2]), 0.1, true);
  }
  if (folder === 'voice') return wavBytes(call(choice, /boss|monster|man|nan/i.test(name)), 0.08);
  if (folder === 'plot') return wavBytes(phrase(choice), 0.06);
  const { wave, level } = effect(name, folder, choice);
  return wavBytes(wave, level);
}

/** Returns a few notes. They replace a spoken sentence. */
function phrase(choice: number): Wave {
  const mix = silence(1.6);
  for (let i = 0; i < 5; i++) {
    const tone = [0, 2, 4, 7, 9, 12][(choice >>> (i * 3)) % 6];
    add(mix, pluck(293.66 * 2 ** (tone / 12), 0.9, 0.4), i * 0.17, 0.7);
  }
  return room(mix, 0.4);
}
