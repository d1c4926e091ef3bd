import type { Goods } from '../bag';
import { eachStart } from '../clock';
import { keepForAll } from '../core/area';
import type { Character, World } from '../core/World';
import { everybody, type Person, personById } from '../people';
import { sendUnclaimed } from '../unclaimed';

/**
 * Called for each player when the ranking gives its regular rewards. `place` is the player's rank. Returns earlier
 * rewards that the player hasn't claimed, so that the ranking can mail them.
 */
type Settlement = (person: Person, place: number) => readonly Goods[];

interface Member {
  readonly world: World;
  readonly character: Character;
}

/**
 * Ranking in which players fight for ranks. Rank 1 is the best. A player who beats a player with a better rank takes
 * that rank. At the start, simulated players are sorted by power. New players get the last rank.
 */
export class Ladder {
  readonly #places: (of: { readonly world: World }) => { rids: number[] };

  constructor(name: string) {
    this.#places = keepForAll(`${name}Ladder`, world => ({
      rids: everybody({ world })
        .filter(({ isMadeUp }) => isMadeUp)
        .sort((a, b) => b.props.ability - a.props.ability)
        .map(({ rid }) => rid),
    }));
  }

  /** Returns the player's rank, or 0 if the player isn't in the ranking. */
  placeOf(of: Member): number {
    return this.#places(of).rids.indexOf(of.character.rid) + 1;
  }

  join(who: Member): number {
    const { rids } = this.#places(who);
    if (!rids.includes(who.character.rid)) rids.push(who.character.rid);
    return this.placeOf(who);
  }

  at({ world }: { readonly world: World }, place: number): Person | undefined {
    const rid = this.#places({ world }).rids[place - 1];
    return rid ? personById({ world }, rid) : undefined;
  }

  /** Returns the ranks of the given people, by player ID. */
  placesOf(people: readonly Person[]): Record<number, number> {
    return Object.fromEntries(people.map(person => [person.rid, this.placeOf(person)]));
  }

  /** Returns the people whose ranks are between `from` and `to`. */
  list(here: { readonly world: World }, from = 1, to = Number.POSITIVE_INFINITY): Person[] {
    const rids = this.#places(here).rids.slice(from - 1, to);
    return rids.flatMap(rid => personById(here, rid) ?? []);
  }

  /** Swaps the ranks of both players if the loser's rank is better. Returns whether the winner has risen. */
  win(winner: Member, loser: Member): boolean {
    const { rids } = this.#places(winner);
    const [own, other] = [this.placeOf(winner), this.placeOf(loser)];
    if (!own || !other || own < other) return false;
    rids[other - 1] = winner.character.rid;
    rids[own - 1] = loser.character.rid;
    return true;
  }

  /**
   * Calls `settle` for each real player whenever a period of the schedule `cycleId` starts. Includes offline players.
   */
  settleAt(cycleId: number, letter: { title: string; text: string }, settle: Settlement): void {
    eachStart(cycleId, world => {
      for (const [index, rid] of this.#places({ world }).rids.entries()) {
        const person = personById({ world }, rid);
        if (!person || person.isMadeUp) continue;
        sendUnclaimed(person, letter.title, settle(person, index + 1), letter.text);
      }
    });
  }
}
