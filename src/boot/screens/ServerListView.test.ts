/*
 * Tests the server list screen and the functions for remembered servers by driving a real view on
 * a stage from `setUpLogin`. Before each test, the local storage becomes the variable `stored`,
 * connecting does nothing, and `Login` gets fresh lists. A test changes these inputs first and
 * then calls `open`, because the view picks its server while it opens. Taps go through
 * `road.press`, and the results are read from the labels and from `GameConfig`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Msg } from '#framework/messages/Msg';
import { GameConfig } from '#platform/core/GameConfig';
import { LocalStore } from '#platform/core/LocalStore';
import { GameService } from '#platform/core/remote/GameService';
import type { List } from '#platform/kit/index';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Login } from '../Login';
import type { RecentServer, ServerRecord } from '../serverList';
import { recentServers, withStarted } from './rememberedServers';
import { ServerListView } from './ServerListView';
import { setUpLogin } from './testing';

const server = (region_id: number, svr_id: number, more: Partial<ServerRecord> = {}): ServerRecord => ({
  svr_id,
  region_id,
  region_name: `${region_id}区`,
  show_name: `s${svr_id}`,
  ip: '127.0.0.1',
  port: [30001],
  ...more,
});
/**
 * In region 1, the IDs 1 and 50 are the two ends of block 0, 51 starts block 1, and 120 is in
 * block 2. Server 120 has another region name, which the region list must not show.
 */
const SERVERS = [
  server(1, 1),
  server(1, 50),
  server(1, 51),
  server(1, 120, { region_name: '新区' }),
  server(2, 3, { platform: 'x' }),
];

let road: ReturnType<typeof setUpLogin>;
let stored: string | undefined;

beforeEach(() => {
  road = setUpLogin();
  stored = undefined;
  // Reads `stored` at the time of the call, so a test can still set it after this setup, and a
  // second view sees what the first one saved.
  vi.spyOn(LocalStore, 'get').mockImplementation(() => stored);
  vi.spyOn(LocalStore, 'set').mockImplementation((_, text) => void (stored = text));
  vi.spyOn(GameService, 'connect').mockImplementation(() => {});
  vi.stubGlobal('$serverData', { serverlist_new: 'list', recentlist: 1 });
  Msg.initPHE();
  // Copied because the view writes missing region fields into the records, which would carry over
  // to later tests.
  Login.serverList = SERVERS.map(each => ({ ...each }));
  Login.recentList = [];
});

