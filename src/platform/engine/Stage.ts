import { DisplayContainer } from './DisplayContainer';
import { Touch } from './Touch';

/** "showAll" keeps the design's shape and leaves bars; "fixedWidth" fills the screen and grows in height. */
export type ScaleMode = 'showAll' | 'fixedWidth';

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
    this.fit(this.#screen.width, this.#screen.height);
  }

  /** Pixels of the page for each design point. */
  get pageScale(): number {
    const { width, height } = this.#screen;
    if (!width || !height) return 1;
    const across = width / this.contentWidth;
    return this.#scaleMode === 'showAll' ? Math.min(across, height / this.contentHeight) : across;
  }

  /** Takes the room that the page has. */
  fit(width: number, height: number): void {
    this.#screen = { width, height };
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
