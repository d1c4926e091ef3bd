import { classes } from './classes';
import { type Hashed, nextHashCode } from './hash';
import type { PlotScript, PlotStepRecord, XmlElement } from './PlotScript';

/** One small action of a plot. Kinds override `operate` and, where there is something to undo, `skip`. */
export class PlotStepBase implements Hashed {
  /** Writes each step with its `params` to the debug log. */
  static logSteps = false;

  readonly hashCode = nextHashCode();
  /** Place in the script, from 0. */
  index = 0;
  /** The code under which the kind is registered. */
  type = '';
  /** The name by which others find the step; its number from 1 when the record gives none. */
  tag = '';
  /** The tag of the step that has to end first; empty for the one before. */
  after = '';
  /** In progress. */
  operating = false;
  /** Finished or skipped. */
  ended = false;
  private instant = true;

  constructor(readonly script: PlotScript) {}

  /** For the log; each kind adds its own. */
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
    // Not inside `operate`: an overriding one has work to do after the base call.
    if (this.operating && this.instant) this.finish();
  }

  /** With `instant` the step ends once the overriding work is done, else `finish` ends it. */
  operate(instant = true): void {
    this.instant = instant;
  }

  finish(): void {
    this.end();
  }

  /** Whoever skips a step asks this first. */
  canSkip(): boolean {
    return true;
  }

  /** Ends the step at once, also one that has not started; with `breakOff` without doing its work. */
  skip(_breakOff = false): void {
    this.end();
  }

  /** Makes the step ready to run once more. */
  reset(): void {
    this.operating = false;
    this.ended = false;
    this.instant = true;
  }

  private end(): void {
    if (this.ended) return;
    this.operating = false;
    this.ended = true;
    this.script.onStepEnd();
  }
}

classes.register('core.PlotStepBase', PlotStepBase);
