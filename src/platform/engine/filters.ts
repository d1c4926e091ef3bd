import { ColorMatrixFilter, defaultFilterVert, Filter, GlProgram } from 'pixi.js';

/** Uses the resolution of the stage, which is higher than 1 on most phones. */
const SHARP = { resolution: 'inherit', antialias: 'inherit' } as const;

/**
 * Changes the colours of an object. The four rows calculate the new red, green, blue and alpha. Each row has factors
 * for the old red, green, blue and alpha, and a number from 0 to 255 that is added to the result.
 */
export class ColorMatrix extends ColorMatrixFilter {
  constructor(...rows: readonly (readonly [number, number, number, number, number])[]) {
    // Without padding, shadows around the object would be cut off.
    super({ ...SHARP, padding: 8 });
    this.matrix = rows.flatMap(([r, g, b, a, offset]) => [r, g, b, a, offset / 255]) as typeof this.matrix;
  }
}

export interface GlowOptions {
  color?: number;
  alpha?: number;
  /** Horizontal size of the blurred edge in pixels. */
  blurX?: number;
  /** Vertical size of the blurred edge in pixels. */
  blurY?: number;
  strength?: number;
  /** Quality of the blur, at least 1. Higher values look smoother, but take more time. */
  quality?: number;
}

export interface ShadowOptions extends GlowOptions {
  /** Distance between the object and its shadow in pixels. */
  distance?: number;
  /** Direction of the shadow in degrees: 0 is to the right, 90 is down. */
  angle?: number;
}

// Shader for shadows and glows. Its sample points form a spiral with the golden angle (2.4 in radians), so that a few
// points are enough for a smooth edge.
const fragment = (samples: number) => `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform vec4 uInputClamp;
uniform vec4 uColor;
uniform vec2 uOffset;
uniform vec2 uBlur;
uniform float uStrength;

void main() {
  float covered = 0.0;
  float weights = 0.0;
  for (int i = 0; i < ${samples}; i++) {
    float turn = 2.4 * float(i);
    float far = sqrt((float(i) + 0.5) / ${samples}.0);
    vec2 place = uBlur * far * vec2(cos(turn), sin(turn)) - uOffset;
    vec2 at = clamp(vTextureCoord + place * uInputSize.zw, uInputClamp.xy, uInputClamp.zw);
    float weight = 1.0 - far * far;
    covered += texture(uTexture, at).a * weight;
    weights += weight;
  }
  float shade = min(covered / weights * uStrength, 1.0) * uColor.a;
  vec4 picture = texture(uTexture, vTextureCoord);
  finalColor = picture + vec4(uColor.rgb, 1.0) * shade * (1.0 - picture.a);
}`;

/** Draws a blurred shadow behind the object. */
export class DropShadow extends Filter {
  constructor(options: ShadowOptions = {}) {
    const { color = 0, alpha = 1, blurX = 4, blurY = 4, strength = 1, quality = 1 } = options;
    const { distance = 4, angle = 45 } = options;
    const radians = (angle * Math.PI) / 180;
    const offsetX = Math.cos(radians) * distance;
    const offsetY = Math.sin(radians) * distance;
    const samples = blurX || blurY ? 16 * Math.round(quality) : 1;
    const channels = [color >> 16, (color >> 8) & 255, color & 255].map(channel => channel / 255);
    super({
      ...SHARP,
      padding: Math.ceil(Math.max(blurX + Math.abs(offsetX), blurY + Math.abs(offsetY))),
      glProgram: GlProgram.from({
        vertex: defaultFilterVert,
        fragment: fragment(samples),
        name: `shadow-${samples}`,
      }),
      resources: {
        shadowUniforms: {
          uColor: { value: new Float32Array([...channels, alpha]), type: 'vec4<f32>' },
          uOffset: { value: new Float32Array([offsetX, offsetY]), type: 'vec2<f32>' },
          uBlur: { value: new Float32Array([blurX, blurY]), type: 'vec2<f32>' },
          uStrength: { value: strength, type: 'f32' },
        },
      },
    });
  }
}

export class Glow extends DropShadow {
  constructor(options: GlowOptions = {}) {
    super({ color: 0xffffff, strength: 2, quality: 2, ...options, distance: 0 });
  }
}
