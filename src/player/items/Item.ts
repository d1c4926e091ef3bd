import { AbilityUtils } from '#data/AbilityUtils';
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { EquipKind, ItemType } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { exposeFields } from '../fields';
import { Player } from '../Player';
import { type BaseAtt, baseAtts, type Draw, drawnAtts, drawnBuffs, drawnSkills, sureAtts } from './atts';

/** Properties that a single item has in addition to its row in ItemData. */
export interface ItemExtra {
  bind?: boolean;
  /** Random numbers from 0 to 10,000 for the base attributes. The key is the position of the attribute. */
  fa?: Record<number, number>;
  /** Random attributes, skills and buffs. */
  ra?: Draw[];
  /** ID of the diamond in the item. */
  diamond?: number;
  lock?: boolean;
  /** Time at which the item was gained, in seconds of the server's clock. */
  gtime?: number;
}

const NONE: readonly number[] = [];

/** Columns of ItemData that are also properties of an item, with their default values. */
const COLUMNS = {
  name: '',
  type: 0,
  subType: 0,
  color1: 0,
  level: 0,
  icon: '',
  desc: '',
  displayInBag: false,
  remindUse: false,
  isBatch: false,
  useEffect: 0,
  misc: NONE,
  useBuff: 0,
  maxNum: 0,
  heartWayType: 0,
  showItemEffect: false,
  gainSource: NONE,
  levelLimitMin: 0,
  equipPart: 0,
  equipLevel: 0,
  equipLv: 0,
  equipConditionLevel: 0,
  equipConditionGrade: 0,
  wakeLv: 0,
  rewardLv: 0,
  existSeconds: 0,
  existTimeStamp: 0,
  disappearDropId: 0,
  disappear: false,
  decomposeDropId: 0,
  decomposeExp: 0,
};

const GRAY = '#5d5856';
const WHITE = 0xffffff;

/** Class of an item by `type`. For equipment, the classes in `EQUIP_KINDS` take precedence. */
const KINDS: Readonly<Record<number, string>> = {
  [ItemType.EQUIPMENT]: 'Equip',
  [ItemType.RUNE]: 'RuneItem',
  [ItemType.JEWELLERY]: 'JewelleryItem',
};
const EQUIP_KINDS: Readonly<Record<number, string>> = {
  [EquipKind.TALISMAN]: 'TalismanEquipItem',
  [EquipKind.SPIRIT]: 'SpiritEquip',
  [EquipKind.SOUL_SEAL]: 'SoulSealEquip',
};

export interface Item extends Readonly<typeof COLUMNS> {}

/**
 * Item in the bag, in a reward, a price or a chat line. Combines the row of ItemData with the properties of the
 * single item.
 */
export class Item {
  readonly itemCfg: Loaded<'ItemData'> | undefined;
  readonly extra: ItemExtra | undefined;
  /** Set if a reward contains the item only for a limited time. */
  limitFlag = false;
  /** Stars of another player's equipment. Unused in this project, but kept for extensions. */
  clientStarLv: number | undefined;

  #power: number | undefined;
  #suits: readonly string[] | undefined;

  /**
   * `idx` is the position in the bag, or 0 outside of the bag. `extra` is a JSON text. `fromId` is the ID of
   * the source from which the player gained the item.
   */
  constructor(
    readonly idx: number,
    readonly id: number,
    public num = 0,
    extra?: string | null,
    readonly fromId = 0,
  ) {
    this.itemCfg = Data.getItem('ItemData', id);
    const parsed = StringUtils.parseJson(extra);
    this.extra = typeof parsed === 'object' && parsed ? parsed : undefined;
  }

  /** Creates an item of the class that belongs to its row. Returns undefined for an unknown ID. */
  static getItemObject(
    idx: number,
    id: number,
    num = 0,
    extra?: string | null,
    fromId = 0,
  ): Item | undefined {
    const row = Data.getItem('ItemData', id);
    if (!row) return undefined;
    const kind = (row.type === ItemType.EQUIPMENT && EQUIP_KINDS[row.subType]) || KINDS[row.type] || 'Item';
    const type = classes.find<typeof Item>(kind) ?? Item;
    return new type(idx, id, num, extra, fromId);
  }

  static getItemObjByStruct({
    idx,
    id,
    num,
    extra,
  }: Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra'>): Item | undefined {
    return Item.getItemObject(idx, id, num, extra);
  }

  /** Creates a plain `Item` for an amount of currency. */
  static getCurrencyItem(idx: number, currencyType: number, num: number): Item | undefined {
    const id = CurrencyConstD.getCurrencyItemId(currencyType);
    return id ? new Item(idx, id, num) : undefined;
  }

