import type { Texture } from 'pixi.js';
import { classes } from '../core/classes';
import { addTick, removeTick } from '../core/frame';
import { assets } from '../resources/assets';
import { Image } from './Image';

/** Shows numbered pictures in turn while it is on the stage. `source` has the placeholder "{0}" for the number. */
export class Animation extends Image {
  frameCount = 12;
  frameRate = 30;
  #pattern = '';
  #pictures: (Texture | undefined)[] = [];

  override get source(): string {
    return this.#pattern;
  }
  override set source(value: string | undefined | null) {
    this.#pattern = value || '';
    this.#pictures = [];
    super.source = undefined;
    if (this.stage) this.#load();
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    this.#load();
    addTick(this.#turn, this);
  }

  protected override onRemovedFromStage(): void {
    removeTick(this.#turn, this);
    super.onRemovedFromStage();
  }

  #load(): void {
    if (!this.#pattern || this.#pictures.length) return;
    const pictures: (Texture | undefined)[] = Array(this.frameCount);
    this.#pictures = pictures;
    for (let i = 0; i < this.frameCount; i++) {
      const name = this.#pattern.replace('{0}', String(i));
      assets.getAsset(
        name,
        texture => {
          if (pictures !== this.#pictures) return;
          pictures[i] = texture;
          // The first picture determines the size. Later ones only change the texture, which needs no layout.
          if (texture && !super.source) super.source = texture;
        },
        this,
      );
    }
  }

  #turn(now: number): void {
    const picture = this.#pictures[Math.floor((now * this.frameRate) / 1000) % this.frameCount];
    if (picture) this.texture = picture;
  }
}

classes.register('core.Animation', Animation);
