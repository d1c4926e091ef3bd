import { now } from './clock';
import { answer, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import { codeOf, rowOf } from './tables';

/** Minimum milliseconds between two automatic level-ups, so that the client can announce newly unlocked features. */
const PAUSE = 8000;

type Player = Entity<'Player'>;
type Props = Player['props'];

/** Adds experience. The level changes later, so that the client can show the experience first. */
export function gainExp(player: Player, amount: number): void {
  player.props.exp += amount;
}

const risenAt = new WeakMap<Player, number>();

/**
 * Raises the player's level if the experience suffices. Only the first levels rise automatically; later ones need a
 * request.
 */
function riseAlone(player: Player): void {
  const { props } = player;
  const isDue = () => rowOf('LeaderLevelData', props.level)?.autoLvUp && canRise(props);
  if (now(player) < (risenAt.get(player) ?? 0) + PAUSE || !isDue()) return;
  while (isDue()) rise(props);
  risenAt.set(player, now(player));
}
whenJoined(player => player.addLoopTimer(1, () => riseAlone(player)));

/** Returns whether the player is at the last level and the last rebirth grade. */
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
