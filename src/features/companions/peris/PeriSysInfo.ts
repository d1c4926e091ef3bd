/*
 * Creates one record per row of `SpiritData` and names the events for loading and for a change of
 * the peri in battle. Each record gets this set as its parent. The peri in battle is read from the
 * player, with 0 when there is no player.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import { CompanionSysInfo } from '../CompanionSysInfo';
import { PeriInfo } from './PeriInfo';

/** Records of all peris, including those that the player doesn't own. */
export class PeriSysInfo extends CompanionSysInfo<PeriInfo> {
  constructor() {
    super({ loaded: Events.perisLoaded, fielded: Events.periSent });
    this.fill(Data.getData('SpiritData'), row => new PeriInfo(this, row));
  }

  protected override get fieldedId(): number {
    return Player.in?.upPeriId ?? 0;
  }

  getPeriInfoById(id: number | undefined): PeriInfo | undefined {
    return this.getInfoById(id);
  }
  get periInfoArr(): PeriInfo[] {
    return this.infoArr;
  }
  get upPeriId(): number {
    return this.upId;
  }
  set_upPeriId(id: number): void {
    this.set_upId(id);
  }

  get totalLevelAbility(): number {
    // Adds up over `all`, not over the list that `periInfoArr` returns.
    return this.all.reduce((sum, { levelInfo }) => sum + levelInfo.ability, 0);
  }
  /** Total power that all peris get from their boundaries (ranks). */
  get totalStarAbility(): number {
    return this.all.reduce((sum, { starInfo }) => sum + starInfo.ability, 0);
  }
}

classes.register('com.PeriSysInfo', PeriSysInfo);
