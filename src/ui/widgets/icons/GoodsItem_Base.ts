import { EquipKind, ItemType } from '#data/itemKinds';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { Group } from '#platform/kit/Group';
import { findSkin } from '#platform/kit/skin';
import { ItemView } from '../../ItemView';
import { ITEM_TIP } from '../../Tips';

/** Style of an icon. `state` determines which texts are visible. */
export interface IconStyle {
  readonly state: 'none_state' | 'num_state' | 'name_state' | 'num_name_state' | 'lv_state';
  /** Whether a tap opens the item's tip. True by default. */
  readonly showTip?: boolean;
  /** Set if the icon is on a dark background, which needs brighter colours for the name. */
  readonly showTipColor?: boolean;
}

/** Styles by the class name of the icon. Icons whose class isn't included keep their style. */
export type ListStyle = Readonly<Record<string, IconStyle | undefined>>;

type State = IconStyle['state'];

/**
 * Creates the styles for a list, with one state for goods, one for equipment and one for other kinds of items.
 * Icons of the class `GoodsItem_Soul` keep their own style.
 */
function listStyle(
  goods: State,
  equip: State,
  others: State = equip,
  flags: Omit<IconStyle, 'state'> = {},
): ListStyle {
  const kinds = (state: State, ...names: string[]) => names.map(name => [name, { state, ...flags }]);
  return Object.fromEntries([
    ...kinds(goods, 'GoodsItem_Normal', 'GoodsItem_AssistActive', 'GoodsItem_PromotePellet'),
    ...kinds(equip, 'GoodsItem_Equip'),
    ...kinds(others, 'GoodsItem_PromoteEquip', 'GoodsItem_Spirit', 'GoodsItem_Jackpot'),
  ]);
}

const NO_TIP = { showTip: false };

/** ID of the item that represents a share of a jackpot. */
const JACKPOT = 37;
/** Classes of the icons for equipment, by the sub-type of the item. All others use `GoodsItem_Equip`. */
const EQUIP_KINDS: Readonly<Record<number, string>> = {
  [EquipKind.PROMOTION]: 'GoodsItem_PromoteEquip',
  [EquipKind.SPIRIT]: 'GoodsItem_Spirit',
  [EquipKind.SOUL_SEAL]: 'GoodsItem_Soul',
};
/** Sub-types of the items that unlock companions or exteriors. */
const ACTIVATIONS = [31, 32, 33, 34, 54];

type IconClass = new () => GoodsItem_Base;

/** Base class of item icons. There is a subclass for each kind of item. A tap opens the item's tip. */
export class GoodsItem_Base<T extends ItemLike = ItemLike> extends ItemView<T> {
  // Styles that can be set as the `params` of a list.
  static readonly LIST_STYLE_1 = listStyle('num_name_state', 'name_state');
  static readonly LIST_STYLE_2 = listStyle('none_state', 'none_state');
  static readonly LIST_STYLE_3 = listStyle('num_state', 'none_state');
  static readonly LIST_STYLE_4 = listStyle('name_state', 'name_state');
  static readonly LIST_STYLE_5 = listStyle('none_state', 'lv_state', 'none_state');
  static readonly LIST_STYLE_6 = listStyle('num_state', 'none_state', 'none_state', NO_TIP);
  static readonly LIST_STYLE_7 = listStyle('num_name_state', 'name_state', 'name_state', NO_TIP);
  static readonly LIST_STYLE_8 = listStyle('none_state', 'none_state', 'none_state', NO_TIP);
  static readonly LIST_STYLE_9 = listStyle('num_name_state', 'name_state', 'name_state', {
    showTipColor: true,
  });
  static readonly LIST_STYLE_10 = listStyle('num_name_state', 'name_state', 'name_state', {
    showTip: false,
    showTipColor: true,
  });

  private static readonly itemRenderMap = new Map<string, IconClass>();

  declare readonly scaleGrp: Group;
  #opensTip = true;
  #isBright = false;

  /** Returns the class of the icon for an item. */
  static itemRendererFunction({ id, type, subType }: ItemLike): IconClass {
    if (id === JACKPOT) return classes.find('GoodsItem_Jackpot')!;
    const key = `${type}_${subType}`;
    let kind = GoodsItem_Base.itemRenderMap.get(key);
    if (!kind) {
      let name = 'GoodsItem_Normal';
      if (type === ItemType.EQUIPMENT) name = EQUIP_KINDS[subType] ?? 'GoodsItem_Equip';
      else if (ACTIVATIONS.includes(subType)) name = 'GoodsItem_AssistActive';
      kind = classes.find<IconClass>(name)!;
      GoodsItem_Base.itemRenderMap.set(key, kind);
    }
    return kind;
  }

  get className(): string {
    return classes.nameOf(this);
  }

  get showTip(): boolean {
    return this.#opensTip;
  }
  set showTip(value: boolean) {
    if (typeof value !== 'boolean' || value === this.#opensTip) return;
    this.#opensTip = value;
    if (value) this.attachItemTip();
    else this.detachItemTip();
  }

  get showTipColor(): boolean {
    return this.#isBright;
  }
  set showTipColor(value: boolean) {
    if (typeof value !== 'boolean' || value === this.#isBright) return;
    this.#isBright = value;
    if (this.isReady) this.updateName();
  }

  /** Applies the style that `styles` contains for the class of this icon. */
  useStyle(styles: ListStyle | undefined): void {
    const style = styles?.[this.className];
    if (style) this.#apply(style);
  }

  /** Applies the default style, which shows the amount but no name. */
  reset(): void {
    this.#apply({ state: 'num_state' });
  }

  #apply({ state, showTip = true, showTipColor = false }: IconStyle): void {
    this.currentState = state;
    this.showTip = showTip;
    this.showTipColor = showTipColor;
  }

  attachItemTip(): void {
    if (this.#opensTip && this.isEntered && this.data) this.attachTip(this, ITEM_TIP, this.data);
  }

  detachItemTip(): void {
    this.detachTip(this);
  }

  updateName(): void {}

  protected override initUI(): void {
    // Applies the style of the list if the icon itself is a row of the list.
    const { params } = (this.parent ?? {}) as { params?: ListStyle };
    const style = params?.[this.className];
    if (style) this.#apply({ showTip: this.#opensTip, showTipColor: this.#isBright, ...style });
  }

  override update(): void {
    if (this.#opensTip) this.attachItemTip();
    else this.detachItemTip();
  }

  /** Scales the content, because the skin of an icon has a fixed size. */
  onAjustScale(): void {
    const skin = findSkin(this.skinName);
    const { width, height } = this.shownSize;
    if (!skin?.width || !skin.height || !this.scaleGrp || !(width > 0)) return;
    this.scaleGrp.scale.set(width / skin.width, height / skin.height);
  }

  protected override resized(width: number, height: number): void {
    super.resized(width, height);
    this.onAjustScale();
  }
}

classes.register('GoodsItem_Base', GoodsItem_Base);
