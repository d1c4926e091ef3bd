import { answer } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf } from './tables';

const NO_LEVEL = 15;

/** Raises the player as far as he rises by himself. */
export function gainExp({ props }: Entity<'Player'>, amount: number): void {
  props.exp += amount;
  while (rowOf('LeaderLevelData', props.level)?.autoLvUp && canRise(props)) rise(props);
}

type Props = Entity<'Player'>['props'];

const canRise = ({ level, exp, grade }: Props): boolean =>
  !!rowOf('LeaderLevelData', level + 1) &&
  level < (rowOf('Reincarnate', grade)?.maxLevel ?? Number.POSITIVE_INFINITY) &&
  exp >= (rowOf('LeaderLevelData', level)?.exp ?? 0);

function rise(props: Props): void {
  props.exp -= rowOf('LeaderLevelData', props.level)?.exp ?? 0;
  props.level++;
}

answer('Player', {
  reqPlayerLvUp({ props, client }) {
    if (!canRise(props)) return client.onPlayerLvUp(NO_LEVEL);
    rise(props);
    client.onPlayerLvUp(0);
  },
});
