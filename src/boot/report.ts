import { callPage, type PageFunctions } from '#platform/core/bridge';
import { loginData } from './platformLogin';

/** Names of the page's functions that send a report and only take the channel and the user ID. */
export type Report = {
  [K in keyof PageFunctions]: PageFunctions[K] extends (channel?: unknown, uid?: unknown) => void ? K : never;
}[keyof PageFunctions];

/** Reports to the operator which step of the start the player has reached. Does nothing without a platform. */
export function report(name: Report): void {
  const data = loginData();
  if (data) callPage(name, data.channel, data.uid);
}
