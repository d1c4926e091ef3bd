import type { KnownClass } from '#platform/core/classes';

/** What a plot's step codes stand for. */
export const PLOT_STEPS: Readonly<Record<string, KnownClass>> = {
  401: 'PlotDialogStep',
  403: 'WaitConditionStep',
  404: 'EndPauseStep',
  406: 'SpecificEventStep',
  407: 'SkipStepStep',
  501: 'GuideFocusStep',
  505: 'GuideArrowStep',
  503: 'GuideTextStep',
  504: 'CloseGuideStep',
};
