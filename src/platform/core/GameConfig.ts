import { classes } from './classes';

/**
 * The account entered on a developer page. Kept until the page closes, so that a reconnect can log in again.
 */
export interface TypedAccount {
  accountId: string;
  pw: string;
  isAdult: number;
}

/** Settings of the current session: the resource root, the selected server and its connection. */
export class GameConfig {
  static RES = 'resource/';

  static SVR_ID = 1;
  static REGION_ID = 1;
  static SVR_HOST = '';
  static SVR_PORT = 30088;
  /** Protocol of the connection: 0 for ws (on developer pages and in test versions), 1 for wss. */
  static WS_TYPE: 0 | 1 = 0;
  /** False to send packets without encryption, so that developers can read them. */
  static CTX_PACKET = true;

  /** True if the player can choose the server. */
  static SELECT_SERVER = false;
  /** True if the player enters an account, because no platform handles the login. */
  static INPUT_ACCOUNT = false;
  static PARAMS: TypedAccount | undefined;
}

classes.register('core.GameConfig', GameConfig);
