import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import type { VersionController as Controller } from '#platform/resources/fetchFile';

/**
 * Parses a list such as "assets/a.png|5f1d….png;…". Returns the published file names by path below the resource root.
 */
function readMap(text = ''): Map<string, string> {
  const entries = text.split(';').map(entry => entry.split('|'));
  return new Map(entries.filter(parts => parts.length > 1) as [string, string][]);
}

/**
 * Returns the published address of each resource. The published file name changes with the content, so that caches
 * never return an old file.
 */
export class VersionController implements Controller {
  /** Published file names by path. In a native app, only those of the files that are part of the app. */
  private _verDic = new Map<string, string>();
  /** Published file names on the resource server, by path. Only used in a native app. */
  private _verDic2 = new Map<string, string>();

  init(): Promise<void> {
    this._verDic = readMap(pageSetting('verStr'));
    this._verDic2 = readMap(pageSetting('verStr2'));
    return Promise.resolve();
  }

  getVirtualUrl(path: string): string {
    return App.isMobileNative ? this.#nativeUrl(path) : this.#webUrl(path);
  }

  #nativeUrl(path: string): string {
    if (isAddress(path)) return path;
    const { RES } = GameConfig;
    const key = path.startsWith(RES) ? path.slice(RES.length) : path;
    // Unlike the inner list, the outer one is searched without the first characters if RES stands anywhere in the path.
    const outer = this._verDic2.get(path.includes(RES) ? path.slice(RES.length) : path);
    if (outer) return logged('加载外部资源 outer: ', App.RES_SVR + RES + outer);
    const inner = this._verDic.get(key);
    if (inner) return logged('加载内部资源 inner:: ', RES + inner);
    return logged('加载资源不在版本控制: ', RES + key);
  }

  #webUrl(path: string): string {
    const { RES } = GameConfig;
    // Also true for an absolute address, which is returned unchanged.
    const isBelowRoot = path.includes(RES);
    const name = isBelowRoot && this._verDic.get(path.slice(RES.length));
    if (name) return App.RES_SVR + RES + name;
    if (isAddress(path) || !isAddress(App.RES_SVR)) return path;
    return App.RES_SVR + (isBelowRoot ? '' : RES) + path;
  }
}

const isAddress = (text: string): boolean => /https?:\/\//.test(text);

/** Logs the address of a file, and returns it. */
function logged(what: string, url: string): string {
  console.log(what, url);
  return url;
}

classes.register('VersionController', VersionController);
