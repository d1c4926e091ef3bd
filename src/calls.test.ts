/*
 * Checks the remote calls in two ways. The first tests read the finished table in Dump, which is
 * put together from the declaration files when calls.ts is imported, and pin its counters, order,
 * IDs and argument texts. The later tests build small schemas from accountCalls and from lists
 * written here, to check the rules for merging, versions, answers and error messages. Those
 * schemas are separate objects, so their mistakes don't show up in Dump.
 */
import { expect, test } from 'vitest';
import { Dump } from './calls';
import { accountCalls } from './framework/calls/account';
import { type CallList, calls } from './platform/core/remote/calls';
import { Schema } from './platform/core/remote/Schema';

const { instance: dump } = Dump;
/**
 * Keeps the order of MethodList and doesn't merge entries with equal names. The order test below
 * relies on both.
 */
const methodsOf = (className: string) => dump.MethodList.filter(entry => entry.className === className);

test('the declarations contain no mistakes', () => {
  // calls.ts only logs these problems and carries on, so a wrong declaration doesn't stop the
  // import. Comparing the whole array makes a failure print the messages.
  expect(dump.problems).toEqual([]);
  // calls.ts passes the same number to the constructor, so a new protocol version must be entered
  // in both places.
  expect(dump.Digi).toBe(13233);
});

// These counters never change, whatever calls the areas add.
test.each([
  ['Account', 4, 5, 0, 1001, 1009],
  ['Admin', 11, 0, 0, 1021, 1031],
  ['Agent', 5, 0, 0, 1032, 1036],
  ['AbyssDungeonRoom', 7, 0, 0, 1037, 1043],
  ['Avatar', 13, 12, 0, 1044, 1068],
  ['Battle', 0, 0, 5, 1070, 1074],
  ['Bullet', 3, 0, 0, 1075, 1077],
  ['CityAgent', 14, 11, 0, 1078, 1102],
  ['Client', 0, 0, 9, 1, 9],
  ['CNode', 3, 0, 0, 1112, 1114],
  ['DarkTowerRoom', 8, 0, 0, 1124, 1131],
  ['SoulTowerRoom', 8, 0, 0, 1132, 1139],
  ['DemonRoom', 6, 0, 0, 1180, 1185],
  ['EncounterRoom', 6, 0, 0, 1197, 1202],
  ['ExpRoom', 7, 0, 0, 1203, 1209],
  ['Gateway', 0, 0, 4, 11, 14],
  ['GuardRoom', 9, 0, 0, 1230, 1238],
  ['DartCarRoom', 6, 0, 0, 1239, 1244],
  ['Hero', 13, 11, 0, 1249, 1272],
  ['KingRoom', 6, 0, 0, 1294, 1299],
  ['LCityAgent', 14, 12, 0, 1300, 1325],
  ['LCity', 2, 0, 0, 1326, 1327],
  ['LNpcRoom', 6, 0, 0, 1331, 1336],
  ['LocalCity', 2, 0, 0, 1337, 1338],
  ['LRoomAgent', 7, 12, 0, 1339, 1357],
  ['LSRoomAgent', 7, 8, 0, 1358, 1372],
  ['LRoom', 6, 0, 0, 1373, 1378],
  ['MainRoom', 7, 0, 0, 1387, 1393],
  ['MaterialRoom', 6, 0, 0, 1394, 1399],
  ['Monster', 13, 11, 0, 1400, 1423],
  ['Npc', 3, 0, 0, 1435, 1437],
  ['PersonalBossRoom', 7, 0, 0, 1501, 1507],
])(
  '%s has %i client, %i server and %i static calls, with the counters %i to %i',
  (name, client, server, fixed, first, last) => {
    const methods = methodsOf(name);
    // The lower 24 bits of an ID are its counter. Example: Account.onCreateRole has the ID
    // 0x030003e9, and 0x0003e9 is 1001, the first counter of Account. The upper byte has to go
    // because it differs within a class: createRole has 0x00 there.
    const counters = methods.map(entry => entry.id & 0xffffff);
    // Together with the number of calls, the range reveals gaps: the 4 + 5 calls of Account
    // exactly fill 1001 to 1009. For a class without calls Math.min returns Infinity, so a
    // misspelled name fails here.
    expect([Math.min(...counters), Math.max(...counters)]).toEqual([first, last]);
    const count = (...roles: string[]) => methods.filter(entry => roles.includes(entry.server)).length;
    expect([count('client'), count('hall', 'gateway'), count('server')]).toEqual([client, server, fixed]);
  },
);

