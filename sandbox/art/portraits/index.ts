import { type Brush, darker, fade, glow, lighter, mix, newBrush, round } from '../paint';
import { hashOf, speaksOf } from '../random';
import { creature, isCreature } from './creature';
import { paintBody } from './dress';
import { paintFace } from './face';
import { paintBackHair, paintHair } from './hair';
import { type Look, lookOf } from './look';
import { paintHairCrown, paintOrnament } from './ornaments';

/** Paints a person down to the belt, from y = -165 to 370. The centre of the face is at (0, 0). */
function paintPerson(brush: Brush, look: Look): void {
  paintBackHair(brush, look);
  paintBody(brush, look);
  brush.save();
  brush.translate(0, 60);
  brush.rotate(look.turn * 0.035);
  brush.translate(0, -60);
  paintFace(brush, look);
  paintHair(brush, look);
  if (look.style === 'crown') paintHairCrown(brush, look.trim);
  paintOrnament[look.ornament](brush, look);
  brush.restore();
}

/**
 * Matches the parts of a name that don't determine the character, such as "head_" and "_small". All pictures of a
 * character have the same name without these parts.
 */
const sides =
  /^(?:h|head|bust|half|icon|lord|bh|sbtn)_(?=.)|^(?:create|changeSex)_(?=head)|_(?:head|bust|icon|half|small|big)$/gi;

const men = ['nan', 'man', 'male', 'boy', '男'];
const women = ['nv', 'woman', 'female', 'girl', 'lady', 'goddess', 'peri', 'fairy', '女', '仙'];

/** Returns whether the name stands for a woman, or undefined if it contains no word for the sex. */
function isWoman(name: string): boolean | undefined {
  if (/head_1$/.test(name) || speaksOf(name, men)) return false;
  return /head_2$/.test(name) || speaksOf(name, women) || undefined;
}

const ownName = (name: string): string => name.replace(sides, '') || name;

/** Returns a whole creature on a transparent background. Returns undefined if the name stands for a person. */
export function beast(name: string, width: number, height: number): Brush | undefined {
  const own = ownName(name);
  return isCreature(own) ? creature(own, width, height, true) : undefined;
}

/** Returns the upper half of a person, or a whole creature, on a transparent background. */
export function bust(name: string): Brush {
  const own = ownName(name);
  if (isCreature(own)) return creature(own, 400, 540, true);
  const brush = newBrush(400, 540);
  brush.translate(200, 172);
  paintPerson(brush, lookOf(own, isWoman(name)));
  return brush;
}

/** Returns a face on a coloured background. It is used in round and square frames. */
export function head(name: string, size: number): Brush {
  const brush = newBrush(size, size);
  const middle = size / 2;
  const own = ownName(name);
  const light = ['#f0b060', '#6fb7c9', '#a98fe0', '#e58a8a', '#8fc98a', '#d9c48a'][hashOf(own) % 6];
  brush.fillStyle = round(
    brush,
    middle,
    size * 0.4,
    size * 0.75,
    lighter(light, 0.25),
    mix(light, '#2a3550', 0.55),
    darker(light, 0.78),
  );
  brush.fillRect(0, 0, size, size);
  glow(brush, middle, size * 0.42, size * 0.46, fade('#fff3d0', 0.4));
  if (isCreature(own)) {
    brush.drawImage(creature(own, size, size, false).canvas, 0, 0);
    return brush;
  }
  const scale = size / 262;
  brush.translate(middle, size * 0.55);
  brush.scale(scale, scale);
  paintPerson(brush, lookOf(own, isWoman(name)));
  return brush;
}
