/*
 * Defines a hero that keeps its player's agent in the scene up to date. On entering, it writes its
 * entity ID and `soldierId` to the agent, and on leaving it sets both back to 0. Changes of
 * replicated values only refresh the halo, title or fashion of the guise.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '#scene/BaseGuise';
import { PlotEvent } from '#scene/constants';
import { guiseOf } from '../common';
import { Hero } from './Hero';

/** Soldier, who fights beside the player's avatar. */
export interface Soldier extends Props<'Soldier'> {}
export class Soldier extends Hero {
  protected override readonly usualSlot = 2;

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GSoldier');
  }

  on_fzLevel(): void {
    this.guise?.updateHaloEffect();
  }
  on_fzImgId(): void {
    this.guise?.updateHaloEffect();
  }
  on_syLevel(): void {
    this.updateTitle();
  }
  on_syImgId(): void {
    this.updateTitle();
  }
  on_fashionId(): void {
    this.guise?.updateFashion();
  }

  protected override onEnterScene(): void {
    super.onEnterScene();
    // The agent is looked up by the owner's `prid`. Without a scene or a matching agent, nothing
    // is stored.
    const agent = this.scene?.getAgentByRid(this.prid);
    if (agent) {
      agent.soldiereid = this.$eid;
      agent.soldierId = this.soldierId;
    }
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.onAddSoldier(this);
  }

  /** Stores the soldier's entity ID. The player's next soldier then starts at the same position. */
  protected override onLeaveScene(): void {
    super.onLeaveScene();
    const agent = this.scene?.getAgentByRid(this.prid);
    if (agent) {
      // This must come before the reset, or the ID would be lost: with `soldiereid` 41, the agent
      // ends with `lastSoldiereid` 41 and `soldiereid` 0.
      agent.lastSoldiereid = agent.soldiereid;
      agent.soldiereid = 0;
      agent.soldierId = 0;
    }
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.scene?.onRemoveSoldier(this);
  }

  override onEnterEnd(): void {
    super.onEnterEnd();
    // Only plot rooms get this event, and only after the parent classes have finished the
    // entrance.
    if (isA(this.scene, 'PlotRoom'))
      App.dispatch(Events.plotEventRaised, { event: PlotEvent.SOLDIER_ENTERED });
  }
}

classes.register('com.Soldier', Soldier);
