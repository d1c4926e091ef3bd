/*
 * Builds the suits, tabs and recipes from the configuration tables in the constructor and then
 * holds the changing state around them: which initial data has arrived, which suit is next or
 * ready, and two merged attribute lists. Tiers and jewels stay in the suit objects; this class
 * finds suits by ID or slot ID and passes new jewels on to them. The attribute lists are merged on
 * the first read and kept until an update method drops them, so whoever changes a tier or a jewel
 * must drop the matching list. Events about the next and the ready suit have no payload, so
 * listeners read the fields.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { Quality } from '#data/itemKinds';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { mergeAtts } from '#player/items/atts';
import { DiamondComposeQuality, type DiamondPartInfo } from './DiamondCompose';
import { DiamondResolveLevelInfo } from './DiamondResolveLevelInfo';
import { DiamondSuitInfo } from './DiamondSuitInfo';
import { visible } from './fits';

/**
 * Adds the payload types of the diamond events to `AppEvents` by declaration merging. `undefined`
 * marks an event without data.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.diamondsKnown]: undefined;
    [Events.diamondResolveRaised]: undefined;
    [Events.diamondStepActivated]: { id: number; num: number };
    [Events.diamondSlotsCounted]: { id: number };
    [Events.redJewelChanged]: { id: number };
    [Events.colourJewelChanged]: { id: number };
    [Events.nextSuitChanged]: undefined;
    [Events.readySuitChanged]: undefined;
    [Events.diamondComposed]: undefined;
    [Events.jewelRaised]: { ret: number; slotId: number; itemId: number };
  }
}

/** Tab that contains one suit, or all red suits of one grade. */
export class DiamondSuitTab {
  constructor(
    readonly tabName: string,
    readonly lvForFilter: number,
    readonly suitInfo: DiamondSuitInfo | readonly DiamondSuitInfo[],
    readonly quality: number,
    readonly equipLv: number,
    readonly dQuality: number,
  ) {}

  /**
   * `suitInfo` is one suit for an orange tab and an array for a red tab. Wrapping it and
   * flattening by one level gives an array in both cases.
   */
  get suits(): readonly DiamondSuitInfo[] {
    return [this.suitInfo].flat() as DiamondSuitInfo[];
  }
}

/**
 * Name, filter level, quality and grade come from the suit in the first argument. For a red group
 * this is the first one in table order, not the one with the lowest `num`.
 */
const tabOf = ({ cfg, lvForFilter }: DiamondSuitInfo, suits: DiamondSuitInfo | readonly DiamondSuitInfo[]) =>
  new DiamondSuitTab(cfg.name ?? '', lvForFilter, suits, cfg.color, cfg.grade, cfg.color1 ?? 0);

/** Part of the initial data: 1 for suits, 2 for jewellery. Each part arrives in its own call. */
type Load = 1 | 2;

/** Stores all diamond suits, recipes and jewellery slots. */
export class DiamondSysInfo {
  /**
   * Field initialisers run before the constructor body, so the suits do not exist yet when this
   * object receives `this`. Its constructor must not read them.
   */
  readonly lvInfo = new DiamondResolveLevelInfo(this);
  readonly suitInfoArr: readonly DiamondSuitTab[];
  /** Recipes by diamond colour: as a map, and as a list in ascending order. */
  readonly cpsInfo: {
    readonly qualityMap: ReadonlyMap<number, DiamondComposeQuality>;
    readonly qualityArr: readonly DiamondComposeQuality[];
  };
  /** Suits with a red jewellery slot. */
  readonly slotInfoArr_1: readonly DiamondSuitInfo[];
  /** Suits with a colour jewellery slot. */
  readonly slotInfoArr_2: readonly DiamondSuitInfo[];
  /** ID of the jewellery slot for which the player is selecting an item. */
  jewelleryTargetId = 0;
  nextSuitInfo: DiamondSuitInfo | undefined;
  canActiveSuitInfo: DiamondSuitInfo | undefined;

