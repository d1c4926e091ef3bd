import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { ownRid } from '#scene/ownRid';
import { getCostItem } from '#ui/common/costs';
import { formatCycleTimeStr } from '#ui/common/texts';
import type { ContendData } from './tables';

/** Player who holds a boss. `startTime` is in server seconds, `time` is the duration in seconds. */
export interface Holding {
  /** ID of the boss. Only sent in the list of all bosses. */
  readonly bossId?: number;
  readonly ownerRid: number;
  readonly ownerIcon: number;
  readonly ownerName: string;
  readonly startTime: number;
  readonly time: number;
  readonly ability: number;
}

/** Scramble boss, with the player who holds it. */
export class ScrambleBossInfo {
  serverData: Partial<Holding> = {};
  /**
   * True if the player has already paid for this boss. Further challenges are free until `clear` is called.
   */
  isCost = false;
  #paid: ContendData['cost'];
  #expiry = 0;

  constructor(
    readonly configData: ContendData,
    private readonly expired: (boss: ScrambleBossInfo) => void,
  ) {}

  get id(): number {
    return this.configData.id;
  }
  get isHeld(): boolean {
    return !!this.serverData.ownerRid;
  }
  get isOwn(): boolean {
    return this.isHeld && this.serverData.ownerRid === ownRid();
  }

  setServerData(holding: Holding): void {
    const {
      bossId = this.serverData.bossId,
      ownerRid,
      ownerIcon,
      ownerName,
      startTime,
      time,
      ability,
    } = holding;
    this.#forgetExpiry();
    this.serverData = { bossId, ownerRid, ownerIcon, ownerName, startTime, time, ability };
    if (!ownerRid) return;
    this.#expiry = 1000 * (startTime + time);
    CronTriggerUtils.registerTriggerAbsoluteTime(this.#expiry, this.#onExpiry, this);
  }

  /** Called when the holder of the boss has changed. */
  onBossIsScrambled(holding: Holding): void {
    this.setServerData(holding);
  }

  clear(): void {
    this.#forgetExpiry();
    this.serverData = {};
    this.isCost = false;
    this.#paid = undefined;
  }

  /** Holding times that the player can choose. After a payment, only the paid one is left. */
  get options(): NonNullable<ContendData['cost']> {
    return this.#paid ?? this.configData.cost ?? [];
  }
  /** Called when a challenge has begun. `option` is the number of the selected holding time, from 1. */
  notePayment(option: number): void {
    this.isCost = true;
    this.#paid ??= this.configData.cost?.slice(option - 1, option);
  }

  readonly #onExpiry = () => {
    this.clear();
    this.expired(this);
  };
  #forgetExpiry(): void {
    if (this.#expiry) CronTriggerUtils.removeTriggerAbsoluteTime(this.#expiry, this.#onExpiry, this);
    this.#expiry = 0;
  }

  // Values for the views

  get isInCycle(): boolean {
    return !!ActivityHallCon.in?.getInfo_FuncId(Feature.SCRAMBLE_BOSSES)?.isInCycle;
  }
  /** State of the flag in the window. 1: the activity is open, 3: the activity is closed. */
  get flag(): '1' | '3' {
    return this.isInCycle ? '1' : '3';
  }
  get name(): string {
    return this.isHeld ? playerText(this.serverData.ownerName) : this.configData.bossName;
  }
  get power(): number {
    return (this.isHeld ? this.serverData.ability : this.configData.nominatePower) ?? 0;
  }
  get powerText(): string {
    return Msg.getPHE('common_ability_desc', CurrencyConstD.formatMoney(this.power));
  }
  get rewards(): ItemLike[] {
    return DropGroupUtils.getShowItems(this.configData.showRewardItem);
  }

  costCount(option = 0): number {
    return this.configData.cost?.[option]?.num ?? 0;
  }
  get #held(): number {
    return BagItems.in?.getItemNumByItemId(this.configData.costItem ?? 0) ?? 0;
  }
  /**
   * Number of items that the player lacks for a challenge. 0 if the activity is closed or the player has
   * already paid.
   */
  get lack(): number {
    return this.isInCycle && !this.isCost ? Math.max(0, this.costCount() - this.#held) : 0;
  }
  get isSatisfied(): boolean {
    return this.isInCycle && !this.lack;
  }
  /**
   * Text that tells why the player can't challenge the boss. The text is empty if a challenge is possible.
   */
  get refusal(): string {
    if (!this.isInCycle) return Msg.getContent('scramble_boss_out_time');
    if (!this.lack) return '';
    const item = getCostItem(this.configData.costItem ?? 0);
    return item
      ? Msg.getPHE('common_item_un_enough', item.itemTipsColorName)
      : Msg.getContent('common_cost_no_item');
  }

  /**
   * Text with the remaining time for which the holder keeps the boss. The text is empty if nobody holds the
   * boss.
   */
  get remaining(): string {
    const { startTime = 0, time = 0 } = this.serverData;
    const left = this.isHeld ? startTime + time - DateUtils.serverNow / 1000 : 0;
    return left > 0 ? formatCycleTimeStr(left) : '';
  }

  get isWorthIt(): boolean {
    return this.isSatisfied && (Player.in?.ability ?? 0) >= (this.configData.nominatePower ?? 0);
  }
}

classes.register('com.ScrambleBossInfo', ScrambleBossInfo);
