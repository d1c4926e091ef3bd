/*
 * Connects a minimal client to a world in the same process, and registers one sample area on the
 * server side as a side effect of the import. `connectTo` only prepares the client; once a
 * connection is opened, each call from the server triggers the client's next reply: seed, version
 * check, login, creation of a character if there is none, then the start of the game. When the
 * player joins, the area creates a `Sample` entity and sends its pets. Steps and errors collect in
 * the shared `told`, and the static `in` fields hold the latest entities.
 */
import { accountCalls } from '#framework/calls/account';
import { clientCalls, gatewayCalls } from '#framework/calls/connection';
import { itemStructs } from '#framework/calls/items';
import { playerCalls } from '#framework/calls/player';
import { spriteCalls } from '#framework/calls/sprites';
import { DateUtils } from '#platform/core/DateUtils';
import { GameCom } from '#platform/core/entity/GameCom';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { calls, type Handles, type Props, type Struct } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { RpcType } from '#platform/core/remote/RpcType';
import { Schema } from '#platform/core/remote/Schema';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { SocketService } from '#platform/core/remote/SocketService';
import { answer, keep, whenJoined } from './area';
import './areas';
import type { World } from './World';

// Small client for tests with a single area, and the server's part of this area. The area uses its own class `Sample`,
// so the game's `Player` class needs no test calls.

// Declarations of the calls, like the file `calls.ts` of a game feature.
const sampleCalls = calls('Sample', {
  base: 'Agent',
  structs: { SamplePet: { id: 'int', level: 'int', note: 'string?' } },
  props: { gold: 'int48', title: 'string = "无名"' },
  hall: { samplePetUp: 'id: int, items: ItemInfo[]' },
  client: { onSamplePets: 'pets: SamplePet[]', onSamplePetUp: 'ret: int, pet: SamplePet' },
});
/**
 * Makes `Sample` known to the type checker, so that `keep`, `answer` and `Remote` accept its
 * calls. At run time, the calls come from the list passed to `Schema`.
 */
declare module '#platform/core/remote/calls' {
  interface CallLists {
    sample: typeof sampleCalls;
  }
}

// Component of the client, like those of the game's features.
export class SampleCon extends GameCom<Sample> implements Handles<typeof sampleCalls> {
  pets: readonly Struct<'SamplePet'>[] = [];
  answers: unknown[] = [];

  up(id: number): void {
    // Sends exactly one item, because the server's answer refuses a list of any other length.
    this.owner.hall.samplePetUp(id, [{ idx: 1, id: 171_100, num: 2, extra: '' }]);
  }

  onSamplePets(pets: readonly Struct<'SamplePet'>[]): void {
    this.pets = pets;
  }

  onSamplePetUp(ret: number, pet: Struct<'SamplePet'>): void {
    // Copies the pet and notes the gold that the client has at this moment, so a test can see
    // whether the new amount arrived before the answer.
    this.answers.push([ret, { ...pet }, this.owner.gold]);
  }
}

export interface Sample extends Props<'Sample'> {}
export class Sample extends GameEntity {
  static in: Sample;
  /**
   * `declare` emits no field, so nothing here overwrites a value that the base class has set.
   */
  declare readonly hall: Remote<'Sample', 'hall'>;
  readonly con = GameService.createGameCom(SampleCon, this);
  readonly changes: unknown[] = [];

  override onCreate(): void {
    Sample.in = this;
    this.onComsCreate();
  }

  onSamplePets(...args: Parameters<SampleCon['onSamplePets']>): void {
    this.con.onSamplePets(...args);
  }

  onSamplePetUp(...args: Parameters<SampleCon['onSamplePetUp']>): void {
    this.con.onSamplePetUp(...args);
  }

  on_gold(old: number): void {
    this.changes.push(['on_gold', old, this.gold]);
  }

  override onPropChange(name: string, old: unknown): void {
    this.changes.push([name, old]);
  }
}

// State, initial data and answers of the server for the class `Sample`.
const pets = keep('sample', () => [{ id: 1, level: 1 }]);

whenJoined(({ session, world }) => {
  // The listener stays registered for every world in the process, including those whose schema has
  // no `Sample`.
  if (!world.schema.classOf('Sample')) return;
  const sample = session.create('Sample', { gold: 100 });
  sample.client.onSamplePets(pets(sample));
});

