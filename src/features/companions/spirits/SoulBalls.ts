import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { MmeRender } from '#platform/engine/animation/MmeRender';
import type { Group } from '#platform/kit/Group';
import { ProgressBar } from '#platform/kit/ProgressBar';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { SoulBallSkin } from './skins';

const FOLDER = ConstD.getUIEffect('zhuhun/');
const GLOWS = 'zhuhun_baoshi';
const FILLS = 'zhuhun_zhuru';
const EMPTY = 'zhuhun_kongcao';
/** Length of a full line, in percent. */
const FULL = 100;

export interface SoulBall extends PartsOf<typeof SoulBallSkin> {}

/** Ball that represents one soul level of a slot. */
export class SoulBall extends View {
  static override skin = 'SoulBallSkin';
  readonly #effect = new EffectSlot();
  #player: MmeRender | undefined;

  #play(icon: string | undefined, action: string | undefined, loops = false): MmeRender | undefined {
    this.icon.source = icon;
    this.#player = this.#effect.show(this.effectContainer, FOLDER, action, loops);
    return this.#player;
  }

  /**
   * Plays the glow effect in a loop. Starts with the current frame of the ball `first`, so that all balls glow in the
   * same rhythm.
   */
  glow(icon: string | undefined, first: SoulBall): void {
    const frame = first.#player?.curFrame ?? 0;
    this.#play(icon, GLOWS, true)?.gotoAction(GLOWS, 0, frame, true);
  }
  fill(onFilled: () => void): void {
    const player = this.#play(undefined, FILLS);
    // If the device plays no effects, `onFilled` is called immediately.
    if (player?.url) player.addOnceListener('renderPlayEnd', onFilled);
    else onFilled();
  }
  empty(shows = false): void {
    if (shows) this.#play(undefined, EMPTY);
    else this.clear();
  }
  clear(): void {
    this.icon.source = undefined;
    this.#effect.dispose();
    this.#player = undefined;
  }
}

/** Row of balls with lines between them. Each ball represents one soul level of a slot. */
export class SoulBalls {
  readonly #balls: SoulBall[] = [];
  /** Lines between the balls. The line at index 0 leads to the second ball. */
  readonly #lines: ProgressBar[] = [];
  #runs = 0;

  constructor(ballGrp: Group, lineGrp: Group, count: number, slideDuration: number) {
    const step = ballGrp.width / count;
    for (let place = 0; place < count; place++) {
      const ball = new SoulBall();
      ball.left = (place + 0.5) * step;
      this.#balls.push(ballGrp.addChild(ball));
      if (!place) continue;
      const line = new ProgressBar();
      line.skinName = 'SoulLineSkin';
      line.maximum = FULL;
      line.slideDuration = slideDuration;
      line.left = (place - 0.5) * step;
      line.top = 0;
      line.width = step;
      this.#lines.push(lineGrp.addChild(line));
    }
  }

  /** Shows the balls up to this level as lit. */
  show(level: number, icon: string | undefined): void {
    this.#runs++;
    for (const [place, line] of this.#lines.entries()) jump(line, place + 1 < level ? FULL : 0);
    this.#light(level, icon);
    for (const ball of this.#balls.slice(level)) ball.empty();
  }

  #light(level: number, icon: string | undefined): void {
    for (const ball of this.#balls.slice(0, level)) ball.glow(icon, this.#balls[0]);
  }

  /** Animates a new level: fills the line to the next ball, and then the ball. */
  reach(level: number, icon: string | undefined, onLine: () => void, onEnd: () => void): void {
    this.show(level - 1, icon);
    const run = this.#runs;
    const isOurs = () => run === this.#runs;
    const fill = () => {
      if (!isOurs()) return;
      onLine();
      const ball = this.#balls[level - 1];
      for (const next of this.#balls.slice(level)) next.empty(true);
      const onFilled = () => {
        if (!isOurs()) return;
        this.#light(level, icon);
        onEnd();
      };
      if (ball) ball.fill(onFilled);
      else onFilled();
    };
    const line = this.#lines[level - 2];
    if (line?.stage && line.slideDuration > 0) {
      line.addOnceListener('slideEnd', fill);
      line.value = FULL;
    } else fill();
  }

  clear(): void {
    this.#runs++;
    for (const ball of this.#balls) ball.clear();
  }
}

function jump(line: ProgressBar, value: number): void {
  const { slideDuration } = line;
  line.slideDuration = 0;
  line.value = value;
  line.slideDuration = slideDuration;
}

classes.register('SoulBall', SoulBall);
