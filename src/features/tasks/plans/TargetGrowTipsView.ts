/*
 * Lists the entries of Plan's growLevelList, one row per achievement level. Each row takes its
 * buff text, required experience and attribute lines from an AchieveLevelInfo and marks the level
 * if the player has enough experience for it.
 */
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { styled } from '#ui/widgets/attributes/styled';
import type { AchieveLevelInfo } from './achievements';
import { Plan } from './Plan';
import type { TargetGrowTipsItemViewSkin, TargetGrowTipsViewSkin } from './skins';

/** Style ID of the attribute lines. */
const LEVEL_STYLE = 47;

export interface TargetGrowTipsView extends PartsOf<typeof TargetGrowTipsViewSkin> {}

/** Window with the buffs and attributes of all achievement levels. */
export class TargetGrowTipsView extends DialogView {
  static override skin = 'TargetGrowTipsViewSkin';
  override autoClose = true;

  override update(): void {
    this.itemList.collection = Plan.instance?.growLevelList;
  }
}

export interface TargetGrowTipsItemView extends PartsOf<typeof TargetGrowTipsItemViewSkin> {}

export class TargetGrowTipsItemView extends ItemView<AchieveLevelInfo> {
  static override skin = 'TargetGrowTipsItemViewSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { bufCfg, buffId, buffLevel } = data;
    // If the buff table has no row for the level's buffId, both texts are emptied, so that nothing
    // remains from data shown earlier.
    this.skillTxt.text = bufCfg ? Msg.getPHE('plan_buff_title_msg', buffLevel) : '';
    this.skillDescTxt.markup = bufCfg ? Data.getBuffDesc(buffId, buffLevel) : '';
    this.descTxt.markup = Msg.getPHE('planb_tip_content', data.growExp, data.name);
    this.propList.collection = styled(data.baseProps, LEVEL_STYLE);
    // Several rows can be marked at once. With 300 experience, levels that need 100 and 300 are
    // active, and one that needs 600 is not.
    this.curActiveImg.visible = data.isActive;
  }
}

classes.register('TargetGrowTipsView', TargetGrowTipsView);
classes.register('TargetGrowTipsItemView', TargetGrowTipsItemView);
