/*
 * Puts a label on the button according to the scene type and, on a tap, collects the rewards for
 * the boss of the current room. Each room class has its own source: a controller, the data tables
 * or the data of an activity. The rows go to the preview view, which opens only if there is at
 * least one.
 */
import { Data } from '#data/Data';
import { SceneType } from '#data/scenes';
import { Msg } from '#framework/messages/Msg';
import { classes, isA, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import type { HomeBossExtraViewSkin } from './skins';

// Defaults for parameters that the operator's tables don't contain.
const ACTIVITY = 1014;
const KILL_AWARD = 6556;

const LABELS: Readonly<Record<number, string>> = {
  [SceneType.WORLD_BOSS]: 'boss_world_extra_label',
  [SceneType.BEFAIL_BOSS]: 'boss_befail_extra_label',
  [SceneType.MONSTER_NIAN]: 'boss_monster_nian_extra_label',
};

/**
 * Reward for a boss fight. `rank` is the player's rank by damage. 0 means the reward for killing the boss.
 */
interface Reward {
  readonly rank: number;
  readonly dropId: number;
}

function befailRewards(): Reward[] | undefined {
  // `||` also replaces a parameter of 0 with the default, not just a missing one.
  const activity = Data.getItem('ActivityMgrData', Data.getSystemParam('BOSS_BEFAIL_ACT_ID') || ACTIVITY);
  const row = Data.getItem('RankAwardData', activity?.rankReward ?? 0);
  if (!row) return undefined;
  // Keeps the rows that stand for a single rank. Rows for the ranks 1–1, 2–2 and 4–10 leave 1 and
  // 2. `filter` creates a new array, so sorting it doesn't change the order in the shared table.
  const single = row.datas
    .filter(({ minNum, maxNum }) => minNum === maxNum)
    .sort((a, b) => a.minNum - b.minNum);
  // The reward for the kill comes last, after the ranks in ascending order.
  return [
    ...single.map(({ minNum, award }) => ({ rank: minNum, dropId: award })),
    { rank: 0, dropId: Data.getSystemParam('BOSS_BEFAIL_KILL_AWARD') || KILL_AWARD },
  ];
}

/**
 * Returns undefined in a room of another class or if a link in the chain of lookups is missing.
 * The caller treats that like an empty list.
 */
function rewards(): readonly Reward[] | undefined {
  const room = SceneManager.in.room;
  if (isA(room, 'WorldRoom')) return use('WorldBossCon')?.getRankRewardList(room.bossId);
  if (isA(room, 'BossBefailRoom')) return befailRewards();
  if (!isA(room, 'LinkBossRoom')) return undefined;
  const { actId, bossId } = room;
  return use('DynamicActivityCon')?.getInfoById(actId)?.data?.getItemById(bossId)?.getRewardList();
}

export interface HomeBossExtraView extends PartsOf<typeof HomeBossExtraViewSkin> {}

/** Button that shows the rewards of a boss that many players fight together. */
export class HomeBossExtraView extends View {
  static override skin = 'HomeBossExtraViewSkin';

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.lookBtn, 'tap', () => {
      // The rewards are looked up at the tap, not in `update`, so they belong to the room the
      // player is in at that moment.
      const rows = rewards();
      if (rows?.length) UI.in.openUI('BossExtraRewardPreView', rows);
    });
  }

  override update(): void {
    const msgId = LABELS[SceneManager.in.sceneType];
    this.labelTxt.text = msgId ? Msg.getPHE(msgId) : '';
  }
}

classes.register('HomeBossExtraView', HomeBossExtraView);
