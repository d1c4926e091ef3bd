import { classes } from '../classes';
import type { ByteReader } from './bytes';

/** Readers for what a raw block begins with. */
export class RpcType {
  static int48Reader(block: ByteReader): number {
    return block.whole();
  }
}

classes.register('core.RpcType', RpcType);
