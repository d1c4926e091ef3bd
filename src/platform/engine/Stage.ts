import { DisplayContainer } from './DisplayContainer';
import { Touch } from './Touch';

/**
 * "showAll" keeps the proportions of the design, so parts of the screen can stay empty. "fixedWidth" fills the screen,
 * so the height of the stage depends on the screen.
 */
export type ScaleMode = 'showAll' | 'fixedWidth';

/** Heights covered by a notch or a system bar at the upper and lower edge of the screen. */
export interface Insets {
  readonly top: number;
  readonly bottom: number;
}

const NONE: Insets = { top: 0, bottom: 0 };

declare module './events' {
  interface DisplayEvents {
    /** The page has become visible again. */
    activate: DisplayEvent;
    /** The page has been hidden, for example because the player has opened another app. */
    deactivate: DisplayEvent;
  }
}

/** The root of all display objects. Its coordinates are design pixels, which don't depend on the screen's size. */
export class Stage extends DisplayContainer {
  stageWidth: number;
  stageHeight: number;
  frameRate = 60;
  /** Maximum number of simultaneous touches. Unused in this project, but kept for extensions. */
  maxTouches = 1;
  /** Preferred orientation of the device. Unused in this project, but kept for extensions. */
  orientation: 'portrait' | 'auto' = 'auto';
  readonly touch = new Touch(this);
  #scaleMode: ScaleMode = 'showAll';
  #screen = { width: 0, height: 0 };
  #covered: Insets = NONE;

  constructor(
    readonly contentWidth = 750,
    readonly contentHeight = 1206,
  ) {
    super();
    this.stageWidth = contentWidth;
    this.stageHeight = contentHeight;
    this.stage = this;
    this.arrived = true;
  }

  get scaleMode(): ScaleMode {
    return this.#scaleMode;
  }
  set scaleMode(value: ScaleMode) {
    if (value === this.#scaleMode) return;
    this.#scaleMode = value;
    this.fit(this.#screen.width, this.#screen.height, this.#covered);
  }

  /** Size of a design pixel in pixels of the page. */
  get pageScale(): number {
    const { width, height } = this.#screen;
    if (!width || !height) return 1;
    const across = width / this.contentWidth;
    if (this.#scaleMode === 'fixedWidth') return across;
    // The stage is centred, so the empty bars above and below it have the same height. Each bar has to cover the larger
    // inset.
    const bars = 2 * Math.max(this.#covered.top, this.#covered.bottom);
    return Math.min(across, Math.max(1, height - bars) / this.contentHeight);
  }

  /** True if the design, scaled to the width of the screen, would be higher than the uncovered part of the screen. */
  get isScreenSquat(): boolean {
    const { width, height } = this.#screen;
    const free = height - this.#covered.top - this.#covered.bottom;
    return width > 0 && Math.round((free * this.contentWidth) / width) < this.contentHeight;
  }

  /**
   * Heights in design pixels that a notch or a system bar covers. With "showAll" they are 0, because that mode places
   * the stage between the covered areas.
   */
  get insets(): Insets {
    if (this.#scaleMode === 'showAll') return NONE;
    const { top, bottom } = this.#covered;
    return { top: Math.round(top / this.pageScale), bottom: Math.round(bottom / this.pageScale) };
  }

  /** Adapts the stage to the size of the page. All values are in pixels of the page. */
  fit(width: number, height: number, covered = NONE): void {
    this.#screen = { width, height };
    this.#covered = covered;
    const fillsScreen = this.#scaleMode === 'fixedWidth' && width > 0 && height > 0;
    const stageHeight = fillsScreen ? Math.round(height / this.pageScale) : this.contentHeight;
    this.stageWidth = this.contentWidth;
    this.stageHeight = stageHeight;
    this.dispatch('resize');
  }

  override hits(): boolean {
    return true;
  }
}
