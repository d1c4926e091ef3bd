import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { EquipKind } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App, type AppEvents } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { BagItems } from '#player/bag/BagItems';
import { wearOnce } from '#player/bag/wearOnce';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import { Item, type SoulSealEquip } from '#player/items/index';
import type { RedCheck } from '#player/PlayerCom';
import { SuitCon } from '#player/suits/SuitCon';
import { checkCost } from '#ui/common/costs';
import type { soulSealCalls } from './calls';
import { SoulSlotInfoVo } from './SoulSlotInfoVo';
import { SEAL_SUIT } from './sealSuit';
import type { SealCosts } from './tables';

/** Codes of red points. */
export const Red = {
  WEAR: 120_300,
  INTENSIFY: 120_301,
  RAISE: 120_302,
  SLOT: 120_303,
  COMPOSE_GRADE: 120_401,
  COMPOSE: 120_402,
} as const;

/** IDs of the game features for wearing and for composing soul seals. */
const OPENED = [10_144, 10_145];

/** Names under which the heroes store the attributes of a slot, and the `Kind` of these attributes. */
const KEYS = [
  ['soul_slot_base_{0}', 1],
  ['soul_slot_lv_{0}', 2],
  ['soul_slot_raise_{0}', 3],
  ['soul_slot_grade_{0}', 4],
] as const;

/**
 * Results of the check whether a slot's level can be raised. `READY`: yes. `FULL`: the slot has the last level.
 * `SHORT`: material is missing. `NONE`: the slot doesn't exist.
 */
export const RISE = { READY: 0, FULL: 1, SHORT: 2, NONE: -1 } as const;
type Rise = (typeof RISE)[keyof typeof RISE];

interface Cost {
  readonly money: { moneyType: number; num: number }[];
  readonly item: { id: number; num: number }[];
}

/** Returns the price of the next level. The list of money or items is empty if its first entry has no `num`. */
function getCostObj({ money = [], item = [] }: SealCosts = {}, level: number): Cost {
  const priced = <T extends { num?: number }>(list: readonly T[]) =>
    list[0]?.num ? list.map(each => ({ ...each, num: Data.exprts(each.num ?? 0, level) ?? 0 })) : [];
  return { money: priced(money), item: priced(item) };
}

const sealOf = (item: Struct<'SealItem'>) => Item.getItemObjByStruct(item) as SoulSealEquip | undefined;

/**
 * The player's soul seals. Together they form a suit. The level of the suit unlocks war spirits and determines their
 * highest level.
 */
export class SoulSeal extends GrowthCom implements Handles<typeof soulSealCalls> {
  static in: SoulSeal | undefined;

