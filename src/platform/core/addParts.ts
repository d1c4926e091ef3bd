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
export function addParts(type: { readonly prototype: object }, ...parts: readonly object[]): void {
  for (const part of parts) Object.defineProperties(type.prototype, Object.getOwnPropertyDescriptors(part));
}
