/*
 * Turns the parameters of a guide step into an event that asks for a frame, an arrow or a text at
 * a control. Each `operate` starts the step, reads its record and dispatches the parsed values
 * together with `pointing`. The step then stays open: it ends when the receiver calls `callback`,
 * or through `onHide` if `hideMethod` says so. Loading the module also registers the classes by
 * name.
 */
import { PlotConstD } from '#data/PlotConstD';
import * as Events from '#framework/events';
import { PHE } from '#framework/messages/PHE';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import { SoundUtils } from '#ui/SoundUtils';
import { int, isSet } from '../tables';
import { BaseGuideStep } from './bases';

/**
 * The default replaces only undefined, so a missing column is parsed as an empty text, while null
 * would arrive as the text "null".
 */
const point = (text = '') => PlotConstD.parsePoint(String(text));

/**
 * Shows a frame in front of a control. When the player taps the frame, the function `p_cbname` does what a
 * tap on the control would do.
 */
export class GuideFocusStep extends BaseGuideStep {
  override operate(): void {
    // Steps that end at once call this without an argument. A guide passes false, because its end
    // comes later through `callback`.
    super.operate(false);
    const { p_rect, p_mask, p_still, p_press, p_halo } = this.record;
    // A `p_mask` that is missing or isn't a number becomes 0 before it is limited, so NaN never
    // reaches the event.
    App.dispatch(Events.focusWanted, {
      ...this.pointing,
      focusRect: p_rect ? PlotConstD.parseRect(p_rect) : undefined,
      maskAlpha: NumberUtils.limit(Number(p_mask) || 0, 0, 1),
      still: isSet(p_still),
      pressMode: int(p_press),
      halo: int(p_halo),
    });
  }
}

export class GuideArrowStep extends BaseGuideStep {
  override operate(): void {
    super.operate(false);
    const { p_pos, p_direction, p_still } = this.record;
    App.dispatch(Events.arrowWanted, {
      ...this.pointing,
      showPos: point(p_pos),
      direction: int(p_direction),
      still: isSet(p_still),
    });
  }
}

export class GuideTextStep extends BaseGuideStep {
  override operate(): void {
    super.operate(false);
    const { text, actor, p_pos, p_size, p_img, p_dub } = this.record;
    App.dispatch(Events.guideTextWanted, {
      ...this.pointing,
      text: PHE.format(text),
      showPos: point(p_pos),
      size: point(p_size),
      img: p_img,
      actorId: int(actor),
    });
    if (p_dub) SoundUtils.playPlotSound(p_dub, this.hashCode);
  }
}

classes.register('GuideFocusStep', GuideFocusStep);
classes.register('GuideArrowStep', GuideArrowStep);
classes.register('GuideTextStep', GuideTextStep);
