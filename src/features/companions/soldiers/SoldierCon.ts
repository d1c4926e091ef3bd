/*
 * Turns the player's actions into requests to the server, and the server's answers into changed
 * records, hero attributes and red points. A request checks its conditions, goes through `pay` or
 * `payAll` if it costs something, and then calls `owner.hall`. The `on...` handlers first drop
 * refused answers, then write to the records in `sysInfo`, and refresh what depends on them
 * afterwards. Hero attributes are kept in groups of slots: `onPropsAdd` fills them all, and later
 * changes replace just the group concerned. Since the attribute lists are read from the records at
 * that moment, a record must be updated before its attributes are given.
 */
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
import type { soldierCalls } from './calls';
import type { SoldierExteriorInfo } from './SoldierExteriorInfo';
import type { SoldierInfo } from './SoldierInfo';
import { SoldierSysInfo } from './SoldierSysInfo';

/** Codes of red points. */
export const Red = {
  LEVEL_ICON: 50_100,
  ACTIVATE: 50_101,
  RAISE: 50_102,
  STAR_WINDOW: 50_103,
  STAR: 50_104,
  BATTLE: 50_105,
  EXTERIORS: 50_106,
  EXTERIOR_LEVEL: 50_109,
  EXTERIOR_GRADE: 50_110,
  BONE_ICON: 50_200,
  BONE: 50_201,
} as const;

/**
 * Attributes that don't belong to a single soldier: the level and the general grade exist once for
 * all soldiers.
 */
interface CommonAtts {
  readonly levelAtts: Prop[];
  readonly gradeAtts: Prop[];
}

/**
 * What a single soldier gives to the heroes. The slot names contain the soldier's ID, so soldiers
 * don't overwrite each other.
 */
interface SoldierAtts {
  readonly starAtts: Prop[];
  /** IDs of the buffs that depend on the soldier's stars. */
  readonly buffIds: readonly number[];
  /**
   * Taken from the `skillCfg` of each skill, so the ID is that of the skill's current row.
   */
  readonly skillIds: readonly number[];
}

/**
 * Names of properties of `SoldierExteriorInfo`. They are used to index the exterior directly, so a
 * new name needs a property that returns a list of attributes.
 */
type ExteriorList = 'levelAtt' | 'gradeAtt' | 'gradeExpAtt';
/**
 * Attributes of exteriors. Each entry contains the property with the attributes, the name under which the heroes store
 * them, and the warning that is logged if they are created twice.
 */
const EXTERIOR_SLOTS: readonly (readonly [ExteriorList, template: string, warning: string])[] = [
  ['levelAtt', 'Soldier_{0}_exterior_level_{1}_{2}', 'onexteriorLevelAttAdd has atts'],
  ['gradeAtt', 'Soldier_{0}_exterior_grade_{1}_{2}', 'onexteriorGradeAttAdd has atts'],
  ['gradeExpAtt', 'Soldier_{0}_exterior_grade_{1}_exp_{2}', 'onexteriorGradeExpAttAdd has atts'],
];

/** The player's soldiers. The records only change when the server answers. */
export class SoldierCon extends GrowthCom implements Handles<typeof soldierCalls> {
  /**
   * May be undefined, so views reach it with `?.`.
   */
  static in: SoldierCon | undefined;

