/**
 * Functions that prepare sample data for windows. The key is the name of the window. The function returns the parameter
 * with which the window is opened.
 */
export type Openings = Readonly<Record<string, () => unknown>>;

const files = import.meta.glob<{ openings: Openings }>(['./**/*.ts', '!./index.ts'], { eager: true });

export const openings: Openings = Object.assign({}, ...Object.values(files).map(file => file.openings));
