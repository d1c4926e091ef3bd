import { classes, type KnownClass } from '#platform/core/classes';
import type { PropRecord } from './PropItemBase';

/** Further parameters of a group. */
interface PropGrpParams {
  /** Soul of a spirit, or slot of a soul seal. */
  readonly spiritSoulInfo?: any;
  /** Set for the player's own slot, not for the preview of an item. */
  readonly isSpiritSoulInfo?: boolean;
  readonly lv?: number;
  readonly [name: string]: unknown;
}

/** Group of attributes with a title. */
export class PropGrpInfo {
  constructor(
    readonly title: string,
    readonly propArr: readonly PropRecord[] = [],
    readonly itemRenderer: KnownClass = 'PropItemBase',
    readonly itemRendererSkinName: string = 'PropItemNameValue_22_Skin2',
    /** Skin of the whole group, or empty for the default. */
    readonly skinName: string = '',
    public titleBg?: string,
    readonly params?: PropGrpParams,
    /** Kind of the group. 110 and 111 are used for soul seals. */
    public type?: number,
  ) {}
}

classes.register('PropGrpInfo', PropGrpInfo);
