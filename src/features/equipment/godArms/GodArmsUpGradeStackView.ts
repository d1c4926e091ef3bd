/*
 * Collects the pieces that the player offers for a grade upgrade and sends them with the request.
 * `GodArmsChooseWindow` returns the picks through `godMaterialChosen`, and `#offer` stores and
 * counts them. The offer is emptied when a slot is shown, when an upgrade has been sent and when
 * the page is hidden. `refresh` updates the smallest part of the page that each event affects.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/Equip';
import { costText, numToPercent } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { GodArmsPage } from './GodArmsPage';
import { GodEquipCon, Red, stillThere } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodArmsUpGradeStackViewSkin } from './skins';

/**
 * Adds the payload type of `godMaterialChosen`, which the window sends and `refresh` reads.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.godMaterialChosen]: { slotId: number; equipArr: Equip[] };
  }
}

type Parts = PartsOf<typeof GodArmsUpGradeStackViewSkin>;
export interface GodArmsUpGradeStackView
  extends Pick<
    Parts,
    'propList' | 'chooseNumTxt' | 'rateNumTxt' | 'backNumTxt' | 'descTxt' | 'chooseBtn' | 'upGradeBtn'
  > {}

/** Page that upgrades the grade of a slot. The upgrade consumes god equipment and can fail. */
export class GodArmsUpGradeStackView extends GodArmsPage {
  static override skin = 'GodArmsUpGradeStackViewSkin';
  override commands = [
    Events.godEquipLoaded,
    Events.godEquipWorn,
    Events.godAttributesChanged,
    Events.godEquipGraded,
    Events.godEquipFailed,
    Events.godAttributeKindChanged,
    Events.godMaterialChosen,
    Events.itemsChanged,
  ];
  protected override readonly redPoint = Red.GRADE_SLOT;
  protected override readonly choosing = 'change';
  /**
   * Holds at most the number of pieces that the grade consumes, because `#offer` cuts the list.
   */
  #offered: Equip[] = [];

  protected override addUI(): void {
    super.addUI();
    const { chooseBtn, upGradeBtn } = this;
    this.onTap(chooseBtn, () => {
      // Without equipment in the slot there is nothing to upgrade, so a message appears instead of
      // the window.
      if (!this.chosen?.godEquip) Prompt.msgId('equip_no_wear_equip');
      else UI.in.openUI('GodArmsChooseWindow', { slotInfo: this.chosen, select: this.#offered });
    });
    this.onTap(upGradeBtn, () => {
      const { chosen } = this;
      // The offer is emptied as soon as `godUpGrade` reports success, without waiting for the
      // server's result. If it returns a false value, the offer stays and the player can add to
      // it.
      if (chosen && GodEquipCon.in?.godUpGrade(chosen.slotId, this.#offered)) this.#offer(chosen, []);
    });
  }

  /**
   * With 3 pieces consumed and 5 passed in, the first 3 are kept and the count reads 3 of 3. The
   * red point is bound again, since the slot may have changed.
   */
  #offer(slot: GodEquipSlotInfo, pieces: readonly Equip[]): void {
    const { curCostItemNum } = slot.gradeModuleInfo;
    this.#offered = pieces.slice(0, curCostItemNum);
    this.chooseNumTxt.markup = costText(this.#offered.length, curCostItemNum, 1);
    this.bindItem(this.upGradeBtn, Red.GRADE, [slot.slotId]);
  }

  protected override showItem(slot: GodEquipSlotInfo): void {
    super.showItem(slot);
    this.#offer(slot, []);
  }

  /**
   * At full grade the state changes to `full` and the description is hidden. The returned amount
   * is that of the first drop entry, or 0 if the grade has none.
   */
  protected override showSlot(slot: GodEquipSlotInfo): void {
    const { isFullGrade, curDropItemArr } = slot.gradeModuleInfo;
    this.currentState = isFullGrade ? 'full' : 'not_full';
    this.#showProps(slot);
    this.#showRate(slot);
    this.backNumTxt.text = curDropItemArr[0]?.num ?? 0;
    this.descTxt.visible = !isFullGrade;
    this.descTxt.markup = Msg.getPHE('god_grade_att', Math.floor(slot.curGradeAbilityDelta));
  }

  /**
   * Attribute slots exist even without equipment, so they are listed only if a piece is worn.
   */
  #showProps(slot: GodEquipSlotInfo): void {
    this.propList.collection = slot.godEquip ? slot.propSlotInfoArr : [];
  }
  /**
   * Kept apart from `showSlot` because a failed upgrade refreshes the rate and leaves the rest of
   * the page alone.
   */
  #showRate(slot: GodEquipSlotInfo): void {
    this.rateNumTxt.text = `${numToPercent(slot.gradeModuleInfo.successRate)}%`;
  }

  /**
   * Worn or graded equipment changes costs and state too, so the whole page is shown again, which
   * also empties the offer. After a change of the bag, `stillThere` reduces the offer to what is
   * left, and the count follows. The remaining codes concern attributes and replace the rows.
   */
  protected override refresh(slot: GodEquipSlotInfo, ...[code, event]: Heard<this>): void {
    if (code === Events.godEquipWorn || code === Events.godEquipGraded) this.showChosen();
    else if (code === Events.godEquipFailed) this.#showRate(slot);
    else if (code === Events.godMaterialChosen) this.#offer(slot, event.equipArr);
    else if (code === Events.itemsChanged) this.#offer(slot, stillThere(this.#offered));
    else this.#showProps(slot);
  }

  /**
   * Empties the field directly, because `#offer` needs a slot and none may be selected at this
   * point.
   */
  protected override onHide(): void {
    this.#offered = [];
    super.onHide();
  }
}

classes.register('GodArmsUpGradeStackView', GodArmsUpGradeStackView);
