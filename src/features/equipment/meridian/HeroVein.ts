import { AbilityUtils } from '#data/AbilityUtils';
import { Feature } from '#data/features';
import { type Prop, type PropCfg, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { DebugStatic } from '#player/equipment/DebugStatic';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.meridianRaised]: undefined;
  }
}

/** Level of the meridian, with its attributes and the cost of the next level. */
export interface MeridianLevel {
  readonly id: number;
  readonly position?: string;
  readonly period?: number;
  /** Number of points that are lit in the picture, 0 to 10. */
  readonly ball?: number;
  readonly meridian?: readonly PropCfg[];
  /** ID of the item that the next level requires. */
  readonly consumeType?: number;
  readonly consumeNumber?: number;
  readonly itemMarketId?: number;
}

/** Code of the red point on `breakBtn`. */
export const RED = 30_500;

/** Component for the meridian. The level of the meridian adds attributes to all heroes. */
export class HeroVein extends GrowthCom {
  static in: HeroVein | undefined;

  protected override readonly funcId = Feature.MERIDIANS;
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkJingmaiRed()]];
  private readonly _att = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'HeroVein_jm_{0}' });
  protected override readonly given = [this._att];
  /** Levels received from the server, by ID. */
  readonly MeridianData = new Map<number, MeridianLevel>();

  override onCreate(): void {
    super.onCreate();
    this.refreshAllHero();
  }

  get current(): MeridianLevel | undefined {
    return this.MeridianData.get(this.owner.veinLv);
  }
  get next(): MeridianLevel | undefined {
    return this.MeridianData.get(this.owner.veinLv + 1);
  }
  /** Attributes that the meridian currently adds to the heroes. */
  get curAtts(): Prop[] {
    return this._att.get()?.atts ?? [];
  }
  getTotalAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.curAtts);
  }

  checkJingmaiRed(): boolean {
    const { current, next } = this;
    return (
      !!current && !!next && this.isOpen(false) && holds(current.consumeType ?? 0, current.consumeNumber ?? 0)
    );
  }

  reqUpVeinLv(isCoin = false): void {
    const row = this.isOpen() ? this.current : undefined;
    if (!row) return;
    const { consumeType: itemId = 0, consumeNumber: num = 0, itemMarketId: marketId } = row;
    const asking = { key: 'reqUpVeinLv', action: 'uplevel_jingmai_active_name', autoBuy: isCoin };
    this.pay({ itemId, num, marketId }, asking, buys => this.owner.hall.reqUpVeinLv(buys));
  }

  onUpVeinLv(ret: number, isCoin: boolean, row: string): void {
    if (isRefused(ret)) return;
    // In debug mode, the meridian rises until the material is used up.
    if (DebugStatic.debug) this.reqUpVeinLv(isCoin);
    this.triggerRedTip();
    this.#take(row);
    this.refreshAllHero();
    App.dispatch(Events.meridianRaised);
  }

  onloadHeroVein(rows: readonly string[]): void {
    for (const row of rows) this.#take(row);
    this.refreshAllHero();
  }

  onChangeVeinLv(): void {
    this.refreshAllHero();
  }

  #take(text: string): void {
    const row = StringUtils.parseJson(text) as MeridianLevel | undefined;
    if (typeof row?.id === 'number') this.MeridianData.set(row.id, row);
  }

  override onPropsAdd(): void {
    const row = this.isOpen(false) ? this.current : undefined;
    this._att.keep(row && { atts: PropUtils.getPropsByCfg(row.meridian) });
  }
}

classes.register('com.HeroVein', HeroVein);
