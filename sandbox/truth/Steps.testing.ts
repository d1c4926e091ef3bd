import { vi } from 'vitest';
import { watchPayments } from '../payments.testing';
import { EQUIPMENT_PAGE } from '../server/bag';
import { Session } from '../server/core/Session';
import { rowOf } from '../server/tables';
import { INGOTS } from './ledger.testing';
import { differences, flat } from './state.testing';

/** Effect of one request on the player's data. */
export interface Step {
  /** Items and money that the request has taken, by item ID. */
  readonly taken: ReadonlyMap<number, number>;
  /** Values before and after the request, by path. Only contains values that have changed. */
  readonly changes: ReadonlyMap<string, readonly [before: string | undefined, after: string | undefined]>;
}

/** Records the effect of each request while `record` runs. */
export class Steps {
  #steps: Step[] | undefined;
  #taken: Step['taken'] = new Map();

  constructor() {
    watchPayments((_request, taken) => {
      this.#taken = taken;
    });
    const { receive } = Session.prototype;
    const follow = this.#follow;
    vi.spyOn(Session.prototype, 'receive').mockImplementation(function (this: Session, packet) {
      follow(this, () => receive.call(this, packet));
    });
  }

  /** Returns all requests in `act` that have changed the player's data. */
  async record(act: () => Promise<void>): Promise<Step[]> {
    const steps: Step[] = [];
    this.#steps = steps;
    await act();
    this.#steps = undefined;
    return steps.filter(({ taken, changes }) => taken.size || changes.size);
  }

  readonly #follow = ({ character }: Session, handle: () => void): void => {
    if (!this.#steps) {
      handle();
      return;
    }
    const before = flat(character);
    this.#taken = new Map();
    handle();
    const after = flat(character);
    const changes = differences(before, after).map(
      path => [path, [before.get(path), after.get(path)]] as const,
    );
    this.#steps.push({ taken: this.#taken, changes: new Map(changes) });
  };
}

/**
 * Returns everything that the player has lost after the first `seen` steps without having seen it: ingots, equipment,
 * other items than before, and values that a step has replaced before the player could read them. Paying the same
 * material again isn't a loss, because players feed a companion with many quick taps.
 */
export function lossesIn(steps: readonly Step[], seen: number): string[] {
  const known = new Set(steps.slice(0, seen).flatMap(({ taken }) => [...taken.keys()]));
  return steps.flatMap((step, place) => {
    if (place < seen) return [];
    const goods = [...step.taken].filter(([id]) => INGOTS.includes(id) || isPiece(id) || !known.has(id));
    const values = [...step.changes].filter(
      ([path, [before, after]]) =>
        !EXPERIENCE.test(path) &&
        steps.slice(0, place).some(({ changes }) => {
          const former = changes.get(path);
          return former?.[1] === before && isReplaced(former?.[0], before, after);
        }),
    );
    return [
      ...goods.map(([id, num]) => `${num} of item ${id}`),
      ...values.map(([path, [before]]) => `the value ${before} of ${path}`),
    ];
  });
}

/** Matches the paths of experience, which starts at 0 again with each level. */
const EXPERIENCE = /\.exp$/;

const isPiece = (id: number) => rowOf('ItemData', id)?.listType === EQUIPMENT_PAGE;

/** Returns whether the value `seen` was lost. Numbers that go on rising or falling are counters, and can't be lost. */
function isReplaced(
  before: string | undefined,
  seen: string | undefined,
  after: string | undefined,
): boolean {
  if (seen === undefined || before === after) return false;
  const [first, second] = [Number(seen) - Number(before ?? 0), Number(after ?? 0) - Number(seen)];
  return !(first * second > 0);
}
