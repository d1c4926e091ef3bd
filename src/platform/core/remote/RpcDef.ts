import { classes } from '../classes';
import type { Role } from './calls';
import type { MethodEntry, Schema } from './Schema';

/** The remote calls that this client knows. */
export class RpcDef {
  /** Given once, when the service starts. */
  static schema: Schema;

  /** By name. Where a class takes a call over and changes its arguments, its own stands here. */
  static getClassMethods(className: string, server: Role): ReadonlyMap<string, MethodEntry> {
    const methods = RpcDef.schema.classOf(className)?.methods ?? [];
    return new Map(methods.filter(entry => entry.server === server).map(entry => [entry.name, entry]));
  }
}

classes.register('core.RpcDef', RpcDef);
declare module '../classes' {
  interface Classes {
    RpcDef: typeof RpcDef;
  }
}
