import { callNative, onNative, pageSetting, setPageSetting } from '../platform/core/bridge';
import { Functor } from '../platform/core/Functor';
import { isMobileNative } from './isMobileNative';

/** What the platform tells about the player who logged in there. The server reads the whole record. */
export interface LoginData {
  platform?: string;
  channel?: string;
  uid?: string | number;
  sex?: string | number;
  isAdult?: number;
  nickname?: string;
  /** Where the resources lie, and their version. */
  cdnUrl?: string;
  index_version?: string;
  /** Address of the server list. */
  serverlist_new?: string;
  recentlist?: unknown;
}

/** Absent on developer pages. */
export const loginData = (): LoginData | undefined => pageSetting('$serverData');

/** Ends when the platform has logged the player in; at once where there is none. */
export async function platformLogin(): Promise<void> {
  if (!isMobileNative()) return;
  const text = await new Promise<string>(resolve => {
    onNative('onGetServerData', resolve);
    callNative('getServerData');
  });
  setPageSetting('$serverData', Functor.parse(text) ?? {});
}
