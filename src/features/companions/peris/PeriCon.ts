/*
 * Sends the player's peri requests to the server, writes the answers into the records of
 * `PeriSysInfo`, and gives the heroes the attributes that follow from them. A request checks that
 * the feature is open and the peri known, most also check the peri's state and the price, and the
 * matching `on…` method later applies the result. Successful answers end by triggering the red
 * points, whose checks read the same records.
 */
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import type { periCalls } from './calls';
import type { PeriInfo } from './PeriInfo';
import { PeriSysInfo } from './PeriSysInfo';

/** Codes of red points. */
export const Red = {
  LEVEL_ICON: 80_100,
  ACTIVATE: 80_101,
  RAISE: 80_102,
  BATTLE: 80_103,
  STAR_WINDOW: 80_104,
  STAR: 80_105,
  BOUNDARY_ICON: 80_200,
  BOUNDARY: 80_201,
} as const;

type PeriState = Struct<'PeriState'>;

interface PeriAtts {
  readonly levelAtts: Prop[];
  readonly boundaryAtts: Prop[];
  readonly starAtts: Prop[];
}

/** The player's peris. The records only change when the server answers. */
export class PeriCon extends GrowthCom implements Handles<typeof periCalls> {
  static in: PeriCon | undefined;

  protected override readonly funcId = Feature.PERIS;
  /**
   * The boundaries are a game feature of their own. Closing it takes away the boundary attributes,
   * while those from levels and stars stay.
   */
  protected override readonly furtherFuncIds = [Feature.PERI_BOUNDARIES];
  /**
   * Each check gets the ID of a peri, the same that the pages pass when they bind a button to the
   * code.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.ACTIVATE, id => this.checkCanActivateById(id)],
    [Red.RAISE, id => this.checkCanUpLevelById(id)],
    [Red.BOUNDARY, id => this.checkCanUpBoundaryById(id)],
    [Red.BATTLE, id => this.checkCanUpBattleById(id)],
    [Red.STAR, id => this.checkCanUpStarById(id)],
  ];
  /**
   * Patterns of the slot names in a hero's attributes, with the peri's ID first, as in
   * `PeriC_id_1_lv_0`. They must differ between the three sources and between peris, or one source
   * would overwrite another.
   */
  private readonly _periAtt = new GivenAtts<PeriAtts>(this, {
    levelAtts: 'PeriC_id_{0}_lv_{1}',
    boundaryAtts: 'PeriC_id_{0}_star_{1}',
    starAtts: 'PeriC_id_{0}_new_star_{1}',
  });
  protected override readonly given = [this._periAtt];
  #periSysInfo: PeriSysInfo | undefined;

  get periSysInfo(): PeriSysInfo {
    // Built on first use, because the constructor of `PeriSysInfo` reads `SpiritData` and needs
    // the tables to be loaded.
    return (this.#periSysInfo ??= new PeriSysInfo());
  }

  /**
   * Arrow functions, so that they keep their `this` when passed on as callbacks. An unknown ID
   * gives false.
   */
  checkCanActivateById = (id: number) => !!this.#peri(id)?.canActivate();
  checkCanUpLevelById = (id: number) => !!this.#peri(id)?.canUpLevel();
  checkCanUpBoundaryById = (id: number) => !!this.#peri(id)?.canUpBoundary();
  checkCanUpBattleById = (id: number) => !!this.#peri(id)?.canUpBattle();
  checkCanUpStarById = (id: number) => !!this.#peri(id)?.canUpStar();

  #peri(id: number): PeriInfo | undefined {
    return this.periSysInfo.getPeriInfoById(id);
  }

  // Requests to the server

  periActive(id: number): void {
    const peri = this.isOpen() && this.#peri(id);
    if (!peri || peri.isActive) return;
    const price = { itemId: peri.activationItem, num: peri.activationItemNum };
    // The callback merely sends the request. The peri becomes active in `onPeriActive`.
    this.pay(price, { key: 'periActive' }, () => this.owner.hall.periActive(id));
  }

  periLvUp(id: number, autoBuy = false): void {
    const level = this.#toFeed(id)?.levelInfo;
    if (!level) return;
    const asking = { key: 'periLvUp', action: 'peri_up_level_desc', autoBuy };
    this.pay(
      () => level.price,
      asking,
      buys => this.owner.hall.periLvUp(id, buys),
    );
  }

  periLvUpAll(id: number, autoBuy = false): void {
    const level = this.#toFeed(id)?.levelInfo;
    if (!level) return;
    const asking = { key: 'periLvUpAll', action: 'peri_up_level_desc', autoBuy };
    this.payAll(
      level.price,
      () => level.restPrice,
      asking,
      buys => this.owner.hall.periLvUpAll(id, buys),
    );
  }

