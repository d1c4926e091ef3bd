/** What the edges of a figure get, so that it stands out from any ground. All from 0 to 1. */
export interface Finish {
  /** Light along the upper edges, shade along the lower ones. */
  rim: number;
  shade: number;
  /** A thin dark line around all. */
  line: number;
}

/** Lights, shades and outlines whatever was drawn, by the shape of its own edges. Pixels are words of ABGR. */
export function finish(pixels: Uint32Array, width: number, height: number, look: Finish): void {
  const alpha = new Uint8Array(width * height);
  for (let i = 0; i < alpha.length; i++) alpha[i] = pixels[i] >>> 24;
  const above = 1 - 2 * width;
  const below = 3 * width - 2;
  const rim = look.rim / 255;
  const shade = look.shade / 255;
  for (let y = 3; y < height - 4; y++) {
    for (let i = y * width + 3, end = i + width - 6; i < end; i++) {
      const own = alpha[i];
      const up = alpha[i - width];
      const down = alpha[i + width];
      const left = alpha[i - 1];
      const right = alpha[i + 1];
      if (own === 0 && up + down + left + right === 0) continue;
      const pixel = pixels[i];
      let r = pixel & 255;
      let g = (pixel >> 8) & 255;
      let b = (pixel >> 16) & 255;
      let a = own;
      if (own > 8) {
        const light = (own - alpha[i + above]) * rim;
        const dark = (own - alpha[i + below]) * shade;
        if (light > 0 && light >= dark) {
          r += (255 - r) * light;
          g += (240 - g) * light;
          b += (205 - b) * light;
        } else if (dark > 0) {
          r += (26 - r) * dark;
          g += (14 - g) * dark;
          b += (52 - b) * dark;
        }
      }
      if (own < 250) {
        const slant = Math.max(
          alpha[i - width - 1],
          alpha[i - width + 1],
          alpha[i + width - 1],
          alpha[i + width + 1],
        );
        const line = Math.max(up, down, left, right, slant * 0.72) * look.line;
        if (line > own) {
          // The line lies below what was drawn: the two add up like two sheets of glass.
          const under = (line * (255 - own)) / 255;
          a = own + under;
          r = (r * own + 22 * under) / a;
          g = (g * own + 13 * under) / a;
          b = (b * own + 38 * under) / a;
        }
      }
      pixels[i] = (Math.round(a) << 24) | (Math.round(b) << 16) | (Math.round(g) << 8) | Math.round(r);
    }
  }
}
