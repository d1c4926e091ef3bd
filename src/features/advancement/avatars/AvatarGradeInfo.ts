import { classes } from '#platform/core/classes';
import { type Price, times } from '#player/growth/GrowthCom';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import type { AvatarGradeData } from './tables';

/** Costs and attributes of an avatar grade. */
export class AvatarGradeInfo {
  constructor(readonly config: AvatarGradeData) {}

  get costId(): number {
    return this.config.propId ?? 0;
  }
  get costNum(): number {
    return this.config.costNum ?? 0;
  }
  get moneyType(): number {
    return this.config.moneyType ?? 0;
  }
  get moneyNum(): number {
    return this.config.moneyNum ?? 0;
  }
  /** Market offer for the upgrade material. Undefined if the market doesn't sell this material. */
  get marketInfo() {
    const { itemMarketId } = this.config;
    return itemMarketId ? Player.in?.shop?.getMarketItemInfo(itemMarketId) : undefined;
  }

  get levelAttId(): number {
    return this.config.addAttId ?? 0;
  }
  get expAttId(): number {
    return this.config.baseAttId ?? 0;
  }
  get maxExp(): number {
    return this.config.consumeNum ?? 0;
  }
  get singleExp(): number {
    return this.config.addExp ?? 0;
  }

  /**
   * Returns the price of several upgrade steps: the material for all steps, but the currency for only one
   * step.
   */
  priceOf(steps: number): Price {
    const { costId: itemId, costNum: num, moneyType, moneyNum, marketInfo } = this;
    return { ...times({ itemId, num, marketId: marketInfo?.id ?? 0 }, steps), moneyType, moneyNum };
  }

  /** True if the player can pay for one upgrade step. */
  checkItemAndCurrency(): boolean {
    const { costId, costNum, moneyType, moneyNum } = this;
    return RedManager.checkItemEnough(costId, costNum) && RedManager.checkCurrencyEnough(moneyType, moneyNum);
  }
}

classes.register('com.AvatarGradeInfo', AvatarGradeInfo);
