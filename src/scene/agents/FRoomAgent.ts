import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { RRoomAgent } from './RRoomAgent';

/** Player in a lock-step room. Loaded figures take part when the server confirms them. */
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

  /** Reports the defeat of any player in the room. */
  override allHeroDie(rid: number): void {
    if (this.hold) this.hall.heroDie(rid, 0);
  }
}

classes.register('FRoomAgent', FRoomAgent);
