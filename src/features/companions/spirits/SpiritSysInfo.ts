import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { AttSource } from '#player/growth/AttSource';
import { mergeAtts } from '#player/items/atts';
import type { CompanionEvent } from '../CompanionInfo';
import { SpiritInfo } from './SpiritInfo';
import { isNumber, type SpiritSlotEvent } from './SpiritStepInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.spiritsLoaded]: undefined;
    /** IDs of the former and the new spirit. */
    [Events.spiritSent]: CompanionEvent;
    [Events.spiritSkillRaised]: CompanionEvent;
    [Events.spiritEquipWorn]: SpiritSlotEvent;
    [Events.spiritEquipStrengthened]: SpiritSlotEvent;
    [Events.spiritSoulRaised]: SpiritSlotEvent;
    /** `lv` is the grade of the piece. */
    [Events.spiritEquipComposed]: { readonly slotId: number; readonly lv: number };
    [Events.spiritExteriorWon]: { readonly exteriorId: number };
    [Events.spiritExteriorRaised]: { readonly exteriorId: number };
    /** `exteriorId` is 0 if none is worn. */
    [Events.spiritExteriorWorn]: { readonly exteriorId: number };
  }
}

/** ID of the only spirit that a player can own. */
const FIRST = 1;
/** Slot whose pieces raise the idle experience. */
const LEARNING = 5;

export class SpiritSysInfo extends AttSource {
  readonly infoArr: readonly SpiritInfo[];
  isInitFinished = false;
  /** ID of the spirit in battle; 0 for none. */
  upSpiritId = 0;

  /** Set `isTemp` for another player's spirit, which raises no events. */
  constructor(readonly isTemp = false) {
    super();
    this.infoArr = Data.getData('SoulTreasureData').map(row => new SpiritInfo(this, row, isTemp));
  }

  get defaultInfo(): SpiritInfo | undefined {
    return this.getInfoById(FIRST);
  }
  getInfoById(spiritId: number): SpiritInfo | undefined {
    return this.infoArr.find(({ id }) => id === spiritId);
  }

  set_isInitFinished(isFinished: boolean): void {
    if (isFinished === this.isInitFinished) return;
    this.isInitFinished = isFinished;
    if (!isFinished) return;
    this.set_upSpiritId(use('Player')?.upSpiritId ?? 0);
    if (!this.isTemp) App.dispatch(Events.spiritsLoaded);
  }

  set_upSpiritId(spiritId: number): void {
    if (!isNumber(spiritId) || spiritId === this.upSpiritId) return;
    const idArr = [this.upSpiritId, spiritId];
    this.upSpiritId = spiritId;
    for (const id of idArr) {
      const spirit = this.getInfoById(id);
      spirit?.update_curSkillLv();
      spirit?.update_isCanUpBattle();
    }
    if (this.isInitFinished && !this.isTemp) App.dispatch(Events.spiritSent, { idArr });
  }

  protected override makeAtts(): Prop[] {
    return mergeAtts(...this.infoArr.map(({ curAtts }) => curAtts));
  }
  override get ability(): number {
    return this.infoArr.reduce((sum, { ability }) => sum + ability, 0);
  }

  /** Fraction by which the spirit raises the idle experience. */
  getAddExp(): number {
    const equip = this.defaultInfo?.getSlotInfoById(LEARNING)?.spiritEquip;
    return (equip && use('SpiritCon')?.cpsSysInfo.getSlotInfo(equip.equipLv, LEARNING)?.expRate) ?? 0;
  }
}

classes.register('com.SpiritSysInfo', SpiritSysInfo);
