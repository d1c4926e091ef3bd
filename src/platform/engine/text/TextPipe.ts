import {
  BatchableSprite,
  CanvasPool,
  ExtensionType,
  extensions,
  GCManagedHash,
  getPo2TextureFromSource,
  type InstructionSet,
  Texture,
  TexturePool,
  type TextureSource,
  type WebGLRenderer,
} from 'pixi.js';
import { engineTime } from '#platform/core/clock';
import { frameAge, framePace } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import { paintText, textPadding } from './paintText';
import type { TextField } from './TextField';

/**
 * Returns the milliseconds that a frame, or a task between two frames, may spend on drawing texts. The result is about
 * 2 at the full frame rate. It is higher if frames take longer, so that new windows don't stay without texts for too
 * long.
 */
const paintingTime = (): number => framePace() / 8;
/** If frames take longer than this number of milliseconds on average, each text is drawn in the frame that needs it. */
const SLOW_FRAME = 25;
/** Texts with at least this area in pixels are drawn between two frames, because drawing them takes too long. */
const LARGE = 20_000;
/** Maximum width and height of a texture in pixels. Many phones don't support larger ones. */
const MAX_SIDE = 4096;

/** Texture of a text field, and its state. */
class FieldTexture extends BatchableSprite {
  /** `TextField.version` of the text that was drawn. */
  version = -1;
  /** Texture with which the current render instructions were built. */
  planned: TextureSource | undefined;
  /** Number of the frame in which the field was last added to render instructions. */
  addedIn = -1;
  /** Engine time at which the field was last added to render instructions. */
  addedAt = 0;
}

/**
 * Renders text fields. The text is drawn into a texture when the field becomes visible, and again if the text, the
 * resolution or the WebGL context has changed. PixiJS frees textures that were not visible for a while. Large texts,
 * and texts in a frame that has already taken too long, are drawn after the frame and shown in the next one.
 */
class TextPipe {
  static extension = { type: [ExtensionType.WebGLPipes], name: 'textField' } as const;
  readonly #fields: GCManagedHash<any>;
  /** Fields whose text has to be drawn between two frames. */
  readonly #late = new Set<TextField>();
  /**
   * Numbers of the frames in which an instruction set was built: `last` for its latest build, `previous` for the build
   * before.
   */
  readonly #builds = new WeakMap<InstructionSet, { last: number; previous: number }>();

