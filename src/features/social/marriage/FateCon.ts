/*
 * Joins marriage, the house, mentorship and the dungeon teams into one object that the server
 * calls and the windows use. Requests go out through `owner.hall`, and the server's replies arrive
 * later in `on...` methods, which open windows or report a refusal. The house, mentors and teams
 * are separate objects whose members are exposed here, so callers don't need to know which part
 * does the work. The tables are loaded in `onCreate`, before prices, gifts or house grades can be
 * looked up. Weddings of other players wait in a map and are shown one at a time.
 */
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import { exposePart, exposeState } from '#player/fields';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import { startingLater, type TeamSwitch } from '#player/teams/TeamStarts';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import { inTurn } from '#ui/inTurn';
import { UI } from '#ui/UI';
import { FriendCon } from '../friends/FriendCon';
import type { marryDungeonCalls } from '../marryDungeon/calls';
import { FateTeams } from '../marryDungeon/FateTeams';
import type { mentorCalls } from '../mentor/calls';
import { FateMentors } from '../mentor/FateMentors';
import type { marriageCalls } from './calls';
import { FateHouse } from './FateHouse';
import type { FatePart } from './FatePart';
import { MarryGiftData, MarryPriceData } from './records';

/** Codes of red points. */
export const Red = {
  HOUSE: 12_301,
  HOUSE_EXP: 12_303,
  DUNGEON: 12_311,
  INVITATION: 12_321,
  MASTER_EXP: 12_323,
  LEAVE_MASTER: 12_324,
  SEND_EXP: 12_327,
} as const;

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * `undefined` means that the event carries no data, so listeners read the new value from the
     * player.
     */
    [Events.mateRidChanged]: undefined;
    [Events.mateNameChanged]: undefined;
  }
}

/** A price in one type of money. */
export interface Money {
  /**
   * A missing field counts as 0 in `payMoney` and `wishMarry`.
   */
  readonly moneyType?: number;
  readonly num?: number;
}

/**
 * Has the same fields as the parameter that `onBeProposeMarry` gives to its window.
 */
export interface Proposal {
  readonly rid: number;
  readonly name: string;
  /** ID of the kind of wedding. */
  readonly type: number;
}

/** A wedding of two other players. The player can send them a gift. */
export interface MarryNotice {
  /**
   * Key in `marryNoticeMap`. The notice with the smallest number is shown first.
   */
  readonly sn: number;
  readonly proposerRid: number;
  readonly proposerName: string;
  readonly mateRid: number;
  readonly mateName: string;
}

/**
 * If two records share an ID, the later one wins. The map holds the same objects as the list, not
 * copies.
 */
const byId = <T extends { readonly id: number }>(records: readonly T[]): ReadonlyMap<number, T> =>
  new Map(records.map(record => [record.id, record]));

/**
 * A mapped type contains public members only, so protected ones such as `owner` don't reach
 * `FateCon` this way.
 */
type Offers<P extends FatePart> = Omit<P, keyof FatePart>;
/**
 * Merges with the class below and creates nothing at run time. The compiler doesn't check that the
 * members exist; `exposePart` and `exposeState` must provide them. A new part therefore has to be
 * added here, in the static block and in the constructor.
 */
export interface FateCon extends Offers<FateHouse>, Offers<FateMentors>, Offers<FateTeams> {}

