import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { EquipKind } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { wearOnce } from '#player/bag/wearOnce';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { TalismanEquipItem } from '#player/items/index';
import type { RedCheck } from '#player/PlayerCom';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { SuitCon } from '#player/suits/SuitCon';
import { payMoney } from '#ui/common/pay';
import { OneClickUp } from '#ui/OneClickUp';
import { UI } from '#ui/UI';
import type { talismanCalls } from './calls';
import { TalismanLevelInfo, TalismanSoulInfo } from './TalismanLevelInfo';
import { TalismanSlotInfo } from './TalismanSlotInfo';

/** Codes of red points. */
export const Red = {
  WEAR: 30_302,
  SLOT_LEVEL: 30_304,
  RAISE: 30_306,
  SLOT_SOUL: 30_307,
  SOUL: 30_308,
  GENERAL_ONCE: 30_310,
  GENERAL_TEN: 30_311,
  PERFECT_ONCE: 30_312,
  PERFECT_TEN: 30_313,
} as const;

/** Type of the suit that the talismans form. */
export const SUIT = 9;
// IDs of the lotteries for talismans: `GENERAL` takes general scrolls, `PERFECT` takes perfect scrolls.
export const GENERAL = 5;
export const PERFECT = 6;

interface Material {
  readonly itemId: number;
  readonly num: number;
  readonly offer: TalismanSlotInfo['marketInfo'];
}
interface Purchase {
  readonly actionMsg: string;
  readonly remembered: 'talismanLevelUp' | 'talismanSoulUp';
  readonly onCancel?: () => void;
  readonly hidesAmount?: boolean;
}

const stopSeries = () => OneClickUp.closeOneClick();
const missingOf = ({ itemId, num }: Material) => num - (BagItems.in?.getItemNumByItemId(itemId) ?? 0);

/** The player's talismans and their slots. A slot has a level and a soul level. */
export class TalismanCon extends GrowthCom implements Handles<typeof talismanCalls> {
  static in: TalismanCon | undefined;

  readonly slotBegin = 1;
  readonly slotEnd = 5;
  /** Index of the selected slot. All pages of the window use it. */
  currentSelcet = 0;

