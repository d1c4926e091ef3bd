import { VIEWS } from '#ui/registration/views';

// `npm test` makes one tap in each window. All taps of an area, or of the windows whose names begin so:
//
//   TRUTH=companions npx vitest run --project node sandbox/truth
//   TRUTH=PetMain SEED=7 npx vitest run --project node sandbox/truth

const { TRUTH = '' } = process.env;

export const SEED = Number(process.env.SEED ?? 1);
export const isShort = !TRUTH;
export const views = VIEWS.filter(({ area, name }) => area === TRUTH || name.startsWith(TRUTH));
