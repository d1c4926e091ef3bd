/** Milliseconds from one step of a scene to the next: 24 come a second. */
export const STEP_TIME = Math.floor(1000 / 24);
