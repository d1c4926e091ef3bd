import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom } from '#player/PlayerCom';
import { StrongInfo } from './StrongInfo';

/** Recommends features with which the player can gain power or experience. */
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

  /**
   * Returns the recommendation with this ID. Its stars and power are from the last call of
   * `getStrongsByType`.
   */
  getStrongInfo(id: number): StrongInfo | undefined {
    return this.#infos.get(id);
  }

  /**
   * Updates and returns the recommendations of the page `pageType`, sorted by priority, then by stars. If
   * `excludePage` is true, uses all other pages instead. Leaves out locked features.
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

  /**
   * ID of the first recommendation that lists places to get material, or 0. `StrongItem` shows these places
   * without a tap.
   */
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
