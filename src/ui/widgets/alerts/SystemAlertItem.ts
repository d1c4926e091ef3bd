import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { SystemAlertItemSkin } from './skins';

export interface SystemAlertItem extends PartsOf<typeof SystemAlertItemSkin> {}

/** Message that rises and fades. */
export class SystemAlertItem extends View {
  static override skin = 'SystemAlertItemSkin';
  /** Milliseconds since the message appeared. */
  lifeTime = 0;
  /** 0 new, 1 shown for a second, 2 fading. */
  state = 0;

  constructor() {
    super();
    this.horizontalCenter = 0;
    this.touchEnabled = this.touchChildren = false;
  }

  static create(): SystemAlertItem {
    return ObjectPool.pop(SystemAlertItem);
  }

  /** Keeps the object in its parent, so that it can be reused faster. */
  dispose(): void {
    this.visible = false;
    ObjectPool.push(this);
  }

  show(markup: string, color: number): void {
    Object.assign(this, { lifeTime: 0, state: 0, alpha: 1, visible: true, y: 0 });
    this.buildSkin();
    // Removes the previous text, which could stay visible until the new one is drawn.
    this.c_text.unload();
    this.c_text.textColor = color;
    this.c_text.runs = StringUtils.textToRichText(markup ?? '');
  }
}

classes.register('SystemAlertItem', SystemAlertItem);
