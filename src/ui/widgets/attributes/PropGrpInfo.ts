import { classes, type KnownClass } from '#platform/core/classes';
import type { PropRecord } from './PropItemBase';

/** What a group of attributes shows besides. */
interface PropGrpParams {
  /** The soul of a spirit, or the slot of a soul seal. */
  readonly spiritSoulInfo?: any;
  /** It is the player's own slot, not the preview of an item. */
  readonly isSpiritSoulInfo?: boolean;
  readonly lv?: number;
  readonly [name: string]: unknown;
}

/** Attributes under a common title. */
export class PropGrpInfo {
  constructor(
    readonly title: string,
    readonly propArr: readonly PropRecord[] = [],
    readonly itemRenderer: KnownClass = 'PropItemBase',
    readonly itemRendererSkinName: string = 'PropItemNameValue_22_Skin2',
    /** Of the whole group; its own one for none. */
    readonly skinName: string = '',
    public titleBg?: string,
    readonly params?: PropGrpParams,
    /** 110 and 111 are those of soul seals. */
    public type?: number,
  ) {}
}

classes.register('PropGrpInfo', PropGrpInfo);
