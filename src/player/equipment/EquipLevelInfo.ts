import { CurrencyConstD, GOLD } from '#data/CurrencyConstD';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { CommonUtils } from '#ui/CommonUtils';
import { UI } from '#ui/UI';
import { BagItems } from '../bag/BagItems';
import { Player } from '../Player';
import { CAMEO, CASTING, type ForgeKind, GEM, INTENSIFY } from './forgeKinds';
import type { UpConfigs } from './UpConfigs';

/** Levels of an equipment slot for the four ways of forging. */
export class EquipLevelInfo {
  intensifyLv = 0;
  gemLv = 0;
  castingLv = 0;
  /** Level of the cameo gem. It is 1 until the server sends the level. */
  newGemLv = 1;

  constructor(
    readonly slotId: number,
    private readonly configs: UpConfigs,
  ) {}

  setData({ intensifyLv = 0, gemLv = 0, castingLv = 0 }: Partial<EquipLevelInfo>): void {
    this.intensifyLv = intensifyLv;
    this.gemLv = gemLv;
    this.castingLv = castingLv;
  }

  // Methods for each way of forging. Some of them are unused in this project, but kept for extensions.

  updateIntensifyLv(lv = 0): void {
    this.setLevel(INTENSIFY, lv);
  }
  updateGemLv(lv = 0): void {
    this.setLevel(GEM, lv);
  }
  updateCastingLv(lv = 0): void {
    this.setLevel(CASTING, lv);
  }
  updateNewGemLv(lv = 0): void {
    this.setLevel(CAMEO, lv);
  }

  getIntensifyAtts(lv?: number): Prop[] {
    return this.attsOf(INTENSIFY, lv);
  }
  getGemAtts(lv?: number): Prop[] {
    return this.attsOf(GEM, lv);
  }
  getCastAtts(lv?: number): Prop[] {
    return this.attsOf(CASTING, lv);
  }
  getNewGemAtts(lv?: number): Prop[] {
    return this.attsOf(CAMEO, lv);
  }

  get intensifyIsFullLevel(): boolean {
    return this.isFull(INTENSIFY);
  }
  get gemIsFullLevel(): boolean {
    return this.isFull(GEM);
  }
  get castingIsFullLevel(): boolean {
    return this.isFull(CASTING);
  }
  get newGemIsFullLevel(): boolean {
    return this.isFull(CAMEO);
  }

  checkIntensifyCanUp(prompt = false): boolean {
    return this.canUp(INTENSIFY, prompt);
  }
  checkGemCanUp(prompt = false): boolean {
    return this.canUp(GEM, prompt);
  }
  checkCastingCanUp(prompt = false): boolean {
    return this.canUp(CASTING, prompt);
  }
  checkNewGemCanUp(prompt = false): boolean {
    return this.canUp(CAMEO, prompt);
  }

  // Methods that work for every way of forging

  setLevel(kind: ForgeKind, lv: number): void {
    this[kind.level] = lv;
  }

  attsOf(kind: ForgeKind, lv = this[kind.level]): Prop[] {
    // Level 0 gives no attributes. Its row only contains the cost of level 1.
    return lv ? PropUtils.getPropsByValue(this.configs.get(kind.type, this.slotId, lv)?.props) : [];
  }

  isFull(kind: ForgeKind): boolean {
    return !this.configs.get(kind.type, this.slotId, this[kind.level] + 1);
  }

  /**
   * Returns true if there is a next level and the player can pay for it. If `prompt` is true, shows the
   * reason for a refusal, and offers to buy what is missing.
   */
  canUp(kind: ForgeKind, prompt: boolean): boolean {
    const row = this.configs.get(kind.type, this.slotId, this[kind.level]);
    if (!row) return false;
    if (this.isFull(kind)) {
      if (prompt) Prompt.msgId(kind.maximum);
      return false;
    }
    const { costId = 0, num = 0, costMoneyType = 0, costMoneyNum = 0 } = row;
    if (costId && num && (BagItems.in?.getItemNumByItemId(costId) ?? 0) < num) {
      if (prompt) offerMissing(costId, 'BuyMaterialWindow');
      return false;
    }
    if (costMoneyType && costMoneyNum && (Player.in?.ownCurrencyNum(costMoneyType) ?? 0) < costMoneyNum) {
      const window = costMoneyType === GOLD ? 'GoldExchangeView' : 'BuyMaterialWindow';
      if (prompt) offerMissing(CurrencyConstD.getCurrencyItemId(costMoneyType), window);
      return false;
    }
    return true;
  }
}

function offerMissing(itemId: number, window: string): void {
  const item = CommonUtils.getCostItem(itemId);
  UI.in.openUI(window, window === 'GoldExchangeView' ? undefined : { item });
  Prompt.msgId('common_item_un_enough', item?.name ?? '');
}

classes.register('com.EquipLevelInfo', EquipLevelInfo);
