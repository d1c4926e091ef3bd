import type { TableRules } from '#data/tables';
import { StringUtils } from '#platform/core/StringUtils';
import { PLOT_STEPS } from '#ui/registration/plotSteps';
import type { PlotUI } from '../homeItems';

declare module '#data/tables' {
  interface Tables {
    StoryData: StoryData[];
  }

  interface HeroResData {
    /** Portrait in dialogs and guides. */
    examRes?: string;
  }
}

/** Set if the value is 1. */
type Flag = number | string;

/** Story or guide. Starts at an event that belongs to one of its conditions, if all conditions are met. */
export interface StoryData {
  id: number;
  levelMin?: number;
  /** Ignored without `levelMin`. */
  levelMax?: number;
  /** Requires one of the scenes in `sceneMap`. */
  mapTrig?: Flag;
  /** "x,y,distance". Positions aren't checked, so such a plot never starts. */
  areaTrig?: string;
  sceneMap?: number[];
  /** ID of a function that has to be open. */
  funcTrig?: number;
  /** IDs of battles: during the battle, after a win or after a defeat. Only the last two are events. */
  battleTrig?: number;
  battleWinTrig?: number;
  battleLoseTrig?: number;
  /** Wave of the current room. */
  monsterBoShuId?: string;
  /** Requires that one of these tasks can be accepted. */
  canAcceptTask?: number[];
  /** Requires that a task of `needTask` is unfinished, or that one of `needReportTask` can be submitted. */
  needTask?: number[];
  needReportTask?: number[];
  /** Requires that all of these tasks are done. */
  needDoneTask?: number[];
  needDonePlot?: number[];

  /** Set if the plot plays only once. The server stores its end. */
  once?: Flag;
  /** Reward. The end of such a plot is always reported to the server. */
  dropGroupId?: number;
  forbidSkip?: Flag;
  /** Set if only one such guide runs at a time. Stories wait for it. */
  forceGuide?: Flag;
  hideUI?: Flag;
  hideRoles?: Flag;
  /** IDs of NPCs that stay visible while the heroes are hidden, separated by commas. */
  keepNpc?: string;
  updatePos?: Flag;
  steps?: StoryStep[];
}

/** Points are "x,y" and rectangles "x,y,width,height", relative to the control's upper left corner. */
export interface StoryStep {
  /**
   * Code of the step. 401 shows a line, 403 waits, 404 ends a pause, 406 raises an event, 407 skips steps. For guides,
   * 501 shows a focus, 503 a text and 505 an arrow; 504 closes them.
   */
  type: string;
  /** Name for other steps. The default is the step's number, starting at 1. */
  tag?: string;
  /** Name of the step after which this one starts. The default is the previous step. */
  after?: string;
  text?: string;
  /** Row ID in `HeroData`. 0 for the player. */
  actor?: number;
  /** Further parameters as JSON, without braces and the prefix "p_", such as `ui:"BB-BBAN",hide:1`. */
  params?: string;

  /** Name of a function that a screen offers to guides. Called at the end of the step. */
  p_cbname?: string;
  p_cbargs?: unknown[] | string;
  p_hideUI?: Flag;
  /** Set if the step can't be skipped. */
  p_unskin?: Flag;
  /** Changes of the main interface, by the keys of its parts. */
  p_updateUI?: Record<string, PlotUI & { onFinish?: boolean | number }> | string;
  p_map?: number;

  /** Side on which the speaker of a line appears; 0 is left. */
  p_side?: number;
  /** Milliseconds until a line closes automatically. */
  p_duration?: number;
  /** Sound with the voice of a line. */
  p_dub?: string;
  p_actorName?: string;
  p_actorPic?: string;

  /** For 403: one of `Wait` and its value. For 404: the pause that ends, 1 normal or 2 special. */
  p_type?: number;
  p_value?: string | number;
  p_id?: number;
  p_event?: string;
  /** Steps to skip: "*" for all, ">" for those before this step, or names separated by commas. */
  p_tag?: string;
  p_break?: Flag;

  /** Name of the control that a guide points at. */
  p_ui?: string;
  /** Effect if the control disappears: 1 ends the step, 2 restarts the script. */
  p_hide?: number;
  p_rect?: string;
  p_pos?: string;
  p_size?: string;
  p_mask?: number;
  /** Set if the frame appears without an animation. */
  p_still?: Flag;
  /** Ends the focus at 0: a tap, 1: the start of a touch, 2: neither. */
  p_press?: number;
  /** 2 shows corners instead of the hand. */
  p_halo?: number;
  /** Number of quarter turns. */
  p_direction?: number;
  p_img?: string;
  /** Sum of the kinds to close: 1 focus, 4 text, 8 arrow. */
  p_flag?: number;
}

export const WAIT_STEP = '403';

/** Conditions of waiting steps. */
export const Wait = { EVENT: 0, SCENE: 1, TOUCH: 4, CONTROL: 5, TASK: 8, COMPANION: 9 } as const;

export const int = (value: unknown): number => Number.parseInt(String(value), 10) || 0;
export const isSet = (flag: unknown): boolean => int(flag) === 1;

const paramsOf = ({ params = '' }: StoryStep) => StringUtils.parseJson<object>(`{${params}}`);

/** Returns a copy with the members of `params` as fields. */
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
        if (!Object.hasOwn(PLOT_STEPS, type)) yield `${name} is of the unknown kind ${type}`;
        if (!paramsOf(step)) yield `${name} has params that can't be read`;
        if (after && !tags.includes(String(after))) yield `${name} comes after ${after}, which no step is`;
        if (String(type) === WAIT_STEP && int(p_type) === Wait.TASK && !has('TaskDataNew', p_value)) {
          yield `${name} waits for the unknown task ${p_value}`;
        }
      }
    },
  },
};
