/**
 * Gives a class a member for each field of the record that its objects wrap, with what an empty one reads as.
 * Fields that are writable write the record.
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
