import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { Animator } from '#platform/engine/animation/Animator';
import type { TouchEvent } from '#platform/engine/events';
import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';
import type { Image } from '#platform/kit/Image';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import { Player } from '#player/Player';
import { plotRoom } from '#ui/ownRoomAgent';
import { SceneLoadingView } from './SceneLoadingView';
import type { PlotLoadingViewSkin } from './skins';

/** ID of the first battle. Only this battle shows pictures while its room is loading. */
const FIRST_BATTLE = 1;
const LAST_PICTURE = 4;
/** Number of animated pictures. They are shown before the other pictures, which don't move. */
const ANIMATED = 2;
const FADE_MS = 500;
const STAY_MS = 3000;

type Parts = Omit<PartsOf<typeof PlotLoadingViewSkin>, keyof SceneLoadingView>;

export interface PlotLoadingView extends Parts {}

/** Loading screen of plot rooms. Before the first battle, it shows four pictures. */
export class PlotLoadingView extends SceneLoadingView {
  static override skin = 'PlotLoadingViewSkin';
  /** Number of the current picture, starting at 1. 0 before the first picture. */
  #index = 0;
  #isWaiting = false;
  readonly #animators: (Animator | undefined)[] = [];

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', this.#onTap);
    this.addL(this.continueImg, 'tap', this.#onLeave);
  }

  override update(): void {
    this.touchEnabled = true;
    this.#showPictures(true);
    if (plotRoom()?.battleId === FIRST_BATTLE) this.#begin();
    else this.#finish();
    super.update();
  }

  #showPictures(isShown: boolean): void {
    this.loadGroup.visible = !isShown;
    this.plotGroup.visible = isShown;
  }

  #begin(): void {
    for (let index = 1; index <= LAST_PICTURE; index++) this.#groupOf(index).visible = false;
    this.#index = 0;
    for (const holder of [this.effect1, this.effect2]) holder.scaleX = holder.scaleY = 1.25;
    if (!this.#isWaiting) {
      this.#isWaiting = true;
      Tween.on(this.continueImg, { loop: true }).set({ x: 495 }).to({ x: 520 }, 500).to({ x: 495 }, 100);
    }
    this.#showNext();
  }

  #groupOf(index: number): Group {
    return [this.imageGroup1, this.imageGroup2, this.imageGroup3, this.imageGroup4][index - 1];
  }

  #stillOf(index: number): Image {
    return [this.image11, this.image21, this.image31, this.image41][index - 1];
  }

  #fadedOf(index: number): Image {
    return index <= ANIMATED ? [this.text1, this.text2][index - 1] : this.#stillOf(index);
  }

  #showNext(): void {
    const index = ++this.#index;
    this.#groupOf(index).visible = true;
    const faded = this.#fadedOf(index);
    if (index <= ANIMATED) {
      const name = `manhua_0${index}`;
      const holder = index === 1 ? this.effect1 : this.effect2;
      this.#animators[index] = RenderUtils.playAnimatorUrl(
        holder,
        this.#animators[index],
        name,
        name,
        'idle',
        ConstD.getAnimatorUrl(),
      );
      this.#stillOf(index).visible = false;
      faded.source = `ui_plotLoading_text_${index}_png`;
    } else faded.source = `ui_plotLoading_${index}1_jpg`;
    faded.alpha = 0;
    Tween.on(faded).to({ alpha: 1 }, FADE_MS).wait(STAY_MS).to({ alpha: 0 }, FADE_MS).call(this.#clear, this);
  }

  #clear(): void {
    const index = this.#index;
    if (index < 1) return;
    this.#groupOf(index).visible = false;
    this.#animators[index]?.unload();
    Tween.stop(this.#fadedOf(index));
    if (index >= LAST_PICTURE) this.#finish();
    else this.#showNext();
  }

  /**
   * Called after the last picture, or immediately if there are no pictures. Starts the battle. If the room is
   * still loading, shows the progress bar instead.
   */
  #finish(): void {
    this.#index = LAST_PICTURE + 1;
    const room = plotRoom();
    if (room) room.isEffectEnd = true;
    if (room?.isLoadEnd) {
      room.checkStartBattle();
      return;
    }
    // Touches still don't reach the scene, because the background blocks them.
    this.touchEnabled = false;
    this.#showPictures(false);
  }

  #onTap(): void {
    if (this.#index <= LAST_PICTURE) this.#clear();
  }

  #onLeave(event: TouchEvent): void {
    event.stop();
    if (this.#index <= LAST_PICTURE) this.#clear();
    Player.in?.exitScene();
  }

  protected override removeUI(): void {
    Tween.stop(this.continueImg);
    this.#isWaiting = false;
    for (let index = 1; index <= LAST_PICTURE; index++) {
      Tween.stop(this.#fadedOf(index));
      this.#animators[index]?.unload();
    }
  }
}

classes.register('PlotLoadingView', PlotLoadingView);
