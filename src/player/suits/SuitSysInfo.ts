import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { SuitInfo } from './SuitInfo';

/** List of all suits. Features call `valueChange` after they have changed slots that count for a suit. */
export class SuitSysInfo {
  /** Suits in table order. */
  readonly suitInfoArr: readonly SuitInfo[];
  readonly #suits: ReadonlyMap<number, SuitInfo>;
  /** False while the suits are being created. They raise no events in this time. */
  private _isInitFinished = false;

  constructor() {
    this.suitInfoArr = Data.getData('SuitGroupData').map(row => new SuitInfo(this, row));
    this.#suits = new Map(this.suitInfoArr.map(suit => [suit.type, suit]));
    this.set_isInitFinished(true);
  }

  get isInitFinished(): boolean {
    return this._isInitFinished;
  }
  set_isInitFinished(isFinished: boolean): void {
    this._isInitFinished = isFinished;
  }

  getSuitInfoByType(type: number): SuitInfo | null {
    return this.#suits.get(type) ?? null;
  }

  valueChange(type: number, raisesEvent = true): void {
    this.#suits.get(type)?.updateCurIndex(raisesEvent);
  }

  /** Returns the IDs of the skills that suits add in fights. */
  getSuitSkills(): number[] {
    return this.suitInfoArr
      .toSorted((a, b) => a.type - b.type)
      .map(({ curSuitLevelInfo }) => curSuitLevelInfo)
      .filter(({ isActive, skillId, skilllv }) => isActive && skillId && skilllv)
      .map(({ skillId }) => skillId);
  }
}

classes.register('com.SuitSysInfo', SuitSysInfo);
