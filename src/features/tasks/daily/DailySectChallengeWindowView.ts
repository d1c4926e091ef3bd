/*
 * Draws the mentor dungeon window from two sources: settings and the current monster come from
 * `DailyTask`, the star count from `Player`. Taps go to `DailyTask`, which checks them and sends
 * the requests. A bought star becomes visible when `mentorDungeonStarChanged` arrives, and then
 * only the star part is drawn again.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { DailyTask } from './DailyTask';
import type { DailySectChallengeWindowViewSkin } from './skins';

const FIGURE_SCALE = 1.6;

export interface DailySectChallengeWindowView extends PartsOf<typeof DailySectChallengeWindowViewSkin> {}

/** Window with the monster in the mentor dungeon. The player can buy stars, which raise the rewards. */
export class DailySectChallengeWindowView extends DialogView {
  static override skin = 'DailySectChallengeWindowViewSkin';
  override commands = [Events.mentorDungeonStarChanged];
  readonly #monster = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.challengeBtn, 'tap', this.onChallengeClick);
    this.addL(this.addStarBtn, 'tap', () => DailyTask.instance?.refreshMentorDungeonStar());
    this.regUI(this, 'RC-SM-SMRW');
    this.regUI(this.challengeBtn, 'RC-SM-SMRW-TZAN');
    this.regGuide('DailySectChallengeWindowView.onChallengeClick', this.onChallengeClick);
  }

  /**
   * Runs for the tap and for the guide. If the player may enter, `enterMentorDungeonRoom` also
   * closes this window.
   */
  onChallengeClick(): void {
    DailyTask.instance?.enterMentorDungeonRoom();
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    this.#showStars();
    const daily = DailyTask.instance;
    const folder = daily?.getMentorEffectRes() ?? '';
    // Without a `DailyTask`, the folder and the animation name are both empty. The scale is set
    // only if `show` returns an object.
    this.#monster.show(this.heroImg, folder, folder && 'C_idle')?.scale.set(FIGURE_SCALE);
    this.monsterTxt.text = daily?.getMentorMonsterName() ?? '';
  }

  override command(): void {
    this.#showStars();
  }

  #showStars(): void {
    const info = DailyTask.instance?.dailyMentorInfo;
    if (!info) return;
    const { mentorDungeonStar: stars = 0 } = Player.in ?? {};
    // The star count is the index for the percentages and the drop groups, so 0 stars reads the
    // first entry. A missing entry counts as 0.
    const percent = info.mentorDungeonRewardPercent?.[stars] ?? 0;
    const { num = 0, moneyType = 0 } = info.mentorDungeonStarCost ?? {};
    StarUtils.setStarData(this.starList, stars, 1, info.mentorDungeonStar);
    this.starNumTxt.text = String(stars);
    this.percentNumTxt.text = `${percent}%`;
    this.costTxt.text = num + CurrencyConstD.getCurrencyNameByType(moneyType);
    // The method takes a factor, not a percentage: 150 becomes 1.5.
    const exp = info.getChallengeExpReward(percent / 100);
    const items = DropGroupUtils.getAllDropItems(info.mentorDungeonDropIds?.[stars] ?? 0);
    // Experience goes after the dropped items, and is left out if there is none.
    this.itemList.collection = exp ? [...items, exp] : items;
  }

  protected override removeUI(): void {
    this.#monster.dispose();
  }
}

classes.register('DailySectChallengeWindowView', DailySectChallengeWindowView);
