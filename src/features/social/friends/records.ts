import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { PlayerInfo } from '#player/profiles/PlayerInfo';

/** A followed player, with the state of today's gift. */
export class FollowInfo extends PlayerInfo<Partial<Struct<'Follow'>>> {
  /** 0 if the player can still send today's gift, 1 if it was sent. */
  get giftStatus(): number | undefined {
    return this.serverData.giftStatus;
  }
  set giftStatus(value: number) {
    this.serverData.giftStatus = value;
  }
}

/** A follower, with the state of the follower's gift. */
export class FollowerInfo extends PlayerInfo<Partial<Struct<'FollowerInfo'>>> {
  /** 0 if the follower hasn't sent a gift. */
  get giftStatus(): number {
    return this.serverData.gift ?? 0;
  }
  set giftStatus(value: number) {
    this.serverData.gift = value;
  }

  /** 0 if the player can accept the follower's gift, 1 if it was accepted. */
  get receiveStatus(): number | undefined {
    return this.serverData.receiveStatus;
  }
  set receiveStatus(value: number) {
    this.serverData.receiveStatus = value;
  }
}

classes.register('com.FollowInfo', FollowInfo);
classes.register('com.FollowerInfo', FollowerInfo);
