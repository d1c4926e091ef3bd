/*
 * Plays the server's side for a built client, with files and game calls on one port. A file
 * request is answered from content made in memory or else from the `dist` folder. Each WebSocket
 * connection at `/game` gets a `Visit`, which decodes requests with the shared schema and answers
 * them with calls to the client's entities. The client's requests drive the order: version check,
 * clock, account, role, then the fight. The ids given to entities on the way are kept where later
 * calls need them.
 */
import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { type WebSocket, WebSocketServer } from 'ws';
import { cover, readCall, writeCall, writeProps } from '#platform/core/remote/packets';
import { Dump } from '../../../src/calls';
import { effect, figure, font, picture, SILENCE } from './art';
import { HERO, MAP, ROUND, tables, WOLF } from './tables';

const schema = Dump.instance;
const TYPES: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
};
/** Beyond 32 bits, as a large operator's are. */
const FIRST_ID = 2 ** 40;
export const GUILD = 2 ** 41 + 5;
/**
 * Number of wolves in the fight. At 20 points each in `kill`, the whole pack brings 60.
 */
const PACK = 3;

type Args = readonly unknown[];

/** A player at this operator's server. It knows the calls, and nothing of the client's screens. */
class Visit {
  /**
   * Undefined until the client has been told the seed. `tell` covers packets only once this is
   * set.
   */
  private seed: number | undefined;
  /**
   * The last id given out. It is raised before each use, so no entity gets `FIRST_ID` itself,
   * which serves as the id of the role.
   */
  private lastId = FIRST_ID;
  private player = 0;
  private room = 0;
  /**
   * The player's progress, kept here because each update sends both values.
   */
  private values = { level: 1, exp: 0 };
  /**
   * Ids of the wolves that are still alive.
   */
  private readonly wolves = new Set<number>();

  constructor(
    private readonly socket: WebSocket,
    private readonly requests: string[],
  ) {
    // The seed has to travel uncovered, since the client can't uncover anything before it knows
    // the number. That is why the field is set only after this call.
    this.tell('Client', 0, 'setNetSeed', 4711, 0);
    this.seed = 4711;
    socket.on('message', data => this.hear(new Uint8Array(data as Buffer)));
  }

  /**
   * Sends one call to the entity `eid`; calls to `Client` use 0. The method is looked up by class
   * and role, so a name that the schema lacks fails here and not in the client.
   */
  private tell(className: string, eid: number, name: string, ...args: Args): void {
    const role = className === 'Client' ? 'server' : 'client';
    const call = writeCall(schema.methodsOf(className, role).get(name)!, eid, args);
    // A real server tells more than this client reads.
    const packet = eid ? new Uint8Array([...call, 9, 9, 9]) : call;
    // `cover` changes the packet in place, so it runs last, when the extra bytes are already part
    // of it.
    if (this.seed !== undefined) cover(packet, this.seed);
    this.socket.send(packet);
  }

  /**
   * Creates an entity in the client and returns its new id, which callers need to address later
   * calls to it.
   */
  private create(className: string, props: object = {}): number {
    const type = schema.classOf(className)!;
    const eid = ++this.lastId;
    const written = writeProps(type, props as Record<string, unknown>);
    this.tell('Client', 0, 'createEntity', eid, type.id, true, written);
    return eid;
  }

  /**
   * Updates properties of an existing entity. `syncProperty` takes a single argument, so the id is
   * written together with the properties, whereas `create` passes it separately.
   */
  private set(className: string, eid: number, props: object): void {
    const written = writeProps(schema.classOf(className)!, props as Record<string, unknown>, eid);
    this.tell('Client', 0, 'syncProperty', written);
  }

  /**
   * Fills an array that the schema has made for the element type, so that the list carries its
   * type when it is written.
   */
  private listOf(type: string, rows: readonly object[]): unknown[] {
    const list = schema.newArray(type);
    list.push(...rows);
    return list;
  }

  /**
   * Records each request before answering it. Requests without an entry in `answers` are therefore
   * counted too, and otherwise ignored.
   */
  private hear(packet: Uint8Array): void {
    const { entry, eid, args } = readCall(schema, packet, false, this.seed);
    this.requests.push(entry.name);
    (this.answers as Record<string, (eid: number, ...args: any[]) => void>)[entry.name]?.(eid, ...args);
  }

