/*
 * Runs the real login code against a simulated server in the same process, from the first
 * connection to the creation of the player's entity. `start` puts `Main` on a new stage, the
 * replaced `dial` leads its packets to `world`, and `server` delivers the files. The clock is
 * simulated, so nothing arrives until a test advances it with `pass` or directly. Tests then
 * compare `shown`, the open login screens or the character, and `texts()`, the open dialogs. Many
 * tests replace `dial` or set refusals in `world` to cause trouble, and `beforeEach` rebuilds this
 * shared state.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import '#sandbox/server/account';
import { answer } from '#sandbox/server/core/area';
import { World } from '#sandbox/server/core/World';
import '#sandbox/server/gateway';
import { Dump } from '#calls';
import { Config } from '#data/Config';
import { stub } from '#data/testing';
import type { Dialog } from '#framework/prompts/Dialog';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { EntityManager } from '#platform/core/entity/EntityManager';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { GameConfig } from '#platform/core/GameConfig';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { SocketService } from '#platform/core/remote/SocketService';
import { until } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { ask } from '#sandbox/dialog';
import { playHostOnce } from '#sandbox/miniGames.testing';
import { zip } from '#sandbox/zip';
import '#platform/kit/index';
import { ResManager } from '#platform/resources/ResManager';
import { TestServer } from '#platform/resources/testServer';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import '#ui/registration/Game';
import { Account } from './Account';
import { Login } from './Login';
import { Main } from './Main';
import { laterBundles } from './preloadGame';
import { RpcStatic } from './RpcStatic';

// Answers the questions of the simulated mini-game host with yes, and records them for the tests
// at the end.
vi.mock('#sandbox/dialog', () => ({ ask: vi.fn(async () => true) }));

// Names of the open login screens. After the login, contains "Player" with the name of the character.
let shown: string[];
// Registers simulated login screens. Each screen only adds its name to `shown`, and removes the name again.
for (const name of ['LoginView', 'CreateRole', 'ServerListView']) {
  // These are names such as `login.CreateRole`, which `Account` passes to `Login.switchUI`.
  classes.register(
    `login.${name}`,
    class {
      open() {
        shown.push(name);
        Login.checkPreload(false);
      }
      close() {
        // Removes a single entry. A screen that was opened twice but closed once therefore stays
        // in the list, and the comparison with `shown` fails.
        shown.splice(shown.indexOf(name), 1);
      }
    },
  );
}

/** Simulated entity of the player, with only the members that the login needs. */
class Player extends GameEntity {
  static count = 0;
  static in: Player | undefined = undefined;
  /**
   * `declare` adds only the type. A normal field could be set to undefined after the base
   * constructor, and a name assigned there would be lost.
   */
  declare name: string;
  override onCreate() {
    Player.count++;
    Player.in = this;
    Login.hasLoginSucc = true;
    Login.isAutoLogin = false;
    // Closes the last login screen, so that `shown` contains nothing but the character after a
    // successful login.
    Login.closeLastUI();
    shown.push(`Player ${this.name}`);
  }
  onReqEncounterAward() {
    App.dispatch(Events.ladderAwardKnown, { canGet: false });
  }
  override onDestroy() {
    // After a reconnect, `onCreate` adds the character again. Without this removal, the list would
    // contain it twice.
    shown = shown.filter(each => !each.startsWith('Player'));
    super.onDestroy();
  }
}
classes.register('Player', Player);

const nothing = () => {};
stub('SystemAlertManager', {
  instance: { init: nothing, initSystemNotice: nothing, onDisconnect: nothing, showSystemAlert: nothing },
});

// The server's answer arrives in `onReqEncounterAward` of the simulated player above. That method
// ignores the three values and reports that there is no award.
answer('Player', { reqEncounterAward: player => player.client.onReqEncounterAward(0, 0, false) });

/**
 * Shallow copy of the state that `Login` has before the first test. `beforeEach` writes it back,
 * because `Login` is shared by all tests. Objects inside it are not copied, so changes within them
 * would remain.
 */
const untouched = { ...Login };
let world: World;
let server: TestServer;
let errors: unknown[];

