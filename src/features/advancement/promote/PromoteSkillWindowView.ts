/*
 * Lists a system's skills and shows the level, attributes, buff and cost of the selected one.
 * `show` fills the list and makes the first selection, and from then on `#showSkill` redraws the
 * details after a tap or a raised skill. The upgrade button only calls `PromoteCon`, and the view
 * changes when `promotionSkillRaised` arrives. The selection lives in `skillList`, not in a field
 * of its own.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { CommonUtils } from '#ui/CommonUtils';
import { colored } from '#ui/common/texts';
import { styled } from '#ui/widgets/attributes/styled';
import { show } from '#ui/widgets/show';
import { PromoteCon } from './PromoteCon';
import type { PromoteSkillInfo } from './PromoteSkillInfo';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { PromoteWindow } from './PromoteWindow';
import type { PromoteSkillWindowViewSkin } from './skins';

// Style IDs for the attributes of the current and the next skill level
const NOW = 45;
const NEXT = 46;
const WARNING = '#C00C0C';
const QUIET = 0x5d5856;

export interface PromoteSkillWindowView extends PartsOf<typeof PromoteSkillWindowViewSkin> {}

/** Window with the skills of a promotion system. It upgrades the selected skill. */
export class PromoteSkillWindowView extends PromoteWindow {
  static override skin = 'PromoteSkillWindowViewSkin';
  override commands = [Events.promotionsLoaded, Events.promotionSkillRaised];

  get #skill(): PromoteSkillInfo | undefined {
    // The list can be read only once the window is ready; before that there is no selection.
    return this.isReady ? (this.skillList.selectedItem as PromoteSkillInfo | undefined) : undefined;
  }

  protected override initUI(): void {
    this.skillList.itemRenderer = 'SkillIconItem_Promote';
    this.skillList.layout = new RowLayout({ gap: 16 });
    for (const list of [this.curPropList, this.nextPropList]) list.itemRenderer = 'PropItemBase';
    this.costView.costForm_1 = Msg.getContent('common_have_num');
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.skillList, 'itemTap', this.#showSkill);
    this.onAction(this.upLevelBtn, ({ id }) => {
      if (this.#skill) PromoteCon.in?.modeSkillUp(id, this.#skill.id);
    });
  }

  protected override show({ skillModuleInfo }: PromoteSysInfo): void {
    this.skillList.collection = skillModuleInfo.promoteSkillInfoArr;
    // Parameters given as a plain type carry no index, so the first skill is selected. The index
    // must be set before `#showSkill`, which reads the selection.
    this.skillList.selectedIndex = (typeof this.params === 'object' && this.params.defaultIndex) || 0;
    this.#showSkill();
  }

  #showSkill(): void {
    this.invalidateState();
    const skill = this.#skill;
    if (!skill) return;
    this.nameTxt.text = skill.name;
    this.lvTxt.text = Msg.getPHE('common_level_desc', skill.level);
    this.curPropList.collection = styled(skill.curAtts, NOW);
    this.nextPropList.collection = styled(skill.nextAtts, NEXT);
    this.#showBuff(skill);
    this.costView.itemId_1 = skill.consumeItem;
    this.costView.costNum_1 = skill.consumeNumber;
    // Red point indexes start at 1, so the third skill in the list, at index 2, uses 3. The button
    // is bound again for each selected skill.
    this.bindRed(this.upLevelBtn, 'SKILL_UP', this.skillList.selectedIndex + 1);
  }

  #showBuff(skill: PromoteSkillInfo): void {
    const { buffId, buffLevel, isMaxBuffLv, isActive } = skill;
    const desc = Data.getBuffDesc(buffId, buffLevel);
    const full = colored(WARNING, `(${Msg.getContent('common_max_lv')})`);
    this.curBuffDescTxt.markup = isMaxBuffLv ? desc + full : desc;
    show(this.nextBuffTxt, !isMaxBuffLv);
    show(this.nextBuffDescTxt, !isMaxBuffLv);
    // At the highest buff level there is no next description to build.
    if (isMaxBuffLv) return;
    const next = Data.getBuffDesc(buffId, buffLevel + 1);
    const needed = Msg.getPHE('promote_skill_buff_unlock_desc', skill.getNeedSkillLv(buffLevel + 1));
    const runs = StringUtils.textToRichText(isActive ? next + colored(WARNING, `(${needed})`) : next);
    // Shows the whole description in one color, even if the text contains other colors.
    CommonUtils.updateTxtColor(isActive ? runs.slice(0, -1) : runs, QUIET);
    // `slice` copies the array but not its runs, so colors set on the copy also appear here. For
    // an active skill the last run, the level condition, keeps its warning color.
    this.nextBuffDescTxt.runs = runs;
  }

  protected override getCurrentState(): string {
    const skill = this.#skill;
    // This check comes first because a skill at level 0 without rows also counts as full.
    if (!skill?.isActive) return 'not_active_state';
    return skill.isFullLevel ? 'fullLevel_state' : 'active_state';
  }

  protected override onChange(system: PromoteSysInfo, ...[code, data]: Heard<this>): void {
    if (code !== Events.promotionSkillRaised) return;
    const skill = system.skillModuleInfo.getSkillInfoById(data.skillId);
    if (skill) this.skillList.collection?.refreshItem(skill);
    // The list item is refreshed for whichever skill rose, but the details only if that skill is
    // selected.
    if (skill === this.#skill) this.#showSkill();
  }
}

classes.register('PromoteSkillWindowView', PromoteSkillWindowView);
