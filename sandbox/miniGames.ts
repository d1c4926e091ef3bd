import { askToPay } from './cashier';
import { ask } from './dialog';
import { passport } from './passport';

// Simulates the hosts of mini-games: "host.html?platform=wxgame", or another name from the table below.
// "&fails=login,share" makes the first call of these services fail, and "&silent=login" leaves it without an answer.

type Service = (...values: any[]) => unknown;
type Services = Record<string, unknown>;

interface Host {
  /** Members of the host's `platform` object. */
  readonly own?: Services;
  /** Global members of the page. */
  readonly page?: Services;
  /** Additional login data. */
  readonly login?: Services;
}

const page = globalThis as any;
let rid = 0;
let [fails, silent] = [new Set<string>(), new Set<string>()];

function service(name: string, works: Service, refuses: Service = () => undefined): Service {
  return (...values) => {
    if (silent.delete(name)) return new Promise(() => {});
    return (fails.delete(name) ? refuses : works)(...values);
  };
}

/** Creates a function that logs its call. */
const told =
  (what: string): Service =>
  (...values) =>
    console.log(`host: ${what}`, ...values);

/** Creates a function that calls back: its last argument is the callback. */
const answers =
  (...answer: unknown[]): Service =>
  (...values) =>
    setTimeout(() => values.at(-1)(...answer), 50);

const whenSure =
  (text: string, yes: string, then: Service): Service =>
  async (...values) =>
    (await ask({ text: `${text}（沙盒）`, yes, no: '取消' })) && then(...values);

const getSystemInfo = service('system', () => ({
  model: 'Sandbox',
  screenWidth: innerWidth,
  screenHeight: innerHeight,
}));

/** Additional members of the two hosts that load the game in packages. */
const packed: Services = {
  loadThemePackage: service('packages', answers()),
  loadScriptPackage: service('packages', answers()),
  triggerGC: told('collects garbage'),
  getXyxLoadBg: service(
    'background',
    (done: Service) => {
      const picture = new Image();
      picture.onload = () => done(picture);
      picture.onerror = () => done();
      picture.src = '/resource/assets/res/preload/bg_2.jpg';
    },
    answers(),
  ),
};

let started = (): void => {};
let stopped = (_: { videoPath?: string }): void => {};
let patience = 0;

/** Screen recorder that only reports success. */
const recorder = {
  mark: { width: 60, height: 20 },
  onStart: (listener: typeof started) => (started = listener),
  onStop: (listener: typeof stopped) => (stopped = listener),
  start: service(
    'recorder',
    ({ duration }: { duration: number }) => {
      patience = window.setTimeout(recorder.stop, duration * 1000);
      setTimeout(started);
    },
    () => setTimeout(() => stopped({})),
  ),
  stop() {
    clearTimeout(patience);
    setTimeout(() => stopped({ videoPath: 'sandbox.mp4' }));
  },
};

const HOSTS: Readonly<Record<string, Host>> = {
  wxgame: {
    own: {
      getSystemInfo,
      requestSubscribeMessage: service(
        'subscribe',
        async ({ tmplIds: [id], success }) =>
          success({
            errCode: 0,
            [id]: (await ask({ text: '接收通知（沙盒）', yes: '允许', no: '拒绝' })) ? 'accept' : 'reject',
          }),
        ({ fail }) => fail('sandbox'),
      ),
    },
    page: packed,
  },
  qqgame: { page: { ...packed, sdk_getStarBalance: service('balance', answers(0, '', 88), answers()) } },
  hortormini: {
    own: {
      isCertification: false,
      // Calls back if the player must take a break.
      checkRest: service('rest', told('the player may go on'), answers()),
    },
    page: {
      reportUserInfo: told('player'),
      postGameLog: told('log'),
      setCertification: service('certification', (_name, _identity, done: Service) => {
        page.platform.isCertification = true;
        done();
      }),
    },
    login: { realname: 1 },
  },
  oppogame: { own: { showActiveCode: () => false } },
  vivogame: {},
  bytedance: {
    own: {
      getSystemInfo,
      recorder,
      showToast: told('says'),
      share: service(
        'share',
        whenSure('分享视频', '分享', ({ done }) => done()),
        ({ done }) => done(),
      ),
    },
  },
};

/** Starts the host that the page's address names. Returns false if there is none. */
export function playHost(address: string): boolean {
  const query = new URLSearchParams(address);
  const name = query.get('platform') ?? '';
  if (!Object.hasOwn(HOSTS, name)) return false;
  [fails, silent] = ['fails', 'silent'].map(key => new Set(query.get(key)?.split(',')));
  const host = HOSTS[name];
  // Payments only fail on iPhones.
  const payment = fails.has('pay') ? { isIOS: 1 } : {};
  const data = { ...host.login, ...payment };
  page.platform = {
    name,
    init: service(
      'init',
      async () => {},
      () => Promise.reject(new Error('The host failed to start, because the address contains "fails=init"')),
    ),
    login: service(
      'login',
      async () => ({ errcode: 0, data: { ...passport(name), ...data } }),
      async () => ({ errcode: 1 }),
    ),
    async showDialog(title: string, text: string, hasCancel: boolean, closed: () => void) {
      await ask({ text: `${title}：${text}`, yes: '确定', no: hasCancel ? '取消' : undefined });
      closed();
    },
    ...host.own,
  };
  Object.assign(page, {
    // The page has already loaded all scripts.
    loadScripts: service('packages', answers()),
    sdk_logout: () => location.reload(),
    sdk_buyGoods: service('pay', askToPay, told('takes no money')),
    sdk_showShare: service(
      'share',
      whenSure('分享给好友', '分享', () => page.$share_callback()),
    ),
    SDKEnterGame: (player: { rid: number }) => (rid = player.rid),
    sdk_showFocus: whenSure('关注公众号', '关注', () =>
      fetch(`/sandbox/follow?rid=${rid}`, { method: 'POST' }),
    ),
    sdk_desktop: told('adds an icon'),
    sdk_showService: told('opens the service'),
    sdk_openBox: told('opens the box'),
    ...host.page,
  });
  return true;
}
