import { present } from '#platform/core/remote/turns';
import { Prompt } from './Prompt';

/** Tells the first reason that holds, for what the client refuses by itself. */
export function refuses(
  ...reasons: readonly (readonly [holds: boolean, msgId: string, ...values: unknown[]])[]
): boolean {
  const reason = reasons.find(([isSo]) => isSo);
  const [, msgId = '', ...values] = reason ?? [];
  if (reason && !present.isEcho) Prompt.msgId(msgId, ...values);
  return !!reason;
}

/** Tells why the server refused, for answers upon which nothing else happens. */
export function tellRefusal(ret: number | null | undefined): void {
  if (ret && !present.isEcho) Prompt.msgId(ret);
}

/** The same for all other answers: of a refusal nothing may change. */
export function isRefused(ret: number | null | undefined): boolean {
  tellRefusal(ret);
  return !!ret;
}
