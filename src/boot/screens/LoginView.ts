/*
 * Lets a developer enter an account and passes it to `Account` without the password. On the web,
 * the account is stored at login and filled in when the view is next updated, provided that the
 * setting for remembering it is on. Outside the web, nothing is stored or filled in.
 */
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import { LocalStore } from '#platform/core/LocalStore';
import { StorageKeys } from '#platform/core/StorageKeys';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { Account } from '../Account';
import { Login } from '../Login';
import { LoginSkin } from '../skins';
import { LoginScreen } from './LoginScreen';

export interface LoginView extends PartsOf<typeof LoginSkin> {}

/** Logs in with a typed account. Only used on developer pages, which have no platform to identify the player. */
export class LoginView extends LoginScreen {
  protected override defaultSkin() {
    return LoginSkin;
  }

  protected override initUI(): void {
    // The account is always remembered, unless an extension changes this setting.
    LocalStore.set(StorageKeys.accountSave, 'true');
  }

  protected override onStageResize(): void {
    Login.setLoadBgSource(this.loadBg);
  }

  protected override addUI(): void {
    this.onTap(this.loginBtn, this.loginClickHandler);
    Login.checkPreload(false);
  }

  override update(): void {
    this.bg.source = `${GameConfig.RES}assets/res/bg/login_bg.png`;
    // Clears both fields before the check for the web, so that they are also empty where no
    // account is remembered.
    this.accountIdTxt.text = this.passwordTxt.text = '';
    if (!App.isWeb) return;
    this.accountIdTxt.text = (remembers() && LocalStore.get(StorageKeys.account)) || '';
    this.versionTxt.text = Msg.getVersionMsg();
  }

  private loginClickHandler(): void {
    const account = this.accountIdTxt.text;
    if (!account) {
      Prompt.alert(Msg.getPHE('sys_please_input_account'), '', '', undefined, undefined, true, Layer.PROMPT);
      return;
    }
    // Outside the web, the player counts as an adult. On the web, the page's query decides.
    let isAdult = 1;
    if (App.isWeb) {
      if (remembers()) LocalStore.set(StorageKeys.account, account);
      // `?fcm=1` gives 1. A missing or unreadable value gives NaN, which `|| 0` turns into 0.
      isAdult = Number.parseInt(new URLSearchParams(globalThis.location?.search).get('fcm') ?? '', 10) || 0;
    }
    // These accounts have no password, so the entered password isn't sent.
    Account.instance.accountLogin(account, '', isAdult);
  }
}

/**
 * Reads the setting at each call, so a change by an extension takes effect while the view is open.
 * Any stored text other than "true" means no.
 */
const remembers = (): boolean => LocalStore.get(StorageKeys.accountSave) === 'true';

classes.register('login.LoginView', LoginView);
