import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import type { EventWith, Heard } from '#platform/core/heard';
import type { CheckBox } from '#platform/kit/CheckBox';
import type { Component } from '#platform/kit/Component';
import type { Group } from '#platform/kit/Group';
import type { List } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { TrackMove } from '#player/growth/LevelTrack';
import { CommonUtils } from '#ui/CommonUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { BarRun, showExp } from '#ui/widgets/bars/BarRun';
import type { CompanionEvent, CompanionInfo } from './CompanionInfo';
import type { CompanionSysInfo } from './CompanionSysInfo';
import type { CommonPageSkin } from './skins';

/** Format of a cost. Shows only the needed amount; the colour shows whether the player has enough. */
export const COST_FORM = '{color:$2}{$1}{/color}';
/** Name of the window that presents a new companion. While this window is open, the page hides its own figure. */
const CELEBRATION = 'ShareView';

/** Properties in which the companion pages differ. */
interface PageRow<R extends CompanionInfo> {
  /** `kind` parameter for `get_costItemId`. */
  readonly cost: string;
  /** Code of the red points on the companions' icons. */
  readonly iconRed: number;
  /** Name of the method that tells whether a companion has a red point. The arrows beside the list use this method. */
  readonly redCheck: keyof R & string;
  /** Code of the red point on `battleBtn`. */
  readonly fieldingRed?: number;
  readonly bar: (record: R) => { readonly exp: number; readonly need: number };
  readonly isFull: (record: R) => boolean;
  /** Events that update the page. */
  readonly codes: {
    /** Event that is raised when the server has sent all companions. */
    readonly loaded: EventWith<undefined>;
    /** Event that is raised when a companion was activated. */
    readonly activated?: EventWith<CompanionEvent>;
    /** Event that is raised when the level, stars or experience that the page shows have changed. */
    readonly moved: EventWith<TrackMove>;
    /** Event that is raised when the companion in battle has changed. */
    readonly fielded?: EventWith<CompanionEvent>;
  };
}

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface CompanionPage<R extends CompanionInfo> extends PartsOf<typeof CommonPageSkin> {
  readonly battleBtn?: Component;
}

/**
 * Page on which the player raises one property of a companion, such as its level or stars. `sysInfo` stores which
 * companion is selected, so that all pages of the window show the same one.
 */
export abstract class CompanionPage<R extends CompanionInfo> extends StackViewBase {
  declare commands: EventWith<object | undefined>[];
  protected abstract readonly sysInfo: CompanionSysInfo<R> | undefined;
  /** Group that contains the companion's figure. */
  protected abstract readonly stand: Group;
  /** Name of the background image. */
  protected readonly ground: string = 'co_bg_4';
  readonly #run = new BarRun();

  constructor(protected readonly page: PageRow<R>) {
    super();
    const { loaded, activated, moved, fielded } = page.codes;
    // An activation opens the window `CELEBRATION`. When this window closes, the page shows the companion's figure
    // again.
    const closed = activated && Events.windowClosed;
    this.commands = [loaded, activated, moved, fielded, closed].filter(code => code !== undefined);
  }

  protected abstract showFigure(record: R): void;
  protected abstract disposeFigure(): void;
  /** Shows the parts that change when the companion gets a new level or star, such as its skills. */
  protected showGrowth(_record: R): void {}
  /** Shows the red points of the buttons. */
  protected bindReds(_record: R): void {}

  get selected(): R | undefined {
    return this.isReady ? (this.#list.selectedItem as R | undefined) : undefined;
  }

  get #list(): List {
    return this.tweenListView.itemList;
  }

  protected override initUI(): void {
    this.#list.itemRenderer = 'ComBattleHeadItem';
  }

