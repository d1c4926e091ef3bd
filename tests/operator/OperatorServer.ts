import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type RequestListener, type ServerResponse } from 'node:http';
import { createServer as createSecureServer } from 'node:https';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path/posix';
import { unescape as decode } from 'node:querystring';
import { type WebSocket, WebSocketServer } from 'ws';
import { effect, figure, font, picture, SILENCE } from './art';
import { HERO, MAP, ROUND, tables, WOLF } from './tables';
import { cover, type Description, listOf, Wire } from './wire';

// The smallest server with which a player can reach a first fight. It was written from the description that `npm run
// build` creates, and uses no code of this project. Operators can start their own server from this one.

/** ID of the first entity. It has more than 32 bits, as on servers with many players. */
const FIRST_ID = 2 ** 40;
export const GUILD = 2 ** 41 + 5;
const PACK = 3;
const SEED = 4711;
/** WebSocket close code for invalid data. */
const BAD_DATA = 1007;

/** The connection of a player. */
class Visit {
  #lastId = FIRST_ID;
  #player = 0;
  #room = 0;
  #values = { level: 1, exp: 0 };
  readonly #wolves = new Set<number>();

  constructor(
    private readonly socket: WebSocket,
    private readonly wire: Wire,
    private readonly list: Description,
    private readonly requests: string[],
  ) {
    this.#tell('Client', 0, 'setNetSeed', SEED, 0);
    socket.on('message', data => this.#hear(new Uint8Array(data as Buffer)));
    // An error without a listener would end the process.
    socket.on('error', () => {});
  }

  #tell(className: string, eid: number, name: string, ...args: readonly unknown[]): void {
    const packet = this.wire.call(className, eid, name, args);
    // Adds some bytes to the packet. Newer servers can send further arguments, which the client has to ignore.
    this.socket.send(eid ? Uint8Array.from([...packet, 9, 9, 9]) : packet);
  }

  /** Creates an entity on the client and returns its ID. */
  #create(className: string, properties: object = {}): number {
    const eid = ++this.#lastId;
    const { number } = this.list.classes[className];
    this.#tell('Client', 0, 'createEntity', eid, number, true, this.wire.properties(className, properties));
    return eid;
  }

  #set(className: string, eid: number, properties: object): void {
    this.#tell('Client', 0, 'syncProperty', this.wire.properties(className, properties, eid));
  }

  #hear(packet: Uint8Array): void {
    if (packet[0] > 127) cover(packet, SEED);
    let heard: ReturnType<Wire['read']>;
    try {
      heard = this.wire.read(packet);
    } catch {
      // Closes only this connection, because an invalid packet must not affect other players.
      this.socket.close(BAD_DATA);
      return;
    }
    const { call, eid, args } = heard;
    this.requests.push(call.name);
    const answers: Readonly<Record<string, (eid: number, ...args: any[]) => void>> = this.#answers;
    answers[call.name]?.(eid, ...args);
  }

  /** Functions that answer the client's calls, by name of the call. */
  readonly #answers = {
    // Answers to calls during the login

    checkVersion: (_: number, version: number) =>
      this.#tell('Client', 0, 'connectError', version === this.list.version ? 0 : 1),
    netStreamOk: () => this.#tell('Client', 0, 'adjustTime', 1, Math.floor(Date.now() / 1000)),
    ackAdjustTime: () => void this.#create('Account'),
    platformAuth: (eid: number) => {
      this.#tell('Account', eid, 'onServerTimeZone', 8, 0);
      this.#tell('Account', eid, 'onLogin', 0, 0);
    },
    getName: (eid: number, sex: number) => this.#tell('Account', eid, 'onGetName', '阿远', sex),
    createRole: (eid: number) => this.#tell('Account', eid, 'onCreateRole', 0, FIRST_ID),
    startGame: () => this.#enter(),

    // Answers to calls during the game

    reqEncounterAward: (eid: number) => this.#tell('Player', eid, 'onReqEncounterAward', 0, 0, false),
    killMonster: (_: number, eid: number, x: number, y: number) => this.#kill(eid, x, y),
    reqPlayerLvUp: () => {
      this.#values = { level: this.#values.level + 1, exp: 0 };
      this.#set('Player', this.#player, this.#values);
      this.#tell('Player', this.#player, 'onPlayerLvUp', 0);
    },
  };

  #enter(): void {
    const own = { rid: FIRST_ID, name: '阿远', sex: 1, job: 1, level: 1 };
    this.#player = this.#create('Player', { ...own, upAvatarId: 1, partyId: GUILD, partyName: '远山' });
    this.#tell('Player', this.#player, 'onSyncServerTimeInfo', Date.now(), 0);
    this.#tell('Player', this.#player, 'onSyncNewFunc', [{ funcId: 10_010, state: 1 }]);

    this.#room = this.#create('MainRoom', {
      ...{ status: 2, wave: 1, wavePosType: 3, roundMap: MAP, battleId: ROUND, mainRoundId: ROUND, seed: 5 },
      ...{ bossPower: 9, serialNumber: 1 },
      bornPoint: JSON.stringify([[{ direction: 0, x: 200, y: 1200 }], [{ direction: 1, x: 600, y: 1200 }]]),
    });
    const agent = this.#create('LRoomAgent', { ...own, side: 1, teamSlotId: 1 });
    this.#tell('LRoomAgent', agent, 'openScene', this.#room);
    const pack = Array.from({ length: PACK }, (_, place) => {
      const monsterEid = ++this.#lastId;
      this.#wolves.add(monsterEid);
      const props = [
        { name: 'baseHp', value: 900 },
        { name: 'basePa', value: 10 },
      ];
      return {
        ...{ monsterEid, id: place + 1, monsterId: WOLF, lv: 1 },
        ...{ pos: `${300 + 60 * place},1200`, isRelative: true, props },
      };
    });
    const none = listOf('int', []);
    const heroIds = listOf('int', [HERO, WOLF]);
    this.#tell('MainRoom', this.#room, 'onEnterMap', listOf('MonsterSpawn', pack), heroIds, none, none);

    const hero = this.#create('Avatar', {
      ...{ prid: FIRST_ID, side: 1, name: '阿远', heroId: HERO, avatarId: 1, teamSlotId: 1 },
    });
    const strength = tables.LeaderLevelData[0].prop.map(({ property, num }) => ({
      name: property,
      value: num,
    }));
    const skills = [1, 2].map(id => ({ id, level: 1 }));
    const gifts = [listOf('UnitProp', strength), listOf('SkillSlot', skills), '[]', '[]'];
    this.#tell('Avatar', hero, 'onSynHeroInfo', ...gifts);
    this.#tell('Avatar', hero, 'enterScene', this.#room);
  }

  #kill(eid: number, x: number, y: number): void {
    if (!this.#wolves.delete(eid)) return;
    this.#tell('MainRoom', this.#room, 'onKillMonster', FIRST_ID, eid, x, y, []);
    this.#values.exp += 20;
    this.#set('Player', this.#player, this.#values);
  }
}

