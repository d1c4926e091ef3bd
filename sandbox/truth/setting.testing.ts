import { readFileSync } from 'node:fs';
import { UI } from '#ui/UI';

// `npm test` makes one tap in each window. All taps of an area, or of the windows whose names begin so:
//
//   TRUTH=companions npx vitest run --project node sandbox/truth
//   TRUTH=PetMain SEED=7 npx vitest run --project node sandbox/truth

const { TRUTH = '' } = process.env;

export const SEED = Number(process.env.SEED ?? 1);
export const isShort = !TRUTH;

export interface View {
  readonly name: string;
  readonly area: string;
}

/** Those that this run looks at, once the game has registered them. */
export function chosenViews(): View[] {
  const classes = readFileSync('src/classes.d.ts', 'utf8');
  // A folder of the features, or one beside them.
  const areas = new Map(
    [...classes.matchAll(/import\('#(?:features\/)?(\w+)\/.*\.(\w+);/g)].map(([, area, name]) => [
      name,
      area,
    ]),
  );
  return UI.registeredNames
    .map(name => ({ name, area: areas.get(UI.getClassVO(name)!.classFun.name) ?? '' }))
    .filter(({ name, area }) => area === TRUTH || name.startsWith(TRUTH));
}
