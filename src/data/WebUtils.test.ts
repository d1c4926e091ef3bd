/*
 * Checks which addresses reach a stubbed `window.open`, and with which target.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { GameLog } from '#platform/core/log';
import { WebUtils } from './WebUtils';

afterEach(() => void vi.unstubAllGlobals());

test('`openPage` only opens web pages, and `gotoURL` opens none on phones', () => {
  vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const open = vi.fn();
  vi.stubGlobal('window', { open });
  WebUtils.gotoURL('https://verify.example/');
  WebUtils.gotoURL('http://verify.example/', false);
  WebUtils.gotoURL('javascript:alert(1)');
  // From here on the device no longer counts as a PC, so even a valid address opens nothing.
  vi.stubGlobal('navigator', { userAgent: 'Android', maxTouchPoints: 5 });
  WebUtils.gotoURL('https://verify.example/');
  // The third argument, 'noopener', is left out of the comparison.
  expect(open.mock.calls.map(([url, target]) => [url, target])).toEqual([
    ['https://verify.example/', '_blank'],
    ['http://verify.example/', '_self'],
  ]);
});
