import { use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { REBIRTH_SUIT } from './RebirthCon';
import type { RebirthSlotInfo } from './RebirthSlotInfo';
import type { RebirthSysInfo } from './RebirthSysInfo';
import type { RebirthSlotPageSkin } from './skins';

export interface RebirthSlotPage extends PartsOf<typeof RebirthSlotPageSkin> {}

/** A page that has all slots and shows the chosen one. The pages keep the choice together. */
export abstract class RebirthSlotPage extends StackViewBase {
  /** Of a slot in the list. */
  protected abstract readonly redPoint: number;
  protected abstract showPower(): void;
  protected abstract showDetails(slot: RebirthSlotInfo): void;

  protected get sysInfo(): RebirthSysInfo | undefined {
    return use('RebirthCon')?.sysInfo;
  }
  protected get chosen(): RebirthSlotInfo | undefined {
    return this.equipItemList.selectedItem;
  }

  protected override addUI(): void {
    super.addUI();
    const { collectionBtn, helpBtn, equipItemList } = this;
    for (const button of [collectionBtn, helpBtn]) this.bindSound(button);
    this.addL(collectionBtn, 'tap', () => UI.in.openUI('CommonSuitView', REBIRTH_SUIT));
    this.addL(helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.addL(equipItemList, 'itemTap', this.showChosen);
  }

  override update(): void {
    const { sysInfo } = this;
    if (!this.isReady || !sysInfo) return;
    super.update();
    const { slotInfoArr, curSelectedId } = sysInfo;
    for (const slot of slotInfoArr) slot.redPointType = this.redPoint;
    this.equipItemList.collection = slotInfoArr;
    this.equipItemList.selectedItem = sysInfo.getSlotInfoBySlotId(curSelectedId) ?? slotInfoArr[0];
    this.showPower();
    this.showChosen();
  }

  protected showChosen(): void {
    const slot = this.chosen;
    if (!slot) return;
    this.nameGrp.visible = !!slot.rebirthEquip;
    this.nameTxt.runs = StringUtils.textToRichText(slot.rebirthEquip?.itemColorName ?? '');
    this.showDetails(slot);
  }

  protected override onHide(): void {
    this.sysInfo?.set_curSelectedId(this.chosen?.slotId ?? 0);
    super.onHide();
  }
}
