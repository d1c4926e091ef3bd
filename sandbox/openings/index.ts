/** What a window is given where it is opened to be looked at, by its name. */
export type Openings = Readonly<Record<string, () => unknown>>;

const files = import.meta.glob<{ openings: Openings }>(['./**/*.ts', '!./index.ts'], { eager: true });

export const openings: Openings = Object.assign({}, ...Object.values(files).map(file => file.openings));
