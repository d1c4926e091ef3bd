import type { accountCalls } from '#framework/calls/account';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { callPage } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { GameConfig } from '#platform/core/GameConfig';
import { looseEqual } from '#platform/core/looseEqual';
import type { Handles } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { StringUtils } from '#platform/core/StringUtils';
import { Utils } from '#platform/core/Utils';
import { Login } from './Login';
import { loginData } from './platformLogin';
import { RpcStatic } from './RpcStatic';
import { pageParams } from './settings';

declare module '#platform/core/App' {
  interface AppEvents {
    /** Raised when the gateway has proposed a name for a character. */
    get_name_result: { name: string };
    /**
     * Raised when the server has answered the creation of a character. `result` is 0, or the ID of a message with the
     * reason for the failure.
     */
    create_role_result: { result: number };
  }
}

export const LONGEST_NAME = 6;
/** IDs of the messages that refuse a name: it is invalid, too long or already taken. */
const NAME_REFUSALS = [600, 601, 606];
/** Maximum number of names that are tried if a character is created without asking the player. */
const NAME_TRIES = 5;

const oneOrTwo = (): number => 1 + Math.floor(Math.random() * 2);

/**
 * The player's account at the gateway. Logs in, then finds or creates a character. Each connection has its own
 * instance.
 */
export class Account extends GameEntity implements Handles<typeof accountCalls> {
  static instance: Account;
  declare readonly gateway: Remote<'Account', 'gateway'>;

  /** Role ID of the account's character. 0 until the server has sent it. */
  selectedRid = 0;
  private _createRoleName = '';
  #namesTried = 0;
  #nameField: { isTyped: boolean } | undefined;
  /** True after the player was asked to enter an account. */
  #isAsking = false;

  constructor() {
    super();
    Account.instance = this;
  }

  override onCreate(): void {
    super.onCreate();
    Login.expectNext();
    this.login();
  }

  private login(): void {
    const { INPUT_ACCOUNT, PARAMS } = GameConfig;
    const given = pageParams().account;
    if (!INPUT_ACCOUNT) this.platformLogin();
    else if (Login.isAutoLogin && PARAMS?.accountId) {
      this.accountLogin(PARAMS.accountId, PARAMS.pw, PARAMS.isAdult);
    } else if (given) this.accountLogin(given, '');
    else this.#askAccount();
  }

