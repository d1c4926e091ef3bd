import { use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { present } from '#platform/core/remote/turns';
import { StringUtils } from '#platform/core/StringUtils';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UIViewBase } from '#platform/views/UIViewBase';
import { Msg } from '../messages/Msg';
import type { AlertSkin } from './skins';

/** Milliseconds in which one that no deed of his has brought takes no answer. */
const UNASKED = 600;

export interface PromptOptions {
  /** In display markup. */
  message: string;
  title?: string | null;
  buttonLable?: string | null;
  sureCallback?: Handler | null;
  thisObject?: unknown;
  layer?: number;
}

export interface PromptWindow extends PartsOf<typeof AlertSkin> {}

/**
 * Says one thing and hears the answer. No manager knows of these windows, so that they work from the first
 * screen on; each is made for one message and dropped after it.
 */
export abstract class PromptWindow<O extends PromptOptions = PromptOptions> extends UIViewBase {
  constructor(protected readonly options: O) {
    super();
    this.autoDestroy = true;
    this.layerIndex = options.layer || Layer.FLOAT_PROMPT;
    this.centerOffsetV = -30;
  }

  /** The window in which the message stands already. One with tags in it is never found. */
  protected static find<T extends PromptWindow>(open: readonly T[], message: string): T | undefined {
    return open.find(({ stage, txtMsg }) => stage && txtMsg.text === message);
  }

  protected open(): this {
    this.onOpenUI();
    LayerManager.addLayer(this.layerIndex, this);
    // It may come under a finger that is on its way to something else.
    if (!present.deed) use('GameStatic')?.lockControl(UNASKED);
    return this;
  }

  protected override initUI(): void {
    const { title, message } = this.options;
    this.titleDisplay.text = title || Msg.getContent('sys_alert_title_tishi');
    this.txtMsg.runs = StringUtils.textToRichText(message);
  }

  /** A tap on the button ends the window. */
  protected closeBy(button: Button, before?: () => void): void {
    this.addL(button, 'tap', () => {
      use('Login')?.playPreloadSound();
      before?.();
      this.close();
    });
  }

  protected answer(callback: Handler | null | undefined, ...values: unknown[]): void {
    if (callback) guarded(callback, this.options.thisObject, ...values);
  }
}

/** An answer is asked for. */
export const isQuestioned = (): boolean =>
  [Layer.PROMPT, Layer.FLOAT_PROMPT].some(layer =>
    LayerManager.getLayer(layer)?.children.some(window => window instanceof PromptWindow),
  );
