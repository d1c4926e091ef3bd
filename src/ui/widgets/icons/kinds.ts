/*
 * Builds the icons for special kinds of items around an inner `GoodsItem_Normal`. On an update,
 * the shared base class hands the item to the inner icon, refreshes the name and then lets the
 * subclass fill its own parts through `drawExtras`. The state takes a separate path: `innerState`
 * translates the state of the outer icon into the one for the inner icon. Loading the module
 * registers the classes by name, which `GoodsItem_Base` needs to find them.
 */
import { ConstD } from '#data/ConstD';
import { GradeUtils } from '#data/GradeUtils';
import { EquipKind, promotionPart } from '#data/itemKinds';
import { Item, type ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import { numToPercent } from '../../common/texts';
import { FontMerge } from '../../FontMerge';
import type * as skins from '../skins';
import { GoodsItem_Base } from './GoodsItem_Base';
import { describedName, type GoodsItem_Normal } from './GoodsItem_Normal';

const gradeText = (grade: number | string) => Msg.getPHE('common_grade_desc_2', grade);

/** Base class of icons that contain a `GoodsItem_Normal` and add texts or pictures to it. */
abstract class CompositeIcon<T extends ItemLike = ItemLike> extends GoodsItem_Base<T> {
  /**
   * `declare` creates no property at run time, so it can't overwrite the part that the skin
   * supplies.
   */
  declare readonly goodsItem: GoodsItem_Normal;

  /**
   * Repeated because overriding only the setter would leave the property without a getter.
   */
  override get currentState(): string {
    return super.currentState;
  }
  /** Sets the state of the inner icon, which shows the amount and the name. */
  override set currentState(value: string) {
    // Must come first, because `innerState` reads the new state.
    super.currentState = value;
    this.#passState();
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // A state set before the skin's parts exist can't reach the inner icon, so it is passed on
    // here.
    this.#passState();
  }

  #passState(): void {
    if (this.goodsItem) this.goodsItem.currentState = this.innerState;
  }

  /**
   * Subclasses override this if the inner icon should show less than the outer state says.
   */
  protected get innerState(): string {
    return this.currentState;
  }

  override updateName(): void {
    this.goodsItem.showTipColor = this.showTipColor;
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    // The inner icon gets its item before `drawExtras` runs.
    this.goodsItem.data = this.data;
    this.updateName();
    this.drawExtras(this.data);
  }

  /**
   * Called only with an item. Icons are reused for other items, so an implementation must also
   * clear or hide what the new item lacks.
   */
  protected abstract drawExtras(item: T): void;
}

/**
 * Merges with the class below to give the parts their types. They aren't optional here, so the
 * skin must contain the parts that the code uses.
 */
export interface GoodsItem_AssistActive extends PartsOf<typeof skins.GoodsItem_AssistActive_Skin> {}
export class GoodsItem_AssistActive extends CompositeIcon {
  static override skin = 'GoodsItem_AssistActive_Skin';

  protected override drawExtras({ quality }: ItemLike): void {
    this.qualityImg.source = ConstD.getAssistQuilityTxt(quality);
  }
}

export interface GoodsItem_Equip extends PartsOf<typeof skins.GoodsItem_Equip_Skin> {}
export class GoodsItem_Equip extends CompositeIcon {
  static override skin = 'GoodsItem_Equip_Skin';

  protected override get innerState(): string {
    // The level is shown by this icon's own `levelTxt`, so `lv_state` hides the texts of the inner
    // icon. Other states pass unchanged.
    return this.currentState === 'lv_state' ? 'none_state' : super.innerState;
  }

  protected override drawExtras(item: ItemLike): void {
    this.levelTxt.text = item.equipConditionLabel;
    this.godMark.visible = item.subType === EquipKind.GOD;
    // If the item contains a diamond, shows the diamond's level and colour instead of the item's.
    const { diamond } = item.extra ?? {};
    // Falls back to the item itself if there is no diamond or no item can be created for it.
    const { level, color1 } = (diamond ? Item.getItemObject(0, diamond) : undefined) ?? item;
    this.repeatView.visible = level > 0;
    this.repeatView.set_curVal(level);
    // The picture numbers are one higher than `color1`: 2 gives `diamond_icon_3`. At level 0 the
    // row is hidden and keeps its old source.
    if (level > 0) this.repeatView.set_iconSource(`diamond_icon_${color1 + 1}`);
  }
}

export interface GoodsItem_Jackpot extends PartsOf<typeof skins.GoodsItem_Jackpot_Skin> {}
export class GoodsItem_Jackpot extends CompositeIcon {
  static override skin = 'GoodsItem_Jackpot_Skin';

