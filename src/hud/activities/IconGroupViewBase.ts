import { Data } from '#data/Data';
import * as Events from '#framework/events';
import type { EventCode } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Heard } from '#platform/core/heard';
import { Group } from '#platform/kit/Group';
import { NewFunction } from '#player/functions/NewFunction';
import { FunctionState, UnOpenShow } from '#player/functions/tables';
import { GameStatic } from '#ui/GameStatic';
import { ActivityIconView } from './ActivityIconView';
import { IconGrid, type Step } from './IconGrid';

/**
 * Milliseconds between a state change of a game feature and the animation of its icon. If the state changes
 * again meanwhile, only the last change is shown.
 */
const DELAY = 500;
/** Values of the column `functionLocation` for icons outside of the home city. */
const MAIN_PLACES = [5, 6, 7];

const range = (length: number): number[] => Array.from({ length }, (_, index) => index);

/**
 * Group of icons for game features. Contains the features whose column `functionLocation` includes
 * `LocationType`. The skin that contains the group sets the public fields.
 */
export class IconGroupViewBase extends IconGrid<ActivityIconView> {
  static override skin = 'IconGroupSkin';

  IsHomeCity = false;
  LocationType = 0;
  /**
   * Order of the slots as three letters, such as "LUR". The first slot is at the left (L) or right (R), and
   * at the top (U) or bottom (D). The slots are filled by rows (R) or by columns (C).
   */
  PositionParam = '';
  /** Number of rows. 0 means as many as needed. */
  MaxRow = 0;
  /** Number of columns. 0 means as many as needed. */
  MaxColumn = 0;
  RowGap = 0;
  ColumnGap = 0;
  IsSmallIcon = false;

  iconGroup!: Group;
  /**
   * Positions of the slots in the order in which they are filled. Each inner array is one row or one column.
   */
  positionArray: { readonly x: number; readonly y: number }[][] = [];
  readonly #delays = new Map<number, number>();
  override commands: EventCode[] = [Events.functionStateChanged];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override get queue() {
    return this.IsHomeCity ? GameStatic.cityIconQueue : GameStatic.mainIconQueue;
  }

  protected override get holder(): Group {
    return this.iconGroup;
  }

  get iconNumber(): number {
    return this.MaxRow * this.MaxColumn;
  }

  protected override initUI(): void {
    this.queue.clear(true);
    this.iconGroup ??= this.addChildAt(new Group(), 0);
    this.iconGroup.touchEnabled = false;
    const rows = Data.getData('OpenFunctionData')
      .filter(({ functionLocation }) => functionLocation?.includes(this.LocationType))
      .sort((a, b) => (a.functionList ?? 0) - (b.functionList ?? 0));
    for (const { id, functionLocation } of rows) {
      const icon = new ActivityIconView();
      if (this.IsSmallIcon) icon.skinName = 'ActivitySmallIconSkin';
      else if (functionLocation?.some(place => MAIN_PLACES.includes(place)))
        icon.skinName = 'ActivityIconMainSkin';
      icon.locationType = this.LocationType;
      icon.funcId = id;
      this.addIcon(icon);
    }
    this.#makeSlots();
  }

  #makeSlots(): void {
    const count = this.icons.length;
    const code = this.PositionParam.toUpperCase();
    if (!this.MaxRow && !this.MaxColumn) {
      if (code[2] === 'R') this.MaxRow = 1;
      else this.MaxColumn = 1;
    }
    this.MaxColumn ||= Math.ceil(count / this.MaxRow);
    this.MaxRow ||= Math.ceil(count / this.MaxColumn);
    const { MaxRow, MaxColumn, RowGap, ColumnGap } = this;
    const [across, down, order] = /^[LR][UD][RC]$/.test(code) ? code : 'LUR';
    const slot = (row: number, column: number) => ({
      x: (across === 'L' ? column : MaxColumn - 1 - column) * ColumnGap,
      y: (down === 'U' ? row : MaxRow - 1 - row) * RowGap,
    });
    this.positionArray =
      order === 'R'
        ? range(MaxRow).map(row => range(MaxColumn).map(column => slot(row, column)))
        : range(MaxColumn).map(column => range(MaxRow).map(row => slot(row, column)));
  }

  getPositionByIndex(index: number): { readonly x: number; readonly y: number } | undefined {
    return index >= 0 && index < this.iconNumber ? this.positionArray.flat()[index] : undefined;
  }

  protected override isToShow({ funcId, cfg }: ActivityIconView): boolean {
    if (NewFunction.isOpen(funcId)) return NewFunction.isShow(funcId);
    return !!cfg && cfg.unOpenShowType !== UnOpenShow.HIDDEN;
  }

  /** Unused in this project, but kept for extensions. */
  calculateIndex(funcId?: number): ActivityIconView | undefined {
    const icon = funcId ? this.#iconOf(funcId) : undefined;
    this.updateStates(icon);
    return icon;
  }

  #iconOf(funcId: number): ActivityIconView | undefined {
    return this.icons.find(icon => icon.funcId === funcId);
  }

  override update(): void {
    this.initOpenActivities();
  }

  initOpenActivities(): void {
    this.layOut();
    this.queue.next();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code !== Events.functionStateChanged) return;
    const { funcId, state, isFirst, special } = data;
    clearTimeout(this.#delays.get(funcId));
    const act = () => {
      this.#delays.delete(funcId);
      if (!this.#iconOf(funcId)) return;
      if (isFirst && state === FunctionState.OPEN)
        this.queue.addAsync(this.openActivity.bind(this), funcId, special);
      else if (!isFirst && state === FunctionState.OPEN)
        this.queue.addAsync(this.toOpenActivity.bind(this), funcId);
      else if (!isFirst && state === FunctionState.HIDDEN)
        this.queue.addAsync(this.toHideActivity.bind(this), funcId);
    };
    this.#delays.set(funcId, Functor.delay(act, DELAY));
  }

  /**
   * Called when a game feature opens for the first time. If `special` is set, its icon first waits in the
   * middle of the screen.
   */
  openActivity(funcId: number, special = false): void {
    this.runStep('open', funcId, special);
  }

  toOpenActivity(funcId: number): void {
    this.runStep('show', funcId);
  }

  toHideActivity(funcId: number): void {
    this.runStep('hide', funcId);
  }

  protected runStep(step: Step, funcId: number, waits = false): void {
    this.run(step, this.#iconOf(funcId), waits);
  }

  protected override removeUI(): void {
    for (const delay of this.#delays.values()) clearTimeout(delay);
    this.#delays.clear();
    super.removeUI();
  }
}

classes.register('IconGroupViewBase', IconGroupViewBase);
