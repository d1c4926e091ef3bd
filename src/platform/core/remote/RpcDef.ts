import { classes } from '../classes';
import type { Role } from './calls';
import type { MethodEntry, Schema } from './Schema';

/** Access to the declarations of all remote calls. */
export class RpcDef {
  /** Declarations of all remote calls. Set by `GameService.initialize`. */
  static schema: Schema;

  static getClassMethods(className: string, server: Role): ReadonlyMap<string, MethodEntry> {
    return RpcDef.schema.methodsOf(className, server);
  }
}

classes.register('core.RpcDef', RpcDef);
