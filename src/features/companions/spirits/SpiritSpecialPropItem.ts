import { GradeUtils } from '#data/GradeUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { ComposeSlot } from '../compose/ComposeSlot';
import type { SpiritSpecialPropItemSkin2 } from '../compose/skins';
import { SpiritCpsSlotInfo } from './SpiritCpsSysInfo';

/** ID of the message that shows the grade for the special attributes of a soul seal. */
const SEAL_CONDITION = 118_029;
/**
 * If the grade has a reward, the text of the condition is longer. It then starts this number of characters further
 * left.
 */
const LONGER = 3;

export interface SpiritSpecialPropItem extends PartsOf<typeof SpiritSpecialPropItemSkin2> {}

/** Row with the special attributes of a grade. The row is grey while the attributes are inactive. */
export class SpiritSpecialPropItem extends ItemView<ComposeSlot | undefined> {
  #left = 0;

  protected override initUI(): void {
    this.#left = this.conditionTxt.left ?? 0;
  }

  protected override defaultSkin() {
    return findSkin('SpiritSpecialPropItemSkin');
  }

  override update(): void {
    const { data: slot } = this;
    if (!slot) return;
    const { isActive, propName, spStr, grade } = slot;
    const gradeText = Msg.getPHE('common_grade_desc_2', GradeUtils.toGradeUpper(grade));
    const runs = StringUtils.textToRichText(spStr);
    this.typeTxt.text = propName;
    this.currentState = isActive ? 'normal_state' : 'gray_state';
    if (slot instanceof SpiritCpsSlotInfo) {
      this.descTxt.runs = isActive ? runs : runs.map(({ text }) => ({ text }));
      this.gradeTxt.text = gradeText;
      this.conditionTxt.text = conditionOf(slot, gradeText);
      this.conditionTxt.left = this.#left - (slot.reward ? LONGER * this.conditionTxt.fontSize : 0);
    } else {
      // The condition of a soul seal already contains the grade.
      this.descTxt.runs = runs;
      this.gradeTxt.text = '';
      this.conditionTxt.text = Msg.getPHE(SEAL_CONDITION, gradeText);
      this.conditionTxt.left = this.#left;
    }
  }
}

function conditionOf({ reward, awardLv, grade }: SpiritCpsSlotInfo, gradeText: string): string {
  if (!reward) return Msg.getPHE('common_active_msg', gradeText);
  if (awardLv < grade) return Msg.getPHE('spirit_special_reward_condition', gradeText);
  return gradeText + Msg.getPHE('spirit_award') + Msg.getPHE('common_have_get');
}

classes.register('SpiritSpecialPropItem', SpiritSpecialPropItem);
