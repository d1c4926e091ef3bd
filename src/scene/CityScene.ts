import { classes } from '#platform/core/classes';
import { GameEntity } from '#platform/core/entity/GameEntity';
import type { Props } from '#platform/core/remote/calls';
import { GameStatic } from '#ui/GameStatic';
import { Scene } from './Scene';
import type { Sprite } from './Sprite';

/** Map ID of the scene in which a new player is placed before any other scene. */
const NOWHERE = 1;

/** Scene that is never shown, and only keeps a list of its players. */
export interface CityScene extends Props<'CityScene'> {}
export class CityScene extends Scene {
  readonly players = new Map<number, Sprite>();

  override onCreate(): void {
    if (GameStatic.isFirstEnterScene && this.sceneId === NOWHERE) GameEntity.prototype.onCreate.call(this);
    else super.onCreate();
  }

  /** Unused in this project, but kept for extensions. */
  onAddPlayer(player: Sprite): void {
    this.players.set(player.$eid, player);
  }

  /** Unused in this project, but kept for extensions. */
  onRemovePlayer(player: Sprite): void {
    this.players.delete(player.$eid);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.players.clear();
  }
}

classes.register('CityScene', CityScene);
