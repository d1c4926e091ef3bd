import { classes, use } from '../core/classes';
import { Component } from '../kit/Component';
import { Image } from '../kit/Image';
import { Layer } from './LayerManager';
import { viewing } from './viewing';

const ON_SCENE: readonly number[] = [Layer.BOTTOM_UI, Layer.SCENE_PANEL];

/** Dims what lies below a window and keeps touches from it. */
class Cover extends Component {
  override get taps() {
    return 'alone' as const;
  }

  constructor() {
    super();
    this.inLayout = false;
    this.touchChildren = false;
    const shade = new Image();
    shade.frame = 'cover';
    shade.left = shade.right = shade.top = shade.bottom = 0;
    this.addChild(shade);
  }
}

/** A window: opened with parameters, shown on a layer, over a cover of its own. */
export class UIViewBase<P = any> extends viewing(Component) {
  /** Registered name and resource groups, set by the view manager. */
  className = '';
  resourceList: readonly string[] | undefined = undefined;
  params: P | undefined = undefined;
  /** True from inside `onOpenUI` until inside `onCloseUI`. */
  isShow = false;

  /** 0 for the common one. The settings below are read at each showing. */
  layerIndex = 0;
  modal = true;
  modalAlpha = 0.6;
  isCenter = true;
  centerOffsetV = 0;
  /** A tap outside the window closes it. */
  autoClose = false;

  /** On the scene one fights. */
  override get taps() {
    return ON_SCENE.includes(this.layerIndex) ? undefined : 'together';
  }

  #cover: Cover | undefined = undefined;
  #closing = false;

  /** At every opening, before any refresh; may choose another skin. */
  protected onOpen(): void {}

  /** Whatever closed the window. */
  protected onClose(): void {}

  onOpenUI(params?: P): void {
    this.params = params;
    this.isShow = true;
    this.onOpen();
    this.buildSkin();
    if (this.stage) this.updateIfReady();
  }

  onCloseUI(): void {
    this.#closing = this.isShow;
    this.isShow = false;
  }

  /** The player's closing; the view manager closes by name and never comes through here. */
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

  /** The layer under the window that hears taps outside it. Not used by the client itself. */
  get closeBg(): Component | undefined {
    return this.#cover;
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
    this.#cover.children[0].alpha = this.modal ? this.modalAlpha : 0;
    this.addChildAt(this.#cover, 0);
    this.#cover.addListener('tap', this.#onOutside, this);
    this.addL(this.stage!, 'resize', this.invalidateLayout);
    this.#fitCover();
  }

  #onOutside(): void {
    if (this.autoClose) this.close();
  }

  /** Over the whole stage, wherever the window stands. */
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
