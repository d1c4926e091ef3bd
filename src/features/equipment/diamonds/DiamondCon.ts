/*
 * Runs the client's side of the diamond system: it checks and sends requests, takes over the
 * server's answers, and derives red points and hero attributes from them. Requests leave the suits
 * and slots unchanged; the answers write them into one shared DiamondSysInfo and then trigger the
 * red points again. `onPropsAdd` fills the three attribute records completely, while the methods
 * named `update...Prop` replace single entries.
 */
import { Feature } from '#data/features';
import { EquipKind, Quality } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { wearOnce } from '#player/bag/wearOnce';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { Equip } from '#player/items/Equip';
import type { Item } from '#player/items/Item';
import type { RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { diamondOf } from '../godArms/betterDiamonds';
import { GodEquipCon } from '../godArms/GodEquipCon';
import type { diamondCalls } from './calls';
import type { DiamondComposeLevel, DiamondPartInfo } from './DiamondCompose';
import type { DiamondSuitInfo, DiamondSuitTier } from './DiamondSuitInfo';
import { DiamondSysInfo } from './DiamondSysInfo';
import { fits, visible } from './fits';

type Several<T> = T | readonly T[];
interface Atts {
  readonly atts: Prop[];
}

/** Codes of red points. */
export const Red = {
  BUTTON: 30_118,
  SUIT_PAGE: 42_001,
  RECIPE_PAGE: 42_002,
  JEWELLERY_PAGE: 42_003,
  SUIT_TAB: 42_010,
  SUIT: 42_011,
  TIER: 42_012,
  RECIPE_TAB: 42_020,
  RECIPE_LEVEL: 42_021,
  RECIPE: 42_022,
  COMPOSE: 42_023,
  GOD_ARMS: 42_024,
  SLOT: 42_030,
} as const;

/** ID of the game feature for composing equipment with diamonds. */
const COMPOSING = 10_141;

const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];

/**
 * Lets the checks below take one object or a whole list. The cast is needed because
 * `Array.isArray` doesn't rule out a readonly array in its false branch.
 */
const listOf = <T>(each: Several<T>): readonly T[] => (Array.isArray(each) ? each : [each as T]);
/**
 * Looks in the slot where the result of the recipe would be worn, and counts the piece there only
 * if it is the material itself.
 */
const isWorn = ({ item, material }: DiamondPartInfo) =>
  HeroEquips.in?.getHeroEquipBySlotId(item?.equipPart ?? 0)?.id === material;
/**
 * An empty slot gives undefined instead of an empty list, the same value that `#ifOpen` gives for
 * a closed feature.
 */
const baseAttsOf = (jewel: Item | undefined): Atts | undefined => jewel && { atts: jewel.getBaseAtts() };

/**
 * Component for diamonds: the suits, the recipes, the jewellery, and the level that the player gains by
 * dismantling equipment.
 */
export class DiamondCon extends GrowthCom implements Handles<typeof diamondCalls> {
  static in: DiamondCon | undefined;

  protected override readonly funcId = Feature.DIAMONDS;
  /**
   * The code 0 makes the button's red point cover all tabs.
   */
  protected override readonly redChecks: readonly RedCheck[] = [[Red.BUTTON, () => this.checkTab(0)]];
  /**
   * The arguments after the record in `keep` and `replace` tell which entry is meant: the suit's
   * ID here, nothing for the level, and the suit's ID with 1 or 2 for jewellery. Both calls must
   * pass the same ones.
   */
  private readonly _suitActiveAtts = new GivenAtts<Atts>(this, { atts: 'dia_suit_{0}_act_{1}' });
  private readonly _resolveAtts = new GivenAtts<Atts>(this, { atts: 'dia_rsv_{0}' });
  private readonly _jewelleryAtts = new GivenAtts<Atts>(this, { atts: 'dia_slot_{0}_type_{1}_{2}' });
  protected override readonly given = [this._suitActiveAtts, this._resolveAtts, this._jewelleryAtts];
  #sysInfo: DiamondSysInfo | undefined;

