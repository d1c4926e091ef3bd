// `npm test` runs the tests of this folder for a short time. For a longer run, or with another seed:
//
//   TROUBLE=20 SEED=7 npx vitest run --project node sandbox/trouble

/** Factor for the number of steps. */
export const LENGTH = Number(process.env.TROUBLE ?? 1);
export const SEED = Number(process.env.SEED ?? 1);
/** Message of failed assertions, with the settings that reproduce the fault. */
export const RUN = `With SEED=${SEED} TROUBLE=${LENGTH}`;
