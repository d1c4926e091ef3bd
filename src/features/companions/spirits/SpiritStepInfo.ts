import { type Prop, PropUtils } from '#data/PropUtils';
import type * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { AttSource } from '#player/growth/AttSource';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import type { SlotStep } from './tables';

/** Returns whether the server has sent the player's spirit. Until then, changes of the spirit raise no events. */
export const isLoaded = (): boolean => !!use('SpiritCon')?.sysInfo.isInitFinished;

export interface SpiritSlotEvent {
  readonly idArr: readonly number[];
  readonly slotId: number;
}

/** Strengthening level or soul level of a slot. `lvIndex` is the number of the row in the level table, from 1. */
export abstract class SpiritStepInfo<S extends SlotStep = SlotStep> extends AttSource {
  protected abstract readonly datas: readonly S[];
  protected abstract readonly code: typeof Events.spiritEquipStrengthened | typeof Events.spiritSoulRaised;
  #lvIndex = 1;
  private _nextAtts: Prop[] | undefined;

  constructor(
    readonly slotInfo: SpiritSlotInfo | undefined,
    /** True for previews and for spirits of other players. These records raise no events. */
    readonly isTemp: boolean,
  ) {
    super();
  }

  /** Called when the level has changed and the slot's attributes were updated. */
  protected onStep(): void {}

  get lvIndex(): number {
    return this.#lvIndex;
  }
  set_lvIndex(index: number): void {
    if (!isNewNumber(index, this.#lvIndex)) return;
    this.#lvIndex = index;
    this.updateAtts();
    const { slotInfo, isTemp } = this;
    // A record that isn't in `steps` is the preview of another level, so it must not change the slot.
    if (!slotInfo?.steps.includes(this)) return;
    slotInfo.updateAtts();
    if (!isTemp) use('SpiritCon')?.updateSlotPropById(slotInfo.id);
    this.onStep();
    if (isTemp || !isLoaded()) return;
    App.dispatch(this.code, { idArr: [slotInfo.info?.id ?? 0], slotId: slotInfo.id });
  }

  getLevelCfg(index: number): S | undefined {
    return this.datas[index - 1];
  }
  protected get step(): S | undefined {
    return this.getLevelCfg(this.#lvIndex);
  }
  protected get nextStep(): S | undefined {
    return this.getLevelCfg(this.#lvIndex + 1);
  }
  get isFullLevel(): boolean {
    return !this.nextStep;
  }
  /** Level that the windows show. */
  get lv(): number {
    return this.step?.level ?? 0;
  }
  get mostLv(): number {
    return this.datas.at(-1)?.level ?? 0;
  }
  /** Number of items that the next level costs. */
  get costNum(): number {
    return this.step?.costNum ?? 0;
  }
  get attId(): number {
    return this.step?.attId ?? 0;
  }
  get nextAttId(): number {
    return this.nextStep?.attId ?? 0;
  }

  protected override makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.attId);
  }
  get nextAtts(): Prop[] {
    return (this._nextAtts ??= PropUtils.getPropsByRandomAttId(this.nextAttId));
  }
  override updateAtts(): void {
    this._nextAtts = undefined;
    super.updateAtts();
  }
}
