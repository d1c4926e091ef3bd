import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { callLater } from '#platform/core/frame';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { FrameArt, type FrameDescription } from '#platform/engine/animation/FrameArt';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { FrameCounter, type FrameListener } from './FrameCounter';
import { UnitGuise } from './UnitGuise';

const arts = new Map<string, FrameArt | undefined>();

/**
 * Replaces the displayed figure of a unit if nothing is displayed. Only raises the frame events of the
 * animations, because the fight needs these events.
 */
export class BareGuise extends UnitGuise implements FrameListener {
  /**
   * Returns the description of the animations in a folder of pictures. Tests replace this function before the first
   * fight, because its results are kept.
   */
  static describe: (folder: string) => FrameDescription | undefined = () => undefined;

  #art: FrameArt | undefined;
  readonly #frames = new FrameCounter(this);
  #after: (() => void) | undefined;
  /** Number of times that the object was used. Calls that belong to an earlier use are ignored. */
  #useCount = 0;

  static artOf(folder: string): FrameArt | undefined {
    if (!arts.has(folder)) {
      const description = BareGuise.describe(folder);
      arts.set(folder, description && new FrameArt(folder, description));
    }
    return arts.get(folder);
  }

  override create(): void {
    super.create();
    this.#art = BareGuise.artOf(ConstD.getHeroGuiseUrl(this.owner?.heroResCfg?.res));
    this.playAction('C_idle', 0, true);
    callLater(this.#tellReady, this, ++this.#useCount);
  }

  #tellReady(use: number): void {
    if (use === this.#useCount) FrameEventCenter.executeHandler(this, FrameEvent.RES_COMPLETE);
  }

  playAction(
    action: string,
    _direction = 0,
    loop = false,
    callback?: Handler | null,
    owner?: unknown,
    values?: readonly unknown[] | null,
  ): void {
    this.#after = callback ? () => guarded(callback, owner, ...(values ?? [])) : undefined;
    this.#frames.play(this.#art?.clip(action), loop);
  }

  override renderAction(): void {
    this.#frames.step();
  }

  endAction(): void {
    FrameEventCenter.executeHandler(this, FrameEvent.ACTION_INTERRUPT);
  }

  hasActionByName(action: string): boolean {
    return this.getTotalFrameByActionName(action) > 0;
  }

  getTotalFrameByActionName(action: string): number {
    return this.#art?.clip(action)?.length ?? 0;
  }

  onMove(x: number, y: number): void {
    FrameEventCenter.executeHandler(this, FrameEvent.FRAME_MOVE, x, y);
  }

  onEvent(name: string, parameter: string): void {
    FrameEventCenter.executeHandler(this, name, parameter);
  }

  onEnd(): void {
    const after = this.#after;
    FrameEventCenter.executeHandler(this, FrameEvent.ACTION_PLAY_END);
    if (!after || after !== this.#after) return;
    this.#after = undefined;
    after();
  }

  protected override onDestroy(): void {
    this.#useCount++;
    this.#frames.stop();
    this.#after = undefined;
    FrameEventCenter.clearTargetEvent(this);
    super.onDestroy();
  }
}

classes.register('com.BareGuise', BareGuise);
