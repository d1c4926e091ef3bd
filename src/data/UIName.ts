import { classes } from '#platform/core/classes';
import type { Hashed } from '#platform/core/hash';

/**
 * Controls that have a name, so that guides can point at them. If a control is registered under a second name, it keeps
 * the first one.
 */
export class UIName {
  private static readonly _uiMap = new Map<string, Hashed[]>();
  private static readonly _reverseUINameMap = new Map<number, Hashed>();

  static regUI(name: string, control: Hashed | null | undefined): void {
    if (!control) return;
    const list = UIName._uiMap.get(name) ?? [];
    UIName._uiMap.set(name, list);
    if (UIName._reverseUINameMap.has(control.hashCode)) return;
    UIName._reverseUINameMap.set(control.hashCode, control);
    list.push(control);
  }

  static unRegUI(name: string, control: Hashed | null | undefined): void {
    if (!control) return;
    UIName._reverseUINameMap.delete(control.hashCode);
    const list = UIName._uiMap.get(name)?.filter(other => other !== control);
    if (list?.length) UIName._uiMap.set(name, list);
    else UIName._uiMap.delete(name);
  }

  /** Returns the latest control with this name that wasn't removed. */
  static getUI<T extends Hashed = Hashed>(name: string): T | undefined {
    const list = UIName._uiMap.get(name) as T[] | undefined;
    return list?.findLast(control => UIName._reverseUINameMap.has(control.hashCode));
  }

  static getNames(): string[] {
    return [...UIName._uiMap.keys()];
  }
}

classes.register('com.UIName', UIName);
