import { classes } from '../classes';

/** Where the connection tells its news. */
export class SocketInterface {
  static onConnect: (() => void) | undefined;
  /** After a loss, after an own close and after a failed attempt. */
  static onDisconnect: (() => void) | undefined;
  static errorLog: ((...parts: unknown[]) => void) | undefined;
  static debugLog: ((...parts: unknown[]) => void) | undefined;
}

classes.register('core.SocketInterface', SocketInterface);
