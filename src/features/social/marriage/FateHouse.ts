import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, type PropCfg, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { GivenAtts } from '#player/growth/GivenAtts';
import { holds } from '#player/growth/GrowthCom';
import { pay } from '#ui/common/pay';
import { OneClickUp } from '#ui/OneClickUp';
import { FatePart } from './FatePart';
import { BuildPropInfoList, MarryBuildData, type MarryPriceData } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.buildLevelChanged]: undefined;
    [Events.buildGradeChanged]: undefined;
    [Events.buildExpChanged]: undefined;
    [Events.mateExpChanged]: undefined;
    [Events.houseChanged]: undefined;
  }
}

const powerOf = (atts: readonly PropCfg[]): number =>
  atts.length ? AbilityUtils.calculateAttListAbilityByProp(atts) : 0;

/**
 * The house of the married couple. It gives attributes to all heroes. The kind of wedding determines the level of the
 * house, and the player can buy a higher level. Upgrades and the mate's experience raise the grade.
 */
export class FateHouse extends FatePart {
  readonly atts = new GivenAtts<{ readonly props: Prop[] }>(this.fate, { props: 'Marry_t_{0}_{1}' });

  marryBuildDatas: readonly MarryBuildData[] = [];
  marryBuildMap: ReadonlyMap<number, MarryBuildData> = new Map();
  buildProps: readonly BuildPropInfoList[] = [];

  /** Attributes that the house gives for its experience. */
  expAttrList: readonly PropCfg[] = [];
  /** Attributes that the house gives for its grade. */
  gradeAttrList: readonly PropCfg[] = [];
  buildAbility = 0;

  /** Whether the player has agreed to buy missing items. */
  isCoin = false;
  /** Amounts of experience that the mate has sent. `isHasExp` can already be true before the server sends this list. */
  exps: readonly number[] = [];
  isHasExp = false;

  initHouse(): void {
    this.marryBuildDatas = Data.getData('MarryBuildData')
      .map(row => new MarryBuildData(row))
      .sort((a, b) => a.id - b.id);
    this.marryBuildMap = new Map(this.marryBuildDatas.map(data => [data.id, data]));
    this.#initBuildProps();
  }

