import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import type { Group } from '#platform/kit/Group';
import { SystemAlertItem } from './SystemAlertItem';

const SHORTEST_TICK = 10;
/** How far the newest line rises, and each one before it beyond that. */
export const [LINE_RISE, LINE_GAP] = [50, 46];
const KNOWN_AFTER = 1000;
const FADES_AFTER = 1500;
/** Milliseconds until it is gone. */
export const LINE_LIFE = 2000;
const FADE = 0.066;

/**
 * Lines that push one another up. One too many takes the place of the oldest, what is said again that of the first time,
 * and the last word on a tap that of those before.
 */
export class LineColumn {
  /** Oldest first. */
  #lines: SystemAlertItem[] = [];
  #last = 0;

  constructor(
    private readonly group: Group,
    private readonly most = 6,
  ) {}

  get count(): number {
    return this.#lines.length;
  }

  /** By how much the newest one is higher than its place. */
  get excess(): number {
    return Math.max(0, (this.#lines.at(-1)?.height ?? 0) - LINE_GAP);
  }

  add(markup: string, color: number, icon?: string, tappedAt?: number): void {
    const isSame = (line: SystemAlertItem) =>
      line.word === markup || (tappedAt !== undefined && line.tappedAt === tappedAt);
    const former = icon ? undefined : this.#lines.find(isSame);
    const line = former ?? (this.#lines.length >= this.most ? this.#lines[0] : SystemAlertItem.create());
    this.#lines = this.#lines.filter(each => each !== line);
    line.show(markup, color, icon);
    line.tappedAt = tappedAt;
    this.group.addChild(line);
    this.#lines.push(line);
    if (this.#lines.length === 1) {
      this.#last = engineTime();
      addTick(this.#onTick, this);
    }
  }

  /** All that have stood for so long. */
  drop(age = 0): void {
    for (const line of this.#lines) if (line.lifeTime >= age) line.dispose();
    this.#lines = this.#lines.filter(({ lifeTime }) => lifeTime < age);
  }

  #onTick(now: number): void {
    const passed = now - this.#last;
    if (passed < SHORTEST_TICK) return;
    this.#last = now;
    const newest = this.#lines.length - 1;
    for (const [index, line] of [...this.#lines].entries()) {
      const step = 2 + ((LINE_LIFE - line.lifeTime) / 1000) * ((passed / 33) * 5);
      line.y = Math.max(-LINE_RISE - LINE_GAP * (newest - index), line.y - step);
      this.#age(line, passed);
    }
    if (!this.#lines.length) removeTick(this.#onTick, this);
  }

  #age(line: SystemAlertItem, passed: number): void {
    line.lifeTime += passed;
    if (line.state === 0 && line.lifeTime >= KNOWN_AFTER) line.state = 1;
    else if (line.state === 1 && line.lifeTime >= FADES_AFTER) line.state = 2;
    if (line.state < 2) return;
    line.alpha -= FADE;
    if (line.lifeTime < LINE_LIFE) return;
    line.dispose();
    this.#lines = this.#lines.filter(each => each !== line);
  }
}
