/*
 * Stores the preferences that a player's client sends, and reports them back on joining and after
 * each accepted change. Both handlers modify the player's kept record directly, and drop invalid
 * or oversized input without an answer.
 */
import { answer, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import { sendExtra, settings } from './keptSettings';

const MOST_KEYS = 100;
/** Maximum total length of the texts that are saved for a player, in characters. */
const MOST_SIGNS = 100_000;
/** Highest values of numeric settings. All other settings are 0 or 1. */
const HIGHEST: Readonly<Record<string, number>> = { performance: 3 };

/**
 * A known key can always be overwritten. A new one is accepted only while there are fewer than
 * 100.
 */
const takes = (record: object, key: string | number) =>
  key in record || Object.keys(record).length < MOST_KEYS;

function sendSetup(player: Entity<'Player'>): void {
  const { isMute, isAutoResolve, isAutoReleaseSkill: skills, performance } = settings(player);
  // With `{13: 0, 14: 1}`, `scenes(1)` gives `[14]` and `scenes(0)` gives `[13]`. Scenes without a
  // choice appear in neither list.
  const scenes = (wanted: number) =>
    Object.keys(skills).flatMap(type => (skills[type] === wanted ? Number(type) : []));
  player.client.onPlayerSetup(!!isMute, !!isAutoResolve, scenes(1), scenes(0), performance);
}

whenJoined(player => {
  sendSetup(player);
  sendExtra(player);
});

answer('Player', {
  /** `text` has this format: `{sceneType=13,value=0}`. */
  setPlayerSetup(player, key, text) {
    const kept = settings(player);
    const { value = Number.NaN, sceneType } = Object.fromEntries(
      text.split(/[{},]/).map(pair => {
        const [name, number] = pair.split('=', 2);
        return [name, Number.parseInt(number, 10)];
      }),
    ) as Record<string, number | undefined>;
    // The negated form also rejects NaN, which a missing or unreadable value becomes.
    if (!(value >= 0 && value <= (HIGHEST[key] ?? 1))) return;
    if (key === 'isMute' || key === 'isAutoResolve' || key === 'performance') kept[key] = value;
    else if (key === 'isAutoReleaseSkill' && sceneType && takes(kept[key], sceneType))
      kept[key][sceneType] = value;
    else return;
    sendSetup(player);
  },
  setExtraData(player, key, text) {
    const { extra } = settings(player);
    // Measures the record as it would be after the change, keys included, so a replaced text
    // counts once.
    const signs = Object.entries({ ...extra, [key]: text })
      .flat()
      .join('').length;
    if (!takes(extra, key) || signs > MOST_SIGNS) return;
    extra[key] = text;
    sendExtra(player);
  },
});
