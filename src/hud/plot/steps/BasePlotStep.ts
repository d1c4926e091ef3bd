import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import type { XmlElement } from '#platform/core/PlotScript';
import { PlotStepBase } from '#platform/core/PlotStepBase';
import { StringUtils } from '#platform/core/StringUtils';
import { attributesOf } from '../attributesOf';
import { GuideManager } from '../GuideManager';
import { holdHideUI, releaseHideUI } from '../hideUI';
import type { PlotScriptEx } from '../PlotScriptEx';
import { isSet, type StoryStep } from '../tables';

/** Parses the value if it is a JSON text. XML scripts contain lists and objects as JSON texts. */
const parsed = <T>(value: T | string | undefined) =>
  typeof value === 'string' ? StringUtils.parseJson<T>(value) : value;

/**
 * Base class for the steps of plots. A step can change the main interface. When it ends, it can call a
 * function that a window has registered for guides.
 */
export class BasePlotStep extends PlotStepBase {
  declare readonly script: PlotScriptEx;
  /** Data of the step from `StoryData`. Each subclass reads its own parameters. */
  protected record: StoryStep = { type: '' };
  #hidesUI = false;

  override parseXML(element: XmlElement): void {
    this.parseJson(attributesOf(element));
  }

  override parseJson(record: StoryStep): void {
    super.parseJson(record);
    this.record = record;
  }

  override get params(): Record<string, unknown> {
    // `type` is already the type of the step, so `p_type` gets another name.
    const own = Object.entries(this.record).map(([name, value]) => [
      name === 'p_type' ? 'kind' : name.replace(/^p_/, ''),
      typeof value === 'object' ? JSON.stringify(value) : value,
    ]);
    return { ...Object.fromEntries(own), ...super.params };
  }

  override operate(instant = true): void {
    super.operate(instant);
    this.#hidesUI = isSet(this.record.p_hideUI);
    if (this.#hidesUI) holdHideUI();
    this.updatePlotUI(false);
  }

  /** Ends the step. Calls the function `p_cbname` before the next step starts. */
  override finish(): void {
    if (!this.operating) return;
    // The function `p_cbname` can send the event for which this step is waiting. Without this line, the step
    // would end twice.
    this.operating = false;
    guarded(this.executeGuideCallback, this);
    this.#restoreUI();
    super.finish();
  }

  override canSkip(): boolean {
    return !isSet(this.record.p_unskin) && super.canSkip();
  }

  override skip(breakOff = false): void {
    if (this.ended) return;
    const wasOperating = this.operating;
    this.#restoreUI();
    super.skip(breakOff);
    if (wasOperating) this.undo();
    else if (!breakOff) this.catchUp();
  }

  /**
   * Called if the step is skipped while it is running. Subclasses remove their listeners and everything that
   * they show.
   */
  protected undo(): void {}

  /**
   * Called if the step is skipped before it has started. Subclasses do the work on which later steps depend.
   */
  protected catchUp(): void {}

  #restoreUI(): void {
    if (this.#hidesUI) releaseHideUI();
    this.#hidesUI = false;
    this.updatePlotUI(true);
  }

  private updatePlotUI(atEnd: boolean): void {
    const records = parsed(this.record.p_updateUI);
    const known = use('Plot')?.plotStepUIParam;
    if (!records || !known) return;
    for (const [key, record] of Object.entries(records)) {
      // The main interface gets a copy, because it deletes the movement after playing it. The step needs the
      // original if it runs again.
      if (!!record.onFinish === atEnd) known[key] = { ...record };
    }
    App.dispatch(Events.plotUIUpdated);
  }

  /** Calls the function with the name `p_cbname`. Does nothing if no window has registered this function. */
  private executeGuideCallback(): void {
    const offered = GuideManager.getGuide(this.record.p_cbname ?? '');
    if (!offered) return;
    const { callback, thisObject, args, thisArg } = offered;
    const given = parsed(this.record.p_cbargs) ?? [];
    const values = typeof args === 'function' ? args.apply(thisArg, given) : (args ?? given);
    callback.call(thisObject, ...values);
  }
}

classes.register('BasePlotStep', BasePlotStep);
