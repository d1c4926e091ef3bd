import { classes } from '../classes';
import type { ByteReader } from './bytes';

/** Reads the first value of a raw block of data, such as the ID of an entity. */
export class RpcType {
  static int48Reader(block: ByteReader): number {
    return block.whole();
  }
}

classes.register('core.RpcType', RpcType);
