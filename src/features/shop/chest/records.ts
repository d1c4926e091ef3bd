import { Claim, inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';

/** Maximum number of boxes per day. */
export const MAX_BOXES = 15;
/** Type of the money that the rewards for friends give. */
const CURRENCY = 4;

/** IDs of the pages. `FRIENDS`, `UPGRADES` and `INVITES` are also IDs of rows in `ShareData`. */
export const ChestId = { BOXES: 10, FRIENDS: 1, UPGRADES: 3, INVITES: 2, REBATES: 20 } as const;

type Friend = Partial<Struct<'SharePlayerStruct'>>;

const isOpen = () => NewFunction.isOpen(Feature.TREASURE_CHEST);

const progressOf = (current: number, wanted: number): string =>
  Msg.getPHE(current < wanted ? 'share_progress_red' : 'share_progress_green', current, wanted);

/** Base class of rewards. A reward can still be claimed if its condition was met earlier, but isn't met now. */
abstract class Award {
  #state: number = Claim.OPEN;
  #items: ItemLike[] | undefined;

  constructor(private readonly dropId: number | undefined) {}

  protected abstract get isReached(): boolean;

  get status(): number {
    this.keepReached();
    return this.#state;
  }
  set status(value: number) {
    this.#state = value;
  }
  /** Stores that the condition was met, because it may not be met later. */
  protected keepReached(): void {
    if (this.#state === Claim.OPEN && this.isReached) this.#state = Claim.READY;
  }
  get isClaim(): boolean {
    return this.status === Claim.TAKEN;
  }
  get dropItems(): ItemLike[] {
    return (this.#items ??= DropGroupUtils.getAllDropItems(this.dropId ?? 0));
  }

  checkRedTip(): boolean {
    return isOpen() && this.status === Claim.READY;
  }
}

/** Reward for opening a number of boxes. */
export class TreasureChestListItemInfo extends Award {
  constructor(
    readonly num: number,
    dropId: number,
  ) {
    super(dropId);
  }

  get current(): number {
    return Player.in?.sopenAddBox ?? 0;
  }
  protected get isReached(): boolean {
    return this.current >= this.num;
  }
  get title(): string {
    return Msg.getPHE('share_cumulative_total', this.num);
  }
  get progress(): string {
    return progressOf(Math.min(this.current, this.num), this.num);
  }
}

/** Reward for a friend who has reached a certain level. */
export class TreasureChestFriendListItemInfo extends Award {
  readonly slotId: number;
  #friend: Friend = {};

  constructor(
    private readonly slot: NonNullable<Loaded<'ShareData'>['data']>[number],
    readonly shareId: number,
    readonly level: number,
  ) {
    super(slot.dropId);
    this.slotId = slot.num ?? 0;
  }

  get friend(): Friend {
    return this.#friend;
  }
  set friend(value: Friend) {
    this.#friend = value;
    // The reward can still be claimed after another friend has taken this place.
    this.keepReached();
  }
  protected get isReached(): boolean {
    return !this.isNull && (this.#friend.level ?? 0) >= this.level;
  }

  get isNull(): boolean {
    return !this.#friend.rid;
  }
  get rid(): number {
    return this.#friend.rid ?? 0;
  }
  get postrid(): number {
    return this.rid;
  }
  get name(): string {
    return this.#friend.name ?? '';
  }
  /** Unused in this project, but kept for extensions. */
  get vipLevel(): number {
    return this.#friend.vipLevel ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get ability(): number {
    return this.#friend.ability ?? 0;
  }
  get iconUrl(): string {
    return String(this.#friend.icon ?? '');
  }
  get levelText(): string {
    return progressOf(this.#friend.level ?? 0, this.level);
  }
  get rewardNumber(): number {
    return this.slot.money?.num ?? 0;
  }
  get rewardType(): string | undefined {
    return ConstD.getCurrencyIconByType(this.slot.money?.type ?? 0);
  }
  get title(): string {
    return Msg.getPHE('share_help_title', this.slotId);
  }
}

/** Reward for inviting a number of players. */
export class TreasureChestInviteItemInfo extends Award {
  readonly shareId = ChestId.INVITES;
  current = 0;

  constructor(
    /** Number of players that must be invited. */
    readonly index: number,
    dropId: number | undefined,
  ) {
    super(dropId);
  }

  protected get isReached(): boolean {
    return this.current >= this.index;
  }
  /** Unused in this project, but kept for extensions. */
  get slotId(): number {
    return this.index;
  }
  get title(): string {
    return Msg.getPHE('share_invite_title', this.index);
  }
  get progress(): string {
    return progressOf(Math.min(this.current, this.index), this.index);
  }
}

/** Rebate for the ingots that an invited player has bought. */
export class TreasureChestRewardItemInfo {
  readonly rid: number;
  readonly name: string;
  readonly reward: number;

  constructor({ rid = 0, name = '', ingot = 0 }: Friend, inviteTotal: number) {
    this.rid = rid;
    this.name = name;
    const rebate = ingot * (Data.getSystemParam('SHARE_RECHARGE_AWARD_RATE') ?? 0) || 0;
    this.reward = Math.min(rebate, (Data.getSystemParam('SHARE_IVITE_MAX_LIMIT') ?? 0) - inviteTotal);
  }

  get rewardText(): string {
    return String(this.reward);
  }
  checkRedTip(): boolean {
    return isOpen() && this.reward > 0;
  }
}

type ChestRow =
  | TreasureChestListItemInfo
  | TreasureChestFriendListItemInfo
  | TreasureChestInviteItemInfo
  | TreasureChestRewardItemInfo;

/** Base class for the data of a page in `TreasureChestView`. */
export abstract class TreasureChestInfo<R extends ChestRow = ChestRow> {
  abstract get list(): R[];
  get cumulativeCurrent(): number {
    return 0;
  }
  get cumulativeTotal(): number {
    return 0;
  }
  /** Formatted amount of money that the player has. Empty on pages that don't show it. */
  get currency(): string {
    return '';
  }

  /** Text with the time until the player can share the game again. Empty if this is possible now. */
  get remainingTime(): string {
    const seconds = (Player.in?.scdOverTime ?? 0) - DateUtils.serverNow / 1000;
    return seconds > 0 ? Msg.getPHE('share_remaining_time', formatCycleTimeStr(seconds)) : '';
  }

  checkTreasureChestInfoRedTip(): boolean {
    return this.list.some(row => row.checkRedTip());
  }
}

const owned = () => CurrencyConstD.formatMoney(Player.in?.ownCurrencyNum(CURRENCY) ?? 0);
/** Returns a sort function that puts claimed rewards last. */
const inList = <A extends Award>(place: (award: A) => number) =>
  inOrder<A>(({ isClaim }) => (isClaim ? 1 : 0), place);

/** Data of the page with the rewards for the number of opened boxes. */
export class TreasureChestSeekHelpInfo extends TreasureChestInfo<TreasureChestListItemInfo> {
  readonly #awards = Object.entries(Data.getSystemParam('SHARE_OPEN_AWARD') ?? {})
    .flatMap(([num, dropId]) => (dropId ? new TreasureChestListItemInfo(Number(num), dropId) : []))
    .sort(inOrder(({ num }) => num));

  get list(): TreasureChestListItemInfo[] {
    return this.#awards.toSorted(inList(({ num }) => num));
  }
  override get cumulativeCurrent(): number {
    return Player.in?.sopenAddBox ?? 0;
  }
  override get cumulativeTotal(): number {
    const next = this.#awards.find(({ num }) => num > this.cumulativeCurrent);
    return (next ?? this.#awards.at(-1))?.num ?? 0;
  }

  setClaimed(nums: readonly number[]): void {
    for (const award of this.#awards) if (nums.includes(award.num)) award.status = Claim.TAKEN;
  }
}

const rowOf = (id: number) => Data.getItem('ShareData', id);

/** Data of a page with rewards for the levels of friends, and for the number of friends. */
export class TreasureChestHelpInfo extends TreasureChestInfo<TreasureChestFriendListItemInfo> {
  readonly #slots: readonly TreasureChestFriendListItemInfo[];
  /** Each number of friends that gives a reward, in ascending order. */
  readonly #steps: readonly number[];
  readonly #claimed = new Set<number>();
  #current = 0;

  constructor(readonly shareId: number) {
    super();
    const { data = [], lv = 0, num = [] } = rowOf(shareId) ?? {};
    this.#slots = data
      .map(slot => new TreasureChestFriendListItemInfo(slot, shareId, lv))
      .sort(inOrder(({ slotId }) => slotId));
    this.#steps = num.flatMap((step, place) => (step?.dropId ? place + 1 : []));
  }

  get list(): TreasureChestFriendListItemInfo[] {
    return this.#slots.toSorted(inList(({ slotId }) => slotId));
  }
  override get cumulativeCurrent(): number {
    return this.#current;
  }
  override get cumulativeTotal(): number {
    return this.index;
  }
  override get currency(): string {
    return owned();
  }
  /** Number of friends that the next unclaimed reward requires. 0 if all rewards were claimed. */
  get index(): number {
    return this.#steps.find(step => !this.#claimed.has(step)) ?? 0;
  }

  /**
   * Assigns friends to the places in the list. The server determines some places. The other friends fill the free
   * places.
   */
  setSlots(slots: readonly Struct<'ShareSlotStruct'>[], friends: readonly Friend[]): void {
    for (const { slotId, shareInfo, isRec } of slots) {
      const slot = this.#slots.find(each => each.slotId === slotId);
      if (!slot) continue;
      slot.status = isRec ? Claim.TAKEN : Claim.OPEN;
      slot.friend = shareInfo ?? {};
    }
    const placed = new Set(this.#slots.map(({ rid }) => rid));
    const waiting = friends.filter(({ rid }) => {
      const isNew = !!rid && !placed.has(rid);
      if (isNew) placed.add(rid);
      return isNew;
    });
    for (const slot of this.#slots) {
      if (!slot.isNull) continue;
      const next = waiting.shift();
      if (!next) return;
      slot.friend = next;
    }
  }
  setSlotClaimed(slotId: number): void {
    const slot = this.#slots.find(each => each.slotId === slotId);
    if (slot) slot.status = Claim.TAKEN;
  }

  setPost(count: number): void {
    this.#current = count;
  }
  setClaimed(steps: readonly number[]): void {
    for (const step of steps) this.#claimed.add(step);
  }

  checkTreasureChestPostRedTip(): boolean {
    return isOpen() && !!this.index && this.#current >= this.index;
  }
  override checkTreasureChestInfoRedTip(): boolean {
    return super.checkTreasureChestInfoRedTip() || this.checkTreasureChestPostRedTip();
  }
}

/** Data of the page with the rewards for the number of invited players. */
export class TreasureChestInviteInfo extends TreasureChestInfo<TreasureChestInviteItemInfo> {
  readonly #awards = (rowOf(ChestId.INVITES)?.num ?? []).flatMap((step, place) =>
    step ? new TreasureChestInviteItemInfo(place + 1, step.dropId) : [],
  );

  get list(): TreasureChestInviteItemInfo[] {
    return this.#awards.toSorted(inList(({ index }) => index));
  }

  setSlots(slots: readonly Struct<'ShareSlotStruct'>[]): void {
    this.setClaimed(slots.filter(({ isRec }) => isRec).map(({ slotId }) => slotId));
  }
  setPost(count: number): void {
    for (const award of this.#awards) award.current = count;
  }
  setClaimed(steps: readonly number[]): void {
    for (const award of this.#awards) if (steps.includes(award.index)) award.status = Claim.TAKEN;
  }
}

/** Data of the page with the rebates for ingots that invited players have bought. */
export class TreasureChestRewardInfo extends TreasureChestInfo<TreasureChestRewardItemInfo> {
  list: TreasureChestRewardItemInfo[] = [];

  override get currency(): string {
    return owned();
  }

  setInvites(invites: readonly Struct<'ShareInviteStruct'>[]): void {
    this.list = invites.flatMap(({ shareInfo, inviteTotal }) =>
      shareInfo?.rid ? new TreasureChestRewardItemInfo(shareInfo, inviteTotal) : [],
    );
  }
  remove(rid: number): void {
    this.list = this.list.filter(row => row.rid !== rid);
  }
}