  // Attributes

  /** Returns the normal attributes (`kind` 1) or the special attributes (`kind` 2). */
  getBaseAtts(kind = 1): BaseAtt[] {
    return baseAtts(kind === 2 ? this.itemCfg?.specialAtt : this.itemCfg?.equipAtt, this.extra?.fa);
  }

  getRandomAtts(): Prop[] {
    return this.extra?.ra ? drawnAtts(this.#draws) : sureAtts(this.equipAttGroup);
  }

  getRandomSkills(): number[] {
    return drawnSkills(this.#draws);
  }

  getRandomBuffs(): number[] {
    return drawnBuffs(this.#draws);
  }

  /** Power of the item. Calculated on first use. */
  get ability(): number {
    this.#power ??= this.powerLists
      .filter(list => list.length)
      .reduce((sum, list) => sum + AbilityUtils.calculateAttListAbility(list), 0);
    return this.#power;
  }

  /** Attribute lists of the item. The item's power is the sum of their powers. */
  protected get powerLists(): readonly (readonly Prop[])[] {
    return [this.getBaseAtts()];
  }

  get #draws(): readonly Draw[] {
    return Object.values(this.extra?.ra ?? {});
  }

  // Conditions for using the item

  get canUse(): boolean {
    return this.fitsGradeAndLevel;
  }

  protected get fitsGradeAndLevel(): boolean {
    const { equipConditionLevel, equipConditionGrade } = this;
    return Player.in?.checkGradeLevelLimit(equipConditionLevel, equipConditionGrade) ?? false;
  }

  /** Returns whether the player should be reminded to use the item. */
  checkItemCanUse(): boolean {
    return this.remindUse && (use('BagItems')?.checkUseCondition(this.id, false) ?? false);
  }

  get itemCanUse(): boolean {
    return this.checkItemCanUse();
  }

  // Further values

  /** Quality, 1 to 7. */
  get quality(): number {
    return this.itemCfg?.color || 1;
  }

  // For an unknown item, the next three getters return a default value. For an empty column, they return undefined.

  get color(): number | undefined {
    if (!this.itemCfg) return WHITE;
    return this.itemCfg.color ? ColorUtils.getColor(this.itemCfg.color) : undefined;
  }

  get listType(): number | undefined {
    return this.itemCfg ? this.itemCfg.listType || undefined : 0;
  }

  get fullIcon(): string | undefined {
    if (!this.itemCfg) return '';
    return this.icon ? ConstD.getItemIcon(this.icon) : undefined;
  }

  /** Unused in this project, but kept for extensions. */
  get element(): number {
    return 1;
  }

  get bind(): boolean {
    return !!this.extra?.bind;
  }

  get equipAttGroup(): readonly { id?: number[]; rate?: number[] }[] {
    return this.itemCfg?.equipAttGroup?.filter(({ id }) => id) ?? [];
  }

  get suitLvs(): readonly string[] | undefined {
    this.#suits ??= this.itemCfg?.suitLv ? String(this.itemCfg.suitLv).split(',') : undefined;
    return this.#suits;
  }

  // Texts

  get itemColorName(): string {
    return this.itemCfg ? ColorUtils.getTextByQuality(this.name, this.itemCfg.color) : '';
  }

  get itemTipsColorName(): string {
    return this.itemCfg ? ColorUtils.getTipsTextByQuality(this.name, this.itemCfg.color) : '';
  }

  /** Unused in this project, but kept for extensions. */
  get itemGrayName(): string {
    return this.itemCfg ? Msg.getPHE('item_color_name', GRAY, this.name) : '';
  }

  get equipConditionLabel(): string {
    const { equipConditionGrade: grade, equipConditionLevel: level } = this;
    return (
      (grade ? Msg.getPHE('common_grade_desc', grade) : '') +
      (level ? Msg.getPHE('common_level_desc', level) : '')
    );
  }

  /** Unused in this project, but kept for extensions. */
  get wantedGradeStr(): string | undefined {
    if (!this.itemCfg) return '';
    return Msg.getPHE('wanted_grade_level', this.rewardLv).split(',')[this.rewardLv - 1];
  }

  get wantedGradeIcon(): string | undefined {
    return this.rewardLv ? `order_text_${this.rewardLv}` : undefined;
  }
}

exposeFields(Item, item => item.itemCfg, COLUMNS);

classes.register('com.Item', Item);
declare module '#data/items' {
  interface ItemLike extends Item {}
}
