import type { KnownClass } from '#platform/core/classes';

/** Classes of the plot steps, by their code. */
export const PLOT_STEPS: Readonly<Record<string, KnownClass>> = {
  401: 'PlotDialogStep',
  403: 'WaitConditionStep',
  404: 'EndPauseStep',
  406: 'SpecificEventStep',
  407: 'SkipStepStep',
  501: 'GuideFocusStep',
  503: 'GuideTextStep',
  504: 'CloseGuideStep',
  505: 'GuideArrowStep',
};