  /**
   * Answers by the name of the request. Each gets the id of the addressed entity first, then the
   * arguments of the call.
   */
  private readonly answers = {
    // Equal versions give code 0, different ones give 1.
    checkVersion: (_: number, version: number) =>
      this.tell('Client', 0, 'connectError', version === schema.version ? 0 : 1),
    netStreamOk: () => this.tell('Client', 0, 'adjustTime', 1, Math.floor(Date.now() / 1000)),
    ackAdjustTime: () => void this.create('Account'),
    // The replies go to the id that the request named, so the account's id needn't be stored.
    platformAuth: (eid: number) => {
      this.tell('Account', eid, 'onServerTimeZone', 8, 0);
      this.tell('Account', eid, 'onLogin', 0, 0);
    },
    getName: (eid: number, sex: number) => this.tell('Account', eid, 'onGetName', '阿远', sex),
    createRole: (eid: number) => this.tell('Account', eid, 'onCreateRole', 0, FIRST_ID),
    startGame: () => this.enter(),
    killMonster: (_: number, eid: number, x: number, y: number) => this.kill(eid, x, y),
    // Level 1 with 60 points becomes level 2 with 0 points. The new values are sent before the
    // reply, so the client has them when it hears of the result.
    reqPlayerLvUp: () => {
      this.values = { level: this.values.level + 1, exp: 0 };
      this.set('Player', this.player, this.values);
      this.tell('Player', this.player, 'onPlayerLvUp', 0);
    },
  };

  /**
   * Sets up the player and the fight. The order matters: the room must exist before `openScene`
   * and `enterScene` can name it, and the wolves must be in `wolves` before the client can report
   * them killed. The hero enters last, with strength and skills already sent.
   */
  private enter(): void {
    const own = { rid: FIRST_ID, name: '阿远', sex: 1, job: 1, level: 1 };
    this.player = this.create('Player', { ...own, upAvatarId: 1, partyId: GUILD, partyName: '远山' });
    this.tell('Player', this.player, 'onSyncServerTimeInfo', Date.now(), 0);
    this.tell('Player', this.player, 'onSyncNewFunc', [{ funcId: 10_010, state: 1 }]);

    this.room = this.create('MainRoom', {
      ...{ status: 2, wave: 1, wavePosType: 3, roundMap: MAP, battleId: ROUND, mainRoundId: ROUND, seed: 5 },
      ...{ bossPower: 9, serialNumber: 1 },
      bornPoint: JSON.stringify([[{ direction: 0, x: 200, y: 1200 }], [{ direction: 1, x: 600, y: 1200 }]]),
    });
    const agent = this.create('LRoomAgent', { ...own, side: 1, teamSlotId: 1 });
    this.tell('LRoomAgent', agent, 'openScene', this.room);
    const pack = Array.from({ length: PACK }, (_, place) => {
      // Wolves draw from the same counter as entities, so their ids can't collide. They get no
      // `createEntity`; the client learns of them through `onEnterMap`.
      const monsterEid = ++this.lastId;
      this.wolves.add(monsterEid);
      const props = this.listOf('UnitProp', [
        { name: 'baseHp', value: 900 },
        { name: 'basePa', value: 10 },
      ]);
      // Places 0, 1 and 2 become ids 1, 2 and 3 at the x positions 300, 360 and 420.
      return {
        ...{ monsterEid, id: place + 1, monsterId: WOLF, lv: 1 },
        ...{ pos: `${300 + 60 * place},1200`, isRelative: true, props },
      };
    });
    const none = this.listOf('int', []);
    this.tell(
      'MainRoom',
      this.room,
      'onEnterMap',
      this.listOf('MonsterSpawn', pack),
      [HERO, WOLF],
      none,
      none,
    );
    const hero = this.create('Avatar', {
      ...{ prid: FIRST_ID, side: 1, name: '阿远', heroId: HERO, avatarId: 1, teamSlotId: 1 },
    });
    // Takes the hero's strength from the first row of the level table and renames its fields to
    // those of `UnitProp`.
    const strength = tables.LeaderLevelData![0].prop!.map(({ property, num }) => ({
      name: property,
      value: num,
    }));
    const skills = this.listOf('SkillSlot', [
      { id: 1, level: 1 },
      { id: 2, level: 1 },
    ]);
    this.tell('Avatar', hero, 'onSynHeroInfo', this.listOf('UnitProp', strength), skills, '[]', '[]');
    this.tell('Avatar', hero, 'enterScene', this.room);
  }

  /**
   * Confirms a kill and adds its points. `delete` returns false for an unknown or already killed
   * wolf, so a repeated request brings nothing; three different wolves raise the points to 20, 40
   * and 60.
   */
  private kill(eid: number, x: number, y: number): void {
    if (!this.wolves.delete(eid)) return;
    this.tell('MainRoom', this.room, 'onKillMonster', FIRST_ID, eid, x, y, []);
    this.values.exp += 20;
    this.set('Player', this.player, this.values);
  }
}