  /**
   * Creates the data on the first call and returns the same object afterwards, so the checks see
   * what the answers have changed.
   */
  get_sysInfo(): DiamondSysInfo {
    return (this.#sysInfo ??= new DiamondSysInfo());
  }

  override onCreate(): void {
    super.onCreate();
    this.get_sysInfo().lvInfo.setLevelAndExp();
  }

  /** Returns the name of a diamond colour, or its icon. */
  getStrOrIconByDQuality(quality: number, isName = true): string {
    // The names are one text separated by commas and counted from 0, while the icons are counted
    // from 1: quality 0 gives the first name or diamond_icon_1. A number beyond the list gives an
    // empty name.
    return isName
      ? (Msg.getContent('common_quality_desc').split(',')[quality] ?? '')
      : `diamond_icon_${quality + 1}`;
  }
  /**
   * Uses the same filter as `checkTab`, so a list and the red point of its tab agree on which
   * entries count.
   */
  getInfosByLv<T extends { readonly lvForFilter: number }>(list: readonly T[]): T[] {
    return visible(list);
  }
  /**
   * Returns true if a piece of equipment is at least as good as `target`. For god equipment, the diamond
   * mounted on it is compared.
   */
  judgeIsFitCondition(equip: Equip | undefined, target: Item | undefined): boolean {
    return !!equip && !!target && fits(equip.subType === EquipKind.GOD ? diamondOf(equip) : equip, target);
  }

  // Red points

  triggerRedTip_active(): void {
    // The button is checked again after each of these triggers, because its red point sums up the
    // tabs.
    RedPrompt.instance.onDiamondSuitActive();
    RedManager.addCheckType(Red.BUTTON);
  }
  triggerRedTip_compose(): void {
    RedPrompt.instance.onDiamondSuitCompose();
    RedManager.addCheckType(Red.BUTTON);
  }
  triggerRedTip_inlay(): void {
    RedPrompt.instance.onDiamondSuitInlay();
    RedManager.addCheckType(Red.BUTTON);
  }

  /**
   * Returns true if a tab needs a red point. `type` is the code of the tab's red point. With 0, checks all
   * tabs.
   */
  checkTab(type: number): boolean {
    const { suitInfoArr, cpsInfo, slotInfoArr_1, slotInfoArr_2 } = this.get_sysInfo();
    // The checks are functions, so only the requested tab is worked out. With 0, `some` stops at
    // the first tab that needs a red point.
    const checks: Readonly<Record<number, () => boolean>> = {
      [Red.SUIT_PAGE]: () => visible(suitInfoArr).some(({ suits }) => this.checkSuitCanActive(suits)),
      [Red.RECIPE_PAGE]: () =>
        visible(cpsInfo.qualityArr).some(({ levelArr }) => this.checkSuitCanCompose(levelArr)) ||
        this.checkGodCanInlay(),
      // The first list is tested for red jewels and `slot_1`, the second for coloured jewels and
      // `slot_2`.
      [Red.JEWELLERY_PAGE]: () =>
        this.checkSuitCanInlay(visible(slotInfoArr_1)) ||
        this.checkSuitCanInlay(visible(slotInfoArr_2), false),
    };
    // A code without an entry gives false.
    return type ? !!checks[type]?.() : Object.values(checks).some(check => check());
  }

  /**
   * Only the next tier of the suit qualifies, even if a later one has enough pieces. If the next
   * tier needs 2 and the player has 4, the tier for 2 passes and the tier for 4 fails. An unknown
   * suit gives false.
   */
  checkSuitIntfCanActive({ mainId, isActive, haveNum, targetNum }: DiamondSuitTier): boolean {
    const next = this.get_sysInfo().getSuitInfoById(mainId)?.nextTier;
    return !isActive && next?.targetNum === targetNum && haveNum >= targetNum;
  }
  checkSuitCanActive(suits: Several<DiamondSuitInfo>): boolean {
    return listOf(suits).some(({ itemIntfArr }) =>
      itemIntfArr.some(tier => this.checkSuitIntfCanActive(tier)),
    );
  }
  /**
   * Returns true if one of the suits has a tier that the player can't activate yet, because too few slots
   * hold fitting equipment.
   */
  checkSuitCanNotActive(suits: Several<DiamondSuitInfo>): boolean {
    // This isn't the opposite of `checkSuitCanActive`. With 3 pieces and inactive tiers for 2 and
    // 4, both can be true for the same suit.
    return listOf(suits).some(({ itemIntfArr }) =>
      itemIntfArr.some(({ isActive, haveNum, targetNum }) => !isActive && haveNum < targetNum),
    );
  }

  /**
   * Returns true if the player has enough material for a recipe. The equipment that the player wears
   * counts as material, too.
   */
  checkSuitPartCanCompose(parts: Several<DiamondPartInfo>): boolean {
    // Composing is a feature of its own, so it can be closed while the rest of the component is
    // open.
    if (!this.isOpen(false, COMPOSING)) return false;
    return listOf(parts).some(part => {
      // Two copies in the bag and one worn are enough for a recipe that needs 3. Wearing adds at
      // most one, because only one slot is looked at.
      const held = BagItems.in?.getItemNumByItemId(part.material) ?? 0;
      return held + (isWorn(part) ? 1 : 0) >= part.num;
    });
  }
  checkSuitCanCompose(levels: Several<DiamondComposeLevel>): boolean {
    return listOf(levels).some(({ partArr }) => this.checkSuitPartCanCompose(partArr));
  }
  checkGodCanInlay(): boolean {
    const arms = GodEquipCon.in;
    return (
      this.isOpen(false, Feature.GOD_DIAMONDS) &&
      SLOTS.some(slotId => arms?.checkCanUpDiamondBySlotId(slotId))
    );
  }
  /**
   * Returns true if the bag holds a jewel of the right colour and one of the suits has an
   * unlocked, empty slot for it. `isRed` chooses both the colour and the slot. Filled slots don't
   * count, even if the bag holds a better jewel.
   */
  checkSuitCanInlay(suits: Several<DiamondSuitInfo>, isRed = true): boolean {
    if (!this.isOpen(false, Feature.DIAMOND_INLAY)) return false;
    const isFree = (suit: DiamondSuitInfo) =>
      isRed ? !suit.slot_1 && suit.getSlotIsUnlock_1() : !suit.slot_2 && suit.getSlotIsUnlock_2();
    const quality = isRed ? Quality.RED : Quality.COLOURED;
    const jewels = BagItems.in?.getItemsBySubType(EquipKind.JEWELLERY) ?? [];
    return jewels.some(jewel => jewel.quality === quality) && listOf(suits).some(isFree);
  }

  // Requests

  activeSuitAtt(tier: DiamondSuitTier): void {
    const { mainId, isActive, haveNum, targetNum } = tier;
    const next = this.get_sysInfo().getSuitInfoById(mainId)?.nextTier;
    // These are the conditions of `checkSuitIntfCanActive` turned round, each with its own
    // message. Change both together, or the red point and the request will disagree.
    const isRefusedHere = refuses(
      [isActive, 'diamond_suit_is_active'],
      [next?.targetNum !== targetNum, 'diamond_pre_suit_first'],
      [haveNum < targetNum, 'diamond_can_not_active'],
    );
    if (!isRefusedHere) this.owner.hall.activeSuitAtt(mainId, targetNum);
  }

  /**
   * One row of EquipSynthData can hold recipes for several diamond levels, so the request names
   * the row and the level.
   */
  composeEquip({ mainId, dLevel }: DiamondPartInfo): void {
    pauseTaps();
    this.owner.hall.composeEquip(mainId, dLevel);
  }

  /** Mounts a diamond on the god equipment in a slot. `idx` is the bag position of the diamond. */
  mountEquip(slotId: number, idx: number): void {
    const diamond = BagItems.in?.getItemByIdx(idx);
    if (!diamond) return;
    const { wakeLv } = diamond;
    // Without a Plan component, the player gets the message too and nothing is sent.
    if (use('Plan')?.judgeIsFitPlanId(wakeLv, true)) this.owner.hall.mountEquip(slotId, idx);
    else Prompt.msgId('diamond_need_plan_lv', wakeLv);
  }

  mountJewelry(slotId: number, { idx, quality }: Item): void {
    const suit = this.get_sysInfo().getSuitInfoBySlotId(slotId);
    // Slot and colour must match: a red jewel fits only the suit's `redSlotId`, a coloured one
    // only its `colorSlotId`. If no suit has the slot, both tests fail and the request is refused.
    const isRed = suit?.cfg.redSlotId === slotId && quality === Quality.RED && suit.getSlotIsUnlock_1();
    const isColoured =
      suit?.cfg.colorSlotId === slotId && quality === Quality.COLOURED && suit.getSlotIsUnlock_2();
    if (!refuses([!isRed && !isColoured, 'diamond_inlay_condition_not_enough']))
      wearOnce(idx, () => this.owner.hall.mountJewelry(slotId, idx));
  }

  // Answers

  onLoadSuitInfo(steps: readonly Struct<'DiamondStep'>[]): void {
    const sysInfo = this.get_sysInfo();
    // Part 1 is marked as loaded only after the steps are applied and the derived data is renewed;
    // jewellery does the same with part 2. The heroes are refreshed once at the end instead of
    // once per step.
    sysInfo.set_isInit(1, false);
    for (const { id, num } of steps) this.#activate(id, num);
    this.#onSteps();
    sysInfo.set_isInit(1, true);
    this.refreshAllHero();
    this.triggerRedTip_active();
  }

  onActiveSuitAtt(ret: number, id: number, num: number): void {
    if (isRefused(ret)) return;
    // The tier must be marked and the derived data renewed before `updateSuitPropById`, which
    // reads the suit's highest tier.
    this.#activate(id, num);
    this.#onSteps();
    this.updateSuitPropById(id);
    App.dispatch(Events.diamondStepActivated, { id, num });
    this.triggerRedTip_active();
    this.triggerRedTip_inlay();
    // For suit 3 and its tier of 4 pieces, the event is ZZTZYJH:3:4.
    App.dispatch(Events.plotEventRaised, { event: `ZZTZYJH:${id}:${num}` });
  }

  /**
   * Sets `haveNum` to the target, so an activated tier counts as complete whatever was counted
   * before. Unknown suits and tiers are skipped.
   */
  #activate(id: number, num: number): void {
    const tier = this.get_sysInfo().getSuitInfoById(id)?.getItemIntfByNum(num);
    if (tier) {
      tier.isActive = true;
      tier.haveNum = tier.targetNum;
    }
  }
  /**
   * Runs after `#activate`, once per answer, so a long list of loaded steps causes a single
   * update.
   */
  #onSteps(): void {
    const sysInfo = this.get_sysInfo();
    sysInfo.update_nextSuitInfo();
    sysInfo.update_canActiveSuitInfo();
    sysInfo.updateSuitAtts();
  }

  onLoadJewelrySlots(slots: readonly Struct<'JewelrySlot'>[]): void {
    const sysInfo = this.get_sysInfo();
    sysInfo.set_isInit(2, false);
    // Slots that the answer doesn't list keep their content.
    for (const { slotId, id } of slots) sysInfo.setSlot(slotId, id);
    sysInfo.set_isInit(2, true);
    this.refreshAllHero();
    this.triggerRedTip_inlay();
  }

  onMountJewelry(ret: number, slotId: number, itemId: number): void {
    // After a refusal, the slot stays unchanged and the window stays open for another choice.
    if (isRefused(ret)) return;
    this.get_sysInfo().setSlot(slotId, itemId);
    UI.in.closeUI('DiamondInlayChooseWindow');
    this.triggerRedTip_inlay();
  }
  onLevelUpJewelry(ret: number, slotId: number, itemId: number): void {
    if (isRefused(ret)) return;
    // The raised jewel arrives as an item ID, and replaces the old one in the slot just as a newly
    // mounted jewel does.
    this.get_sysInfo().setSlot(slotId, itemId);
    App.dispatch(Events.jewelRaised, { ret, slotId, itemId });
  }
  onComposeEquip(ret: number): void {
    // The event carries no data, so listeners learn only that composing succeeded.
    if (!isRefused(ret)) App.dispatch(Events.diamondComposed);
  }
  onMountEquip(ret: number): void {
    tellRefusal(ret);
  }

  // Hero attributes

  override onPropsAdd(): void {
    // Suits without a bonus or jewels are visited too, and pass undefined to `keep`. The numbers 1
    // and 2 must match those in `updateSlotPropById`, or a later replacement would miss the entry.
    for (const suit of this.get_sysInfo().suitInfoArr.flatMap(({ suits }) => suits)) {
      this._suitActiveAtts.keep(this.#ifOpen(this.#attsOf(suit)), suit.id);
      this._jewelleryAtts.keep(this.#ifOpen(baseAttsOf(suit.slot_1)), suit.id, 1);
      this._jewelleryAtts.keep(this.#ifOpen(baseAttsOf(suit.slot_2)), suit.id, 2);
    }
    this._resolveAtts.keep(this.#ifOpen({ atts: this.get_sysInfo().lvInfo.curAtts }));
  }
  updateSuitPropById(id: number): void {
    this._suitActiveAtts.replace(this.#ifOpen(this.#attsOf(this.get_sysInfo().getSuitInfoById(id))), id);
  }
  updateSlotPropById(id: number): void {
    // An unknown ID leaves both slots undefined, just like a suit without jewels.
    const { slot_1, slot_2 } = this.get_sysInfo().getSuitInfoById(id) ?? {};
    this._jewelleryAtts.replace(this.#ifOpen(baseAttsOf(slot_1)), id, 1);
    this._jewelleryAtts.replace(this.#ifOpen(baseAttsOf(slot_2)), id, 2);
  }
  updateResolveProp(): void {
    this._resolveAtts.replace(this.#ifOpen({ atts: this.get_sysInfo().lvInfo.curAtts }));
  }

  /**
   * Takes the attributes of the highest tier alone, without adding those of lower tiers. A suit
   * without such a tier gives undefined.
   */
  #attsOf(suit: DiamondSuitInfo | undefined): Atts | undefined {
    return suit?.highest && { atts: suit.highest.atts };
  }
  /**
   * While the feature is closed, nothing counts towards the heroes. The state is read at each
   * call, so attributes appear after an opening only when `onPropsAdd` or one of the update
   * methods runs again.
   */
  #ifOpen(record: Atts | undefined): Atts | undefined {
    return this.isOpen(false) ? record : undefined;
  }
}

classes.register('com.DiamondCon', DiamondCon);
