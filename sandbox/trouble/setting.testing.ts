// The tests beside this are short in `npm test`. For a long run, or another one:
//
//   TROUBLE=20 SEED=7 npx vitest run --project node sandbox/trouble

/** How many times as much is tried. */
export const LENGTH = Number(process.env.TROUBLE ?? 1);
export const SEED = Number(process.env.SEED ?? 1);
/** For whoever has to find a fault again. */
export const RUN = `With SEED=${SEED} TROUBLE=${LENGTH}`;
