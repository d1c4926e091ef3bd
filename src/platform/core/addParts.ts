/**
 * Gives a class the operations that stand in files of their own, for one that would be too long to read:
 *
 *   export const waves = { reqWave() { this.… } } satisfies ThisType<Room>;
 *   export type Waves = typeof waves;
 *
 *   export interface Room extends Waves {}
 *   export class Room { … }
 *   addParts(Room, waves);
 */
export function addParts(
  type: { readonly name: string; readonly prototype: object },
  ...parts: readonly object[]
): void {
  for (const part of parts) {
    const operations = Object.getOwnPropertyDescriptors(part);
    // The compiler lets the second one replace the first without a word.
    for (const name of Object.keys(operations))
      if (Object.hasOwn(type.prototype, name)) throw new Error(`${type.name} has two operations ${name}`);
    Object.defineProperties(type.prototype, operations);
  }
}
