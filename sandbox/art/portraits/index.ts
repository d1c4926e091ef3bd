import { type Brush, newBrush } from '../paint';
import { paintBody } from './dress';
import { paintFace } from './face';
import { paintBackHair, paintHair } from './hair';
import type { Look } from './look';
import { paintHairCrown, paintOrnament } from './ornaments';

/** A person down to the belt, whose face has its middle at (0, 0) and who reaches from -160 to 370. */
export function paintPerson(brush: Brush, look: Look): void {
  brush.save();
  brush.scale(1, 1);
  paintBackHair(brush, look);
  paintBody(brush, look);
  brush.save();
  brush.translate(0, 60);
  brush.rotate(look.turn * 0.035);
  brush.translate(0, -60);
  if (look.ornament === 'horns' || look.ornament === 'ears') paintOrnament[look.ornament](brush, look);
  paintFace(brush, look);
  paintHair(brush, look);
  if (look.style === 'crown') paintHairCrown(brush, look.trim);
  if (look.ornament !== 'horns' && look.ornament !== 'ears') paintOrnament[look.ornament](brush, look);
  brush.restore();
  brush.restore();
}

export const newBust = (): Brush => newBrush(400, 540);