/** An operator's server with the built client of `dist`. */
export class Server {
  /** What clients have asked for, by name. */
  readonly requests: string[] = [];
  /** Files that it doesn't have. */
  readonly missing = new Set<string>();
  private readonly http = createServer((request, response) => void this.serve(request, response));
  private readonly needs: { pictures: Record<string, string> };

  /**
   * Expects the file `<dist>-needs.json` beside the build and throws if it can't be read. The
   * WebSocket server is attached to the HTTP server, so nothing listens before `start`.
   */
  constructor(private readonly dist: string) {
    this.needs = JSON.parse(readFileSync(`${dist}-needs.json`, 'utf8'));
    new WebSocketServer({ server: this.http, path: '/game' }).on(
      'connection',
      socket => new Visit(socket, this.requests),
    );
  }

  /**
   * Port 0 lets the system choose a free port, so the address is known only once the server
   * listens.
   */
  async start(): Promise<string> {
    await new Promise<void>(resolve => this.http.listen(0, '127.0.0.1', resolve));
    return `http://127.0.0.1:${this.port}/`;
  }

  /**
   * `close` alone would wait for active HTTP connections, so these are ended first.
   */
  stop(): void {
    this.http.closeAllConnections();
    this.http.close();
  }

  /**
   * Can be read only while the server listens, because `address()` is null otherwise.
   */
  get port(): number {
    return (this.http.address() as AddressInfo).port;
  }

  /**
   * Sends the operator's own file if there is one, otherwise the file of the build. If neither
   * exists, records the path in `missing` and answers with 404. The query is cut off first, so it
   * has no influence on which file is found.
   */
  private async serve({ url = '/' }: IncomingMessage, response: ServerResponse): Promise<void> {
    const path = decodeURIComponent(url.split('?')[0]);
    const body = this.own(path) ?? (await readFile(join(this.dist, path)).catch(() => undefined));
    if (!body) this.missing.add(path);
    const type = TYPES[extname(path)] ?? 'image/png';
    response.writeHead(body ? 200 : 404, { 'Content-Type': type }).end(body);
  }

  /** The operator's own files, in place of those that the build brought. */
  private own(path: string): Buffer | string | undefined {
    // The checks go from special to general, so their order counts: the named files and the maps
    // and effects must come before the rule for any other `.json`. Undefined means that the
    // build's file is used.
    const name = path.split('/').at(-1)!;
    if (path === '/servers') {
      const server = { svr_id: 3001, region_id: 12, region_name: '远山', ip: '127.0.0.1', port: [this.port] };
      return JSON.stringify({ serverlist: [server], recentlist: [], recommend: {} });
    }
    if (path.startsWith('/api/')) return '{}';
    if (name === 'redirect.js') return 'verStr="";';
    if (!path.startsWith('/resource/')) return undefined;
    if (name === 'data.json') return JSON.stringify(tables);
    if (name === 'default.thm.json') return '{"skins":[]}';
    if (name === 'default.res.json') {
      const groups = { preload: [], sound: [], loadbg: [], createroleanimator: [], common: [] };
      // The values may be something other than strings despite the declared type; those entries
      // are left out. A picture `a` with the path `x/b.jpg` is listed as `own/a.jpg`.
      const named = Object.entries(this.needs.pictures).filter(([, path]) => typeof path === 'string');
      const own = Object.fromEntries(named.map(([name, path]) => [name, `own/${name}${extname(path)}`]));
      return JSON.stringify({
        groups: { ...groups, config: ['data_json'] },
        // The empty place of a treasure box, of which his tables have none.
        items: { ...own, eq_0: 'own/eq_0.png', data_json: 'config/data.json' },
      });
    }
    if (name.endsWith('.fnt')) return font(name.replace('.fnt', '.png'));
    if (name.endsWith('.mp3')) return SILENCE;
    // The number grows by 8 with each character of the path, so paths of different lengths get
    // different pictures.
    if (/\.(png|jpg)$/.test(name)) return picture(0x50_70_40 + 8 * path.length);
    // `slice` removes `.json`, so `12.json` gives the map id `12`.
    if (/\/map\/.*\.json$/.test(path)) return JSON.stringify({ column: 2, row: 3, mapId: name.slice(0, -5) });
    if (/\/effect\/.*\.json$/.test(path)) return JSON.stringify(effect('hit'));
    if (name.endsWith('.json')) return JSON.stringify(figure('bullet'));
    return undefined;
  }
}
