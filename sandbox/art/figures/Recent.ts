/** Cache with a limited size. It keeps the entries that were used most recently. */
export class Recent<T> {
  readonly #things = new Map<string, T>();

  constructor(private readonly limit: number) {}

  get(key: string): T | undefined {
    const thing = this.#things.get(key);
    if (thing !== undefined) {
      this.#things.delete(key);
      this.#things.set(key, thing);
    }
    return thing;
  }

  keep(key: string, thing: T): T {
    this.#things.set(key, thing);
    if (this.#things.size > this.limit) this.#things.delete(this.#things.keys().next().value!);
    return thing;
  }
}
