import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { FetterInfo } from './FetterInfo';

/** Records of all bonds. */
export class FetterSysInfo {
  readonly infoArr: readonly FetterInfo[];
  /** Qualities for the filter of the bond list. The first entry is 0 and stands for all qualities. */
  readonly qualityArr: readonly number[];
  readonly #byItem = new Map<number, FetterInfo[]>();
  #isInit = false;

  constructor() {
    this.infoArr = Data.getData('ChainData').map(row => new FetterInfo(this, row));
    const colors = new Set(this.infoArr.map(({ color }) => color));
    this.qualityArr = [0, ...[...colors].sort((a, b) => a - b)];
    for (const chain of this.infoArr) {
      for (const { activationItem } of chain.assistInfoArr) {
        this.#byItem.set(activationItem, [...this.getInfoArrByItemId(activationItem), chain]);
      }
    }
  }

  getInfoById(id: number): FetterInfo | undefined {
    return this.infoArr.find(chain => chain.id === id);
  }
  getInfoArrByQuality(quality: number): readonly FetterInfo[] {
    return quality ? this.infoArr.filter(({ color }) => color === quality) : this.infoArr;
  }
  /** Returns the bonds of a companion. `itemId` is the item that activates the companion. */
  getInfoArrByItemId(itemId: number): FetterInfo[] {
    return this.#byItem.get(itemId) ?? [];
  }

  /** Whether the server has sent the state of the bonds. */
  get_isInit(): boolean {
    return this.#isInit;
  }
  set_isInit(flag: boolean): void {
    if (flag === this.#isInit) return;
    this.#isInit = flag;
    if (flag) App.dispatch(Events.chainsKnown);
  }
}

classes.register('com.FetterSysInfo', FetterSysInfo);
