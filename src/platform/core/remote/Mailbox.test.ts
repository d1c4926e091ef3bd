/*
 * Sends calls through mailboxes to a simulated connection and checks the packets, the log lines
 * and the end of connections. The replaced `dial` decodes each packet with the same schema and
 * adds it to `sent`, so the tests cover the path from the method call to the written bytes. Fake
 * timers control both the opening of the connection and delayed calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { calls } from './calls';
import { GameService } from './GameService';
import { Mailbox } from './Mailbox';
import { readCall } from './packets';
import { RpcInterface } from './RpcInterface';
import { Schema } from './Schema';
import { SocketInterface } from './SocketInterface';
import { SocketService } from './SocketService';

/**
 * `onGift` is declared for the client only, so a hall mailbox doesn't have it.
 */
const schema = new Schema(1, [
  calls('Player', {
    hall: { petLvUp: 'id: int, auto: int', useGift: 'code: string' },
    client: { onGift: 'ret: int' },
  }),
  calls('Gateway', { server: { heartBeat: 'networkTime: uint' } }),
]);
/**
 * The type `any` lets tests pass arguments that don't match the declaration.
 */
const mailbox = (eid = 5) => Mailbox.createNew<any, any>('Player', 'hall', eid) as any;

let sent: unknown[];
let debug: string[];
let errors: string[];

beforeEach(async () => {
  vi.useFakeTimers();
  [sent, debug, errors] = [[], [], []];
  RpcInterface.debugLog = line => debug.push(String(line));
  RpcInterface.errorLog = line => errors.push(String(line));
  // Has to run before any mailbox is created, because the methods of a mailbox come from the
  // schema.
  GameService.initialize(schema, {});
  SocketService.instance.dial = (_, events) => {
    // Reports the opening from a fake timer, so the connection is only open after the time has
    // been advanced below.
    setTimeout(events.opened);
    const send = (packet: Uint8Array) => {
      const { entry, eid, args } = readCall(schema, packet, false);
      sent.push([entry.name, eid, ...args]);
    };
    return { send, close() {} };
  };
  GameService.connect();
  await vi.advanceTimersByTimeAsync(1000);
});

afterEach(() => {
  GameService.disconnect();
  // These fields are static and would otherwise affect the next test.
  RpcInterface.simSendDelayTime = -1;
  RpcInterface.debugLog = RpcInterface.errorLog = undefined;
  vi.useRealTimers();
});

test('a call is sent immediately, with the ID of its entity', () => {
  mailbox().petLvUp(3, 1);
  mailbox(6).petLvUp(4, 0);
  // The gateway belongs to the connection and not to an entity, so its ID is 0.
  GameService.get().gateway.heartBeat(9);
  expect(sent).toEqual([
    ['petLvUp', 5, 3, 1],
    ['petLvUp', 6, 4, 0],
    ['heartBeat', 0, 9],
  ]);
  expect(debug[0]).toBe('Calling RPC method: <Mailbox Player@hall[0] eid=5> petLvUp(id: int, auto: int)');
});

test('mailboxes of a class share their method table, but each one has its own functions', () => {
  const one = mailbox();
  const two = mailbox(6);
  expect(one.methodDefs).toBe(two.methodDefs);
  expect(one.petLvUp).toBe(one.getMethod('petLvUp'));
  // Each function sends the ID of its own mailbox, 5 or 6 here, so sharing one would address the
  // wrong entity.
  expect(one.petLvUp).not.toBe(two.petLvUp);
});

test('`getMethod` logs an error if the class does not have the method', () => {
  expect([mailbox().hasMethod('onGift'), mailbox().hasMethod('petLvUp')]).toEqual([false, true]);
  expect(mailbox().getMethod('onGift')).toBeUndefined();
  expect(errors).toEqual(['RPC method not defined: <Mailbox Player@hall[0] eid=5> onGift']);
});

test('the log contains no arguments of remote calls', () => {
  mailbox().useGift('SECRET-1');
  // An object instead of a string, and below one argument too many: both calls fail while the
  // packet is written, so only the first call is sent.
  mailbox().useGift({ code: 'SECRET-2' });
  mailbox().useGift('SECRET-3', 'SECRET-4');
  expect(sent).toHaveLength(1);
  expect(errors).toHaveLength(2);
  expect(errors[0]).toMatch(/^Calling RPC method error: <Mailbox .*> useGift\(code: string\)\n/);
  expect([...debug, ...errors].join()).not.toContain('SECRET');
});

// A delay of 0 still waits for a timer; only a negative value sends immediately.
test.each([0, 300])('`simSendDelayTime` delays a call by %i ms', delay => {
  RpcInterface.simSendDelayTime = delay;
  mailbox().petLvUp(3, 1);
  expect(sent).toEqual([]);
  vi.advanceTimersByTime(delay);
  expect(sent).toEqual([['petLvUp', 5, 3, 1]]);
  // The delayed second pass through `callRpcMethod` doesn't log the call again.
  expect(debug).toHaveLength(1);
});

test('`onDisconnect` is called once if a connection is closed, refused or lost', async () => {
  const ends = vi.fn();
  SocketInterface.onDisconnect = ends;
  GameService.setEncryptSeed(5);
  GameService.disconnect();
  GameService.disconnect();
  expect(ends).toHaveBeenCalledTimes(1);
  expect(SocketService.instance.encryptSeed).toBeUndefined();
  // A call without a connection must not be sent later either, which the check of `sent` at the
  // end covers.
  mailbox().petLvUp(1, 1);

  // At first the browser refuses the address. Later an open connection is lost.
  SocketService.instance.dial = () => {
    throw new Error('no address');
  };
  GameService.connect();
  await vi.advanceTimersByTimeAsync(1000);
  // A `dial` that throws counts as an ended connection: one disconnect plus one refusal makes 2.
  expect(ends).toHaveBeenCalledTimes(2);
  let lose = () => {};
  SocketService.instance.dial = (_, events) => {
    lose = events.closed;
    return { send() {}, close: events.closed };
  };
  GameService.connect();
  // Neither the repeated `connect` nor the repeated `lose` may add another end, so the total only
  // rises from 2 to 3.
  GameService.connect();
  lose();
  lose();
  expect(ends).toHaveBeenCalledTimes(3);
  expect(GameService.connected).toBe(false);
  expect(sent).toEqual([]);
  // `afterEach` doesn't reset this static callback.
  SocketInterface.onDisconnect = undefined;
});
