import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { SystemAlertItemSkin } from './skins';

export interface SystemAlertItem extends PartsOf<typeof SystemAlertItemSkin> {}

/** Phases of a message. `NEW` lasts a second. */
export const Phase = { NEW: 0, KNOWN: 1, FADING: 2 } as const;

/** Message that rises and fades. */
export class SystemAlertItem extends View {
  static override skin = 'SystemAlertItemSkin';
  /** Milliseconds since the message appeared. */
  lifeTime = 0;
  /** Phase of the animation, as in `Phase`. */
  state: number = Phase.NEW;

  constructor() {
    super();
    this.horizontalCenter = 0;
    this.touchEnabled = this.touchChildren = false;
  }

  static create(): SystemAlertItem {
    return ObjectPool.pop(SystemAlertItem);
  }

  /**
   * Hides the message and makes it available for reuse. It stays in its parent, which is faster than adding
   * it again.
   */
  dispose(): void {
    this.visible = false;
    ObjectPool.push(this);
  }

  show(markup: string, color: number): void {
    this.lifeTime = 0;
    this.state = Phase.NEW;
    this.alpha = 1;
    this.visible = true;
    this.y = 0;
    this.buildSkin();
    // Removes the previous text. Otherwise, it could stay visible until the new text is drawn.
    this.c_text.unload();
    this.c_text.textColor = color;
    this.c_text.markup = markup ?? '';
  }
}

classes.register('SystemAlertItem', SystemAlertItem);
