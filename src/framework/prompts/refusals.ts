import { Prompt } from './Prompt';

/** Shows the message of the first condition that is true. Returns false if no condition is true. */
export function refuses(
  ...conditions: readonly (readonly [isTrue: boolean, msgId: string, ...values: unknown[]])[]
): boolean {
  for (const [isTrue, msgId, ...values] of conditions) {
    if (!isTrue) continue;
    Prompt.msgId(msgId, ...values);
    return true;
  }
  return false;
}

/** Shows the message for the server's error code. Shows nothing for 0, which means success. */
export function tellRefusal(ret: number | null | undefined): void {
  if (ret) Prompt.msgId(ret);
}

/**
 * Shows the message for the server's error code. Returns true if there was an error: the caller must then not change
 * any state.
 */
export function isRefused(ret: number | null | undefined): boolean {
  tellRefusal(ret);
  return !!ret;
}
