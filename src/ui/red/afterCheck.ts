import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';

/**
 * Functions that are called after the red points of a code were checked. The keys are the code and the `hashCode`
 * of the function's owner.
 */
const externFuncMap = new Map<number, Map<number, { checkFunc: Handler; obj: object }>>();

export function addFuncByType(code: number, checkFunc: Handler, obj: { readonly hashCode: number }): void {
  if (!code || !checkFunc || !obj) return;
  const functions = externFuncMap.get(code) ?? new Map();
  externFuncMap.set(code, functions.set(obj.hashCode, { checkFunc, obj }));
}

export function removeFuncByType(code: number, obj: { readonly hashCode: number }): void {
  const functions = externFuncMap.get(code);
  functions?.delete(obj.hashCode);
  if (!functions?.size) externFuncMap.delete(code);
}

export function checkFuncByType(code: number): void {
  for (const { checkFunc, obj } of [...(externFuncMap.get(code)?.values() ?? [])]) guarded(checkFunc, obj);
}
