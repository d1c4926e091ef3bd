import { classes } from '../classes';
import type { Role } from './calls';
import type { MethodEntry, Schema } from './Schema';

/** The remote calls that this client knows. */
export class RpcDef {
  /** Given once, when the service starts. */
  static schema: Schema;

  static getClassMethods(className: string, server: Role): ReadonlyMap<string, MethodEntry> {
    return RpcDef.schema.methodsOf(className, server);
  }
}

classes.register('core.RpcDef', RpcDef);
