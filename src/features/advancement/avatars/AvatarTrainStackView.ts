/*
 * Draws the page on which the player trains the avatar, and sends the training request. All values
 * come fresh from the avatar object of the player's training data; the page itself holds just the
 * running animation of the experience bar. `update` redraws everything. `command` handles the two
 * events differently: a training result first plays the bar and then calls `update`, while a newly
 * opened skill refreshes just the buff and skill lists.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { AttStyle, styled } from '#ui/widgets/attributes/styled';
import { BarRun, showExp } from '#ui/widgets/bars/BarRun';
import { show } from '#ui/widgets/show';
import { TRAINING } from './AvatarTrain';
import type { AvatarTrainInfo } from './AvatarTrainInfo';
import type { RoleUpLevelStackViewSkin } from './skins';

const SCALE = 0.8;
/** Text format of the currency cost. The color shows whether the player owns enough. */
const MONEY = '{color:$2}{$1}{/color}';

export interface AvatarTrainStackView extends PartsOf<typeof RoleUpLevelStackViewSkin> {}

/** Page that raises the avatar's grade. */
export class AvatarTrainStackView extends StackViewBase {
  static override skin = 'RoleUpLevelStackViewSkin';
  override commands = [Events.avatarGraded, Events.avatarSkillOpened];
  /**
   * Writes to `expBar` over time. `update` and `removeUI` stop it, so an old animation can't
   * change the bar after a redraw or after the page is removed.
   */
  readonly #run = new BarRun();

  get #training() {
    return Player.in?.avatarTrain;
  }
  get #avatar(): AvatarTrainInfo | undefined {
    return this.#training?.getAvatarInfo();
  }

  protected override addUI(): void {
    super.addUI();
    const { getLabBtn, upLevelBtn } = this;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    this.onTap(getLabBtn, () => {
      // `maxCostNum` covers the rest of the current grade. With 40 of 100 experience, 10
      // experience per step and 2 items per step, it is (100 - 40) / 10 * 2 = 12.
      const { marketInfo: item, maxCostNum: num } = this.#avatar ?? {};
      UI.in.openUI('BuyMaterialWindow', { item, num });
    });
    this.onTap(upLevelBtn, this.onUpLevelTap);
    this.bindItem(upLevelBtn, TRAINING);
    this.regUI(this, 'ZJ-HS');
    this.regUI(upLevelBtn, 'ZJ-HS-SJAN');
    this.regGuide('AvatarTrainStackView.onUpLevelTap', this.onUpLevelTap);
  }

  onUpLevelTap(): void {
    this.#training?.avatarUpGradeAll();
  }

  override update(): void {
    const avatar = this.#avatar;
    if (!avatar) return;
    // Must come before `showExp`, or a running animation would overwrite the values set there.
    this.#run.stop();
    this.#showCost(avatar);
    const { grade, isFull, curAtt } = avatar;
    const gradeText = (each: number) => Msg.getPHE('common_grade_desc_2', each);
    this.lvTxt.text = String(grade);
    this.powerNumView.text = Math.round(avatar.ability);
    this.currentTxt.text = gradeText(grade);
    this.currentPropList.collection = styled(curAtt, AttStyle.NOW);
    this.nextTxt.text = isFull ? Msg.getPHE('common_grade_max') : gradeText(grade + 1);
    // At the last grade, shows the text MAX instead of the attributes of the next grade.
    this.nextTxtPropList.collection = isFull
      ? curAtt.map(() => ({ style: AttStyle.FULL }))
      : styled(avatar.nextAtt, AttStyle.NEXT);
    show(this.upGroup, !isFull);
    show(this.levelMax, isFull);
    showExp(this.expBar, isFull, avatar.maxExp, avatar.exp);
    this.#showGains(avatar);
    CommonUtils.renderPlayer(this.effect, SCALE);
  }

  #showCost({ costId, costNum, moneyType, moneyNum }: AvatarTrainInfo): void {
    const { costView } = this;
    costView.itemId_1 = costId;
    costView.costNum_1 = costNum;
    costView.costForm_2 = MONEY;
    costView.currencyId_2 = moneyType;
    costView.costNum_2 = moneyNum;
  }

  #showGains({ buffList, skillList }: AvatarTrainInfo): void {
    this.pSkillList.collection = buffList;
    this.skillList.collection = skillList;
  }

  override command(...[code, move]: Heard<this>): void {
    const avatar = this.#avatar;
    if (!avatar) return;
    if (code === Events.avatarSkillOpened) this.#showGains(avatar);
    else {
      // The experience needed differs by grade, so the animation looks it up for the grades it
      // passes. A grade without a row counts as 0. The texts and attributes change when the final
      // callback runs `update`.
      const need = (grade: number) => avatar.getLevelInfo(grade)?.maxExp ?? 0;
      this.#run.start(this.expBar, move, need, undefined, () => this.update());
    }
  }

  protected override removeUI(): void {
    this.#run.stop();
    CommonUtils.unrenderPlayer(this.effect);
  }
}

classes.register('AvatarTrainStackView', AvatarTrainStackView);
