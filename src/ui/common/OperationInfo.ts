import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';

/**
 * Function with its arguments, to be called later. `next` is called afterwards. Unused in this project, but kept for
 * extensions.
 */
export class OperationInfo {
  constructor(
    private readonly func: Handler,
    private readonly thisObject?: unknown,
    private readonly args: readonly unknown[] = [],
    private readonly next?: OperationInfo,
  ) {}

  functionHandler(): void {
    this.func.call(this.thisObject, ...this.args);
    this.next?.functionHandler();
  }
}

classes.register('OperationInfo', OperationInfo);
