import { classes } from './classes';
import { type Hashed, nextHashCode } from './hash';
import type { PlotScript, PlotStepRecord, XmlElement } from './PlotScript';

/**
 * Base class of the steps of a plot. Subclasses override `operate`, and `skip` if there is something to undo.
 */
export class PlotStepBase implements Hashed {
  /** If true, each step is written to the debug log, with its `params`. */
  static logSteps = false;

  readonly hashCode = nextHashCode();
  /** Position in the script, from 0. */
  index = 0;
  /** Code of the step's type, under which its class is registered. */
  type = '';
  /** Name by which other steps refer to this one. By default the position, counted from 1. */
  tag = '';
  /** Tag of the step that has to end first. If empty, the previous step has to end first. */
  after = '';
  /** True while the step is in progress. */
  operating = false;
  /** True after the step has finished or was skipped. */
  ended = false;
  /** True if the step ends as soon as `operate` returns. */
  #instant = true;

  constructor(readonly script: PlotScript) {}

  /** Values for the log. Subclasses add their own. */
  get params(): Record<string, unknown> {
    return { index: this.index, type: this.type };
  }

  parseJson(record: PlotStepRecord): void {
    this.tag = String(record.tag ?? this.tag);
    this.after = String(record.after ?? '');
  }

  parseXML(element: XmlElement): void {
    this.tag = element.getAttribute('tag') ?? this.tag;
    this.after = element.getAttribute('after') ?? '';
  }

  start(): void {
    this.operating = true;
    this.operate();
    // Calls `finish` here and not in `operate`, because subclasses continue their work after `super.operate()`.
    if (this.operating && this.#instant) this.finish();
  }

  /** Does the work of the step. With `instant`, the step ends when this method returns; otherwise call `finish`. */
  operate(instant = true): void {
    this.#instant = instant;
  }

  finish(): void {
    this.#end();
  }

  /** Returns whether the step can be skipped. Checked before `skip` is called. */
  canSkip(): boolean {
    return true;
  }

  /**
   * Ends the step immediately, even if it has not started. `breakOff` is true if the script stops or restarts, or if
   * the step has failed.
   */
  skip(_breakOff = false): void {
    this.#end();
  }

  /** Prepares the step to run again. */
  reset(): void {
    this.operating = false;
    this.ended = false;
    this.#instant = true;
  }

  #end(): void {
    if (this.ended) return;
    this.operating = false;
    this.ended = true;
    this.script.onStepEnd();
  }
}

classes.register('core.PlotStepBase', PlotStepBase);
