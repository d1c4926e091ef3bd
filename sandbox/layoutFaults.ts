import type { Container } from 'pixi.js';
import { TextField } from '#platform/engine/text/TextField';
import { Button } from '#platform/kit/Button';
import type { FrameStyle } from '#platform/kit/frames';
import { Group } from '#platform/kit/Group';
import { Image } from '#platform/kit/Image';
import { contrast } from '#platform/kit/legible';
import { style } from '#platform/kit/style';
import { ToggleButton } from '#platform/kit/ToggleButton';
import { shown } from './inspect';

/** Matches the backgrounds of bars and texts. These pictures may be stretched. */
const SHAPELESS = /\/?(?:equip_star_bg_|qc_|boss_hp_bar_)\d/;

// Finds faults in the layout of a window. Texts may not be too small, too faint, beside the centre of their button, or
// on top of each other. Pictures may not be stretched. Buttons may not cover icons.

export interface Box {
  x: number;
  y: number;
  right: number;
  bottom: number;
}

type Colour = readonly [red: number, green: number, blue: number];

/** Matches texts that contain letters or digits. Other texts, such as stars, may be smaller. */
const WORDS = /[\p{L}\p{N}]/u;
/** Minimum size of letters in pixels. */
const SMALLEST = 18;
/** Minimum contrast between letters and their background. */
const FAINTEST = 3;
/**
 * Pictures up to this size in pixels count as icons, which buttons may not cover. Larger pictures may be behind
 * buttons.
 */
const LARGEST_SIGN = 130;
/** Maximum ratio between the horizontal and the vertical scale of a picture. A smaller distortion isn't visible. */
const MOST_STRETCHED = 1.1;

export function boxOf(object: Container, x: number, y: number, width: number, height: number): Box {
  const from = object.toGlobal({ x, y });
  const to = object.toGlobal({ x: x + width, y: y + height });
  return { x: from.x, y: from.y, right: to.x, bottom: to.y };
}

export const common = (a: Box, b: Box): Box => ({
  x: Math.max(a.x, b.x),
  y: Math.max(a.y, b.y),
  right: Math.min(a.right, b.right),
  bottom: Math.min(a.bottom, b.bottom),
});
const isEmpty = ({ x, y, right, bottom }: Box) => right - x < 1 || bottom - y < 1;
const holds = (outer: Box, inner: Box) =>
  outer.x <= inner.x + 2 &&
  outer.y <= inner.y + 4 &&
  outer.right >= inner.right - 2 &&
  outer.bottom >= inner.bottom - 4;

/** Returns the visible part of a box. If the object is inside scrolled groups, they can hide the rest. */
export function clipped(object: Container, box: Box): Box {
  let left = box;
  for (let at = object.parent; at; at = at.parent) {
    if (at instanceof Group && at.clipContent)
      left = common(left, boxOf(at, at.scrollH, at.scrollV, at.shownSize.width, at.shownSize.height));
  }
  return left;
}

const parse = (colour: string): [...Colour, alpha: number] => {
  const [red, green, blue, alpha = 255] = colour
    .match(/[\da-f]{2}/gi)!
    .map(pair => Number.parseInt(pair, 16));
  return [red, green, blue, alpha / 255];
};

/**
 * Returns the average colour of a background. If the background is transparent, its colour is mixed with the colour
 * behind it.
 */
function over(frame: FrameStyle, behind: Colour | undefined): Colour | undefined {
  const colours = (frame.fill ?? frame.glow)?.map(parse);
  if (!colours) return behind;
  const sum = colours.reduce((all, colour) => all.map((value, i) => value + colour[i]) as typeof all);
  const [red, green, blue, alpha] = sum.map(value => value / colours.length);
  if (alpha > 0.97) return [red, green, blue];
  return behind && ([red, green, blue].map((value, i) => value * alpha + behind[i] * (1 - alpha)) as never);
}

const numberOf = (colour: Colour) => colour.reduce((sum, value) => 256 * sum + Math.round(value), 0);

/** Returns the box around the letters of a text. The text field itself can be larger. */
export function lettersOf(text: TextField): Box {
  const { block, blockX, blockY } = text;
  return boxOf(text, blockX, blockY, block.width, block.height);
}

interface Extent {
  readonly width: number;
  readonly height: number;
}

/**
 * Returns the faults in a window's layout. `sizeOf` returns the original size of a picture, and is used if the picture
 * hasn't been loaded.
 */