  constructor(private readonly renderer: WebGLRenderer) {
    renderer.runners.resolutionChange.add(this);
    renderer.runners.contextChange.add(this);
    this.#fields = new GCManagedHash({
      renderer,
      type: 'renderable',
      name: 'textField',
      onUnload: (field: any) => this.#dropTexture(this.#existing(field)),
    });
  }

  resolutionChange(): void {
    for (const field of Object.values(this.#fields.items)) {
      const drawn = field && this.#existing(field);
      if (!drawn) continue;
      drawn.version = -1;
      field.onViewUpdate();
    }
  }

  contextChange(): void {
    for (const field of Object.values(this.#fields.items)) field?.unload();
  }

  /** Returns true if the render instructions have to be built again, because the texture has changed. */
  validateRenderable(field: TextField): boolean {
    const drawn = this.#drawnOf(field);
    this.#refresh(field, drawn);
    return drawn.texture.source !== drawn.planned;
  }

  addRenderable(field: TextField, instructions: InstructionSet): void {
    const drawn = this.#drawnOf(field);
    const isBack = this.#noteBuild(field, drawn, instructions);
    this.#refresh(field, drawn);
    // Removes the previous text. Otherwise a window that opens again would show it until the new text is drawn.
    if (isBack && this.#late.has(field)) this.#dropTexture(drawn);
    drawn.planned = drawn.texture.source;
    this.#place(field, drawn);
    this.renderer.renderPipes.batch.addToBatch(drawn, instructions);
  }

  /**
   * Records that the field is added to the render instructions. Returns true if the field wasn't visible before. There
   * are two cases:
   *
   * - The field was hidden by `visible`. It stayed on the stage, but the previous build didn't add it.
   * - The field was removed from the stage, for example with its window. `arrivedAt` is necessary if the window was the
   *   only one in its layer: builds without any text aren't recorded, so the previous build seems to contain the field.
   */
  #noteBuild(field: TextField, drawn: FieldTexture, instructions: InstructionSet): boolean {
    const { tick } = this.renderer;
    const builds = this.#builds.get(instructions) ?? { last: -1, previous: -1 };
    if (builds.last !== tick) {
      builds.previous = builds.last;
      builds.last = tick;
      this.#builds.set(instructions, builds);
    }
    const wasHidden = drawn.addedIn !== builds.previous && drawn.addedIn !== tick;
    const wasRemoved = field.arrivedAt > drawn.addedAt;
    drawn.addedIn = tick;
    drawn.addedAt = engineTime();
    return wasHidden || wasRemoved;
  }

  updateRenderable(field: TextField): void {
    const drawn = this.#drawnOf(field);
    this.#place(field, drawn);
    drawn._batcher.updateElement(drawn);
  }

  destroy(): void {
    this.#fields.destroy();
  }

  #existing(field: TextField): FieldTexture | undefined {
    return field._gpuData[this.renderer.uid];
  }

  #drawnOf(field: TextField): FieldTexture {
    const known = this.#existing(field);
    if (known) return known;
    const drawn = new FieldTexture();
    drawn.renderable = field;
    drawn.transform = field.groupTransform;
    drawn.texture = Texture.EMPTY;
    drawn.bounds = field.visualBounds;
    field._gpuData[this.renderer.uid] = drawn;
    this.#fields.add(field);
    return drawn;
  }

  /** True if all visible texts have been drawn. `npm run photo` waits for this. */
  get isPainted(): boolean {
    return !this.#late.size;
  }

  #place(field: TextField, drawn: FieldTexture): void {
    const { bounds, texture } = drawn;
    const padding = textPadding(field);
    bounds.minX = field.blockX - padding;
    bounds.minY = field.blockY - padding;
    bounds.maxX = bounds.minX + texture.frame.width;
    bounds.maxY = bounds.minY + texture.frame.height;
  }

  #refresh(field: TextField, drawn: FieldTexture): void {
    if (drawn.version === field.version) return;
    const { width, height } = field.block;
    const hasTime = frameAge() < paintingTime() && width * height < LARGE;
    if (hasTime || framePace() > SLOW_FRAME) this.#paint(field, drawn);
    else {
      if (!this.#late.size) setTimeout(() => this.#paintLate());
      this.#late.add(field);
    }
  }

  #paintLate(): void {
    const end = engineTime() + paintingTime();
    for (const field of this.#late) {
      if (engineTime() > end) {
        setTimeout(() => this.#paintLate());
        return;
      }
      this.#late.delete(field);
      const drawn = !field.destroyed && this.#existing(field);
      if (!drawn || drawn.version === field.version) continue;
      guarded(this.#paint, this, field, drawn);
      (field as any).onViewUpdate();
    }
  }

  #paint(field: TextField, drawn: FieldTexture): void {
    drawn.version = field.version;
    const { block } = field;
    if (!field.text || block.width <= 0) {
      this.#dropTexture(drawn);
      drawn.texture = Texture.EMPTY;
      return;
    }
    const { resolution } = this.renderer;
    const padding = textPadding(field) * 2;
    const width = Math.min(MAX_SIDE, Math.ceil((block.width + padding) * resolution));
    const height = Math.min(MAX_SIDE, Math.ceil((block.height + padding) * resolution));
    const sheet = CanvasPool.getOptimalCanvasAndContext(width, height);
    paintText(sheet.context as unknown as CanvasRenderingContext2D, field, resolution);
    this.#dropTexture(drawn);
    drawn.texture = getPo2TextureFromSource(sheet.canvas, width, height, resolution);
    // Uploads the texture immediately, so that the canvas can be reused.
    this.renderer.texture.initSource(drawn.texture.source);
    CanvasPool.returnCanvasAndContext(sheet);
  }

  #dropTexture(drawn: FieldTexture | undefined): void {
    const texture = drawn?.texture;
    if (!texture || texture === Texture.EMPTY) return;
    texture.source.resource = null;
    texture.source.uploadMethodId = 'unknown';
    TexturePool.returnTexture(texture);
    drawn.texture = Texture.EMPTY;
  }
}

extensions.add(TextPipe);
