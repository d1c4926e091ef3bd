import { fade, lit } from '../colours';
import type { Pen } from '../Pen';
import type { Point } from './bones';

/** Effects around a body, and changes of the whole body. Most values are from 0 (none) to 1 (full strength). */
export interface Air {
  rise: number;
  /** Opacity of the whole figure. */
  seen: number;
  /** Horizontal scale. 1: as drawn, −1: mirrored. Values in between show a body that is turning around. */
  side: number;
  /** Vertical scale of the whole figure. */
  tall: number;
  /** Progress of the cloud of dust at the feet, from 0 to 1. There is no dust at 0 and 1. */
  dust: number;
  ring: number;
  streak: number;
  spark: number;
  aura: number;
}

export const CALM_AIR: Air = {
  rise: 0,
  seen: 1,
  side: 1,
  tall: 1,
  dust: 0,
  ring: 0,
  streak: 0,
  spark: 0,
  aura: 0,
};

/**
 * Draws half of the ring of light around a turning body: the half in front of the body if `near` is set, otherwise the
 * half behind it.
 */
export function whirl(pen: Pen, air: Air, glow: string, reach: number, near: boolean): void {
  if (air.ring < 0.05) return;
  const points = (rx: number, ry: number): number[] => {
    const list: number[] = [];
    for (let i = 0; i <= 14; i++) {
      const angle = ((near ? 0 : 180) + i * (180 / 14)) * (Math.PI / 180);
      list.push(Math.cos(angle) * rx, -reach * 0.62 - air.rise + Math.sin(angle) * ry);
    }
    return list;
  };
  const width = (way: number) => (4 + 17 * Math.sin(way * Math.PI)) * (near ? 1 : 0.7);
  pen.band(points(reach, reach * 0.24), width, fade(glow, 0.42 * air.ring));
  pen.band(points(reach, reach * 0.25), way => width(way) * 0.42, fade('#ffffff', 0.85 * air.ring));
}

/** Draws a body and its effects. Some effects are drawn behind the body, others in front of it. */
export function inAir(
  pen: Pen,
  air: Air,
  glow: string,
  /** Height of the body, radius of its blows, and scale of the whole drawing. */
  size: { high: number; reach: number; scale: number },
  spark: Point,
  body: () => void,
): void {
  const { high, scale } = size;
  const across = (Math.sign(air.side) || 1) * Math.max(0.6, Math.abs(air.side));
  pen.within(0, 0, 0, scale, () => {
    if (air.aura > 0.02) {
      pen.glow(
        0,
        high * -0.5 - air.rise,
        high * 0.62,
        high * 0.74,
        fade(glow, Math.min(0.6, air.aura * 0.42)),
        0.05,
      );
      for (let i = 0; i < 6; i++) {
        const x = (i - 2.5) * high * 0.14;
        const y = high * -0.2 - air.rise - ((i * 47 + air.aura * 160) % (high * 0.7));
        pen.capsule(x, y, 0.6, x, y - 22 * air.aura, 1.7, fade(lit(glow, 0.5), 0.7));
      }
    }
    if (air.streak > 0.02)
      for (let i = 0; i < 7; i++) {
        const y = -high * 0.1 - (i * high) / 8;
        const x = -22 - ((i * 29) % 34);
        pen.capsule(x - 46 - ((i * 17) % 38), y, 0.3, x, y, 1.9, fade(lit(glow, 0.6), 0.62 * air.streak));
      }
    whirl(pen, air, glow, size.reach, false);
  });
  pen.within(0, -air.rise * scale, 0, [(scale * across) / Math.sqrt(air.tall), scale * air.tall], body);
  pen.within(0, 0, 0, scale, () => {
    whirl(pen, air, glow, size.reach, true);
    if (air.dust > 0.02 && air.dust < 1)
      for (let i = 0; i < 8; i++) {
        const way = (i - 3.5) / 3.5;
        const puff = (9 - Math.abs(way) * 3) * (1.25 - air.dust * 0.7);
        const y = -3 - air.dust * 9 * (1 - way * way);
        pen.oval(way * (12 + air.dust * 46), y, puff, puff * 0.72, fade('#e8dcc4', 0.62 * (1 - air.dust)));
      }
    if (air.spark > 0.02) {
      const r = 13 * air.spark;
      pen.glow(spark[0], spark[1] - air.rise, r * 2.1, r * 2.1, fade(glow, 0.85), 0.08);
      pen.oval(spark[0], spark[1] - air.rise, r * 0.42, r * 0.42, lit(glow, 0.85));
    }
  });
}
