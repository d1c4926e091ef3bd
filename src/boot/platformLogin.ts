import { App } from '#platform/core/App';
import { callNative, onNative, pageSetting, setPageSetting } from '#platform/core/bridge';
import { Functor } from '#platform/core/Functor';
import { GameLog } from '#platform/core/log';
import { answered } from './answered';

/** Data from the platform's login. The client sends the whole record to the game server. */
export interface LoginData {
  platform?: string;
  channel?: string;
  uid?: string | number;
  sex?: string | number;
  isAdult?: number;
  nickname?: string;
  /** Address of the resources. */
  cdnUrl?: string;
  index_version?: string;
  /** Address of the server list. */
  serverlist_new?: string;
  recentlist?: unknown;
}

/** Login functions of a mini-game host. */
interface Host {
  init(): Promise<unknown>;
  login(): Promise<{ readonly errcode: number; readonly data?: LoginData }>;
  showDialog?(title: string, text: string, hasCancel: boolean, closed: () => void): void;
}

const REFUSED = '登陆失败，请重新登陆';
/**
 * Maximum number of milliseconds for a login at the host, including the time in which the player answers the host's
 * questions.
 */
const PATIENCE = 60_000;

/** Returns the data from the platform's login. Returns undefined on developer pages. */
export const loginData = (): LoginData | undefined => pageSetting('$serverData');

/**
 * Waits until the platform has logged the player in. Resolves immediately if there is no platform. If the login is
 * refused, the host's dialog reports it. `askAgain` is called if the host has no dialog.
 */
export async function platformLogin(askAgain: (message: string) => Promise<void>): Promise<void> {
  if (App.isMobileNative) {
    const text = await new Promise<string>(resolve => {
      onNative('onGetServerData', resolve);
      callNative('getServerData');
    });
    setPageSetting('$serverData', Functor.parse(text) ?? {});
  } else if (App.isMiniGame) {
    const host = pageSetting('platform') as unknown as Host;
    let data = await logIn(host);
    while (!data) {
      if (host.showDialog)
        await new Promise<void>(closed => host.showDialog?.('提示', REFUSED, false, closed));
      else await askAgain(REFUSED);
      data = await logIn(host);
    }
    setPageSetting('$serverData', data as Record<string, unknown>);
  }
}

async function logIn(host: Host): Promise<LoginData | undefined> {
  try {
    const enter = async (done: (data?: LoginData) => void) => {
      await host.init();
      const { errcode, data } = await host.login();
      done(errcode === 0 ? data : undefined);
    };
    return await answered(enter, PATIENCE);
  } catch (failure) {
    GameLog.warning('Platform login', failure);
    return undefined;
  }
}
