import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { raise } from './PromoteModule';
import type { PromoteSysInfo } from './PromoteSysInfo';
import type { GradeAward } from './tables';

/** Award for reaching a level of a promotion system. */
export class PromoteRewardInfo {
  #status: number = Claim.OPEN;

  constructor(
    readonly parent: PromoteSysInfo,
    /** Number of the award in its promotion system, from 1. */
    readonly index: number,
    private readonly cfg: GradeAward,
  ) {}

  get lv(): number {
    return this.cfg.lv || 0;
  }
  get awardId(): number {
    return this.cfg.awardId || 0;
  }
  get awardItemArr() {
    return DropGroupUtils.getAllDropItems(this.awardId);
  }
  /** Currency type of the price for doubling the award. 0 if the award can't be doubled. */
  get costType(): number {
    return this.cfg.costType || 0;
  }
  get costNum(): number {
    return this.cfg.costNum || 0;
  }

  get status(): number {
    return this.#status;
  }
  set_status(status: number): void {
    if (!isNewNumber(status, this.#status)) return;
    this.#status = status;
    raise(this.parent, Events.promotionRewardChanged, { index: this.index });
  }

  get isCanGet(): boolean {
    return this.#status === Claim.READY;
  }
  get isHaveGet(): boolean {
    return this.#status === Claim.TAKEN;
  }
}

classes.register('com.PromoteRewardInfo', PromoteRewardInfo);
