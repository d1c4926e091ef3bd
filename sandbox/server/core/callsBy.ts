import type { MethodEntry } from '#platform/core/remote/Schema';

/** An object that has every call and hands each to `send`. */
export function callsBy(
  methods: ReadonlyMap<string, MethodEntry>,
  send: (entry: MethodEntry, args: unknown[]) => void,
): object {
  return new Proxy(
    {},
    {
      get(_, name: string) {
        const entry = methods.get(name);
        // Tests may play with a few areas only, and the others greet their players all the same.
        return entry ? (...args: unknown[]) => send(entry, args) : () => undefined;
      },
    },
  );
}
