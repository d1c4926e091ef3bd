import { classes } from '#platform/core/classes';
import { nextHashCode } from '#platform/core/hash';
import type { Window } from './UI';

/** Registered window. Its resources and its opening sound are requested with the `hashCode` of this record. */
export class UIClassVO {
  readonly hashCode = nextHashCode();
  mutexType = 0;
  /** Undefined before the first opening. Windows with `autoDestroy` are created again for each opening. */
  view: Window | undefined;

  constructor(
    readonly className: string,
    readonly classFun: new () => Window,
    readonly resourceList: readonly string[] | undefined,
  ) {}
}

classes.register('com.UIClassVO', UIClassVO);
