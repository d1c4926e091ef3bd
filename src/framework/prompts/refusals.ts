import { Prompt } from './Prompt';

/** Shows the message of the first condition that holds. Returns whether one does. */
export function refuses(
  ...reasons: readonly (readonly [holds: boolean, msgId: string, ...values: unknown[]])[]
): boolean {
  const reason = reasons.find(([isSo]) => isSo);
  const [, msgId = '', ...values] = reason ?? [];
  if (reason) Prompt.msgId(msgId, ...values);
  return !!reason;
}

/** Shows the message of an error code that the server has answered. */
export function tellRefusal(ret: number | null | undefined): void {
  if (ret) Prompt.msgId(ret);
}

/** Shows the message of an error code, and returns whether there was one: a refusal must not change any state. */
export function isRefused(ret: number | null | undefined): boolean {
  tellRefusal(ret);
  return !!ret;
}
