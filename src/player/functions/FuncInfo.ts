import type { Loaded } from '../../data/rows';
import { classes } from '../../platform/core/classes';
import { exposeFields } from '../fields';

type Row = Loaded<'OpenFunctionData'>;

/** What stands for a column that a row leaves out. */
const NONE = {
  id: 0,
  name: '',
  unOpenShowDes: '',
  openShow: false,
  openReward: 0,
  icon: '' as string | number,
  titleRes: '',
  description: '',
  flyTo: '',
  isShowType: undefined as readonly number[] | undefined,
  forecastList: 0,
  dayNum: 1,
  linkType: 0,
  linkProcess: 0 as number | string,
  openLevel: 0,
  openTask: 0,
  customId: 0,
  showResId: '',
  showAnimator: '',
};

export interface FuncInfo extends Readonly<typeof NONE> {}

/** A function of the game, as its windows and announcements show it. */
export class FuncInfo {
  constructor(readonly row: Row) {}
}
exposeFields(FuncInfo, ({ row }) => row, NONE);

classes.register('com.FuncInfo', FuncInfo);
declare module '../../platform/core/classes' {
  interface Classes {
    FuncInfo: typeof FuncInfo;
  }
}