  protected override readonly funcId = Feature.WAR_SPIRITS;
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.WEAR, () => this.checkOneBtn()],
    [Red.INTENSIFY, slotId => this.checkLv(slotId)],
    [Red.RAISE, slotId => this.checkRaise(slotId)],
    [Red.COMPOSE, (grade, slotId) => this.checkSpsSlot(grade, slotId)],
  ];
  readonly #atts = new GivenAtts<{ atts: Prop[] }>(this, { atts: '{0}' });
  protected override readonly given = [this.#atts];
  slotInfoArr: readonly SoulSlotInfoVo[] = [];

  override onCreate(): void {
    super.onCreate();
    this.slotInfoArr = Data.getData('SoulSealData').map(row => new SoulSlotInfoVo(row.id, row));
    App.addL(Events.functionOpened, this.#onFunction, this);
  }
  override onDestroy(): void {
    App.removeL(Events.functionOpened, this.#onFunction, this);
    super.onDestroy();
  }
  #onFunction({ id }: AppEvents[typeof Events.functionOpened]): void {
    if (OPENED.includes(id)) this.triggerRedTip();
  }

  // Slots

  /** Unused in this project, but kept for extensions. */
  get slotArr(): number[] {
    return this.slotInfoArr.map(({ id }) => id);
  }
  getInfoArr(): SoulSlotInfoVo[] {
    return [...this.slotInfoArr];
  }
  getSlotInfoById(slotId: number): SoulSlotInfoVo | undefined {
    return this.slotInfoArr.find(({ id }) => id === slotId);
  }
  /** Unused in this project, but kept for extensions. */
  get slotInfoEquipedArr(): SoulSlotInfoVo[] {
    return this.slotInfoArr.filter(({ soulSealEquip }) => soulSealEquip);
  }
  get minEquiped(): SoulSealEquip | undefined {
    const worn = this.slotInfoArr.flatMap(({ soulSealEquip }) => soulSealEquip ?? []);
    return worn.toSorted((a, b) => a.equipLv - b.equipLv)[0];
  }
  getSlotName(slotId: number): string {
    return Data.getItem('SoulSealCpsData', slotId)?.name ?? '';
  }

  getLvCost(slotId: number): Cost {
    const { cfg, lv = 0 } = this.getSlotInfoById(slotId) ?? {};
    return getCostObj(cfg?.s, lv);
  }
  getRaiseCost(slotId: number): Cost {
    const { cfg, rLv = 0 } = this.getSlotInfoById(slotId) ?? {};
    return getCostObj(cfg?.r, rLv);
  }
  checkLvEnable(slotId: number): Rise {
    const slot = this.getSlotInfoById(slotId);
    return slot ? riseOf(slot.lv >= slot.maxLv, this.getLvCost(slotId)) : RISE.NONE;
  }
  checkRaiseEnable(slotId: number): Rise {
    const slot = this.getSlotInfoById(slotId);
    return slot ? riseOf(slot.rLv >= slot.rmaxLv, this.getRaiseCost(slotId)) : RISE.NONE;
  }

  /** Returns the best seal in the bag for each slot that is empty or has a seal of a lower grade. */
  getBetter(): SoulSealEquip[] {
    const seals = (BagItems.in?.getItemsBySubType(EquipKind.SOUL_SEAL) ?? []) as SoulSealEquip[];
    const usable = seals.toSorted((a, b) => b.equipLv - a.equipLv).filter(({ canUse }) => canUse);
    return this.slotInfoArr.toReversed().flatMap(({ id, soulSealEquip: worn }) => {
      const best = usable.find(({ slotId }) => slotId === id);
      return best && (!worn || worn.equipLv < best.equipLv) ? best : [];
    });
  }

  /** Returns a copy of the slot with a composed seal of this grade, for tips. Also replaces `item` of the recipe. */
  getInfoFromCps(grade: number, slotId: number): SoulSlotInfoVo | undefined {
    const made = use('SoulSealCps')?.getSoulSealCpsSlotInfo(grade, slotId);
    const seal = made?.targetItem as SoulSealEquip | undefined;
    const cfg = Data.getItem('SoulSealData', seal?.slotId ?? 0);
    if (!made || !seal || !cfg) return undefined;
    made.item = seal;
    return Object.assign(new SoulSlotInfoVo(cfg.id, cfg), { soulSealEquip: seal });
  }

  // Red points

  checkOneBtn = () => this.isOpen(false) && this.getBetter().length > 0;
  checkLv = (slotId: number) => this.#isWorn(slotId) && this.checkLvEnable(slotId) === RISE.READY;
  checkRaise = (slotId: number) => this.#isWorn(slotId) && this.checkRaiseEnable(slotId) === RISE.READY;
  checkSpsSlot = (grade: number, slotId: number) =>
    grade > 1 && !!use('SoulSealCps')?.getSoulSealCpsSlotInfo(grade, slotId)?.canCompose();
  #isWorn(slotId: number): boolean {
    return this.isOpen(false) && !!this.getSlotInfoById(slotId)?.soulSealEquip;
  }

  // Requests to the server

  /**
   * Requests the next level of a slot. If material is missing, offers to buy it. Returns one of the results in `RISE`.
   */
  askFor(slotId: number, kind: 'intensify' | 'raise'): Rise {
    const isLevel = kind === 'intensify';
    const { hall } = this.owner;
    const send = () => (isLevel ? hall.reqSoulIntensify(slotId) : hall.reqSoulRaise(slotId));
    const state = isLevel ? this.checkLvEnable(slotId) : this.checkRaiseEnable(slotId);
    if (state === RISE.READY) send();
    if (state === RISE.SHORT) {
      const { item, money } = isLevel ? this.getLvCost(slotId) : this.getRaiseCost(slotId);
      const { id: itemId = 0, num = 0 } = item[0] ?? {};
      this.pay({ itemId, num, moneyType: money[0]?.moneyType, moneyNum: money[0]?.num }, {}, send);
    }
    return state;
  }

  wearBetter(): void {
    const seals = this.getBetter().map(({ slotId, idx }) => ({ slotId, idx }));
    if (seals.length) wearOnce(seals[0].idx, () => this.owner.hall.reqSoulEquipOnce(seals));
  }

  compose(slotId: number, grade: number): void {
    const cost = use('SoulSealCps')?.getCost(slotId, grade);
    if (!cost) return;
    const price = { itemId: cost.id, num: cost.num };
    this.pay(price, { key: 'reqCpsSoulEquip' }, () => this.owner.hall.reqCpsSoulEquip(slotId, grade));
  }

  // Answers of the server

  onLoadSoul(states: readonly Struct<'SoulSlotState'>[] | undefined | null): void {
    if (!states) return;
    for (const { slotId, item, iLv, rLv, awardLv } of states) {
      const slot = this.getSlotInfoById(slotId);
      if (slot) {
        slot.soulSealEquip = sealOf(item);
        slot.lv = iLv;
        slot.rLv = rLv;
        slot.awardLv = awardLv;
      }
    }
    this.#refresh(false);
    App.dispatch(Events.sealsKnown);
  }

  onSoulEquip(ret: number, slotId: number, item: Struct<'SealItem'>): void {
    const slot = isRefused(ret) ? undefined : this.getSlotInfoById(slotId);
    if (!slot) return;
    slot.soulSealEquip = sealOf(item);
    this.#refresh();
    App.dispatch(Events.sealWorn, slotId);
  }

  onSoulEquipOnce(ret: number, worn: readonly Struct<'SoulSlotWorn'>[]): void {
    if (isRefused(ret)) return;
    for (const { slotId, item } of worn) {
      const slot = this.getSlotInfoById(slotId);
      if (slot) slot.soulSealEquip = sealOf(item);
    }
    this.#refresh();
    App.dispatch(Events.sealsWorn, worn);
  }

  onSoulIntensify(ret: number, slotId: number): void {
    const slot = isRefused(ret) ? undefined : this.getSlotInfoById(slotId);
    if (!slot || slot.lv >= slot.maxLv) return;
    slot.lv++;
    this.refreshAllHero();
    App.dispatch(Events.sealIntensified, slotId);
  }

  onSoulRaise(ret: number, slotId: number): void {
    const slot = isRefused(ret) ? undefined : this.getSlotInfoById(slotId);
    if (!slot || slot.rLv >= slot.rmaxLv) return;
    slot.rLv++;
    this.#refresh();
    App.dispatch(Events.sealRaised, slotId);
  }

  /** Puts the composed seal into the slot if its grade is higher than that of the worn seal. */
  onCpsSoulEquip(ret: number, slotId: number, _awardLv: number, item: Struct<'SealItem'>): void {
    const slot = isRefused(ret) ? undefined : this.getSlotInfoById(slotId);
    if (!slot) return;
    const made = sealOf(item);
    const worn = slot.soulSealEquip;
    if (made && (!worn || worn.equipLv < made.equipLv)) {
      slot.soulSealEquip = made;
      this.#refresh();
    }
    App.dispatch(Events.sealComposed, slotId);
  }

  /**
   * Updates the suit, the heroes and the red points. `isTold` is false at the login, when a new suit level mustn't raise
   * an event.
   */
  #refresh(isTold = true): void {
    SuitCon.in?.sysInfo.valueChange(SEAL_SUIT, isTold);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  // Attributes of the heroes. Soul seals give them even if the game feature for soul seals is closed.

  /**
   * Returns the attributes that the heroes store under a name from `KEYS`. Unused in this project, but kept for
   * extensions.
   */
  getPropAtt(key: string): { readonly atts: Prop[] } | undefined {
    return this.#atts.get(key);
  }

  override onPropsAdd(): void {
    for (const slot of this.slotInfoArr) {
      for (const [key, type] of KEYS) {
        this.#atts.keep({ atts: mergeAtts(slot.getAttByType(type)) }, StringUtils.format(key, slot.id));
      }
    }
  }
}

function riseOf(isFull: boolean, cost: Cost): Rise {
  if (isFull) return RISE.FULL;
  return checkCost(cost) ? RISE.READY : RISE.SHORT;
}

classes.register('com.SoulSeal', SoulSeal);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.sealsKnown]: undefined;
    /** The seal in a slot has changed. The data is the slot's ID. */
    [Events.sealWorn]: number;
    /** The level of a slot has changed. The data is the slot's ID. */
    [Events.sealIntensified]: number;
    /** The ascension level (`rLv`) of a slot has changed. The data is the slot's ID. */
    [Events.sealRaised]: number;
    /** A seal was composed. The data is the slot's ID. */
    [Events.sealComposed]: number;
    [Events.sealsWorn]: readonly { readonly slotId: number }[];
  }
}
