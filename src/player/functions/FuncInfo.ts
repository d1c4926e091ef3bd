import { DropGroupUtils } from '#data/DropGroupUtils';
import type { Loaded } from '#data/rows';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { TextRun } from '#platform/core/richText';
import { StringUtils } from '#platform/core/StringUtils';
import { exposeFields } from '../fields';

type Row = Loaded<'OpenFunctionData'>;

/** Default values of missing columns in OpenFunctionData. */
const DEFAULTS = {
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

export interface FuncInfo extends Readonly<typeof DEFAULTS> {}

/** Game feature as shown in windows and announcements. */
export class FuncInfo {
  constructor(readonly row: Row) {}

  /** Description with the names of the items that the player receives when the game feature opens. */
  get story(): TextRun[] {
    const rewards = DropGroupUtils.getAllDropItems(this.openReward);
    const names = rewards.map(({ itemColorName, num }) => `${itemColorName}*${num}`).join('、');
    return StringUtils.textToRichText(PHE.format(this.description, [names]));
  }

  /** Description without the line that lists the items. */
  get plainStory(): TextRun[] {
    const lines = this.description.split(/<br\s*\/?>/).filter(line => !line.includes('{$0}'));
    return StringUtils.textToRichText(PHE.format(lines.join('<br/>')));
  }
}
exposeFields(FuncInfo, ({ row }) => row, DEFAULTS);

classes.register('com.FuncInfo', FuncInfo);
