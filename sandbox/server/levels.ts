import { now } from './clock';
import { answer, greet } from './core/area';
import type { Entity } from './core/Entity';
import { codeOf, rowOf } from './tables';

/** Milliseconds between two automatic levels, because each opens a new function. */
const PAUSE = 8000;

type Player = Entity<'Player'>;
type Props = Player['props'];

/** Adds experience. The level is raised later, so that the client shows the experience first. */
export function gainExp(player: Player, amount: number): void {
  player.props.exp += amount;
}

const risenAt = new WeakMap<Player, number>();

/** Raises the first levels automatically, as far as the experience allows. */
function riseAlone(player: Player): void {
  const { props } = player;
  const isDue = () => rowOf('LeaderLevelData', props.level)?.autoLvUp && canRise(props);
  if (now(player) < (risenAt.get(player) ?? 0) + PAUSE || !isDue()) return;
  while (isDue()) rise(props);
  risenAt.set(player, now(player));
}
greet(player => player.addLoopTimer(1, () => riseAlone(player)));

/** Whether the player has reached the last level and the last rebirth. */
export const isFullyGrown = ({ props: { level, grade } }: Player): boolean =>
  !rowOf('Reincarnate', grade + 1) &&
  (!rowOf('LeaderLevelData', level + 1) || level >= (rowOf('Reincarnate', grade)?.maxLevel ?? level + 1));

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
    if (!canRise(props)) return client.onPlayerLvUp(codeOf('hero_exp'));
    rise(props);
    client.onPlayerLvUp(0);
  },
});
