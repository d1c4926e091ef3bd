import type { TableRules } from '#data/tables';
import { StringUtils } from '#platform/core/StringUtils';
import { PLOT_STEPS } from '#ui/registration/plotSteps';
import type { PlotUI } from '../homeItems';

declare module '#data/tables' {
  interface Tables {
    StoryData: StoryData[];
  }

  interface HeroResData {
    /** Its portrait where it speaks in a plot or a guide. */
    examRes?: string;
  }
}

/** Only 1 counts. */
type Flag = number | string;

/** A story or a guide. It begins at an event that one of its conditions is about, when all of them hold. */
export interface StoryData {
  id: number;
  levelMin?: number;
  /** Counts only together with `levelMin`. */
  levelMax?: number;
  /** In one of the scenes of `sceneMap`. */
  mapTrig?: Flag;
  /** "x,y,distance". Nothing watches where the player stands, so such a plot never begins. */
  areaTrig?: string;
  sceneMap?: number[];
  /** This function is open. */
  funcTrig?: number;
  /** In this battle. Only a win or a defeat is an event. */
  battleTrig?: number;
  battleWinTrig?: number;
  battleLoseTrig?: number;
  /** The wave of the room. */
  monsterBoShuId?: string;
  /** One of these tasks can be accepted. */
  canAcceptTask?: number[];
  /** One of the first is under way, or one of the second can be handed in. */
  needTask?: number[];
  needReportTask?: number[];
  /** All of these are done. */
  needDoneTask?: number[];
  needDonePlot?: number[];

  /** The server remembers its end, and it never begins again. */
  once?: Flag;
  /** Its reward; the server hears of the end of such a plot as well. */
  dropGroupId?: number;
  forbidSkip?: Flag;
  /** Runs alone, and stories wait for it. */
  forceGuide?: Flag;
  hideUI?: Flag;
  hideRoles?: Flag;
  /** Ids between commas: who stays while the roles are hidden. */
  keepNpc?: string;
  updatePos?: Flag;
  steps?: StoryStep[];
}

/** Points are written "x,y", rectangles "x,y,width,height", both from the control's upper left corner. */
export interface StoryStep {
  /**
   * 401 a line of dialogue, 403 waits, 404 ends a pause, 406 an event, 407 skips steps; for guides 501 focus, 503 text,
   * 505 arrow, 504 closes them.
   */
  type: string;
  /** Its name for other steps; without one its number, from 1. */
  tag?: string;
  /** The step whose end it waits for; without one the step before it. */
  after?: string;
  text?: string;
  /** A row of HeroData; 0 is the player. */
  actor?: number;
  /** More of the parameters below, as JSON without its braces and without "p_": `ui:"BB-BBAN",hide:1`. */
  params?: string;

  /** A function that a screen offers to guides, called at the step's end. */
  p_cbname?: string;
  p_cbargs?: unknown[] | string;
  p_hideUI?: Flag;
  /** It can't be skipped. */
  p_unskin?: Flag;
  /** By the key of a part of the main interface. */
  p_updateUI?: Record<string, PlotUI & { onFinish?: boolean | number }> | string;
  p_map?: number;

  /** Lines: 0 left, else right; milliseconds until it closes by itself; its voice. */
  p_side?: number;
  p_duration?: number;
  p_dub?: string;
  p_actorName?: string;
  p_actorPic?: string;

  /** One of `Wait` and what it waits for; or which pause ends, 1 the usual one or 2 the special. */
  p_type?: number;
  p_value?: string | number;
  p_id?: number;
  p_event?: string;
  /** What to skip: "*" all, ">" the numbers before this step, or tags between commas. */
  p_tag?: string;
  p_break?: Flag;

  /** Guides: the control's name, and what follows when it goes: 1 the step ends, 2 the script begins again. */
  p_ui?: string;
  p_hide?: number;
  p_rect?: string;
  p_pos?: string;
  p_size?: string;
  p_mask?: number;
  /** Without the frame's zoom. */
  p_still?: Flag;
  /** 0 a tap ends it, 1 the touch itself, 2 neither. */
  p_press?: number;
  /** 2 for corners in place of the hand. */
  p_halo?: number;
  /** Quarter turns. */
  p_direction?: number;
  p_img?: string;
  /** The sum of the kinds to close: 1 focus, 4 text, 8 arrow. */
  p_flag?: number;
}

export const WAIT_STEP = '403';

/** What a waiting step waits for. */
export const Wait = { EVENT: 0, SCENE: 1, TOUCH: 4, CONTROL: 5, TASK: 8, COMPANION: 9 } as const;

export const int = (value: unknown): number => Number.parseInt(String(value), 10) || 0;
export const isSet = (flag: unknown): boolean => int(flag) === 1;

const paramsOf = ({ params = '' }: StoryStep) => StringUtils.parseJson<object>(`{${params}}`);

/** A copy that has the members of `params` as fields of its own. */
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
