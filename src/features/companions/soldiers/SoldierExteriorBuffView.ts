/*
 * Shows the exteriors of one soldier, whose ID is `viewData`, with grade, price and buff of the
 * selected one. `update` fills the list and then shows the selection. The buttons only send a
 * request through `SoldierCon`; when the server has answered, `soldierExteriorGraded` leads to
 * `command`, which restores the selection and updates the page from the changed records.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { showExp } from '#ui/widgets/bars/BarRun';
import { Red, SoldierCon } from './SoldierCon';
import type { SoldierExteriorInfo } from './SoldierExteriorInfo';
import type { SoldierInfo } from './SoldierInfo';
import type { ShowSoldierBuffStackSkin } from './skins';

/**
 * Merges with the class of the same name and gives it the types of the skin's parts, such as
 * `itemList`. It has no effect at runtime.
 */
export interface SoldierExteriorBuffView extends PartsOf<typeof ShowSoldierBuffStackSkin> {}

/** Page on which the player raises the grade of exteriors, and with it their buffs. */
export class SoldierExteriorBuffView extends StackViewBase<number> {
  static override skin = 'ShowSoldierBuffStackSkin';
  override commands = [Events.soldierExteriorGraded];

  get #soldier(): SoldierInfo | undefined {
    return SoldierCon.in?.sysInfo.getInfoById(this.viewData);
  }
  get #selected(): SoldierExteriorInfo | undefined {
    return this.itemList.selectedItem as SoldierExteriorInfo | undefined;
  }

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SoldierExteriorItemView';
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.selectedIndex = 0;
    this.itemList.scrollV = 0;
    this.addL(this.itemList, 'change', this.#showSelected);
    this.onTap(this.lookBtn, () => UI.in.openUI('CommonPropView', this.#soldier?.exteriorGradePropTip));
    this.addL(this.upLevelBtn, 'tap', () => this.#raise(false));
    this.addL(this.autoUpLevelBtn, 'tap', () => this.#raise(true));
  }

  #raise(isAll: boolean): void {
    // Nothing may be selected, in which case both IDs are undefined and the tap is ignored.
    const { soldierId, id } = this.#selected ?? {};
    if (soldierId && id) SoldierCon.in?.reqGradeUpSoldierFashion(soldierId, id, isAll);
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    const exteriors = this.#soldier?.getExteriorList() ?? [];
    // The exteriors are the soldier's own records, so the code is set again here before the list
    // gets them.
    for (const exterior of exteriors) exterior.type = Red.EXTERIOR_GRADE;
    this.itemList.collection = [...exteriors];
    this.#showSelected();
  }

  override command(): void {
    // Selects the same exterior again, because its place in the list may have changed.
    const place = this.#soldier?.getExteriorList().findIndex(({ id }) => id === this.#selected?.id) ?? -1;
    // Without a match the selection is left alone. This has to happen before `update`, which
    // replaces the list from which the selected exterior is read.
    if (place >= 0) this.itemList.selectedIndex = place;
    this.update();
  }

  #showSelected(): void {
    const exterior = this.#selected;
    if (!exterior) return;
    const { soldierId, id, isFullGrade, grade } = exterior;
    for (const button of [this.upLevelBtn, this.autoUpLevelBtn])
      this.bindItem(button, Red.EXTERIOR_GRADE, [soldierId, id]);
    // With a `gradeLimit` of 0, grade 0 would already count as full, so an inactive exterior is
    // excluded explicitly.
    const isFull = grade > 0 && isFullGrade;
    if (!grade) this.currentState = 'not_activation';
    else this.currentState = isFull ? 'full_lv' : 'normal';
    showExp(this.expBar, isFull, exterior.getMaxExp(), exterior.gradeExp);
    this.costView.itemId_1 = exterior.consumeItem;
    this.costView.costNum_1 = 1;
    this.powerNumView.text = Math.round(exterior.gradeAbility);
    this.qualityImg.source = ConstD.getQualityWordUrl(exterior.quality);
    this.levelText.text = exterior.gradeText;
    this.showNameTxt.text = exterior.name;
    this.#showBuff(exterior);
  }

  #showBuff(exterior: SoldierExteriorInfo): void {
    const { buffData } = exterior;
    this.selfBuff.data = buffData;
    this.buffNameTxt.text = buffData.buffName;
    this.buffLvTxt.text = Msg.getPHE('common_grade_desc_const') + exterior.getBuffLevel();

    const { isUnlock, buffId, buffLevel } = buffData;
    // Suppose the buff levels for the grades 1 to 5 are 0, 0, 1, 1, 2. At grade 4 the buff is
    // unlocked: its level began at grade 3, and the next one comes at 5. At grade 1 it is locked:
    // `grade` is 3, where it unlocks, and `next` is searched from there, which gives 5 again.
    const grade = isUnlock ? exterior.getCurBuffLevel() : exterior.getNextBuffLevel();
    const next = exterior.getNextBuffLevel(isUnlock ? exterior.grade : grade);
    const describe = (level: number) => StringUtils.textToRichText(Data.getBuffDesc(buffId, level));
    this.curConditionTxt.text = conditionOf(grade);
    // A locked buff has level 0, so the text describes the level it will have when it unlocks.
    this.curDescTxt.runs = describe(isUnlock ? buffLevel : exterior.getBuffLevel(grade));
    const last = Msg.getPHE('common_max_lv');
    const lastCondition = isUnlock ? last : Msg.getPHE('common_parentheses', last);
    this.nextConditionTxt.text = next ? conditionOf(next) : lastCondition;
    // The empty list removes the text of an exterior shown before.
    this.nextDescTxt.runs = next ? describe(exterior.getBuffLevel(next)) : [];
  }
}

/**
 * Builds the unlock condition for a grade and puts it in parentheses.
 */
const conditionOf = (grade: number) =>
  Msg.getPHE('common_parentheses', Msg.getPHE('promote_skill_unlock_desc', grade));

classes.register('SoldierExteriorBuffView', SoldierExteriorBuffView);
