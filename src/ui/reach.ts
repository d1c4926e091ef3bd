import { type Classes, use } from '../platform/core/classes';

/** As `use`, also for classes that nobody has written yet: their calls are checked from the day they exist. */
export const reach = use as <K extends string>(
  name: K,
) => K extends keyof Classes ? ReturnType<typeof use<K>> : any;
