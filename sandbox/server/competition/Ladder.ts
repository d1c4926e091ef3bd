import type { Goods } from '../bag';
import { eachStart } from '../clock';
import { keepForAll } from '../core/area';
import type { Character, World } from '../core/World';
import { everybody, type Person, personById } from '../people';
import { sendUnclaimed } from '../unclaimed';

/**
 * Called for each player at a settlement, with the player's rank. Returns the rewards of the previous settlement that
 * the player hasn't claimed; they are sent by mail.
 */
type Settlement = (person: Person, place: number) => readonly Goods[];

interface Member {
  readonly world: World;
  readonly character: Character;
}

/**
 * Ranking in which a player who beats a higher-ranked one takes that rank. Rank 1 is the best. Simulated players are
 * sorted by power at first; newcomers start at the bottom.
 */
export class Ladder {
  private readonly places: (of: { readonly world: World }) => { rids: number[] };

  constructor(name: string) {
    this.places = keepForAll(`${name}Ladder`, world => ({
      rids: everybody({ world })
        .filter(({ isMadeUp }) => isMadeUp)
        .sort((a, b) => b.props.ability - a.props.ability)
        .map(({ rid }) => rid),
    }));
  }

  /** Returns 0 for players who aren't on the ladder. */
  placeOf(of: Member): number {
    return this.places(of).rids.indexOf(of.character.rid) + 1;
  }

  join(who: Member): number {
    const { rids } = this.places(who);
    if (!rids.includes(who.character.rid)) rids.push(who.character.rid);
    return this.placeOf(who);
  }

  at({ world }: { readonly world: World }, place: number): Person | undefined {
    const rid = this.places({ world }).rids[place - 1];
    return rid ? personById({ world }, rid) : undefined;
  }

  /** Returns the places of the given people, by player ID. */
  placesOf(people: readonly Person[]): Record<number, number> {
    return Object.fromEntries(people.map(person => [person.rid, this.placeOf(person)]));
  }

  /** Returns the people whose ranks are between `from` and `to`. */
  list(here: { readonly world: World }, from = 1, to = Number.POSITIVE_INFINITY): Person[] {
    const last = Math.min(to, this.places(here).rids.length);
    return Array.from(
      { length: Math.max(0, last - from + 1) },
      (_, index) => this.at(here, from + index) ?? [],
    ).flat();
  }

  /** Swaps the ranks of both players if the loser's rank is better. Returns whether the winner has risen. */
  win(winner: Member, loser: Member): boolean {
    const { rids } = this.places(winner);
    const [own, other] = [this.placeOf(winner), this.placeOf(loser)];
    if (!own || !other || own < other) return false;
    rids[other - 1] = winner.character.rid;
    rids[own - 1] = loser.character.rid;
    return true;
  }

  /** Calls `settle` for each player, also for offline ones, whenever the period `cycleId` starts. */
  settleAt(cycleId: number, letter: { title: string; text: string }, settle: Settlement): void {
    eachStart(cycleId, world => {
      for (const [index, person] of this.list({ world }).entries()) {
        if (person.isMadeUp) continue;
        sendUnclaimed(person, letter.title, settle(person, index + 1), letter.text);
      }
    });
  }
}
