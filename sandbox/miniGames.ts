import { askToPay } from './cashier';
import { ask } from './dialog';
import { passport } from './passport';

// Hosts of mini-games, played around the page as far as the game asks for them: "host.html?platform=wxgame", or any
// other of the table below. "&fails=login,share" has these services fail when they are first called, and work from
// then on; "&silent=login" has them say nothing that first time.

type Service = (...values: any[]) => unknown;
type Services = Record<string, unknown>;

interface Host {
  /** What its own object offers. */
  readonly own?: Services;
  /** What it puts into the page. */
  readonly page?: Services;
  /** What its login adds. */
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

/** What a real one would pass on to its operator. */
const told =
  (what: string): Service =>
  (...values) =>
    console.log(`host: ${what}`, ...values);

/** Calls back, as the last value asks. */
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

/** Two hosts have loaded the first files of the game in packages. */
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

/** Films nothing, and says that it did. */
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
      // Calls back when the player must rest.
      checkRest: service('rest', told('lets him play on'), answers()),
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

/** Whether the page's address names a host, which then stands around the page. */
export function playHost(address: string): boolean {
  const query = new URLSearchParams(address);
  const name = query.get('platform') ?? '';
  if (!Object.hasOwn(HOSTS, name)) return false;
  [fails, silent] = ['fails', 'silent'].map(key => new Set(query.get(key)?.split(',')));
  const host = HOSTS[name];
  // One that refuses payments does so for players with an iPhone.
  const payment = fails.has('pay') ? { isIOS: 1 } : {};
  const data = { ...host.login, ...payment };
  page.platform = {
    name,
    init: service(
      'init',
      async () => {},
      () => Promise.reject(new Error('The host does not start')),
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
    // The page has loaded all of them by itself.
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