  protected override readonly funcId = Feature.SOLDIERS;
  protected override readonly furtherFuncIds = [Feature.SOLDIER_GRADES];
  /**
   * Pairs a red point with its check. The arguments are the IDs to which a view binds the point,
   * such as soldier and exterior. The checks are wrapped in arrow functions because fields are
   * initialized from top to bottom: `checkCanActivateById` and its neighbours are still undefined
   * here and can't be passed directly.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.ACTIVATE, id => this.checkCanActivateById(id)],
    [Red.RAISE, () => this.checkCanUpLevel()],
    [Red.STAR, id => this.checkCanUpStarById(id)],
    [Red.BONE, () => this.checkCanUpBone()],
    [Red.BATTLE, id => this.checkCanUpBattleById(id)],
    [Red.EXTERIOR_GRADE, (id, exteriorId) => this.checkExteriorGrade(id, exteriorId)],
    [Red.EXTERIOR_LEVEL, (id, exteriorId) => this.checkExteriorLevel(id, exteriorId)],
  ];
  /**
   * Used without an ID, as there is one set for the player. The first attribute of the level is
   * stored as `Sd_lv_0`.
   */
  readonly #common = new GivenAtts<CommonAtts>(this, { levelAtts: 'Sd_lv_{0}', gradeAtts: 'Sd_gg_{0}' });
  readonly #soldiers = new GivenAtts<SoldierAtts>(
    this,
    { starAtts: 'Sd_id_{0}_star_{1}' },
    { buffIds: 'Sd_id_{0}_bf_{1}' },
    undefined,
    { skillIds: 'Sd_id_{0}_sk{1}' },
  );
  /**
   * One keeper per list, so that a change of one list leaves the slots of the others alone. If
   * only the grade experience grows, for instance, just `gradeExpAtt` is replaced.
   */
  readonly #exteriors = new Map(
    EXTERIOR_SLOTS.map(([list, atts, warning]) => [
      list,
      new GivenAtts<{ atts: Prop[] }>(this, { atts }, {}, warning),
    ]),
  );
  /**
   * Must stay below the three fields it reads, because private fields can't be read before they
   * are initialized.
   */
  protected override readonly given = [this.#common, this.#soldiers, ...this.#exteriors.values()];
  #sysInfo: SoldierSysInfo | undefined;

  /**
   * Creates the records on first access and returns the same object from then on.
   */
  get sysInfo(): SoldierSysInfo {
    return (this.#sysInfo ??= new SoldierSysInfo());
  }

  /**
   * Returns undefined for an ID without a record. An answer of the server may name such an ID, so
   * callers have to handle it.
   */
  #soldier(id: number): SoldierInfo | undefined {
    return this.sysInfo.getInfoById(id);
  }

  // Red points

  checkCanActivateById = (id: number) => !!this.#soldier(id)?.canActivate;
  /**
   * These checks are arrow functions in fields, so they keep their `this` when passed on as
   * callbacks.
   */
  checkCanUpLevel = () => this.sysInfo.canUpLevel();
  checkCanUpStarById = (id: number) => !!this.#soldier(id)?.canUpStar();
  checkCanUpBone = () => this.sysInfo.canUpBone();
  checkCanUpBattleById = (id: number) => !!this.#soldier(id)?.canUpBattle();

  /** Tells whether the player can activate an exterior or raise its level. */
  checkExteriorLevel(id: number, exteriorId: number): boolean {
    const soldier = this.#soldier(id);
    const exterior = soldier?.exteriors[exteriorId];
    if (!soldier?.isActive || !exterior || exterior.isFull) return false;
    // Without a current level, the price is that of the activation. If activation costs 1 and the
    // row of level 1 costs 2, an exterior that isn't active yet needs 1 item and one at level 1
    // needs 2. A cost of 0 in the row counts as a price and doesn't fall back.
    return holds(exterior.activationItem, exterior.curLevelInfo?.costNum ?? exterior.costNum);
  }

  /** Tells whether the player can raise the grade of an exterior. The soldier must have all stars. */
  checkExteriorGrade(id: number, exteriorId: number): boolean {
    const soldier = this.#soldier(id);
    const exterior = soldier?.exteriors[exteriorId];
    if (!soldier?.isActive || !soldier.starInfo.isFullLevel) return false;
    return !!exterior?.isActive && !exterior.isFullGrade && holds(exterior.consumeItem, 1);
  }

  // Requests to the server

  soldierActive(id: number): void {
    // Gives `false` if the feature is closed and undefined if the soldier is unknown; the next
    // line stops in both cases.
    const soldier = this.isOpen() && this.#soldier(id);
    if (!soldier || soldier.isActive) return;
    const { activationItem, activationItemNum, activationItem2, activationItemNum2 } = soldier;
    const prices = [{ itemId: activationItem, num: activationItemNum }];
    // A second item without a number isn't a price and is left out. With a token and 3 stones in
    // the table, the list has two separate entries, 1 token and 3 stones.
    if (activationItemNum2) prices.push({ itemId: activationItem2, num: activationItemNum2 });
    this.pay(prices, {}, () => this.owner.hall.soldierActive(id));
  }

  soldierLvUp(autoBuy = false, hideMaterial = false): void {
    const level = this.#toRaise();
    if (!level) return;
    const asking = { key: 'soldierLvUp', action: 'soldier_up_level_desc', autoBuy, hideMaterial };
    this.pay(
      () => level.price,
      asking,
      buys => this.owner.hall.soldierLvUp(buys),
    );
  }

  /**
   * One step's price decides whether the request can go out at once; `restPrice` is what the
   * player is offered to buy otherwise. With 2 rations per step and 3 steps to go, 2 rations are
   * enough to send, and with none the offer is for 6.
   */
  soldierLvUpAll(autoBuy = false, hideMaterial = false): void {
    const level = this.#toRaise();
    if (!level) return;
    const asking = { key: 'soldierLvUpAll', action: 'soldier_up_level_desc', autoBuy, hideMaterial };
    this.payAll(
      level.price,
      () => level.restPrice,
      asking,
      buys => this.owner.hall.soldierLvUpAll(buys),
    );
  }

  /**
   * Returns the common level if it can be raised, otherwise undefined, after a prompt if there is
   * no active soldier or the level is full. The result is the live record, not a copy, so a price
   * read from it later fits the level at that time.
   */
  #toRaise() {
    const { isActivateAny, levelInfo } = this.sysInfo;
    if (!this.isOpen()) return undefined;
    return refuses([!isActivateAny, 'soldier_no_active'], [levelInfo.isFullLevel, 'common_max_lv'])
      ? undefined
      : levelInfo;
  }

  soldierGgLvUp(autoBuy = false): void {
    const grade = this.#toGrade();
    if (!grade) return;
    // Raising the grade by one step is the only request here that reacts to cancelling.
    const onCancel = () => OneClickUp.closeOneClick();
    const asking = { key: 'soldierGgLvUp', action: 'soldier_up_fl_level_desc', autoBuy, onCancel };
    this.pay(
      () => grade.price,
      asking,
      buys => this.owner.hall.soldierGgLvUp(buys),
    );
  }

  soldierGgLvUpAll(autoBuy = false): void {
    const grade = this.#toGrade();
    if (!grade) return;
    const asking = { key: 'soldierGgLvUpAll', action: 'soldier_gg_up_level_desc', autoBuy };
    this.payAll(
      grade.price,
      () => grade.restPrice,
      asking,
      buys => this.owner.hall.soldierGgLvUpAll(buys),
    );
  }

  /**
   * Works like `#toRaise` for the general grade, but two features must be open: the one for
   * soldiers and the one for their grades.
   */
  #toGrade() {
    const { isActivateAny, gLevelInfo } = this.sysInfo;
    if (!this.isOpen() || !this.isOpen(true, Feature.SOLDIER_GRADES)) return undefined;
    return refuses([!isActivateAny, 'soldier_no_active'], [gLevelInfo.isFullLevel, 'soldier_gg_full_level'])
      ? undefined
      : gLevelInfo;
  }

  /**
   * Stars belong to one soldier, so unlike the level this request carries an ID, and the
   * conditions are checked on that soldier.
   */
  soldierStarLvUpAll(id: number): void {
    const soldier = this.isOpen() && this.#soldier(id);
    if (!soldier) return;
    const { isActive, starInfo } = soldier;
    if (refuses([!isActive, 'soldier_no_active'], [starInfo.isFullLevel, 'soldier_max_star'])) return;
    const { price, restPrice } = starInfo;
    this.payAll(price, restPrice, { key: 'soldierStarLvUpAll' }, () =>
      this.owner.hall.soldierStarLvUpAll(id),
    );
  }

  reqBattleSoldier(id: number): void {
    if (this.isOpen() && this.#soldier(id)) this.owner.hall.reqBattleSoldier(id);
  }

  // Requests for exteriors. They don't check whether the game feature for soldiers is open.

  reqActiveSoldierFashion(id: number, exteriorId: number): void {
    const soldier = this.#soldier(id);
    const exterior = soldier?.exteriors[exteriorId];
    if (!soldier || !exterior) return;
    if (refuses([exterior.isActive, 'war_spirit_exterior_already_active'])) return;
    // Changes at once, before the payment and the answer, so it also stays if the player doesn't
    // pay. It doesn't make the exterior active or worn; that waits for the server.
    soldier.curExteriorId = exteriorId;
    const { activationItem: itemId, costNum: num } = exterior;
    this.pay({ itemId, num }, {}, () => this.owner.hall.reqActiveSoldierFashion(id, exteriorId));
  }

  reqLevelUpSoldierFashion(id: number, exteriorId: number): void {
    const exterior = this.#toTailor(id, exteriorId, 'isFull');
    if (!exterior) return;
    const price = { itemId: exterior.activationItem, num: exterior.levelCostNum };
    const send = () => this.owner.hall.reqLevelUpSoldierFashion(id, exteriorId);
    this.pay(price, { key: 'reqLvUpFashion' }, send);
  }

  /**
   * Each attempt costs one item. `payAll` gets the same price twice, so one item is also the
   * amount for raising the grade with `isAll`.
   */
  reqGradeUpSoldierFashion(id: number, exteriorId: number, isAll = false): void {
    const exterior = this.#toTailor(id, exteriorId, 'isFullGrade');
    if (!exterior) return;
    const price = { itemId: exterior.consumeItem, num: 1 };
    const asking = { key: 'reqLvUpFashion' };
    if (isAll)
      this.payAll(price, price, asking, () => this.owner.hall.reqGradeUpSoldierFashionAll(id, exteriorId));
    else this.pay(price, asking, () => this.owner.hall.reqGradeUpSoldierFashion(id, exteriorId));
  }

  /**
   * Finds an exterior that can be improved; `full` names the limit that applies, level or grade.
   * An exterior without a current level ends here silently, before the prompt for inactive ones
   * could appear.
   */
  #toTailor(id: number, exteriorId: number, full: 'isFull' | 'isFullGrade'): SoldierExteriorInfo | undefined {
    const exterior = this.#soldier(id)?.exteriors[exteriorId];
    if (!exterior?.curLevelInfo) return undefined;
    return refuses(
      [!exterior.isActive, 'war_spirit_exterior_not_active'],
      [exterior[full], 'war_spirit_exterior_full_level'],
    )
      ? undefined
      : exterior;
  }

  /** Puts an exterior on a soldier. If `exteriorId` is 0, takes off the exterior `formerId`. */
  reqChangeSoldierFashion(id: number, exteriorId: number, formerId = 0): void {
    const soldier = this.#soldier(id);
    if (!soldier || (exteriorId && !soldier.exteriors[exteriorId])) return;
    // Without the comparison with 0, taking off an exterior would be refused when none is worn,
    // because `fashionId` is then 0 as well.
    const isWorn = exteriorId !== 0 && soldier.fashionId === exteriorId;
    if (refuses([isWorn, 'war_spirit_exterior_already_battle'])) return;
    // When an exterior is taken off, the selection stays on it: with `exteriorId` 0 and `formerId`
    // 7 it becomes 7.
    soldier.curExteriorId = exteriorId || formerId;
    this.owner.hall.reqChangeSoldierFashion(id, exteriorId);
  }

  // Answers of the server

  onLoadSoldierInfo(soldiers: readonly Struct<'SoldierState'>[]): void {
    const { levelInfo, gLevelInfo } = this.sysInfo;
    for (const state of soldiers) {
      const soldier = this.#soldier(state.soldierId);
      if (!soldier) continue;
      soldier.set_isActive(true);
      // Each record repeats the common level and grade, so the values of the last known soldier
      // remain.
      levelInfo.setLevelAndExp(state.soldierLv, state.exp);
      gLevelInfo.setLevelAndExp(state.gglv, state.ggexp);
      soldier.starInfo.setLevelAndExp(state.starLv, state.starExp);
      soldier.setExteriorInfo(state.fashionId, state.SoldierFashionInfo);
    }
    // Comes after the loop, when all records are complete. The heroes' attributes and the red
    // points are then worked out once from the final state, not once per soldier.
    this.sysInfo.set_isInitFinished(true);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onSoldierActive(ret: number, { soldierId }: Pick<Struct<'SoldierStar'>, 'soldierId'>): void {
    if (isRefused(ret)) return;
    this.#soldier(soldierId)?.set_isActive(true);
    this.triggerRedTip();
  }

  onSoldierLvUp(ret: number, level: number, exp: number): void {
    if (isRefused(ret)) return;
    // The answer contains the resulting level and experience, not the gain, so receiving the same
    // answer twice leaves the same values.
    this.sysInfo.levelInfo.setLevelAndExp(level, exp);
    this.triggerRedTip();
  }

  onSoldierGgLvUp(ret: number, level: number, exp: number): void {
    if (isRefused(ret)) return;
    this.sysInfo.gLevelInfo.setLevelAndExp(level, exp);
    this.triggerRedTip();
  }

  onSoldierStarLvUp(ret: number, { soldierId, starLv, starExp }: Struct<'SoldierStar'>): void {
    if (isRefused(ret)) return;
    this.#soldier(soldierId)?.starInfo.setLevelAndExp(starLv, starExp);
    this.triggerRedTip();
  }

  /**
   * A `soldierId` of 0 is a valid answer too: after soldier 1 it raises `soldierSent` with the IDs
   * 1 and 0.
   */
  onBattleSoldier(ret: number, soldierId: number): void {
    if (isRefused(ret)) return;
    this.sysInfo.set_upSoldierId(soldierId);
    this.triggerRedTip();
  }

  onActiveSoldierFashion(ret: number, soldierId: number, exteriorId: number): void {
    const exterior = isRefused(ret) ? undefined : this.#soldier(soldierId)?.exteriors[exteriorId];
    if (!exterior) return;
    // A new exterior has level 1 and grade 1.
    exterior.setInfo(1, 1, 0);
    this.#give(exterior, 'levelAtt');
    App.dispatch(Events.soldierExteriorWon, { exteriorId });
    this.triggerRedTip();
  }

  onLevelUpSoldierFashion(ret: number, soldierId: number, exteriorId: number): void {
    const exterior = isRefused(ret) ? undefined : this.#soldier(soldierId)?.exteriors[exteriorId];
    if (!exterior) return;
    // The answer doesn't contain the new level, so the client counts up by one. Each successful
    // answer must therefore be handled exactly once.
    exterior.level++;
    this.#give(exterior, 'levelAtt');
    App.dispatch(Events.soldierExteriorRaised);
    this.triggerRedTip();
  }

  onGradeUpSoldierFashion(
    ret: number,
    soldierId: number,
    exteriorId: number,
    grade: number,
    exp: number,
  ): void {
    const exterior = isRefused(ret) ? undefined : this.#soldier(soldierId)?.exteriors[exteriorId];
    if (!exterior) return;
    if (exterior.grade !== grade) {
      exterior.grade = grade;
      // `buffLevel` is stored, not derived on access, so it has to follow each change of the
      // grade.
      exterior.buffData.buffLevel = exterior.getBuffLevel();
      this.#give(exterior, 'gradeAtt');
    }
    // Compared separately from the grade, because `gradeExpAtt` takes its amount from the
    // experience and uses the grade only to tell whether it is 0.
    if (exterior.gradeExp !== exp) {
      exterior.gradeExp = exp;
      this.#give(exterior, 'gradeExpAtt');
    }
    App.dispatch(Events.soldierExteriorGraded);
    this.triggerRedTip();
  }

  onChangeSoldierFashion(ret: number, soldierId: number, exteriorId: number): void {
    const soldier = isRefused(ret) ? undefined : this.#soldier(soldierId);
    if (!soldier) return;
    soldier.wear(exteriorId);
    App.dispatch(Events.soldierExteriorWorn, { exteriorId });
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    this.#common.keep(this.#commonAtts());
    for (const soldier of this.sysInfo.infoArr) {
      this.#soldiers.keep(this.#attsOf(soldier), soldier.id);
      for (const exterior of soldier.exteriorList) {
        for (const [list, given] of this.#exteriors) {
          given.keep({ atts: exterior[list] }, soldier.id, exterior.id);
        }
      }
    }
  }

  /**
   * Replaces the attributes of the level and of the general grade together, even if one of them is
   * unchanged.
   */
  updateSysProp(): void {
    this.#common.replace(this.#commonAtts());
  }

  updateSoldierPropById(id: number): void {
    this.#soldiers.replace(this.#attsOf(this.#soldier(id)), id);
  }

  /**
   * Reads the list from the exterior when called, so level, grade or experience must already have
   * their new values.
   */
  #give(exterior: SoldierExteriorInfo, changed: ExteriorList): void {
    this.#exteriors.get(changed)?.replace({ atts: exterior[changed] }, exterior.soldierId, exterior.id);
  }

  /**
   * Undefined while the feature is closed, so that `keep` and `replace` get no attributes to give.
   */
  #commonAtts(): CommonAtts | undefined {
    if (!this.isOpen(false)) return undefined;
    const { levelInfo, gLevelInfo } = this.sysInfo;
    return { levelAtts: levelInfo.curAtts, gradeAtts: gLevelInfo.curAtts };
  }
  #attsOf(soldier: SoldierInfo | undefined): SoldierAtts | undefined {
    if (!soldier || !this.isOpen(false)) return undefined;
    const { buffInfoArr, skillInfoArr } = soldier.skillModuleInfo;
    return {
      starAtts: soldier.starInfo.curAtts,
      buffIds: buffInfoArr.map(({ buffId }) => buffId),
      skillIds: skillInfoArr.map(({ skillCfg }) => skillCfg.id),
    };
  }
}

classes.register('com.SoldierCon', SoldierCon);
