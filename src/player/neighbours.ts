import type { Prop } from '../data/PropUtils';
import type { Props } from '../platform/core/remote/calls';
import type { Remote } from '../platform/core/remote/Mailbox';
import type { PropsOwner } from './Props';

/** What the parts of the player ask of him. */
export interface PlayerLike extends PropsOwner, Props<'Player'> {
  readonly hall: Remote<'Player', 'hall'>;
  /** Days of schedules count from these. */
  readonly openServerTime: number;
  readonly combineServerTime: number;
  /** The companions that items wake. */
  readonly assistController?: {
    readonly isActivateOn: boolean;
    getInfoByItemId(itemId: number): { readonly isActive?: boolean } | undefined;
  };
  readonly avatarTrain?: { getAvatarInfo(id: number): { readonly avatarCfg: object } | undefined };
  checkGradeLevelLimit(level: number, grade: number): boolean;
  checkCurrencyEnough(type: number, amount: number): boolean;
}

/** What a slot's stars add to what is worn there. */
export interface StarInfo {
  getStarExpAtts(): Prop[];
  getStarLvAtts(): Prop[];
}

/** What a slot of the spirit gives at one grade. */
export interface SpiritSlot {
  readonly atts: Prop[];
  readonly specialAtts: Prop[];
  readonly buffId: number;
}

/** What the player is told of an item that he gains. */
export interface Gain {
  readonly itemColorName: string;
  readonly color: number | undefined;
  readonly fromId: number;
  num: number;
}
