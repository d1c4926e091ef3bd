/*
 * Keeps the levels of the yin-yang items, requests upgrades and passes the attributes of the items
 * on to the heroes. `onLoadYinYangInfo` sets the levels that the server sends. An upgrade goes out
 * through `upYinYang`, and its reply arrives in `onUpYinYangLv`, which raises the level, replaces
 * the attributes, lets `OneClickUp` continue a repeated upgrade and dispatches `yinYangRaised`.
 * The views read the same `YinYangInfo` objects, so they see a new level without a copy.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import { OneClickUp } from '#ui/OneClickUp';
import type { yinYangCalls } from './calls';
import { YinYangInfo } from './YinYangInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * The event carries no data, so a listener has to read the new level from the items.
     */
    [Events.yinYangRaised]: undefined;
  }
}

/** Code of the red point on the buttons that upgrade an item. */
export const CAN_RISE = 30_901;

const stopSeries = () => OneClickUp.closeOneClick();

/** Component for the yin-yang items. Each level of an item adds attributes to the heroes. */
export class YinYang extends GrowthCom implements Handles<typeof yinYangCalls> {
  static in: YinYang | undefined;
  /** Coordinates of the items on the picture in pixels, in table order. */
  static readonly LAYOUT = [
    { x: 0, y: 188 },
    { x: 372, y: 188 },
    { x: 186, y: 0 },
    { x: 186, y: 374 },
  ] as const;

  protected override readonly funcId = Feature.YIN_YANG;
  protected override readonly redChecks: readonly RedCheck[] = [[CAN_RISE, id => this.checkCanUp(id)]];
  /**
   * Attributes are stored by item ID, so an upgrade of one item replaces its own entry and leaves
   * those of the others alone.
   */
  readonly levelAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Yya_lv_sId_{0}_{1}' });
  protected override readonly given = [this.levelAtt];

  /**
   * Rows without an ID, or with ID 0, are dropped. The order of the table is kept, because
   * `LAYOUT` assigns its coordinates by position.
   */
  readonly itemList: readonly YinYangInfo[] = Data.getData('YinYangData').flatMap(row =>
    row.id ? new YinYangInfo(row) : [],
  );
  readonly items: ReadonlyMap<number, YinYangInfo> = new Map(this.itemList.map(item => [item.id, item]));

  override onCreate(): void {
    super.onCreate();
    this.onPropsAdd();
  }

  viewGetList(): readonly YinYangInfo[] {
    return this.itemList;
  }

  getTotalAbility(): number {
    return this.itemList.reduce((sum, { ability }) => sum + ability, 0);
  }

  /**
   * A cost ID of 0 means that this kind of item isn't needed. With 3 of item 5 as the first cost
   * and 0 as the second ID, holding 3 of item 5 is enough.
   */
  checkCanUp(id: number): boolean {
    const item = this.items.get(id);
    if (!item || item.isFullLevel) return false;
    const { costId1, costNum1, costId2, costNum2 } = item;
    return (!costId1 || holds(costId1, costNum1)) && (!costId2 || holds(costId2, costNum2));
  }

  /**
   * Requests an upgrade of an item. Stops the repeated upgrade if the request can't be sent, or if `keepsRun`
   * is false.
   */
  upYinYang(id: number, autoBuy = 0, keepsRun = false): void {
    const item = this.items.get(id);
    // The checks run from left to right, so `refuses` is reached just for a known item while the
    // feature is open.
    if (!item || !this.isOpen() || refuses([item.isFullLevel, 'common_max_lv'])) {
      stopSeries();
      return;
    }
    const asking = {
      key: 'upYinYang',
      action: 'pet_up_level_desc',
      autoBuy: !!autoBuy,
      onCancel: stopSeries,
    };
    this.pay(
      () => item.price,
      asking,
      buys => {
        this.owner.hall.upYinYangLv(id, buys);
        if (!keepsRun) stopSeries();
      },
    );
  }

  onUpYinYangLv(ret: number, id: number, autoBuy: number): void {
    if (isRefused(ret)) {
      stopSeries();
      return;
    }
    const item = this.items.get(id);
    if (!item) return;
    // The reply contains no level, so it is counted here. This must come before the next two
    // calls: the setter loads the attributes that `updateLevelProp` passes on, and a repeated
    // upgrade needs the price of the new level.
    item.level++;
    this.updateLevelProp(id);
    OneClickUp.request(this.hashCode, id, autoBuy, true);
    this.triggerRedTip();
    App.dispatch(Events.yinYangRaised);
  }

  onLoadYinYangInfo(levels: readonly Struct<'YinYangLevel'>[]): void {
    for (const { id, lv } of levels) {
      const item = this.items.get(id);
      if (!item) continue;
      item.level = lv;
      this.updateLevelProp(id);
    }
    this.triggerRedTip();
  }

  // Hero attributes

  override onPropsAdd(): void {
    for (const item of this.itemList) this.levelAtt.keep(this.#attsOf(item), item.id);
  }

  updateLevelProp(id: number): void {
    this.levelAtt.replace(this.#attsOf(this.items.get(id)), id);
  }

  #attsOf(item: YinYangInfo | undefined): { atts: Prop[] } | undefined {
    return item && this.isOpen(false) ? { atts: item.levelAtt } : undefined;
  }
}

classes.register('com.YinYang', YinYang);
