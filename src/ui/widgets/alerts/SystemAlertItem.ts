import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { SystemAlertItemSkin } from './skins';

export interface SystemAlertItem extends PartsOf<typeof SystemAlertItemSkin> {}

/** Longer ones go on below, so that all fit between a window's title and its cross. */
const WIDEST = 380;
const [LEAST_HEIGHT, AROUND] = [42, 12];

/** A line that rises and fades. Both columns of such lines share one pool. */
export class SystemAlertItem extends View {
  static override skin = 'SystemAlertItemSkin';
  /** Milliseconds since it was shown. */
  lifeTime = 0;
  /** 0 new, 1 known, 2 fading. */
  state = 0;
  /** What it says; nothing for a gain. */
  word = '';
  /** When the tap came that it answers. */
  tappedAt: number | undefined = undefined;

  constructor() {
    super();
    this.horizontalCenter = 0;
    this.touchEnabled = this.touchChildren = false;
  }

  static create(): SystemAlertItem {
    return ObjectPool.pop(SystemAlertItem);
  }

  /** Stays where it hangs, until it is needed again. */
  dispose(): void {
    this.visible = false;
    ObjectPool.push(this);
  }

  /** With a picture it is a gain. */
  show(markup: string, color: number, icon?: string): void {
    Object.assign(this, { lifeTime: 0, state: 0, alpha: 1, visible: true, y: 0 });
    this.word = icon ? '' : markup;
    this.buildSkin();
    this.currentState = icon ? 'gain' : 'word';
    this.icon.source = icon;
    // On a busy screen its former words would show until the new ones are painted.
    this.c_text.unload();
    this.c_text.textColor = color;
    Object.assign(this.c_text, { width: Number.NaN, wrap: false });
    this.c_text.runs = StringUtils.textToRichText(markup ?? '');
    if (this.c_text.width > WIDEST) Object.assign(this.c_text, { width: WIDEST, wrap: true });
    this.height = Math.max(LEAST_HEIGHT, this.c_text.height + AROUND);
  }
}

classes.register('SystemAlertItem', SystemAlertItem);
