import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { WebUtils } from '#data/WebUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { refuses } from '#framework/prompts/refusals';
import { callPage, pageHas, pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { GameStatic } from '#ui/GameStatic';
import { UIView } from '#ui/UIView';
import { listNamedRewards, listRewards } from '#ui/widgets/listRewards';
import { FcmManager } from './FcmManager';
import type { FcmPromptViewSkin, FcmRewardViewSkin, FcmVerificationViewSkin } from './skins';

// States of `FcmPromptView`: playing time, or request to verify the age.
const TIMES = '1';
const CHECK = '2';
const COLUMNS = 4;

export interface FcmPromptView extends PartsOf<typeof FcmPromptViewSkin> {}

/** Window that shows how long the player has played, and advises a rest. */
export class FcmPromptView extends DialogView {
  static override skin = 'FcmPromptViewSkin';
  override commands = [Events.playTimeFree, Events.playTimeTextsChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.laterBtn, 'tap', this.close);
    this.addL(this.verifyBtn, 'tap', () => {
      this.close();
      if (GameStatic.FCM_URL) WebUtils.gotoURL(GameStatic.FCM_URL);
    });
    this.addCycle(1000, this.#showTimes);
  }

  override update(): void {
    this.currentState = this.params == null ? TIMES : CHECK;
    this.#showTimes();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.playTimeFree) this.close();
    else this.#showTimes();
  }

  #showTimes(): void {
    const rules = FcmManager.in;
    if (this.currentState !== TIMES || !rules) return;
    const inWords = DateUtils.formatChineseTimespan;
    const { kickTimeLeft, needOfflineTime, inTiredHour, onlineTime } = rules;
    this.timeTxt.markup = Msg.getPHE('msg_add_line_time', ` ${inWords(onlineTime)}`);
    this.statusTxt.runs =
      kickTimeLeft >= 0
        ? Msg.getRich('msg_kickoff_line_time', kickTimeLeft, inWords(needOfflineTime))
        : Msg.getRich(inTiredHour ? 'msg_tired_game_time' : 'msg_in_health_game_time');
  }
}

export interface FcmRewardView extends PartsOf<typeof FcmRewardViewSkin> {}

/** Window with the reward for adults who verify their age. A button starts the verification. */
export class FcmRewardView extends UIView {
  static override skin = 'FcmRewardViewSkin';

  protected override initUI(): void {
    // Sets up the cells. The next call only changes their size.
    listRewards(this.itemList, COLUMNS);
    listNamedRewards(this.itemList, COLUMNS);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.verifyBtn, 'tap', () => {
      verify();
      this.close();
    });
  }

  override update(): void {
    const award = Data.getSystemParam('HORTOR_ANTI_ADDIC_AWARD') ?? 0;
    this.itemList.collection = DropGroupUtils.getAllDropItems(award);
  }
}

/** Opens the identity verification of the host page. The answer can arrive after this window has closed. */
function verify(): void {
  const answer = (result: string) => {
    if (result === 'success') Player.in?.hortorAntiAddicSetAdult();
  };
  const host = pageSetting('platform');
  if (pageHas('showVerify')) callPage('showVerify', answer);
  else if (typeof host?.showVerify === 'function') host.showVerify(answer);
}

export interface FcmVerificationView extends PartsOf<typeof FcmVerificationViewSkin> {}

/** Window in which the player enters the name and the identity number. They are only given to the host page. */
export class FcmVerificationView extends DialogView {
  static override skin = 'FcmVerificationViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.nameInput.text = this.identityInput.text = '';
    this.addL(this.submitBtn, 'tap', this.#submit);
  }

  #submit(): void {
    const name = StringUtils.trim(this.nameInput.text);
    const identity = StringUtils.trim(this.identityInput.text);
    if (refuses([!name || !identity, 'sys_nameOrId_empty'])) return;
    if (pageSetting('$serverData')?.realname)
      callPage('setCertification', name, identity, () => this.close());
  }
}

classes.register('FcmPromptView', FcmPromptView);
classes.register('FcmRewardView', FcmRewardView);
classes.register('FcmVerificationView', FcmVerificationView);
