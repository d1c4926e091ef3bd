/*
 * Adds the name of the equipment, the power and the button for the suit to the shared slot page.
 * `update` lets the base class work first and then calls `showPower`, which each page implements.
 * Subclasses can extend `showSlot` with their own details.
 */
import type { PartsOf } from '#platform/kit/skin';
import { SlotPage } from '#player/growth/SlotPage';
import { UI } from '#ui/UI';
import { RebirthCon } from './RebirthCon';
import type { RebirthSlotInfo } from './RebirthSlotInfo';
import type { RebirthSysInfo } from './RebirthSysInfo';
import { REBIRTH_SUIT } from './RebirthSysInfo';
import type { RebirthSlotPageSkin } from './skins';

export interface RebirthSlotPage extends PartsOf<typeof RebirthSlotPageSkin> {}

/** Base class of pages that list the rebirth slots and show the power of the equipment. */
export abstract class RebirthSlotPage extends SlotPage<RebirthSlotInfo> {
  protected abstract showPower(): void;

  protected override get sysInfo(): RebirthSysInfo | undefined {
    return RebirthCon.in?.sysInfo;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.collectionBtn, () => UI.in.openUI('CommonSuitView', REBIRTH_SUIT));
  }

  override update(): void {
    super.update();
    if (this.sysInfo) this.showPower();
  }

  protected override showSlot({ rebirthEquip }: RebirthSlotInfo): void {
    // An empty slot hides the whole name plate, not just its text.
    this.nameGrp.visible = !!rebirthEquip;
    this.nameTxt.markup = rebirthEquip?.itemColorName ?? '';
  }
}
