// `npm test` runs the tests of this folder for a short time. This command runs them longer, and with other random
// numbers:
// TROUBLE=20 SEED=7 npx vitest run --project node sandbox/trouble

/** Factor for the number of steps in each test of this folder. */
export const LENGTH = Number(process.env.TROUBLE ?? 1);
export const SEED = Number(process.env.SEED ?? 1);
/** Message of a failed assertion. It contains the settings with which the failure can be reproduced. */
export const RUN = `With SEED=${SEED} TROUBLE=${LENGTH}`;
