import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { PlayerInfo } from '#player/profiles/PlayerInfo';

/** Player followed by the local player. */
export class FollowInfo extends PlayerInfo<Partial<Struct<'Follow'>>> {
  /** 0 while today's gift can be sent, 1 after that. */
  get giftStatus(): number | undefined {
    return this.serverData.giftStatus;
  }
  set giftStatus(value: number) {
    this.serverData.giftStatus = value;
  }
}

/** Player who follows the local player. */
export class FollowerInfo extends PlayerInfo<Partial<Struct<'Follower'>>> {
  /** Not 0 if the follower has sent a gift. */
  get giftStatus(): number {
    return this.serverData.gift ?? 0;
  }
  set giftStatus(value: number) {
    this.serverData.gift = value;
  }

  /** 0 while the gift can be accepted, 1 after that. */
  get receiveStatus(): number | undefined {
    return this.serverData.receiveStatus;
  }
  set receiveStatus(value: number) {
    this.serverData.receiveStatus = value;
  }
}

classes.register('com.FollowInfo', FollowInfo);
classes.register('com.FollowerInfo', FollowerInfo);
