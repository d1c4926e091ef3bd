/*
 * Answers the requests that a client makes before it is in the game. Both ways to log in end in
 * `logIn`, which stores the account in the session and looks up its character on that server.
 * `createRole` needs this account, and `startGame` needs the character, so the requests depend on
 * that order. Refusals are sent to the client as message IDs, and 0 means success.
 */
import { Utils } from '#platform/core/Utils';
import { seconds, TIME_ZONE } from './clock';
import { answer } from './core/area';
import type { Entity } from './core/Entity';
import type { Character } from './core/World';
import { everybody, isMark, namesOf } from './people';

// Message IDs, which are sent as error codes.
const ELSEWHERE = 2;
const NOT_AUTHENTICATED = 16;
const HAS_CHARACTER = 91;
const WRONG_SERVER = 100;
const WRONG_ACCOUNT = 101;
const WRONG_NAME = 600;
const NAME_TOO_LONG = 601;
const NOT_LOGGED_IN = 602;
const WRONG_CREATION = 604;
const NAME_TAKEN = 606;

/**
 * Compared with `length` after the spaces around the name have been removed.
 */
const LONGEST_NAME = 6;

const FAMILY = '云沈叶陆苏顾楚秦萧慕容白柳林风洛';
/**
 * Indexed by sex, which starts at 1, so `getName` never uses index 0.
 */
const GIVEN = ['', '辰轩宇浩然墨渊霆锋逸尘寒凌川', '月瑶雪婉清霜灵诗若云烟璃芷梦'];

const pick = (letters: string) => letters[Math.floor(Math.random() * letters.length)];

answer('Account', {
  // Any password is accepted, because this server only runs on the developer's machine.
  login(account, username, _password, _localIp, svrId) {
    // Account names with a colon belong to platforms, so this login refuses them.
    logIn(account, username.includes(':') ? '' : username.trim(), svrId);
  },
  platformAuth(account, extra) {
    let data: { uid?: unknown; platform?: unknown; svrId?: unknown } | null;
    try {
      data = JSON.parse(extra);
    } catch {
      data = null;
    }
    // JSON such as `null` or `7` parses without an error, so the type needs its own check. `typeof
    // null` is 'object', which is why null is tested separately.
    if (typeof data !== 'object' || !data) return account.client.onLogin(NOT_AUTHENTICATED, 0);
    const { uid = 'guest', platform = 'local', svrId = 1 } = data;
    // The colon keeps these accounts apart from those of `login`. For example, uid 7 without a
    // platform becomes 'local:7'. A server that isn't a number becomes NaN, which `logIn` refuses.
    logIn(account, `${platform}:${uid}`, Number(svrId));
  },
  // Makes 20 proposals and sends the first free one. If all are taken, it sends the first proposal
  // anyway, and `createRole` then refuses it.
  getName(account, sex) {
    const given = GIVEN[sex === 2 ? 2 : 1];
    const propose = () => pick(FAMILY) + pick(given) + pick(given);
    const names = Array.from({ length: 20 }, propose);
    account.client.onGetName(names.find(name => !taken(account, name)) ?? names[0], sex);
  },
  createRole(account, name, jobId, sex) {
    const { session, world } = account;
    const refusal = refusalOf(account, name.trim(), jobId, sex);
    if (refusal) return account.client.onCreateRole(refusal, 0);
    // The account exists here, because `refusalOf` returns a code without one.
    const { name: owner, svrId } = session.account!;
    // One more than the highest ID so far, and at least 100001. With characters 100001 and 100005,
    // the next one gets 100006.
    const rid = Math.max(100_000, ...world.characters.keys()) + 1;
    const props = {
      rid,
      svrId,
      name: name.trim(),
      sex,
      job: jobId,
      firstLogin: seconds(account),
      upAvatarId: sex,
      // ID of the default portrait for this sex.
      icon: sex,
      skillGrade: 1,
    };
    session.character = { rid, account: owner, svrId, props, areas: {} };
    // The map and the session share the same object, so a change made through one is visible
    // through the other.
    world.characters.set(rid, session.character);
    account.client.onCreateRole(0, rid);
  },
  startGame({ session }) {
    // Without a character, or if the player is already in the game, the request is ignored without
    // a reply.
    if (session.character && !session.player) session.enter(session.character);
  },
});

/**
 * Checks everything before it changes the session, so a refused login leaves an earlier account in
 * place. If both the server and the name are invalid, the client gets the code for the server.
 */
function logIn({ session, world, client }: Entity<'Account'>, name: string, svrId: number): void {
  const wrongServer = !Number.isInteger(svrId) || svrId < 1 || svrId > 99_999;
  if (!name || name.length > 64 || /\p{Cc}/u.test(name) || wrongServer) {
    client.onLogin(wrongServer ? WRONG_SERVER : WRONG_ACCOUNT, 0);
    return;
  }
  // Refuses to change the account of a client that is already in the game.
  if (session.player) return;
  for (const other of world.sessions) {
    const { account } = other;
    // The same name on another server is a different account, so its session stays open.
    if (other !== session && account?.name === name && account.svrId === svrId) other.refuse(ELSEWHERE);
  }
  session.account = { name, svrId };
  session.character = characterOf(world.characters.values(), name, svrId);
  client.onServerTimeZone(TIME_ZONE, 0);
  client.onLogin(0, session.character?.rid ?? 0);
}

/**
 * The first match is enough, because `refusalOf` allows only one character for each account and
 * server.
 */
function characterOf(all: Iterable<Character>, account: string, svrId: number): Character | undefined {
  for (const character of all)
    if (character.account === account && character.svrId === svrId) return character;
  return undefined;
}

/**
 * Made-up people appear on all servers, so their names are taken everywhere. Names of real
 * characters only count on the account's own server.
 */
function taken({ session, world }: Entity<'Account'>, name: string): boolean {
  const svrId = session.account?.svrId;
  return everybody(world).some(
    each => (each.isMadeUp || each.character.svrId === svrId) && namesOf(each).includes(name),
  );
}

/**
 * Returns the first refusal that applies, or 0. The order decides the code: a name of seven
 * letters with job 3 gives 601, not 604. The name must already be trimmed.
 */
function refusalOf(account: Entity<'Account'>, name: string, jobId: number, sex: number): number {
  const { session, world } = account;
  if (!session.account) return NOT_LOGGED_IN;
  if (session.character) return HAS_CHARACTER;
  if (!name || isMark(name) || !Utils.checkSpecialChar(name)) return WRONG_NAME;
  if (name.length > LONGEST_NAME) return NAME_TOO_LONG;
  if (![1, 2].includes(jobId) || ![1, 2].includes(sex)) return WRONG_CREATION;
  return taken(account, name) || world.refusals.name ? NAME_TAKEN : 0;
}
