import { classes, use } from '../core/classes';
import { isTapped } from '../core/remote/answers';
import { screen } from '../engine/screen';
import { Component } from '../kit/Component';
import { Image } from '../kit/Image';
import { Layer } from './LayerManager';
import { viewing } from './viewing';

/** Layers of views that belong to the scene and don't cover it. */
const ON_SCENE: readonly number[] = [Layer.BOTTOM_UI, Layer.SCENE_PANEL];

/** Milliseconds for which a decision that nobody has asked for ignores touches; see `isDecision`. */
const UNEXPECTED_MS = 1000;

/** Darkens everything below a window and blocks touches. */
class Cover extends Component {
  readonly shade = new Image();

  constructor() {
    super();
    this.inLayout = false;
    this.touchChildren = false;
    this.shade.frame = 'cover';
    this.shade.left = this.shade.right = this.shade.top = this.shade.bottom = 0;
    this.addChild(this.shade);
  }
}

/**
 * Base class of windows. A window is opened with parameters and shown on a layer. By default, a dark cover behind the
 * window blocks touches.
 */
export class UIViewBase<P = any> extends viewing(Component) {
  /** Registered name of the window. The view manager sets this name when it opens the window. */
  className = '';
  resourceList: readonly string[] | undefined = undefined;
  params: P | undefined = undefined;
  /** True from `onOpenUI` until `onCloseUI`. */
  isShow = false;

  /** ID of the layer on which the window is shown. 0 means `FLOAT_PANEL`. */
  layerIndex = 0;
  modal = true;
  modalAlpha = 0.6;
  isCenter = true;
  centerOffsetV = 0;
  /** True if a tap outside closes the window. */
  autoClose = false;
  /**
   * True if the buttons of the window pay or agree to something. If the window opens by itself, it then ignores touches for
   * a second, because the player may still be tapping what was there before.
   */
  isDecision = false;
  /** False if a refresh would restart a countdown or an animation of the window; see `renewAll`. */
  isRenewed = true;

  #cover: Cover | undefined = undefined;
  #closing = false;

  /** Only ignores touches for a moment if the view is a window. The player knows the views that belong to the scene. */
  override noteVisible(isVisible: boolean): void {
    if (!ON_SCENE.includes(this.layerIndex)) super.noteVisible(isVisible);
  }

  /** Called at each opening, before `update`. Can change the skin. */
  protected onOpen(): void {}

  /** Called each time the window is closed. */
  protected onClose(): void {}

  onOpenUI(params?: P): void {
    this.params = params;
    this.isShow = true;
    if (!ON_SCENE.includes(this.layerIndex))
      screen.stage?.touch.ignore(this.isDecision && !isTapped() ? UNEXPECTED_MS : undefined);
    this.onOpen();
    this.buildSkin();
    if (this.stage) this.updateIfReady();
  }

  onCloseUI(): void {
    if (!ON_SCENE.includes(this.layerIndex)) this.stage?.touch.ignore();
    this.#closing = this.isShow;
    this.isShow = false;
  }

  /** Closes the window. The view manager can also close a window by its name, without calling this method. */
  close(): void {
    const manager = use('UI');
    if (this.className && manager) {
      manager.closeUI(this.className);
      return;
    }
    if (!this.isShow) return;
    this.onCloseUI();
    this.parent?.removeChild(this);
  }

  protected override onAddedToStage(): void {
    if (this.isCenter && this.left === undefined && this.right === undefined) {
      this.horizontalCenter = 0;
      this.verticalCenter = this.centerOffsetV;
    }
    this.#showCover();
    super.onAddedToStage();
  }

  protected override onRemovedFromStage(): void {
    if (this.#closing) {
      this.#closing = false;
      this.onClose();
    }
    super.onRemovedFromStage();
  }

  #showCover(): void {
    if (!this.modal && !this.autoClose) {
      if (this.#cover) this.removeChild(this.#cover);
      return;
    }
    this.#cover ??= new Cover();
    this.#cover.shade.alpha = this.modal ? this.modalAlpha : 0;
    this.addChildAt(this.#cover, 0);
    this.#cover.addListener('tap', this.#onOutside, this);
    this.addL(this.stage!, 'resize', this.invalidateLayout);
    this.#fitCover();
  }

  #onOutside(): void {
    if (this.autoClose) this.close();
  }

  /** Covers the whole stage, regardless of the window's position. */
  #fitCover(): void {
    const { stage } = this;
    if (!this.#cover || !stage) return;
    const corner = this.toLocal({ x: 0, y: 0 });
    this.#cover.x = corner.x;
    this.#cover.y = corner.y;
    this.#cover.width = stage.stageWidth;
    this.#cover.height = stage.stageHeight;
  }

  protected override resized(width: number, height: number): void {
    super.resized(width, height);
    this.#fitCover();
  }
}

classes.register('core.UIViewBase', UIViewBase);
