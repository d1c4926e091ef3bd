/** "?verify" in the address: players shall prove how old they are. */
export const asked = new URLSearchParams(globalThis.location?.search).has('verify') && {
  is_authentication: 0,
};

/** What a platform tells about its player, whom it knows again. */
export function passport(platform: string) {
  const uid = localStorage.getItem('phone_uid') ?? `${Math.floor(1e8 * Math.random())}`;
  localStorage.setItem('phone_uid', uid);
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