/** Parts of the generated description that are only needed to provide resources. */
interface Named {
  readonly pictures: Readonly<Record<string, unknown>>;
  readonly activities: readonly number[];
}

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
};

/**
 * Serves pages, resources and the server list on one port, and the game on another port. With a certificate, the game
 * uses `wss:`.
 */
export class OperatorServer {
  /** Names of the received calls. */
  readonly requests: string[] = [];
  /** Paths of requested files that don't exist. */
  readonly missing = new Set<string>();
  readonly #http = createServer((request, response) => void this.#serve(request, response));
  readonly #game;

  constructor(
    private readonly list: Description & Named,
    /** Folder of the built client. */
    private readonly dist: string,
    certificate?: { readonly key: string; readonly cert: string },
  ) {
    const nothing: RequestListener = (_, response) => response.writeHead(404).end();
    this.#game = certificate ? createSecureServer(certificate, nothing) : createServer(nothing);
    const wire = new Wire(list);
    new WebSocketServer({ server: this.#game, path: '/game' }).on(
      'connection',
      socket => new Visit(socket, wire, list, this.requests),
    );
  }

  /** Returns the address of the pages. */
  async start(): Promise<string> {
    for (const server of [this.#http, this.#game])
      await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
    return `http://127.0.0.1:${(this.#http.address() as AddressInfo).port}/`;
  }

  stop(): void {
    for (const server of [this.#http, this.#game]) {
      server.closeAllConnections();
      server.close();
    }
  }

  async #serve({ url = '/' }: IncomingMessage, response: ServerResponse): Promise<void> {
    // `normalize` removes "..", so that a request can't read files outside of the folder.
    const path = normalize(`/${decode(url.split('?')[0])}`);
    const body = this.#own(path) ?? (await readFile(join(this.dist, path)).catch(() => undefined));
    if (!body) this.missing.add(path);
    const type = TYPES[extname(path)] ?? 'image/png';
    response.writeHead(body ? 200 : 404, { 'Content-Type': type }).end(body);
  }

  /** Returns files that the operator provides instead of those in the build. */
  #own(path: string): Buffer | string | undefined {
    const name = path.split('/').at(-1)!;
    // On the developer's machine, the built page simulates an app, and requests "/sandbox/servers".
    if (path.endsWith('/servers')) {
      const port = [(this.#game.address() as AddressInfo).port];
      const server = { svr_id: 3001, region_id: 12, region_name: '远山', ip: '127.0.0.1', port };
      return JSON.stringify({ serverlist: [server], recentlist: [], recommend: {} });
    }
    if (path.startsWith('/api/')) return '{}';
    if (name === 'redirect.js') return 'verStr="";';
    if (!path.startsWith('/resource/')) return undefined;
    if (name === 'data.json') {
      // Declares all activities that the client knows. None of them is open.
      const ActivityMgrData = this.list.activities.map(funcId => ({ id: funcId, funcId }));
      return JSON.stringify({ ...tables, ActivityMgrData });
    }
    if (name === 'default.thm.json') return '{"skins":[]}';
    if (name === 'default.res.json') {
      const groups = { preload: [], sound: [], loadbg: [], createroleanimator: [], common: [] };
      const named = Object.entries(this.list.pictures).filter(([, path]) => typeof path === 'string');
      const own = named.map(([name, path]) => [name, `own/${name}${extname(path as string)}`]);
      return JSON.stringify({
        groups: { ...groups, config: ['data_json'] },
        // `eq_0` is the picture of an empty slot for treasure boxes. No table contains this name.
        items: { ...Object.fromEntries(own), eq_0: 'own/eq_0.png', data_json: 'config/data.json' },
      });
    }
    if (name.endsWith('.fnt')) return font(name.replace('.fnt', '.png'));
    if (name.endsWith('.mp3')) return SILENCE;
    if (/\.(png|jpg)$/.test(name)) return picture(0x50_70_40 + 8 * path.length);
    if (/\/map\/.*\.json$/.test(path)) return JSON.stringify({ column: 2, row: 3, mapId: name.slice(0, -5) });
    if (/\/effect\/.*\.json$/.test(path)) return JSON.stringify(effect('hit'));
    if (name.endsWith('.json')) return JSON.stringify(figure('bullet'));
    return undefined;
  }
}
