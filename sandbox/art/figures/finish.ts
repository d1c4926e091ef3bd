/** Edge effects that separate a figure from the background. All values are from 0 to 1. */
export interface Finish {
  /** Light along the upper edges. */
  rim: number;
  /** Shade along the lower edges. */
  shade: number;
  /** Thin dark outline. */
  line: number;
}

/**
 * Adds the edge effects to a picture. `pixels` contains a 32-bit number for each pixel: alpha, blue, green and red,
 * from the highest to the lowest byte.
 */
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
          // Draws the outline behind the existing pixel.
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
