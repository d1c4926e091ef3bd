import { DisplayContainer } from './DisplayContainer';
import { Touch } from './Touch';

/** "showAll" keeps the design's shape and leaves bars; "fixedWidth" fills the screen and grows in height. */
export type ScaleMode = 'showAll' | 'fixedWidth';

/** What a notch or a system bar covers at the upper and the lower edge. */
export interface Insets {
  readonly top: number;
  readonly bottom: number;
}

const NONE: Insets = { top: 0, bottom: 0 };

declare module './events' {
  interface DisplayEvents {
    /** The application got the focus, or lost it. */
    activate: DisplayEvent;
    deactivate: DisplayEvent;
  }
}

/** The root of everything that shows. Its coordinates are design points, whatever the screen's size. */
export class Stage extends DisplayContainer {
  stageWidth: number;
  stageHeight: number;
  frameRate = 60;
  /** Touch points at a time. */
  maxTouches = 1;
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

  /** Pixels of the page for each design point. */
  get pageScale(): number {
    const { width, height } = this.#screen;
    if (!width || !height) return 1;
    const across = width / this.contentWidth;
    if (this.#scaleMode === 'fixedWidth') return across;
    // The stage stands in the middle, so both bars are as high as the more covered edge.
    const bars = 2 * Math.max(this.#covered.top, this.#covered.bottom);
    return Math.min(across, Math.max(1, height - bars) / this.contentHeight);
  }

  /** Whether the design, as wide as the screen, would be higher than what is not covered of it. */
  get isScreenSquat(): boolean {
    const { width, height } = this.#screen;
    const free = height - this.#covered.top - this.#covered.bottom;
    return width > 0 && Math.round((free * this.contentWidth) / width) < this.contentHeight;
  }

  /** In design points. A stage that is shown whole keeps clear of them by itself. */
  get insets(): Insets {
    if (this.#scaleMode === 'showAll') return NONE;
    const { top, bottom } = this.#covered;
    return { top: Math.round(top / this.pageScale), bottom: Math.round(bottom / this.pageScale) };
  }

  /** Takes the room that the page has; all in its pixels. */
  fit(width: number, height: number, covered = NONE): void {
    this.#screen = { width, height };
    this.#covered = covered;
    const tall = this.#scaleMode === 'fixedWidth' && width > 0 && height > 0;
    const stageHeight = tall ? Math.round(height / this.pageScale) : this.contentHeight;
    this.stageWidth = this.contentWidth;
    this.stageHeight = stageHeight;
    this.dispatch('resize');
  }

  override hits(): boolean {
    return true;
  }
}
