import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { SoulTowerBossItem1Skin } from './skins';
import type { SoulReward } from './TowerStage';

const MARKS = { 1: 'soulTower_first', 2: 'soulTower_random' } as const;

export interface SoulTowerBossItem1 extends PartsOf<typeof SoulTowerBossItem1Skin> {}

/** Cell of a reward. A label tells whether the reward is for the first kill or a random drop. */
export class SoulTowerBossItem1 extends ItemView<SoulReward | undefined> {
  override update(): void {
    this.item.data = this.data?.item;
    show(this.labImg, !!this.data);
    if (this.data) this.updateImage(this.labImg, MARKS[this.data.type]);
  }
}

classes.register('SoulTowerBossItem1', SoulTowerBossItem1);