/** Marriage, the couple's house, the marriage dungeon, and mentorship. */
export class FateCon
  extends startingLater(GrowthCom)
  implements Handles<typeof marriageCalls>, Handles<typeof mentorCalls>, Handles<typeof marryDungeonCalls>
{
  static in: FateCon | undefined;

  /**
   * Must stay above `given`, because fields are initialised in order and `given` reads
   * `#house.atts`. The parts receive a `FateCon` that is still being built, so their constructors
   * can't rely on its other fields.
   */
  readonly #house = new FateHouse(this);
  readonly #mentors = new FateMentors(this);
  readonly #teams = new FateTeams(this);
  /**
   * A static block may read private fields, so the parts can stay private and still be exposed.
   */
  static {
    exposePart(FateCon, fate => fate.#house, FateHouse);
    exposePart(FateCon, fate => fate.#mentors, FateMentors);
    exposePart(FateCon, fate => fate.#teams, FateTeams);
  }

  protected override readonly funcId = Feature.FATE;
  /**
   * The same object that `keepAtts` of the house fills later, under the keys `exp` and `grade`.
   */
  protected override readonly given = [this.#house.atts];

  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.HOUSE, () => this.canUpGrade()],
    [Red.HOUSE_EXP, () => this.canReceiveMateExp()],
    [Red.DUNGEON, () => this.canGainInDungeon()],
    [Red.INVITATION, () => this.checkHasInvite()],
    [Red.MASTER_EXP, () => this.checkHasMasterExp()],
    [Red.LEAVE_MASTER, () => this.canLeaveMaster()],
    [Red.SEND_EXP, (index?: number) => this.checkSendExp(index)],
  ];

  /**
   * Sorted by ID. `getMaxPriceData` takes the last record, so the best wedding needs the highest
   * ID.
   */
  marryPriceDatas: readonly MarryPriceData[] = [];
  marryPriceMap: ReadonlyMap<number, MarryPriceData> = new Map();
  marryGiftDatas: readonly MarryGiftData[] = [];
  marryGiftMap: ReadonlyMap<number, MarryGiftData> = new Map();
  /** Weddings of other players, by serial number. A wedding is removed when the player closes the window about it. */
  readonly marryNoticeMap = new Map<number, MarryNotice>();
  /**
   * True from the moment a notice is scheduled until `removeMarryNotice`.
   */
  marryNoticeIsRunning = false;
  /** Unused in this project, but kept for extensions. */
  isInitFinished = false;

  constructor() {
    super();
    // Pages write state such as `isCoin` on `FateCon`, and the house reads it from itself, so both
    // must see the same value.
    for (const part of [this.#house, this.#mentors, this.#teams]) exposeState(this, part);
  }

  override onCreate(): void {
    // Comes first, because the house's attributes are looked up in the tables that this loads.
    this.initCfg();
    // A divorced player keeps the house, so `buildLevel` alone is reason enough to refresh the
    // heroes.
    if (this.isMarried || this.owner.buildLevel > 0) this.refreshAllHero();
    super.onCreate();
  }

  private initCfg(): void {
    this.initMentors();
    this.initTeams();
    this.marryPriceDatas = Data.getData('MarryPriceData')
      .map(row => new MarryPriceData(row))
      .sort((a, b) => a.id - b.id);
    this.marryPriceMap = byId(this.marryPriceDatas);
    this.marryGiftDatas = Data.getData('MarryGiftData')
      .map(row => new MarryGiftData(row))
      .sort((a, b) => a.id - b.id);
    this.marryGiftMap = byId(this.marryGiftDatas);
    this.initHouse();
    // Set before the event, so that listeners of `fateKnown` find the tables filled.
    this.isInitFinished = true;
    App.dispatch(Events.fateKnown);
  }

  override onDestroy(): void {
    this.closeDialog();
    super.onDestroy();
  }

  get isMarried(): boolean {
    return this.owner.mateRid > 0;
  }

  // Used by the `FatePart` classes. The first three methods are protected in the base class.

  override isOpen(prompt = true): boolean {
    return super.isOpen(prompt);
  }
  override pay(...args: Parameters<GrowthCom['pay']>): void {
    super.pay(...args);
  }
  override restartLater(): void {
    super.restartLater();
  }
  /** Calls `send` after the player has agreed to pay, if the player has enough money. */
  payMoney({ moneyType = 0, num = 0 }: Money, action: string, send: () => void) {
    return pay(this, { currencyArr: { moneyType, num } }, { action }, send);
  }

  // Attributes of the house

  override onPropsAdd(): void {
    // Builds the lists anew from the owner's level, grade and experience. If the feature is
    // closed, the lists are empty.
    this.#house.keepAtts();
  }
  override onPropsDel(): void {
    super.onPropsDel();
    this.#house.clearAtts();
  }

  // Joining a team and starting the dungeon automatically

  /** Shows the reason for a refusal, also when `isAutoJoin` is read. */
  override mayEnter(showsMessage = true): boolean {
    return SceneManager.in.checkCanEnterScene(SceneType.MARRIAGE_DUNGEON, showsMessage);
  }
  protected override startByItself(): void {
    this.reqMarryDungeonStartDungeon();
  }
  protected override tellSwitch(which: TeamSwitch): void {
    // Whatever isn't `join` counts as the other switch, so a third kind would need its own case
    // here.
    App.dispatch(which === 'join' ? Events.coupleJoinChanged : Events.coupleLaterChanged);
  }

  // Kinds of weddings, and gifts for couples

  getMarryPriceData(id: number): MarryPriceData | undefined {
    return this.marryPriceMap.get(id);
  }
  /**
   * Needs an exact match and returns null otherwise. If the table ends at level 3, asking for 4
   * gives null, and the house window then falls back on `getMaxPriceData`.
   */
  getMarryPriceDataByLevel(level: number): MarryPriceData | null {
    return this.marryPriceDatas.find(({ buildLevel }) => buildLevel === level) ?? null;
  }
  getMaxPriceData(): MarryPriceData | undefined {
    return this.marryPriceDatas.at(-1);
  }
  getMarryGiftData(id: number): MarryGiftData | undefined {
    return this.marryGiftMap.get(id);
  }

  // The player's wedding

  proposeMarry(rid: number, kindId: number): void {
    const kind = this.getMarryPriceData(kindId);
    if (!kind) return;
    // The window closes as soon as the request is sent. A refusal by the server arrives later in
    // `onProposeMarry`.
    this.payMoney(kind, 'fate_marry_cost_no_enough', () => {
      this.owner.hall.proposeMarry(rid, kindId);
      UI.in.closeUI('FateWeddingWindowView');
    });
  }

  agreeMarry(rid: number): void {
    this.owner.hall.agreeMarry(rid);
  }

  rejectMarry(rid: number): void {
    this.owner.hall.rejectMarry(rid);
  }

  divorce(): void {
    const mate = FriendCon.in?.getFollowInfo(this.owner.mateRid);
    if (!mate) return;
    const question = Msg.getPHE('fate_divorce_msg', playerText(mate.name));
    Prompt.confirm(question, null, null, () => this.owner.hall.divorce());
  }

  onProposeMarry(ret: number): void {
    tellRefusal(ret);
  }

  onBeProposeMarry(rid: number, name: string, type: number): void {
    inTurn(() => UI.in.openUI('FateWeddingProposeWindowView', { rid, name, type }));
  }

  onBeRejectMarry(): void {
    Prompt.msgId('marry_decline_msg');
  }

  onAgreeMarry(ret: number): void {
    tellRefusal(ret);
  }

  onMarried(mateRid: number, meIsProposer: boolean): void {
    UI.in.openUI('FateWeddingResultWindowView', { mateRid, meIsProposer });
  }

  // Weddings of other players

  onMarryNotice(
    sn: number,
    proposerRid: number,
    proposerName: string,
    mateRid: number,
    mateName: string,
  ): void {
    const { rid } = this.owner;
    // The announcement goes to all players. The couple is left out here, because both get
    // `onMarried` instead.
    if (proposerRid === rid || mateRid === rid) return;
    // A repeated notice replaces the waiting one with the same number, so it isn't queued twice.
    this.marryNoticeMap.set(sn, { sn, proposerRid, proposerName, mateRid, mateName });
    this.checkNextMarryNotice();
  }

  /** Opens the window about the oldest wedding in `marryNoticeMap`, unless the window already shows a wedding. */
  checkNextMarryNotice(): void {
    if (this.marryNoticeIsRunning || !this.marryNoticeMap.size) return;
    // Set before the window opens, so that a notice arriving in the meantime doesn't schedule a
    // second window.
    this.marryNoticeIsRunning = true;
    // The notice is picked when the callback runs. With 7 and 9 in the map, 7 is shown; if 5
    // arrives before the callback runs, 5 is shown.
    inTurn(() =>
      UI.in.openUI(
        'FateWeddingBlessingWindowView',
        this.marryNoticeMap.get(Math.min(...this.marryNoticeMap.keys())),
      ),
    );
  }

  /**
   * Doesn't open the next notice itself. That takes a call of `checkNextMarryNotice`, which
   * `onMarryNotice` also makes.
   */
  removeMarryNotice(sn: number): void {
    this.marryNoticeIsRunning = false;
    this.marryNoticeMap.delete(sn);
  }

  /** Sends a gift to a couple. Returns whether the window with their wedding can close. */
  wishMarry(sn: number, giftId: number): boolean {
    const { moneyType = 0, num = 0 } = this.getMarryGiftData(giftId) ?? {};
    const send = () => this.owner.hall.wishMarry(sn, giftId);
    // Checks money other than `INGOT` here, so that the window stays open: with 300 of a needed
    // 500, the player sees a message and the result is false. For `INGOT`, `payMoney` deals with a
    // shortage.
    if (moneyType !== INGOT && num && !this.owner.checkCurrencyEnough(moneyType, num)) {
      Prompt.msgId('fate_cash_no_enough');
      return false;
    }
    if (num) this.payMoney({ moneyType, num }, 'fate_wish_msg', send);
    else send();
    // True doesn't mean that the gift was sent, because the player may still decline to pay.
    return true;
  }
}

classes.register('com.FateCon', FateCon);