answer('Sample', {
  samplePetUp(sample, id, items) {
    const pet = pets(sample).find(each => each.id === id);
    // Refuses before anything changes: an unknown id or a wrong number of items costs no gold.
    if (!pet || items.length !== 1) return sample.client.onSamplePetUp(508, { id, level: 0 });
    // Changes the saved state itself, since `pets` returns the kept list and not a copy. The first
    // success takes the pet from level 1 to 2 and the gold from 100 to 70.
    pet.level++;
    sample.props.gold -= 30;
    sample.client.onSamplePetUp(0, pet);
  },
});

export const schema = new Schema(1, [
  clientCalls,
  gatewayCalls,
  accountCalls,
  playerCalls,
  itemStructs,
  ...spriteCalls,
  sampleCalls,
]);

/** Steps and errors of the client since the last call of `connectTo`. */
export const told = { steps: [] as string[], errors: [] as string[] };

/** Prepares the client to connect to a world in the same process. */
export function connectTo(world: Pick<World, 'dial'>, calls = schema): void {
  // Replaces the arrays but keeps the object, so importers of `told` see the new run. An array
  // that a test took earlier is no longer filled.
  told.steps = [];
  told.errors = [];
  SocketService.instance.dial = world.dial;
  SocketInterface.errorLog = (...parts) => told.errors.push(parts.join(' '));
  SocketInterface.onDisconnect = () => told.steps.push('disconnected');
  GameService.initialize(calls, new Handler());
  // Registers the small `Player` of this module. `Fight` registers the game's own class under the
  // same name after this call.
  for (const [name, type] of Object.entries({ Account, Player, Sample })) {
    GameService.registerEntityClass(name, type);
  }
}

class Handler implements Handles<typeof clientCalls> {
  setNetSeed(seed: number): void {
    // The seed has to be set before the reply goes out.
    GameService.setEncryptSeed(seed);
    GameService.get().gateway.checkVersion(GameService.rpcVersion);
  }

  connectError(code: number): void {
    // Code 0 means accepted and continues the handshake. Any other code, such as 3, records
    // `refused 3` and disconnects.
    if (code) {
      told.steps.push(`refused ${code}`);
      GameService.disconnect();
    } else {
      GameService.get().gateway.netStreamOk(0);
    }
  }

  adjustTime(_networkTime: number, serverTime: number): void {
    // Multiplies the server's time by 1000, so 5 becomes 5000. The reply carries the client's own
    // clock instead.
    DateUtils.serverNow = serverTime * 1000;
    GameService.get().gateway.ackAdjustTime(performance.now());
  }

  adjustTimeLatacy(): void {}

  createEntity(eid: number, tid: number, _active: boolean, props: any): void {
    // The call has the entity's id first, but `GameService` takes the type's id first.
    GameService.createEntity(tid, eid, props);
  }

  refEntity(eid: number, tid: number, _active: boolean, props: any): void {
    GameService.refEntity(tid, eid, props);
  }

  removeEntity(eid: number): void {
    GameService.removeEntity(eid);
  }

  syncProperty(data: any): void {
    // The entity's id is read from the front of the data, which leaves the rest to `readProp`. If
    // no entity is found, the change is dropped.
    GameService.getEntity(RpcType.int48Reader(data))?.readProp(data, true);
  }

  recvSvrErr(err: string): void {
    told.steps.push(err);
  }
}

class Account extends GameEntity implements Handles<typeof accountCalls> {
  declare readonly gateway: Remote<'Account', 'gateway'>;

  override onCreate(): void {
    this.gateway.login('tester', 'a-secret', '', 1, 1, '{}');
  }

  /**
   * An existing character starts the game at once. `onLogin(0, 0)` records `login 0 without a
   * character` and creates one. With a nonzero `ret` and no character, the client stops here.
   */
  onLogin(ret: number, rid: number): void {
    told.steps.push(`login ${ret} ${rid ? 'with' : 'without'} a character`);
    if (rid) this.gateway.startGame();
    else if (!ret) this.gateway.createRole('李白', 1, 2);
  }

  onCreateRole(code: number, rid: number): void {
    told.steps.push(`create ${code}`);
    // Without a character id, the login ends here, and only the recorded code tells why.
    if (rid) this.gateway.startGame();
  }

  onGetName(): void {}

  onServerTimeZone(): void {}
}

export interface Player extends Props<'Player'> {}
export class Player extends GameEntity {
  static in: Player;

  override onCreate(): void {
    Player.in = this;
  }
}
