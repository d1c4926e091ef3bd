import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import type { ActivityMgrData } from '#ui/tables';
import { exposeFields } from '../fields';
import { NewFunction } from '../functions/NewFunction';

/** Values of `preType`, which defines the announced event. */
export const PreType = { START: 1, DOUBLE_REWARDS: 2, ALWAYS_OPEN: 3 } as const;

/**
 * Values of `onGoing`. `ANNOUNCED`: the announcement stays until the activity ends. `BUTTON`: a button above the
 * menu is shown while the activity is open. 1, the default, means neither.
 */
export const OnGoing = { ANNOUNCED: 2, BUTTON: 3 } as const;

/** Returns whether the announced event is running: the activity, or its double rewards. */
export function isRunning(info: ActivityInfo): boolean {
  if (info.preType === PreType.START) return info.isInCycle;
  return info.preType === PreType.DOUBLE_REWARDS && info.isInDoubleCycle;
}

type Links = 'textLink' | 'btnLink' | 'shopLink';

export interface ActivityInfo extends Readonly<Required<Omit<ActivityMgrData, Links | 'onGoing'>>> {}

/** A recurring activity with its schedules. */
export class ActivityInfo {
  onGoing: number;
  #preCycleEndTime = Number.NaN;

  constructor(private readonly row: Partial<ActivityMgrData> = {}) {
    this.onGoing = row.onGoing ?? 1;
  }

  static {
    const none: readonly number[] = [];
    exposeFields(ActivityInfo, ({ row }) => row, {
      id: 0,
      type: 0,
      pageType: 0,
      funcId: 0,
      order: 0,
      res: '',
      rules: '',
      showItems: none,
      cycleList: none,
      cycleDesc: '',
      doubleType: none,
      doubleDesc: '',
      preCycleIdArr: none,
      preType: 0,
      preLink: 0,
      preLinkParam: '',
      remindDuration: 0,
      textLinkParam: '',
      btnLinkParam: '',
      shopLinkParam: '',
      shopBtnSkin: '',
      crossLabel: false,
      linkId: 0,
    });
  }

  get textLinkType(): number {
    return this.row.textLink ?? 0;
  }
  get btnLinkType(): number {
    return this.row.btnLink ?? 0;
  }
  get shopLinkType(): number {
    return this.row.shopLink ?? 0;
  }

  get funcCfg(): Partial<Loaded<'OpenFunctionData'>> {
    return Data.getItem('OpenFunctionData', this.funcId) ?? {};
  }

  get showItemArr(): ItemLike[] {
    return this.showItems.flatMap(id => Item.getItemObject(0, id, 0) ?? []);
  }

  get isInCycle(): boolean {
    return isAnyOpen(this.cycleList);
  }
  get isInDoubleCycle(): boolean {
    return isAnyOpen(this.doubleType);
  }
  get isInPreCycle(): boolean {
    return isAnyOpen(this.preCycleIdArr);
  }

  /** Returns whether players of several servers take part in the activity. */
  get isLink(): boolean {
    if (this.crossLabel) return true;
    const link = this.linkId ? Data.getItem('LinkServerData', this.linkId) : undefined;
    return !!link && NewFunction.openServerDay() >= (link.days ?? 0);
  }

  /** End of the latest announcement on the server's clock, in milliseconds; NaN if nothing was announced. */
  get preCycleEndTime(): number {
    return this.#preCycleEndTime;
  }
  set preCycleEndTime(value: number) {
    if (Number.isFinite(value)) this.#preCycleEndTime = value;
  }

  get remindExpireTime(): number {
    return this.preCycleEndTime + this.remindDuration * 1000;
  }
}

const isAnyOpen = (cycles: readonly number[]): boolean =>
  cycles.some(id => CronUtils.instance.getDefaultStartTime(id));
