/*
 * Fills two columns, one for the current level and one for the next, and picks the state of the
 * skin from the level. The upgrade itself runs through TalentCon.
 */
import { ColorUtils } from '#data/ColorUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { colored } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { describe } from './describe';
import type { TalentDetailsViewSkin } from './skins';
import { TalentCon } from './TalentCon';
import type { TalentInfo, TalentValues } from './TalentInfo';

const VALUE = 0xed5656;

/**
 * Colors each value but keeps its key, because describe matches values to placeholders by number.
 */
const marked = (values: TalentValues): TalentValues =>
  Object.fromEntries(Object.entries(values).map(([index, value]) => [index, colored(VALUE, value)]));

export interface TalentDetailsView extends PartsOf<typeof TalentDetailsViewSkin> {}

/** Window that compares the current level of a talent with the next one, and upgrades the talent. */
export class TalentDetailsView extends DialogView<TalentInfo> {
  static override skin = 'TalentDetailsViewSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    // Stops the icon from opening this same window again when tapped.
    this.talentIconItem.showTip = false;
    this.onTap(this.upLevelBtn, () => {
      if (this.params) TalentCon.in?.reqAvatarGiftLvUp(this.params.id);
      // Closes the window whether or not a request was sent.
      this.close();
    });
  }

  override update(): void {
    const talent = this.params;
    if (!talent) return;
    const { isActive, isFullLevel, level, nextAbility } = talent;
    const state = isActive ? 'active' : 'not_active';
    // Full level takes precedence over the active state.
    this.currentState = isFullLevel ? 'full_level' : state;
    this.talentIconItem.data = talent;
    this.panelBottomView.title = talent.tipsColorName;
    // The message is a list separated by commas, and quality is the index, so its first entry
    // belongs to quality 0. A quality beyond the list gives an empty text.
    const quality = Msg.getContent('common_quality_desc2').split(',')[talent.quality] ?? '';
    this.qualityTxt.markup = ColorUtils.getTipsTextByQuality(quality, talent.quality);
    // An inactive talent has level 0, but this column then shows level 1 with the values and the
    // ability of that level.
    this.curLevelTxt.text = Msg.getPHE('common_level_desc_1', isActive ? level : 1);
    this.curDescTxt.runs = describe(talent, marked(talent.shownValueDic));
    this.curAbilityTxt.text = ability(isActive ? talent.curAbility : nextAbility);
    this.nextLevelTxt.text = Msg.getPHE('common_level_desc_1', level + 1);
    this.nextDescTxt.runs = describe(talent, marked(talent.nextValueDic));
    this.nextAbilityTxt.text = ability(nextAbility);
    this.costView.itemId_1 = talent.costId;
    this.costView.costNum_1 = talent.costNum;
  }
}

/**
 * Declared after the class, which works because update runs only once the module has loaded.
 */
const ability = (power: number): string => Msg.getPHE('talent_ability_desc', Math.floor(power));

classes.register('TalentDetailsView', TalentDetailsView);
