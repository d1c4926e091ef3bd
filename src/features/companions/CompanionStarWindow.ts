/*
 * Lets the player raise the stars of the companion in `params` and compares the attributes of the
 * current star with those of the next one. A tap on the button only calls `raise`; the window
 * changes when the `moved` event arrives, which starts the run of the experience bar and redraws
 * the values that depend on the star. Subclasses pass their differences as a `StarWindowRow` and
 * draw the figure and the buffs themselves.
 */
import { ConstD } from '#data/ConstD';
import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import type { EventWith, Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { CommonUtils } from '#ui/CommonUtils';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { AttStyle, styled } from '#ui/widgets/attributes/styled';
import { BarRun, showBar } from '#ui/widgets/bars/BarRun';
import { showStars } from '#ui/widgets/starTiers';
import type { CompanionInfo } from './CompanionInfo';
import type { CompanionMove } from './CompanionTrack';
import type { StarWindowSkin } from './skins';

/**
 * Star progress in the form that the window needs, whatever the record itself looks like. `exp`
 * fills the bar and `consumeNumber` is its full length.
 */
interface Stars {
  readonly star: number;
  readonly nextStar: number;
  readonly exp: number;
  readonly consumeNumber: number;
  readonly isFullLevel: boolean;
  readonly curAtts: Prop[];
  readonly nextAtts: Prop[];
}

/** Properties in which the subclasses of `CompanionStarWindow` differ. */
interface StarWindowRow<R extends CompanionInfo> {
  /** Event that is raised when the server has sent all companions. */
  readonly loaded: EventWith<undefined>;
  /** Event that is raised when the stars of a companion have changed. */
  readonly moved: EventWith<CompanionMove>;
  /** Code of the red point on `upStarBtn`. */
  readonly red: number;
  /** Name of the background image. */
  readonly ground: string;
  /**
   * Called anew whenever values are needed, so it must return the present state of the record.
   */
  readonly starsOf: (record: R) => Stars;
  readonly raise: (id: number) => unknown;
}

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface CompanionStarWindow<R extends CompanionInfo>
  extends Omit<PartsOf<typeof StarWindowSkin>, 'panelBottomView'> {}

/** Window in which the player raises a companion's stars. Shows the attributes of the current and the next star. */
export abstract class CompanionStarWindow<R extends CompanionInfo> extends DialogView<R> {
  declare commands: EventWith<CompanionMove | undefined>[];
  readonly #run = new BarRun();

  /**
   * The events differ between subclasses, so `commands` is set here and not in a field
   * initializer. The field is declared with `declare`, which keeps it from being initialized
   * separately.
   */
  constructor(private readonly row: StarWindowRow<R>) {
    super();
    this.commands = [row.loaded, row.moved];
  }

  protected abstract showFigure(record: R): void;
  protected abstract disposeFigure(): void;
  /** Shows the buffs that depend on the stars. */
  protected showBuffs(_record: R): void {}

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.upStarBtn, () => {
      if (this.params) this.row.raise(this.params.id);
    });
    this.addL(this.getLabBtn, 'tap', () => {
      // For an inactive companion this is the activation item, because `get_costItemId` then
      // returns the activation cost. Without a record or a known item, no window opens.
      const item = this.params && CommonUtils.getCostItem(this.params.get_costItemId('star'));
      if (item) UI.in.openUI('BuyMaterialWindow', { item });
    });
  }

  override update(): void {
    const { params: record, row } = this;
    if (!record) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg(row.ground));
    this.nameTxt.text = record.name;
    this.qualityView.quality = record.quality;
    this.showFigure(record);
    this.#showStep(record);
    // Ends a run that is still going, so that it can't move the bar after the line below has set
    // it to the current values.
    this.#run.stop();
    const { consumeNumber, exp } = row.starsOf(record);
    showBar(this.expBar, consumeNumber, exp);
    this.bindItem(this.upStarBtn, row.red, [record.id]);
  }

  /**
   * Redraws what depends on the star but leaves the bar alone, because this also runs as a
   * callback while `BarRun` is moving the bar.
   */
  #showStep(record: R): void {
    const { star, nextStar, curAtts, nextAtts } = this.row.starsOf(record);
    this.invalidateState();
    showStars(this.starList, star);
    this.curStarTxt.text = Msg.getPHE('common_star_desc_1', star);
    this.nextStarTxt.text = Msg.getPHE('common_star_desc_1', nextStar);
    this.curPropList.collection = styled(curAtts, AttStyle.NOW);
    this.nextPropList.collection = styled(nextAtts, AttStyle.NEXT);
    this.costView.itemId_1 = record.get_costItemId('star');
    this.costView.costNum_1 = record.get_costItemNum('star');
    this.showBuffs(record);
  }

  override command(...[code, move]: Heard<this>): void {
    const { params: record, row } = this;
    // The complete list has arrived, so everything is drawn again, without an animation.
    if (code === row.loaded) this.update();
    else if (record && move?.idArr.includes(record.id)) {
      // A function and not a number, because the length of the bar can differ from star to star.
      // Each call reads it from the record again.
      const need = () => row.starsOf(record).consumeNumber;
      this.#run.start(this.expBar, move, need, () => this.#showStep(record));
    }
  }

  protected override getCurrentState(): string {
    // Without a record the result is undefined, which leads to `notFullLevel_state`.
    const isFull = this.params && this.row.starsOf(this.params).isFullLevel;
    return isFull ? 'fullLevel_state' : 'notFullLevel_state';
  }

  protected override removeUI(): void {
    // The run is stopped first, so that its callback can't redraw a window whose figure is already
    // disposed of.
    this.#run.stop();
    this.disposeFigure();
  }
}
