/**
 * Part of the login data that makes the game ask for the player's age. Only set if the address of the page contains
 * "?verify".
 */
export const asked = new URLSearchParams(globalThis.location?.search).has('verify') && {
  is_authentication: 0,
};

const refused = new Map<string, string>();
/**
 * Stores texts in the browser's local storage, or in memory if the browser doesn't allow local storage. `LocalStore`
 * isn't used, because the page of the simulated app must not load the game's code.
 */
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

/** Returns the login data of a platform. The player's ID is saved, so that it is the same at the next login. */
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
