import { classes } from '#platform/core/classes';

/** Gives the values for a mark's template in place of the arguments that were written. */
export type Pretreat = (args: readonly any[]) => readonly unknown[];

/** One mark of the brace markup: what it turns into, and what it takes. */
export class MarkDef {
  constructor(
    /** In lower case when `ignoreCase` is set. */
    readonly mark = '',
    readonly html = '',
    /** Empty for a mark that stands alone. */
    readonly closeHtml = '',
    /** As many as the mark has arguments. */
    readonly argDefaults: readonly (string | number)[] = [],
    readonly argPretreat?: Pretreat,
    readonly ignoreCase = true,
  ) {}
}

classes.register('core.MarkDef', MarkDef);
