import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import { TabWindow } from '#ui/TabWindow';
import type { TabRecord } from '#ui/widgets/tabs/TabBarItemBase';
import { SoldierCon } from './SoldierCon';
import { SoldierExteriorBuffView } from './SoldierExteriorBuffView';
import { SoldierExteriorStackView } from './SoldierExteriorStackView';

interface Params {
  /** ID of the soldier. */
  readonly id: number;
  readonly index?: number;
}

/** Window for the exteriors of a soldier. Has a page for their levels and one for their buffs. */
export class SoldierExteriorView extends TabWindow<Params> {
  static override skin = 'ShowSoldierViewSkin';

  protected override get pages() {
    return [SoldierExteriorStackView, SoldierExteriorBuffView];
  }
  protected override get pageData() {
    return this.pages.map(() => this.params?.id);
  }
  protected override get wantedTab() {
    return this.params?.index;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'changing', this.#onChanging);
  }

  override update(): void {
    const redIndex = JSON.stringify([this.params?.id]);
    const tabs = [...(this.tabBar.collection ?? [])] as TabRecord[];
    this.tabBar.collection = tabs.map(tab => ({ ...tab, redIndex }));
    super.update();
  }

  /** Refuses to change the page until the soldier has all stars. */
  #onChanging(event: DisplayEvent<{ index: number }>): void {
    const soldier = SoldierCon.in?.sysInfo.getInfoById(this.params?.id);
    if (!soldier || soldier.starInfo.isFullLevel) return;
    event.refuse();
    Prompt.msgId('soldier_full_level_unlock');
  }
}

classes.register('SoldierExteriorView', SoldierExteriorView);
