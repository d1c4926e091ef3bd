import { ConstD } from '#data/ConstD';
import { Tween } from '#platform/engine/tween/Tween';
import { Group } from '#platform/kit/Group';
import { Image } from '#platform/kit/Image';
import { ProgressBar } from '#platform/kit/ProgressBar';
import { EffectSlot } from '#ui/widgets/EffectSlot';

/** Coordinates of the points in pixels. The picture has a size of 694 × 430. */
const POINTS = [
  [347, 352],
  [444, 306],
  [466, 196],
  [404, 158],
  [347, 200],
  [347, 266],
  [250, 306],
  [228, 196],
  [290, 158],
  [347, 66],
] as const;
// Sizes in pixels: the socket of a point, and the thickness of a line.
const SOCKET = 34;
const THICK = 12;
const FOLDER = ConstD.getUIEffect('neigong/jingmai/');
const LIT = 'jingmai';
const FILL_MS = 200;

/** Creates an empty group at these coordinates. */
function groupAt(x: number, y: number): Group {
  const group = new Group();
  group.left = x;
  group.top = y;
  group.width = 0;
  group.height = 0;
  return group;
}

interface Point {
  readonly light: EffectSlot;
  readonly holder: Group;
}

/**
 * Picture of a body, with points and lines between them. The lit points show the progress of the meridian.
 */
export class VeinChart {
  readonly #points: Point[];
  readonly #lines: ProgressBar[];
  /** Numbers of the points that will be lit after the current animation. 0 turns off all points. */
  #queue: number[] = [];
  #isRunning = false;

  constructor(ballGrp: Group, lineGrp: Group) {
    this.#points = POINTS.map(([x, y]) => {
      const socket = new Image();
      socket.frame = 'round';
      socket.width = SOCKET;
      socket.height = SOCKET;
      socket.left = x - SOCKET / 2;
      socket.top = y - SOCKET / 2;
      ballGrp.addChild(socket);
      return { light: new EffectSlot(), holder: ballGrp.addChild(groupAt(x, y)) };
    });
    this.#lines = POINTS.slice(1).map(([toX, toY], place) => {
      const [x, y] = POINTS[place];
      const line = new ProgressBar();
      line.skinName = 'VeinLineSkin';
      line.minimum = 0;
      line.maximum = 100;
      line.width = Math.hypot(toX - x, toY - y);
      line.height = THICK;
      const holder = groupAt(x, y);
      line.top = -THICK / 2;
      holder.rotation = (Math.atan2(toY - y, toX - x) * 180) / Math.PI;
      holder.addChild(line);
      lineGrp.addChild(holder);
      return line;
    });
  }

  /** Lights the first `lit` points without an animation. */
  show(lit: number): void {
    this.clear();
    for (let place = 0; place < lit; place++) this.#light(place);
    for (const line of this.#lines.slice(0, Math.max(0, lit - 1))) line.value = line.maximum;
  }

  /**
   * Lights the point number `lit` with an animation, after earlier animations have ended. With 0, turns off
   * all points.
   */
  run(lit: number): void {
    this.#queue.push(lit);
    if (!this.#isRunning) this.#next();
  }

  clear(): void {
    this.#queue = [];
    this.#isRunning = false;
    this.#darken();
  }

  #light(place: number): void {
    const point = this.#points[place];
    point?.light.show(point.holder, FOLDER, LIT);
  }

  #darken(): void {
    for (const { light } of this.#points) light.dispose();
    for (const line of this.#lines) {
      Tween.stop(line);
      line.value = line.minimum;
    }
  }

  #next(): void {
    const lit = this.#queue.shift();
    this.#isRunning = lit !== undefined;
    if (lit === undefined) return;
    const line = this.#lines[lit - 2];
    const end = () => {
      if (lit) this.#light(lit - 1);
      else this.#darken();
      this.#next();
    };
    // Animates `shownValue`, because setting `value` would stop the animation.
    if (line) Tween.on(line).to({ shownValue: line.maximum }, FILL_MS).call(end);
    else end();
  }
}
