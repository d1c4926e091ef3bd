import { classes } from '#platform/core/classes';
import { nextHashCode } from '#platform/core/hash';
import type { Window } from './UI';

/** One registered window. Its resources and its opening sound belong to this record, not to the window. */
export class UIClassVO {
  readonly hashCode = nextHashCode();
  mutexType = 0;
  /** Empty until the first opening, and after the closing of a window that is built anew each time. */
  view: Window | undefined;

  constructor(
    readonly className: string,
    readonly classFun: new () => Window,
    readonly resourceList: readonly string[] | undefined,
  ) {}
}

classes.register('com.UIClassVO', UIClassVO);
