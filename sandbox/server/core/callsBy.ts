import type { MethodEntry } from '#platform/core/remote/Schema';

/** Creates an object with a method for each call, which passes the arguments to `send`. */
export function callsBy(
  methods: ReadonlyMap<string, MethodEntry>,
  send: (entry: MethodEntry, args: unknown[]) => void,
): object {
  return new Proxy(
    {},
    {
      get(_, name: string) {
        const entry = methods.get(name);
        // Tests can use a schema with few calls. The greetings of other areas must not fail there.
        return entry ? (...args: unknown[]) => send(entry, args) : () => undefined;
      },
    },
  );
}
