import { EquipKind, ItemType } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';
import type { TouchEvent } from '#platform/engine/events';
import { UI } from './UI';

/** Parameters of a tip window: the kind of tip, the record that the tip explains, and options. */
export class TipVO {
  constructor(
    readonly type: number,
    readonly data?: any,
    readonly params?: any,
  ) {}
}

/** Kind of tip, and the name of the window that shows it. */
export class TipClassVO {
  constructor(
    readonly tipType: number,
    readonly className: string,
  ) {}
}

/** General kind of tip for items. `kindOf` selects the specific kind for an item. */
export const ITEM_TIP = 10001;
/** Tip with buttons that use or dismantle an item. */
export const USE_TIP = 10002;
export const EQUIP_TIP = 10004;
export const SKILL_TIP = 20001;
export const BUFF_TIP = 30001;

/** Kinds of tips for items that have a window of their own. `TIPS` in RegisterClass.ts contains the windows. */
const Tip = {
  BOX: 10003,
  FIXED_BOX: 10005,
  BOWL: 10006,
  BOX_DROPS: 10007,
  PROMOTION: 10009,
  TALISMAN: 10010,
  ACTIVATION: 10011,
  RESOLVE: 10012,
  JEWELLERY: 10013,
} as const;

/** Values of the column `useEffect` in ItemData. */
const CHOOSE_DROPS = 7;
const OPEN_BOX = 21;

/** Sub-types of the goods that unlock companions, exteriors or titles. */
const ACTIVATING = [8, 31, 32, 33, 34, 35, 54, 63];

function usableTip({ data, params }: TipVO): number {
  if (data.useEffect === CHOOSE_DROPS) return USE_TIP;
  return data.useEffect === OPEN_BOX && params?.inBag ? Tip.BOX_DROPS : Tip.BOX;
}

/** Kinds of tips by an item's `type` and `subType`. `*` stands for all other sub-types. */
const ITEM_TIPS: Readonly<Record<number, Readonly<Record<number | '*', number | ((vo: TipVO) => number)>>>> =
  {
    [ItemType.GOODS]: {
      1: Tip.BOX,
      2: usableTip,
      15: Tip.FIXED_BOX,
      60: Tip.RESOLVE,
      ...Object.fromEntries(ACTIVATING.map(subType => [subType, Tip.ACTIVATION])),
      '*': ({ data }) => (data.useEffect || data.decomposeDropId ? USE_TIP : ITEM_TIP),
    },
    [ItemType.EQUIPMENT]: {
      [EquipKind.TALISMAN]: Tip.TALISMAN,
      [EquipKind.PROMOTION]: Tip.PROMOTION,
      '*': EQUIP_TIP,
    },
    [ItemType.REWARD_BOX]: { '*': Tip.BOWL },
    [ItemType.JEWELLERY]: { '*': Tip.JEWELLERY },
  };

/** Opens the tip of a control that is tapped. */
export class Tips {
  static #instance: Tips | undefined;
  static readonly #tipClassMap = new Map<number, TipClassVO>();
  readonly #infoMap = new Map<number, TipVO>();
  /** Control that has opened the latest tip, by kind of tip. */
  readonly #curShowTips = new Map<number, DisplayObject>();

  static get ins(): Tips {
    Tips.#instance ??= new Tips();
    return Tips.#instance;
  }

  static registerTip(tipType: number, className: string): void {
    Tips.#tipClassMap.set(tipType, new TipClassVO(tipType, className));
  }

  /** Unused in this project, but kept for extensions. */
  static getClassVO(tipType: number): TipClassVO | undefined {
    return Tips.#tipClassMap.get(tipType);
  }

  attachTip(target: DisplayObject, type: number, data?: unknown, params?: unknown): TipVO {
    const tipVo = new TipVO(type, data, params);
    this.#infoMap.set(target.hashCode, tipVo);
    target.addListener('tap', this.#onTap, this);
    return tipVo;
  }

  detachTip(target: DisplayObject, hide = false): void {
    const tipVo = this.#infoMap.get(target.hashCode);
    if (!tipVo) return;
    target.removeListener('tap', this.#onTap, this);
    this.#infoMap.delete(target.hashCode);
    if (this.#curShowTips.get(tipVo.type) !== target) return;
    this.#curShowTips.delete(tipVo.type);
    const window = hide && Tips.#windowOf(tipVo);
    if (window) UI.in.closeUI(window);
  }

  showTipsByTipVo(tipVo: TipVO): void {
    const window = Tips.#windowOf(tipVo);
    if (window) UI.in.openUI(window, tipVo);
  }

  /**
   * Opens the tip and stops the event, so that no other listener of the control or its parents receives the
   * tap.
   */
  #onTap(event: TouchEvent): void {
    event.stopNow();
    const target = event.currentTarget;
    const tipVo = this.#infoMap.get(target.hashCode);
    if (!tipVo) return;
    this.#curShowTips.set(tipVo.type, target);
    this.showTipsByTipVo(tipVo);
  }

  static #windowOf(tipVo: TipVO): string | undefined {
    return Tips.#tipClassMap.get(tipVo.type === ITEM_TIP ? kindOf(tipVo) : tipVo.type)?.className;
  }
}

/** Returns the kind of tip for an item. */
function kindOf(tipVo: TipVO): number {
  if (!tipVo.data) return 0;
  const kinds = ITEM_TIPS[tipVo.data.type];
  const kind = kinds?.[tipVo.data.subType] ?? kinds?.['*'] ?? ITEM_TIP;
  return typeof kind === 'function' ? kind(tipVo) : kind;
}

classes.register('com.TipVO', TipVO);
classes.register('com.TipClassVO', TipClassVO);
classes.register('com.Tips', Tips);
