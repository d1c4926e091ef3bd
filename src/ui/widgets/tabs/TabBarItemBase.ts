import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { findSkin } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { TabBarItemSkin } from '../skins';

/** The record of a tab, as skins hold it. Numbers may be written as texts. */
export interface TabRecord {
  readonly label?: string;
  /** The tab stays locked or hidden until this function is open. */
  readonly funcId?: number | string;
  /** The code of its red point. */
  readonly type?: number | string;
  /** Which of several red points of that code, as a JSON list. */
  readonly redIndex?: string;
}

/** What guides call the tab of a function. */
const GUIDE_NAMES: Readonly<Record<number, string>> = {
  50010: 'BB-ZBAN',
  60020: 'TZ-GRBOSSAN',
  60030: 'TZ-YWBOSSAN',
  40010: 'DZ-QHAN',
  40020: 'DZ-JLAN',
  40030: 'DZ-ZZAN',
};

/** The promotions whose rankings mark the tab of a function. */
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
  Math.trunc(Number.parseInt(String(value), 10)) || 0;

export interface TabBarItemBase extends PartsOf<typeof TabBarItemSkin> {}

/** A tab that follows the function that it leads to. What shows its red point, and its label, is up to each kind. */
export class TabBarItemBase<T extends object = TabRecord> extends ItemView<T> {
  constructor() {
    super();
    // Tabs share the width of their bar.
    this.grow = 1;
    this.touchChildren = false;
  }

  protected override defaultSkin() {
    return findSkin('TabBarItemSkin');
  }

  override update(): void {
    super.update();
    this.updateLabel();
    const funcId = toWhole((this.data as TabRecord | undefined)?.funcId);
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
    this.labelDisplay.text = (this.data as TabRecord | undefined)?.label ?? '';
  }

  redPoint(): void {}

  protected override removeUI(): void {
    classes.find('PromoteCon')?.unregisterRemindFlag(this.hashCode);
    super.removeUI();
  }
}

classes.register('TabBarItemBase', TabBarItemBase);
