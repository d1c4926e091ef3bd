import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { RRoomAgent } from './RRoomAgent';

/**
 * Agent for rooms in which the server controls each step. The agent reports when the pictures of a unit have
 * loaded. The unit takes part in the fight after the server has confirmed this report.
 */
export interface FRoomAgent extends Omit<Props<'FRoomAgent'>, keyof RRoomAgent> {}
export class FRoomAgent extends RRoomAgent {
  declare readonly hall: Remote<'FRoomAgent', 'hall'>;

  sendGuiseReady(eid: number): void {
    this.hall.sendGuiseReady(eid);
  }

  sendMapReady(): void {
    this.hall.sendMapReady();
  }

  sendTransBegin(eid: number): void {
    this.hall.sendTransBegin(eid);
  }

  sendTransEnd(eid: number): void {
    this.hall.sendTransEnd(eid);
  }

  /** Reports that all heroes of a player are dead. `rid` can be any player in the room. */
  override allHeroDie(rid: number): void {
    if (this.hold) this.hall.heroDie(rid, 0);
  }
}

classes.register('FRoomAgent', FRoomAgent);
