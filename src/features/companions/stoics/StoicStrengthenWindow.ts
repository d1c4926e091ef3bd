/*
 * Shows the strengthening level of the current stoic and sends requests to raise it. `update` puts
 * all values in place at once, while a raise reported to `command` is played by `BarRun`, which
 * moves the experience bar and has the texts redrawn through `#showStep`. Both the run and the
 * figure last beyond a single call and are ended in `removeUI`.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { BarRun, showBar } from '#ui/widgets/bars/BarRun';
import { Red, StoicCon } from './StoicCon';
import { StoicFigure } from './StoicFigure';
import type { StoicInfo } from './StoicInfo';
import type { StoicStrengthenWindowSkin } from './skins';

export interface StoicStrengthenWindow extends PartsOf<typeof StoicStrengthenWindowSkin> {}

/** Window in which the player strengthens the enchantments: by one step, or by all steps up to the next level. */
export class StoicStrengthenWindow extends DialogView {
  static override skin = 'StoicStrengthenWindowSkin';
  override commands = [Events.stoicsLoaded, Events.enchantmentStrengthened];
  /** Both figures are larger here than on the pages. */
  readonly #figure = new StoicFigure(2, 0.9);
  readonly #run = new BarRun();

  get #stoic(): StoicInfo | undefined {
    return StoicCon.in?.stoicSysInfo.curStoicInfo;
  }
  get #track() {
    return this.#stoic?.enchantModuleInfo.strengthenInfo;
  }

  protected override initUI(): void {
    // `BarRun` moves this bar, so the bar's own sliding is switched off.
    this.expBar.slideDuration = 0;
    this.expBar.isOverToplimit = false;
  }

  protected override addUI(): void {
    super.addUI();
    const { autoCheckBox } = this;
    // Automatic buying has to be ticked anew each time the UI is added.
    autoCheckBox.selected = false;
    this.onTap(this.lookBtn, () => {
      if (this.#track) UI.in.openUI('CommonPropView', { propArr: this.#track.curAtts });
    });
    this.onTap(this.upLevelBtn, () => {
      // The stoic and the tick are read at the time of the tap, so the request matches what the
      // player sees then.
      if (this.#stoic) StoicCon.in?.stoicFmeLvUp(this.#stoic.id, autoCheckBox.selected);
    });
    this.onTap(this.autoUpLevelBtn, () => {
      if (this.#stoic) StoicCon.in?.stoicFmeLvUpAll(this.#stoic.id, autoCheckBox.selected);
    });
    this.onTap(autoCheckBox, () => {
      // The message about automatic buying appears when the box is ticked, not when the tick is
      // removed.
      if (autoCheckBox.selected) Prompt.msgId('auto_buy_item_with_ingot');
    });
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    this.invalidateState();
    const stoic = this.#stoic;
    if (!stoic) return;
    const { needExp, exp } = stoic.enchantModuleInfo.strengthenInfo;
    this.#figure.show(this, stoic.getLevelInfoByLevel(stoic.showImgId));
    // A run that is still going must end before the current values are set, or it would move the
    // bar on from outdated ones.
    this.#run.stop();
    this.#showStep();
    showBar(this.expBar, needExp, exp);
    this.bindItem(this.upLevelBtn, Red.STRENGTHEN);
    this.bindItem(this.autoUpLevelBtn, Red.STRENGTHEN);
  }

  /**
   * Kept apart from the bar, because `update` calls it directly and a run calls it as a callback.
   */
  #showStep(): void {
    const track = this.#track;
    if (!track) return;
    this.nameTxt.text = track.name;
    this.lvTxt.text = Msg.getPHE('common_level_desc', track.level);
    this.powerNumView.text = Math.round(track.ability);
    this.costView.itemId_1 = track.consumeItem;
    this.costView.costNum_1 = track.consumeNumber;
  }

  override command(...[code, move]: Heard<this>): void {
    const stoic = this.#stoic;
    // An event for other stoics is dropped. `stoicsLoaded` has no payload, so it passes and leads
    // to a full redraw without animation.
    if (!stoic || (move?.idArr && !move.idArr.includes(stoic.id))) return;
    if (code === Events.stoicsLoaded) {
      this.update();
      return;
    }
    const track = stoic.enchantModuleInfo.strengthenInfo;
    if (track.isFullLevel) this.invalidateState();
    // Each level can need a different amount of experience, so the run asks for it by level. The
    // answer comes from a preview without an owner, which leaves the real track unchanged.
    const need = (level: number) => track.getStrenthenInfo(level).needExp;
    this.#run.start(this.expBar, move, need, () => this.#showStep());
  }

  protected override getCurrentState(): string {
    // Without a stoic, the state for a level that isn't full applies.
    return this.#track?.isFullLevel ? 'fullLevel_state' : 'notFullLevel_state';
  }

  protected override removeUI(): void {
    // Stops the run first, so that it doesn't go on changing the bar and texts of a closed window.
    this.#run.stop();
    this.#figure.dispose(this);
  }
}

classes.register('StoicStrengthenWindow', StoicStrengthenWindow);
