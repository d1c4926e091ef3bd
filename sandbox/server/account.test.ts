/*
 * Sends account requests to a new `World` before each test and checks the codes that come back.
 * `Account` keeps the latest answer in one field. `ask` resets that field, sends a request and
 * lets fake time pass, so that a test can read the answer as a return value. `enter` opens a new
 * connection before it logs in, because the server keeps the account and the character in the
 * session.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { accountCalls } from '#framework/calls/account';
import { GameEntity } from '#platform/core/entity/GameEntity';
import type { Handles } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { connectTo, Player, schema } from './core/smallClient';
import { World } from './core/World';

/** Account class that doesn't log in automatically, unlike the game's. */
class Account extends GameEntity implements Handles<typeof accountCalls> {
  static in: Account;
  declare readonly gateway: Remote<'Account', 'gateway'>;
  answer: unknown;

  override onCreate() {
    Account.in = this;
  }
  onLogin(ret: number, rid: number) {
    // An error code takes precedence over the character ID. For example, `onLogin(101, 0)` stores
    // 101, and `onLogin(0, 100001)` stores 'has a character'.
    this.answer = ret || (rid ? 'has a character' : 'has none');
  }
  onCreateRole(code: number) {
    this.answer = code;
  }
  onGetName(name: string) {
    this.answer = name;
  }
  /**
   * The server calls this right before a successful `onLogin`. It leaves `answer` alone, because
   * the tests only look at the login result.
   */
  onServerTimeZone() {}
}

let world: World;
/**
 * Messages need timers and promises to run. The async variant lets both proceed while the clock is
 * fake.
 */
const settle = () => vi.advanceTimersByTimeAsync(50);
type Gateway = Account['gateway'];
/**
 * Resets the answer first, so 'nothing' means that the server didn't reply, rather than that an
 * earlier answer is still there.
 */
async function ask(request: (gateway: Gateway) => void) {
  Account.in.answer = 'nothing';
  request(Account.in.gateway);
  await settle();
  return Account.in.answer;
}
/**
 * `Account.in` is replaced when the new entity is created. Login therefore has to wait until the
 * connection has settled.
 */
async function enter(name: string, svrId = 1) {
  GameService.disconnect();
  GameService.removeEntities();
  GameService.connect();
  await settle();
  return ask(gateway => gateway.login(name, '', '', svrId, 1, ''));
}

beforeEach(() => {
  vi.useFakeTimers();
  // Turns a line in the world's log into a failure that shows the text of the line.
  world = new World({ schema, log: line => expect.unreachable(line) });
  connectTo(world);
  GameService.registerEntityClass('Account', Account);
});
afterEach(() => {
  GameService.disconnect();
  GameService.removeEntities();
  vi.useRealTimers();
});

test('refuses invalid accounts, and ends the previous session when the same account logs in again', async () => {
  expect(await enter('')).toBe(101);
  // One character more than the limit of 64.
  expect(await enter('a'.repeat(65))).toBe(101);
  expect(await enter('local:7')).toBe(101);
  expect(await enter('li', 0)).toBe(100);
  // The login with server 0 was refused, so the session has no account yet.
  expect(await ask(gateway => gateway.createRole('李白', 1, 1))).toBe(602);
  expect(await ask(gateway => gateway.startGame())).toBe('nothing');
  // '{' isn't valid JSON, while 'null' is valid but holds no object. Both must give the same code.
  expect(await ask(gateway => gateway.platformAuth('{'))).toBe(16);
  expect(await ask(gateway => gateway.platformAuth('null'))).toBe(16);
  expect(await ask(gateway => gateway.platformAuth('{"svrId":1,"uid":7}'))).toBe('has none');

  const close = vi.fn();
  const other = world.welcome({ send() {}, close });
  // Gives a second session the same account name on server 2. The login to server 1 must leave it
  // open, and the login to server 2 must close it.
  other.account = { name: 'li', svrId: 2 };
  await enter('li', 1);
  expect(close).not.toHaveBeenCalled();
  await enter('li', 2);
  expect(close).toHaveBeenCalled();
});

test('refuses characters with an invalid name, job or sex', async () => {
  await enter('first');
  const create = (name: string, job = 1, sex = 1) => ask(gateway => gateway.createRole(name, job, sex));
  expect(await create('  ')).toBe(600);
  expect(await create('{link}')).toBe(600);
  expect(await create('一二三四五六七')).toBe(601);
  expect(await create('李白', 3)).toBe(604);
  expect(await create('李白', 1, 0)).toBe(604);
  world.refusals.name = true;
  expect(await create('李白')).toBe(606);
  world.refusals.name = false;
  const proposed = String(await ask(gateway => gateway.getName(2)));
  expect(proposed).toMatch(/^[一-龥]{3,6}$/);
  expect(await create(' 李白 ')).toBe(0);
  // The existing character is checked before the name, so even a free name gives 91.
  expect(await create('杜甫')).toBe(91);

  expect(await enter('second')).toBe('has none');
  expect(await create('李白')).toBe(606);
  // `getName` only proposed this name to the first account. It didn't reserve it, so another
  // account can use it.
  expect(await create(proposed)).toBe(0);
  expect(await enter('second', 2)).toBe('has none');
  // Characters on different servers can have the same name.
  expect(await create('李白')).toBe(0);
  expect(await enter('first')).toBe('has a character');
  await ask(gateway => gateway.startGame());
  expect(Player.in.name).toBe('李白');
});
