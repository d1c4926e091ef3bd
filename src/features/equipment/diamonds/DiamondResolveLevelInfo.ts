import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { Player } from '#player/Player';
import type { DiamondSysInfo } from './DiamondSysInfo';

type Row = Loaded<'EquipDecomposeLevelData'>;

/** Level that the player gains by dismantling equipment. */
export class DiamondResolveLevelInfo {
  level = 1;
  /** Experience gained since the current level was reached. */
  exp = 0;

  constructor(private readonly sysInfo: DiamondSysInfo) {}

  get #row(): Row | undefined {
    return Data.getItem('EquipDecomposeLevelData', this.level);
  }
  get isFullLevel(): boolean {
    return !Data.getItem('EquipDecomposeLevelData', this.level + 1);
  }
  get needExp(): number {
    return this.#row?.upexp ?? 0;
  }
  get totalExp(): number {
    return this.#row?.exp ?? 0;
  }
  get curAtts(): Prop[] {
    return PropUtils.getPropsByCfg(this.#row?.items);
  }
  get ability(): number {
    return AbilityUtils.calculateAttListAbility(this.curAtts);
  }

  /** Sets the level and the total experience. If an argument is missing, uses the player's current value. */
  setLevelAndExp(level?: number | null, exp?: number | null): void {
    const player = Player.in;
    const previous = this.level;
    this.level = level ?? player?.decompLv ?? 1;
    this.exp = (exp ?? player?.decompExp ?? 0) - this.totalExp;
    if (this.level !== previous) use('DiamondCon')?.updateResolveProp();
    if (this.sysInfo.get_isInit()) App.dispatch(Events.diamondResolveRaised);
  }
}
