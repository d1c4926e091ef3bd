import type { Prop } from '../data/PropUtils';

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