  protected override drawExtras({ extra }: ItemLike): void {
    const share = (extra as { pReward?: number } | undefined)?.pReward;
    // A missing or zero share empties the text, which also removes that of a previous item.
    this.percentTxt.text = share ? FontMerge.getKey('roulette_1', `${numToPercent(share)}%`) : '';
  }
}

/** Item in a list of possible rewards, with its probability. */
export type ChanceItem = ItemLike & { probability?: number | string };

export interface GoodsItem_Probability extends PartsOf<typeof skins.GoodsItem_Probability_Skin> {}
export class GoodsItem_Probability extends CompositeIcon<ChanceItem> {
  static override skin = 'GoodsItem_Probability_Skin';

  /** By default, only shows the picture. The styles of lists don't include this class. */
  protected override get innerState(): string {
    return this.currentState || 'none_state';
  }

  protected override drawExtras({ probability }: ChanceItem): void {
    // 0, an empty string and a missing value hide the group. In the next line, `this.probability`
    // is the label, while `probability` is the item's value.
    this.proGroup.visible = !!probability;
    if (probability) this.probability.text = Msg.getPHE('common_probability', probability);
  }
}

export interface GoodsItem_PromoteEquip extends PartsOf<typeof skins.GoodsItem_PromoteEquip_Skin> {}
export class GoodsItem_PromoteEquip extends CompositeIcon {
  static override skin = 'GoodsItem_PromoteEquip_Skin';

  protected override get innerState(): string {
    // Holds for every outer state, because this icon writes the name into its own `nameTxt`.
    return 'none_state';
  }

  protected override drawExtras({ equipPart, equipLv }: ItemLike): void {
    this.partImg.source = ConstD.getPromoteEquipPartUrl(promotionPart(equipPart));
    this.gradeTxt.text = gradeText(equipLv);
  }

  override updateName(): void {
    // A change of `showTipColor` can call this before the icon has an item.
    if (!this.data) return;
    this.nameTxt.ground = this.showTipColor ? 'night' : 'paper';
    this.nameTxt.markup = describedName(this.data, this.showTipColor);
  }
}

/**
 * Position of the grade in the column `misc` of ItemData, by `useEffect`. Items with the effect 9 give experience, those
 * with the effect 10 raise the level.
 */
const GRADE_PLACES: Readonly<Record<number, number>> = { 9: 2, 10: 1 };

export interface GoodsItem_PromotePellet extends PartsOf<typeof skins.GoodsItem_PromotePellet_Skin> {}
export class GoodsItem_PromotePellet extends CompositeIcon {
  static override skin = 'GoodsItem_PromotePellet_Skin';

  protected override drawExtras({ useEffect, misc }: ItemLike): void {
    // Effect 9 reads `misc[2]` and effect 10 reads `misc[1]`. Any other effect finds no position
    // and shows grade 0.
    this.gradeTxt.text = gradeText(misc[GRADE_PLACES[useEffect]] ?? 0);
  }
}

/** Base class of the icons that show the grade of the equipment in Chinese numerals. */
abstract class GradeIcon extends CompositeIcon {
  /**
   * Declared by hand because this class has no skin of its own. The skin of each subclass must
   * contain a label with this name.
   */
  declare readonly gradeTxt: Label;

  protected override drawExtras({ equipLv }: ItemLike): void {
    this.gradeTxt.text = gradeText(GradeUtils.toGradeUpper(equipLv));
  }
}

export class GoodsItem_Soul extends GradeIcon {
  static override skin = 'GoodsItem_Soul_Skin';
}

export class GoodsItem_Spirit extends GradeIcon {
  static override skin = 'GoodsItem_Spirit_Skin';
}

// The names must match the keys in `listStyle` and the names in `itemRendererFunction`, otherwise
// styles or classes aren't found. `itemRendererFunction` never returns `GoodsItem_Probability` or
// `GoodsItem_PromotePellet`, so these must be requested by name.
classes.register('GoodsItem_AssistActive', GoodsItem_AssistActive);
classes.register('GoodsItem_Equip', GoodsItem_Equip);
classes.register('GoodsItem_Jackpot', GoodsItem_Jackpot);
classes.register('GoodsItem_Probability', GoodsItem_Probability);
classes.register('GoodsItem_PromoteEquip', GoodsItem_PromoteEquip);
classes.register('GoodsItem_PromotePellet', GoodsItem_PromotePellet);
classes.register('GoodsItem_Soul', GoodsItem_Soul);
classes.register('GoodsItem_Spirit', GoodsItem_Spirit);
