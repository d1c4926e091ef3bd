import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { NewFunction } from '../functions/NewFunction';
import { hasRoom } from './hasRoom';

const PROMOTE_EXP = 9;
/**
 * Item effect that raises a promotion system to the grade in `misc[1]`. The server checks whether this grade
 * is allowed.
 */
const PROMOTE_GRADE = 10;

/** Returns whether using the item can add items to the bag. */
export const needsRoom = (effect: number) => effect === 2 || effect === 17;

/** Returns whether an item can be used now. With `hint`, shows the reason if it can't. */
export function canUseNow(id: number, hint: boolean): boolean {
  const row = Data.getItem('ItemData', id);
  if (!row) return false;
  const { useEffect = 0, misc = [] } = row;
  if (needsRoom(useEffect)) return hasRoom(hint);
  if (useEffect !== PROMOTE_EXP && useEffect !== PROMOTE_GRADE) return true;

  const system = use('PromoteCon')?.getSysInfoById(misc[0]);
  if (!system || !NewFunction.isOpen(system.funcId, hint)) return false;
  const { level, isFullLevel } = system.levelModuleInfo;
  if (useEffect === PROMOTE_GRADE) {
    if (isFullLevel && hint) Prompt.msgId('common_grade_max_2', system.name);
    return !isFullLevel;
  }
  if (level !== misc[2] && hint) {
    const name = ColorUtils.getTextByQuality(row.name, row.color);
    const grade = Msg.getPHE('common_grade_desc_2', misc[2]);
    Prompt.msgId('promote_temp_exp_item_use', name, system.name, grade);
  }
  return level === misc[2];
}
