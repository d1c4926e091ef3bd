/*
 * Checks what the developer login sends, what it stores and what a reopened view shows. The tests
 * type into the fields and press the real button, while a map stands in for the local storage.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LocalStore } from '#platform/core/LocalStore';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { LoginView } from './LoginView';
import { setUpLogin } from './testing';

let road: ReturnType<typeof setUpLogin>;
/**
 * Outlives a single view, so the second view in a test can read the account that the first one
 * stored.
 */
let kept: Map<string, string>;

beforeEach(() => {
  road = setUpLogin();
  kept = new Map();
  vi.spyOn(LocalStore, 'get').mockImplementation(key => kept.get(key));
  vi.spyOn(LocalStore, 'set').mockImplementation((key, text) => void kept.set(key, text));
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

function open(): LoginView {
  const view = new LoginView();
  view.open();
  return view;
}

// "x" isn't a number and counts as 0. The row with a host expects 1 despite `fcm=0`, because the
// query is only read on the web.
test.each<[host: string | undefined, query: string, isAdult: number]>([
  [undefined, '', 0],
  [undefined, '?fcm=1', 1],
  [undefined, '?fcm=x', 0],
  ['android', '?fcm=0', 1],
])(
  'on the host %s with the query "%s", the login sends the adult flag %i and no password',
  (host, query, isAdult) => {
    vi.stubGlobal('platform', host && { name: host });
    vi.stubGlobal('location', { search: query });
    const view = open();
    view.accountIdTxt.text = ' li ';
    view.passwordTxt.text = 'secret';
    road.press(view.loginBtn);
    // The spaces around the account are kept, and the password is replaced by an empty string.
    expect(road.asked).toEqual([['login', ' li ', '', isAdult]]);
    expect([...kept.values()].join()).not.toContain('secret');
    view.close();
    const { accountIdTxt, passwordTxt } = open();
    expect([accountIdTxt.text, passwordTxt.text]).toEqual([host ? '' : ' li ', '']);
  },
);

test('a tap on the login button shows a message if the account is empty', () => {
  road.press(open().loginBtn);
  expect(road.asked).toEqual([]);
  const [alert] = LayerManager.getLayer(Layer.PROMPT).children as any[];
  expect(alert.txtMsg.text).toBe('请输入账号');
});
