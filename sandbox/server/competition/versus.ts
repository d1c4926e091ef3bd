import type { Props } from '#platform/core/remote/calls';
import { mapOf } from '../../content/stages';
import type { Town } from '../cities/Town';
import type { Entity } from '../core/Entity';
import type { Person } from '../people';
import { SharedBattle, type SharedRoom } from '../rooms/SharedBattle';

/** Rooms in which players fight each other. */
type DuelRoom = 'PKRoom' | 'TroubledBattleGroundRoom' | 'ThreeRoom';

interface Duel<C extends SharedRoom> {
  readonly name: string;
  readonly props?: Partial<Props<C>>;
  readonly seconds: number;
  /** Side numbers of the attackers and the defenders. The defenders win when the time is over. */
  readonly sides: readonly [number, number];
  /** Called once, at the end of the fight. `hasFled` is true if the last real player has left before the end. */
  decided(isWon: boolean, hasFled: boolean): void;
}

/** Starts a fight between players of a city. All fighters return to the city afterwards. */
export function fightOver<C extends DuelRoom>(
  town: Town,
  room: C,
  teams: readonly [readonly Person[], readonly Person[]],
  { name, props, seconds, sides, decided }: Duel<C>,
): void {
  let isDecided = false;
  let isWonByFlight = false;
  const decide = (isWon: boolean, hasFled = false) => {
    if (isDecided) return;
    isDecided = true;
    for (const { person, agent } of town.figures) {
      if (person.isMadeUp && teams.flat().includes(person)) agent.props.fighting = false;
    }
    decided(isWon, hasFled);
  };
  const [camp1side, camp2side] = sides;
  const battle = new SharedBattle<C>(town.world, room, {
    name,
    map: mapOf('moon'),
    seconds,
    isTeam: true,
    holder: camp2side,
    props: { camp1side, camp2side, ...props } as object as Partial<Props<C>>,
    decided: winners => decide(winners.has(camp1side)),
    won: (_, { client }) => (client as Entity<'PKRoom'>['client']).onPass([]),
    lost: (_, { client }) => (client as Entity<'PKRoom'>['client']).onFail(),
    left({ character }) {
      isWonByFlight = teams[1].some(person => person.character === character);
    },
    ended: () => decide(isWonByFlight, true),
  });
  for (const [index, team] of teams.entries()) {
    for (const person of team) {
      const { player } = person;
      const join = () => battle.join(player ?? person, sides[index]);
      if (player) town.fight(player, join);
      else {
        join();
        const figure = town.figures.find(each => each.person === person);
        if (figure) figure.agent.props.fighting = true;
      }
    }
  }
}
