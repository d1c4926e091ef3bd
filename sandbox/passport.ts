/** Login data that asks players to verify their age, if the address contains "?verify". */
export const asked = new URLSearchParams(globalThis.location?.search).has('verify') && {
  is_authentication: 0,
};

const refused = new Map<string, string>();
/** Local storage, or memory if the browser refuses it. Doesn't use `LocalStore`, because the host page must not contain the game's code. */
export const memory = {
  get(key: string): string | undefined {
    try {
      return refused.get(key) ?? localStorage.getItem(key) ?? undefined;
    } catch {
      return undefined;
    }
  },
  set(key: string, text: string): void {
    try {
      localStorage.setItem(key, text);
      refused.delete(key);
    } catch {
      refused.set(key, text);
    }
  },
};

/** Creates a platform's login data. The player's ID is remembered. */
export function passport(platform: string) {
  const uid = memory.get('phone_uid') ?? `${Math.floor(1e8 * Math.random())}`;
  memory.set('phone_uid', uid);
  const servers = new URLSearchParams({ platform, uid, host: location.hostname, port: location.port });
  return {
    platform,
    channel: 'sandbox',
    uid,
    sex: 1,
    isAdult: 1,
    cdnUrl: (globalThis as any).cdnUrl,
    index_version: 'debug',
    serverlist_new: `/sandbox/servers?${servers}`,
    recentlist: 1,
    ...asked,
  };
}
