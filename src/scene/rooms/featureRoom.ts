import { ItemUtils } from '#data/ItemUtils';
import { classes, use } from '#platform/core/classes';
import type { Calls, ClassName, Props, Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import type { LRoom } from '../LRoom';
import type { RRoom } from '../RRoom';
import type { BattleParams } from '../SceneManager';

// A mode's room is a row: what it changes of the common room, under the name by which the server makes it.
//
//   featureRoom('TowerRoom', LRoom, {
//     countDown: true,
//     onPass(items, exp) {
//       use('DungeonCon').autoTower.won();
//       this.win(items, { exp });
//     },
//   });
//
// Without `onPass` the items are what fell, and without `onFail` the fight is just lost. Its fields and calls stand
// in a `calls.ts`, its scene type and the view behind it in the table "RoomData".

type Items = readonly Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra' | 'fromId'>[];

const VICTORY = 1;
const DEFEAT = 2;

/** What the server's calls are answered with. */
export interface Endings {
  win(items?: Items, params?: BattleParams): void;
  lose(items?: Items, params?: BattleParams): void;
}

type RoomClass = typeof LRoom | typeof RRoom;
type Room<C extends ClassName, B extends RoomClass> = InstanceType<B> & Props<C> & Endings;

/** How such rooms stand among the classes. */
export type FeatureRooms<C extends ClassName, B extends RoomClass> = {
  readonly [K in C]: abstract new () => Room<K, B>;
};

type RoomRow<C extends ClassName, B extends RoomClass> = {
  /** The view that covers the loading. */
  readonly loading?: string;
  /** Whether the battle interface shows how much time is left. */
  readonly countDown?: boolean | ((room: Room<C, B>) => unknown);
  /** Who begins on the left, if not just the player's own units. */
  readonly leftSide?: LRoom['leftSide'];
  /** Windows that close as the room is made, in this order. Where another player may begin, nobody knows what is open. */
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
      this.end(VICTORY, items, params);
    }

    lose(items?: Items, params?: BattleParams): void {
      this.end(DEFEAT, items, params);
    }

    private end(result: number, items?: Items, params?: BattleParams): void {
      this.waiting = true;
      const drops = items && ItemUtils.decodeDropItems(items);
      use('SceneManager')?.battleOver(this.$eid, this.sceneType, this.battleId, result, drops, params);
    }
  }

  Object.assign(FeatureRoom.prototype, answers);
  classes.register(name, FeatureRoom);
}
