import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import { Player } from '#player/Player';
import { TabWindow } from '#ui/TabWindow';
import { FateStageStackView } from '../marryDungeon/FateStageStackView';
import { FateMentorStackView } from '../mentor/FateMentorStackView';
import { FateHouseStackView } from './housePages';
import { FateWeddingStack } from './weddingPages';

// Indices of tabs.
const HOUSE = 1;
const DUNGEON = 2;

/** Window with pages for the wedding, the house, the marriage dungeon and mentorship. */
export class FateView extends TabWindow {
  static override skin = 'FateViewSkin';

  protected override get pages() {
    return [FateWeddingStack, FateHouseStackView, FateStageStackView, FateMentorStackView];
  }

  /** Gives the window's parameter to all pages, because some pages have their own tabs to select. */
  protected override get pageData() {
    return this.pages.map(() => this.params);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'changing', (event: DisplayEvent<{ index: number }>) => {
      const refusal = refusalOf(event.data.index);
      if (!refusal) return;
      event.refuse();
      Prompt.msgId(refusal);
    });
  }
}

/**
 * Returns the message ID for a tap on a locked tab, or undefined if the tab isn't locked. The window's parameter can
 * still open a locked page.
 */
function refusalOf(tab: number): string | undefined {
  const { mateRid = 0, buildLevel = 0 } = Player.in ?? {};
  if (tab === DUNGEON && mateRid <= 0) return 'marry_dungeon_no_marry';
  return tab === HOUSE && buildLevel <= 0 ? 'marry_no_operation' : undefined;
}

classes.register('FateView', FateView);
