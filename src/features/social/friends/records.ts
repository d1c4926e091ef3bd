import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { PlayerInfo } from '#player/profiles/PlayerInfo';

/** Whom the player follows. */
export class FollowInfo extends PlayerInfo<Partial<Struct<'Follow'>>> {
  /** 0 while he can still get today's gift, 1 once he has it. */
  get giftStatus(): number | undefined {
    return this.serverData.giftStatus;
  }
  set giftStatus(value: number) {
    this.serverData.giftStatus = value;
  }
}

/** Who follows the player. */
export class FollowerInfo extends PlayerInfo<Partial<Struct<'Follower'>>> {
  /** Not 0 once he has sent a gift. */
  get giftStatus(): number {
    return this.serverData.gift ?? 0;
  }
  set giftStatus(value: number) {
    this.serverData.gift = value;
  }

  /** 1 once that gift is taken. */
  get receiveStatus(): number {
    return this.serverData.receiveStatus ?? 0;
  }
  set receiveStatus(value: number) {
    this.serverData.receiveStatus = value;
  }
}

classes.register('com.FollowInfo', FollowInfo);
classes.register('com.FollowerInfo', FollowerInfo);
