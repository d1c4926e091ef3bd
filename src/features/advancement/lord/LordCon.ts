/*
 * Creates one `HeadInfo` for each portrait ID when the component is created and keeps the objects
 * for its lifetime. The map serves lookups by ID, the sorted array serves display, and both hold
 * the same objects. Change requests go out through the owner's `hall`.
 */
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { PlayerCom } from '#player/PlayerCom';
import { HeadInfo } from './HeadInfo';
import { isNameAllowed } from './names';

/** Lists the portraits, and requests changes of the player's portrait and name. */
export class LordCon extends PlayerCom {
  static in: LordCon | undefined;
  private readonly _headInfoDic = new Map<number, HeadInfo>();
  private _headInfoArr: readonly HeadInfo[] = [];

  override onCreate(): void {
    super.onCreate();
    this.buildHeadInfo();
  }

  private buildHeadInfo(): void {
    for (const { id } of Data.getData('LeaderHeadPic')) this._headInfoDic.set(id, new HeadInfo(id));
    // The array is built from the finished map, so an ID that occurs in two rows still appears
    // once.
    this._headInfoArr = [...this._headInfoDic.values()].sort((a, b) => a.id - b.id);
  }

  /** Portraits, sorted by ID. */
  get headInfoArr(): readonly HeadInfo[] {
    return this._headInfoArr;
  }
  getHeroInfoById(id: number): HeadInfo | undefined {
    return this._headInfoDic.get(id);
  }
  /**
   * Undefined if the owner's `icon` matches no portrait row, so callers must handle that case.
   */
  get curHeadInfo(): HeadInfo | undefined {
    return this.getHeroInfoById(this.owner.icon);
  }

  changeIcon(id: number): void {
    this.owner.hall.changeIcon(id);
  }
  changeName(name: string): void {
    if (isNameAllowed(name)) this.owner.hall.changeName(name);
  }
}

classes.register('com.LordCon', LordCon);
