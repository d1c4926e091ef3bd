import { readdirSync, readFileSync } from 'node:fs';
import { isTest } from '../isTest';
import { areaOf } from './notes';

/** Matches the names of messages that explain a feature to players. The first group is the skin of the window. */
const RULES = /^common_introduction_(\w+Skin)$|_rule(?:s|r)?$/;

/**
 * Returns the messages that explain the rules of a feature to players, by the feature's folder. `messages` contains the
 * sample's texts by name.
 */
export function rulesByArea(messages: Readonly<Record<string, string>>): Record<string, { rules: string[] }> {
  const rules = Object.entries(messages).flatMap(([name, text]) => {
    const [found, skin] = RULES.exec(name) ?? [];
    return found && !text.includes('{') ? [{ text, use: skin ? `export const ${skin} ` : `'${name}'` }] : [];
  });
  const areas: Record<string, { rules: string[] }> = {};
  for (const name of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.ts') || isTest(name)) continue;
    const code = readFileSync(`src/${name}`, 'utf8');
    const texts = rules.filter(({ use }) => code.includes(use)).map(({ text }) => text);
    if (!texts.length) continue;
    const area = areaOf(name);
    areas[area] = { rules: [...new Set([...(areas[area]?.rules ?? []), ...texts])] };
  }
  return areas;
}
