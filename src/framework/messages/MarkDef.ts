import { classes } from '#platform/core/classes';

/** Converts the arguments of a markup tag into the values for its template. */
export type Pretreat = (args: readonly any[]) => readonly unknown[];

/**
 * Definition of a markup tag such as "{color:#ff0000}": its name, templates and arguments. `mark` and `ignoreCase` are
 * unused in this project, but kept for extensions.
 */
export class MarkDef {
  constructor(
    /** Name of the tag, in lower case if `ignoreCase` is set. */
    readonly mark = '',
    readonly html = '',
    /** Template of the closing tag, or empty if the tag has no content. */
    readonly closeHtml = '',
    /** Default value of each argument. */
    readonly argDefaults: readonly (string | number)[] = [],
    readonly argPretreat?: Pretreat,
    readonly ignoreCase = true,
  ) {}
}

classes.register('core.MarkDef', MarkDef);
