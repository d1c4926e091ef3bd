import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { NewFunction } from '../functions/NewFunction';
import { hasRoom } from './hasRoom';

/** Effects of items that add other items to the bag. */
const ADDING_ITEMS = [2, 17];
/** Effect of items that give experience to a promotion system, if the system has a certain grade. */
const PROMOTE_EXP = 9;
/** Effect of items that raise the grade of a promotion system. The server checks whether the new grade is allowed. */
const PROMOTE_GRADE = 10;

/** Returns whether using the item can add items to the bag. */
export const needsRoom = (effect: number) => ADDING_ITEMS.includes(effect);

/** Returns whether an item can be used now. With `hint`, shows the reason if it can't. */
export function canUseNow(id: number, hint: boolean): boolean {
  const row = Data.getItem('ItemData', id);
  if (!row) return false;
  const { useEffect = 0, misc = [] } = row;
  if (needsRoom(useEffect)) return hasRoom(hint);
  if (useEffect !== PROMOTE_EXP && useEffect !== PROMOTE_GRADE) return true;

  const [systemId, , requiredGrade] = misc;
  const system = use('PromoteCon')?.getSysInfoById(systemId);
  if (!system || !NewFunction.isOpen(system.funcId, hint)) return false;
  const { level, isFullLevel } = system.levelModuleInfo;
  if (useEffect === PROMOTE_GRADE) {
    if (isFullLevel && hint) Prompt.msgId('common_grade_max_2', system.name);
    return !isFullLevel;
  }
  if (level !== requiredGrade && hint) {
    const name = ColorUtils.getTextByQuality(row.name, row.color);
    const grade = Msg.getPHE('common_grade_desc_2', requiredGrade);
    Prompt.msgId('promote_temp_exp_item_use', name, system.name, grade);
  }
  return level === requiredGrade;
}
