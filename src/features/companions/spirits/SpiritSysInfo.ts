import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { AttSource } from '#player/growth/AttSource';
import { mergeAtts } from '#player/items/atts';
import { Player } from '#player/Player';
import type { CompanionEvent } from '../CompanionInfo';
import { SpiritInfo } from './SpiritInfo';
import type { SpiritSlotEvent } from './SpiritStepInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.spiritsLoaded]: undefined;
    /** The spirit in battle has changed. `idArr` contains the IDs of the previous and the new spirit. */
    [Events.spiritSent]: CompanionEvent;
    [Events.spiritSkillRaised]: CompanionEvent;
    [Events.spiritEquipWorn]: SpiritSlotEvent;
    [Events.spiritEquipStrengthened]: SpiritSlotEvent;
    [Events.spiritSoulRaised]: SpiritSlotEvent;
    /** A piece of equipment was composed. `lv` is its grade. */
    [Events.spiritEquipComposed]: { readonly slotId: number; readonly lv: number };
    [Events.spiritExteriorWon]: { readonly exteriorId: number };
    [Events.spiritExteriorRaised]: { readonly exteriorId: number };
    /** The worn exterior has changed. `exteriorId` is 0 if the spirit wears none. */
    [Events.spiritExteriorWorn]: { readonly exteriorId: number };
  }
}

/** ID of the only spirit that a player can own. */
const FIRST = 1;
/** ID of the slot whose equipment raises the idle experience. */
const LEARNING = 5;

export class SpiritSysInfo extends AttSource {
  readonly infoArr: readonly SpiritInfo[];
  isInitFinished = false;
  /** ID of the spirit in battle; 0 for none. */
  upSpiritId = 0;

  /** `isTemp` is true for the spirit of another player. Changes of this spirit raise no events. */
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
    this.set_upSpiritId(Player.in?.upSpiritId ?? 0);
    if (!this.isTemp) App.dispatch(Events.spiritsLoaded);
  }

  set_upSpiritId(spiritId: number): void {
    if (!isNewNumber(spiritId, this.upSpiritId)) return;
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

  /** Returns the factor by which the spirit raises the idle experience: 0.1 is 10 percent. */
  getAddExp(): number {
    const equip = this.defaultInfo?.getSlotInfoById(LEARNING)?.spiritEquip;
    return (equip && use('SpiritCon')?.cpsSysInfo.getSlotInfo(equip.equipLv, LEARNING)?.expRate) ?? 0;
  }
}

classes.register('com.SpiritSysInfo', SpiritSysInfo);
