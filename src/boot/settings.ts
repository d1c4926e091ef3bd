import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { GameConfig } from '#platform/core/GameConfig';
import type { LoginData } from './platformLogin';

/** Resource versions for test servers. Connections to these servers aren't encrypted. */
export const TEST_VERSIONS = ['debug', 'live', 'debug_ja', 'debug_wxgame', 'debug_hortor'];

/** Settings of a developer page. */
export interface PageParams {
  /** Address of the resource server. */
  md5Res?: string;
  svrId?: number;
  host?: string;
  port?: number | string;
  /** 1 to show the server list. */
  selectServer?: number | string;
  /** 1 to let the player enter an account. */
  inputAccount?: number | string;
  /** Account that is logged in automatically. If it has no character, one is created. */
  account?: string | null;
}

export function pageParams(): PageParams {
  return pageSetting('$param') ?? {};
}

export function applyLoginData({ cdnUrl = '', serverlist_new, index_version = '' }: LoginData): void {
  App.RES_SVR = cdnUrl;
  GameConfig.SELECT_SERVER = !!serverlist_new;
  GameConfig.INPUT_ACCOUNT = false;
  GameConfig.WS_TYPE = TEST_VERSIONS.includes(index_version) ? 0 : 1;
}

export function applyPageParams(): void {
  const { md5Res, svrId, host, port, selectServer, inputAccount } = pageParams();
  App.RES_SVR = md5Res || '';
  GameConfig.SVR_ID = svrId || 1;
  GameConfig.SVR_HOST = host || 'localhost';
  GameConfig.SVR_PORT = Number(port) || 30088;
  GameConfig.SELECT_SERVER = isOn(selectServer);
  // Accounts without a password are only allowed on the developer's own machine.
  GameConfig.INPUT_ACCOUNT = isOn(inputAccount) && isOwnMachine();
  GameConfig.WS_TYPE = 0;
}

export function isOn(setting: unknown): boolean {
  return !!Number.parseInt(String(setting), 10);
}

function isOwnMachine(): boolean {
  return ['localhost', '127.0.0.1', '[::1]'].includes(globalThis.location?.hostname ?? 'localhost');
}
