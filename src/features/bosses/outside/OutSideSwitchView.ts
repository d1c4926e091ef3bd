/*
 * Lets the player choose the chapter shown on the boss map. The window passes the chapters from
 * `OutSideCon` to a list, and each row works out from the same controller whether its chapter is
 * current, locked or open to selection. The choice is stored in the controller, not here.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { scrollToIndex } from '#ui/common/lists';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { show } from '#ui/widgets/show';
import { OutSideCon } from './OutSideCon';
import type { OutSideInfo } from './OutSideInfo';
import type { OutSideSwitchItemSkin, OutSideSwitchWindowSkin } from './skins';

export interface OutSideSwitchView extends PartsOf<typeof OutSideSwitchWindowSkin> {}

/** Window that lists all chapters. When it opens for the first time, it scrolls to the last unlocked chapter. */
export class OutSideSwitchView extends DialogView {
  static override skin = 'OutSideSwitchWindowSkin';
  #hasScrolled = false;

  protected override addUI(): void {
    super.addUI();
    // The list may have no height yet when `update` runs, so its later property changes try the
    // scroll again.
    this.addL(this.chapterList, 'propertyChange', this.#scroll);
  }

  override update(): void {
    this.chapterList.collection = [...(OutSideCon.in?.getList() ?? [])];
    this.#scroll();
  }

  /** Scrolls to the last unlocked chapter as soon as the list has its size. */
  #scroll(): void {
    // The flag is set after the height check, so that attempts made too early don't use up the
    // single scroll. Later updates then leave the player's scroll position alone.
    if (this.#hasScrolled || !this.chapterList.contentHeight) return;
    this.#hasScrolled = true;
    // `getMaxId` returns an ID, not a position. The index is searched in the same list that fills
    // the collection, so the two agree.
    const index = OutSideCon.in?.getList().findIndex(({ id }) => id === OutSideCon.in?.getMaxId()) ?? 0;
    scrollToIndex(this.chapterScroller, index, 'V');
  }
}

export interface OutSideSwitchItemView extends PartsOf<typeof OutSideSwitchItemSkin> {}

export class OutSideSwitchItemView extends ItemView<OutSideInfo> {
  static override skin = 'OutSideSwitchItemSkin';

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_2;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, () => OutSideCon.in?.chooseStageId(this.data.id));
  }

  override update(): void {
    const { data } = this;
    const bosses = OutSideCon.in;
    if (!data || !bosses) return;
    this.nameTxt.text = data.name ?? '';
    show(this.strideGrp, !!data.stride);
    this.itemList.collection = data.getShowItems();
    // The current chapter takes precedence over the lock, and a chapter that is neither current
    // nor locked gets an empty text, which clears what the row showed before. The button appears
    // in this last case alone.
    const isShown = data.id === bosses.currentId;
    const isLocked = bosses.isLocked(data);
    if (isShown) this.stateTxt.text = Msg.getContent('dark_tower_stage_playing');
    else this.stateTxt.text = isLocked ? Msg.getPHE('dark_tower_stage_awake', data.planLevel) : '';
    show(this.goBtn, !isShown && !isLocked);
  }
}

classes.register('OutSideSwitchView', OutSideSwitchView);
classes.register('OutSideSwitchItemView', OutSideSwitchItemView);
