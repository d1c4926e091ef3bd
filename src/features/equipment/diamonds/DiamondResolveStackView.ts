import { EquipKind } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap, List } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { HeroEquips } from '#player/equipment/HeroEquips';
import type { Equip } from '#player/items/Equip';
import type { Item } from '#player/items/Item';
import { askWanted } from '#player/resolving/askWanted';
import { ResolveCon } from '#player/resolving/ResolveCon';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { betterDiamonds } from '../godArms/betterDiamonds';
import { DiamondCon } from './DiamondCon';
import { showAtts } from './showAtts';
import type { DiamondResolveItemSkin, DiamondResolveStackViewSkin } from './skins';

/** Filter for a diamond colour or a diamond level. The value −1 stands for all colours or levels. */
interface Filter {
  readonly dQuality?: number;
  readonly dLevel?: number;
}

/**
 * Returns true if `piece` is better than the worn equipment, or has a better diamond than the worn god
 * equipment.
 */
function isWanted(piece: Equip): boolean {
  const slot = HeroEquips.in?.getEquipInfoBySlotId(piece.equipPart);
  const worn = slot?.equip;
  return (
    slot?.checkEquipCanChange() === piece ||
    (worn?.subType === EquipKind.GOD && betterDiamonds(worn).includes(piece))
  );
}

export interface DiamondResolveItem extends PartsOf<typeof DiamondResolveItemSkin> {}

export class DiamondResolveItem extends ItemView<Filter | undefined> {
  static override skin = 'DiamondResolveItemSkin';

  override update(): void {
    const { dQuality, dLevel = -1 } = this.data ?? {};
    if (!this.data) return;
    const isAll = (dQuality ?? dLevel) < 0;
    const value = dQuality === undefined ? dLevel : DiamondCon.in?.getStrOrIconByDQuality(dQuality);
    this.labelTxt.text = isAll ? Msg.getPHE('diamond_all') : Msg.getPHE('diamond_tab_2', value ?? '');
  }
}

export interface DiamondResolveStackView extends PartsOf<typeof DiamondResolveStackViewSkin> {}

/**
 * Page for dismantling equipment that contains diamonds. The player selects the equipment with filters for the
 * diamond colour and the diamond level.
 */
export class DiamondResolveStackView extends StackViewBase {
  static override skin = 'DiamondResolveStackViewSkin';
  override commands = [Events.diamondResolveRaised];
  /** Filters for the diamond colour, as the skin declares them. */
  #colors: readonly Filter[] = [];
  /** Filters for the diamond level, as the skin declares them. */
  #levels: readonly Filter[] = [];

  protected override initUI(): void {
    this.#colors = [...(this.typeList.collection ?? [])];
    this.#levels = [...(this.numList.collection ?? [])];
    for (const list of [this.typeList, this.numList, this.itemList]) list.multiSelect = true;
  }

  protected override addUI(): void {
    super.addUI();
    const { typeList, numList, itemList, lookBtn, resolveBtn } = this;
    for (const list of [typeList, numList])
      this.addL(list, 'itemTap', ({ data }: DisplayEvent<ItemTap>) => this.#filter(list, data.index));
    this.addL(itemList, 'propertyChange', this.#showGain);
    this.onTap(lookBtn, () => showAtts(DiamondCon.in?.get_sysInfo().lvInfo.curAtts));
    this.onTap(resolveBtn, () => {
      const chosen = itemList.selectedItems as Equip[];
      askWanted(chosen, isWanted, () => ResolveCon.in?.resolveChosen(chosen));
    });
  }

  override update(): void {
    const diamonds = DiamondCon.in;
    if (!diamonds) return;
    const { cpsInfo, lvInfo } = diamonds.get_sysInfo();
    const colors = diamonds.getInfosByLv(cpsInfo.qualityArr);
    const highestColor = Math.max(...colors.map(({ dQuality }) => dQuality));
    const highestLevel = Math.max(...colors.flatMap(({ levelArr }) => levelArr.map(({ dLevel }) => dLevel)));
    this.typeList.collection = this.#colors.filter(({ dQuality = 0 }) => dQuality <= highestColor);
    this.numList.collection = this.#levels.filter(({ dLevel = 0 }) => dLevel <= highestLevel);
    const items = BagItems.in?.getItemsByQualityAndLevel(-1, -1) ?? [];
    this.itemList.collection = items;
    this.noItemTxt.visible = !items.length;
    for (const list of [this.typeList, this.numList, this.itemList]) list.selectedIndexes = [];
    this.currentState = lvInfo.isFullLevel ? 'full' : 'not_full';
    this.lvTxt.text = FontMerge.getKey('level_3', lvInfo.level);
    this.powerNumView.text = Math.floor(lvInfo.ability);
    this.bar.maximum = lvInfo.needExp;
    this.bar.value = lvInfo.exp;
    this.#showGain();
  }

  /**
   * Selects the items that match the selected filters. The first filter in each list stands for all colours
   * or all levels, so it can't be combined with other filters of the list.
   */
  #filter(list: List, index: number): void {
    list.selectedIndexes = index ? list.selectedIndexes.filter(each => each > 0) : [0];
    const colors = (this.typeList.selectedItems as Filter[]).map(({ dQuality = 0 }) => dQuality);
    const levels = (this.numList.selectedItems as Filter[]).map(({ dLevel = 0 }) => dLevel);
    const items =
      colors.length && levels.length ? BagItems.in?.getItemsByQualityAndLevel(colors, levels) : [];
    this.itemList.selectedItems = items ?? [];
  }

  #showGain(): void {
    const chosen = this.itemList.selectedItems as Item[];
    const gain = chosen.reduce((sum, { decomposeExp, num }) => sum + decomposeExp * num, 0);
    this.bar.tempValue = gain;
    this.addExpTxt.text = gain ? Msg.getPHE('diamond_add_exp', gain) : '';
  }
}

classes.register('DiamondResolveItem', DiamondResolveItem);
classes.register('DiamondResolveStackView', DiamondResolveStackView);
