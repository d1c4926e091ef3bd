/*
 * Shows the avatar that the player's training component returns, with its quality, grade,
 * attributes and skills. `update` fills the window and then calls `#explain`, which describes the
 * selected skill. A tap on another skill runs only `#explain`, so the hero is not drawn again.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { DialogView } from '#ui/DialogView';
import type { HeroSkillWindowViewSkin } from './skins';

/** Style ID of the attribute lines. */
const STYLE = 45;

export interface HeroSkillShowView extends PartsOf<typeof HeroSkillWindowViewSkin> {}

/** Window with the attributes and skills of the player's avatar. */
export class HeroSkillShowView extends DialogView {
  static override skin = 'HeroSkillWindowViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.skillList.layout = new RowLayout({ gap: 16 });
  }

  protected override addUI(): void {
    super.addUI();
    // Selects the first skill in advance, so that a description can appear before any tap.
    this.skillList.selectedIndex = 0;
    this.addL(this.skillList, 'itemTap', this.#explain);
  }

  override update(): void {
    const avatar = Player.in?.avatarTrain?.getAvatarInfo();
    if (!avatar) return;
    this.updateImage(this.bg, ConstD.getCommonImg('co_bg_1'));
    this.qualityView.quality = avatar.quality;
    this.nameTxt.text = avatar.name;
    this.lvTxt.text = avatar.grade;
    this.skillList.collection = avatar.skillList;
    CommonUtils.renderPlayer(this.effect, 0.8);
    this.propList.collection = PropUtils.addListDataStyle(avatar.curAtt, STYLE);
    // Has to follow the assignment of `skillList.collection`, because `#explain` reads the
    // selected item from that list.
    this.#explain();
  }

  #explain(): void {
    // An avatar without skills gives no selected item, and both texts then become empty.
    const { skillCfg, skillLevel } = this.skillList.selectedItem ?? {};
    this.skillTxt.text = skillCfg?.name ?? '';
    this.descTxt.markup = skillCfg ? Data.getSkillDesc(skillCfg.id, skillLevel) : '';
  }

  protected override removeUI(): void {
    // Releases the hero that `update` drew into `effect`.
    CommonUtils.unrenderPlayer(this.effect);
  }
}

classes.register('HeroSkillShowView', HeroSkillShowView);
