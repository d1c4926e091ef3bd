// Loading priorities. Files that a fight will need have 0. Files that may never be needed have a negative priority.

/** Priority of files that are needed before the loading screen can close. */
export const AWAITED = 1;
/** Priority of files that are visible as soon as they are loaded, for example in an open window. */
export const SHOWN = 2;
