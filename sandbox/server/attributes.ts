import { Formula } from '../../src/data/Formula';
import { type Prop, PropUtils } from '../../src/data/PropUtils';
import type { Row } from '../../src/data/tables';
import { follow } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf, rowsOf } from './tables';

type Player = Entity<'Player'>;
type Source = (player: Player) => readonly Prop[];

const POWER = 'ability';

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

export function attributesOf(player: Player): Prop[] {
  const totals = new Map<string, number>();
  for (const { name, value } of sources.flatMap(source => source(player))) {
    totals.set(name, (totals.get(name) ?? 0) + value);
  }
  return Array.from(totals, ([name, value]) => ({ name, value }));
}

const attributes = new Map(rowsOf('AttData').map((row): [string, Row<'AttData'>] => [row.name, row]));

/** The player's power, by the same formulas as on the client. */
export function updateAbility(player: Player): void {
  const given = new Map(attributesOf(player).map(({ name, value }) => [name, value]));
  const gv = (name: string): number => {
    const { id = 0, accuracy } = attributes.get(name) ?? {};
    const formula = Formula.AttData[id - 1]?.exprts;
    return PropUtils.getCeilValue(formula?.({ gv }) ?? given.get(name), accuracy);
  };
  player.props.ability = gv(POWER);
}

follow('level', updateAbility);