beforeEach(() => {
  // Only these functions are simulated. Others, such as `setImmediate`, stay real, so work that
  // doesn't depend on these timers goes on while the clock stands still.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
  errors = [];
  // Collects errors of the client and drops messages of other levels. `afterEach` fails the test
  // if anything was collected, so a test that expects errors must empty the list itself.
  vi.spyOn(GameLog, 'write').mockImplementation((level, parts) => {
    if (level === 'error') errors.push(...parts);
  });
  vi.stubGlobal('$gameDebug', '1');
  Object.assign(Login, untouched);
  shown = [];
  // A line in the server's log throws at once, in contrast to the client's errors, which are
  // compared after the test.
  world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  SocketService.instance.dial = world.dial;
  // The index names `config.jpg`, but the file itself is missing here. The tests of the mini-game
  // hosts add it.
  server = new TestServer({
    'resource/default.res.json': {
      groups: { config: ['data'], config_zip: ['config_jpg'] },
      items: { data: 'data.json', config_jpg: { path: 'config.jpg', kind: 'bytes' } },
    },
    'resource/data.json': { MsgData: [] },
    'resource/default.thm.json': { skins: [] },
  });
});

afterEach(() => {
  // Compared before the teardown, so that messages caused by disconnecting don't count.
  expect(errors).toEqual([]);
  // This connection never opens. If the client tries to connect during the teardown, it doesn't
  // reach the world of the finished test.
  SocketService.instance.dial = () => ({ send() {}, close() {} });
  GameService.disconnect();
  GameService.removeEntities();
  RpcStatic.instance.onDisconnect();
  screen.stage!.removeChildren();
  // The real timers return only after disconnecting, so that timers which the steps above start or
  // clear are still the simulated ones.
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** Advances the fake timers, so that packets and files arrive. */
async function pass(ms = 50): Promise<void> {
  // Advances in steps of at most 50 ms, for example 50, 50 and 20 for 120 ms. Waiting for the
  // files after each step allows a timer that starts when a file arrives to run within the same
  // call.
  for (let left = ms; left > 0; left -= 50) {
    await vi.advanceTimersByTimeAsync(Math.min(left, 50));
    await server.settled();
  }
}

/**
 * `page` contains the parameters of the page's address, such as `account`. If `ms` is 0, the loop
 * in `pass` doesn't run, and the test continues before the clock has moved.
 */
async function start(page: object, ms = 200): Promise<void> {
  vi.stubGlobal('$param', page);
  const stage = new Stage();
  screen.stage = stage;
  stage.addChild(new Main());
  await pass(ms);
}

/** Returns the dialogs that are open. */
const windows = () =>
  [Layer.PROMPT, Layer.LOADING].flatMap(id => LayerManager.getLayer(id).children as unknown as Dialog[]);
const texts = () => windows().map(({ txtMsg }) => txtMsg.text);
/**
 * Taps a button of the first dialog, where prompts come before the dialogs of the loading layer.
 * Throws if no dialog is open.
 */
const press = (button: 'sureBtn' | 'cancelBtn' | 'closeBtn') => windows()[0][button].dispatch('tap');
const drop = () => [...world.sessions][0].drop();

test('a new player creates a character, and gets the same character at the next login', async () => {
  await start({ inputAccount: 1 });
  expect(shown).toEqual(['LoginView']);
  Account.instance.accountLogin('li', '');
  await pass();
  expect(shown).toEqual(['CreateRole']);
  // The limit is 6 characters. This name has 7, the next one has 9 with its tags, and the third is
  // empty after trimming. These refusals send no request and leave `_createRoleName` empty, so the
  // fourth call can still send one.
  expect(Account.instance.createRole('李白李白李白李', 1, 1)).toBe(false);
  expect(Account.instance.createRole('<b>李白</b>', 1, 1)).toBe(false);
  expect(Account.instance.createRole('  ', 1, 1)).toBe(false);
  expect(Account.instance.createRole(' 李白 ', 1, 1)).toBe(true);
  await pass();
  expect(shown).toEqual(['Player 李白']);

  // `$param` contains no account here. The login after the reconnect has to take it from
  // `GameConfig.PARAMS`, where `accountLogin` has stored it.
  drop();
  await pass();
  expect(texts()).toEqual(['断开连接']);
  press('sureBtn');
  await pass();
  expect(shown).toEqual(['Player 李白']);
  expect(windows()).toEqual([]);
});

test('logs in the account in the page address, and asks for a name only after all random names were refused', async () => {
  await start({ inputAccount: 1, account: 'li' });
  expect(shown).toEqual([expect.stringContaining('Player ')]);
  const named = vi.fn();
  App.addL('get_name_result', named);
  // The account already has a character. `onGetName` must therefore raise the event once, but must
  // not create another character.
  Account.instance.getName(1);
  await pass();
  App.removeL('get_name_result', named);
  expect([named.mock.calls.length, shown]).toEqual([1, [expect.stringContaining('Player ')]]);

  // The next login must use `du`, which has no character yet, and not `li`, which is still stored
  // in `GameConfig.PARAMS`.
  vi.stubGlobal('$param', { inputAccount: 1, account: 'du' });
  Login.hasLoginSucc = false;
  // For a code in `NAME_REFUSALS`, `onCreateRole` requests another name after the first four
  // refusals. The fifth one makes `#namesTried` 5, which is no longer below `NAME_TRIES`, so the
  // player is asked.
  world.refusals.name = true;
  drop();
  await pass();
  press('sureBtn');
  await pass(200);
  expect(shown).toEqual(['CreateRole']);
});

test('a double tap on a slow line creates only one character, and a refused one can be tried again', async () => {
  await start({ inputAccount: 1 });
  Account.instance.accountLogin('li', '');
  await pass();
  const answered = vi.spyOn(Account.prototype, 'onCreateRole');
  const create = async () => {
    // The string only makes the loop run twice. The second call finds `_createRoleName` set, and
    // returns true without sending a request.
    for (const _ of 'ab') Account.instance.createRole('李白', 1, 1);
    await pass();
  };
  world.refusals.name = true;
  await create();
  world.refusals.name = false;
  await create();
  // Four calls lead to two answers, one for each round. The second round can send its request
  // because the refusal has cleared `_createRoleName`.
  expect([answered.mock.calls.length, shown]).toEqual([2, ['Player 李白']]);
});

/** Phases in which the connection is lost, and the screen that is visible after the client has connected again. */
const PHASES: readonly { phase: string; reach(): Promise<unknown>; after: string }[] = [
  { phase: 'handshake', reach: async () => {}, after: 'LoginView' },
  { phase: 'login', reach: pass, after: 'LoginView' },
  {
    phase: 'role creation',
    // Only `old` has a character in this world, so `new` gets as far as the creation screen.
    // Although `accountLogin` has stored the account, the client must ask for it again after the
    // reconnect.
    async reach() {
      await pass();
      Account.instance.accountLogin('new', '');
      await pass();
      expect(shown).toEqual(['CreateRole']);
    },
    after: 'LoginView',
  },
  {
    phase: 'loading',
    async reach() {
      await pass();
      Account.instance.accountLogin('old', '');
      await pass();
      // Makes sure that the phase is really reached: character 7 is known, but loading is
      // unfinished. The value 2 would mean that the messages are loaded.
      expect([Login.preLoadStatu, Account.instance.selectedRid]).toEqual([1, 7]);
      // The bundle with the game's code arrives while the connection is lost.
      setTimeout(arrive, 20);
    },
    after: 'LoginView',
  },
  {
    phase: 'play',
    async reach() {
      await pass();
      Account.instance.accountLogin('old', '');
      await pass();
      expect(shown).toEqual(['Player 李白']);
    },
    after: 'Player 李白',
  },
];

/**
 * Lets the game's bundle arrive. The test below replaces it when the client requests the bundle,
 * so `reach` must not read it earlier.
 */
let arrive = () => {};

test.each(PHASES)(
  'the client connects again if the connection is lost during the $phase',
  async ({ phase, reach, after }) => {
    // The bundle waits for `arrive` only in the phase `loading`. In the other phases, it is
    // available at once.
    laterBundles.game = () =>
      new Promise<void>(resolve => (phase === 'loading' ? (arrive = resolve) : resolve()));
    world.characters.set(7, { rid: 7, account: 'old', svrId: 1, props: { name: '李白' }, areas: {} });
    await start({ inputAccount: 1 }, 0);
    // Continues as soon as the server has a session, so that the phase `handshake` can cut the
    // connection as early as possible.
    await until(() => expect(world.sessions.size).toBe(1));
    await reach();
    drop();
    // In the phase `loading`, the timer of 20 ms from `reach` fires within these 50 ms. The bundle
    // thus arrives while the dialog is open, and must not start the game for character 7.
    await pass();
    expect(texts()).toEqual(['断开连接']);
    press('sureBtn');
    await pass(200);
    expect([shown, texts()]).toEqual([[after], []]);
  },
);

test('a player whom the server has disconnected sees the reason and the available choices', async () => {
  const reload = vi.fn();
  vi.stubGlobal('sdk_logout', reload);
  world.refusals.version = true;
  await start({ inputAccount: 1 });
  expect(texts()).toEqual(['游戏版本不符，请重新进入游戏或者更新游戏客户端！']);
  expect(windows()[0].cancelBtn.label).toBe('刷新');
  world.refusals.version = false;
  press('sureBtn');
  await pass(200);
  expect([shown, texts()]).toEqual([['LoginView'], []]);

  // After this refusal, the main button is the one that reloads, whereas the wrong version above
  // offered that as the second choice. Closing the dialog has to call `sdk_logout`, too.
  [...world.sessions][0].refuse(2);
  await pass(1000);
  expect(texts()).toEqual(['帐号已在其他地方登录']);
  expect(windows()[0].sureBtn.label).toBe('刷新');
  press('closeBtn');
  expect(reload).toHaveBeenCalledOnce();
});

test('the client connects again after the server was unreachable for a minute', async () => {
  await start({ inputAccount: 1, account: 'li' });
  // The name of the character is random, so it is kept for the comparison at the end.
  const [player] = shown;
  SocketService.instance.dial = (_, { closed }) => {
    setTimeout(closed, 20);
    return { send() {}, close() {} };
  };
  drop();
  // Makes 12 rounds of 1000 + 4000 ms, which is one minute. In each round, the failed attempt must
  // have opened the dialog again.
  for (let second = 0; second < 60; second += 5) {
    await pass(1000);
    expect(texts()).toEqual(['断开连接']);
    press('sureBtn');
    await vi.advanceTimersByTimeAsync(4000);
  }
  // The server accepts the connection but sends nothing.
  SocketService.instance.dial = (_, { opened }) => {
    setTimeout(opened);
    return { send() {}, close() {} };
  };
  press('sureBtn');
  // There is no dialog after 14 seconds, but there is one after 16. The client's time limit for an
  // answer lies between them.
  await vi.advanceTimersByTimeAsync(14_000);
  expect(texts()).toEqual([]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(texts()).toEqual(['断开连接']);

  SocketService.instance.dial = world.dial;
  press('sureBtn');
  await pass();
  expect([shown, texts()]).toEqual([[player], []]);
});

test('the login succeeds even if each answer of the server takes 14 seconds', async () => {
  // Stays just below the time limit that the previous test measures. The limit must start again
  // with each answer, because the whole login takes far longer than 16 seconds.
  world.lag = 14_000;
  await start({ inputAccount: 1, account: 'li' }, 150_000);
  expect([shown, texts()]).toEqual([[expect.stringContaining('Player ')], []]);
});

test.each(['getName', 'createRole', 'startGame'] as const)(
  'the client reports a lost connection if the server does not answer %s',
  async name => {
    let isSilent = false;
    // Requests still reach the server, and only its packets to the client are dropped. The server
    // may therefore have created the character although the client never learns of it.
    SocketService.instance.dial = (address, { opened, received, closed }) =>
      world.dial(address, { opened, closed, received: packet => isSilent || received(packet) });
    // Kept from before the spy is installed. The replacement calls it, and would call itself if it
    // looked the method up on the prototype.
    const ask: (...values: any[]) => any = Account.prototype[name];
    const asked = vi.spyOn(Account.prototype, name).mockImplementation(function (
      this: Account,
      ...values: any[]
    ) {
      isSilent = true;
      return ask.apply(this, values);
    });
    await start({ inputAccount: 1, account: 'li' });
    await vi.advanceTimersByTimeAsync(16_000);
    expect(texts()).toEqual(['断开连接']);

    // The new connection uses the same `dial`, so packets must pass again before the tap. The spy
    // must be gone as well, or the next login would silence the server once more.
    isSilent = false;
    asked.mockRestore();
    press('sureBtn');
    await pass(200);
    expect([shown, texts()]).toEqual([[expect.stringContaining('Player ')], []]);
    // No time limit of the interrupted login may be left that reports a lost connection later.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(texts()).toEqual([]);
  },
);

test('after a return from the background, only a dead connection ends the game, but not a slow one', async () => {
  let lag = 0;
  SocketService.instance.dial = (address, { opened, received, closed }) =>
    world.dial(address, {
      opened,
      closed,
      received: packet => (lag ? setTimeout(received, lag, packet) : received(packet)),
    });
  await start({ inputAccount: 1, account: 'li' });
  // Sends the page to the background, lets the date jump by `ms`, and gives the client 10 seconds
  // after the return. `setSystemTime` changes the date without running the timers that would be
  // due.
  const sleep = async (ms: number) => {
    screen.stage!.dispatch('deactivate');
    await vi.advanceTimersByTimeAsync(10_100);
    // Timers don't run while the page is in the background.
    vi.setSystemTime(Date.now() + ms);
    screen.stage!.dispatch('activate');
    await vi.advanceTimersByTimeAsync(10_000);
  };
  lag = 5000;
  await sleep(600_000);
  expect(texts()).toEqual([]);
  // This delay is more than 11 days, so no answer arrives during the test. It is still below 2 **
  // 31 - 1, the longest delay that `setTimeout` accepts.
  lag = 1e9;
  await sleep(600_000);
  expect(texts()).toEqual(['断开连接']);
});

test('a hundred reconnects leave no timers, display objects, entities or listeners behind', async () => {
  await start({ inputAccount: 1, account: 'li' });
  // Copied, because `onCreate` adds to the array in `shown`.
  const player = [...shown];
  const reconnect = async () => {
    drop();
    await vi.advanceTimersByTimeAsync(1000);
    press('sureBtn');
    await pass(100);
    expect(shown).toEqual(player);
  };
  const count = () => ({
    timers: vi.getTimerCount(),
    displays: displaysIn(screen.stage!),
    entities: (EntityManager.instance as any).entities.size,
    events: [...(App as any).bus.values()].reduce((sum, { size }) => sum + size, 0),
    sessions: world.sessions.size,
  });
  // The first reconnect may create objects that are kept and used again. It comes before the first
  // count, so that they aren't mistaken for leaks.
  await reconnect();
  const before = count();
  for (let i = 0; i < 100; i++) await reconnect();
  expect(count()).toEqual(before);
});

/**
 * Counts the descendants of an object without the object itself. If one of two children has three
 * children of its own, the result is 2 + 3 = 5.
 */
function displaysIn({ children }: { children: readonly any[] }): number {
  return children.reduce((sum, child) => sum + displaysIn(child), children.length);
}

const SERVER = {
  svr_id: 3,
  region_id: 1,
  region_name: '一区',
  show_name: '落霞',
  ip: 'game',
  port: ['30001'],
};

describe('the login in a native app', () => {
  const asked: string[] = [];
  /** Simulated functions of the native app, by the name of the call. */
  let native: Record<string, (text: string) => void>;
  // Calls the client as the native app does. Within this block, it hides the imported function
  // `answer`.
  const answer = (name: string, text: string) => (globalThis as any).$nativeAnswer(name, text);

  beforeEach(() => {
    asked.length = 0;
    const data = { uid: 7, platform: 'kevo', index_version: 'debug', serverlist_new: 'list', recentlist: 1 };
    native = {
      getServerData: () => answer('onGetServerData', JSON.stringify(data)),
      checkUpdate: () => answer('updateFinish', '0'),
    };
    vi.stubGlobal('platform', { name: 'android' });
    vi.stubGlobal('$serverData', undefined);
    vi.stubGlobal('$nativeCall', (name: string, text: string) => {
      asked.push(name);
      setTimeout(() => native[name]?.(text));
    });
    server.files.list = { serverlist: [{ ...SERVER, svr_id: 2 }, SERVER], recentlist: [] };
  });

  test('a new player is connected to the newest server', async () => {
    await start({});
    expect({ ...GameConfig }).toMatchObject({ SVR_ID: 3, REGION_ID: 1, SVR_HOST: 'game', SVR_PORT: 30001 });
    expect(shown).toEqual(['CreateRole']);
    expect(asked).toEqual(['getServerData', '@onState', 'checkUpdate']);
  });

  test('a new player is connected to the recommended server, even if the list has no regions', async () => {
    // `server2` lacks the region, whereas the recommendation names region 1 and gives the ID as
    // the text "2". The client must match them nevertheless, and store the ID as a number.
    const { region_id, ...server2 } = { ...SERVER, svr_id: 2 };
    server.files.list = { serverlist: [server2, SERVER], recommend: { svr_id: '2', region_id } };
    await start({});
    expect(GameConfig.SVR_ID).toBe(2);
  });

  test('a player with recent servers can choose a server', async () => {
    server.files.list = { serverlist: [SERVER], recentlist: [{ sid: 3 }] };
    await start({});
    expect(shown).toEqual(['ServerListView']);
  });

  test('the resources are updated before the login if the player agrees', async () => {
    native.checkUpdate = () => answer('showUpdateDialog', '');
    // The client sends "1" if the player agrees. The answer "0" then lets the login continue, and
    // "1" leads to the message about an unfinished update.
    native.startUpdate = text => answer('updateFinish', text === '1' ? '0' : '1');
    await start({});
    expect(texts()).toEqual(['您有新的游戏资源要下载']);
    press('cancelBtn');
    await pass();
    expect(texts()).toEqual(['游戏资源更新未完成']);
    // This tap starts the update again, so the question returns. The next tap agrees to it, and
    // `startUpdate` finally answers "0".
    press('sureBtn');
    await pass();
    press('sureBtn');
    await pass();
    expect(shown).toEqual(['CreateRole']);
  });

  // The first two lists are unusable answers, and the message about them is expected within 3
  // seconds. The other two can be read but offer no server, so 100 ms are enough.
  test.each([
    ['is not valid JSON', '<html>', 3000, '服务器列表获取失败，正在重试'],
    ['has the wrong type', '[1]', 3000, '服务器列表获取失败，正在重试'],
    ['is empty', { serverlist: [] }, 100, '暂时没有可用的服务器'],
    ['has only invalid entries', { serverlist: [null, 7] }, 100, '暂时没有可用的服务器'],
  ])('the player sees a message, and can try again, if the server list %s', async (_, list, ms, text) => {
    const { list: sound } = server.files;
    server.files.list = list;
    await start({}, ms);
    expect([shown, texts()]).toEqual([[], [text]]);
    server.files.list = sound;
    press('sureBtn');
    await pass(600);
    expect([shown, texts()]).toEqual([['CreateRole'], []]);
  });

  test('the login continues without a tap when the server list can be loaded again', async () => {
    const { list } = server.files;
    server.files.list = '';
    await start({}, 8000);
    expect(texts()).toEqual(['服务器列表获取失败，正在重试']);
    server.files.list = list;
    await pass(600);
    expect([shown, texts()]).toEqual([['CreateRole'], []]);
  });

  test('after a refused login, the server list stays open, so that the player can choose another server', async () => {
    server.files.list = { serverlist: [SERVER], recentlist: [{ sid: 3 }] };
    await start({});
    const take = async (id: number) => {
      GameConfig.SVR_ID = id;
      Login.showSmallLoading();
      GameService.connect();
      await pass(200);
    };
    await take(100_000);
    // `Login.leaveServer` has to end the session here. The reason then appears through
    // `Prompt.msgId` and not in a dialog, which is why `texts()` is empty.
    expect([shown, texts(), world.sessions.size]).toEqual([['ServerListView'], [], 0]);
    await take(3);
    expect([shown, texts()]).toEqual([['CreateRole'], []]);
  });

  test('the player can repeat a refused login', async () => {
    server.files.list = { serverlist: [{ ...SERVER, svr_id: 100_000 }] };
    await start({});
    expect(texts()).toEqual(['服务器ID错误']);
    // Must be set before the tap, because `platformLogin` reads the ID when it sends the request.
    GameConfig.SVR_ID = 3;
    press('sureBtn');
    await pass();
    expect([shown, texts()]).toEqual([['CreateRole'], []]);
  });

  test('the dialog about a refused login still works after the connection was lost', async () => {
    server.files.list = { serverlist: [{ ...SERVER, svr_id: 100_000 }] };
    await start({});
    drop();
    await pass(1000);
    GameConfig.SVR_ID = 3;
    // Two dialogs are open. The first one is about the refused login, and `press` would tap that
    // one, so the dialog about the lost connection is tapped directly.
    windows()[1].sureBtn.dispatch('tap');
    await pass();
    expect([shown, texts()]).toEqual([['CreateRole'], ['服务器ID错误']]);
    // The old dialog belongs to the account of the lost connection. `#onRefused` continues with
    // `Account.instance`, the account of the new one, which has no character yet and logs in
    // again.
    press('sureBtn');
    // Longer than the time limit for an answer, so a wait that was never ended would show up as a
    // dialog.
    await vi.advanceTimersByTimeAsync(20_000);
    expect([shown, texts()]).toEqual([['CreateRole'], []]);
  });
});

describe('the login on mini-game hosts', () => {
  const page = globalThis as any;
  // The names of the global variables before these tests. `afterEach` deletes the ones that a
  // simulated host has added.
  const own = Object.keys(page);
  const asked = vi.mocked(ask);
  // Packs each argument as a numbered file: two arguments become `0.json` and `1.json`.
  const files = (...rows: object[]) =>
    zip(Object.fromEntries(rows.map((tables, index) => [`${index}.json`, JSON.stringify(tables)])));

  beforeEach(() => {
    asked.mockClear();
    vi.stubGlobal('location', { hostname: 'game', port: '1', reload: vi.fn() });
    vi.stubGlobal('localStorage', { getItem: () => '7', setItem() {} });
    vi.stubGlobal('Image', class {});
    // Removes the tables that earlier tests have loaded. Otherwise, the client might not request
    // them, and the test couldn't see which file it uses.
    for (const group of ['config', 'config_zip']) ResManager.releaseGroup(group);
    for (const name of Object.keys(Config.datas)) delete Config.datas[name as keyof typeof Config.datas];
    server.files['resource/config.jpg'] = files({ MsgData: [] }, { ItemData: [] });
  });
  afterEach(() => {
    for (const name of Object.keys(page)) if (!own.includes(name)) delete page[name];
  });

  /** Makes the server list available at the address that the client requests on `platform`. */
  function serveList(platform: string) {
    // The address is compared as text, so the order of the parameters matters. Their values match
    // the stubs of `location` and `localStorage` above.
    const query = new URLSearchParams({ platform, uid: '7', host: 'game', port: '1' });
    server.files[`/sandbox/servers?${query}`] = { serverlist: [SERVER] };
  }

  test.each([
    ['wxgame', 'config.jpg'],
    ['qqgame', 'data.json'],
    ['hortormini', 'data.json'],
    ['oppogame', 'data.json'],
    ['vivogame', 'data.json'],
    ['bytedance', 'data.json'],
  ])(
    'on the host %s, the second login attempt succeeds and the tables are loaded from %s',
    async (name, tables) => {
      serveList(name);
      playHostOnce(`?platform=${name}&fails=login`);
      await start({}, 500);
      // Exactly one question proves that the first attempt failed and the second didn't.
      expect(asked.mock.calls).toEqual([[expect.objectContaining({ text: '提示：登陆失败，请重新登陆' })]]);
      expect([shown, texts()]).toEqual([['CreateRole'], []]);
      expect([...world.sessions][0].account?.name).toBe(`${name}:7`);
      expect(server.requests.filter(path => /config\.jpg|data\.json/.test(path))).toEqual([
        `resource/${tables}`,
      ]);
    },
  );

  const unfinished = '资源下载失败，请刷新后重试 :（';
  const sound = files({ MsgData: [] });
  // Contains more than 65 MiB of text when unpacked, but the blanks shrink to a small archive. The
  // text is far longer than 20 characters, so `zip` deflates it.
  const large = files({ MsgData: [{ text: ' '.repeat(65 * 1024 * 1024) }] });

  // `subarray(30)` removes 4 + 24 + 2 bytes, exactly the fixed fields before the first file's
  // name. The end of the archive stays intact, but its offsets no longer fit.
  test.each([
    ['a login without an answer', '&silent=login', sound, 60_000, ['登陆失败，请重新登陆']],
    ['a package that is never loaded', '&silent=packages', sound, 90_000, [unfinished]],
    ['an incomplete archive', '', sound.subarray(30), 0, [unfinished]],
    ['an archive without tables', '', files({}), 0, [unfinished]],
    ['a file that is not an archive', '', Buffer.from('<html>'), 0, [unfinished]],
    ['an archive that is too large when unpacked', '', large, 1000, [unfinished]],
  ])('the player sees a message after %s', async (_, troubles, archive, ms, words) => {
    serveList('wxgame');
    server.files['resource/config.jpg'] = archive;
    playHostOnce(`?platform=wxgame${troubles}`);
    // If the host has no `showDialog`, the client shows the message itself.
    page.platform.showDialog = undefined;
    await start({}, 500);
    await vi.advanceTimersByTimeAsync(ms);
    await until(() => expect(texts()).toEqual(words));
    // The client may log these failures as errors. They are expected here, so `afterEach` must not
    // find them.
    errors = [];
    if (words[0] === unfinished) return;
    press('sureBtn');
    await pass(500);
    expect([shown, texts()]).toEqual([['CreateRole'], []]);
  });
});
