import { pageSetting, setPageSetting } from '#platform/core/bridge';
import { HttpManager } from '#platform/core/HttpManager';
import type { LoginData } from './platformLogin';

type MapName = 'verStr' | 'verStr2';

/** Fetches the lists of published file names that `VersionController` reads. One that can't be had stays as it is. */
export async function loadResVersion({ cdnUrl = '', index_version }: LoginData): Promise<void> {
  const file = `index/${pageSetting('index_version') || index_version}/redirect.js`;
  const remote = cdnUrl + file;
  const mode = Number(pageSetting('loadResMode'));
  // A native app may carry files of its own beside those of the resource server.
  if (mode === 2) await Promise.all([loadMap(file, 'verStr'), loadMap(remote, 'verStr2')]);
  else await loadMap(remote, mode === 4 ? 'verStr2' : 'verStr');
}

/** The file looks like code, but is only read: `verStr="…"`. */
function loadMap(address: string, name: MapName): Promise<void> {
  return new Promise(resolve => {
    const read = (text = '') => {
      const [, map] = /^[^=]*=[^="]*"([^"]*)"/.exec(text) ?? [];
      if (map !== undefined) setPageSetting(name, map);
      resolve();
    };
    HttpManager.get(address, read, undefined, true);
  });
}
