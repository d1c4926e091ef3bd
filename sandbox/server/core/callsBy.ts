import type { MethodEntry } from '#platform/core/remote/Schema';

/** Returns an object with one method for each call. The method passes the call and its arguments to `send`. */
export function callsBy(
  methods: ReadonlyMap<string, MethodEntry>,
  send: (entry: MethodEntry, args: unknown[]) => void,
): object {
  return new Proxy(
    {},
    {
      get(_, name: string) {
        const entry = methods.get(name);
        // Calls that the schema doesn't contain have no effect. Some tests use a schema with only a few calls.
        return entry ? (...args: unknown[]) => send(entry, args) : () => undefined;
      },
    },
  );
}
