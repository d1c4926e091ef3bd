import { App } from '#platform/core/App';
import { callNative, onNative, type PageFunctions, pageHas } from '#platform/core/bridge';
import { Functor } from '#platform/core/Functor';
import { loginData } from '../platformLogin';

type Rec = Record<string, unknown>;

/** Address of the operator's server for reports and notices. Empty means the page's own server. */
const API = import.meta.env.VITE_API ?? '';

const request = (path: string, query: Rec): Promise<Response> =>
  fetch(`${API}${path}?${getUrlString(query)}&t=${Date.now()}`);

function getUrlString(query: Rec): string {
  return Object.entries(query)
    .map(([key, value]) => `${key}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&');
}

/** Sends a report to the operator. Failures are ignored. */
function cp_point(query: Rec): void {
  const point: Rec = { ...query, clienttype: 0, platform: 'kq' };
  request('/api/point', point).then(
    ({ status }) => {
      if (status === 200) console.log(`数据上报成功 uid:${point.uid}, arrive :${point.arrive}`);
    },
    () => {},
  );
}

/**
 * Reports to the operator that the player has reached a step of the login. `arrive` is the operator's number of the
 * step.
 */
const reportStep = (arrive: number, uid: unknown, svr_id: unknown) => cp_point({ uid, svr_id, arrive });

async function getNotice(channel: unknown, uid: unknown, callback: (notice: Rec) => unknown): Promise<void> {
  const query = { channel: loginData()?.platform || channel, uid };
  const text = await request('/api/notice', query).then(
    response => (response.status === 200 ? response.text() : ''),
    () => '',
  );
  callback(Functor.parse(text) ?? {});
}

/** Starts a payment. Adds `wid` to `userdata`, because the operator reads it there. */
function sdk_buyGoods(order: Rec): void {
  const userdata = { ...Functor.parse(order.userdata as string), wid: order.wid };
  callNative('gamepay', JSON.stringify({ ...order, userdata: JSON.stringify(userdata) }));
}

/**
 * Returns the resolution of the canvas, relative to that of the screen. On tall screens of medium resolution, the
 * canvas is 750 pixels wide.
 */
function getResolutionScale(pixelRatio: number): number {
  const { clientWidth = 0, clientHeight = 0 } = document.getElementById('game') ?? {};
  const width = clientWidth * pixelRatio;
  const isTooFine = clientHeight / clientWidth > 1.5 && width > 750 && clientHeight * pixelRatio < 2000;
  const scale = isTooFine ? 750 / width : 1;
  console.log('getResolutionScale', { clientWidth, clientHeight, pixelRatio, scale });
  return scale;
}

const toNative =
  (name: 'SDKRegister' | 'SDKEnterGame' | 'SDKRoleLevelUp' | 'SDKEnterServer') => (record: Rec) =>
    callNative(name, JSON.stringify(record));

/** Functions that the page offers to the game inside the native app. */
const functions = {
  getUrlString,
  cp_point,
  getNotice,
  sdk_buyGoods,
  getResolutionScale,
  sdk_report_oath: (_channel, uid) => reportStep(2, uid, 0),
  sdk_report_createrole: (_channel, uid, serverId) => reportStep(3, uid, serverId),
  sdk_report_enter: (_channel, _rid, uid, serverId) => reportStep(4, uid, serverId),
  sdk_report_entercreate: (_channel, uid, serverId) => reportStep(5, uid, serverId),
  sdk_logout: () => callNative('SDKLoginout'),
  registerRebootApp: () => onNative('rebootApp', () => location.reload()),
  SDKRegister: toNative('SDKRegister'),
  SDKEnterGame: toNative('SDKEnterGame'),
  SDKRoleLevelUp: toNative('SDKRoleLevelUp'),
  SDKEnterServer: toNative('SDKEnterServer'),
} satisfies Partial<PageFunctions>;

/**
 * Defines the functions of the page. Developer pages only need the notice, and `sdk_buyGoods`, which the shop calls
 * without a check. Mini-game hosts define their own functions.
 */
export function definePageFunctions(): void {
  if (App.isMobileNative) Object.assign(globalThis, functions);
  else if (!pageHas('sdk_buyGoods')) Object.assign(globalThis, { getNotice, sdk_buyGoods });
}
