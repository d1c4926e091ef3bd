/*
 * Shows one fragment in a dialog, with its attributes, what it requires and a button to activate
 * it. `update` fills in everything once, and `#showStatus` sets the parts that depend on progress,
 * so events only need to repeat the latter. A tap on the button goes to `PosterSuit`, which also
 * closes this dialog when the activation succeeds.
 */
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { DialogView } from '#ui/DialogView';
import { isAffected } from './items';
import { PosterSuit } from './PosterSuit';
import type { PosterSuitInfo } from './PosterSuitInfo';
import { SuitFragmentInfo } from './SuitFragmentInfo';
import type { SuitFragmentTipsViewSkin } from './skins';

const UNMET = 0xf95555;
const MET = 0x31d935;

/**
 * Merges with the class below, which gives it the skin's parts as typed fields. `panelBottomView`
 * is left out and comes from the base class.
 */
export interface SuitFragmentTipsView
  extends Omit<PartsOf<typeof SuitFragmentTipsViewSkin>, 'panelBottomView'> {}

/** Tip with the attributes and the activation condition of a poster fragment. */
export class SuitFragmentTipsView extends DialogView<{ data: PosterSuitInfo; subData: SuitFragmentInfo }> {
  static override skin = 'SuitFragmentTipsViewSkin';
  override autoClose = true;
  override commands = [Events.fragmentWon, Events.itemsChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.activateBtn, () => {
      // Read at the time of the tap, so the request concerns the fragment shown then.
      const { suitId, id } = this.params!.subData;
      PosterSuit.in?.reqActiveFragment(suitId, id);
    });
  }

  override update(): void {
    if (!this.params?.subData) return;
    const { data: suit, subData: fragment } = this.params;
    this.panelBottomView.title = suit.name;
    this.updateImage(this.icon, fragment.icon);
    this.updateImage(this.quality, fragment.qualityIcon);
    this.itemNameTxt.text = fragment.name;
    this.itemList.collection = fragment.showProps;
    this.powerNumView.text = fragment.ability;
    // These are the state names in the skin: 1 leaves out the text condition, 2 leaves out the
    // item and its count.
    this.currentState = fragment.isOfItems ? '1' : '2';
    if (fragment.isOfItems) this.needItem.data = Item.getItemObject(0, fragment.para1);
    else this.conditionTxt.markup = fragment.conditionTxt();
    this.#showStatus();
  }

  override command(...heard: Heard<this>): void {
    const fragment = this.params?.subData;
    if (fragment && isAffected(fragment, ...heard)) this.#showStatus();
  }

  #showStatus(): void {
    const { status, isOfItems, para1, para2 } = this.params!.subData;
    const isActivated = status === SuitFragmentInfo.ACTIVATED;
    // For items this is the number in the bag, or 0 without a bag. For companions the status
    // serves as the count, limited to 1. With 3 of 5 items the label gets 3 and 5 in the colour
    // `UNMET`, and with an owned companion and the default `para2` it gets 1 and 1 in `MET`.
    const owned = isOfItems ? (BagItems.in?.getItemNumByItemId(para1) ?? 0) : Math.min(status, 1);
    this.markImg.visible = isActivated;
    this.activateBtn.visible = !isActivated;
    // Both labels are set alike, since the current state of the skin decides which of them is part
    // of the layout.
    for (const count of [this.costNumTxt, this.conditionNum]) {
      count.visible = !isActivated;
      count.text = Msg.getPHE('common_progress_3', owned, para2);
      count.textColor = status === SuitFragmentInfo.NO_ACTIVATE ? UNMET : MET;
    }
  }
}

classes.register('SuitFragmentTipsView', SuitFragmentTipsView);
