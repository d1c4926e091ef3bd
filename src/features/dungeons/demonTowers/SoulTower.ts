/*
 * Connects the shared logic of `Tower` to the calls of the soul tower. Requests run through the
 * checks in `Tower` and return to the `send...` methods here, and answers go straight to the
 * shared handlers.
 */
import { classes } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import type { RedCheck } from '#player/PlayerCom';
import type { soulTowerCalls } from './calls';
import { SOUL } from './kinds';
import { Tower } from './Tower';
import { SoulTowerData } from './TowerStage';
import type { TowerRow } from './tables';

export class SoulTower extends Tower implements Handles<typeof soulTowerCalls> {
  static in: SoulTower | undefined;
  /**
   * Set only after the constructor of `Tower` has finished, so that constructor and the field
   * initializers there can't read it.
   */
  protected readonly kind = SOUL;
  protected override readonly redChecks: readonly RedCheck[] = [[SOUL.red, () => this.checkReward()]];

  protected makeStage(row: TowerRow): SoulTowerData {
    return new SoulTowerData(row);
  }
  protected sendEnter(towerId: number): void {
    this.owner.hall.reqEnterSoulTower(towerId);
  }
  protected sendBoss(index: number): void {
    this.owner.hall.reqSoulTowerBoss(index);
  }
  protected sendTakeAll(): void {
    this.owner.hall.reqGetSoulTowerAward();
  }

  /** Enters the stage `towerId`, or the highest allowed stage if the ID is missing. */
  reqEnterSoulTower(towerId?: number): void {
    // `||` treats 0 like a missing ID. `getMaxId` returns at least 1, so stage 1 is requested even
    // if all stages are locked.
    this.enter(towerId || this.getMaxId());
  }
  readonly reqSoulTowerBoss = this.callBoss;
  readonly reqGetSoulTowerAward = this.takeAll;

  readonly onSoulTowerInfo = this.loaded;
  readonly onEnterSoulTower = this.entered;
  readonly onSoulTowerBagChange = this.bagChanged;
  readonly onSoulTowerBoss = this.bossCalled;
  readonly onSoulTowerBossKilled = this.bossKilled;
  readonly on_soulTowerPower = this.powerChanged;
}

classes.register('com.SoulTower', SoulTower);
