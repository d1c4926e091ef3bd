import { ConstD } from '#data/ConstD';
import { ItemType } from '#data/itemKinds';
import type { ItemLike } from '#data/items';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA, type KnownClass } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { CheckBox } from '#platform/kit/CheckBox';
import type { Group } from '#platform/kit/Group';
import type { Label } from '#platform/kit/Label';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EQUIP_TIP, ITEM_TIP } from '#ui/Tips';
import type { EquipItemSkin } from './skins';

/** Values that the cell shows. They are read from the record in `data`. */
interface Shown {
  readonly item?: ItemLike;
  readonly stars?: number;
  readonly grade?: number;
  /** True if the cell controls its red point. If false, the page controls the red point. */
  readonly hasRedPoint?: boolean;
}

const starsOf = (slot: any): number => slot.equipStarInfo?.starLv ?? 0;

/**
 * Functions that read the shown values from a record, by the record's class. The first class that matches is
 * used.
 */
const KINDS: readonly {
  readonly name: KnownClass;
  readonly read: (record: any, isNext: boolean) => Shown;
}[] = [
  {
    name: 'GodEquipSlotInfo',
    read: ({ godEquip, nextGodEquip, gradeModuleInfo }, isNext) => ({
      item: isNext ? nextGodEquip : godEquip,
      grade: gradeModuleInfo?.grade,
      hasRedPoint: true,
    }),
  },
  {
    name: 'RebirthSlotInfo',
    read: ({ rebirthEquip, nextRebirthEquip }, isNext) => ({
      item: isNext ? nextRebirthEquip : rebirthEquip,
      hasRedPoint: true,
    }),
  },
  { name: 'EquipInfo', read: slot => ({ item: slot.equip, stars: starsOf(slot) }) },
  { name: 'Item', read: item => ({ item }) },
  { name: 'RewardBoxInfo', read: box => ({ item: box.get_item() }) },
  { name: 'OthersEquipInfo', read: slot => ({ item: slot.equip, stars: starsOf(slot) }) },
];

/** Highest number of stars that are shown as single icons. A higher number is shown as text. */
const MAX_ICONS = 3;

/** Parts that only some skins have. */
interface MoreParts {
  /** Text with the level that the equipment requires. */
  lvTxt: Label;
  /** Text with the level of the equipment. */
  equipLvTxt: Label;
  gradeGrp: Group;
  /** Text with the grade of the slot. */
  gradeTxt: Label;
  curNameTxt: Label;
  checkBox: CheckBox;
}

export interface EquipItemBase extends PartsOf<typeof EquipItemSkin>, Partial<MoreParts> {}

/** Cell for any kind of equipment slot. It shows the worn item, or a picture if the slot is empty. */
export class EquipItemBase extends ItemView {
  /** If true, the cell shows the equipment that the next upgrade gives. */
  isNextLevel = false;
  #item: ItemLike | undefined;
  #showTip = true;
  #showRedPoint = true;
  override commands = [Events.equipStarred, Events.equipWorn];

  protected override defaultSkin() {
    return findSkin('EquipItemSkin');
  }

  get showTip(): boolean {
    return this.#showTip;
  }
  set showTip(value: boolean) {
    if (typeof value !== 'boolean' || value === this.#showTip) return;
    this.#showTip = value;
    if (this.isEntered) this.#updateTip();
  }

  get showRedPoint(): boolean {
    return this.#showRedPoint;
  }
  set showRedPoint(value: boolean) {
    if (typeof value !== 'boolean' || value === this.#showRedPoint) return;
    this.#showRedPoint = value;
    if (this.isEntered) this.#updateRedPoint(!isA(this.data, 'Equip'));
  }

  protected override onSelected(selected: boolean): void {
    super.onSelected(selected);
    if (this.checkBox) this.checkBox.selected = selected;
  }

  protected override initUI(): void {
    this.starList.layout = new RowLayout({});
    if (this.checkBox) this.checkBox.touchEnabled = this.checkBox.touchChildren = false;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const kind = KINDS.find(({ name }) => isA(data, name));
    const { item, stars = 0, grade = 0, hasRedPoint = false } = kind?.read(data, this.isNextLevel) ?? {};
    this.#item = item;
    if (hasRedPoint) this.#updateRedPoint(true);
    this.#showStars(stars);
    this.#showItem(item, grade);
    this.#updateTip();
  }

  /**
   * Updates the stars or the item after an event. The stars belong to the slot, so an empty slot can have
   * stars, too.
   */
  override command(...[code, { slotId }]: Heard<this>): void {
    if (!isA(this.data, 'EquipInfo')) return;
    if (code === Events.equipStarred) this.#showStars(starsOf(this.data));
    else if (slotId === this.data.slotId) this.update();
  }

  #showItem(item: ItemLike | undefined, grade: number): void {
    const { equipItem, defaultImg, lvTxt, equipLvTxt, gradeGrp, gradeTxt, curNameTxt } = this;
    const { equipConditionGrade = 0, equipConditionLevel = 0, equipLv = 0, itemColorName = '' } = item ?? {};
    if (equipItem) {
      equipItem.data = item;
      equipItem.visible = !!item;
    }
    if (defaultImg) {
      defaultImg.visible = !item;
      if (!item) defaultImg.source = ConstD.getEquipBgIconGrid(this.data.slotId);
    }
    if (lvTxt) {
      lvTxt.visible = !!item;
      if (equipConditionGrade) lvTxt.text = Msg.getPHE('common_grade_desc', equipConditionGrade);
      else lvTxt.text = equipConditionLevel ? Msg.getPHE('common_level_desc', equipConditionLevel) : '';
    }
    if (equipLvTxt) {
      equipLvTxt.visible = !!item;
      equipLvTxt.text = Msg.getPHE('common_grade_desc_2', equipLv);
    }
    if (gradeGrp) gradeGrp.visible = !!item && grade > 0;
    if (gradeTxt) gradeTxt.text = Msg.getPHE('common_grade_desc_2', grade);
    if (curNameTxt) curNameTxt.markup = itemColorName;
  }

  #showStars(stars: number): void {
    const isMany = stars > MAX_ICONS;
    this.starGrp.visible = isMany;
    this.starNumTxt.text = isMany ? String(stars) : '';
    this.starList.visible = stars > 0 && !isMany;
    if (this.starList.visible) StarUtils.setStarData(this.starList, stars, 1, stars);
  }

  #updateRedPoint(isWanted: boolean): void {
    const { redPointType, slotId } = this.data ?? {};
    if (isWanted && redPointType && this.#showRedPoint) this.bindItem(this, redPointType, [slotId]);
    else this.unbindItem(this);
  }

  #updateTip(): void {
    const item = this.#item;
    if (!item || !this.#showTip) this.detachTip(this);
    else if (isA(item, 'Equip')) {
      this.attachTip(this, EQUIP_TIP, this.data, { isNextLevel: this.isNextLevel });
    } else {
      const isBox = item.type === ItemType.REWARD_BOX;
      this.attachTip(this, ITEM_TIP, item, isBox ? { isEquiped: true } : undefined);
    }
  }
}

/** Cell that opens no tip, so that a tap only selects it in its list. */
export class EquipItem_NoTip extends EquipItemBase {
  constructor() {
    super();
    this.showTip = false;
  }
}

classes.register('EquipItemBase', EquipItemBase);
classes.register('EquipItem_NoTip', EquipItem_NoTip);
