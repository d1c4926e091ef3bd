import { classes, type KnownClass } from '#platform/core/classes';
import type { PropRecord } from './PropItemBase';

/** Additional parameters of groups that show a soul or a soul seal. */
interface PropGrpParams {
  /** Record of a spirit's soul, or of a slot for soul seals. */
  readonly spiritSoulInfo?: any;
  /** Set if the tip shows worn equipment. Otherwise, the attributes of the soul are grey. */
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
    /** Skin of the group. If empty, the default skin is used. */
    readonly skinName: string = '',
    public titleBg?: string,
    readonly params?: PropGrpParams,
    /**
     * Kind of the group in the tip of a piece of equipment, which is a key of `GROUPS` in `equipGroups.ts`.
     * Undefined for all other groups.
     */
    public type?: number,
  ) {}
}

classes.register('PropGrpInfo', PropGrpInfo);