afterEach(() => {
  Login.hideSmallLoading();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

function open(): ServerListView {
  const view = new ServerListView();
  view.open();
  return view;
}

/** Returns the displayed text of each row. */
const rows = (list: List) =>
  Array.from({ length: list.elementCount }, (_, index) => {
    const row = list.rendererAt(index) as any;
    return (row.labelDisplay ?? row.nameTxt).text;
  });

// The recent entries have no region, so the view puts them in region 1. The time '9' as a string
// equals the number 9, so the order of the entries decides. The stored text has unquoted keys,
// which plain JSON parsing would reject.
test.each<[what: string, recent: RecentServer[], stored: string | undefined, shown: string]>([
  ['the newest server of the last region', [], undefined, '2区     3服 '],
  [
    'the server that was used last',
    [
      { sid: 50, updatetime: 5 },
      { sid: 51, updatetime: 9 },
    ],
    undefined,
    '1区     51服 ',
  ],
  [
    'the first of two servers that were used at the same time',
    [
      { sid: 51, updatetime: 9 },
      { sid: 50, updatetime: '9' },
    ],
    undefined,
    '1区     51服 ',
  ],
  [
    'the server that the device has stored',
    [],
    '{rembers:[{svr_id:7,region_name:"旧",ip:"h",port:[1]}]}',
    '旧     7服 ',
  ],
  ['the newest server if the stored list has invalid entries', [], '{rembers:[null,{},7]}', '2区     3服 '],
  ["the newest server if the stored list can't be parsed", [], '{{{', '2区     3服 '],
])('the view selects %s first', (_, recent, text, shown) => {
  Login.recentList = recent;
  stored = text;
  expect(open().nameTxt.text).toBe(shown);
});

test('the player can choose a server by region and block, and start on it', () => {
  const view = open();
  road.press(view.curServerGroup);
  // The view starts on server 3, so region 2 with its only block is open already.
  expect([view.regionList.selectedItem.region_id, rows(view.serverList)]).toEqual([2, ['2区     3服']]);
  expect(rows(view.regionList)).toEqual(['历史服务器', '1区', '2区']);
  road.press(view.regionList.rendererAt(1)!);
  expect(rows(view.groupList)).toEqual(['101-150服', '51-100服', '1-50服']);
  road.press(view.groupList.rendererAt(2)!);
  expect(rows(view.serverList)).toEqual(['1区     50服', '1区     1服']);
  road.press(view.serverList.rendererAt(0)!);
  expect(view.nameTxt.text).toBe('1区     50服 ');
  road.press(view.startBtn);
  const { SVR_ID, SVR_HOST, SVR_PORT, REGION_ID } = GameConfig;
  expect([SVR_ID, SVR_HOST, SVR_PORT, REGION_ID, Login.platform]).toEqual([
    50,
    '127.0.0.1',
    30001,
    1,
    'kevo',
  ]);
  expect(GameService.connect).toHaveBeenCalledOnce();
  view.close();
  // With an empty list, the second view can only get server 50 from what the first one saved.
  Login.serverList = [];
  expect(open().nameTxt.text).toBe('1区     50服 ');
});

test.each<[what: string, layer: number, says: string]>([
  ['server', Layer.PROMPT, '请先选择服务器'],
  ['consent', Layer.FLOAT_PROMPT, '请勾选 "我已详细阅读并同意协议和隐私保护指引"'],
])('the start button shows a message instead of connecting if the %s is missing', (what, layer, says) => {
  if (what === 'server') Login.serverList = [];
  else vi.stubGlobal('userAgreement', '<b>协议</b>');
  const view = open();
  expect(view.agreementBtn.visible).toBe(what === 'consent');
  view.agreementBtn.selected = false;
  road.press(view.startBtn);
  const [alert] = LayerManager.getLayer(layer).children as any[];
  expect(alert.txtMsg.text).toBe(says);
  expect(GameService.connect).not.toHaveBeenCalled();
});

test('a tap on a link in the consent opens the document and does not change the check box', () => {
  vi.stubGlobal('userAgreement', '<b>协议</b>');
  const view = open();
  const text = view.agreementBtn.labelDisplay!;
  const { elements } = text.lines[0];
  const link = elements.find(element => element.link === 'userAgreement')!;
  const { x, y } = text.toGlobal({ x: link.x + 4, y: text.height / 2 });
  const { touch } = view.stage!;
  touch.ignoredSince = Number.NEGATIVE_INFINITY;
  // The first tap is 4 pixels inside the link, the second is further left by the link's offset,
  // near the start of the text.
  for (const at of [x, x - link.x]) {
    touch.begin(at, y);
    touch.end(at, y);
    expect(view.agreementBtn.selected).toBe(true);
    expect([view.titleTxt.text, view.postTxt.text, view.postGroup.visible]).toEqual([
      '用户协议',
      '协议',
      true,
    ]);
    if (at === x) road.press(view.postCloseBtn);
    view.postGroup.visible = at === x;
  }
});

// A new server pushes out only the last entry, so six remembered servers stay six. One that is
// remembered already moves to the front, and none is dropped.
test.each<[remembered: number[], started: number, then: number[]]>([
  [[1, 2, 3, 4], 5, [5, 1, 2, 3]],
  [[1, 2, 3, 4], 3, [3, 1, 2, 4]],
  [[1, 2, 3, 4, 5, 6], 7, [7, 1, 2, 3, 4, 5]],
  [[], 1, [1]],
])(
  'if %j are the remembered servers and the player starts on server %i, withStarted returns %j',
  (remembered, started, then) => {
    const list = withStarted(
      remembered.map(id => server(1, id)),
      server(1, started),
    );
    expect(list.map(({ svr_id }) => svr_id)).toEqual(then);
  },
);

// Server 777 isn't in the list, so it copies from server 1, and the name '1区' replaces its own
// '默认'. Region 9 has no server, so its entry is left out.
test('a merged server gets the address of the first server of its region', () => {
  const recent = [
    { sid: 50, region_id: 1, updatetime: 1 },
    { sid: 777, region_id: 1, region_name: '默认', updatetime: 2 },
    { sid: 1, region_id: 9, updatetime: 3 },
  ];
  const servers = recentServers(SERVERS, recent);
  expect(
    servers.map(({ svr_id, region_name, show_name, ip }) => [svr_id, region_name, show_name, ip]),
  ).toEqual([
    [777, '1区', 's777', '127.0.0.1'],
    [50, '1区', 's50', '127.0.0.1'],
  ]);
});
