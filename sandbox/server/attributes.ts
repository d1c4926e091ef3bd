import type { Prop } from '#data/PropUtils';
import { powerOf } from '../content/attributes';
import { follow } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf } from './tables';

type Player = Entity<'Player'>;
type Source = (player: Player) => readonly Prop[];

/** What makes a player's heroes strong. */
const sources: Source[] = [({ props }) => atLevel(props.level)];

/** For areas that add to it. They call `updateAbility` when that has changed. */
export function strengthen(source: Source): void {
  sources.push(source);
}

/** What one has by his level alone. */
export function atLevel(level: number): Prop[] {
  return (rowOf('LeaderLevelData', level)?.prop ?? []).map(({ property, num }) => ({
    name: property,
    value: num,
  }));
}

/** Made-up players have them, too. */
export function attributesOf(player: Pick<Player, 'props' | 'world' | 'character'>): Prop[] {
  const totals = new Map<string, number>();
  for (const { name, value } of sources.flatMap(source => source(player as Player))) {
    totals.set(name, (totals.get(name) ?? 0) + value);
  }
  return Array.from(totals, ([name, value]) => ({ name, value }));
}

export function updateAbility(player: Player): void {
  const { props } = player;
  props.ability = powerOf(attributesOf(player));
  props.maxAbility = Math.max(props.maxAbility, props.ability);
}

follow('level', updateAbility);
