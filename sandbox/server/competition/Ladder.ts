import type { Goods } from '../bag';
import { eachStart } from '../clock';
import { keepForAll } from '../core/area';
import type { Character, World } from '../core/World';
import { everybody, type Person, personById } from '../people';
import { sendUnclaimed } from '../unclaimed';

/** What somebody has not fetched of his last prize, for which this ends the time: it comes to him by letter. */
type Settlement = (person: Person, place: number) => readonly Goods[];

interface Member {
  readonly world: World;
  readonly character: Character;
}

/**
 * Places that players win from one another, from 1. The made-up hold theirs by power at first, and whoever comes
 * later stands at the foot.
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

  /** 0 for who isn't on it. */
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

  /** Where people stand, by their numbers, for who is shown them. */
  placesOf(people: readonly Person[]): Record<number, number> {
    return Object.fromEntries(people.map(person => [person.rid, this.placeOf(person)]));
  }

  /** From one place to another. */
  list(here: { readonly world: World }, from = 1, to = Number.POSITIVE_INFINITY): Person[] {
    const last = Math.min(to, this.places(here).rids.length);
    return Array.from(
      { length: Math.max(0, last - from + 1) },
      (_, index) => this.at(here, from + index) ?? [],
    ).flat();
  }

  /** Who has won against somebody above him takes his place. Tells whether he has risen. */
  win(winner: Member, loser: Member): boolean {
    const { rids } = this.places(winner);
    const [own, other] = [this.placeOf(winner), this.placeOf(loser)];
    if (!own || !other || own < other) return false;
    rids[other - 1] = winner.character.rid;
    rids[own - 1] = loser.character.rid;
    return true;
  }

  /** At the start of each window of a cycle, for all players on it, also those who are away. */
  settleAt(cycleId: number, letter: { title: string; text: string }, settle: Settlement): void {
    eachStart(cycleId, world => {
      for (const [index, person] of this.list({ world }).entries()) {
        if (person.isMadeUp) continue;
        sendUnclaimed(person, letter.title, settle(person, index + 1), letter.text);
      }
    });
  }
}
