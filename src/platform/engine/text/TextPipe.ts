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
 * Milliseconds into a frame after which no text is painted in it, and for which one task behind it paints: 2 at full
 * speed, more where frames are long, since each of them would show a window without its words.
 */
const paintingTime = (): number => framePace() / 8;
/** Milliseconds of a frame that is too long to show a window without its words: there all are painted at once. */
const SLOW_FRAME = 25;
/** Square points of a text that would use up that time alone, as a speech does. */
const LARGE = 20_000;

/** What one field keeps on the graphics card. */
class FieldTexture extends BatchableSprite {
  version = -1;
  /** What the drawing order was built with. */
  planned: TextureSource | undefined = undefined;
  /** The frame for which the last order that it stands in was built. */
  ordered = -1;
  /** When that was. A window may have an order of its own, which nobody builds while it is closed. */
  orderedAt = 0;
}

/**
 * Draws text fields: each is painted once it shows, into a texture of its own, and again when its text, the
 * screen's resolution or the graphics context has changed. PixiJS frees what hasn't shown for a while.
 * Large texts, and all those of a frame that is long already, are left to the pause behind it: they show with the next.
 */
class TextPipe {
  static extension = { type: [ExtensionType.WebGLPipes], name: 'textField' } as const;
  readonly #fields: GCManagedHash<any>;
  readonly #late = new Set<TextField>();
  /** Of each drawing order, the frames for which it was built last and before that. */
  readonly #builds = new WeakMap<InstructionSet, { last: number; former: number }>();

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

  /** Whether the drawing order must be built anew, as after a change of texture. */
  validateRenderable(field: TextField): boolean {
    const drawn = this.#drawnOf(field);
    this.#refresh(field, drawn);
    return drawn.texture.source !== drawn.planned;
  }

  addRenderable(field: TextField, instructions: InstructionSet): void {
    const drawn = this.#drawnOf(field);
    const hasCome = field.arrivedAt > drawn.orderedAt;
    const isBack = this.#order(drawn, instructions) || hasCome;
    this.#refresh(field, drawn);
    // Until it is painted, a window that opens again would show its former words.
    if (isBack && this.#late.has(field)) this.#dropTexture(drawn);
    drawn.planned = drawn.texture.source;
    this.#place(field, drawn);
    this.renderer.renderPipes.batch.addToBatch(drawn, instructions);
  }

  /** Tells whether it hasn't shown until now. */
  #order(drawn: FieldTexture, instructions: InstructionSet): boolean {
    const { tick } = this.renderer;
    const builds = this.#builds.get(instructions) ?? { last: -1, former: -1 };
    if (builds.last !== tick) {
      builds.former = builds.last;
      builds.last = tick;
      this.#builds.set(instructions, builds);
    }
    const isBack = drawn.ordered !== builds.former && drawn.ordered !== tick;
    drawn.ordered = tick;
    drawn.orderedAt = engineTime();
    return isBack;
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

  /** Whether no text waits for a pause between frames. */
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
    const width = Math.min(4096, Math.ceil((block.width + padding) * resolution));
    const height = Math.min(4096, Math.ceil((block.height + padding) * resolution));
    const sheet = CanvasPool.getOptimalCanvasAndContext(width, height);
    paintText(sheet.context as unknown as CanvasRenderingContext2D, field, resolution);
    this.#dropTexture(drawn);
    drawn.texture = getPo2TextureFromSource(sheet.canvas, width, height, resolution);
    // Uploaded now, so that the canvas can serve the next field.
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