  /**
   * Returns the peri if it can be fed, otherwise undefined. A peri that isn't active or is at the
   * highest level is turned down with the message next to the condition.
   */
  #toFeed(id: number): PeriInfo | undefined {
    const peri = this.isOpen() && this.#peri(id);
    if (!peri) return undefined;
    return refuses([!peri.isActive, 'peri_no_active'], [peri.levelInfo.isFullLevel, 'common_max_lv'])
      ? undefined
      : peri;
  }

  periJjLvUpAll(id: number): void {
    const peri = this.isOpen() && this.#peri(id);
    if (!peri) return;
    // Both prices are read once here, unlike in `periLvUpAll`, where the rest is a function. There
    // is no automatic buying for boundaries or stars.
    const { price, restPrice, isFullLevel } = peri.starInfo;
    if (refuses([!peri.isActive, 'peri_no_active'], [isFullLevel, 'common_max_lv'])) return;
    this.payAll(price, restPrice, { key: 'periJjLvUpAll' }, () => this.owner.hall.periJjLvUpAll(id));
  }

  reqPeriStarLvUpAll(id: number): void {
    const peri = this.isOpen() && this.#peri(id);
    if (!peri) return;
    const { price, restPrice, isFullStar } = peri.newStarInfo;
    if (refuses([!peri.isActive, 'peri_no_active'], [isFullStar, 'pet_full_star'])) return;
    const asking = { key: 'reqPeriStarLvUpAll' };
    this.payAll(price, restPrice, asking, () => this.owner.hall.reqPeriStarLvUpAll(id));
  }

  reqBattlePeri(id: number): void {
    if (this.isOpen() && this.#peri(id)) this.owner.hall.reqBattlePeri(id);
  }

  // Answers of the server

  onLoadPeriInfo(peris: readonly PeriState[]): void {
    // The records must be complete before the set is marked as loaded and the heroes are
    // refreshed, otherwise listeners and attributes would work with the old levels.
    for (const state of peris) this.#set(state);
    this.periSysInfo.set_isInitFinished(true);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onPeriActive(ret: number, state: PeriState): void {
    if (isRefused(ret)) return;
    // Activation comes before the levels, so listeners of `periActivated` run before the server's
    // levels are applied.
    this.#peri(state.periId)?.set_isActive(true);
    this.#set(state);
    this.triggerRedTip();
  }

  #set({ periId, periLv, exp, jjlv, jjexp, starLv, starExp }: PeriState): void {
    const peri = this.#peri(periId);
    peri?.levelInfo.setLevelAndExp(periLv, exp);
    // The boundary is set before the stars, because reaching the last boundary also sets the first
    // star. The server's own count then follows and is the one that stays.
    peri?.starInfo.setLevelAndExp(jjlv, jjexp);
    peri?.newStarInfo.setLevelAndExp(starLv, starExp);
  }

  onPeriLvUp(ret: number, { periId, periLv, exp }: PeriState): void {
    if (isRefused(ret)) return;
    this.#peri(periId)?.levelInfo.setLevelAndExp(periLv, exp);
    this.triggerRedTip();
  }

  onPeriJjLvUp(ret: number, { periId, jjlv, jjexp }: PeriState): void {
    // A refused answer leaves the record as it was.
    if (isRefused(ret)) return;
    this.#peri(periId)?.starInfo.setLevelAndExp(jjlv, jjexp);
    this.triggerRedTip();
  }

  onPeriStarLvUp(ret: number, { periId, starLv, starExp }: PeriState): void {
    if (isRefused(ret)) return;
    this.#peri(periId)?.newStarInfo.setLevelAndExp(starLv, starExp);
    this.triggerRedTip();
  }

  onBattlePeri(ret: number, periId: number): void {
    if (isRefused(ret)) return;
    this.periSysInfo.set_upPeriId(periId);
    this.triggerRedTip();
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    for (const peri of this.periSysInfo.periInfoArr) this._periAtt.keep(this.#attsOf(peri), peri.id);
  }

  /**
   * Called by `PeriInfo.updateProps`, to swap the attributes that the peri gave so far for its
   * present ones.
   */
  updatePeriPropById(id: number): void {
    this._periAtt.replace(this.#attsOf(this.#peri(id)), id);
  }

  #attsOf(peri: PeriInfo | undefined): PeriAtts | undefined {
    // Undefined stands for a peri that gives nothing, either because the ID is unknown or because
    // the feature is closed.
    if (!peri || !this.isOpen(false)) return undefined;
    const { levelInfo, starInfo, newStarInfo } = peri;
    return { levelAtts: levelInfo.curAtts, boundaryAtts: starInfo.curAtts, starAtts: newStarInfo.curAtts };
  }
}

classes.register('com.PeriCon', PeriCon);
