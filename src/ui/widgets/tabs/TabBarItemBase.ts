import { Feature } from '#data/features';
import { classes, use } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { TabBarItemSkin } from '../skins';

/** Record of a tab. Numbers can be given as text, because skins store them that way. */
export interface TabRecord {
  readonly label?: string;
  /** ID of the tab's game feature. While the game feature is locked, the tab is locked or hidden. */
  readonly funcId?: number | string;
  /** Code of the tab's red point. */
  readonly type?: number | string;
  /** Indices of the tab's red point, as a JSON list. */
  readonly redIndex?: string;
}

/** Names of the tabs that guides point to, by the ID of the tab's game feature. */
const GUIDE_NAMES: Readonly<Record<number, string>> = {
  [Feature.BAG]: 'BB-ZBAN',
  [Feature.PERSONAL_BOSSES]: 'TZ-GRBOSSAN',
  [Feature.WORLD_BOSSES]: 'TZ-YWBOSSAN',
  40010: 'DZ-QHAN',
  40020: 'DZ-JLAN',
  40030: 'DZ-ZZAN',
};

/**
 * IDs of promotion systems, by the ID of the tab's game feature. The tab has a mark while the ranking of the
 * promotion system is open.
 */
const PROMOTIONS: Readonly<Record<number, number>> = {
  10061: 1,
  10062: 2,
  10063: 3,
  10021: 6,
  10022: 7,
  10071: 8,
  10073: 9,
  10081: 10,
  10082: 11,
};

export const toWhole = (value: number | string | undefined): number =>
  Number.parseInt(String(value), 10) || 0;

export interface TabBarItemBase extends PartsOf<typeof TabBarItemSkin> {}

/** Base class of tabs that are locked or hidden while their game feature is locked. Subclasses add the red point. */
export class TabBarItemBase<T extends object = TabRecord> extends ItemView<T & TabRecord> {
  constructor() {
    super();
    // All tabs of a bar have the same width.
    this.grow = 1;
    this.touchChildren = false;
  }

  protected override defaultSkin() {
    return findSkin('TabBarItemSkin');
  }

  override update(): void {
    this.updateLabel();
    const funcId = toWhole(this.data?.funcId);
    if (funcId) this.regFunc(this, funcId);
    else this.unregFunc(this);
    this.redPoint();
    if (GUIDE_NAMES[funcId]) this.regUI(this, GUIDE_NAMES[funcId]);

    const promotions = classes.find('PromoteCon');
    promotions?.unregisterRemindFlag(this.hashCode);
    if (PROMOTIONS[funcId]) promotions?.registerRemindFlag(PROMOTIONS[funcId], this);

    const functions = use('NewFunction');
    const isShown = !funcId || !functions || (functions.isPreShow(funcId) && functions.isTabShow(funcId));
    this.visible = this.inLayout = isShown;
  }

  updateLabel(): void {
    this.labelDisplay.text = this.data?.label ?? '';
  }

  redPoint(): void {}

  protected override removeUI(): void {
    classes.find('PromoteCon')?.unregisterRemindFlag(this.hashCode);
  }
}

classes.register('TabBarItemBase', TabBarItemBase);
