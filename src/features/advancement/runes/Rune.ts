/*
 * Keeps the runes of the equipment slots, sends requests about them and stores the server's
 * answers. Requests go out only while the feature is open, and they don't change the stored runes.
 * An accepted change passes through `#apply`, which stores the runes of a slot and then renews
 * their attributes, and `#announceChange`, which informs the suit, the red points and the views.
 * `onCreate` must have filled `slotItems` before answers arrive, because changes to unknown slots
 * are ignored.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import type { RuneItem } from '#player/items/RuneItem';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import { SuitCon } from '#player/suits/SuitCon';
import { UI } from '#ui/UI';
import type { runeCalls } from './calls';
import { RuneSlotInfo } from './RuneSlotInfo';
import { bagRunes, type RuneTypeInfo } from './RuneTypeInfo';

/**
 * Declares the event without a payload, so that `App.dispatch` accepts it with the event name
 * alone.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.runesChanged]: undefined;
  }
}

/**
 * Rune type and item ID of changed positions. The spelling `ruen` is that of the server messages
 * and must stay.
 */
type Places = readonly Readonly<Record<'ruenType' | 'ruenItemId', number>>[];

/** Codes of red points: for the cell of a slot, its upgrades, and better runes in the bag. */
export const Red = { SLOT: 30_801, RISE: 30_802, INLAY: 30_803 } as const;

/** Type of the suit whose conditions count runes. */
export const RUNE_SUIT = 8;

/** Component for the runes in the eight equipment slots. */
export class Rune extends GrowthCom implements Handles<typeof runeCalls> {
  static in: Rune | undefined;
  static readonly SLOT_ID_BEGIN = 1;
  static readonly SLOT_ID_END = 8;
  /** Coordinates of a slot's five runes in pixels, by rune type. */
  static readonly LAYOUT = [
    { x: 148, y: 0 },
    { x: 302, y: 122 },
    { x: 240, y: 278 },
    { x: 56, y: 278 },
    { x: 0, y: 122 },
  ] as const;

  /** ID of the slot that is selected on the rune pages; 0 for none. */
  slotId = 0;
  /** Runes that the player has selected for dismantling. */
  resolveSelected: RuneItem[] = [];

  protected override readonly funcId = Feature.RUNES;
  /**
   * Each check answers for one slot. The arrow functions look up the slot when called, so they may
   * be created before `onCreate` fills `slotItems`.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.RISE, slotId => this.checkUpLevel(slotId)],
    [Red.INLAY, slotId => this.checkUse(slotId)],
  ];
  /**
   * Slot ID and rune type identify the attributes of a position, so that a change to one rune
   * replaces only its own share.
   */
  readonly runeAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Rn_sId_{0}_t_{1}_{2}' });
  protected override readonly given = [this.runeAtt];

  readonly slotItems = new Map<number, RuneSlotInfo>();
  /** Rows of `RuneData`, by the ID of the rune that the upgrade produces. */
  readonly runeTable = new Map<number, Loaded<'RuneData'>>();

  override onCreate(): void {
    super.onCreate();
    for (let id = Rune.SLOT_ID_BEGIN; id <= Rune.SLOT_ID_END; id++)
      this.slotItems.set(id, new RuneSlotInfo(id));
    // Rows without a next rune, the highest ones, are left out. If rune 11 becomes rune 12, its
    // row is stored under 12, so a lookup by the result finds the rune and the number that it
    // takes.
    for (const row of Data.getData('RuneData')) if (row.nextItemId) this.runeTable.set(row.nextItemId, row);
  }

  get slotList(): RuneSlotInfo[] {
    // A new array in order of slot IDs, because a `Map` keeps the order in which `onCreate` added
    // them. Changing the array doesn't change the slots.
    return [...this.slotItems.values()];
  }
  getSlotInfoById(id: number): RuneSlotInfo | undefined {
    return this.slotItems.get(id);
  }
  getAllRuneInfo(): RuneTypeInfo[] {
    return this.slotList.flatMap(slot => slot.list);
  }
  /** Unused in this project, but kept for extensions. */
  get totalGrade(): number {
    return this.slotList.reduce((sum, slot) => sum + slot.totalGrade, 0);
  }

  /** Runes in the bag, the best first. */
  viewGetBagItems(): RuneItem[] {
    // A tie gives 0, which passes the decision on: first quality, then grade, both descending,
    // then rune type ascending.
    return bagRunes().sort((a, b) => b.quality - a.quality || b.grade - a.grade || a.runeType - b.runeType);
  }