  /** Suits by ID, in ascending order. */
  private readonly _suitInfoMap: ReadonlyMap<number, DiamondSuitInfo>;
  /** Suits by the IDs of their jewellery slots. */
  private readonly _slotInfoMap = new Map<number, DiamondSuitInfo>();
  /**
   * A set and not a counter, so that a repeated report of the same part does not count twice.
   */
  readonly #loaded = new Set<Load>();
  /**
   * `undefined` means that the list must be merged again. An empty array is a valid result and
   * stays cached.
   */
  #curSuitAtts: Prop[] | undefined;
  #curSlotAtts: Prop[] | undefined;

  constructor() {
    // Keeps the table order, which `tabsOf` needs to choose the suit that describes a red group.
    // The map below is sorted by ID instead. The suits receive `this` half built, which works
    // because their constructor only stores it.
    const inOrder = Data.getData('DiamondEquipOutfit').map(row => new DiamondSuitInfo(this, row));
    this._suitInfoMap = new Map(inOrder.toSorted((a, b) => a.id - b.id).map(suit => [suit.id, suit]));
    for (const suit of this.#suits) {
      const { redSlotId, colorSlotId } = suit.cfg;
      // A missing or zero slot ID means that the suit has no such slot, so it gets no entry.
      for (const slotId of [redSlotId, colorSlotId]) if (slotId) this._slotInfoMap.set(slotId, suit);
    }
    this.suitInfoArr = tabsOf(inOrder);
    this.slotInfoArr_1 = this.#suits.filter(({ cfg }) => cfg.redSlotId);
    this.slotInfoArr_2 = this.#suits.filter(({ cfg }) => cfg.colorSlotId);
    // Must come after `suitInfoArr` is set, because `#recipes` looks up the tab names there.
    const qualityMap = this.#recipes();
    const qualityArr = [...qualityMap.values()].sort((a, b) => a.dQuality - b.dQuality);
    this.cpsInfo = { qualityMap, qualityArr };
  }

