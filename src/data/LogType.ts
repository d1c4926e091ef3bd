/** Types of log entries that the platform receives with `PlatformUtils.postGameLog`. */
export const LogType = { TASK_DONE: 5, STAGE_PASSED: 6, RECHARGED: 7 } as const;
