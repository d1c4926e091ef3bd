/*
 * Fills the screen with a background picture, a progress bar and a random tip. `update` puts bar,
 * texts and distances back to their start values, then `setProgress` moves the bar and hands the
 * percentage to `reportProgress`. `PlotLoadingView` extends the class and calls this `update` at
 * the end of its own.
 */
import { Login } from '#boot/Login';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { PartsOf } from '#platform/kit/skin';
import type { LoadingView } from '#platform/resources/Loader';
import { Layer } from '#platform/views/LayerManager';
import { bottomInset } from '#ui/insets';
import { UIView } from '#ui/UIView';
import { reportProgress } from './reportProgress';
import type { SceneLoadingViewSkin } from './skins';

export interface SceneLoadingView extends PartsOf<typeof SceneLoadingViewSkin> {}

/** Covers the screen while a scene is loading. Shows the progress and a tip. */
export class SceneLoadingView extends UIView implements LoadingView {
  static override skin = 'SceneLoadingViewSkin';
  override isRenewed = false;
  override layerIndex = Layer.LOADING;
  override modalAlpha = 1;

  constructor() {
    super();
    this.stretch();
  }

  protected override onStageResize(): void {
    this.footGroup.bottom = bottomInset();
    Login.setLoadBgSource(this.bgImg);
  }

  override update(): void {
    // This call also closes the loading screen of the login.
    Login.setLoadBgSource(this.bgImg);
    // Both distances are also set in the skin. Change them in both places, or this `update`
    // overwrites the skin.
    this.wordImg.bottom = 140;
    this.progressGroup.bottom = 40;
    this.versionGroup.visible = false;
    this.versionTxt.text = '';
    this.progressBar.value = 0;
    this.setText('');
    this.#showTip();
  }

  #showTip(): void {
    // Commas separate the tips, so a tip can't contain one. With four tips, a random number of
    // 0.74 gives 2.96, so index 2, the third tip.
    const tips = Msg.getContent('sys_load_tip2').split(',');
    const tip = tips[Math.floor(Functor.random() * tips.length)];
    this.tipTxt.markup = PHE.format(tip);
  }

  // `LoadingView` requires `show` and `hide`. They are empty, because this view is opened and closed by its
  // class name.
  show(): void {}
  hide(): void {}

  setProgress(percent: number, loaded: number, total: number): void {
    // Comes before the check of `hasSkin`, so that progress is reported even while there are no
    // parts to update.
    reportProgress(percent);
    if (!this.hasSkin) return;
    this.progressBar.maximum = total;
    this.progressBar.value = loaded;
    this.setText(Msg.getPHE('sys_wait_load_resource', ...[percent, loaded, total].map(Math.floor)));
  }

  /**
   * Text that arrives without a skin is dropped, not kept for later.
   */
  setText(text?: string): void {
    if (this.hasSkin) this.progressLab.text = text ?? '';
  }

  waitOtherPlayer(): void {
    this.setText(Msg.getPHE('sys_wait_other_player'));
  }
}

classes.register('SceneLoadingView', SceneLoadingView, ['core.ILoadingView']);
