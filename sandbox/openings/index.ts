/** Functions that prepare sample data for a window and return its parameter, by the window's name. */
export type Openings = Readonly<Record<string, () => unknown>>;

const files = import.meta.glob<{ openings: Openings }>(['./**/*.ts', '!./index.ts'], { eager: true });

export const openings: Openings = Object.assign({}, ...Object.values(files).map(file => file.openings));
