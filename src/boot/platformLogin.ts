import { App } from '#platform/core/App';
import { callNative, onNative, pageSetting, setPageSetting } from '#platform/core/bridge';
import { Functor } from '#platform/core/Functor';
import { GameLog } from '#platform/core/log';
import { answered } from './answered';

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

/** The side of a mini-game host that logs in. */
interface Host {
  init(): Promise<unknown>;
  login(): Promise<{ readonly errcode: number; readonly data?: LoginData }>;
  showDialog?(title: string, text: string, hasCancel: boolean, closed: () => void): void;
}

const REFUSED = '登陆失败，请重新登陆';
/** Milliseconds that a host has. It may ask the player first. */
const PATIENCE = 60_000;

/** Absent on developer pages. */
export const loginData = (): LoginData | undefined => pageSetting('$serverData');

/**
 * Ends when the platform has logged the player in; at once where there is none. Where the host has no words for a
 * refusal, `askAgain` finds them.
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
