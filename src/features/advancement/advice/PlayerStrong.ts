import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom } from '#player/PlayerCom';
import { StrongInfo } from './StrongInfo';

/** Recommends the features that would add the most power. */
export class PlayerStrong extends PlayerCom {
  readonly #infos = new Map<number, StrongInfo>();
  #openSourceId = 0;

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('StrengthenDatas')) {
      const info = new StrongInfo();
      info.setCfgData(row);
      this.#infos.set(info.id, info);
    }
  }

  override onDestroy(): void {
    this.#infos.clear();
    this.#openSourceId = 0;
    super.onDestroy();
  }

  /** Returns the entry with this ID. Its stars and its power are those of the last calculation. */
  getStrongInfo(id: number): StrongInfo | undefined {
    return this.#infos.get(id);
  }

  /**
   * Calculates the stars of the available entries of the page `pageType`, and returns these entries sorted by
   * priority, then by stars. If `excludePage` is true, uses the entries of all other pages instead.
   */
  getStrongsByType(pageType: number, excludePage = false): StrongInfo[] {
    const infos = [...this.#infos.values()].filter(
      info =>
        (info.pageType === pageType) !== excludePage && (!info.funcId || NewFunction.isOpen(info.funcId)),
    );
    for (const info of infos) info.updateStar();
    return infos.sort(
      (a, b) => a.youxianji - b.youxianji || b.curStar - a.curStar || b.openLv - a.openLv || a.id - b.id,
    );
  }

  /** ID of the first entry with sources, or 0. `StrongItem` shows the sources of this entry without a tap. */
  get openSourceId(): number {
    return this.#openSourceId;
  }

  calOpenSourceId(list: readonly StrongInfo[]): void {
    this.#openSourceId = list.find(info => info.hasSource)?.id ?? 0;
  }

  clearOpenSourceId(): void {
    this.#openSourceId = 0;
  }
}

classes.register('com.PlayerStrong', PlayerStrong);
