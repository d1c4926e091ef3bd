// Loading priorities. Files that a fight will need have 0. Files that may never be needed have a negative priority.

/** Needed before the loading screen can close. */
export const AWAITED = 1;
/** Visible as soon as it is loaded, for example in an open window. */
export const SHOWN = 2;
