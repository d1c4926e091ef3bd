import { callPage, type PageFunctions } from '#platform/core/bridge';
import { loginData } from './platformLogin';

/** The reports that say no more than who it is. */
export type Report = {
  [K in keyof PageFunctions]: PageFunctions[K] extends (channel?: unknown, uid?: unknown) => void ? K : never;
}[keyof PageFunctions];

/** Tells the operator how far a player has come, where a platform has logged him in. */
export function report(name: Report): void {
  const data = loginData();
  if (data) callPage(name, data.channel, data.uid);
}
