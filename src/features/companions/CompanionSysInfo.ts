import { App } from '#platform/core/App';
import { isNewNumber } from '#platform/core/isNewNumber';
import type { CompanionInfo, CompanionSystem } from './CompanionInfo';
import { inListOrder, ranked } from './companionOrder';
import type { CompanionRow } from './tables';

interface Codes {
  /** Event that is raised when the server has sent all companions. */
  readonly loaded: string;
  /** Event that is raised when the companion in battle has changed. */
  readonly fielded: string;
}

/** Records of all companions of one kind, such as pets. */
export abstract class CompanionSysInfo<R extends CompanionInfo> implements CompanionSystem {
  readonly #records = new Map<number, R>();
  private _isInitFinished = false;
  #upId = 0;
  private _curSelectedId: number | undefined;

  constructor(private readonly codes: Codes) {}

  /** Creates the records. Leaves out companions that players can't own. */
  protected fill<T extends CompanionRow>(rows: readonly T[], make: (row: T) => R): void {
    for (const row of rows) if (row.isStorage === 1) this.#records.set(row.id, make(row));
  }

  /** ID of the companion in battle, read from the player's properties. */
  protected abstract readonly fieldedId: number;

  protected get all(): R[] {
    return [...this.#records.values()];
  }

  getInfoById(id: number | undefined): R | undefined {
    return this.#records.get(id ?? 0);
  }

  /** Companions in the order in which the lists show them. */
  get infoArr(): R[] {
    return inListOrder(this.all);
  }

  /**
   * Returns the companions for a line-up in king honor: first those that all players can use (`freeIds`), then the
   * player's other active companions.
   */
  gloryKingDatas(freeIds?: readonly number[] | null): R[] {
    const free = (freeIds ?? []).flatMap(id => this.getInfoById(id) ?? []);
    const own = this.all.filter(info => info.isActive && !free.includes(info));
    return [...ranked(free), ...ranked(own)];
  }

  get ability(): number {
    return this.all.reduce((sum, { ability }) => sum + ability, 0);
  }

  get isActivateAny(): boolean {
    return this.all.some(({ isActive }) => isActive);
  }

  get isInitFinished(): boolean {
    return this._isInitFinished;
  }
  set_isInitFinished(flag: boolean): void {
    if (flag === this._isInitFinished) return;
    this._isInitFinished = flag;
    if (!flag) return;
    this.set_upId(this.fieldedId);
    App.dispatch(this.codes.loaded);
  }

  /** ID of the companion that is selected on all pages. 0, −1 or undefined if none is selected. */
  get curSelectedId(): number | undefined {
    return this._curSelectedId;
  }
  set_curSelectedId(id: number): void {
    if (isNewNumber(id, this._curSelectedId)) this._curSelectedId = id;
  }

  /** ID of the companion in battle; 0 for none. */
  get upId(): number {
    return this.#upId;
  }
  set_upId(id: number): void {
    const old = this.#upId;
    if (!isNewNumber(id, old)) return;
    this.#upId = id;
    this.set_curSelectedId(id);
    const info = this.getInfoById(id);
    if (info) info.isFirstActive = false;
    if (this._isInitFinished) App.dispatch(this.codes.fielded, { idArr: [old, id] });
  }
}
