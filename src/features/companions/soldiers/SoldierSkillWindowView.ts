/*
 * Lists the skills of a soldier in a dialog and describes the selected one. `update` fills the
 * header and the list, makes sure that a row is selected, and then runs `#explain`, which a tap on
 * a row also runs. `#explain` reads its skill from the list, so the collection and the selection
 * must be set before it.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import type { SoldierInfo } from './SoldierInfo';
import type { SoldierSkillInfo } from './SoldierSkillModuleInfo';
import type { SoldierSkillWindowViewSkin } from './skins';

type Parts = PartsOf<typeof SoldierSkillWindowViewSkin>;
export interface SoldierSkillWindowView extends Parts {}

/** Window with the skills of a soldier and a description of the selected one. */
export class SoldierSkillWindowView extends DialogView<{ readonly soldierInfo: SoldierInfo }> {
  static override skin = 'SoldierSkillWindowViewSkin';
  readonly #figure = new FigureSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.skillList, 'itemTap', this.#explain);
  }

  override update(): void {
    const soldier = this.params?.soldierInfo;
    if (!soldier) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    this.nameTxt.text = soldier.name;
    this.qualityView.quality = soldier.quality;
    this.lvTxt.text = Msg.getPHE('common_level_desc', soldier.sysInfo.levelInfo.level);
    this.skillList.collection = [...soldier.skillModuleInfo.skillInfoArr];
    // A negative index means that nothing is selected. An existing selection, such as row 2, is
    // kept when the window updates again.
    if (this.skillList.selectedIndex < 0) this.skillList.selectedIndex = 0;
    this.#explain();
  }

  #explain(): void {
    const soldier = this.params?.soldierInfo;
    const { skillCfg } = (this.skillList.selectedItem as SoldierSkillInfo | undefined) ?? {};
    // A skill without a row in `SkillDataNew` has an empty config and so no `id`. The name,
    // description and figure then stay as they were.
    if (!soldier || !skillCfg?.id) return;
    // Unlike the attribute window, this shows the worn exterior if there is one.
    this.#figure.show(this.soldierEffectContainer, soldier.wornRes, soldier.effectActionName);
    this.skillNameTxt.text = skillCfg.name;
    this.descTxt.markup = Data.getSkillDesc(skillCfg.id, 1);
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

classes.register('SoldierSkillWindowView', SoldierSkillWindowView);
