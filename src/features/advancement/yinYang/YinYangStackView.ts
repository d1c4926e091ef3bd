/*
 * Shows the yin-yang items with their total power, and the attributes and cost of the selected
 * one. Taps lead to `YinYang.upYinYang`, either directly or through `OneClickUp`, which is
 * registered with the same method. The page doesn't change levels itself: it redraws in `command`
 * when `yinYangRaised` reports that the server has accepted an upgrade.
 */
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { OneClickUp } from '#ui/OneClickUp';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { AttStyle, styled } from '#ui/widgets/attributes/styled';
import type { YinYangMainStackViewSkin } from './skins';
import { CAN_RISE, YinYang } from './YinYang';
import type { YinYangInfo } from './YinYangInfo';

export interface YinYangStackView extends PartsOf<typeof YinYangMainStackViewSkin> {}

/** Page that upgrades the selected yin-yang item once, or repeatedly until material is missing. */
export class YinYangStackView extends StackViewBase {
  static override skin = 'YinYangMainStackViewSkin';
  override commands = [Events.yinYangRaised];

  get #chosen(): YinYangInfo | undefined {
    return this.itemList.selectedItem;
  }

  protected override initUI(): void {
    // Coordinates belong to items by position, so another row in the table needs another entry in
    // `LAYOUT`.
    this.itemList.layout = new AbsoluteLayout(YinYang.LAYOUT);
  }

  protected override addUI(): void {
    super.addUI();
    const { helpBtn, upLevelBtn, autoUpLevelBtn, stopAutoUpLevelBtn, itemList } = this;
    this.bindSound(stopAutoUpLevelBtn);
    // Without a selection, `#chosen` would be undefined and the upgrade buttons would do nothing.
    itemList.selectedIndex = 0;
    const yinYang = YinYang.in;
    OneClickUp.register(this, autoUpLevelBtn, stopAutoUpLevelBtn, yinYang, yinYang?.upYinYang);
    this.onTap(helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(upLevelBtn, this.#upgrade);
    this.onTap(autoUpLevelBtn, this.#upgradeRepeatedly);
    // Stops the repeated upgrade, because it would continue with the previous setting of the check box.
    this.addL(this.checkBox, 'tap', () => OneClickUp.closeOneClick());
    this.addL(itemList, 'itemTap', this.#choose);
  }

  #upgrade(): void {
    // The last argument is `keepsRun`. With false, a single upgrade also ends a repeated one that
    // is still running.
    if (this.#chosen) YinYang.in?.upYinYang(this.#chosen.id, this.#autoBuy, false);
  }

  #upgradeRepeatedly(): void {
    // A run is identified by the `hashCode` of the component, not of the page, because
    // `onUpYinYangLv` passes that one to `OneClickUp.request`.
    const { hashCode = -1 } = YinYang.in ?? {};
    if (this.#chosen) OneClickUp.openOneClick(hashCode, this.#chosen.id, this.#autoBuy, true);
  }

  get #autoBuy(): number {
    return this.checkBox.selected ? 1 : 0;
  }

  #choose(): void {
    // A run keeps the item ID it was started with, so it would go on upgrading the previous item.
    OneClickUp.closeOneClick();
    this.#showChosen();
  }

  override update(): void {
    this.itemList.collection = YinYang.in?.viewGetList();
    this.#showLevels();
  }

  override command(): void {
    // The collection isn't assigned again, because it holds the same objects and just their levels
    // have changed.
    this.#showLevels();
  }

  #showLevels(): void {
    this.powerTxt.text = String(Math.floor(YinYang.in?.getTotalAbility() ?? 0));
    this.#showChosen();
  }

  #showChosen(): void {
    const item = this.#chosen;
    if (!item) return;
    const { isFullLevel, currentAtt, id } = item;
    this.nameLabel.text = item.name;
    this.list1.collection = styled(currentAtt, AttStyle.NOW);
    // At the full level there is no next entry, so the second list repeats the current attributes
    // in another style.
    this.list2.collection = isFullLevel
      ? PropUtils.buildStyleArr(currentAtt, AttStyle.FULL)
      : styled(item.nextAtt, AttStyle.NEXT);
    this.commonGrp.visible = !isFullLevel;
    this.levelMax.visible = isFullLevel;
    // At the full level the cost view keeps its old values, which don't show because `commonGrp`
    // is hidden.
    if (!isFullLevel) {
      this.costView.itemId_1 = item.costId1;
      this.costView.costNum_1 = item.costNum1;
      this.costView.itemId_2 = item.costId2;
      this.costView.costNum_2 = item.costNum2;
    }
    for (const button of [this.upLevelBtn, this.autoUpLevelBtn]) this.bindItem(button, CAN_RISE, [id]);
  }

  protected override removeUI(): void {
    OneClickUp.unRegister(this.hashCode);
  }
}

classes.register('YinYangStackView', YinYangStackView);
