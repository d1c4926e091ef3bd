import { use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { asPartOfTap } from '#platform/core/remote/answers';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UIViewBase } from '#platform/views/UIViewBase';
import { Msg } from '../messages/Msg';
import type { AlertSkin } from './skins';

export interface PromptOptions {
  /** Text of the alert or question. Can contain markup for rich text. */
  message: string;
  title?: string | null;
  buttonLable?: string | null;
  sureCallback?: Handler | null;
  thisObject?: unknown;
  layer?: number;
}

export interface PromptWindow extends PartsOf<typeof AlertSkin> {}

/**
 * Base class of alerts and questions. These windows don't use the window manager, so they can be shown before the game
 * has been loaded. Each instance shows one message and is destroyed afterwards.
 */
export abstract class PromptWindow<O extends PromptOptions = PromptOptions> extends UIViewBase {
  constructor(protected readonly options: O) {
    super();
    this.autoDestroy = true;
    this.layerIndex = options.layer || Layer.FLOAT_PROMPT;
    this.centerOffsetV = -30;
  }

  /** Returns the open window with the same message. Never finds a message that contains markup. */
  protected static find<T extends PromptWindow>(open: readonly T[], message: string): T | undefined {
    return open.find(({ stage, txtMsg }) => stage && txtMsg.text === message);
  }

  protected open(): this {
    this.onOpenUI();
    LayerManager.addLayer(this.layerIndex, this);
    return this;
  }

  protected override initUI(): void {
    const { title, message } = this.options;
    this.titleDisplay.text = title || Msg.getContent('sys_alert_title_tishi');
    this.txtMsg.markup = message;
  }

  /** Closes the window when the button is tapped. `before` runs first. */
  protected closeBy(button: Button, before?: () => void): void {
    this.addL(button, 'tap', () => {
      use('Login')?.playPreloadSound();
      before?.();
      this.close();
    });
  }

  protected readonly answer = asPartOfTap((callback: Handler | null | undefined, ...values: unknown[]) => {
    if (callback) guarded(callback, this.options.thisObject, ...values);
  });
}
