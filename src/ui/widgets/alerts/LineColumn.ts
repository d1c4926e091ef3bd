import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import type { Group } from '#platform/kit/Group';
import { Phase, SystemAlertItem } from './SystemAlertItem';

const MAX_LINES = 6;
/** Minimum time in milliseconds between two steps of the animation. */
const SHORTEST_TICK = 10;
/** Final y position of the newest message. Each older message is `GAP` pixels higher. */
const REST = -50;
const GAP = 46;

// Milliseconds since a message appeared
const KNOWN_AFTER = 1000;
const FADES_AFTER = 1500;
const LIFE = 2000;

/** Opacity that a fading message loses with each step. */
const FADE = 0.066;

/** Column of rising messages. If the column is full, a new message replaces the oldest one. */
export class LineColumn {
  /** Visible messages, oldest first. */
  #lines: SystemAlertItem[] = [];
  #last = 0;

  constructor(private readonly group: Group) {}

  add(markup: string, color: number): void {
    const line = this.#lines.length >= MAX_LINES ? this.#lines.shift()! : SystemAlertItem.create();
    line.show(markup, color);
    this.group.addChild(line);
    this.#lines.push(line);
    if (this.#lines.length > 1) return;
    this.#last = engineTime();
    addTick(this.#onTick, this);
  }

  #onTick(now: number): void {
    const passed = now - this.#last;
    if (passed < SHORTEST_TICK) return;
    this.#last = now;
    const newest = this.#lines.length - 1;
    for (const [index, line] of [...this.#lines].entries()) {
      // Messages slow down with their age. A new one rises by about 12 pixels in 33 ms.
      const step = 2 + ((LIFE - line.lifeTime) / 1000) * ((passed / 33) * 5);
      line.y = Math.max(REST - GAP * (newest - index), line.y - step);
      this.#age(line, passed);
    }
    if (!this.#lines.length) removeTick(this.#onTick, this);
  }

  #age(line: SystemAlertItem, passed: number): void {
    line.lifeTime += passed;
    if (line.state === Phase.NEW && line.lifeTime >= KNOWN_AFTER) line.state = Phase.KNOWN;
    else if (line.state === Phase.KNOWN && line.lifeTime >= FADES_AFTER) line.state = Phase.FADING;
    if (line.state !== Phase.FADING) return;
    line.alpha -= FADE;
    if (line.lifeTime < LIFE) return;
    line.dispose();
    this.#lines = this.#lines.filter(each => each !== line);
  }
}
