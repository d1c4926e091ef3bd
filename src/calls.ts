import { classes } from './platform/core/classes';
import { GameLog } from './platform/core/log';
import type { CallList } from './platform/core/remote/calls';
import { Schema } from './platform/core/remote/Schema';

const files = import.meta.glob<Record<string, CallList | readonly CallList[]>>(
  ['./framework/calls/*.ts', './{data,ui,scene,player,combat,hud,features}/**/calls.ts'],
  { eager: true },
);

/** Version of the protocol. Clients with another version can't connect. */
const VERSION = 13233;

/** The remote calls of all areas. Client and sandbox use the same table. */
export class Dump extends Schema {
  static readonly instance = new Dump(
    VERSION,
    Object.values(files).flatMap(file => Object.values(file).flat() as CallList[]),
  );
}

for (const problem of Dump.instance.problems) GameLog.error(problem);

classes.register('Dump', Dump);
