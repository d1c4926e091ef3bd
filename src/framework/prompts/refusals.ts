import { Prompt } from './Prompt';

/** Shows the message of the first condition that is true. Returns false if no condition is true. */
export function refuses(
  ...reasons: readonly (readonly [holds: boolean, msgId: string, ...values: unknown[]])[]
): boolean {
  const reason = reasons.find(([isSo]) => isSo);
  const [, msgId = '', ...values] = reason ?? [];
  if (reason) Prompt.msgId(msgId, ...values);
  return !!reason;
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
