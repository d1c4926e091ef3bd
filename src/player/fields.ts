import { addParts } from '#platform/core/addParts';

/**
 * Adds properties to a class whose instances wrap a record. Each property returns the record's field of the
 * same name, or the default value from `fields`. With `areWritable`, the properties also change the record.
 */
export function exposeFields<T extends object>(
  type: { readonly prototype: T },
  recordOf: (wrapper: T) => object | undefined,
  fields: Readonly<Record<string, unknown>>,
  areWritable = false,
): void {
  const record = (wrapper: T) => recordOf(wrapper) as Record<string, unknown> | undefined;
  for (const [name, none] of Object.entries(fields)) {
    Object.defineProperty(type.prototype, name, {
      get(this: T) {
        const value = record(this)?.[name];
        // Without a default value, returns the field as it is, which can also be 0 or an empty text.
        return value || (none ?? value);
      },
      ...(areWritable && {
        set(this: T, value: unknown) {
          record(this)![name] = value;
        },
      }),
    });
  }
}

/**
 * Adds the methods and getters of the class `part` to the class `type`, except inherited ones. They run on
 * the object that `partOf` returns. This splits a large class without changing its interface.
 */
export function exposePart<T extends object, P extends object>(
  type: { readonly name: string; readonly prototype: T },
  partOf: (whole: T) => P,
  part: { readonly prototype: P },
): void {
  const base = Object.getPrototypeOf(part.prototype);
  const operations = {};
  for (const [name, { value }] of Object.entries(Object.getOwnPropertyDescriptors(part.prototype))) {
    if (name in base) continue;
    const method = {
      configurable: true,
      writable: true,
      value(this: T, ...args: unknown[]) {
        return (partOf(this) as any)[name](...args);
      },
    };
    const getter = {
      configurable: true,
      get(this: T) {
        return (partOf(this) as any)[name];
      },
    };
    Object.defineProperty(operations, name, typeof value === 'function' ? method : getter);
  }
  addParts(type, operations);
}

/** Adds properties to `whole` that read and write the fields of `part`. */
export function exposeState(whole: object, part: object): void {
  for (const name of Object.keys(part) as never[]) {
    Object.defineProperty(whole, name, {
      get: () => part[name],
      set(value: never) {
        part[name] = value;
      },
    });
  }
}
