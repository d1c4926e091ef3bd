import { Claim } from '#data/Claims';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { keepClear, showClaim } from '#ui/widgets/claiming';
import { ServerOpenCon, STEP_RED } from './ServerOpenCon';
import type { PromotionData, PromotionSubData, ServerOpenData } from './ServerOpenData';
import type { OpenServerActivityItemViewSkin, OpenServerActivityViewSkin } from './skins';

export interface ServerOpenView extends PartsOf<typeof OpenServerActivityViewSkin> {}

/**
 * Window with the goals for the first days of a server. The groups of goals are at the top, the goals of the selected
 * group at the side. The list shows the steps of the selected goal.
 */
export class ServerOpenView extends PanelView {
  static override skin = 'OpenServerActivityViewSkin';
  override commands = [Events.openingGoalsKnown, Events.openingGoalChanged];
  /** Index of the selected group of goals. A tap on a closed group doesn't change the selection. */
  #groupIndex = 0;

  protected override onOpen(): void {
    ServerOpenCon.in?.getServerOpenList();
  }

  protected override addUI(): void {
    super.addUI();
    for (const bar of [this.groupBar, this.sideBar]) bar.scrollH = bar.scrollV = 0;
    this.bindSound(this.groupBar, UISound.BTN_MENU);
    this.bindSound(this.sideBar, UISound.BTN_MENU);
    this.addL(this.groupBar, 'itemTap', this.#choose);
    this.addL(this.sideBar, 'itemTap', this.#showPromotion);
    this.addCycle(1000, this.#showTime);
  }

  override update(): void {
    this.groupBar.collection = ServerOpenCon.in?.serverOpenList ?? [];
    this.groupBar.selectedIndex = this.#groupIndex;
    this.#showGroup(Math.max(0, this.sideBar.selectedIndex));
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.openingGoalsKnown) this.#renew();
    else ServerOpenCon.in?.getServerOpenList();
  }

  /** Updates the window. Keeps the scroll position if the order of the steps hasn't changed. */
  #renew(): void {
    const { itemList } = this;
    const { scrollV } = itemList;
    const before = [...(itemList.collection ?? [])];
    this.update();
    const after = [...itemList.collection!];
    if (before.every((step, index) => step === after[index])) itemList.scrollV = scrollV;
  }

  get #group(): ServerOpenData | undefined {
    return this.groupBar.selectedItem;
  }

  #choose(): void {
    if (this.#group && !ServerOpenCon.in?.isActivityOpen(this.#group.openId)) {
      this.groupBar.selectedIndex = this.#groupIndex;
      Prompt.msgId('activity_not_open');
      return;
    }
    this.#groupIndex = this.groupBar.selectedIndex;
    this.#showGroup(0);
  }

  #showGroup(promotion: number): void {
    this.sideBar.collection = this.#group?.itemsList ?? [];
    this.sideBar.selectedIndex = promotion;
    this.#showTime();
    this.#showPromotion();
  }

  #showTime(): void {
    this.timeTxt.text = this.#group?.remainingTime ?? '';
  }

  #showPromotion(): void {
    const promotion: PromotionData | undefined = this.sideBar.selectedItem;
    this.itemList.collection = promotion?.itemsList ?? [];
    this.itemList.scrollV = 0;
    this.descTxt.text = promotion?.currentDescription ?? '';
    this.valueTxt.runs = promotion?.currentValue ?? [];
    this.updateImage(this.bannerImg, promotion?.bgUrl);
  }
}

export interface ServerOpenListItemRender extends PartsOf<typeof OpenServerActivityItemViewSkin> {}

/**
 * Row for a step of a goal. Shows a button that opens the feature for this goal, a button that claims the reward, or a
 * label if the reward was claimed.
 */
export class ServerOpenListItemRender extends ItemView<PromotionSubData> {
  static override skin = 'OpenServerActivityItemViewSkin';
  override commands = [Events.openingRewardTaken];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.goBtn, 'tap', () => {
      if (!this.data) return;
      LinkUtils.openLink(this.data.parent.link);
      UI.in.closeUI('ServerOpenView');
    });
    this.addL(this.getBtn, 'tap', () => {
      if (!this.data) return;
      const { openId, activityId, index } = this.data;
      ServerOpenCon.in?.claimServerOpenReward(openId, activityId, index);
    });
  }

  override update(): void {
    if (!this.data) return;
    this.titleTxt.text = this.data.titleText;
    this.itemList.collection = this.data.dropItems;
    this.#showStatus();
  }

  override command(): void {
    if (this.data) this.#showStatus();
  }

  #showStatus(): void {
    const { openId, activityId, index, status, parent } = this.data;
    showClaim(this, status);
    this.goBtn.visible = status === Claim.OPEN && !!parent.buttonText;
    this.goBtn.label = parent.buttonText;
    keepClear(this, this.goBtn);
    if (status === Claim.READY) this.bindItem(this.getBtn, STEP_RED, [openId, activityId, index]);
    else this.unbindItem(this.getBtn);
  }
}

classes.register('ServerOpenView', ServerOpenView);
classes.register('ServerOpenListItemRender', ServerOpenListItemRender);
