/**
 * Adds methods from other files to a class that would otherwise be too long:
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
    // The compiler doesn't report duplicate names: the second method would silently replace the first.
    for (const name of Object.keys(operations))
      if (Object.hasOwn(type.prototype, name))
        throw new Error(`${type.name} has two methods named ${name}: rename one of them`);
    Object.defineProperties(type.prototype, operations);
  }
}
