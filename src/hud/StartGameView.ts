/*
 * Lets the player leave by the button or wait for a countdown, and both end in `startGame`, which
 * closes the dialog. `update` fills the reward list and sets the seconds, then each tick lowers
 * them and rewrites the button's label.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { FIRST_PLOT } from './plot/tables';
import type { StartGameViewSkin } from './skins';

/** Seconds until the game starts, unless the tables contain START_GAME_AUTO_TIME. */
const DEFAULT_SECONDS = 5;

/**
 * Merges with the class of the same name, which types skin parts such as `startBtn` without
 * declaring fields for them.
 */
export interface StartGameView extends PartsOf<typeof StartGameViewSkin> {}

/**
 * Shows the rewards of the first plot and a start button. When the countdown ends, the game starts
 * automatically.
 */
export class StartGameView extends DialogView {
  static override skin = 'StartGameViewSkin';
  override autoDestroy = true;
  override centerOffsetV = -100;
  #secondsLeft = 0;

  protected override initUI(): void {
    this.itemList.layout = new GridLayout({ gap: 18 });
    this.itemList.params = GoodsItem_Base.LIST_STYLE_3;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.startBtn, this.startGame);
    this.regUI(this, 'KSYXMB');
    this.regUI(this.startBtn, 'KSYXMB-KSYXAN');
    this.regGuide('StartGameView.startGame', this.startGame);
  }

  override update(): void {
    this.updateImage(this.bg, ConstD.getBgUrl('start_bg'));
    // Because of `||`, a value of 0 in the tables also gives 5 seconds.
    this.#secondsLeft = Data.getSystemParam('START_GAME_AUTO_TIME') || DEFAULT_SECONDS;
    this.addCycle(1000, this.#onSecond);
    // A missing row or a row without `dropGroupId` gives group 0.
    const { dropGroupId = 0 } = Data.getItem('StoryData', FIRST_PLOT) ?? {};
    this.itemList.collection = DropGroupUtils.getAllDropItems(dropGroupId);
    this.#showTime();
  }

  startGame(): void {
    this.close();
  }

  /**
   * Starting from 5, the label goes to 4, 3, 2, 1 and 0, and the fifth tick closes the dialog.
   */
  #onSecond(): void {
    this.#secondsLeft--;
    this.#showTime();
    if (this.#secondsLeft <= 0) this.startGame();
  }

  #showTime(): void {
    this.startBtn.label = Msg.getPHE('sys_start_game_btn', this.#secondsLeft);
  }
}

classes.register('StartGameView', StartGameView);
