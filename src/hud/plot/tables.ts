import type { TableRules } from '#data/tables';
import { StringUtils } from '#platform/core/StringUtils';
import { PLOT_STEPS } from '#ui/registration/plotSteps';
import type { PlotUI } from '../homeItems';

declare module '#data/tables' {
  interface Tables {
    StoryData: StoryData[];
  }

  interface HeroResData {
    /** Name of the hero's portrait in dialogs and guides. */
    examRes?: string;
  }
}

/** Type of yes-or-no columns. 1 means yes, all other values mean no. */
type Flag = number | string;

/**
 * Plot, which is a story or a guide. The plot starts when all its conditions are met. The conditions are
 * checked after events that can change them.
 */
export interface StoryData {
  id: number;
  /** Lowest player level at which the plot starts. */
  levelMin?: number;
  /** Highest player level at which the plot starts. Ignored if `levelMin` isn't set. */
  levelMax?: number;
  /** Set if the plot starts only in the scenes of `sceneMap`. */
  mapTrig?: Flag;
  /**
   * Position and distance as "x,y,distance". The client doesn't check positions, so a plot with this column
   * never starts.
   */
  areaTrig?: string;
  /** Maps (MapData) in which the plot starts. */
  sceneMap?: number[];
  /** `funcId` of the game feature that must be open. */
  funcTrig?: number;
  /**
   * ID of the battle that must be running. The start of the battle doesn't start the plot. An event that
   * meets another condition must follow.
   */
  battleTrig?: number;
  /** ID of the battle that the player must win. */
  battleWinTrig?: number;
  /** ID of the battle that the player must lose. */
  battleLoseTrig?: number;
  /** Number of the wave of monsters that must be running in the current room. */
  monsterBoShuId?: string;
  /** IDs of tasks. The player must be able to accept one of them. */
  canAcceptTask?: number[];
  /**
   * IDs of tasks. One of them must be accepted and unfinished, or a task of `needReportTask` must be ready to
   * submit.
   */
  needTask?: number[];
  /**
   * IDs of tasks. One of them must be ready to submit, or a task of `needTask` must be accepted and
   * unfinished.
   */
  needReportTask?: number[];
  /** IDs of tasks. The player must have finished all of them. */
  needDoneTask?: number[];
  /** IDs of plots that must have ended. */
  needDonePlot?: number[];

  /** Set if the plot is played only once for each player. The server stores that it has ended. */
  once?: Flag;
  /** ID of the reward. The client tells the server when a plot with a reward has ended. */
  dropGroupId?: number;
  /** Set if players can't skip the plot. */
  forbidSkip?: Flag;
  /**
   * Set if the plot is a forced guide. Only one forced guide runs at a time. Stories wait until it has ended.
   */
  forceGuide?: Flag;
  /** Set if the plot hides the main interface. */
  hideUI?: Flag;
  /** Set if the plot hides other units. */
  hideRoles?: Flag;
  /** IDs of NPCs that stay visible if `hideRoles` is set, separated by commas. */
  keepNpc?: string;
  /** The client doesn't use this column. */
  updatePos?: Flag;
  steps?: StoryStep[];
}

/**
 * Step of a plot. Points have the format "x,y", rectangles "x,y,width,height". Both are relative to the upper
 * left corner of the control.
 */
export interface StoryStep {
  /**
   * Type of the step. 401: dialog line, 403: wait, 404: end a battle pause, 406: send an event, 407: skip
   * steps, 501: frame around a control, 503: text of a guide, 504: close guides, 505: arrow.
   */
  type: string;
  /** Name by which other steps refer to this step. The default is the number of the step, starting at 1. */
  tag?: string;
  /** Name of the step that must end before this step starts. The default is the previous step. */
  after?: string;
  /** Text of the dialog line or guide. */
  text?: string;
  /** ID of the speaker in `HeroData`. 0 means the player. */
  actor?: number;
  /**
   * Other properties of the step as JSON without braces, such as `ui:"BB-BBAN",hide:1`. Their names are
   * written without the prefix "p_".
   */
  params?: string;

  /**
   * Name of a function that a window has registered for guides. The function is called when the step ends.
   */
  p_cbname?: string;
  /** Arguments for `p_cbname`. */
  p_cbargs?: unknown[] | string;
  /** Set if the step hides the main interface. */
  p_hideUI?: Flag;
  /** Set if the step can't be skipped. */
  p_unskin?: Flag;
  /** Changes to the main interface, by the key of the changed part. */
  p_updateUI?: Record<string, PlotUI & { onFinish?: boolean | number }> | string;
  /** Scene in which the step works. Only used by extensions. */
  p_map?: number;

