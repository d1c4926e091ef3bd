/*
 * Checks how `VersionController` turns a path into an address, in a native app with two lists of
 * file names and on the web with one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { App } from '#platform/core/App';
import { VersionController } from './VersionController';

const controller = new VersionController();
const CDN = 'https://cdn.example/';

beforeEach(() => {
  // Covers the edge cases of the list: an entry without "|" is dropped, and of two entries for the
  // same path the last one wins, so `inner a.png` leads to `in3.png`.
  vi.stubGlobal('verStr', 'both.png|in1.png;inner a.png|in2.png;no name;inner a.png|in3.png');
  vi.stubGlobal('verStr2', 'both.png|out1.png;');
  // `init` fills both maps before it returns its promise, so there is nothing to wait for.
  void controller.init();
  return () => vi.unstubAllGlobals();
});

test.each([
  // Platform, resource server, path, expected address.
  ['android', CDN, 'resource/both.png', `${CDN}resource/out1.png`],
  ['android', CDN, 'both.png', `${CDN}resource/out1.png`],
  ['android', CDN, 'resource/inner a.png', 'resource/in3.png'],
  ['android', CDN, 'resource/new.png', 'resource/new.png'],
  ['android', CDN, 'new.png', 'resource/new.png'],
  ['android', CDN, 'https://pictures.example/both.png', 'https://pictures.example/both.png'],
  ['web', '', 'resource/both.png', 'resource/in1.png'],
  ['web', '', 'resource/new.png', 'resource/new.png'],
  ['web', CDN, 'resource/both.png', `${CDN}resource/in1.png`],
  ['web', CDN, 'resource/new.png', `${CDN}resource/new.png`],
  ['web', CDN, 'new.png', `${CDN}resource/new.png`],
  ['web', CDN, 'https://pictures.example/new.png', 'https://pictures.example/new.png'],
])(
  'on %s with the resource server "%s", getVirtualUrl returns the address for %s',
  (name, server, path, address) => {
    vi.stubGlobal('platform', { name });
    App.RES_SVR = server;
    expect(controller.getVirtualUrl(path)).toBe(address);
  },
);
