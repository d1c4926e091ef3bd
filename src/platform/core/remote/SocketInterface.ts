import { classes } from '../classes';

/** Callbacks of the connection. */
export class SocketInterface {
  static onConnect: (() => void) | undefined;
  /** Called when the connection was lost or closed, or couldn't be opened. */
  static onDisconnect: (() => void) | undefined;
  static errorLog: ((...parts: unknown[]) => void) | undefined;
  static debugLog: ((...parts: unknown[]) => void) | undefined;
}

classes.register('core.SocketInterface', SocketInterface);
