/*
 * Lists all titles and shows the effect, attributes and fitting button of the selected one. The
 * selection in `titleList` is the shared state: the drawing methods read it through `#chosen`.
 * Taps send requests through `TitleCon`, and the page changes when the events of the answer arrive
 * in `command`. A full load rebuilds the list, while the other events update just the affected
 * pieces.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { TitleStackViewSkin } from './skins';
import { CAN_ACTIVATE, TitleCon } from './TitleCon';
import type { TitleInfo } from './TitleInfo';

// Style IDs of the attributes: for active titles, and for all others.
const ACTIVE = 41;
const INACTIVE = 40;

const SCALE = 1.5;

export interface TitleStackView extends PartsOf<typeof TitleStackViewSkin> {}

/** Page of all titles, with the effect of the selected one. */
export class TitleStackView extends StackViewBase {
  static override skin = 'TitleStackViewSkin';
  readonly #effect = new EffectSlot();
  override commands = [Events.titlesKnown, Events.titleChanged, Events.titleWorn, Events.itemsChanged];

  get titleList() {
    return this.tweenListView.itemList;
  }
  get #chosen(): TitleInfo | undefined {
    return this.titleList.selectedItem;
  }

  protected override initUI(): void {
    this.titleList.itemRenderer = 'TitleListItem';
    this.titleList.needSelection = true;
  }

  protected override addUI(): void {
    super.addUI();
    const { tweenListView, lookBtn, activeBtn, wearBtn, getItemBtn } = this;
    // Name of the getter in `TitleInfo` that tells whether a title needs a red point.
    tweenListView.checkField = 'checkRedPoint';
    this.regUI(this, 'ZJ-CH');
    this.regUI(activeBtn, 'ZJ-CH-JHAN');
    this.regUI(wearBtn, 'ZJ-CH-CDAN');
    this.regGuide('TitleStackView.onTapActive', this.onTapActive);
    this.regGuide('TitleStackView.onTapWear', this.onTapWear);
    this.addL(this.titleList, 'itemTap', this.#showChosen);
    this.onTap(lookBtn, () => UI.in.openUI('TitleInfoWindow'));
    this.onTap(activeBtn, this.onTapActive);
    this.onTap(wearBtn, this.onTapWear);
    this.onTap(getItemBtn, () => {
      if (this.#chosen) UI.in.openUI('BuyMaterialWindow', { item: this.#chosen.needItem });
    });
  }

  onTapActive(): void {
    if (this.#chosen) TitleCon.in?.activateTitle(this.#chosen.id);
  }
  onTapWear(): void {
    if (this.#chosen) TitleCon.in?.useTitle(this.#chosen.id);
  }

  override update(): void {
    // Drops the earlier selection, in contrast to `command`, which passes the selected title on.
    this.#showTitles(undefined);
    this.titleList.scrollH = 0;
  }

  #showTitles(chosen: TitleInfo | undefined): void {
    // The array is new and may be in another order, but it holds the same `TitleInfo` objects.
    // That is why a title from the old list can be selected again, and why the collection has to
    // be set first.
    this.titleList.collection = TitleCon.in?.titleInfoArr;
    this.titleList.selectedItem = chosen;
    this.#showTotal();
    this.#showChosen();
  }

  override command(...[code, data]: Heard<this>): void {
    // When a title expires, a tap must not activate another title than the selected one.
    if (code === Events.titlesKnown) this.#showTitles(this.#chosen);
    else if (code === Events.itemsChanged) {
      // Other items can't change whether the selected title can be activated, so they are ignored
      // here.
      if (data.itemIds.includes(this.#chosen?.activationItem ?? 0)) this.#showButton();
    } else {
      const title = TitleCon.in?.getTitleInfoById(data.id);
      // A change of status affects the totals and the style of the attributes. Wearing a title
      // affects neither, so `titleWorn` skips this. Changing the worn title raises `titleWorn` for
      // the new and for the previous one, which refreshes both rows.
      if (code === Events.titleChanged) {
        this.#showTotal();
        this.#showAtts();
      }
      if (!title) return;
      this.titleList.collection?.refreshItem(title);
      this.#showButton();
    }
  }

  #showTotal(): void {
    const { titleTotalAblity = 0, titleActiveNum = 0 } = TitleCon.in ?? {};
    this.totalPowerTxt.text = Msg.getPHE('title_total_ability', Math.floor(titleTotalAblity));
    this.activeNumTxt.text = Msg.getPHE('title_active_num', titleActiveNum);
  }

  #showChosen(): void {
    const { ability = 0, effectRes, effectActionName } = this.#chosen ?? {};
    this.powerNumView.text = Math.floor(ability);
    this.titleEffectContainer.scale.set(SCALE);
    const folder = effectRes ? ConstD.getSkillEffectUrl(effectRes) : '';
    // Also called with an empty folder, so that the slot learns that the selected title has no
    // effect.
    const effect = this.#effect.show(this.titleEffectContainer, folder, folder && effectActionName);
    if (effect) this.addL(effect, RenderEvent.RES_READY, this.#placeEffect);
    // Gives a first position at once, without waiting for the event.
    this.#placeEffect();
    this.#showAtts();
    this.#showButton();
  }

  /**
   * Sets the position of the effect. Called again when the resources of the effect are loaded, because its
   * size is unknown before.
   */
  #placeEffect(): void {
    const { titleEffectContainer: holder, stageGrp } = this;
    holder.x = stageGrp.width / 2;
    // Moves the effect below the centre by 0.4 of its unscaled height. In a stage of 600 x 400
    // with an effect 200 high, x is 300 and y is 200 + 80 = 280.
    holder.y = stageGrp.height / 2 + 0.4 * holder.getLocalBounds().height;
  }

  #showAtts(): void {
    const { getAtts = [], isActive = false } = this.#chosen ?? {};
    this.propList.collection = styled(getAtts, isActive ? ACTIVE : INACTIVE);
  }

  #showButton(): void {
    const title = this.#chosen;
    // Reading this can turn a locked title into status 2 and so raise `titleChanged`, which leads
    // back to this method. It ends there, because the second read finds status 2 and raises
    // nothing.
    const canActivate = !!title?.isCanActive;
    let state = 'cannot_activated_state';
    // The order matters: a title that can be activated isn't active yet, so wearing is looked at
    // last. No selection counts as a title that can't be activated.
    if (canActivate) state = 'can_activated_state';
    else if (title?.isActive) state = title.isWear ? 'active_and_wear_state' : 'active_and_no_wear_state';
    this.currentState = state;
    // The required item is filled in just for this state. A title without an item hides the slot
    // and empties the name.
    if (state === 'cannot_activated_state') {
      const item = title?.needItem;
      this.goodsItem.data = item;
      this.goodsItem.visible = !!item;
      this.itemNameTxt.markup = item?.itemColorName ?? '';
    }
    // Disabled only for the worn title. For a title that isn't active, `useTitle` refuses the
    // request.
    setBtnEnabled(this.wearBtn, !title?.isWear);
    // Bound again for each selected title, because the check needs its ID. Without the removal
    // below, the button could keep the red point of the title selected before.
    if (canActivate) this.bindItem(this.activeBtn, CAN_ACTIVATE, [title.id]);
    else this.unbindItem(this.activeBtn);
  }

  protected override removeUI(): void {
    this.#effect.dispose();
  }
}

classes.register('TitleStackView', TitleStackView);