  protected override readonly funcId = Feature.TALISMANS;
  protected override readonly furtherFuncIds = [Feature.TALISMAN_SOULS];
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.WEAR, slotId => this.checkIsBetterTalisman(slotId)],
    [Red.RAISE, slotId => this.checkCanUpLevel(slotId)],
    [Red.SOUL, slotId => this.checkCanUpSoul(slotId)],
    [Red.PERFECT_TEN, () => this.checkIndentifyItem(PERFECT, 10)],
    [Red.PERFECT_ONCE, () => this.checkIndentifyItem(PERFECT, 1)],
    [Red.GENERAL_TEN, () => this.checkIndentifyItem(GENERAL, 10)],
    [Red.GENERAL_ONCE, () => this.checkIndentifyItem(GENERAL, 1)],
  ];
  readonly #levelAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Talis_lv_sId_{0}_{1}' });
  readonly #soulAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Talis_soul_sId_{0}_{1}' });
  protected override readonly given = [this.#levelAtt, this.#soulAtt];

  readonly levelInfos = new Map(
    Data.getData('MagicWeaponLvData').map(row => [row.id, new TalismanLevelInfo(row)]),
  );
  readonly soulInfos = new Map(
    Data.getData('MagicWeaponSoulData').map(row => [row.id, new TalismanSoulInfo(row)]),
  );
  /** Unused in this project, but kept for extensions. */
  readonly levelInfoList = [...this.levelInfos.values()];
  /** Unused in this project, but kept for extensions. */
  readonly soulInfoList = [...this.soulInfos.values()];
  readonly talismanSlotInfos: ReadonlyMap<number, TalismanSlotInfo> = new Map(
    Array.from({ length: this.slotEnd - this.slotBegin + 1 }, (_, place) => {
      const slotId = this.slotBegin + place;
      return [slotId, new TalismanSlotInfo(slotId)];
    }),
  );
  readonly talismanSlotinfoList = [...this.talismanSlotInfos.values()];

  #slot(slotId: number): TalismanSlotInfo | undefined {
    return this.talismanSlotInfos.get(slotId);
  }
  viewGetSlotList(): TalismanSlotInfo[] {
    return [...this.talismanSlotinfoList];
  }
  viewGetBagItems(): TalismanEquipItem[] {
    const talismans = (BagItems.in?.getItemsBySubType(EquipKind.TALISMAN) ?? []) as TalismanEquipItem[];
    return talismans.toSorted((a, b) => b.quality - a.quality || a.equipPart - b.equipPart || a.idx - b.idx);
  }

  #sum(power: 'baseAbility' | 'levelAbility' | 'soulAbility' | 'ability'): number {
    return this.viewGetSlotList().reduce((sum, slot) => sum + slot[power], 0);
  }
  get baseAbility(): number {
    return this.#sum('baseAbility');
  }
  get totalLevelAbility(): number {
    return this.#sum('levelAbility');
  }
  /** Power that the levels of all slots add to the talismans. */
  get levelAbility(): number {
    return this.totalLevelAbility - this.baseAbility;
  }
  get totalGradeAbility(): number {
    return this.#sum('soulAbility');
  }
  get totalAbility(): number {
    return this.#sum('ability') + (SuitCon.in?.sysInfo.getSuitInfoByType(SUIT)?.ability ?? 0);
  }

  // Red points

  checkIsBetterTalisman = (slotId: number) => !!this.#slot(slotId)?.checkIsBetter();
  checkCanUpLevel = (slotId: number) => !!this.#slot(slotId)?.checkCanUpLevel();
  checkCanUpSoul = (slotId: number) => !!this.#slot(slotId)?.checkCanUpSoul();

  /** Tells whether the player can use a lottery `count` times without paying money. A single use can be free. */
  checkIndentifyItem(drawId: number, count: number): boolean {
    const draw = use('SeekTreasure')?.getInfoById(drawId);
    if (!draw) return false;
    return (
      (count === 1 && draw.isFree) || (BagItems.in?.getItemNumByItemId(draw.normalCostItem) ?? 0) >= count
    );
  }

  // Requests to the server

  useTalismanEquip(slotId: number, idx: number): void {
    const talisman = this.isOpen() ? BagItems.in?.getItemByIdx(idx) : undefined;
    if (!talisman) return;
    if (refuses([!talisman.canUse, 'rebirth_grade_not_enough'])) return;
    wearOnce(idx, () => this.owner.hall.useTalismanEquip(slotId, idx));
  }
  talismanLock(idx: number, isLocked: boolean): void {
    if (!this.isOpen()) return;
    this.owner.hall.talismanLock(idx, isLocked);
    // Closes the window and shows the lock at once, so that quick taps on the next talisman and on 分解 count.
    UI.in.closeUI('TalismanLockTipView');
    this.onTalismanLock(0, idx, isLocked);
  }
  talismanResolve(items: readonly TalismanEquipItem[]): void {
    if (!this.isOpen()) return;
    pauseTaps();
    this.owner.hall.talismanResolve(items.map(({ idx, id, num }) => ({ idx, id, num, extra: '' })));
  }

  talismanUpLv(slotId: number, autoBuy: number): void {
    const slot = this.isOpen() ? this.#slot(slotId) : undefined;
    if (!slot?.item || refuses([slot.isFullLevel, 'common_max_lv'])) return;
    const material = () => ({ itemId: slot.upLevelCostId, num: slot.upLevelCostNum, offer: slot.marketInfo });
    const action = Msg.getPHE('pet_up_level_desc');
    const purchase = { actionMsg: action, remembered: 'talismanLevelUp' } as const;
    this.#obtain(material, !!autoBuy, purchase, isBought =>
      this.owner.hall.talismanUpLv(slotId, isBought ? 1 : 0),
    );
  }

  /** Requests one upgrade step for the soul level of a slot. Stops automatic upgrading if the request can't be sent. */
  soulUpLv(slotId: number, autoBuy: number, isAutomatic = false): void {
    const slot = this.isOpen() && this.isOpen(true, Feature.TALISMAN_SOULS) ? this.#slot(slotId) : undefined;
    if (!slot?.item || slot.isFullSoul) {
      stopSeries();
      if (slot?.item) Prompt.msgId('common_max_lv');
      return;
    }
    const action = isAutomatic
      ? Msg.getPHE('pet_auto_up_level_desc', slot.soulMarketInfo?.price ?? 0)
      : Msg.getPHE('pet_up_level_desc');
    this.#obtain(
      () => ({ itemId: slot.soulCostId, num: slot.soulCostNum, offer: slot.soulMarketInfo }),
      !!autoBuy,
      { actionMsg: action, remembered: 'talismanSoulUp', onCancel: stopSeries, hidesAmount: isAutomatic },
      isBought => {
        this.owner.hall.soulUpLv(slotId, isBought ? 1 : 0);
        if (isBought && !isAutomatic) stopSeries();
      },
    );
  }

  /**
   * Calls `send` if the player has enough material, or has agreed to pay for the missing part. `material` returns what the
   * upgrade needs now. If the price has changed when the player agrees, the player is asked again.
   */
  #obtain(
    material: () => Material,
    isBuying: boolean,
    asking: Purchase,
    send: (isBought: boolean) => void,
  ): void {
    const { offer } = material();
    const missing = missingOf(material());
    if (missing <= 0) {
      send(false);
    } else if (isBuying && offer) {
      const { moneyType, price } = offer;
      const cost = price * missing;
      const sendIfSame = () =>
        missingOf(material()) === missing && material().offer?.price === price
          ? send(true)
          : this.#obtain(material, isBuying, asking, send);
      // If the player has too little money, `payMoney` calls no handler. So `onCancel` is called here.
      if (!PlatformUtils.checkMoneyIsEnough(PlatformUtils.getRealCostDic([{ moneyType, num: cost }])))
        asking.onCancel?.();
      payMoney(this, { moneyType, num: cost }, asking, sendIfSame);
    } else {
      Prompt.msgId('common_material_num_not_enough');
      if (offer) UI.in.openUI('BuyMaterialWindow', { item: offer, num: missing });
      asking.onCancel?.();
    }
  }

  // Answers of the server

  onLoadTalismanInfos(
    worn: readonly Struct<'TalismanWorn'>[],
    slots: readonly Struct<'TalismanSlotState'>[],
  ): void {
    for (const each of worn) this.#slot(each.slotId)?.setEquipData(each);
    for (const each of slots) this.#slot(each.slotId)?.setLevelData(each);
    this.refreshAllHero();
    App.dispatch(Events.talismansLoaded);
    this.triggerRedTip();
    this.#recountSuit();
  }

  onTalismanUpLv(ret: number, slotId: number, lv: number): void {
    const slot = isRefused(ret) ? undefined : this.#slot(slotId);
    if (!slot) return;
    slot.level = lv;
    this.updateLevelProp(slotId);
    this.triggerRedTip();
    App.dispatch(Events.talismanRaised, slotId);
  }

  onSoulUpLv(ret: number, slotId: number, soulLv: number, soulExp: number, autoBuy: number): void {
    const slot = isRefused(ret) ? undefined : this.#slot(slotId);
    if (!slot) {
      stopSeries();
      return;
    }
    slot.soulExp = soulExp;
    slot.soulLevel = soulLv;
    this.updateSoulProp(slotId);
    this.triggerRedTip();
    App.dispatch(Events.talismanSoulRaised, slotId);
    OneClickUp.request(this.hashCode, slotId, autoBuy, true);
  }

  onTalismanEquipsChange(_type: number, slotId: number, id: number, extra: string): void {
    this.#slot(slotId)?.setEquipData({ slotId, id, extra });
    this.updateLevelProp(slotId);
    this.updateSoulProp(slotId);
    this.triggerRedTip();
    App.dispatch(Events.talismansWorn);
    UI.in.closeUI('TalismanInfoTipView');
    this.#recountSuit();
  }

  onTalismanResolve(ret: number): void {
    if (!isRefused(ret)) App.dispatch(Events.talismansResolved);
  }

  onTalismanLock(_type: number, idx: number, isLocked: boolean): void {
    const talisman = BagItems.in?.getItemByIdx(idx) as TalismanEquipItem | undefined;
    if (!talisman) return;
    talisman.isLock = isLocked;
    App.dispatch(Events.talismanLocked, idx);
  }

  #recountSuit(): void {
    SuitCon.in?.sysInfo.valueChange(SUIT);
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    for (const { slotId } of this.viewGetSlotList()) {
      this.#levelAtt.keep(this.#levelAttOf(slotId), slotId);
      this.#soulAtt.keep(this.#soulAttOf(slotId), slotId);
    }
  }
  updateLevelProp(slotId: number): void {
    this.#levelAtt.replace(this.#levelAttOf(slotId), slotId);
  }
  updateSoulProp(slotId: number): void {
    this.#soulAtt.replace(this.#soulAttOf(slotId), slotId);
  }
  #levelAttOf(slotId: number) {
    const slot = this.isOpen(false) ? this.#slot(slotId) : undefined;
    return slot && { atts: slot.levelAtt };
  }
  #soulAttOf(slotId: number) {
    const slot =
      this.isOpen(false) && this.isOpen(false, Feature.TALISMAN_SOULS) ? this.#slot(slotId) : undefined;
    return slot && { atts: slot.soulAtt };
  }
}

classes.register('com.TalismanCon', TalismanCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.talismansLoaded]: undefined;
    /** The level of a slot has changed. The data is the slot's ID. */
    [Events.talismanRaised]: number;
    /** The soul level of a slot has changed. The data is the slot's ID. */
    [Events.talismanSoulRaised]: number;
    [Events.talismansWorn]: undefined;
    [Events.talismansResolved]: undefined;
    /** A talisman was locked or unlocked. The data is its position in the bag. */
    [Events.talismanLocked]: number;
  }
}
