import { askToPay } from './cashier';
import { ask } from './dialog';
import { passport } from './passport';

// Simulates the apps in which mini-games run. "host.html?platform=wxgame" starts the game in one of them. The table
// `HOSTS` below contains all names. With "&fails=login,share", the first call of each of these services fails. With
// "&silent=login", the first call of this service gets no answer.

type Service = (...values: any[]) => unknown;
type Services = Record<string, unknown>;

interface Host {
  /** Members that the app adds to the global object `platform`. */
  readonly own?: Services;
  /** Global variables that the app adds to the page. */
  readonly page?: Services;
  /** Data that the app adds to the result of the login. */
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

/** Returns a service that only writes its arguments to the console. */
const told =
  (what: string): Service =>
  (...values) =>
    console.log(`host: ${what}`, ...values);

/** Returns a service that calls its last argument with the values in `answer`. */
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

/** Global functions that exist only in the two apps which load the game in several packages. */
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

/** Simulated screen recorder. It records nothing, but reports success. */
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
      // An answer means that the player must take a break. The app only answers if the address contains "fails=rest".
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

/** Simulates the app that the address of the page names. Returns false if the address names none. */
export function playHost(address: string): boolean {
  const query = new URLSearchParams(address);
  const name = query.get('platform') ?? '';
  if (!Object.hasOwn(HOSTS, name)) return false;
  [fails, silent] = ['fails', 'silent'].map(key => new Set(query.get(key)?.split(',')));
  const host = HOSTS[name];
  // For "fails=pay", reports an iPhone, because the game refuses payments only on iPhones.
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
    // Loads nothing, because the page has already loaded all scripts. Only calls the listener.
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
