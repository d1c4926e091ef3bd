/*
 * Rows that show an offer and start its purchase, and a tab for equipment levels. `update` fills
 * the whole row from `data`, while `command` refreshes only what an event can change: the text on
 * the remaining purchases after a purchase, otherwise the price. The base class decides whether
 * the purchase window opens, and the subclasses decide which tap asks for it: one on the whole
 * card, or one on the button of an equipment row.
 */
import { ItemType } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { Equip } from '#player/items/index';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { recordRow, text } from '#ui/recordRow';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import type { TabBarItemSkin } from '#ui/widgets/skins';
import type { MarketItemInfo } from './MarketItemInfo';
import { Red } from './Shop';
import { ShopItemInfo } from './ShopItemInfo';
import type { ShopEquipmentItemSkin, ShopItemViewSkin } from './skins';

/**
 * The parts that `OfferRow` itself uses. The skins of cards and of equipment rows must both have
 * them under these names.
 */
type Parts = Pick<
  PartsOf<typeof ShopItemViewSkin>,
  'goodsItem' | 'nameTxt' | 'costView' | 'conditionTxt' | 'chosen'
>;

export interface OfferRow<T extends ShopItemInfo | MarketItemInfo> extends Parts, ItemView<T> {}

/** Base class of rows for an offer. Shows the item, its price, and how many purchases are left. */
export abstract class OfferRow<T extends ShopItemInfo | MarketItemInfo> extends ItemView<T> {
  override commands = [Events.itemsChanged, Events.moneyChanged, Events.marketBought, Events.shopBought];

  override update(): void {
    if (!this.data) return;
    const { item, itemId } = this.data;
    this.goodsItem.data = item;
    this.nameTxt.markup = item?.itemColorName ?? '';
    this.costView.shopItem = this.data;
    // Compares items, not offers: if two offers sell the located item, both are highlighted,
    // although the list scrolls to the first. The shop holds −1 when no item is located.
    this.chosen.visible = itemId === Player.in?.shop?.shopLocateItem;
    this.#showLeft();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.marketBought || code === Events.shopBought) this.#showLeft();
    else this.costView.updateIfReady();
  }

  #showLeft(): void {
    this.conditionTxt.markup = this.data?.conditionText ?? '';
  }

  protected buy(): void {
    if (!this.data) return;
    // Only offers of shops can be locked. The lock is checked first, so an offer that is both
    // locked and sold out is reported as locked.
    if (this.data instanceof ShopItemInfo && !this.data.isUnLock) Prompt.msgId('shop_is_lock');
    else if (this.data.isSellOut) Prompt.msgId('shop_is_sell_out');
    else UI.in.openUI('BuyItemWindow', { item: this.data });
  }
}

abstract class OfferCard<T extends ShopItemInfo | MarketItemInfo> extends OfferRow<T> {
  static override skin = 'ShopItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this, this.buy);
  }
}

export class ShopItemView extends OfferCard<ShopItemInfo> {}
export class ShopMarketItemView extends OfferCard<MarketItemInfo> {}

export interface ShopEquipmentItemView extends PartsOf<typeof ShopEquipmentItemSkin> {}

/**
 * Row for an offer of equipment. Also shows how much power the hero would gain. Unused in this project, but kept for
 * extensions.
 */
export class ShopEquipmentItemView extends OfferRow<ShopItemInfo> {
  static override skin = 'ShopEquipmentItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.buyBtn, this.buy);
  }

  override update(): void {
    // The check in `super.update` ends only that method, so it is repeated here before `data` is
    // read.
    if (!this.data) return;
    super.update();
    const { item } = this.data;
    const equip = item instanceof Equip && item.type === ItemType.EQUIPMENT ? item : undefined;
    const level = equip && Msg.getPHE('common_level_desc_1', equip.itemCfg?.equipConditionLevel ?? 0);
    this.levelTxt.text = level ? Msg.getPHE('common_parentheses', level) : '';
    // An empty slot counts as 0. Equipment with 1200 shows +300 if the worn piece has 900; if the
    // values are the other way round, the gain is −300 and the group is hidden.
    const gain = equip?.isNormalEquip && equip.canUse ? equip.ability - wornAbility(equip.equipPart) : 0;
    this.abilityTxt.text = `+${gain}`;
    show(this.abilityGrp, gain > 0);
  }
}

const wornAbility = (part: number): number => HeroEquips.in?.getEquipInfoBySlotId(part)?.equip?.ability ?? 0;

classes.register('ShopItemView', ShopItemView);
classes.register('ShopMarketItemView', ShopMarketItemView);
classes.register('ShopEquipmentItemView', ShopEquipmentItemView);

/** Tab for equipment of one level, or of all levels if the `id` is −1. Unused in this project, but kept for extensions. */
recordRow<typeof TabBarItemSkin, { id: number; name: string }>('ShopEquipTabBarItemView', {
  defaultSkin: 'TabBarItemSkin',
  parts: { labelDisplay: text('name') },
  // A row without a record must drop its binding, or it would keep the red point of the tab it
  // showed before.
  more(row, record) {
    if (record?.id === -1) row.bindItem(row, Red.LEVELS);
    else if (record) row.bindItem(row, Red.LEVEL, [record.id]);
    else row.unbindItem(row);
  },
});