  #askAccount(): void {
    this.#isAsking = true;
    Login.hideSmallLoading();
    Login.switchUI('login.LoginView');
  }

  platformLogin(): void {
    const data = loginData();
    const svrId = GameConfig.SVR_ID || 1;
    const regionId = GameConfig.REGION_ID || 1;
    this.gateway.platformAuth(JSON.stringify({ ...data, svrId, regionId }));
    for (const { svr_id, region_id, region_name = '', show_name = '' } of Login.serverList) {
      if (!looseEqual(svr_id, svrId) || !looseEqual(region_id, regionId)) continue;
      callPage('SDKEnterServer', { svrId: svr_id, svrName: region_name + show_name });
    }
  }

  accountLogin(accountId: string, pw: string, isAdult = 1): void {
    GameConfig.PARAMS = { accountId, pw, isAdult };
    const channel = Login.platform || 'kevo';
    // The server expects all of these fields. Only the channel and the region differ between players.
    const extra = {
      accounttype: '',
      channel,
      platform: channel,
      focusbonus: 1,
      sharebonus: 1,
      showdesktop: 1,
      changelogin: 1,
      regionId: GameConfig.REGION_ID || 1,
    };
    this.gateway.login(accountId, pw, '', GameConfig.SVR_ID, isAdult, JSON.stringify(extra));
  }

  /**
   * Requests a random name. When it arrives, `get_name_result` is raised, unless the player has typed something into `field`
   * in the meantime.
   */
  getName(sex: number, field?: { isTyped: boolean }): void {
    if (!this.selectedRid) Login.expectAnswer();
    if (field) field.isTyped = false;
    this.#nameField = field;
    this.gateway.getName(sex);
  }

  /**
   * Requests a random name. When the name arrives, a character with this name is created. If `sex` is 0 or NaN, because
   * the platform doesn't know it, the sex is random, too.
   */
  randomRole(sex: number): void {
    this.getName(sex ? Math.max(sex, 1) : oneOrTwo());
  }

  /**
   * Requests a new character. Returns false if the name is invalid and no request was sent. Sends no further request until
   * the server has refused the first one.
   */
  createRole(name: string, jobId: number, sex: number): boolean {
    if (this._createRoleName) return true;
    // The server removes blanks at both ends of the name.
    const trimmed = StringUtils.trim(name);
    let refusal = '';
    if (!trimmed) refusal = 'sys_create_role_name_empty';
    else if (trimmed.length > LONGEST_NAME) refusal = 'sys_name_illegal';
    else if (!Utils.checkSpecialChar(trimmed)) refusal = 'sys_role_name_illegal';
    if (refusal) {
      Prompt.msgId(refusal);
      return false;
    }
    this._createRoleName = name;
    Login.expectAnswer();
    this.gateway.createRole(name, jobId, sex);
    return true;
  }

  startGame(): void {
    Login.expectAnswer();
    this.gateway.startGame();
  }

  onLogin(ret: number, rid: number): void {
    Login.hideSmallLoading();
    if (ret) {
      void this.#onRefused(ret);
    } else if (rid) {
      this.selectedRid = rid;
      Login.checkPreload(true);
    } else if (Login.isAutoCreateRole) {
      this.randomRole(Number(loginData()?.sex));
    } else {
      Login.switchUI('login.CreateRole');
    }
  }

  /** Shows the reason for a refused login. If no login screen is open, asks the player to try again. */
  async #onRefused(ret: number): Promise<void> {
    if (GameConfig.INPUT_ACCOUNT) {
      Prompt.msgId(ret);
      if (!this.#isAsking) this.#askAccount();
    } else if (Login.leaveServer()) {
      Prompt.msgId(ret);
    } else {
      await Login.askAgain(Msg.getPHE(ret));
      // The client may have connected again while the dialog was open. If the new login has already found a character,
      // no further login is needed.
      if (Account.instance.selectedRid) Login.hideSmallLoading();
      else Account.instance.platformLogin();
    }
  }

  onGetName(name: string, sex: number): void {
    if (!this.selectedRid) Login.endExpecting();
    // Rename windows also request names. A character is only created if the account has none.
    if (Login.isAutoCreateRole && !this.selectedRid) {
      const isSent = this.createRole(name, oneOrTwo(), sex);
      if (!isSent) this.#askRole();
    }
    if (!this.#nameField?.isTyped) App.dispatch('get_name_result', { name });
  }

  onCreateRole(code: number, rid: number): void {
    Login.endExpecting();
    if (code) this._createRoleName = '';
    if (!code) {
      const { uid, channel } = loginData() ?? {};
      const svrId = GameConfig.SVR_ID;
      callPage('sdk_report_createrole', channel, uid, svrId);
      callPage('SDKRegister', { svrId, rid, level: 1, name: this._createRoleName, time: Date.now() });
      this.selectedRid = rid;
      App.dispatch('create_role_result', { result: 0 });
      Login.checkPreload(true);
    } else if (!Login.isAutoCreateRole) {
      Prompt.msgId(code);
      Prompt.msgId('sys_role_name_illegal');
      App.dispatch('create_role_result', { result: code });
    } else if (NAME_REFUSALS.includes(code) && ++this.#namesTried < NAME_TRIES) {
      this.randomRole(Number(loginData()?.sex));
    } else {
      Prompt.msgId(code);
      this.#askRole();
    }
  }

  onServerTimeZone(timeZone: number, realTimeAddTime: number): void {
    RpcStatic.instance.onServerTimeZone(timeZone, realTimeAddTime);
  }

  /** Lets the player create the character after automatic creation has failed. */
  #askRole(): void {
    Login.isAutoCreateRole = false;
    Login.switchUI('login.CreateRole');
  }
}

classes.register('login.Account', Account);
