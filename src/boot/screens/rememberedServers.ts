import { App } from '#platform/core/App';
import { LocalStore } from '#platform/core/LocalStore';
import { looseEqual } from '#platform/core/looseEqual';
import { StringUtils } from '#platform/core/StringUtils';
import type { RecentServer, ServerRecord } from '../serverList';

const KEY = 'locak_key_server_info';
const MAX_SERVERS = 4;

const usedAt = ({ updatetime }: ServerRecord): number => Number(updatetime) || 0;

/**
 * Returns the player's recent servers, starting with the latest. A server that isn't in `list`, for example because it
 * was merged, gets the address of the first server of its region. Servers are left out if `list` has no server of their
 * region.
 */
export function recentServers(
  list: readonly ServerRecord[],
  recent: readonly RecentServer[],
): ServerRecord[] {
  return recent
    .flatMap(({ sid, region_id, updatetime }) => {
      const region = list.filter(server => looseEqual(server.region_id, region_id));
      const known = region.find(server => looseEqual(server.svr_id, sid));
      if (known) return { ...known, updatetime };
      if (!region.length) return [];
      const { region_name, ip, is_test, maintain, port, status } = region[0];
      const name = `s${sid}`;
      return {
        svr_id: sid,
        region_id,
        region_name,
        show_name: name,
        svr_name: name,
        ip,
        is_test,
        maintain,
        port,
        status,
        updatetime,
      };
    })
    .sort((a, b) => usedAt(b) - usedAt(a));
}

/** Returns the server with the latest `updatetime`, or the first one if several are equal. */
export function lastUsed(servers: readonly ServerRecord[]): ServerRecord | undefined {
  return servers.toSorted((a, b) => usedAt(b) - usedAt(a))[0];
}

/**
 * Returns the remembered servers with `started` in the first place. If `started` is new and four or more servers are
 * remembered, the last one is removed.
 */
export function withStarted(servers: readonly ServerRecord[], started: ServerRecord): ServerRecord[] {
  const same = ({ svr_id, ip, show_name }: ServerRecord) =>
    looseEqual(svr_id, started.svr_id) && ip === started.ip && show_name === started.show_name;
  const others = [...servers];
  const at = servers.includes(started) ? servers.indexOf(started) : servers.findIndex(same);
  if (at >= 0) others.splice(at, 1);
  else if (others.length >= MAX_SERVERS) others.pop();
  return [started, ...others];
}

/** Returns the servers that are stored on this device. Skips invalid entries, because users can edit the storage. */
export function loadServers(): ServerRecord[] {
  const rembers = StringUtils.parseJson(LocalStore.get(KEY))?.rembers;
  return Array.isArray(rembers) ? rembers.filter(server => server?.svr_id && server.ip && server.port) : [];
}

export function saveServers(rembers: readonly ServerRecord[]): void {
  if (App.isWeb) LocalStore.set(KEY, StringUtils.formatJson({ rembers }));
}
