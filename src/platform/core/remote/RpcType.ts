import { classes } from '../classes';
import type { ByteReader } from './bytes';

/** Functions that read the first value of a raw block. */
export class RpcType {
  static int48Reader(block: ByteReader): number {
    return block.whole();
  }
}

classes.register('core.RpcType', RpcType);
