import { classes } from './classes';

/** The account typed on a developer page, kept for the run so that a reconnect can log in with it. */
export interface TypedAccount {
  accountId: string;
  pw: string;
  isAdult: number;
}

/** Settings of this run: the resource root, the chosen server and how to reach it. */
export class GameConfig {
  static RES = 'resource/';

  static SVR_ID = 1;
  static REGION_ID = 1;
  static SVR_HOST = '';
  static SVR_PORT = 30088;
  /** Kind of socket: 0 on developer pages and test versions, else 1. */
  static WS_TYPE: 0 | 1 = 0;
  static CTX_PACKET = true;

  /** The player may choose the server. */
  static SELECT_SERVER = false;
  /** The player types an account, since no platform logs in. */
  static INPUT_ACCOUNT = false;
  static PARAMS: TypedAccount | undefined;
}

classes.register('core.GameConfig', GameConfig);
