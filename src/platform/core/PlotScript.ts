import { classes } from './classes';
import { callAhead } from './frame';
import { type Hashed, nextHashCode } from './hash';
import { Listeners } from './Listeners';
import { GameLog, guarded } from './log';
import { PlotEvent } from './PlotEvent';
import { PlotStepBase } from './PlotStepBase';

/** Record of a plot step in a table. Each type of step has further fields. */
export interface PlotStepRecord {
  type: string | number;
  /** Name of the step, for `after` and `getStepByTag`. */
  tag?: string | number;
  /** Tag of the step that has to end first. By default it is the previous step. */
  after?: string | number;
  [field: string]: any;
}

/** The members of a DOM element that `parseXML` needs. */
export interface XmlElement {
  readonly children: ArrayLike<XmlElement>;
  getAttribute(name: string): string | null;
}

type PlotListener = (event: PlotEvent) => unknown;

/**
 * Runs the steps of a plot. Each step waits for the end of the step named by its `after`, by default the previous step.
 * Several steps can therefore be in progress at the same time. A step never starts inside the `finish` method of
 * another step, because steps often end in the callback of a window that is still closing.
 */
export class PlotScript implements Hashed {
  static readonly #stepTypes = new Map<string, new (script: PlotScript) => PlotStepBase>();

  readonly hashCode = nextHashCode();
  readonly stepList: PlotStepBase[] = [];
  readonly #listeners = new Map<string, Listeners>();
  #running = false;
  #moving = false;
  #skipping = false;

  static registerStepType(code: string | number, type: new (script: PlotScript) => PlotStepBase): void {
    PlotScript.#stepTypes.set(String(code), type);
  }

  parseJson(row: { steps?: readonly PlotStepRecord[] }): void {
    for (const record of row.steps ?? []) this.addStep(record)?.parseJson(record);
  }

  parseXML(element: XmlElement): void {
    for (const child of Array.from(element.children)) {
      this.addStep({ type: child.getAttribute('type') ?? '' })?.parseXML(child);
    }
  }

  /** Adds a step. Returns undefined if no class is registered for its type. */
  addStep(record: PlotStepRecord): PlotStepBase | undefined {
    const code = String(record.type);
    const Type = PlotScript.#stepTypes.get(code);
    if (!Type) {
      GameLog.error(`No class is registered for plot steps of type ${code}: the step is skipped`);
      return undefined;
    }
    const step = new Type(this);
    step.index = this.stepList.length;
    step.type = code;
    step.tag = String(step.index + 1);
    this.stepList.push(step);
    return step;
  }

  get stepCount(): number {
    return this.stepList.length;
  }

  getDoingSteps(): PlotStepBase[] {
    return this.stepList.filter(step => step.operating);
  }

  /** Unused in this project, but kept for extensions. */
  isStepDoing(index: number): boolean {
    return this.stepList[index]?.operating ?? false;
  }

  getPrevSteps(index: number): PlotStepBase[] {
    return this.stepList.slice(0, index);
  }

  getStepByTag(tag: string | number): PlotStepBase | undefined {
    return this.stepList.find(step => step.tag === String(tag));
  }

  /** If true, all steps that can be skipped are skipped, including those in progress. */
  get skipMode(): boolean {
    return this.#skipping;
  }
  set skipMode(skipping: boolean) {
    this.#skipping = skipping;
    if (skipping) for (const step of this.getDoingSteps()) this.#skipStep(step);
  }

  /**
   * Starts the script at the first step. Has no effect on a running script, unless `restart` is true. A restart does
   * not raise a second `PLOT_START`.
   */
  start(restart = false): void {
    if (this.#running && !restart) return;
    for (const step of this.getDoingSteps()) this.#breakOff(step);
    for (const step of this.stepList) step.reset();
    if (!this.#running) {
      this.#running = true;
      this.#raise(PlotEvent.PLOT_START);
    }
    this.#moveOn();
  }

  /** Stops the script and all steps in progress. */
  abort(): void {
    if (!this.#running) return;
    this.#running = false;
    for (const step of this.getDoingSteps()) this.#breakOff(step);
    this.#raise(PlotEvent.PLOT_ABORT);
  }

  addListener(type: string, fn: PlotListener, owner?: unknown): void {
    let listeners = this.#listeners.get(type);
    if (!listeners) {
      listeners = new Listeners();
      this.#listeners.set(type, listeners);
    }
    listeners.add(fn, owner);
  }

  removeListener(type: string, fn: PlotListener, owner?: unknown): void {
    this.#listeners.get(type)?.remove(fn, owner);
  }

  /** Called by each step when it has finished or was skipped. */
  onStepEnd(): void {
    this.#moveOn();
  }

  #moveOn(): void {
    if (!this.#running || this.#moving) return;
    this.#moving = true;
    callAhead(this.#startSteps, this);
  }

  #startSteps(): void {
    let step = this.#nextStep();
    for (let count = this.stepCount; this.#running && step && count > 0; count--) {
      this.#startStep(step);
      step = this.#nextStep();
    }
    this.#moving = false;
    if (!this.#running) return;
    // A script that keeps restarting itself continues in the next frame, so that the game doesn't freeze.
    if (step) {
      this.#moveOn();
    } else if (!this.getDoingSteps().length) {
      this.#running = false;
      this.#raise(PlotEvent.PLOT_FINISH);
    }
  }

  #nextStep(): PlotStepBase | undefined {
    const waiting = this.stepList.filter(step => !step.ended && !step.operating);
    const ready = waiting.find(step => {
      const previous = (step.after && this.getStepByTag(step.after)) || this.stepList[step.index - 1];
      return !previous || previous.ended;
    });
    // If the remaining steps wait for each other, the first of them starts: the script would never end otherwise.
    return ready ?? (this.getDoingSteps().length ? undefined : waiting[0]);
  }

  #startStep(step: PlotStepBase): void {
    if (this.#skipping && this.#skipStep(step)) return;
    this.#raise(PlotEvent.PLOT_STEP_START, step);
    if (PlotStepBase.logSteps) GameLog.debug('Plot step', step.params);
    try {
      step.start();
    } catch (failure) {
      GameLog.error(failure);
      this.#breakOff(step);
    }
  }

  #breakOff(step: PlotStepBase): void {
    guarded(step.skip, step, true);
    // Ends the step even if its own `skip` failed or didn't call the base method.
    if (!step.ended) PlotStepBase.prototype.skip.call(step);
  }

  #skipStep(step: PlotStepBase): boolean {
    if (!guarded(step.canSkip, step)) return false;
    guarded(step.skip, step);
    return step.ended;
  }

  #raise(type: string, step?: PlotStepBase): void {
    this.#listeners.get(type)?.emit([new PlotEvent(type, this, step)]);
  }
}

classes.register('core.PlotScript', PlotScript);
