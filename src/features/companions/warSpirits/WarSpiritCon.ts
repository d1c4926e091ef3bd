/*
 * Keeps the player's war spirits in step with the server and passes their attributes on to the
 * heroes. The `req...` methods check the conditions, settle the cost and send a request, but
 * change no state themselves. The matching `on...` methods apply the answer: they update the level
 * or exterior, then the attributes and red points, and dispatch an event last, so that listeners
 * read the new state. One level is shared by all war spirits, so changes to it go through
 * `#share`. The soul seals' suit decides which war spirits are usable and when one is marked as
 * ready to fight.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App, type AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { SEAL_SUIT, sealSuitLevel } from '../soulSeals/sealSuit';
import type { warSpiritCalls } from './calls';
import { MAIN, WarSpiritData } from './WarSpiritData';

/** Codes of red points. */
export const Red = {
  ACTIVATE: 120_100,
  RAISE: 120_101,
  READY: 120_102,
  LEFT: 120_103,
  RIGHT: 120_104,
  ACTIVATE_EXTERIOR: 120_201,
  RAISE_EXTERIOR: 120_202,
} as const;

/**
 * Both arrows use the same check and differ only in the IDs passed to it.
 */
const ARROW_REDS = [Red.LEFT, Red.RIGHT];

/** The player's war spirits. Only the first one has levels and exteriors of its own. Soul seals unlock the others. */
export class WarSpiritCon extends GrowthCom implements Handles<typeof warSpiritCalls> {
  protected override readonly funcId = Feature.WAR_SPIRITS;
  /**
   * The arrow functions look up the checks when called. This matters because `checkActiveWar` and
   * its neighbours are fields that are initialized after this one. They also leave out `showMsg`,
   * so that updating a red point shows no message.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.ACTIVATE, id => this.checkActiveWar(id)],
    [Red.RAISE, id => this.checkUpLevelWar(id)],
    [Red.ACTIVATE_EXTERIOR, (id, exteriorId) => this.checkActiveExterior(id, exteriorId)],
    [Red.RAISE_EXTERIOR, (id, exteriorId) => this.checkUpLevelExterior(id, exteriorId)],
    [Red.LEFT, ids => this.checkRightBtn(ids)],
    [Red.RIGHT, ids => this.checkRightBtn(ids)],
    [Red.READY, id => this.checkFight(id)],
  ];
  /**
   * The callers supply the leading parts of the key and GivenAtts fills in the last one. For the
   * first war spirit a key is `WarSpi_lv_id_1_0`, and for its exterior 7 it is
   * `WarSpi_1_exter_7_0`.
   */
  readonly #levels = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'WarSpi_lv_id_{0}_{1}' });
  readonly #exteriors = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'WarSpi_{0}_exter_{1}_{2}' });
  protected override readonly given = [this.#levels, this.#exteriors];

  readonly items = new Map<number, WarSpiritData>();
  ids: readonly number[] = [];
  /** ID of the war spirit whose level all others share. Only this war spirit gives attributes to the heroes. */
  readonly mainId = MAIN;
  /** IDs of the war spirits that have become ready to fight since the login. Sending one into battle removes its ID. */
  readonly #ready: Record<number, true> = {};

  /**
   * The war spirits are built before `refreshAllHero`, since the attribute methods read the main
   * one from `items`. Their level is 0 until `onWarSpiritData` brings the server's state.
   */
  override onCreate(): void {
    super.onCreate();
    const rows = Data.getData('WarSpirit');
    this.ids = rows.map(({ id }) => id);
    for (const row of rows) this.items.set(row.id, new WarSpiritData(row));
    this.refreshAllHero();
    App.addL(Events.suitRaised, this.onSuitChange, this);
  }

  override onDestroy(): void {
    // Must name the same event, method and `this` as the call in `onCreate`.
    App.removeL(Events.suitRaised, this.onSuitChange, this);
    this.items.clear();
    super.onDestroy();
  }

  get itemNum(): number {
    return this.ids.length;
  }
  getInfo(id = this.mainId): WarSpiritData | undefined {
    return this.items.get(id);
  }
  getMainInfo(): WarSpiritData | undefined {
    return this.getInfo();
  }

  /** Total power of all war spirits. The level that they share counts for each of them. */
  get ability(): number {
    // This total differs from what the heroes receive, which comes from the main war spirit only.
    // If the shared level is worth 100 power, three war spirits add up to 300, plus their
    // exteriors.
    return [...this.items.values()].reduce(
      (sum, { ability, exteriorAbility }) => sum + ability + exteriorAbility,
      0,
    );
  }

  /** Returns the next war spirit that a higher level of the soul seals' suit unlocks. */
  getNextSoulChangeCfg(): Loaded<'WarSpirit'> | undefined {
    // Takes the first match in table order, so the rows need a rising `needSuitLv`. With 0, 2 and
    // 4 and a suit at level 2, the result is the third row. At level 4 it is undefined.
    const level = sealSuitLevel();
    return Data.getData('WarSpirit').find(({ needSuitLv = 0 }) => needSuitLv > level);
  }

  /**
   * Returns the war spirits that all players can use in this season, followed by the player's other unlocked
   * war spirits.
   */
  gloryKingDatas(freeIds?: readonly number[] | null): WarSpiritData[] {
    const byId = (a: WarSpiritData, b: WarSpiritData) => a.id - b.id;
    // Unknown IDs drop out here. The free war spirits need neither a level nor the suit, while the
    // player's own need both. With free IDs [3, 1] and war spirit 2 unlocked, the result is 1, 3,
    // 2.
    const free = (freeIds ?? []).flatMap(id => this.getInfo(id) ?? []);
    const own = [...this.items.values()].filter(
      spirit => spirit.isActive && spirit.isSoulActive && !free.includes(spirit),
    );
    return [...free.sort(byId), ...own.sort(byId)];
  }

  // Red points

  checkActiveWar = (id: number, showMsg = false) => !!this.items.get(id)?.checkActiveWar(showMsg);
  checkUpLevelWar = (id: number, showMsg = false) => !!this.items.get(id)?.checkUpLevelWar(showMsg);
  checkActiveExterior = (id: number, exteriorId: number, showMsg = false) =>
    !!this.items.get(id)?.checkActiveExterior(exteriorId, showMsg);
  checkUpLevelExterior = (id: number, exteriorId: number, showMsg = false) =>
    !!this.items.get(id)?.checkUpLevelExterior(exteriorId, showMsg);

  /** Same as `#ready`. Unused in this project, but kept for extensions. */
  get redFight(): Readonly<Record<number, true>> {
    return this.#ready;
  }
  /** Tells whether the war spirit has a red point. Without an ID, tells whether any war spirit has one. */
  checkFight(id?: unknown): boolean {
    if (typeof id !== 'number') return this.ids.some(each => this.#ready[each]);
    // The mark in `#ready` isn't enough for a single war spirit: the shared level must be above 0
    // and the war spirit mustn't be in battle already. The call without an ID tests the marks
    // alone.
    return !!this.getMainInfo()?.isActive && !!this.#ready[id] && id !== this.owner.battleWarSpiritId;
  }
  /**
   * Tells whether the arrow beside the war spirits has a red point. `ids` are the war spirits in the direction of the
   * arrow.
   */
  checkRightBtn(ids?: unknown): boolean {
    // Anything but an array gives false. Unlike `checkFight`, this ignores the shared level and
    // the war spirit in battle, but asks for the suit level.
    return Array.isArray(ids) && ids.some(id => this.items.get(id)?.isSoulActive && this.#ready[id]);
  }
  onSuitChange({ type }: AppEvents[typeof Events.suitRaised]): void {
    if (type !== SEAL_SUIT || !this.itemNum) return;
    const level = sealSuitLevel();
    for (const [id, { needSuitLv }] of this.items) {
      // Compares for equality, not for a minimum. With needs of 0, 2 and 4, reaching level 2 marks
      // only the second war spirit, and the first isn't marked again after it was sent into
      // battle.
      if (needSuitLv !== level || this.#ready[id]) continue;
      this.#ready[id] = true;
      RedManager.addCheckType(Red.READY);
    }
    // The arrows are checked again even without a new mark, because `checkRightBtn` also depends
    // on the suit's level.
    for (const code of ARROW_REDS) RedManager.addCheckType(code);
  }

  // Requests to the server

  reqActiveWarSpirit(id: number): void {
    const spirit = this.isOpen() ? this.items.get(id) : undefined;
    if (!spirit || refuses([spirit.isActive, 'war_spirit_already_active'])) return;
    const { activeCostId: itemId, activeCostNum: num } = spirit;
    // The request is only sent from the callback given to `pay`. The level stays 0 until
    // `onActiveWarSpirit` receives the answer.
    this.pay({ itemId, num }, {}, () => this.owner.hall.reqActiveWarSpirit(id));
  }

  reqLvUpWarSpirit(id: number): void {
    const spirit = this.isOpen() ? this.items.get(id) : undefined;
    // Without a row for the current level there is no cost to pay, so the request ends silently.
    // This includes level 0 if the table starts at 1.
    if (!spirit?.curLevelData) return;
    const { isActive, isFull, levelCostId: itemId, levelCostNum: num } = spirit;
    if (refuses([!isActive, 'war_spirit_not_active'], [isFull, 'war_spirit_full_level'])) return;
    this.#payShort(itemId, num, 'reqLvUpWarSpirit', () => this.owner.hall.reqLvUpWarSpirit(id));
  }

  reqUpBattleWarSpirit(id: number): void {
    const { isTrans, battleWarSpiritId } = this.owner;
    // `isTrans` is tested first, so its message appears even when the feature is closed.
    if (refuses([isTrans, 'war_spirit_istran_cant_batlle']) || !this.isOpen()) return;
    if (refuses([id === battleWarSpiritId, 'war_spirit_already_battle'])) return;
    this.owner.hall.reqUpBattleWarSpirit(id);
  }

  reqActiveExterior(id: number, exteriorId: number): void {
    const exterior = this.isOpen() ? this.items.get(id)?.getExteriorInfo(exteriorId) : undefined;
    if (!exterior || refuses([exterior.isActive, 'war_spirit_exterior_already_active'])) return;
    const { activeCostId: itemId, activeCostNum: num } = exterior;
    this.pay({ itemId, num }, {}, () => this.owner.hall.reqActiveExterior(id, exteriorId));
  }

  reqLvUpExterior(id: number, exteriorId: number): void {
    const exterior = this.isOpen() ? this.items.get(id)?.getExteriorInfo(exteriorId) : undefined;
    if (!exterior?.curLevelInfo) return;
    const { isActive, isFull, levelCostId: itemId, levelCostNum: num } = exterior;
    if (refuses([!isActive, 'war_spirit_exterior_not_active'], [isFull, 'war_spirit_exterior_full_level'])) {
      return;
    }
    this.#payShort(itemId, num, 'reqLvUpExterior', () => this.owner.hall.reqLvUpExterior(id, exteriorId));
  }

  /** Puts an exterior on the war spirit. If `exteriorId` is 0, takes off the worn one. */
  reqUpBattleExterior(id: number, exteriorId: number): void {
    const { isTrans, battleWarSpiritId } = this.owner;
    // Only the war spirit in battle is locked while `isTrans` holds. With 1 in battle, the
    // exterior of 2 can still be changed.
    const isSeen = isTrans && id === battleWarSpiritId;
    if (refuses([isSeen, 'war_spirit_istran_cant_battle_exterior'])) return;
    const spirit = this.isOpen() ? this.items.get(id) : undefined;
    // Also refuses to take off an exterior when none is worn, because both IDs are 0 then.
    if (!spirit || refuses([spirit.selectExteId === exteriorId, 'war_spirit_exterior_already_battle']))
      return;
    this.owner.hall.reqUpBattleExterior(id, exteriorId);
  }

  /** Sends the request if the player has enough material. Otherwise asks first whether to buy it. */
  #payShort(itemId: number, num: number, key: string, send: () => void): void {
    // Enough material skips `pay` altogether. `key` names the kind of request and is handed on to
    // `pay`, so the two kinds of level-up stay apart.
    if (holds(itemId, num)) send();
    else this.pay({ itemId, num }, { key }, send);
  }

  // Answers of the server

  onWarSpiritData(states: readonly Struct<'WarSpiritState'>[]): void {
    for (const state of states) this.items.get(state.id)?.onWarSpiritData(state);
    // Must follow the loop, which gives the war spirits the levels from their own states. If the
    // first has 2 and the second 3, both end at 2. Without a main war spirit the level is 0.
    this.#share(this.getMainInfo()?.level ?? 0);
    // With nobody in battle, the main war spirit gets a mark too, as it needs no change of the
    // suit to become usable.
    if (this.getMainInfo()?.isActive && !this.owner.battleWarSpiritId) this.#ready[this.mainId] = true;
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onActiveWarSpirit(ret: number, warSpiritId: number): void {
    if (isRefused(ret) || !this.items.has(warSpiritId)) return;
    // The answer carries no level. Activation starts the shared level at 1, for whichever war
    // spirit it names.
    this.#share(1);
    this.updatelevelAtt();
    this.triggerRedTip();
    App.dispatch(Events.warSpiritWon, { warSpiritId });
  }

  onLvUpWarSpirit(ret: number, warSpiritId: number): void {
    const spirit = isRefused(ret) ? undefined : this.items.get(warSpiritId);
    if (!spirit) return;
    // The sum is worked out once, before `#share` writes any level, so going from 2 gives 3 for
    // all.
    this.#share(spirit.level + 1);
    this.updatelevelAtt();
    this.triggerRedTip();
    App.dispatch(Events.warSpiritRaised, { warSpiritId });
  }

  onUpBattleWarSpirit(ret: number, warSpiritId: number): void {
    if (isRefused(ret)) return;
    // Removes only the mark. `battleWarSpiritId` belongs to the owner and isn't written here.
    delete this.#ready[warSpiritId];
    this.triggerRedTip();
    App.dispatch(Events.warSpiritSent, { warSpiritId });
  }

  onActiveExterior(ret: number, warSpiritId: number, exteriorId: number): void {
    this.#onExterior(ret, warSpiritId, exteriorId, Events.warSpiritExteriorWon, () => 1);
  }
  onLvUpExterior(ret: number, warSpiritId: number, exteriorId: number): void {
    this.#onExterior(ret, warSpiritId, exteriorId, Events.warSpiritExteriorRaised, level => level + 1);
  }
  /**
   * Common path for both exterior answers. `rise` turns the old level into the new one: a won
   * exterior gets 1, a raised one goes from 1 to 2. A refusal or an unknown ID changes nothing and
   * dispatches no event.
   */
  #onExterior(
    ret: number,
    warSpiritId: number,
    exteriorId: number,
    code: typeof Events.warSpiritExteriorWon | typeof Events.warSpiritExteriorRaised,
    rise: (level: number) => number,
  ): void {
    const exterior = isRefused(ret) ? undefined : this.items.get(warSpiritId)?.getExteriorInfo(exteriorId);
    if (!exterior) return;
    exterior.level = rise(exterior.level);
    this.updateexteriorAtt(warSpiritId, exteriorId);
    this.triggerRedTip();
    App.dispatch(code, { warSpiritId, exteriorId });
  }

  onUpBattleExterior(ret: number, warSpiritId: number, exteriorId: number): void {
    const spirit = isRefused(ret) ? undefined : this.items.get(warSpiritId);
    if (!spirit) return;
    // Wearing an exterior changes no attributes, since the heroes get those of the main war
    // spirit's exteriors whether worn or not.
    spirit.selectExteId = exteriorId;
    App.dispatch(Events.warSpiritExteriorWorn, { warSpiritId, exteriorId });
  }

  #share(level: number): void {
    // Uses the setter, which also updates the skill and buff levels.
    for (const spirit of this.items.values()) spirit.level = level;
  }

  // Attributes of the heroes. Only the first war spirit gives any.

  override onPropsAdd(): void {
    const { mainId } = this;
    this.#levels.keep(this.#levelAtts(), mainId);
    for (const { id } of this.getMainInfo()?.exteriorLists ?? []) {
      this.#exteriors.keep(this.#exteriorAtts(id), mainId, id);
    }
  }
  updatelevelAtt(): void {
    this.#levels.replace(this.#levelAtts(), this.mainId);
  }
  updateexteriorAtt(id: number, exteriorId: number): void {
    if (id === this.mainId) this.#exteriors.replace(this.#exteriorAtts(exteriorId), id, exteriorId);
  }
  /**
   * Undefined means that the feature is closed and takes the attributes away, whereas an empty
   * list only means that there are none to give.
   */
  #levelAtts(): { atts: Prop[] } | undefined {
    return this.isOpen(false) ? { atts: this.getMainInfo()?.levelAtt ?? [] } : undefined;
  }
  #exteriorAtts(exteriorId: number): { atts: Prop[] } | undefined {
    const exterior = this.isOpen(false) ? this.getMainInfo()?.getExteriorInfo(exteriorId) : undefined;
    return exterior && { atts: exterior.levelAtt };
  }
}

classes.register('com.WarSpiritCon', WarSpiritCon);
/**
 * Merges the data types of these events into `AppEvents`, where handlers look them up by event
 * code, as `onSuitChange` does. A new event needs its entry here.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.warSpiritWon]: { warSpiritId: number };
    [Events.warSpiritRaised]: { warSpiritId: number };
    [Events.warSpiritSent]: { warSpiritId: number };
    [Events.warSpiritExteriorWon]: { warSpiritId: number; exteriorId: number };
    [Events.warSpiritExteriorRaised]: { warSpiritId: number; exteriorId: number };
    [Events.warSpiritExteriorWorn]: { warSpiritId: number; exteriorId: number };
  }
}
