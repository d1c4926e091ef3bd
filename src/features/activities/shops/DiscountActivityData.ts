import { inOrder } from '#data/Claims';
import { enoughColor } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes, use } from '#platform/core/classes';
import type { TextRun } from '#platform/core/richText';
import { StringUtils } from '#platform/core/StringUtils';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';
import { LinkUtils } from '#ui/links/LinkUtils';
import { Activity, activityType, type Config, numbersIn } from '../activityTypes';
import { ShopGoods, ShopRecord } from './ShopGoods';

/** Type of the condition that a system of `PromoteCon` must have a certain level. */
const PROMOTION = 1;
/** Type of the condition that the player must have a certain VIP level. */
const VIP = 2;

interface Condition {
  readonly type: number;
  /** Lowest and highest level. For `PROMOTION`, the ID of the system comes first. */
  readonly values: readonly number[];
}

const within = (value: number, [low, high]: readonly number[]): boolean => value >= low && value <= high;

export class DiscountActivitySubData extends ShopGoods {
  readonly number: number;
  readonly rebate: number;
  readonly moneyType: number;
  readonly #buying: Condition;
  readonly #showing: Condition;

  constructor(config: Config, index: number) {
    super(config, index, Number(config.buyMax) || 0);
    this.number = Number(config.number) || 0;
    this.rebate = Number(config.rebate ?? 1);
    this.moneyType = Number(config.moneyType) || 0;
    this.#buying = { type: Number(config.buyConditionType) || 0, values: numbersIn(config.buyParam) };
    this.#showing = { type: Number(config.showConditionType) || 0, values: numbersIn(config.showParam) };
  }

  get #listPrice(): number {
    return this.number * this.itemNum;
  }
  get originalPrice(): string {
    return Msg.getPHE('time_limit_discount_original_price', this.#listPrice);
  }

  get moneyNum(): number {
    return Math.ceil(this.#listPrice * this.rebate) || 0;
  }
  get currentPrice(): string {
    return Msg.getPHE('time_limit_discount_current_price', this.moneyNum);
  }

  /** Tells whether the player has enough money. Ingots don't count as bound ingots here. */
  get checkCurrencyEnough(): boolean {
    return !!Player.in?.checkCurrencyEnough(this.moneyType, this.moneyNum, false);
  }

  /** Returns the discount, such as "8.5折", or an empty text if there is none. */
  get rebateNum(): string {
    return this.rebate === 1 ? '' : PHE.format('{$0}折', [Number((10 * this.rebate).toFixed(1))]);
  }

  get currencyIcon(): string {
    return ConstD.getCurrencyIconByType(this.moneyType) ?? '';
  }

  get nameText(): TextRun[] {
    return StringUtils.textToRichText(this.item?.itemColorName ?? '');
  }

  /** Tells whether the player meets the condition for buying. A locked system of `PromoteCon` counts as level 0. */
  get checkBuyCondition(): boolean {
    const { type, values } = this.#buying;
    if (type !== PROMOTION) return hasVipLevel(this.#buying);
    const system = promotion(values[0]);
    const isOpen = !!system && NewFunction.isOpen(system.funcId);
    return !!system && within(isOpen ? system.levelModuleInfo.level : 0, values.slice(1));
  }

  canBuy(): boolean {
    return this.checkNumEnough && this.checkBuyCondition;
  }

  checkShowCondition(): boolean {
    const { type, values } = this.#showing;
    if (type !== PROMOTION) return hasVipLevel(this.#showing);
    const system = promotion(values[0]);
    return !!system && within(system.levelModuleInfo.level, values.slice(1));
  }

  get #conditionText(): string {
    const { type, values } = this.#buying;
    const [first, level] = values;
    if (type === VIP) return Msg.getPHE('opengift_buy_vip_limit', first);
    const name = promotion(first)?.name;
    return name ? Msg.getPHE('time_limit_discount_promote_condition', name, level) : '';
  }

  /**
   * Returns how many purchases are left. If the player doesn't meet the condition for buying, returns the condition.
   */
  get currentNum(): string {
    const { remaining, buyMax } = this;
    const limit = (msgId: string, color: string) => colored(color, Msg.getPHE(msgId, remaining, buyMax));
    if (this.canBuy())
      return limit(this.isNoLimit ? 'shop_no_limit' : 'time_limit_discount_buy_limit', enoughColor(true));
    if (this.checkBuyCondition) return limit('time_limit_discount_buy_limit', enoughColor(false));
    const condition = this.#conditionText;
    return condition && colored(enoughColor(false), condition);
  }
}

const promotion = (id: number) => use('PromoteCon')?.getSysInfoById(id);

/** Tells whether the player has the VIP level that a condition requires. Also returns true for other conditions. */
const hasVipLevel = ({ type, values }: Condition): boolean =>
  type !== VIP || within(Player.in?.vipLevel ?? 0, values);

const buyableFirst = inOrder<DiscountActivitySubData>(
  ({ checkNumEnough }) => (checkNumEnough ? 0 : 1),
  ({ checkBuyCondition }) => (checkBuyCondition ? 0 : 1),
  ({ id }) => id,
);

/** A shop that sells goods at reduced prices. */
export class DiscountActivityData extends ShopRecord<DiscountActivitySubData> {
  /** Whether the shop has a red point. It does until the player has opened the shop's page. */
  showRedTip = true;

  constructor(config: Config, index = 0) {
    super(config, row => new DiscountActivitySubData(row, index));
  }

  get promoteType(): number {
    return Number(this.configData.promoteType) || 0;
  }
  get buttonLabel(): string {
    return String(this.configData.linkName ?? '');
  }
  get linkUrl(): string {
    const { linkType, linkProcess = '' } = this.configData;
    return LinkUtils.makeLink(Number(linkType) || 0, linkProcess);
  }

  get list(): DiscountActivitySubData[] {
    return this.get_list();
  }

  /** Returns the goods that the player may see. With `sort`, goods that can be bought come first. */
  get_list(sort = false): DiscountActivitySubData[] {
    if (sort) this.goods.sort(buyableFirst);
    return this.goods.filter(each => each.checkShowCondition());
  }

  hasReward(): boolean {
    return !this.isDynamic && this.showRedTip;
  }
}

activityType(Activity.DISCOUNTS, {
  record: (config, { index }) => new DiscountActivityData(config, index),
  table: 'DiscountShopData',
  operationPage: 'DynamicDiscountStackView',
  timeLimitPage: 'DiscountActivityStackView',
});

classes.register('com.DiscountActivityData', DiscountActivityData);
