/** States of a prize. OPEN: not earned yet. READY: can be taken. TAKEN: was taken. */
export const Claim = { OPEN: 0, READY: 1, TAKEN: 2 } as const;

export interface Claimable {
  readonly id: number;
  state: number;
}

type Order<R> = (a: R, b: R) => number;

/**
 * Returns a comparer for sorting by several keys. If two records have the same first key, the second key decides, and
 * so on: `inOrder(award => -award.total, award => award.id)`.
 */
export const inOrder =
  <R>(...keys: readonly ((record: R) => number)[]): Order<R> =>
  (a, b) => {
    for (const key of keys) {
      const difference = key(a) - key(b);
      if (difference) return difference;
    }
    return 0;
  };

/**
 * Prizes of a feature, each of which can be taken once. Keeps the states that the server sends, and reports
 * changes after the first `sync`.
 *
 *     readonly gifts = new Claims(rows.map(row => new Gift(row)), inOrder(({ id }) => id), ({ id }) => App.dispatch(Events.onlineGiftTaken, { id }));
 */
export class Claims<R extends Claimable> {
  /** Prizes by ID. */
  readonly records: ReadonlyMap<number, R>;
  #isKnown = false;

  constructor(
    records: readonly R[],
    private readonly order: Order<R>,
    private readonly onChange?: (record: R) => unknown,
  ) {
    this.records = new Map(records.map(record => [record.id, record]));
  }

  get list(): R[] {
    return [...this.records.values()].sort(this.order);
  }

  get(id: number): R | undefined {
    return this.records.get(id);
  }

  get hasReady(): boolean {
    return [...this.records.values()].some(({ state }) => state === Claim.READY);
  }

  /** Sets the states of the given prizes. All other prizes keep their state. */
  sync(states: readonly Claimable[]): void {
    for (const { id, state } of states) this.set(id, state);
    this.#isKnown = true;
  }

  /** Sets the state of a prize. Returns the prize, or undefined for an unknown ID. */
  set(id: number, state: number): R | undefined {
    const record = this.records.get(id);
    if (!record || record.state === state) return record;
    record.state = state;
    if (this.#isKnown) this.onChange?.(record);
    return record;
  }
}
