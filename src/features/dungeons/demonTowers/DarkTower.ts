/*
 * Connects the shared logic of `Tower` to the calls of the dark tower. The `req...` fields point
 * to methods of `Tower`, which check the conditions and then use the `send...` methods here to
 * send the request. Answers arrive at the `on...` fields, which point to the shared handlers that
 * update the state.
 */
import { classes } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import type { RedCheck } from '#player/PlayerCom';
import type { darkTowerCalls } from './calls';
import { DARK } from './kinds';
import { Tower } from './Tower';
import { DarkTowerData } from './TowerStage';
import type { TowerRow } from './tables';

export class DarkTower extends Tower implements Handles<typeof darkTowerCalls> {
  static in: DarkTower | undefined;
  protected readonly kind = DARK;
  protected override readonly redChecks: readonly RedCheck[] = [[DARK.red, () => this.checkReward()]];

  protected makeStage(row: TowerRow): DarkTowerData {
    return new DarkTowerData(row);
  }
  protected sendEnter(towerId: number): void {
    this.owner.hall.reqEnterDarkTower(towerId);
  }
  protected sendBoss(index: number): void {
    this.owner.hall.reqDarkTowerBoss(index);
  }
  protected sendTakeAll(): void {
    this.owner.hall.reqGetDarkTowerAward();
  }

  /**
   * These fields hold unbound methods, so they must be called on the instance, as in
   * `tower.reqDarkTowerBoss(1)`.
   */
  readonly reqEnterDarkTower = this.enter;
  readonly reqDarkTowerBoss = this.callBoss;
  readonly reqGetDarkTowerAward = this.takeAll;

  readonly onDarkTowerInfo = this.loaded;
  readonly onEnterDarkTower = this.entered;
  readonly onDarkTowerBagChange = this.bagChanged;
  readonly onDarkTowerBoss = this.bossCalled;
  readonly onDarkTowerBossKilled = this.bossKilled;
  readonly on_darkTowerPower = this.powerChanged;
}

classes.register('com.DarkTower', DarkTower);
