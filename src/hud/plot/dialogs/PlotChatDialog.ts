import * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Image } from '#platform/kit/Image';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { Callback } from '../events';
import type { PlotSpeakWindowSkin } from '../skins';
import { speakerOf } from '../speakerOf';

const DELAY_MS = 100;
const SLIDE_MS = 300;
/** Vertical distance between the upper edges of two consecutive speech bubbles, in pixels. */
const ROW_HEIGHT = 200;
const RIGHT = 1;
/** Horizontal position from which a speech bubble slides in on the left, in pixels. */
const START_LEFT = -800;
/**
 * Horizontal position from which a speech bubble slides in on the right, in pixels from the right edge of the
 * screen.
 */
const START_RIGHT = 200;
const CLOSE_TASK = 'PlotChatDialog.reqClosePlotDialog';

export interface PlotChatDialogItemL extends PartsOf<typeof PlotSpeakWindowSkin> {}

/** Speech bubble of a speaker on the left. */
export class PlotChatDialogItemL extends View {
  static override skin = 'PlotSpeakWindowSkin';

  constructor(text = '', actorId = 0) {
    super();
    this.buildSkin();
    this.heroName.text = speakerOf(actorId).name;
    this.talkLab.markup = text;
  }

  /** Does nothing, so that the player can tap quickly through a story. */
  override noteVisible(): void {}

  protected override removeUI(): void {
    Tween.stop(this);
  }
}

/** Speech bubble of a speaker on the right. */
export class PlotChatDialogItemR extends PlotChatDialogItemL {
  static override skin = 'PlotSpeakWindowSkin2';
}

/**
 * Shows speech bubbles in front of a dark transparent background. A new bubble moves the older bubbles up.
 */
export class PlotChatDialog extends View {
  /** All bubbles. The newest bubble is the first element. */
  readonly #bubbles: PlotChatDialogItemL[] = [];
  #callback: Callback | undefined;

  constructor() {
    super();
    this.stretch();
    this.addChild(
      Object.assign(new Image(), { frame: 'cover', alpha: 0.3, left: 0, right: 0, top: 0, bottom: 0 }),
    );
  }

  /** Does nothing; see `PlotChatDialogItemL`. */
  override noteVisible(): void {}

  /** Ends the previous dialog line and shows the new line in a new speech bubble. */
  showLine({ text, actorId, side, duration, callback, y }: AppEvents[typeof Events.bubbleWanted]): void {
    const previous = this.closeLine();
    this.#callback = callback;
    const Bubble = side === RIGHT ? PlotChatDialogItemR : PlotChatDialogItemL;
    const bubble = this.addChild(new Bubble(text, actorId));
    const x = (this.width - bubble.width) / 2;
    bubble.position.set(side === RIGHT ? this.width + START_RIGHT : START_LEFT, y - bubble.height);
    Tween.on(bubble).wait(DELAY_MS).to({ x }, SLIDE_MS, Ease.quadOut).call(this.#awaitEnd, this, duration);
    for (const [index, older] of this.#bubbles.entries()) {
      const top = bubble.y - ROW_HEIGHT * (index + 1);
      Tween.stop(older);
      older.x = x;
      Tween.on(older)
        .wait(DELAY_MS)
        .to({ y: top, alpha: top < 0 ? 0 : 1 }, SLIDE_MS, Ease.quadOut);
    }
    this.#bubbles.unshift(bubble);
    previous?.();
  }

  /**
   * Ends the current dialog line, but keeps its speech bubble. Returns the line's callback. Callers must call
   * the callback last, because the callback can show the next line.
   */
  closeLine(): Callback | undefined {
    const callback = this.#callback;
    this.#callback = undefined;
    this.removeL(this, 'tap', this.#reqClosePlotDialog);
    this.removeTask(CLOSE_TASK);
    return callback;
  }

  #reqClosePlotDialog(): void {
    const callback = this.closeLine();
    App.dispatch(Events.plotDialogClosing);
    callback?.();
  }

  #awaitEnd(duration: number): void {
    this.addL(this, 'tap', this.#reqClosePlotDialog);
    if (duration > 0) this.addCycle(duration, this.#reqClosePlotDialog, CLOSE_TASK);
  }
}

classes.register('PlotChatDialog', PlotChatDialog);
classes.register('PlotChatDialogItemL', PlotChatDialogItemL);
classes.register('PlotChatDialogItemR', PlotChatDialogItemR);
