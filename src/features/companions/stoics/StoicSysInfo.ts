import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import type { CompanionSystem } from '../CompanionInfo';
import { StoicInfo } from './StoicInfo';

/** ID of the only stoic that a player can own. */
const OWN = 1;

const byQuality = (a: StoicInfo, b: StoicInfo) => b.quality - a.quality || a.id - b.id;

export class StoicSysInfo implements CompanionSystem {
  readonly stoicInfoArr: readonly StoicInfo[];
  private _isInitFinished = false;
  #upStoicId = 0;

  constructor() {
    this.stoicInfoArr = Data.getData('ArmorGuiseData').map(row => new StoicInfo(this, row));
  }

  getStoicInfoById(id: number | undefined): StoicInfo | undefined {
    return this.stoicInfoArr.find(stoic => stoic.id === id);
  }
  get curStoicInfo(): StoicInfo | undefined {
    return this.getStoicInfoById(OWN);
  }

  get isInitFinished(): boolean {
    return this._isInitFinished;
  }
  set_isInitFinished(flag: boolean): void {
    if (flag === this._isInitFinished) return;
    this._isInitFinished = flag;
    if (!flag) return;
    this.set_upStoicId(Player.in?.upStoicId ?? 0);
    App.dispatch(Events.stoicsLoaded);
  }

  /** ID of the stoic in battle; 0 for none. */
  get upId(): number {
    return this.#upStoicId;
  }
  /** Unused in this project, but kept for extensions. */
  get upStoicId(): number {
    return this.#upStoicId;
  }
  set_upStoicId(id: number): void {
    if (Number.isFinite(id)) this.#upStoicId = id;
  }

  #sum(of: (stoic: StoicInfo) => number): number {
    return this.stoicInfoArr.reduce((sum, stoic) => sum + of(stoic), 0);
  }
  /** Unused in this project, but kept for extensions. */
  get ability(): number {
    return this.#sum(({ ability }) => ability);
  }
  get totalLevelAbility(): number {
    return this.#sum(({ levelInfo }) => levelInfo.ability);
  }
  get totalEnchantAbility(): number {
    return this.#sum(({ enchantModuleInfo }) => enchantModuleInfo.ability);
  }
  get isActivateAny(): boolean {
    return this.stoicInfoArr.some(({ isActive }) => isActive);
  }

  /**
   * Returns copies of the stoics for a line-up in king honor, one for each level that changes the skill. The stoics
   * that all players can use (`freeIds`) come first.
   */
  gloryKingDatas(freeIds?: readonly number[] | null, freeLevel = 0): StoicInfo[] {
    const free = (freeIds ?? []).flatMap(id => this.getStoicInfoById(id) ?? []);
    const own = this.stoicInfoArr.filter(stoic => !free.includes(stoic));
    const upTo = (stoic: StoicInfo, max: number) =>
      stoic.levelInfo.appearanceLevelArr.flatMap(level =>
        level <= max ? stoic.getStoicInfoByLevel(level) : [],
      );
    return [
      ...free.flatMap(stoic => upTo(stoic, Math.max(stoic.level, freeLevel))).sort(byQuality),
      ...own.flatMap(stoic => upTo(stoic, stoic.level)).sort(byQuality),
    ];
  }
}

classes.register('com.StoicSysInfo', StoicSysInfo);
