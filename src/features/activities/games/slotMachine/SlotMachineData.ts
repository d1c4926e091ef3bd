/*
 * Creates the record for slot machine activities and finds a configured row by its number.
 */
import { classes } from '#platform/core/classes';
import { Activity, activityType, type Config, rowsIn } from '../../activityTypes';
import { DynamicActivityData } from '../../DynamicActivityData';

/** A slot machine with three reels. */
export class SlotMachineData extends DynamicActivityData {
  /**
   * Compares the row's own `index` field, not its position in the list. An unknown number gives
   * undefined.
   */
  getSysItem(index: number): Config | undefined {
    return rowsIn(this.getCfg().items).find(row => Number(row.index) === index);
  }
}

activityType(Activity.SLOT_MACHINE, { record: config => new SlotMachineData(config) });

classes.register('com.SlotMachineData', SlotMachineData);
