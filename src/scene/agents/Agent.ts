import { askServer } from '#boot/askServer';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isTapped } from '#platform/core/remote/answers';
import type { Props } from '#platform/core/remote/calls';
import { Leave } from '../constants';
import { SceneManager } from '../SceneManager';
import { Sprite } from '../Sprite';

/**
 * Object that represents a player or a robot in a scene, in addition to the units with which the player
 * fights.
 */
export interface Agent extends Props<'Agent'> {}
export class Agent extends Sprite {
  override onCreate(): void {
    this.on_rid();
    super.onCreate();
  }

  on_rid(): void {
    this.prid = this.rid;
  }

  on_teamSlotId(old: number): void {
    App.dispatch(Events.teamSlotChanged, { rid: this.rid, eid: this.$eid, now: this.teamSlotId, old });
  }

  openScene(sceneEid: number): void {
    this.enterScene(sceneEid);
  }

  closeScene(sceneEid: number): void {
    SceneManager.in.getScene(sceneEid)?.leaveMap(Leave.NOW);
  }

  /** Unused in this project, but kept for extensions. */
  clientCloseScene(): void {
    this.closeScene(this.sceneEid);
  }

  /** Returns whether the unit belongs to this player. */
  isHold(unit: { readonly prid: number } | undefined): boolean {
    return unit?.prid === this.rid;
  }

  /**
   * Called when the player leaves the scene. If the connection is dead, the player would stay there for ever. Only checks
   * the connection after a tap, so that a short interruption doesn't end automatic fights.
   */
  protected checkConnection(): void {
    if (isTapped()) askServer();
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.onAddAgent(this);
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.scene?.onRemoveAgent(this);
  }
}

classes.register('Agent', Agent);
