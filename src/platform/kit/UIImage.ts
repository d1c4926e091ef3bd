import { classes } from '../core/classes';
import { GCManager } from '../resources/GCManager';
import { Image } from './Image';
import { opaqueAt } from './opaqueAt';

/** An image that keeps its file loaded while it is on the stage, and releases it afterwards. */
export class UIImage extends Image {
  /** If true, touches on transparent parts of the picture are ignored. */
  pixelHitTest = false;
  #kept: Image['source'] = undefined;

  override get source(): Image['source'] {
    return super.source;
  }
  override set source(value: Image['source'] | null) {
    super.source = value;
    this.#keep();
  }

  override hits(x: number, y: number): boolean {
    if (!super.hits(x, y)) return false;
    return !this.pixelHitTest || opaqueAt(this.texture, x / this.drawnWidth, y / this.drawnHeight);
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    this.#keep();
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#keep();
  }

  #keep(): void {
    const source = this.stage && this.source;
    if (source === this.#kept) return;
    // Uses the new file before releasing the previous one, because both pictures can be in the same sprite sheet.
    GCManager.use(this.hashCode, source);
    GCManager.unuse(this.hashCode, this.#kept);
    this.#kept = source;
  }
}

classes.register('core.UIImage', UIImage);
