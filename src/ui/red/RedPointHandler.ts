import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { valuesOf } from '../valuesOf';
import { type Carrier, type MarkOwner, RedMark } from './RedMark';
import { RedPromptView } from './RedPromptView';

/** Condition for the red point of a control, and the position of its marker. */
interface RedCondition {
  conditionType: number;
  checkHandler: Handler | undefined;
  thisObj: unknown;
  /**
   * Arguments for the check. A function in this list is called before each check and replaced by its result.
   */
  args: readonly unknown[];
  layout?: string | null;
  offP?: { readonly x: number; readonly y: number } | null;
  style?: string | null;
  /** If false, the control is only visible while it has a red point. */
  itemShow: boolean;
}

/** Red point of a control whose window provides the check. */
export class RedPointHandler implements MarkOwner<RedPromptView> {
  private readonly redPrompt: RedMark<RedPromptView>;

  constructor(
    private readonly item: Carrier,
    private condition: RedCondition,
  ) {
    this.redPrompt = new RedMark<RedPromptView>(item, this);
  }

  get conditionType(): number {
    return this.condition.conditionType;
  }

  /** Replaces the condition, but keeps the marker. */
  renew(condition: RedCondition): void {
    if (condition.itemShow && !this.condition.itemShow) this.item.visible = true;
    this.condition = condition;
  }

  update(): void {
    const { checkHandler, thisObj, args, itemShow } = this.condition;
    const isRed = guarded(() => checkHandler?.apply(thisObj, valuesOf(args)), undefined);
    this.redPrompt.show(!!isRed, itemShow);
  }

  dispose(): void {
    this.redPrompt.end(this.condition.itemShow);
  }

  getRedView(): RedPromptView {
    return new RedPromptView();
  }

  releaseRedView(): void {}

  place(marker: RedPromptView, control: Carrier): void {
    const { style, layout, offP } = this.condition;
    marker.currentState = style || 'small';
    marker.updatePosition(control, layout || undefined, offP ?? undefined);
  }
}

classes.register('com.RedPointHandler', RedPointHandler);
