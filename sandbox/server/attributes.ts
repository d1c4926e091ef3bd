import type { Prop } from '#data/PropUtils';
import type { RandomAtt } from '#data/tables';
import type { ItemExtra } from '#player/items/Item';
import { powerOf, stepped } from '../content/attributes';
import type { Stack } from './bag';
import { follow } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf } from './tables';

type Player = Entity<'Player'>;
type Source = (player: Player) => readonly Prop[];

/** Functions that return attributes of the heroes. All results are added up. */
const sources: Source[] = [({ props }) => atLevel(props.level)];

/** Registers a function that returns attributes of the heroes. Call `updateAbility` when its result has changed. */
export function addAttributes(source: Source): void {
  sources.push(source);
}

/** Returns the attributes of a hero without equipment. */
export function atLevel(level: number): Prop[] {
  return (rowOf('LeaderLevelData', level)?.prop ?? []).map(({ property, num }) => ({
    name: property,
    value: num,
  }));
}

/** Returns the attributes in a row of `EquipRandomAttData`, multiplied by `times`. */
export const listOf = (rowId: number | undefined, times = 1): Prop[] =>
  (rowOf('EquipRandomAttData', rowId)?.att ?? []).flatMap(entry =>
    entry ? stepped(entry.att, entry.min * times) : [],
  );

const FULL_ROLL = 10_000;

const rolled = ({ att, min, max }: RandomAtt, roll = 0): Prop =>
  stepped(att, min + ((max - min) * roll) / FULL_ROLL);

/** Returns the attributes of a piece of equipment, including random attributes and the attributes of its diamond. */
export function gainsOf({ id, extra }: Pick<Stack, 'id' | 'extra'>): Prop[] {
  const { fa = {}, ra = [], diamond }: ItemExtra = extra ? JSON.parse(extra) : {};
  const { equipAtt, specialAtt } = rowOf('ItemData', id) ?? {};
  const base = rowOf('EquipRandomAttData', equipAtt)?.att ?? [];
  const special = rowOf('EquipRandomAttData', specialAtt)?.att ?? [];
  const drawn = ra.map(
    ({ aid, asel, rand }) => [rowOf('EquipRandomAttData', aid)?.att[asel - 1], rand] as const,
  );
  const own = [...[...base, ...special].map((entry, place) => [entry, fa[place]] as const), ...drawn].flatMap(
    ([entry, roll]) => (entry ? rolled(entry, roll) : []),
  );
  return [...own, ...(diamond ? gainsOf({ id: diamond, extra: '' }) : [])];
}

/** Returns a player's attributes from all sources. Also works for simulated players. */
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
