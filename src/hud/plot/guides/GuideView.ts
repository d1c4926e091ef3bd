/*
 * Turns focus, arrow and text requests into guides and keeps them in one set until they are
 * removed. While that set has entries, a frame task checks them, and a check can show, move, hide
 * or end a guide. Each removal goes through one method, which decides whether the guide's callback
 * runs. That callback can add or remove guides while a loop over the set is still running.
 */
import * as Events from '#framework/events';
import type { AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import { callAhead } from '#platform/core/frame';
import type { Heard } from '#platform/core/heard';
import { TimerManager } from '#platform/core/TimerManager';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import type { Pointing } from '../events';
import { GuideManager } from '../GuideManager';
import type { GuideBase } from './GuideBase';
import { GuideArrow, GuideFocusRect, GuideText } from './kinds';

const basics = ({ relateUI, onHide, callback, script, index }: Pointing) =>
  [relateUI, onHide, callback, script, index] as const;

/** Creates and removes guides. Updates all guides in each frame. */
export class GuideView extends GameCom {
  override commands = [
    Events.focusWanted,
    Events.arrowWanted,
    Events.guideTextWanted,
    Events.guideStepClosed,
    Events.guidesClosed,
  ];
  readonly #guides = new Set<GuideBase>();

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.focusWanted) this.#addFocus(data);
    else if (code === Events.arrowWanted) this.#addArrow(data);
    else if (code === Events.guideTextWanted) this.#addText(data);
    else if (code === Events.guideStepClosed) this.#closeStep(data);
    else this.#closeKinds(data);
  }

  /**
   * Removes all guides. Their steps don't end, because that would call functions for a player who is no
   * longer logged in.
   */
  override onDestroy(): void {
    for (const guide of this.#guides) this.#remove(guide, false);
    super.onDestroy();
  }

  #addFocus(asked: AppEvents[typeof Events.focusWanted]): void {
    const guide = new GuideFocusRect(...basics(asked));
    guide.init(asked.focusRect, asked.still, asked.pressMode, asked.halo);
    this.#add(guide);
  }

  #addArrow(asked: AppEvents[typeof Events.arrowWanted]): void {
    const guide = new GuideArrow(...basics(asked));
    guide.init(asked.showPos, asked.direction);
    this.#add(guide);
  }

  #addText(asked: AppEvents[typeof Events.guideTextWanted]): void {
    const guide = new GuideText(...basics(asked));
    guide.init(asked.text, asked.img, asked.actorId, asked.showPos);
    this.#add(guide);
  }

  #closeStep({ script, index }: AppEvents[typeof Events.guideStepClosed]): void {
    const guide = [...this.#guides].find(each => each.script === script && each.index === index);
    if (guide) this.#remove(guide, false);
  }

  #closeKinds({ script, flag, skip }: AppEvents[typeof Events.guidesClosed]): void {
    // Loops over a copy, because a callback can add a guide of the same script and kind, which a
    // loop over the live set would also reach and close. `flag` is a bit mask: 9 (1 + 8) matches
    // frames and arrows, but not texts, whose flag is 4.
    for (const guide of [...this.#guides]) {
      if (guide.script === script && guide.typeFlag & flag) this.#remove(guide, !skip);
    }
  }

  #add(guide: GuideBase): void {
    this.#guides.add(guide);
    // Checks the guides before the next frame begins. A tapped guide may open a window, which would make the
    // frame longer.
    guide.onClosing = () => callAhead(this.#checkAll, this);
    GuideManager.addRelateUI(guide, guide.relateUI);
    TimerManager.addFrameTask(this.#onFrame, this);
    // Shows the symbol at once if the control is visible; otherwise the guide stays in the set and
    // waits for it.
    this.#check(guide);
  }

  /** Updates the guides. A symbol that has to appear is added before the next frame begins, because this takes long. */
  #onFrame(): void {
    const layer = LayerManager.getLayer(Layer.GUIDE);
    if ([...this.#guides].some(guide => guide.isDue(layer))) callAhead(this.#checkAll, this);
    else this.#checkAll();
  }

  #checkAll(): void {
    for (const guide of this.#guides) this.#check(guide);
  }

  #check(guide: GuideBase): void {
    // True means that the guide was tapped or that `onHide` ended it after its control
    // disappeared, so its callback runs.
    if (guide.checkGuide(LayerManager.getLayer(Layer.GUIDE))) this.#remove(guide, true);
  }

  #remove(guide: GuideBase, endsStep: boolean): void {
    // A guide can come here twice: the copy in `#closeKinds` may still hold one that an earlier
    // callback removed.
    if (guide.removed) return;
    guide.removed = true;
    this.#guides.delete(guide);
    GuideManager.removeRelateUI(guide);
    // Stops the frame task before `close()`, whose callback can add a guide that registers the
    // task again.
    if (!this.#guides.size) TimerManager.removeTask(this.hashCode);
    if (!endsStep) guide.callback = undefined;
    guide.close();
  }
}

classes.register('GuideView', GuideView);
