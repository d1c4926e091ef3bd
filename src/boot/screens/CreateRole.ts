import { Msg } from '#framework/messages/Msg';
import { callPage } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import type { Heard } from '#platform/core/heard';
import type { Animator } from '#platform/engine/animation/Animator';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import { Account, LONGEST_NAME } from '../Account';
import { Login } from '../Login';
import { loginData } from '../platformLogin';
import { FIGURES } from '../preloadGame';
import { CreateRoleSkin } from '../skins';
import { CreateRoleChooseItem, type RoleChoice } from './CreateRoleChooseItem';
import { LoginScreen } from './LoginScreen';

/** Seconds without input after which the selected character is created automatically. */
const PATIENCE_SECONDS = 15;
/** Sizes in the skin, in pixels. */
const WIDTH = 750;
const HEIGHT = 1206;
const FOOT_HEIGHT = 430;

export interface CreateRole extends PartsOf<typeof CreateRoleSkin> {}

/** Screen on which a new player chooses a character and a name. */
export class CreateRole extends LoginScreen {
  override commands = ['create_role_result', 'get_name_result'] as const;
  private defaultName = '';
  private _autoCreateTime = PATIENCE_SECONDS;
  private _animator: Animator | undefined;

  constructor() {
    super();
    // Unlike the other login screens, this one has a fixed size. It is centred on higher stages.
    this.left = this.right = this.top = this.bottom = undefined;
  }

  protected override defaultSkin() {
    return CreateRoleSkin;
  }

  protected override onOpen(): void {
    const data = loginData();
    const { channel, uid } = data ?? {};
    const nickname = data?.nickname || '';
    const isVisitor = nickname.length > LONGEST_NAME && nickname.includes(Msg.getContent('sys_visitor_name'));
    this.defaultName = isVisitor ? '' : nickname;
    if (data) callPage('sdk_report_entercreate', channel, uid, GameConfig.SVR_ID);
  }

  protected override initUI(): void {
    this.chooseList.layout = new RowLayout({ gap: 40, justify: 'center', align: 'center' });
    this.chooseList.itemRenderer = CreateRoleChooseItem;
    const { _lastUI } = Login;
    // After a lost connection, the player goes on with the same character and name.
    const former = _lastUI instanceof CreateRole ? _lastUI : undefined;
    this.chooseList.selectedIndex = former?.chooseList.selectedIndex ?? 0;
    this.defaultName = former?.nameTxt.text || this.defaultName;
    this.bgImg.source = 'create_role_bg_jpg';
    this.animator.scale.set(1.25);
    if (!this.defaultName) Account.instance.getName(this.#choice?.sex ?? 1, this.nameTxt);
  }

  protected override addUI(): void {
    this.addL(this.createBtn, 'tap', this.onCreateRole);
    this.onTap(this.randomNameBtn, this.#onRandomName);
    this.onTap(this.chooseList, this.#onChoose, 'itemTap');
    this.addL(this.nameTxt, 'focusIn', this.#startCountdown);
    this.addL(this.nameTxt, 'change', this.#startCountdown);
    Login.needDestroyCreateRole = false;
    Login.checkPreload(false);
  }

  protected override removeUI(): void {
    this._animator?.destroy();
    this._animator = undefined;
  }

  override update(): void {
    if (this.defaultName) this.nameTxt.text = this.defaultName;
    this.#showRole();
    this.#startCountdown();
  }

  protected override onStageResize(): void {
    const { stageWidth, stageHeight } = this.stage!;
    const scale = Math.max(stageWidth / WIDTH, stageHeight / HEIGHT);
    this.bgImg.width = WIDTH * scale;
    this.bgImg.height = HEIGHT * scale;
    // Enlarges the dark gradient on a high stage, so that it reaches the lower edge and the area behind the controls
    // stays dark.
    const below = (stageHeight - HEIGHT) / 2;
    this.footImg.bottom = -below;
    this.footImg.height = FOOT_HEIGHT + 2 * below;
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === 'get_name_result') this.nameTxt.text = data.name;
    else if (data.result) this.#startCountdown();
  }

  get #choice(): RoleChoice | undefined {
    return this.chooseList.selectedItem;
  }

  #showRole(): void {
    const sex = this.#choice?.sex ?? 1;
    const figure = sex === 1 ? 'zj_cj_nan' : 'zj_cj_nv';
    this._animator = RenderUtils.playAnimatorGroup(
      this.animator,
      this._animator,
      figure,
      figure,
      'idle',
      FIGURES,
      true,
    );
    this.nameImg.source = `create_role_name_${sex}`;
  }

  #onChoose(): void {
    this.#onRandomName();
    this.#showRole();
  }

  #onRandomName(): void {
    // On a slow line, the new character must not get the former name.
    this.defaultName = this.nameTxt.text = '';
    Account.instance.getName(this.#choice?.sex ?? 1, this.nameTxt);
    this.#startCountdown();
  }

  #startCountdown(): void {
    this._autoCreateTime = PATIENCE_SECONDS;
    this.#showCountdown();
    this.addCycle(1000, this.#onSecond);
  }

  #onSecond(): void {
    this._autoCreateTime--;
    this.#showCountdown();
    if (this._autoCreateTime <= 0) this.onCreateRole();
  }

  #showCountdown(): void {
    this.autoTimeTxt.markup = Msg.getPHE('sys_create_role_auto_time', this._autoCreateTime);
  }

  /** Requests the chosen character, and stops the countdown until the server has answered. */
  private onCreateRole(): void {
    const choice = this.#choice;
    Login.playPreloadSound();
    this.removeTask(this.hashCode);
    const isSent = choice && Account.instance.createRole(this.nameTxt.text, choice.job, choice.sex);
    if (!isSent) this.#startCountdown();
  }
}

classes.register('login.CreateRole', CreateRole);
