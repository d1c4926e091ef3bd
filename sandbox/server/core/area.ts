import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import type { Entity } from './Entity';
import type { Session } from './Session';
import type { Areas, Character, World } from './World';

// One area of the server, all of it:
//
//   const pets = keep('pets', () => [{ id: 1, level: 1, exp: 0 }]);
//
//   greet(player => player.client.onPetList(pets(player)));
//
//   answer('Player', {
//     petLvUp(player, id) {
//       const pet = pets(player).find(each => each.id === id);
//       if (!pet || player.props.gold < 100) return player.client.onPetLvUp(508, id, 0, 0);
//       player.props.gold -= 100;
//       pet.level++;
//       player.client.onPetLvUp(0, id, pet.level, pet.exp);
//     },
//   });
//
// Calls and properties are typed by the declarations of the client's areas. Arguments have the right types when
// they arrive, and nothing else is sure of them: a client may ask for anything.

type Answering<M, Of> = {
  [K in keyof M]?: M[K] extends (...args: infer A) => void ? (of: Of, ...args: A) => void : never;
};

type Answers<C extends ClassName> = C extends 'Gateway'
  ? Answering<Calls<C, 'server'>, Session>
  : Answering<Calls<C, 'hall'> & Calls<C, 'gateway'>, Entity<C>>;

type AnyAnswer = (of: any, ...args: any[]) => void;
type Visit = (player: Entity<'Player'>) => void;
type Page = (query: URLSearchParams, world: World) => object | string;

const answers = new Map<string, Record<string, AnyAnswer>>();
export const greetings: { readonly visit: Visit; readonly order: number }[] = [];
export const farewells: Visit[] = [];
export const followers = new Map<string, Visit[]>();
export const pages = new Map<string, Page>();
export const controls = new Set<string>();

/**
 * Answers what clients ask of a class and of those that build on it. Several areas may answer for one class, and
 * each call has one answer.
 */
export function answer<C extends ClassName>(className: C, handlers: Answers<C>): void {
  const former = answers.get(className) ?? {};
  const again = Object.keys(handlers).filter(name => Object.hasOwn(former, name));
  if (again.length) throw new Error(`${className} has a second answer to ${again.join(', ')}`);
  answers.set(className, { ...former, ...(handlers as Record<string, AnyAnswer>) });
}

/**
 * Runs when a player has entered the game: the place to send what the client starts with. What others build on has
 * an order below 0, what builds on them one above.
 */
export function greet(visit: Visit, order = 0): void {
  greetings.push({ visit, order });
  greetings.sort((a, b) => a.order - b.order);
}

/** Runs when a property of a player has changed, once for a burst of changes. */
export function follow(name: keyof Props<'Player'>, visit: Visit): void {
  followers.set(name, [...(followers.get(name) ?? []), visit]);
}

/** Runs when a player leaves. */
export function farewell(visit: Visit): void {
  farewells.push(visit);
}

/** Answers a plain request for an address with a record, which travels as JSON, or with a page as a text. */
export function serve(path: string, page: Page): void {
  pages.set(path, page);
}

/** The same for what changes something: the developer's page asks for it, and no link or page elsewhere can. */
export function control(path: string, page: Page): void {
  serve(path, page);
  controls.add(path);
}

const names = new Set<string>();

/** The state of two areas under one name would be mixed. */
function claim(name: string): void {
  if (names.has(name)) throw new Error(`Something is kept under the name ${name} already`);
  names.add(name);
}

/** Something to keep for each character. It is plain data, saved by itself. */
export function keep<S extends object>(name: string, make: (of: Kept) => S): (of: Kept) => S {
  claim(name);
  return of => kept(of.character.areas, name, () => make(of), of.world);
}

/** A player, or a character who is away. */
interface Kept {
  readonly character: Character;
  readonly world: World;
}

/** Something to keep for all together, such as guilds and rankings. */
export function keepForAll<S extends object>(
  name: string,
  make: (world: World) => S,
): (of: { readonly world: World }) => S {
  claim(`all ${name}`);
  return ({ world }) => kept(world.areas, name, () => make(world), world);
}

export function answerOf(classNames: readonly string[], method: string): AnyAnswer | undefined {
  for (const name of classNames) {
    const handlers = answers.get(name);
    if (handlers && Object.hasOwn(handlers, method)) return handlers[method];
  }
  return undefined;
}

const complete = new WeakSet<object>();

function kept<S extends object>(areas: Areas, name: string, make: () => S, world: World): S {
  // Whoever asks may be about to change it.
  world.save();
  const saved = Object.hasOwn(areas, name) ? (areas[name] as S) : undefined;
  if (saved && complete.has(saved)) return saved;
  const found = saved ? completed(saved, make()) : make();
  areas[name] = found;
  complete.add(found);
  return found;
}

/**
 * What an older form of an area saved may lack what was added since, at any depth: it gets what a new one begins
 * with. Lists stay as they are, so whatever a player may lose belongs into one.
 */
function completed(saved: any, made: any): any {
  if (!saved || !made || typeof saved !== 'object' || typeof made !== 'object') return saved;
  if (Array.isArray(saved) !== Array.isArray(made)) return made;
  if (Array.isArray(saved)) return saved;
  for (const [key, value] of Object.entries(made)) {
    saved[key] = Object.hasOwn(saved, key) ? completed(saved[key], value) : value;
  }
  return saved;
}
