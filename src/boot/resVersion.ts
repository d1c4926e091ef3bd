import { pageSetting, setPageSetting } from '#platform/core/bridge';
import { HttpManager } from '#platform/core/HttpManager';
import type { LoginData } from './platformLogin';

type MapName = 'verStr' | 'verStr2';

/**
 * Loads the lists of published file names for `VersionController`. If a list can't be loaded, the existing one remains.
 */
export async function loadResVersion({ cdnUrl = '', index_version }: LoginData): Promise<void> {
  const file = `index/${pageSetting('index_version') || index_version}/redirect.js`;
  const remote = cdnUrl + file;
  const mode = Number(pageSetting('loadResMode'));
  // In mode 2, some files are part of the native app, and the others are on the resource server.
  if (mode === 2) await Promise.all([loadMap(file, 'verStr'), loadMap(remote, 'verStr2')]);
  else await loadMap(remote, mode === 4 ? 'verStr2' : 'verStr');
}

/** Loads published file names from a file of the form `verStr="…"`. Doesn't run the file. */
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
