import { keepForAll } from './core/area';
import type { Character, World } from './core/World';
import { everybody, type Person } from './people';
import { rowOf } from './tables';

// Rankings. Some compare a value of each player, others add up points:
//   const tower = ranking('tower', ({ props }) => props.maxTowerId);
//   const damage = ranking('worldBoss');
//   damage.add(player, 1200);
//
// The client's ranking window shows the rankings whose names are in `RankData`.

interface Here {
  readonly world: World;
  readonly character?: Character;
}
type Member = Required<Here>;

export interface Place {
  readonly rank: number;
  readonly person: Person;
  readonly value: number;
  /** Additional values for the player's row in the client's ranking window. */
  readonly more?: object;
}

/** Returns the row with the reward for a rank. */
export const awardFor = (listId: number | undefined, rank: number) =>
  rowOf('RankAwardData', listId)?.datas.find(({ minNum, maxNum }) => minNum <= rank && rank <= maxNum);

const MOST = 100;

const scores = keepForAll('scores', (): Record<string, Record<number, number>> => ({}));

export class Ranking {
  constructor(
    readonly name: string,
    private readonly read?: (person: Person) => number,
    private readonly tell?: (person: Person) => object,
  ) {}

  /** Returns the best players of all servers. Players without points aren't included. */
  list({ world }: Here, most = MOST): Place[] {
    return this.listAt({ world }, most);
  }

  /** Like `list`, but only with players of the same server. */
  listAt(here: Here, most = MOST): Place[] {
    return this.#valued(here)
      .filter(({ value }) => value > 0)
      .sort((a, b) => b.value - a.value)
      .slice(0, most)
      .map((each, index) => ({ rank: index + 1, ...each, more: this.tell?.(each.person) }));
  }

  /** Returns the player's rank, or 0 if the player isn't in the ranking. */
  placeOf(of: Member, most = MOST): number {
    return this.list(of, most).find(({ person }) => person.character === of.character)?.rank ?? 0;
  }

  valueOf(of: Member): number {
    return this.#valued(of).find(({ person }) => person.character === of.character)?.value ?? 0;
  }

  add(of: Member, value: number): void {
    const kept = this.#scoresOf(of);
    kept[of.character.rid] = (kept[of.character.rid] ?? 0) + value;
  }

  /** Sets the player's points to `value`, unless the player already has more. */
  raise(of: Member, value: number): void {
    const kept = this.#scoresOf(of);
    kept[of.character.rid] = Math.max(kept[of.character.rid] ?? 0, value);
  }

  clear(here: { readonly world: World }): void {
    delete scores(here)[this.name];
  }

  #scoresOf(here: { readonly world: World }): Record<number, number> {
    return (scores(here)[this.name] ??= {});
  }

  #valued(here: Here): { person: Person; value: number }[] {
    const kept = this.read ? {} : this.#scoresOf(here);
    const read = this.read ?? (({ rid }) => kept[rid] ?? 0);
    return everybody(here).map(person => ({ person, value: read(person) }));
  }
}

export const rankings = new Map<string, Ranking>();

export function ranking(
  name: string,
  read?: (person: Person) => number,
  tell?: (person: Person) => object,
): Ranking {
  const made = new Ranking(name, read, tell);
  rankings.set(name, made);
  return made;
}
