import { HtmlUtils } from '#data/HtmlUtils';
import type { TaskDataNew } from '#data/tables';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { TaskCondition } from './tables';

const UNMET_COLOR = 0xe4decf;
const MET_COLOR = 0x3aff1a;

/** Texts of the task list. */
export class LinkText {
  /** Returns a text with the progress of a condition, as markup. `_row` is only there for extensions. */
  static parseTaskProgress(condition: TaskCondition | undefined, value: number, _row?: TaskDataNew): string {
    if (!condition) return '';
    const { taskProcess, condParam, condValue = 0 } = condition;
    const text = PHE.format(taskProcess, { p: String(condParam ?? ''), v: condValue });
    const reached = Math.min(value, condValue);
    return HtmlUtils.color(value < condValue ? UNMET_COLOR : MET_COLOR, `${text} (${reached}/${condValue})`);
  }
}

classes.register('com.LinkText', LinkText);