  #initBuildProps(): void {
    // The first attribute is active from house level 1, the second from level 2, and so on.
    const { baseAtts = [] } = this.getBuildData(1) ?? {};
    this.buildProps = baseAtts.map(
      ({ property }, index) => new BuildPropInfoList(index + 1, property, this.fate),
    );
  }

  // Attributes

  getBuildData(grade: number): MarryBuildData | undefined {
    return this.marryBuildMap.get(grade);
  }

  getNextUpgradeAtts(): readonly PropCfg[] {
    return this.getBuildData(this.owner.buildGrade + 1)?.upgradeAtts ?? [];
  }

  /** Data of the house's current grade. If the grade is higher than the last one in the table, returns the last one. */
  get #givingData(): MarryBuildData | undefined {
    const { buildGrade } = this.owner;
    const last = this.marryBuildDatas.at(-1);
    return this.getBuildData(buildGrade) ?? (last && buildGrade > last.id ? last : undefined);
  }

  /** Calculates the attributes that the window about the house shows. */
  getBuildProps(): void {
    this.onGetBuildProps();
  }

  onGetBuildProps(): void {
    for (const { props } of this.buildProps) props[0].num = 0;
    const data = this.#givingData;
    if (data) {
      // Adds up the two lists by index: the attributes for the experience, and those for the grade. The names of the
      // attributes aren't compared.
      const amounts = data
        .attsBy(this.owner.buildExp)
        .map(({ property, num }, place) => ({ property, num: num + (data.upgradeAtts[place]?.num ?? 0) }));
      for (const [index, line] of this.buildProps.entries()) {
        const sums = new Map<string, number>();
        for (const { property, num } of amounts.slice(0, index + 1))
          sums.set(property, (sums.get(property) ?? 0) + num);
        line.setStruct(index + 1, sums);
      }
    }
    App.dispatch(Events.houseChanged);
  }

  clearAtts(): void {
    this.expAttrList = this.gradeAttrList = [];
  }

  keepAtts(): void {
    const { buildExp, buildLevel, buildGrade } = this.owner;
    const data = this.isOpen(false) ? this.#givingData : undefined;
    this.expAttrList = data?.attsBy(buildExp).slice(0, Math.max(0, buildLevel)) ?? [];
    this.gradeAttrList = data?.upgradeAtts.slice(0, Math.max(0, buildGrade)) ?? [];
    this.buildAbility = powerOf(this.expAttrList) + powerOf(this.gradeAttrList);
    this.atts.keep({ props: PropUtils.getPropsByCfg(this.expAttrList) }, 'exp');
    this.atts.keep({ props: PropUtils.getPropsByCfg(this.gradeAttrList) }, 'grade');
  }

  // Level

  setBuildLevel(kind: MarryPriceData): void {
    if (this.owner.buildLevel > kind.buildLevel) return;
    if (refuses([!this.fate.isMarried, 'marry_no_operation'])) return;
    this.fate.payMoney(kind, 'fate_build_level', () => this.owner.hall.setBuildLevel(kind.buildLevel));
  }

  onSetBuildLevel(ret: number): void {
    tellRefusal(ret);
  }

  // Grade

  /**
   * Buys one upgrade, which gives the house experience for the next grade. With `isSeries`, this is a step of automatic
   * upgrading, and the next step follows when `buildExp` changes.
   */
  buildUpGrade(isSeries = true): void {
    const data = this.getBuildData(this.owner.buildGrade);
    if (refuses([!data, 'marry_build_grade_full']) || !data) return;
    const goods = data.marketItemInfo;
    if (!goods) return;
    const { isCoin } = this;
    const price = () => {
      const { consumeItem, consumeNumber, itemMarketId } = this.getBuildData(this.owner.buildGrade) ?? data;
      return { itemId: consumeItem, num: consumeNumber, marketId: itemMarketId };
    };
    pay(
      this.fate,
      () => ({ itemArr: price(), isCoin }),
      {
        key: 'buildUpGrade',
        actionMsg: isSeries
          ? Msg.getPHE('fate_auto_up_grade_desc', goods.price)
          : Msg.getPHE('pet_grade_up_label'),
        onCancel: () => OneClickUp.closeOneClick(),
      },
      () => {
        const { itemId, num } = price();
        // If the bag contains the items, the player wasn't asked for money.
        this.owner.hall.buildUpGrade(isCoin && !holds(itemId, num));
        if (!isSeries) OneClickUp.closeOneClick();
      },
    );
  }

  onBuildUpGrade(ret: number): void {
    if (ret) OneClickUp.closeOneClick();
    if (!isRefused(ret)) this.getBuildProps();
  }

  on_buildExp(): void {
    if (this.owner.buildExp <= 0) return;
    OneClickUp.request(this.fate.hashCode);
    this.getBuildProps();
  }

  canUpGrade(): boolean {
    const data = this.getBuildData(this.owner.buildGrade);
    return this.isOpen(false) && this.fate.isMarried && !!data && holds(data.consumeItem, data.consumeNumber);
  }

  // Experience that the mate has sent

  getBuildMateExps(): void {
    this.owner.hall.getBuildMateExps();
  }

  receiveBuildMateExp(): void {
    this.owner.hall.receiveBuildMateExp();
    this.getBuildMateExps();
  }

  onGetBuildMateExps(exps: readonly number[]): void {
    this.exps = exps;
    this.isHasExp = exps.length > 0;
    App.dispatch(Events.mateExpChanged);
  }

  onAddBuildMateExp(): void {
    this.isHasExp = true;
    App.dispatch(Events.mateExpChanged);
  }

  canReceiveMateExp(): boolean {
    return this.isOpen(false) && this.fate.isMarried && (this.isHasExp || this.exps.length > 0);
  }
}
