import { classes } from './classes';
import { callAhead } from './frame';
import { type Hashed, nextHashCode } from './hash';
import { Listeners } from './Listeners';
import { GameLog, guarded } from './log';
import { PlotEvent } from './PlotEvent';
import { PlotStepBase } from './PlotStepBase';

/** A step as the tables write it; kinds read further fields. */
export interface PlotStepRecord {
  type: string | number;
  tag?: string | number;
  after?: string | number;
  [field: string]: any;
}

/** What a script in XML form is read from; elements of the page's parser fit. */
export interface XmlElement {
  readonly children: ArrayLike<XmlElement>;
  getAttribute(name: string): string | null;
}

type PlotListener = (event: PlotEvent) => unknown;

/**
 * Runs steps in their order: each starts when the one before it has ended, or the one that its `after` names,
 * so that several can be in progress. All moves happen at a frame's end, never inside a `finish`, since
 * steps end in the callbacks of windows that are just closing.
 */
export class PlotScript implements Hashed {
  private static readonly stepTypes = new Map<string, new (script: PlotScript) => PlotStepBase>();

  readonly hashCode = nextHashCode();
  readonly stepList: PlotStepBase[] = [];
  private readonly listeners = new Map<string, Listeners>();
  private running = false;
  private moving = false;
  private skipping = false;

  static registerStepType(code: string | number, type: new (script: PlotScript) => PlotStepBase): void {
    PlotScript.stepTypes.set(String(code), type);
  }

  parseJson(row: { steps?: readonly PlotStepRecord[] }): void {
    for (const record of row.steps ?? []) this.addStep(record)?.parseJson(record);
  }

  parseXML(element: XmlElement): void {
    for (const child of Array.from(element.children)) {
      this.addStep({ type: child.getAttribute('type') ?? '' })?.parseXML(child);
    }
  }

  /** Makes one step; none for a code that no class has. */
  addStep(record: PlotStepRecord, ..._more: unknown[]): PlotStepBase | undefined {
    const code = String(record.type);
    const Type = PlotScript.stepTypes.get(code);
    if (!Type) {
      GameLog.error(`No plot step of type ${code}`);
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

  /** Nothing in this game asks for it. */
  isStepDoing(index: number): boolean {
    return this.stepList[index]?.operating ?? false;
  }

  getPrevSteps(index: number): PlotStepBase[] {
    return this.stepList.slice(0, index);
  }

  getStepByTag(tag: string | number): PlotStepBase | undefined {
    return this.stepList.find(step => step.tag === String(tag));
  }

  /** When set, steps that allow it are skipped, those in progress first. */
  get skipMode(): boolean {
    return this.skipping;
  }
  set skipMode(skipping: boolean) {
    this.skipping = skipping;
    if (skipping) for (const step of this.getDoingSteps()) this.skipStep(step);
  }

  /** From the first step. A running script goes on unless `restart` is set, and raises no second start event. */
  start(restart = false): void {
    if (this.running && !restart) return;
    for (const step of this.getDoingSteps()) this.breakOff(step);
    for (const step of this.stepList) step.reset();
    if (!this.running) {
      this.running = true;
      this.raise(PlotEvent.PLOT_START);
    }
    this.moveOn();
  }

  /** Ends the script where it is. */
  abort(): void {
    if (!this.running) return;
    this.running = false;
    for (const step of this.getDoingSteps()) this.breakOff(step);
    this.raise(PlotEvent.PLOT_ABORT);
  }

  addListener(type: string, fn: PlotListener, owner?: unknown): void {
    let listeners = this.listeners.get(type);
    if (!listeners) this.listeners.set(type, (listeners = new Listeners()));
    listeners.add(fn, owner);
  }

  removeListener(type: string, fn: PlotListener, owner?: unknown): void {
    this.listeners.get(type)?.remove(fn, owner);
  }

  /** Steps report here that they have finished or were skipped. */
  onStepEnd(): void {
    this.moveOn();
  }

  private moveOn(): void {
    if (!this.running || this.moving) return;
    this.moving = true;
    callAhead(this.startSteps, this);
  }

  private startSteps(): void {
    let step = this.nextStep();
    for (let count = this.stepCount; this.running && step && count > 0; count--) {
      this.startStep(step);
      step = this.nextStep();
    }
    this.moving = false;
    if (!this.running) return;
    // A script that restarts itself again and again leaves the frame in between.
    if (step) {
      this.moveOn();
    } else if (!this.getDoingSteps().length) {
      this.running = false;
      this.raise(PlotEvent.PLOT_FINISH);
    }
  }

  private nextStep(): PlotStepBase | undefined {
    const waiting = this.stepList.filter(step => !step.ended && !step.operating);
    const ready = waiting.find(step => {
      const former = (step.after && this.getStepByTag(step.after)) || this.stepList[step.index - 1];
      return !former || former.ended;
    });
    // Steps that wait for each other would hold the script for ever.
    return ready ?? (this.getDoingSteps().length ? undefined : waiting[0]);
  }

  private startStep(step: PlotStepBase): void {
    if (this.skipping && this.skipStep(step)) return;
    this.raise(PlotEvent.PLOT_STEP_START, step);
    if (PlotStepBase.logSteps) GameLog.debug('Plot step', step.params);
    try {
      step.start();
    } catch (failure) {
      GameLog.error(failure);
      this.breakOff(step);
    }
  }

  private breakOff(step: PlotStepBase): void {
    guarded(step.skip, step, true);
    // Whatever a kind does in its `skip`, the script must not wait for it.
    if (!step.ended) PlotStepBase.prototype.skip.call(step);
  }

  private skipStep(step: PlotStepBase): boolean {
    if (!guarded(step.canSkip, step)) return false;
    guarded(step.skip, step);
    return step.ended;
  }

  private raise(type: string, step?: PlotStepBase): void {
    this.listeners.get(type)?.emit([new PlotEvent(type, this, step)]);
  }
}

classes.register('core.PlotScript', PlotScript);
