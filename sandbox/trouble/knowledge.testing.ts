import { Container } from 'pixi.js';
import { GameCom } from '#platform/core/entity/GameCom';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { Player } from '#player/Player';

const AMOUNT =
  /^(id|lv|level|star|exp|num|count|times|status|state|.*(Lv|Level|Star|Exp|Num|Count|Times|Status))$/;
/**
 * Matches the paths of values that change without an action of the player, or that only describe the current selection
 * in a window.
 */
const PASSING = /^(RewardBoxCon\._rewardItemMap|WorldBossCon|CrossBossCon|Ranking)|[sS]elected|[cC]fg/;

/** Returns all amounts and states that the client stores about the player. The key is the path of the value. */
export function knowledge(): Map<string, unknown> {
  const known = new Map<string, unknown>();
  const seen = new Set<object>();
  const walk = (value: unknown, path: string, name: string) => {
    if (typeof value !== 'object' || !value) {
      const isAmount = ['number', 'string', 'boolean'].includes(typeof value) && AMOUNT.test(name);
      if (isAmount && !PASSING.test(path)) known.set(path, value);
      return;
    }
    const isForeign = value instanceof Container || value instanceof GameEntity;
    if (seen.has(value) || isForeign || (value instanceof GameCom && path !== name)) return;
    seen.add(value);
    const entries = value instanceof Map ? value : Object.entries(value);
    for (const [key, each] of entries) if (typeof key !== 'object') walk(each, `${path}.${key}`, `${key}`);
  };
  for (const com of Player.in!.coms) walk(com, com.constructor.name, com.constructor.name);
  return known;
}