// The order isn't always that of the counters. The calls of Account are listed by counter, client
// calls first, but Client.adjustTime (counter 2) comes before connectError (counter 1).
test.each([
  [
    'Client',
    'adjustTime adjustTimeLatacy connectError createEntity recvSvrErr refEntity removeEntity setNetSeed syncProperty',
  ],
  ['Gateway', 'ackAdjustTime checkVersion heartBeat netStreamOk'],
  [
    'Account',
    'onCreateRole onGetName onLogin onServerTimeZone createRole getName login platformAuth startGame',
  ],
  ['Agent', 'enterScene leaveScene onLocation closeScene openScene'],
  [
    'LSRoomAgent',
    'enterScene leaveScene onLocation closeScene openScene pause rroomEnd giveUp monsterAttak pause quit ready reqWave heroDie killMonster',
  ],
  ['MainRoom', 'onClearMonster onEnterMap onFail onKillMonster onPass refreshMonster onPass'],
])('the calls of %s have the expected order', (name, list) => {
  // A name may occur twice: LSRoomAgent has pause both as a client call and as a server call, and
  // the client calls of MainRoom contain onPass twice.
  expect(methodsOf(name).map(entry => entry.name)).toEqual(list.split(' '));
});

test.each([
  ['Client', 'adjustTime', 0xf0000002, 'networkTime: uint, serverTime: uint'],
  ['Client', 'adjustTimeLatacy', 0xf0000004, 'latacy: uint'],
  ['Client', 'connectError', 0xf0000001, 'code: int8'],
  ['Client', 'createEntity', 0xf0000005, 'eid: int48, tid: int, active: bool, props: ar'],
  ['Client', 'recvSvrErr', 0xf0000008, 'err: string'],
  ['Client', 'refEntity', 0xf0000009, 'eid: int48, tid: int, active: bool, props: ar'],
  ['Client', 'removeEntity', 0xf0000006, 'eid: int48'],
  ['Client', 'setNetSeed', 0xf0000003, 'seed: int, sn: int'],
  ['Client', 'syncProperty', 0xf0000007, 'data: ar'],
  ['Gateway', 'ackAdjustTime', 0xf000000e, 'clienttime: uint'],
  ['Gateway', 'checkVersion', 0xf000000b, 'version: int'],
  ['Gateway', 'heartBeat', 0xf000000c, 'networkTime: uint'],
  ['Gateway', 'netStreamOk', 0xf000000d, 'code: int8'],
  ['Battle', 'ackAdjustTime', 0xf000042e, 'clienttime: uint'],
  ['Battle', 'netStreamOk', 0xf0000432, 'code: int8'],
  ['Account', 'onCreateRole', 0x030003e9, 'code: int, rid: int48'],
  ['Account', 'onServerTimeZone', 0x030003ec, 'timeZone: int, realTimeAddTime: int'],
  ['Account', 'createRole', 0x000003ed, 'name: string, jobId: int, sex: int'],
  [
    'Account',
    'login',
    0x000003ef,
    'username: string, password: string, localIp: string, svrId: int, isAdult: int, extra: string',
  ],
  ['Account', 'startGame', 0x000003f1, ''],
  ['Hero', 'attack', 0x010004ee, 'eid: int48, skillId: int, hurtNum: float'],
  ['LRoom', 'onPass', 0x03000561, 'items: array'],
])('%s.%s has the ID %i', (className, name, id, args) => {
  // Finds the first entry with this name, so a row can't describe the second of two calls with
  // equal names. If the name doesn't exist, reading the ID below throws and the test fails.
  const entry = methodsOf(className).find(each => each.name === name)!;
  expect([entry.id, String(entry)]).toEqual([id, `${name}(${args})`]);
});

