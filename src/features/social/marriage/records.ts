import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { PropCfg } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';

/** A kind of wedding, with the house that the couple gets. */
export class MarryPriceData {
  readonly id: number;
  readonly name: string;
  readonly moneyType: number;
  readonly num: number;
  readonly dropId: number;
  readonly buildLevel: number;
  readonly showDropId: number;
  readonly buildRes: string;
  readonly nameRes: string;
  readonly descRes: string;
  readonly houseNameRes: string;
  readonly houseDescRes: string;
  #rewards: ItemLike[] | undefined;

  constructor(row: Loaded<'MarryPriceData'>) {
    this.id = row.id;
    this.name = row.name;
    this.moneyType = row.moneyType;
    this.num = row.num;
    this.dropId = row.dropId ?? 0;
    this.buildLevel = row.buildLevel;
    this.showDropId = row.showDropId ?? 0;
    this.buildRes = ConstD.getFateHouseBg(`build/${row.buildRes}`);
    this.nameRes = row.nameRes;
    this.descRes = row.descRes;
    this.houseNameRes = row.buildNameRes;
    this.houseDescRes = row.buildDescRes;
  }

  get rewards(): ItemLike[] {
    return (this.#rewards ??= DropGroupUtils.getAllDropItems(this.showDropId));
  }
}

/** A gift that a player can send to a couple. */
export class MarryGiftData {
  readonly id: number;
  readonly name: string;
  readonly moneyType: number;
  readonly num: number;
  readonly dropId: number;
  readonly dropId1: number;
  #rewards: ItemLike[] | undefined;
  #reward1s: ItemLike[] | undefined;

  constructor(row: Loaded<'MarryGiftData'>) {
    this.id = row.id;
    this.name = row.name;
    this.moneyType = row.moneyType;
    this.num = row.num;
    this.dropId = row.dropId;
    this.dropId1 = row.dropId1 ?? 0;
  }

  get rewards(): ItemLike[] {
    return (this.#rewards ??= DropGroupUtils.getAllDropItems(this.dropId));
  }
  /** Unused in this project, but kept for extensions. */
  get reward1s(): ItemLike[] {
    return (this.#reward1s ??= DropGroupUtils.getAllDropItems(this.dropId1));
  }
}

/** A grade of the couple's house. */
export class MarryBuildData {
  readonly id: number;
  readonly name: string;
  readonly exp: number;
  readonly consumeItem: number;
  readonly consumeNumber: number;
  readonly itemMarketId: number;
  readonly upgradeExp: number;
  readonly baseAdd: number;
  readonly baseAtts: readonly PropCfg[];
  readonly upgradeAtts: readonly PropCfg[];

  constructor(row: Loaded<'MarryBuildData'>) {
    this.id = row.id;
    this.name = row.name;
    this.exp = row.exp;
    this.consumeItem = row.consumeItem;
    this.consumeNumber = row.consumeNumber;
    this.itemMarketId = row.itemMarketId;
    this.upgradeExp = row.upgradeExp ?? 0;
    this.baseAdd = row.baseAdd || 1;
    this.baseAtts = row.base ?? [];
    this.upgradeAtts = row.upgrade ?? [];
  }

  get marketItemInfo() {
    return Player.in?.shop?.getMarketItemInfo(this.itemMarketId);
  }

  /** Returns the attributes that this amount of experience gives. */
  attsBy(exp: number): PropCfg[] {
    const ratio = exp / this.baseAdd;
    return this.baseAtts.map(({ property, num }) => ({ property, num: num * ratio }));
  }
}

/** An attribute in the window about the house. The house gives this attribute from house level `level` on. */
export class BuildPropInfoList {
  readonly props: readonly PropCfg[];
  /** Unused in this project, but kept for extensions. */
  readonly propMap: Readonly<Record<string, PropCfg>>;

  constructor(
    public level: number,
    property: string,
    private readonly house: {
      getMarryPriceDataByLevel(level: number): MarryPriceData | null;
      getNextUpgradeAtts(): readonly PropCfg[];
    },
  ) {
    const prop = { property, num: 0 };
    this.props = [prop];
    this.propMap = { [property]: prop };
  }

  /**
   * Name of the kind of wedding that gives a house of this level. Unused in this project, but kept for
   * extensions.
   */
  get buildName(): string {
    return this.house.getMarryPriceDataByLevel(this.level)?.name ?? '';
  }

  /** Value of this attribute that the house gives for the next grade. */
  get upgradeValue(): number {
    const [{ property }] = this.props;
    return this.house.getNextUpgradeAtts().find(att => att.property === property)?.num ?? 0;
  }

  setStruct(level: number, amounts: ReadonlyMap<string, number>): void {
    this.level = level;
    const [prop] = this.props;
    prop.num = amounts.get(prop.property) ?? prop.num;
  }
}

classes.register('com.MarryPriceData', MarryPriceData);
classes.register('com.MarryGiftData', MarryGiftData);
classes.register('com.MarryBuildData', MarryBuildData);
classes.register('com.BuildPropInfoList', BuildPropInfoList);
