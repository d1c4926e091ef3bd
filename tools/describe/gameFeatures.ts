import { readdirSync, readFileSync } from 'node:fs';
import { Feature } from '#data/features';
import { isTest } from '../isTest';
import { areaOf } from './notes';

/** Matches the game feature of a component: a number, or the name of a constant. */
const OWN = /\b(?:funcId|furtherFuncIds) = \[?(\w+)/g;
const numberOf = (text: string) => Number(text.replaceAll('_', ''));

/**
 * Returns the IDs of the game features that the code of each area refers to. `known` contains the names of all game
 * features by ID. Numbers in `codes` are ignored, because they usually stand for red points or NPCs.
 */
export function gameFeaturesByArea(
  known: Readonly<Record<number, string>>,
  codes: ReadonlySet<number>,
): Record<string, { functions: number[] }> {
  const areas: Record<string, { functions: number[] }> = {};
  for (const name of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
    if (!/^(features|player)\b.*(?<!skins)\.ts$/.test(name) || isTest(name)) continue;
    const code = readFileSync(`src/${name}`, 'utf8').replace(/^\s*(\/\/|\/?\*).*$/gm, '');
    const constant = (text: string) => new RegExp(`const ${text} = ([\\d_]+);`).exec(code)?.[1] ?? text;
    const found = [
      ...Array.from(code.matchAll(OWN), ([, text]) => numberOf(constant(text))),
      ...Array.from(code.matchAll(/\bFeature\.(\w+)/g), ([, text]) => Feature[text as keyof typeof Feature]),
      ...Array.from(code.matchAll(/\b\d\d[\d_]{3,}\b/g), ([text]) => numberOf(text)).filter(
        id => !codes.has(id),
      ),
    ].filter(id => id in known);
    if (!found.length) continue;
    const area = areaOf(name);
    areas[area] = { functions: [...new Set([...(areas[area]?.functions ?? []), ...found])] };
  }
  return areas;
}
