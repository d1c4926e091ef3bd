import type { Container } from 'pixi.js';
import { shown } from '#hud/plot/testing';
import { classes } from '#platform/core/classes';
import { type DisplayObject, isDisplayed, isWithin } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { TextField } from '#platform/engine/text/TextField';
import { Group } from '#platform/kit/Group';
import { Image } from '#platform/kit/Image';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { type Box, boxOf, clipped, common, lettersOf } from '../looks';

/** Part of what comes and goes as one. */
interface Piece {
  readonly whole: Container;
  readonly box: Box;
  readonly text?: string;
  /** Only room for a finger. */
  readonly control?: string;
}

/** Fainter things are on their way in or out. */
const FAINT = 0.4;
/** What is larger than any button: lists, and the grounds of windows. */
const LARGE = 200;
/** Plain groups are known by what they hold. */
const nameOf = (object: Container): string =>
  classes.nameOf(object).replace('com.', '') ||
  (object.children[0] ? nameOf(object.children[0]) : object.constructor.name);
const areaOf = ({ x, y, right, bottom }: Box) => Math.max(0, right - x) * Math.max(0, bottom - y);

/** Wherever a list has been scrolled to. */
const placeOf = (object: Container & { readonly width: number; readonly height: number }): Box => {
  const { scrollH, scrollV } = object instanceof Group ? object : { scrollH: 0, scrollV: 0 };
  return clipped(object, boxOf(object, scrollH, scrollV, object.width, object.height));
};

/** Nothing of the scene itself: there, fighters and numbers run through each other. */
const LAYERS = Object.entries(Layer).flatMap(([name, id]) => (name.startsWith('MAP') ? [] : id));

function* pieces(object: Container, whole: Container | undefined, alpha: number): Generator<Piece> {
  const seen = alpha * object.alpha;
  if (!object.visible || seen < FAINT) return;
  if (whole && object instanceof TextField && object.text.trim())
    yield { whole, box: clipped(object, lettersOf(object)), text: object.text };
  if (whole && object instanceof Image && (object.source || object.frame))
    yield { whole, box: clipped(object, boxOf(object, 0, 0, object.drawnWidth, object.drawnHeight)) };
  const isControl = isDisplayed(object) && !(object instanceof TextField) && object.hasListener('tap');
  if (whole && isControl && object.height < LARGE)
    yield { whole, box: placeOf(object as never), control: object.name || nameOf(object) };
  // What only holds others places them, each for itself.
  const isHolder = !whole && (object.constructor === Group || classes.nameOf(object) === 'MainView');
  for (const child of object.children) yield* pieces(child, whole ?? (isHolder ? undefined : child), seen);
}

/** Where a hand is drawn, from its fingertip. */
const HAND = [14, 14, 64, 70] as const;
const GRID = 14;
/** So much of words and controls may lie below a guide. */
const UNSEEN = 0.15;
const WORDS = /[\p{L}\p{N}]/u;

/** What a tap there is for. */
function controlAt(x: number, y: number): DisplayObject | undefined {
  let at: Container | null = screen.stage!.touch.find(x, y);
  while (at && at !== screen.stage && !(isDisplayed(at) && at.hasListener('tap'))) at = at.parent;
  return at === screen.stage || at instanceof TextField ? undefined : (at as DisplayObject);
}

function handOf({ effect }: { readonly effect: Container }): Box {
  const { x, y, right, bottom } = boxOf(effect, ...HAND);
  // A turned one has its corners elsewhere.
  const [[left, end], [top, foot]] = [
    [x, right],
    [y, bottom],
  ].map(edges => edges.sort((a, b) => a - b));
  return { x: left, y: top, right: end, bottom: foot };
}

const depthOf = (object: Container): number =>
  LAYERS.findLast(id => isWithin(object, LayerManager.getLayer(id))) ?? 0;

/** Words that the hands and the bubbles of guides lie on, and controls beside the one that they are about. */
export function coveredByGuides(): string[] {
  const guides = [
    ...[...shown('Arrow'), ...shown('FocusRect')].map(guide => ({ guide, boxes: [handOf(guide)] })),
    ...shown('BustHint').map(guide => ({ guide, boxes: [placeOf(guide), placeOf(guide.img)] })),
  ];
  const own: readonly unknown[] = guides.map(({ guide }) => guide);
  const texts = LAYERS.flatMap(id => [...pieces(LayerManager.getLayer(id), undefined, 1)]);
  const isBelow = (guide: Container, other: Container) => depthOf(guide) < depthOf(other);
  const found = new Set<string>();
  for (const { guide, boxes } of guides) {
    const tip = guide.toGlobal({ x: 0, y: 0 });
    const about = [...own, controlAt(tip.x, tip.y)];
    const covers = (box: Box, lower: Box) => areaOf(common(box, lower)) > UNSEEN * areaOf(lower);
    for (const box of boxes) {
      for (const { whole, text = '', box: letters } of texts)
        if (WORDS.test(text) && !own.includes(whole) && !isBelow(guide, whole) && covers(box, letters))
          found.add(`${nameOf(guide)} lies on ${text}`);
      for (let { x } = box; x < box.right; x += GRID)
        for (let { y } = box; y < box.bottom; y += GRID) {
          const control = controlAt(x, y);
          if (
            control &&
            !about.includes(control) &&
            !isBelow(guide, control) &&
            covers(box, placeOf(control))
          )
            found.add(`${nameOf(guide)} lies on ${nameOf(control)}`);
        }
    }
  }
  return [...found];
}
