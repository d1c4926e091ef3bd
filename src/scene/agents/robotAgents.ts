import { classes } from '#platform/core/classes';
import type { Remote } from '#platform/core/remote/Mailbox';
import { ownRid } from '../ownRid';
import type { Sprite } from '../Sprite';
import { RoomAgent } from './RoomAgent';

/**
 * Agent that reports every killed monster to the server. `isRobot` is set, so that the units launch bullets
 * at every performance level.
 */
class ReportingRobot extends RoomAgent {
  declare readonly hall: Remote<'PlotRoomAgent', 'hall'>;

  override onCreate(): void {
    super.onCreate();
    this.isRobot = true;
  }

  override killMonster({ $eid, x, y }: Sprite): void {
    this.hall.killMonster($eid, Math.round(x), Math.round(y));
  }

  override allHeroDie(rid: number): void {
    if (this.hold && rid === ownRid()) this.hall.heroDie();
  }
}

export class PlotRoomAgent extends ReportingRobot {}

export class KingHonRobRoomAgent extends ReportingRobot {
  declare readonly hall: Remote<'KingHonRobRoomAgent', 'hall'>;

  /** Unused in this project, but kept for extensions. */
  updatePos(x: number): void {
    this.hall.updatePos(Math.round(x));
  }
}

classes.register('PlotRoomAgent', PlotRoomAgent);
classes.register('KingHonRobRoomAgent', KingHonRobRoomAgent);
