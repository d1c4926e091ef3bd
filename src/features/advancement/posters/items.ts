/*
 * Contains the cells for posters, bonuses and fragments. Each fills its skin from `data` in
 * `update` and does nothing while there is no data. The poster and fragment cells also listen to
 * events and refresh themselves if the event concerns them, whereas the bonus cell relies on its
 * window. `isAffected` makes that decision for fragments, both here and in the fragment's tip.
 */
import { ColorUtils } from '#data/ColorUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import { HtmlUtils } from '#data/HtmlUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { FRAGMENT_RED } from './PosterSuit';
import type { PosterSuitInfo, SuitPartInfo } from './PosterSuitInfo';
import { SuitFragmentInfo } from './SuitFragmentInfo';
import type { SuitFragmentItemSkin, SuitListItemSkin, SuitPropitemSkin } from './skins';

const SUIT_RED = 30_400;

export interface SuitListItem extends PartsOf<typeof SuitListItemSkin> {}

/** Cell of a poster, with the number of activated fragments. */
export class SuitListItem extends ItemView<PosterSuitInfo | undefined> {
  static override skin = 'SuitListItemSkin';
  override commands = [Events.fragmentWon];

  override update(): void {
    if (!this.data) return;
    const { suitId, name, icon, activeFragments: active, totalFragments: total } = this.data;
    this.labelDisplay.text = name;
    this.updateImage(this.icon, icon);
    const rest = ColorUtils.getProgressColor(active, total, false);
    // The count in the middle has its own colour, and the brackets and total share another. With 3
    // of 9 fragments the text reads [3/9].
    this.numTxt.markup =
      HtmlUtils.color(rest, '[') +
      HtmlUtils.color(ColorUtils.getProgressColor(active, total), String(active)) +
      HtmlUtils.color(rest, `/${total}]`);
    this.bindItem(this, SUIT_RED, [suitId]);
  }

  /**
   * Every poster cell hears the event, but only the one whose poster gained a fragment redraws its
   * count.
   */
  override command(...[, { suitId }]: Heard<this>): void {
    if (suitId === this.data?.suitId) this.update();
  }
}

export interface SuitPropitem extends PartsOf<typeof SuitPropitemSkin> {}

/**
 * Row that states how many fragments a bonus takes and lists its attributes. The style of the
 * attributes is chosen when `update` reads `showProps`. The cell listens to no event, so
 * `SuitMainView` hands over the bonuses again after an activation.
 */
export class SuitPropitem extends ItemView<SuitPartInfo | undefined> {
  static override skin = 'SuitPropitemSkin';

  override update(): void {
    if (!this.data) return;
    this.numTxt.text = Msg.getPHE('poster_suit_num_msg', this.data.num);
    this.propList.collection = this.data.showProps;
  }
}

export interface SuitFragmentItem extends PartsOf<typeof SuitFragmentItemSkin> {}

/**
 * Cell of a fragment. `update` sets what stays the same for a given fragment, and `#showStatus`
 * what changes with the player's progress.
 */
export class SuitFragmentItem extends ItemView<SuitFragmentInfo> {
  static override skin = 'SuitFragmentItemSkin';
  override commands = [Events.fragmentWon, Events.itemsChanged];

  override update(): void {
    if (!this.data) return;
    const { name, icon, qualityIcon, ability, suitId, id } = this.data;
    this.itemNameTxt.text = name;
    this.updateImage(this.icon, icon);
    this.updateImage(this.quality, qualityIcon);
    this.powerTxt.text = String(ability);
    // The arguments are in the order in which the red point check in `PosterSuit` takes them:
    // poster, then fragment.
    this.bindItem(this.redGrp, FRAGMENT_RED, [suitId, id]);
    this.#showStatus();
  }

  override command(...heard: Heard<this>): void {
    if (this.data && isAffected(this.data, ...heard)) this.#showStatus();
  }

  /**
   * Reads the status once, as each read looks up the condition again. At most one of the two
   * labels is visible. An activated fragment has neither, and is the only one in colour.
   */
  #showStatus(): void {
    const { status } = this.data;
    this.itemGrp.filters = status === SuitFragmentInfo.ACTIVATED ? null : FiltersUtils.GRAY_FILTER;
    this.canActive.visible = status === SuitFragmentInfo.CAN_ACTIVATE;
    this.notActive.visible = status === SuitFragmentInfo.NO_ACTIVATE;
  }
}

/** True if an event can change the status of the fragment. */
export function isAffected(fragment: SuitFragmentInfo, ...[code, data]: Heard<SuitFragmentItem>): boolean {
  if (code === Events.fragmentWon) return data.fragId === fragment.id;
  // Item changes matter only to fragments that require an item, whose ID is then `para1`. For the
  // others it may be the ID of a companion, which could equal an item's ID by chance.
  return fragment.isOfItems && data.itemIds.includes(fragment.para1);
}

// Lists refer to these cells by string, in skins.ts and in `SuitMainView`, so the names must stay
// the same in all places.
classes.register('SuitListItem', SuitListItem);
classes.register('SuitPropitem', SuitPropitem);
classes.register('SuitFragmentItem', SuitFragmentItem);