  /** Side of the screen on which the speaker appears. 0 is left, 1 is right. */
  p_side?: number;
  /** Milliseconds after which the dialog line closes automatically. */
  p_duration?: number;
  /** Name of the sound with the speaker's voice. */
  p_dub?: string;
  /** Name of the speaker, instead of that of `actor`. */
  p_actorName?: string;
  /** Portrait of the speaker, instead of that of `actor`. */
  p_actorPic?: string;

  /**
   * Type 403: kind of the condition, see `Wait`. Type 404: kind of the battle pause that ends, 1 for normal
   * and 2 for special.
   */
  p_type?: number;
  /** Type 403: value of the condition, such as the name of an event or the ID of a task. */
  p_value?: string | number;
  /** The client doesn't use this parameter. */
  p_id?: number;
  /** Type 406: name of the event. */
  p_event?: string;
  /**
   * Type 407: steps that are skipped. "*": all steps. ">": all steps before this one. Otherwise names of
   * steps, separated by commas.
   */
  p_tag?: string;
  /** Type 407: value that `skip` receives as `breakOff`. The steps of this project ignore it while they run. */
  p_break?: Flag;

  /** Name of the control at which the guide is shown. */
  p_ui?: string;
  /**
   * Effect when the control `p_ui` disappears. 1: the step ends. 2: the script restarts. Otherwise the guide
   * is hidden until the control is visible again.
   */
  p_hide?: number;
  /** Type 501: rectangle inside the control that the frame surrounds. */
  p_rect?: string;
  /** Types 503 and 505: point at which the text or arrow is shown. */
  p_pos?: string;
  /** Type 503: size of the text box, as "width,height". Only used by extensions. */
  p_size?: string;
  /** Type 501: opacity of the dark area around the frame, from 0 to 1. Only used by extensions. */
  p_mask?: number;
  /** Type 501: set if the frame around the control appears without an animation. */
  p_still?: Flag;
  /**
   * Type 501: touch that ends the step. 0: a tap, 1: the start of a touch, 2: none, so that only a later step
   * ends it.
   */
  p_press?: number;
  /** Type 501: picture in the frame if `p_rect` is set. 2: corners, all other values: a hand. */
  p_halo?: number;
  /** Rotation of the arrow in steps of 90 degrees. */
  p_direction?: number;
  /** Type 503: picture beside the text. */
  p_img?: string;
  /** Type 504: kinds of guides that are closed. Sum of 1 for frames, 4 for texts and 8 for arrows. */
  p_flag?: number;
}

/** ID of the first plot, which opens `StartGameView`. The window shows the rewards of this plot. */
export const FIRST_PLOT = 20_000;
export const WAIT_STEP = '403';

/** Kinds of conditions for steps of type 403. */
export const Wait = { EVENT: 0, SCENE: 1, TOUCH: 4, CONTROL: 5, TASK: 8, COMPANION: 9 } as const;

export const int = (value: unknown): number => Number.parseInt(String(value), 10) || 0;
export const isSet = (flag: unknown): boolean => int(flag) === 1;

const paramsOf = ({ params = '' }: StoryStep) => StringUtils.parseJson<object>(`{${params}}`);

/** Returns a copy of the step. Each value in `params` becomes a property with the prefix "p_". */
export function withParams(step: StoryStep): StoryStep {
  const fields = Object.entries(paramsOf(step) ?? {}).map(([name, value]) => [`p_${name}`, value]);
  return { ...step, ...Object.fromEntries(fields) };
}

export const rules: TableRules = {
  refs: {
    StoryData: {
      dropGroupId: 'DropGroupData',
      funcTrig: 'OpenFunctionData',
      canAcceptTask: 'TaskDataNew',
      needTask: 'TaskDataNew',
      needReportTask: 'TaskDataNew',
      needDoneTask: 'TaskDataNew',
      needDonePlot: 'StoryData',
      'steps.actor': 'HeroData',
    },
  },
  ends: { StoryData: ['needDonePlot'] },
  rows: {
    *StoryData({ steps = [] }, has) {
      const tags = steps.map(({ tag }, index) => String(tag ?? index + 1));
      for (const [index, step] of steps.map(withParams).entries()) {
        const { type, after, p_type, p_value } = step;
        const name = `step ${index + 1}`;
        if (!Object.hasOwn(PLOT_STEPS, type)) yield `${name} has the unknown type ${type}`;
        if (!paramsOf(step)) yield `${name} has params that can't be parsed`;
        if (after && !tags.includes(String(after)))
          yield `${name} should start after ${after}, but no step has this name`;
        if (String(type) === WAIT_STEP && int(p_type) === Wait.TASK && !has('TaskDataNew', p_value)) {
          yield `${name} waits for the unknown task ${p_value}`;
        }
      }
    },
  },
};
