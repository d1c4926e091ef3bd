import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { classes, type Of, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { GameService } from '#platform/core/remote/GameService';
import { GCManager } from '#platform/resources/GCManager';
import { inTurn, isOnRoad, When } from '#ui/inTurn';
import { PlayerCom } from '../PlayerCom';
import { dueFunctions } from './dueFunctions';
import { FuncInfo } from './FuncInfo';
import { NewFunction } from './NewFunction';
import { ShowType } from './tables';

const WINDOW = 'FuncNewWindow';
/** Milliseconds. */
const READS = 1500;

/** Icons of the main interface that have no view of their own. */
const VIEWS: Readonly<Record<number, string>> = { 10026: 'FUNC_PRE_VIEW', 71127: 'SlotMachineView' };

/** What is announced of functions, and the celebration of each that opens. */
export class Func extends PlayerCom {
  static in: Func | undefined = undefined;

  /** The room in which a function's plot plays, by function. */
  readonly plotIdMap = new Map<number, number>();
  private readonly infos = new Map<number, FuncInfo>();
  private readonly byShowType = new Map<number, FuncInfo[]>();
  /** What is celebrated now. */
  private shown: { info: FuncInfo | undefined; since: number } = { info: undefined, since: 0 };
  /** Functions that opened while another was celebrated. */
  private _waitFuncs: number[] = [];
  /** Of a connection that was lost before their turn, and whose they are. */
  private static missed = { rid: 0, funcIds: [] as number[] };

  constructor() {
    super();
    for (const row of Data.getData('OpenFunctionData')) this.infos.set(row.id, new FuncInfo(row));
    for (const info of this.infos.values()) {
      for (const type of info.isShowType ?? []) {
        this.byShowType.set(type, [...(this.byShowType.get(type) ?? []), info]);
      }
    }
    for (const list of this.byShowType.values()) list.sort((a, b) => a.forecastList - b.forecastList);
    for (const { id, triggerFuncId } of Data.getData('StoryGuidanceData')) {
      if (triggerFuncId) this.plotIdMap.set(triggerFuncId, id);
    }
  }

  override onCreate(): void {
    super.onCreate();
    this.addL(Events.windowClosed, ({ className }) => {
      if (className !== WINDOW) return;
      const { info, since } = this.shown;
      this.shown = { info: undefined, since: 0 };
      // He has been called to another place before he could read it.
      if (info && engineTime() - since < READS && !isOnRoad()) this.celebrate(info);
      this.openNext();
    });
    this.addL(Events.windowOpened, ({ className }) => this.noteVisit(className));
    const { rid, funcIds } = Func.missed;
    if (rid !== this.owner.rid || !funcIds.length) return;
    inTurn(() => {
      for (const id of funcIds) tellGift(this.infos.get(id)!);
    }, When.FIGHT);
  }

  /** They aren't celebrated any more, but their gifts are in his bag. */
  override onDestroy(): void {
    Func.missed = { rid: this.owner.rid, funcIds: [...dueFunctions.keys()] };
    dueFunctions.clear();
    super.onDestroy();
  }

  /** He has opened a window, or a function's page: what he finds before its turn needs no celebration, which would have named its gift. */
  noteVisit(place: string | number): void {
    for (const [id, window] of dueFunctions) {
      if (place !== window && place !== id) continue;
      dueFunctions.delete(id);
      tellGift(this.infos.get(id)!);
    }
  }

  getInfoById(funcId: number): FuncInfo | undefined {
    return this.infos.get(funcId);
  }

  getFuncsByType(showType: number): readonly FuncInfo[] {
    return this.byShowType.get(showType) ?? [];
  }

  getForeshowInNormal(): FuncInfo | undefined {
    return this.nextOf(ShowType.NORMAL);
  }

  getForeshowInTarget(): FuncInfo | undefined {
    return this.nextOf(ShowType.TARGET);
  }

  getFuncViewKey(funcId: number): string | undefined {
    return VIEWS[funcId];
  }

  /** The function has just opened for the first time. */
  openUIById(funcId: number): void {
    const info = this.getInfoById(funcId);
    if (!info) return;
    if (!info.openShow) this.checkReqPlot(funcId);
    else if (!use('UI')?.isOpen(WINDOW)) this.celebrate(info);
    else if (!this._waitFuncs.includes(funcId)) this._waitFuncs.push(funcId);
  }

  /** Its plot begins, where it has one. */
  checkReqPlot(funcId: number): void {
    const roomId = this.plotIdMap.get(funcId);
    if (roomId) this.owner.hall.reqEnterPlotRoom(roomId);
  }

  private nextOf(showType: number): FuncInfo | undefined {
    return this.getFuncsByType(showType).find(({ id }) => !NewFunction.isOpen(id));
  }

  private openNext(): void {
    // All windows close when a lost connection is made anew, and none of them may come back by itself.
    if (!GameService.connected) this._waitFuncs = [];
    const next = this._waitFuncs.shift();
    if (next) this.celebrate(this.getInfoById(next));
  }

  /** It waits until he sees the fight: there is the button to which its icon flies, and from there its story may take him away. */
  private celebrate(info: FuncInfo | undefined): void {
    if (!info) return;
    // What is celebrated for two seconds has its pictures there at once, however long it waits.
    const pictures = [info.icon, info.titleRes].map(icon => icon && ConstD.getOpenFunctionIcon(String(icon)));
    for (const picture of pictures) GCManager.use(this.hashCode, picture);
    // A window opens with its first page.
    dueFunctions.set(info.id, String(info.linkProcess).replace(/:0$/, ''));
    inTurn(() => {
      if (dueFunctions.delete(info.id)) {
        this.shown = { info, since: engineTime() };
        use('UI')?.openUI(WINDOW, info);
      } else {
        this.checkReqPlot(info.id);
        this.openNext();
      }
      for (const picture of pictures) GCManager.unuse(this.hashCode, picture);
    }, When.FIGHT);
  }
}

function tellGift({ openReward }: FuncInfo): void {
  for (const item of DropGroupUtils.getAllDropItems(openReward)) {
    const { id, itemTipsColorName, num, icon } = item as Of<'Item'>;
    if (CurrencyConstD.getCurrencyTypeByItemId(id)) continue;
    use('SystemAlertManager')?.showGainItemAlert({ itemColorName: itemTipsColorName, num, icon });
  }
}

classes.register('com.Func', Func);