  get #suits(): readonly DiamondSuitInfo[] {
    return [...this._suitInfoMap.values()];
  }

  /**
   * Groups the recipes by diamond colour. Each group gets its name from the red suits that have the grade of
   * the recipes.
   */
  #recipes(): Map<number, DiamondComposeQuality> {
    const colors = new Map<number, DiamondComposeQuality>();
    for (const row of Data.getData('EquipSynthData')) {
      const tab = this.suitInfoArr.find(
        ({ quality, equipLv }) => quality === Quality.RED && equipLv === row.grade,
      );
      // The first row of a colour creates the group and decides its name; later rows join it.
      // Without a red tab of that grade, the name is empty and the filter level 0.
      const color =
        colors.get(row.color1) ??
        new DiamondComposeQuality(row.color1, tab?.tabName ?? '', tab?.lvForFilter ?? 0);
      colors.set(row.color1, color);
      color.add(row);
    }
    return colors;
  }

  getSuitInfoById(id: number): DiamondSuitInfo | undefined {
    return this._suitInfoMap.get(id);
  }
  getSuitInfoBySlotId(slotId: number): DiamondSuitInfo | undefined {
    return this._slotInfoMap.get(slotId);
  }
  /** Unused in this project, but kept for extensions. */
  getPartInfo(dQuality: number, dLevel: number, part: number): DiamondPartInfo | undefined {
    return this.cpsInfo.qualityMap.get(dQuality)?.levelMap.get(dLevel)?.partMap.get(part);
  }

  get_isInit(): boolean {
    return this.#loaded.size === 2;
  }
  set_isInit(load: Load, isLoaded: boolean): void {
    // Ignores repeated reports, so `diamondsKnown` is sent once when the second part arrives. It
    // is sent again only after a part was reset and loaded anew.
    if (isLoaded === this.#loaded.has(load)) return;
    if (!isLoaded) {
      this.#loaded.delete(load);
      return;
    }
    this.#loaded.add(load);
    if (this.get_isInit()) App.dispatch(Events.diamondsKnown);
  }

  /**
   * The order matters: the search for a ready suit compares the `haveNum` values that the loop has
   * just refreshed.
   */
  updateAllSuitHaveNum(): void {
    for (const suit of this.#suits) suit.updateIntfHaveNum();
    this.update_canActiveSuitInfo();
    use('DiamondCon')?.triggerRedTip_active();
  }

  /**
   * Sets `nextSuitInfo` to the last visible suit that has an active tier. If there is none, uses the first
   * suit.
   */
  update_nextSuitInfo(): void {
    const inView = visible(this.suitInfoArr).flatMap(({ suits }) => suits);
    // "Last" refers to the order of the tabs (quality, grade, then `num` within a red group), but
    // the fallback is the suit with the lowest ID.
    this.nextSuitInfo = inView.findLast(({ highest }) => highest) ?? this.#suits[0];
    App.dispatch(Events.nextSuitChanged);
  }
  update_canActiveSuitInfo(): void {
    // Active tiers must be excluded, because `updateIntfHaveNum` sets their `haveNum` to
    // `targetNum`, so they would pass the comparison. With 5 fitting slots, an inactive tier for 4
    // makes the suit ready, an inactive tier for 6 does not.
    this.canActiveSuitInfo = this.#suits.find(({ itemIntfArr }) =>
      itemIntfArr.some(({ isActive, haveNum, targetNum }) => !isActive && haveNum >= targetNum),
    );
    App.dispatch(Events.readySuitChanged);
  }

  get curSuitAtts(): Prop[] {
    this.#curSuitAtts ??= mergeAtts(...this.#suits.map(({ highest }) => highest?.atts ?? []));
    return this.#curSuitAtts;
  }
  get suitAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.curSuitAtts);
  }
  /**
   * Must be called after the `isActive` of a tier changes, otherwise `curSuitAtts` and
   * `suitAbility` keep the old values.
   */
  updateSuitAtts(): void {
    this.#curSuitAtts = undefined;
  }

  get curSlotAtts(): Prop[] {
    this.#curSlotAtts ??= mergeAtts(
      ...this.#suits.flatMap(({ slot_1, slot_2 }) =>
        [slot_1, slot_2].map(jewel => jewel?.getBaseAtts() ?? []),
      ),
    );
    return this.#curSlotAtts;
  }
  get slotAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.curSlotAtts);
  }
  /**
   * A suit calls this before it sends its jewel event, so listeners that read `curSlotAtts` get
   * the new jewel.
   */
  updateSlotAtts(): void {
    this.#curSlotAtts = undefined;
  }

  /**
   * An `itemId` of 0 empties the slot. With an unknown `slotId` there is no suit, and both
   * branches do nothing.
   */
  setSlot(slotId: number, itemId: number): void {
    const suit = this.getSuitInfoBySlotId(slotId);
    const jewel = itemId ? Item.getItemObject(0, itemId) : undefined;
    if (suit?.cfg.redSlotId === slotId) suit.set_slot_1(jewel);
    else suit?.set_slot_2(jewel);
  }
}

/**
 * Makes one tab per orange suit and one per grade of red suits; suits of other colours get no tab.
 * Red suits with the grades 10, 10 and 12 give two tabs.
 */
function tabsOf(suits: readonly DiamondSuitInfo[]): DiamondSuitTab[] {
  const alone = suits.filter(({ cfg }) => cfg.color === Quality.ORANGE).map(suit => tabOf(suit, suit));
  const red = suits.filter(({ cfg }) => cfg.color === Quality.RED);
  const together = Array.from(new Set(red.map(({ cfg }) => cfg.grade)), grade => {
    const group = red.filter(({ cfg }) => cfg.grade === grade);
    return tabOf(
      group[0],
      group.toSorted((a, b) => a.num - b.num),
    );
  });
  // The grade decides only between equal qualities, where the first difference is 0.
  return [...alone, ...together].sort((a, b) => a.quality - b.quality || a.equipLv - b.equipLv);
}