export function layoutFaults(
  window: Container,
  sizeOf: (source: string) => Extent | undefined = () => undefined,
): string[] {
  const faults = new Set<string>();
  const grounds: { box: Box; colour: Colour | undefined }[] = [];
  const texts: { text: TextField; box: Box }[] = [];
  const signs: { image: Image; box: Box }[] = [];
  for (const each of shown(window)) {
    if (each instanceof Button && !(each instanceof ToggleButton)) {
      const box = boxOf(each, 0, 0, each.width, each.height);
      for (const { image, box: sign } of signs) {
        const both = common(box, sign);
        if (both.right - both.x > 5 && both.bottom - both.y > 5)
          faults.add(`Partly behind ${nameOf(each)}: ${nameOf(image)} ${image.source}`);
      }
    }
    if (each instanceof Image) {
      const { frame, source } = each;
      if (!frame && !source) continue;
      const box = clipped(each, boxOf(each, 0, 0, each.drawnWidth, each.drawnHeight));
      const behind = grounds.findLast(ground => holds(ground.box, box));
      grounds.push({ box, colour: frame && over(style.frames[frame], behind?.colour) });
      if (source && Math.max(each.drawnWidth, each.drawnHeight) < LARGEST_SIGN)
        signs.push({ image: each, box });
      if (frame || each.nineGrid || each.clipRect || each.fit !== 'stretch' || isEmpty(box)) continue;
      if (SHAPELESS.test(String(source))) continue;
      const natural = each.naturalWidth
        ? { width: each.naturalWidth, height: each.naturalHeight }
        : typeof source === 'string' && sizeOf(source);
      if (!natural) continue;
      const stretch = stretchOf(each, natural);
      if (Math.max(stretch, 1 / stretch) > MOST_STRETCHED)
        faults.add(`Stretched by ${stretch.toFixed(2)}: ${nameOf(each)} ${source}`);
      continue;
    }
    if (!(each instanceof TextField) || !WORDS.test(each.text)) continue;
    const box = lettersOf(each);
    const inView = clipped(each, box);
    if (isEmpty(inView)) continue;
    const scale = (box.bottom - box.y) / each.block.height;
    const said = `"${each.text.slice(0, 20)}" (${nameOf(each)})`;
    for (const line of each.block.lines)
      for (const { text, size, color } of line.elements) {
        if (!WORDS.test(text)) continue;
        if (size * scale < SMALLEST - 0.5) faults.add(`Letters of ${(size * scale).toFixed(1)} px: ${said}`);
        const ground = grounds.findLast(({ box: behind }) => holds(behind, inView))?.colour;
        if (!ground || each.stroke) continue;
        const found = contrast(color, numberOf(ground));
        if (found < FAINTEST) faults.add(`Contrast ${found.toFixed(1)}: "${text.slice(0, 12)}" in ${said}`);
      }
    const button = each.parent;
    if (
      button instanceof Button &&
      !(button instanceof ToggleButton) &&
      button.labelDisplay === (each as unknown) &&
      !button.icon
    ) {
      const outer = boxOf(button, 0, 0, button.width, button.height);
      const beside = (box.x + box.right - outer.x - outer.right) / 2;
      // Ignores buttons without a background, because their centre isn't visible.
      const hasGround = button.children.length > 1;
      if (hasGround && Math.abs(beside) > 3) faults.add(`Off centre by ${beside.toFixed(0)} px: ${said}`);
      if (box.right - box.x > outer.right - outer.x - 6) faults.add(`Wider than its button: ${said}`);
    }
    for (const other of texts) {
      const both = common(box, other.box);
      if (both.right - both.x > 4 && both.bottom - both.y > 9 && !isEmpty(clipped(each, both)))
        faults.add(
          `Overlapping texts: ${said} and "${other.text.text.slice(0, 20)}" (${nameOf(other.text)})`,
        );
    }
    texts.push({ text: each, box: inView });
  }
  return [...faults];
}

function stretchOf(image: Image, { width, height }: Extent): number {
  const { x, y, right, bottom } = boxOf(image, 0, 0, image.drawnWidth, image.drawnHeight);
  return (right - x) / width / ((bottom - y) / height);
}

/** Returns up to three names: those of the object and of its nearest parents. */
function nameOf(object: Container): string {
  const path: string[] = [];
  for (let at: Container | null = object; at && path.length < 3; at = at.parent)
    if (at.name) path.unshift((at as { name: string }).name);
  return path.join('.');
}
