import { Feature } from '#data/features';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import { TabWindow } from '#ui/TabWindow';
import { WantedHallStackView } from './WantedHallStackView';

const hasSpirit = () => !!use('SpiritCon')?.sysInfo?.upSpiritId;

/** Window with a page for wanted orders, and three pages for spirits. */
export class WantedOrderMainView extends TabWindow {
  static override skin = 'WantedOrderMainViewSkin';

  protected override get pages() {
    return [WantedHallStackView, 'SpiritStackView', 'SpiritComposeStackView', 'SpiritSoulStackView'] as const;
  }

  /** Passes `params` to all pages, because it can contain the slot of a spirit. */
  protected override get pageData(): unknown[] {
    return this.tabBar.collection ? [...this.tabBar.collection].map(() => this.params) : [];
  }

  protected override addUI(): void {
    super.addUI();
    // The tabs of this window play no sound.
    this.unbindSound(this.tabBar);
    this.addL(this.tabBar, 'changing', (event: DisplayEvent<{ index: number }>) => {
      const { funcId } = this.tabBar.collection?.itemAt(event.data.index) ?? {};
      if (funcId !== Feature.SPIRIT_SOULS || hasSpirit()) return;
      event.refuse();
      Prompt.msgId('spirit_soul_unlock_condition');
    });
  }
}

classes.register('WantedOrderMainView', WantedOrderMainView);
