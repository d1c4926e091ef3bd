import { classes, use } from '#platform/core/classes';
import { RedPrompt } from '../../red/RedPrompt';
import { TabBarItemBase, type TabRecord, toWhole } from './TabBarItemBase';

interface CheckedTab extends TabRecord {
  readonly chestType?: number;
  readonly showtype?: number | string;
  hasReward?(): boolean;
}

/** Returns whether the tab with the red point `type` needs the player's attention. */
type Check = (type: number, record: CheckedTab) => unknown;

/** Checks for the red points with these codes. */
const CHECKS: readonly { readonly types: readonly number[]; readonly check: Check }[] = [
  { types: [23303, 23304, 23306], check: type => use('DuelKingCon')?.checkAwardRedPoint(type) },
  { types: [40006, 40007, 40008], check: type => RedPrompt.instance.checkDailySubTabRedTip(type) },
  {
    types: [34100, 34200, 34300, 34400, 34500],
    check: (_, { chestType = 0 }) =>
      use('GameShareManager')?.viewGetInfoById(chestType)?.checkTreasureChestInfoRedTip(),
  },
  { types: [32005], check: (_, record) => record.hasReward?.() },
  {
    types: [26505, 26506],
    check: (type, { showtype }) => use('VipManager')?.checkVipRedPoint(type, toWhole(showtype)),
  },
  { types: [42001, 42002, 42003], check: type => use('DiamondCon')?.checkTab(type) },
];

/** Position of the red point: name of the corner, and the offset in pixels. */
export const TAB_CORNER = ['TR', { x: -15, y: 15 }] as const;

/** Tab whose red point depends on a method of a feature. */
export class TabBarItem2 extends TabBarItemBase<CheckedTab> {
  override redPoint(): void {
    const type = toWhole(this.data?.type);
    const found = CHECKS.find(({ types }) => types.includes(type));
    if (found) this.regRed(this, type, found.check, undefined, [type, this.data], ...TAB_CORNER);
    else this.unregRed(this);
  }
}

classes.register('TabBarItem2', TabBarItem2);
