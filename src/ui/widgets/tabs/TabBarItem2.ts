import { classes, use } from '#platform/core/classes';
import { RedPrompt } from '../../red/RedPrompt';
import { TabBarItemBase, type TabRecord, toWhole } from './TabBarItemBase';

interface CheckedTab extends TabRecord {
  readonly chestType?: number;
  readonly showtype?: number | string;
  hasReward?(): boolean;
}

/**
 * Call that returns whether the tab has a red point: the object, the name of its method, and the arguments.
 */
type Check = readonly [owner: any, question: string, ...args: unknown[]];

const chest = (_: number, { chestType = 0 }: CheckedTab): Check => [
  use('GameShareManager')?.viewGetInfoById(chestType),
  'checkTreasureChestInfoRedTip',
];

const CHECKS: readonly (readonly [
  types: readonly number[],
  check: (type: number, record: CheckedTab) => Check,
])[] = [
  [[23303, 23304, 23306], type => [use('DuelKingCon'), 'checkAwardRedPoint', type]],
  [[40006, 40007, 40008], type => [RedPrompt.instance, 'checkDailySubTabRedTip', type]],
  [[34100, 34200, 34300, 34400, 34500], chest],
  [[32005], (_, record) => [record, 'hasReward']],
  [[26505, 26506], (type, { showtype }) => [use('VipManager'), 'checkVipRedPoint', type, toWhole(showtype)]],
  [[42001, 42002, 42003], type => [use('DiamondCon'), 'checkTab', type]],
];

/** Position of the red point: name of the corner, and the offset in pixels. */
export const TAB_CORNER = ['TR', { x: -15, y: 15 }] as const;

/** Tab whose red point depends on a method of a feature. */
export class TabBarItem2 extends TabBarItemBase<CheckedTab> {
  override redPoint(): void {
    const type = toWhole(this.data?.type);
    const check = CHECKS.find(([types]) => types.includes(type))?.[1];
    const [owner, question, ...args] = check?.(type, this.data) ?? [];
    if (owner) this.regRed(this, type, owner[question!], owner, args, ...TAB_CORNER);
    else this.unregRed(this);
  }
}

classes.register('TabBarItem2', TabBarItem2);
