import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';
import { UI } from '#ui/UI';
import { PlayerCom } from '../PlayerCom';
import { FuncInfo } from './FuncInfo';
import { NewFunction } from './NewFunction';
import { ShowType } from './tables';

const WINDOW = 'FuncNewWindow';

/** Names of the windows that certain icons of game features open, by the `funcId` of the icon. */
const VIEWS: Readonly<Record<number, string>> = {
  10026: 'FUNC_PRE_VIEW',
  [Feature.SLOT_MACHINE]: 'SlotMachineView',
};

/** Announces the next game features before they open, and each game feature that has opened. */
export class Func extends PlayerCom {
  static in: Func | undefined;

  /** ID of the plot room that the player enters when a game feature opens, by the feature's `funcId`. */
  readonly plotIdMap = new Map<number, number>();
  readonly #infos = new Map<number, FuncInfo>();
  readonly #byShowType = new Map<number, FuncInfo[]>();
  /** `funcId` of the game features whose announcement waits until the current announcement has closed. */
  private _waitFuncs: number[] = [];

  constructor() {
    super();
    for (const row of Data.getData('OpenFunctionData')) this.#infos.set(row.id, new FuncInfo(row));
    for (const info of this.#infos.values()) {
      for (const type of info.isShowType ?? []) {
        this.#byShowType.set(type, [...(this.#byShowType.get(type) ?? []), info]);
      }
    }
    for (const list of this.#byShowType.values()) list.sort((a, b) => a.forecastList - b.forecastList);
    for (const { id, triggerFuncId } of Data.getData('StoryGuidanceData')) {
      if (triggerFuncId) this.plotIdMap.set(triggerFuncId, id);
    }
  }

  override onCreate(): void {
    super.onCreate();
    this.addL(Events.windowClosed, ({ className }) => {
      if (className === WINDOW) this.#openNext();
    });
  }

  getInfoById(funcId: number): FuncInfo | undefined {
    return this.#infos.get(funcId);
  }

  getFuncsByType(showType: number): readonly FuncInfo[] {
    return this.#byShowType.get(showType) ?? [];
  }

  getForeshowInNormal(): FuncInfo | undefined {
    return this.#nextOf(ShowType.NORMAL);
  }

  getForeshowInTarget(): FuncInfo | undefined {
    return this.#nextOf(ShowType.TARGET);
  }

  getFuncViewKey(funcId: number): string | undefined {
    return VIEWS[funcId];
  }

  /** Called when a game feature has opened for the first time. */
  openUIById(funcId: number): void {
    const info = this.getInfoById(funcId);
    if (!info) return;
    if (!info.openShow) this.checkReqPlot(funcId);
    else if (!UI.in.isOpen(WINDOW)) this.#announce(info);
    else if (!this._waitFuncs.includes(funcId)) this._waitFuncs.push(funcId);
  }

  /** Enters the plot room of the game feature, if there is one. */
  checkReqPlot(funcId: number): void {
    const roomId = this.plotIdMap.get(funcId);
    if (roomId) this.owner.hall.reqEnterPlotRoom(roomId);
  }

  #nextOf(showType: number): FuncInfo | undefined {
    return this.getFuncsByType(showType).find(({ id }) => !NewFunction.isOpen(id));
  }

  #openNext(): void {
    // All windows close when the connection is lost. The waiting announcements must not open then.
    if (!GameService.connected) this._waitFuncs = [];
    const next = this._waitFuncs.shift();
    if (next) this.#announce(this.getInfoById(next));
  }

  #announce(info: FuncInfo | undefined): void {
    UI.in.openUI(WINDOW, info);
  }
}

classes.register('com.Func', Func);