  getTotalAtt(): Prop[] {
    // Covers 40 positions, 8 slots with 5 rune types each, and combines their attributes into one
    // list.
    return mergeAtts(...this.getAllRuneInfo().map(rune => rune.getProp()));
  }
  getRuneAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.getTotalAtt());
  }
  getTotalPower(): number {
    // The suit adds its ability on top of the runes' own; without suit data it counts as 0.
    return this.getRuneAbility() + (SuitCon.in?.sysInfo?.getSuitInfoByType(RUNE_SUIT)?.ability ?? 0);
  }

  checkUpLevel(slotId: number): boolean {
    return !!this.getSlotInfoById(slotId)?.isBetter;
  }
  checkUse(slotId: number): boolean {
    return !!this.getSlotInfoById(slotId)?.hasBetter();
  }

  // Requests

  reqInleyRuen(slotId: number, runeType: number, itemId: number): void {
    if (this.isOpen()) this.owner.hall.reqInleyRuen(slotId, runeType, itemId);
  }
  reqAutoInleyRuen(slotId: number): void {
    if (this.isOpen()) this.owner.hall.reqAutoInleyRuen(slotId);
  }
  reqAutoLevelUpRuen(slotId: number): void {
    if (this.isOpen()) this.owner.hall.reqAutoLevelUpRuen(slotId);
  }

  /**
   * Requests an upgrade. If runes are missing, also offers to buy them. The server decides whether the
   * upgrade is possible.
   */
  reqLevelUpRuen(slotId: number, runeType: number): void {
    // Gives `false` if the feature is closed and `undefined` for an unknown slot or type. Both end
    // the method without a request.
    const rune = this.isOpen() && this.getSlotInfoById(slotId)?.getItemByType(runeType);
    if (!rune) return;
    const left = rune.getOneLevelNeed();
    const marketId = rune.getMarketId();
    // A negative `left` is the number of missing runes, so -2 offers 2. Without a market ID there
    // is nothing to offer, and only the request is sent.
    if (left < 0 && marketId) {
      const item = Player.in?.shop?.getMarketItemInfo(marketId);
      UI.in.openUI('BuyMaterialWindow', { item, num: -left });
    }
    this.owner.hall.reqLevelUpRuen(slotId, runeType);
  }

  reqResolveRuen(runes: readonly RuneItem[]): void {
    if (!this.isOpen()) return;
    // Sends just the fields of the request, not the whole item objects.
    this.owner.hall.reqResolveRuen(runes.map(({ idx, id, num }) => ({ idx, id, num, extra: '' })));
  }

  // Answers

  onRuenInfos(slots: readonly Struct<'RuneSlot'>[]): void {
    // Stores all slots first and announces them once, so that listeners don't run for each slot or
    // see half of the data.
    for (const { slotId, ruenTypeInfo } of slots) this.#apply(slotId, ruenTypeInfo);
    this.#announceChange();
  }
  onAutoInleyRuen(ret: number, slotId: number, runes: Places): void {
    this.#onChanged(ret, slotId, runes);
  }
  onAutoLevelUpRuen(ret: number, slotId: number, runes: Places): void {
    this.#onChanged(ret, slotId, runes);
  }
  onInleyRuen(ret: number, slotId: number, ruenType: number, ruenItemId: number): void {
    // The tip stays open after a refusal, so that the player can try again.
    if (this.#onChanged(ret, slotId, [{ ruenType, ruenItemId }])) UI.in.closeUI('RuneWearTipView');
  }
  onLevelUpRuen(ret: number, slotId: number, ruenType: number, ruenItemId: number): void {
    if (this.#onChanged(ret, slotId, [{ ruenType, ruenItemId }])) UI.in.closeUI('RuneUseTipView');
  }
  onResolveRuen(ret: number): void {
    // A refusal keeps the selection. Otherwise it is cleared before the event, because the
    // dismantling page restores its selection from `resolveSelected` when it updates.
    if (isRefused(ret)) return;
    this.resolveSelected = [];
    App.dispatch(Events.runesChanged);
  }

  /** Stores the changed runes of a slot. Returns false if the server has refused the request. */
  #onChanged(ret: number, slotId: number, runes: Places): boolean {
    // An unknown slot also gives false, and then nothing is announced.
    if (isRefused(ret) || !this.#apply(slotId, runes)) return false;
    this.#announceChange();
    return true;
  }

  #apply(slotId: number, runes: Places): boolean {
    const slot = this.getSlotInfoById(slotId);
    slot?.setServerData(runes);
    // Must follow `setServerData`, because `#attsOf` reads the attributes from the stored rune.
    // The other positions of the slot keep theirs.
    if (slot) for (const { ruenType } of runes) this.#updateAtts(slotId, ruenType);
    return !!slot;
  }

  #announceChange(): void {
    SuitCon.in?.sysInfo?.valueChange(RUNE_SUIT);
    this.triggerRedTip();
    // Comes last, so that the suit and the red points have been told before the views redraw.
    App.dispatch(Events.runesChanged);
  }

  // Hero attributes

  override onPropsAdd(): void {
    // Hands over the attributes of all positions, whereas `#updateAtts` replaces those of a single
    // one after a change.
    for (const { slotId, list } of this.slotList)
      for (const { typeId } of list) this.runeAtt.keep(this.#attsOf(slotId, typeId), slotId, typeId);
  }

  #updateAtts(slotId: number, type: number): void {
    this.runeAtt.replace(this.#attsOf(slotId, type), slotId, type);
  }

  /**
   * Returns undefined while the feature is closed or if the position doesn't exist. An empty
   * position does exist, so it passes on whatever its `getProp` returns.
   */
  #attsOf(slotId: number, type: number): { atts: Prop[] } | undefined {
    const rune = this.isOpen(false) && this.getSlotInfoById(slotId)?.getItemByType(type);
    return rune ? { atts: rune.getProp() } : undefined;
  }
}

classes.register('com.Rune', Rune);
