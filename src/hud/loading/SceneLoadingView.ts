import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import type { LoadingView } from '#platform/resources/Loader';
import { Layer } from '#platform/views/LayerManager';
import { bottomInset } from '#ui/insets';
import { UIView } from '#ui/UIView';
import { reportProgress } from './reportProgress';
import type { SceneLoadingViewSkin } from './skins';

/** Latest tip, which isn't repeated immediately. */
let lastTip = '';
/** Milliseconds until the next tip. */
const TIP_TIME = 6000;

export interface SceneLoadingView extends PartsOf<typeof SceneLoadingViewSkin> {}

/** Covers the screen until a scene has loaded, and shows a tip. */
export class SceneLoadingView extends UIView implements LoadingView {
  static override skin = 'SceneLoadingViewSkin';
  override layerIndex = Layer.LOADING;
  override modalAlpha = 1;
  /** No new hour or rate sets the bar back. */
  /** Highest progress so far. The bar never moves back, although files can be added while loading. */
  #furthest = 0;

  constructor() {
    super();
    this.stretch();
  }

  protected override onStageResize(): void {
    super.onStageResize();
    this.footGroup.bottom = bottomInset();
    use('Login')?.setLoadBgSource(this.bgImg);
  }

  override update(): void {
    super.update();
    // Also closes the login's loading screen.
    use('Login')?.setLoadBgSource(this.bgImg);
    this.wordImg.bottom = 140;
    this.progressGroup.bottom = 40;
    this.versionGroup.visible = false;
    this.versionTxt.text = '';
    this.progressBar.value = this.#furthest = 0;
    this.setText('');
    this.#advise();
    this.addCycle(TIP_TIME, this.#advise);
  }

  #advise(): void {
    const tips = Msg.getContent('sys_load_tip2').split(',');
    const others = tips.filter(tip => tip !== lastTip);
    lastTip = others[Math.floor(Functor.random() * others.length)] ?? tips[0];
    this.tipTxt.runs = StringUtils.textToRichText(PHE.format(lastTip));
  }

  // Required by `LoadingView`. This view is opened and closed by its name instead.
  show(): void {}
  hide(): void {}

  setProgress(percent: number, loaded: number, total: number): void {
    reportProgress(percent);
    if (!this.hasSkin) return;
    this.progressBar.maximum = total;
    this.progressBar.minimum = 0;
    this.#furthest = Math.max(this.#furthest, total ? loaded / total : 0);
    this.progressBar.value = this.#furthest * total;
    const shown = Math.max(percent, 100 * this.#furthest);
    this.setText(Msg.getPHE('sys_wait_load_resource', ...[shown, loaded, total].map(Math.floor)));
  }

  setText(text?: string): void {
    if (this.hasSkin) this.progressLab.text = text ?? '';
  }

  waitOtherPlayer(): void {
    this.setText(Msg.getPHE('sys_wait_other_player'));
  }
}

classes.register('SceneLoadingView', SceneLoadingView, ['core.ILoadingView']);
