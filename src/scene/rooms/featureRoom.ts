import { ItemUtils } from '#data/ItemUtils';
import { Outcome } from '#data/scenes';
import { classes } from '#platform/core/classes';
import type { Calls, ClassName, Props, Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import type { LRoom } from '../LRoom';
import type { RRoom } from '../RRoom';
import { type BattleParams, SceneManager } from '../SceneManager';

// Defines the room for a game mode. Only the differences from the base class are needed. The first argument
// is the class name that the server uses.
//
//   featureRoom('TowerRoom', LRoom, {
//     countDown: true,
//     onPass(items, exp) {
//       use('DungeonCon').isAutoChallengeTower = true;
//       this.win(items, { exp });
//     },
//   });
//
// By default, `onPass` ends the battle with a victory and the dropped items, and `onFail` with a defeat. The
// properties and calls of the room are declared in `calls.ts`. The table RoomData contains the type of the
// scene, and the window that opens afterwards.

type Items = readonly Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra' | 'fromId'>[];

/** Methods that end the battle. */
export interface Endings {
  win(items?: Items, params?: BattleParams): void;
  lose(items?: Items, params?: BattleParams): void;
}

type RoomClass = typeof LRoom | typeof RRoom;
type Room<C extends ClassName, B extends RoomClass> = InstanceType<B> & Props<C> & Endings;

/** Types of the rooms that `featureRoom` defines. */
export type FeatureRooms<C extends ClassName, B extends RoomClass> = {
  readonly [K in C]: abstract new () => Room<K, B>;
};

type RoomRow<C extends ClassName, B extends RoomClass> = {
  /** Name of the window that is shown while the room is loading. */
  readonly loading?: string;
  /** Whether the battle interface shows the remaining time. */
  readonly countDown?: boolean | ((room: Room<C, B>) => unknown);
  /** Units that start on the left side. By default, these are the player's own units. */
  readonly leftSide?: LRoom['leftSide'];
  /** Names of the windows that are closed when the room is created, in this order. */
  readonly closes?: readonly string[] | 'all';
  created?(): void;
  getSceneMaster?(): unknown;
} & { readonly [K in keyof Calls<C, 'client'>]?: Calls<C, 'client'>[K] } & {
  readonly [K in keyof Props<C> & string as `on_${K}`]?: (old: Props<C>[K]) => void;
};

export function featureRoom<C extends ClassName, B extends RoomClass>(
  name: C,
  base: B,
  row: RoomRow<C, B> & ThisType<Room<C, B>>,
): void {
  const { loading, countDown = false, leftSide, closes = [], created, ...answers } = row;

  class FeatureRoom extends (base as typeof LRoom) implements Endings {
    override get loadingUIName(): string {
      return loading ?? super.loadingUIName;
    }

    override get leftSide(): LRoom['leftSide'] {
      return leftSide ?? super.leftSide;
    }

    override get isShowEndTime(): boolean {
      return typeof countDown === 'function' ? !!countDown(this as never) : countDown;
    }

    override onCreate(): void {
      super.onCreate();
      if (closes === 'all') UI.in.closeOpenedUI();
      else for (const view of closes) UI.in.closeUI(view);
      created?.call(this);
    }

    onPass(items: Items): void {
      this.win(items);
    }

    onFail(): void {
      this.lose();
    }

    win(items?: Items, params?: BattleParams): void {
      this.#end(Outcome.VICTORY, items, params);
    }

    lose(items?: Items, params?: BattleParams): void {
      this.#end(Outcome.DEFEAT, items, params);
    }

    #end(result: number, items?: Items, params?: BattleParams): void {
      this.waiting = true;
      const drops = items && ItemUtils.decodeDropItems(items);
      SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, result, drops, params);
    }
  }

  Object.assign(FeatureRoom.prototype, answers);
  classes.register(name, FeatureRoom);
}
