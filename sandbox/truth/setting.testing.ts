import { readFileSync } from 'node:fs';
import { UI } from '#ui/UI';

// `npm test` makes only a few taps in each window. This command makes all taps in the windows of the area "companions":
// TRUTH=companions npx vitest run --project node sandbox/truth
// TRUTH can also be the start of a window's name, such as "PetMain", or "all". SEED=7 uses other random numbers.

const { TRUTH = '' } = process.env;

export const SEED = Number(process.env.SEED ?? 1);
export const isShort = !TRUTH;

export interface View {
  readonly name: string;
  readonly area: string;
}

/**
 * Returns the windows that the environment variable TRUTH selects, sorted by name. The game must have registered its
 * windows before.
 */
export function chosenViews(): View[] {
  const classes = readFileSync('src/classes.d.ts', 'utf8');
  // The area of a window is the name of its folder in src/features or in src.
  const areas = new Map(
    [...classes.matchAll(/import\('#(?:features\/)?(\w+)\/.*\.(\w+);/g)].map(([, area, name]) => [
      name,
      area,
    ]),
  );
  return UI.registeredNames
    .toSorted()
    .map(name => ({ name, area: areas.get(UI.getClassVO(name)!.classFun.name) ?? '' }))
    .filter(({ name, area }) => TRUTH === 'all' || area === TRUTH || name.startsWith(TRUTH));
}