/**
 * Lists one and two both belong to Player and have to be merged: onB uses the structure Pet, which
 * only the second list declares.
 */
const one = calls('Player', {
  props: { gold: 'int' },
  hall: { b: 'id: int' },
  client: { onB: 'list: Pet[]' },
});
const two = calls('Player', { structs: { Pet: { id: 'int' } }, hall: { a: '' }, client: { onA: '' } });
const other = calls('Other', { hall: { z: '' } });

test('the version depends on all declarations, but not on their order', () => {
  // The first argument is the same for all these schemas, so differences between their versions
  // come from the declarations alone.
  const make = (...lists: ConstructorParameters<typeof Schema>[1]) => new Schema(1, lists);
  const numbers = ({ MethodList, version }: Schema) => [
    MethodList.map(entry => `${entry.id} ${entry}`),
    version,
  ];
  const schema = make(accountCalls, one, two, other);
  expect(numbers(make(other, two, accountCalls, one))).toEqual(numbers(schema));
  // Each change adds one kind of declaration: a call, a property or a structure.
  const changes = [
    calls('Player', { hall: { c: '' } }),
    calls('Player', { props: { level: 'int' } }),
    calls('Player', { structs: { Item: { id: 'int' } } }),
  ];
  const versions = changes.map(change => make(accountCalls, one, two, other, change).version);
  // Four different values mean that each change gives a version that differs from the original and
  // from those of the other changes.
  expect(new Set([schema.version, ...versions]).size).toBe(4);
});

test('a request is answered by the call with the same name, or by a declared one', () => {
  const schema = new Schema(1, [
    calls('Player', {
      hall: { buy: '', reqSell: '', claim: '', getPrice: '', reqMove: '', useItem: '' },
      // The server only sends `onClaim` if it refuses the request.
      client: { onBuy: '', onReqSell: '', onClaim: '', claimResult: '', onPrice: '' },
      answers: { getPrice: 'onPrice', useItem: '' },
    }),
  ]);
  const requests = [...schema.methodsOf('Player', 'hall').values()];
  // The name claimResult wins over onClaim when both exist. An answer from the answers list can
  // have any name, as with getPrice. An empty declared answer is returned as an empty string,
  // while a request without any match, such as reqMove, gives undefined.
  expect(Object.fromEntries(requests.map(entry => [entry.name, schema.answerTo(entry)]))).toEqual({
    buy: 'onBuy',
    reqSell: 'onReqSell',
    claim: 'claimResult',
    getPrice: 'onPrice',
    reqMove: undefined,
    useItem: '',
  });
});

// Each row has the expected message, followed by the lists that cause it. In the last row, first:
// 1001 gives New.y the counter that onCreateRole already has.
test.each<[string, ...CallList[]]>([
  ['"answers" of Player contains the unknown call onA', one, calls('Player', { answers: { b: 'onA' } })],
  ['Player.x has the unknown type itn', calls('Player', { hall: { x: 'id: itn' } })],
  ['Player.gold has the unknown type money', calls('Player', { props: { gold: 'money' } })],
  ['Pet.id has the unknown type itn', calls('Player', { structs: { Pet: { id: 'itn' } } })],
  ['Player.b is declared as "id: int" and ""', one, two, calls('Player', { hall: { b: '' } })],
  ['Two structures are named Pet', two, calls('Player', { structs: { Pet: { id: 'string' } } })],
  ['Player has the base class Agent, which is not declared', calls('Player', { base: 'Agent' })],
  [
    'New.y has the same counter as Account.onCreateRole: change "first" or "counters"',
    accountCalls,
    calls('New', { first: 1001, hall: { y: '' } }),
  ],
])('problems contains: %s', (problem, ...lists) => {
  // Other problems may be present as well, because some rows use list one without the list that
  // declares Pet.
  expect(new Schema(1, lists).problems).toContain(problem);
});
