import { expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { workTime } from '#platform/core/testing';
import { agreeToAll, player, playGame, world } from '#sandbox/wholeGame.testing';
import { answerOf } from './core/area';
import { isBounded } from './core/bounds';

const LENGTH = 20_000;
const ROWS = 2000;
/** Maximum milliseconds for a request. A function with quadratic running time would need far more. */
const MOST = 100;
const texts = ['a', '侠', ' a', 'a=', '{a:', '<', '\\', '1,'].map(sign => sign.repeat(LENGTH / sign.length));

agreeToAll();
playGame({ level: 60, gold: 1e6 });

/** Returns the longest value of this type that the server accepts. */
function longest(type: string, text: string): unknown {
  if (type.includes('string')) return text;
  if (type === 'int[]') return Array.from({ length: ROWS }, (_, place) => place);
  if (type.endsWith('[]'))
    return Array.from({ length: ROWS }, (_, idx) => ({ idx, id: 101, num: 1, extra: '' }));
  return type === 'bool' ? true : 2;
}

test('handles requests with the longest texts and lists in less than 100 ms', () => {
  // Some requests are test commands. Hides the message that test commands are switched off.
  vi.spyOn(world, 'logOnce').mockReturnValue();
  expect([texts.every(isBounded), isBounded([`${texts[0]}a`])]).toEqual([true, false]);
  const slow: string[] = [];
  for (const { className, toClient, name, wire } of Dump.instance.MethodList) {
    const types = wire!.map(type => type.name);
    const answer = answerOf([className], name);
    if (toClient || className !== 'Player' || !answer || !types.some(type => /string|\[\]/.test(type)))
      continue;
    for (const text of texts) {
      const args = types.map(type => longest(type, text));
      const time = () => {
        const start = workTime();
        answer(player(), ...args);
        return workTime() - start;
      };
      // Only counts requests that are slow three times, because the machine may be busy.
      if ([1, 2, 3].every(() => time() > MOST)) slow.push(`${name} ${text.slice(0, 3)}`);
    }
  }
  expect(slow).toEqual([]);
});