  protected override addUI(): void {
    super.addUI();
    this.stand.visible = true;
    this.tweenListView.checkFuncTionName = this.page.redCheck;
    this.costView.costForm_2 = COST_FORM;
    this.addL(this.#list, 'change', this.showSelected);
    this.onAction(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onAction(this.getLinkBtn, this.#getMaterial);
  }

  /** Calls `action` with the selected companion when the player taps the button. */
  protected onAction(button: Component | undefined, action: (record: R) => unknown): void {
    if (!button) return;
    this.onTap(button, () => this.#withSelected(action));
  }

  /**
   * Registers `action` as a function that guides can call. Its parameters are the selected companion and the guide's
   * own parameters.
   */
  protected onGuide(name: string, action: (record: R, ...values: any[]) => unknown): void {
    this.regGuide(name, (...values) => this.#withSelected(action, ...values));
  }

  #withSelected<V extends unknown[]>(action: (record: R, ...values: V) => unknown, ...values: V): void {
    const { selected } = this;
    if (selected) action.call(this, selected, ...values);
  }

  /**
   * Clears the check box for buying missing material, unless `isKept` is true. Returns a function that tells whether
   * the client may buy the material: the box must be visible and checked.
   */
  protected followAutoBuy(box: CheckBox, isKept = false): () => boolean {
    if (!isKept) box.selected = false;
    this.onAction(box, () => {
      if (box.selected) Prompt.msgId('auto_buy_item_with_ingot');
    });
    return () => !!box.stage && box.selected;
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg(this.ground));
    this.showList();
    this.showSelected();
  }

  protected showList(): void {
    const { sysInfo } = this;
    const records = sysInfo?.infoArr ?? [];
    for (const record of records) record.redPointType = this.page.iconRed;
    this.#list.collection = records;
    this.#list.selectedIndex = Math.max(
      0,
      records.findIndex(({ id }) => id === this.preferredId),
    );
  }

  /** ID of the companion that is selected when the page opens. */
  protected get preferredId(): number | undefined {
    return this.sysInfo?.curSelectedId;
  }

  protected showSelected(): void {
    this.invalidateState();
    const { selected } = this;
    if (!selected) return;
    this.#run.stop();
    this.showFigure(selected);
    this.scoreTxt.text = String(selected.score);
    this.qualityView.quality = selected.quality;
    this.nameTxt.text = selected.name;
    this.showExp(selected);
    this.showStep(selected);
    this.bindReds(selected);
    const { battleBtn, page } = this;
    if (battleBtn && page.fieldingRed) this.bindItem(battleBtn, page.fieldingRed, [selected.id]);
  }

  protected showExp(record: R): void {
    const { exp, need } = this.page.bar(record);
    showExp(this.expBar, this.page.isFull(record), need, exp);
  }

  protected showStep(record: R): void {
    this.showPower(record);
    const { cost } = this.page;
    this.costView.itemId_1 = record.get_costItemId(cost);
    this.costView.costNum_1 = record.get_costItemNum(cost);
    this.showGrowth(record);
  }

  protected showMoney(record: R): void {
    const { cost } = this.page;
    this.costView.currencyId_2 = record.get_costItemId(cost, 2);
    this.costView.costNum_2 = record.get_costItemNum(cost, 2);
  }

  /** Returns the power that the page shows. */
  protected powerOf(record: R): number {
    return record.ability;
  }

  protected showPower(record: R & { readonly level?: number }): void {
    this.powerNumView.text = Math.round(this.powerOf(record));
    this.lvTxt.text = Msg.getPHE('common_level_desc', record.level ?? 0);
    this.totalPowerTxt.text = String(Math.round(this.sysInfo?.ability ?? 0));
  }

  override commitState(): void {
    const { selected, battleBtn } = this;
    if (battleBtn) battleBtn.visible = !!selected?.isActive && !selected.isBattle;
    super.commitState();
  }

  protected override getCurrentState(): string {
    const { selected } = this;
    if (!selected?.isActive) return 'notActive_state';
    return this.page.isFull(selected) ? 'fullLevel_state' : 'active_state';
  }

  override command(...[code, data]: Heard<this>): void {
    const { selected, page } = this;
    if (data && 'idArr' in data && !(selected && data.idArr.includes(selected.id)))
      this.showOthers(data.idArr);
    else if (code === page.codes.loaded) this.update();
    else if (code === page.codes.fielded) this.#onFielded();
    else if (code === Events.windowClosed) this.stand.visible ||= data.className === CELEBRATION;
    else if (selected) this.onChange(code, selected, data as TrackMove);
  }

  /** Called when only companions that aren't selected have changed. Updates their icons and the total power. */
  protected showOthers(ids: readonly number[]): void {
    for (const id of ids) this.#list.collection?.refreshItem(this.sysInfo?.getInfoById(id));
    if (this.selected) this.showPower(this.selected);
  }

  #onFielded(): void {
    const { selected } = this;
    this.showList();
    if (this.selected === selected) this.invalidateState();
    else this.showSelected();
  }

  /** Called when the level, stars or state of the selected companion have changed. */
  protected onChange(code: string, record: R, move: TrackMove): void {
    this.#list.collection?.refreshItem(record);
    this.invalidateState();
    if (code === this.page.codes.moved) {
      const need = () => this.page.bar(record).need;
      const onStep = () => this.showStep(record);
      this.#run.start(this.expBar, move, need, onStep, () => this.showExp(record));
    } else {
      if (code === this.page.codes.activated) this.stand.visible = !UI.in.isOpen(CELEBRATION);
      this.showStep(record);
    }
  }

  #getMaterial(record: R): void {
    const { id, num } = record.costFor(this.page.cost);
    const held = BagItems.in?.getItemNumByItemId(id) ?? 0;
    UI.in.openUI('BuyMaterialWindow', { item: CommonUtils.getCostItem(id), num: num - held });
  }

  protected override removeUI(): void {
    this.sysInfo?.set_curSelectedId(this.selected?.id ?? 0);
    this.#run.stop();
    this.disposeFigure();
  }
}
