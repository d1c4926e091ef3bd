/*
 * Shows what players got from boxes in passion chat, and what boxes contain for each range of
 * levels. Both windows take their data from `BubblePoint.in` and show empty lists while it is
 * missing. They copy it into new arrays for their lists, whose rows receive one element each as
 * `data`. The registrations at the end use the class names as keys.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { PanelView } from '#ui/PanelView';
import { BubblePoint } from './BubblePoint';
import type { BubblePointReward } from './BubblePointReward';
import type {
  PassionChatRankItemSkin,
  PassionChatRankViewSkin,
  PassionChatRewardItemSkin,
  PassionChatRewardWindowSkin,
} from './skins';

export interface PassionChatRankView extends PartsOf<typeof PassionChatRankViewSkin> {}

/** Window that lists the boxes opened by players, with their contents. */
export class PassionChatRankView extends DialogView {
  static override skin = 'PassionChatRankViewSkin';
  override autoClose = true;
  override commands = [Events.chatBoxesKnown];

  protected override addUI(): void {
    super.addUI();
    // Only sends the question. The answer reaches the list through `rankList`, which `update`
    // reads.
    BubblePoint.in?.getBoxHistory();
  }

  override update(): void {
    this.rankList.collection = [...(BubblePoint.in?.rankList ?? [])];
  }
}

export interface PassionChatRankItem extends PartsOf<typeof PassionChatRankItemSkin> {}

export class PassionChatRankItem extends ItemView<string> {
  static override skin = 'PassionChatRankItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.contentTxt, 'link', LinkUtils.linkHandler);
  }

  override update(): void {
    // The data of a row is markup, so it can contain links for the handler above. A row without
    // data is emptied.
    this.contentTxt.markup = this.data ?? '';
  }
}

export interface PassionChatRewardWindow extends PartsOf<typeof PassionChatRewardWindowSkin> {}

/** Window with the contents of the boxes for each range of player levels. */
export class PassionChatRewardWindow extends PanelView {
  static override skin = 'PassionChatRewardWindowSkin';

  protected override addUI(): void {
    super.addUI();
    // Has to come before the first `update` that should show a page, because `update` derives the
    // page from this index.
    this.tabBar.selectedIndex = 0;
    this.tabBar.scrollH = this.rewardList.scrollV = 0;
    this.addL(this.tabBar, 'change', this.update);
  }

  override update(): void {
    // Tabs count from 0, but the rewards are numbered from 1, so the first tab asks for 1.
    this.rewardList.collection = [
      ...(BubblePoint.in?.getBubblePointReward(this.tabBar.selectedIndex + 1) ?? []),
    ];
  }
}

export interface PassionChatRewardItem extends PartsOf<typeof PassionChatRewardItemSkin> {}

export class PassionChatRewardItem extends ItemView<BubblePointReward> {
  static override skin = 'PassionChatRewardItemSkin';

  override update(): void {
    const { data } = this;
    // A row without data keeps its last content.
    if (!data) return;
    this.levelTxt.text = Msg.getPHE('common_level_desc', `${data.levelLowerLimit}-${data.levelUpperLimit}`);
    this.itemList.collection = data.getShowReward();
    this.itemList.scrollH = 0;
  }
}

classes.register('PassionChatRankView', PassionChatRankView);
classes.register('PassionChatRankItem', PassionChatRankItem);
classes.register('PassionChatRewardWindow', PassionChatRewardWindow);
classes.register('PassionChatRewardItem', PassionChatRewardItem);
