import { classes } from '#platform/core/classes';
import type { Remote } from '#platform/core/remote/Mailbox';
import { RoomAgent } from './RoomAgent';

/** Agent for robots in rooms whose fight the client calculates. */
export class LSRoomAgent extends RoomAgent {
  declare readonly hall: Remote<'LSRoomAgent', 'hall'>;

  override onCreate(): void {
    this.isRobot = true;
    super.onCreate();
  }

  override allHeroDie(rid: number): void {
    if (rid === this.rid) this.hall.heroDie();
  }
}

classes.register('LSRoomAgent', LSRoomAgent);
