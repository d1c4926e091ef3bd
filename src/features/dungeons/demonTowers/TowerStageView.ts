/*
 * Lists the stages of a tower, and lets the player enter one from its row. The window scrolls to
 * the current stage once each time its UI is added. This needs the height of the list, so both
 * `update` and a listener for `contentHeight` try it. Each row shows either a button to enter or a
 * text that explains why there is none.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { show } from '#ui/widgets/show';
import { forBoth, kindOf, towerOf } from './kinds';
import type { DarkTowerStageItemSkin, DarkTowerStageWindowSkin } from './skins';
import type { DarkTowerData } from './TowerStage';

export interface TowerStageView extends PartsOf<typeof DarkTowerStageWindowSkin> {}

/** Window with the stages of a tower. It scrolls to the current stage. */
export class TowerStageView extends DialogView {
  /**
   * True until the window has tried to scroll. Later updates then leave the list where the player
   * has moved it.
   */
  #isFirst = true;

  protected override initUI(): void {
    this.tweenList.itemList.itemRenderer = `${kindOf(this).name}StageItemView`;
  }

  protected override addUI(): void {
    super.addUI();
    this.#isFirst = true;
    this.onProperty(this.tweenList.itemList, 'contentHeight', this.#findOwn);
  }

  override update(): void {
    this.tweenList.itemList.collection = towerOf(this)?.getStageList() ?? [];
    this.#findOwn();
  }

  #findOwn(): void {
    const tower = towerOf(this);
    // While the list has no height, the attempt is not used up, and the next change of
    // `contentHeight` repeats it.
    if (!this.#isFirst || !this.tweenList.itemList.contentHeight) return;
    this.#isFirst = false;
    const here = tower?.getData();
    // `indexOf` compares objects, so `getData` has to return one of the objects in `getStageList`.
    if (here) this.tweenList.scrollToIndex(tower!.getStageList().indexOf(here), 0, true);
  }
}

export interface TowerStageItemView extends PartsOf<typeof DarkTowerStageItemSkin> {}

export class TowerStageItemView extends ItemView<DarkTowerData> {
  override commands = [kindOf(this).events.entered, Events.sceneLeft, Events.levelChanged];

  protected override initUI(): void {
    this.list.params = GoodsItem_Base.LIST_STYLE_2;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, () => {
      // Reads `data` at the time of the tap, so the row enters the stage that it shows by then.
      if (this.data) towerOf(this)?.enter(this.data.id);
    });
  }

  override update(): void {
    if (!this.data) return;
    this.stageNumTxt.text = this.data.name;
    this.list.collection = this.data.getShowItems();
    this.#showState();
  }

  override command(): void {
    this.#showState();
  }

  #showState(): void {
    const tower = towerOf(this);
    const here = tower?.getData();
    if (!tower || !here || !this.data) return;
    const lock = tower.lockOf(this.data);
    // An unlocked stage gives an empty text, which shows the button and hides the text. For the
    // current stage, the text below replaces any lock message.
    let text = lock ? Msg.getPHE(...lock) : '';
    if (this.data === here) text = Msg.getContent('dark_tower_stage_playing');
    this.descTxt.text = text;
    show(this.descTxt, !!text);
    show(this.goBtn, !text);
  }
}

forBoth('StageView', TowerStageView, 'StageWindowSkin');
forBoth('StageItemView', TowerStageItemView, 'StageItemSkin');
declare module '#platform/core/classes' {
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerStageView`, typeof TowerStageView> {}
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerStageItemView`, typeof TowerStageItemView> {}
}
