import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import type { Entity } from './Entity';
import type { Session } from './Session';
import type { Areas, Character, World } from './World';

// An area is the server's part of one game feature. Example of a complete area:
//   const pets = keep('pets', () => [{ id: 1, level: 1, exp: 0 }]);
//   whenJoined(player => player.client.onPetList(pets(player)));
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
// The client declares the types of all calls and properties. The arguments of a call always have the declared type, but
// can have any value. Check them before use.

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
export const joinListeners: { readonly visit: Visit; readonly order: number }[] = [];
export const leaveListeners: Visit[] = [];
export const followers = new Map<string, Visit[]>();
export const pages = new Map<string, Page>();
export const controls = new Set<string>();

/** Adds handlers for the calls of a class and its subclasses. Each call can have only one handler. */
export function answer<C extends ClassName>(className: C, handlers: Answers<C>): void {
  const former = answers.get(className) ?? {};
  const again = Object.keys(handlers).filter(name => Object.hasOwn(former, name));
  if (again.length) throw new Error(`${className}: two areas answer ${again.join(', ')}`);
  answers.set(className, { ...former, ...(handlers as Record<string, AnyAnswer>) });
}

/**
 * Registers a function that sends the initial data when a player enters the game. Functions with a lower `order` run
 * first.
 */
export function whenJoined(visit: Visit, order = 0): void {
  joinListeners.push({ visit, order });
  joinListeners.sort((a, b) => a.order - b.order);
}

/**
 * Registers a function that is called when a property of a player has changed. Several changes in one task cause only
 * one call.
 */
export function follow(name: keyof Props<'Player'>, visit: Visit): void {
  followers.set(name, [...(followers.get(name) ?? []), visit]);
}

/** Registers a function that is called when a player leaves the game. */
export function whenLeft(visit: Visit): void {
  leaveListeners.push(visit);
}

/**
 * Registers a function that answers HTTP requests for a path. It returns an object, which is sent as JSON, or an HTML
 * page.
 */
export function serve(path: string, page: Page): void {
  pages.set(path, page);
}

/** Like `serve`, for requests that change something. They must be POST requests from the sandbox's own pages. */
export function control(path: string, page: Page): void {
  serve(path, page);
  controls.add(path);
}

const names = new Set<string>();

/** Throws if two areas use the same name for their state. */
function claim(name: string): void {
  if (names.has(name)) throw new Error(`Two areas keep their state under the name ${name}`);
  names.add(name);
}

/** Declares saved state for each character. `make` creates the initial state, which must be plain data. */
export function keep<S extends object>(name: string, make: (of: Kept) => S): (of: Kept) => S {
  claim(name);
  return of => kept(of.character.areas, name, () => make(of), of.world);
}

/** Owner of saved state: a player, or a character whose player is offline. */
interface Kept {
  readonly character: Character;
  readonly world: World;
}

/** Declares saved state for the whole server, such as guilds and rankings. */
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
  // Saves the world, because the caller may change the returned state.
  world.save();
  const saved = Object.hasOwn(areas, name) ? (areas[name] as S) : undefined;
  if (saved && complete.has(saved)) return saved;
  const found = saved ? completed(saved, make()) : make();
  areas[name] = found;
  complete.add(found);
  return found;
}

/**
 * Adds the fields that are missing in a state saved by an older version, at any depth. Lists aren't changed. If entries
 * of an object can be deleted, keep them in a list, or they would be added again.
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
