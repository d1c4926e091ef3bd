/*
 * Lets the player choose how many pellets to consume and shows what the consumed ones have given.
 * The window has two halves that refresh separately: the held number follows changes of the bag,
 * while the consumed number, power and attributes follow the pellet event. Consuming goes through
 * `PromoteCon`, and the display changes when the events arrive, not when the button is tapped.
 * Links in the source text lead to places that offer the pellet.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { ledTo, withItem } from '#player/purchases/sources';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import { PropGrpInfo } from '#ui/widgets/attributes/PropGrpInfo';
import { styled } from '#ui/widgets/attributes/styled';
import { PromoteCon } from './PromoteCon';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { ATT_STYLE, PromoteWindow } from './PromoteWindow';
import type { PromotePelletWindowSkin } from './skins';

const LINK_COLOR = '#0C690E';
/** Finds the power of a pellet in the text that describes the pellet. */
const POWER = /战力\s*\+\s*(\d+)/;

export interface PromotePelletWindow extends PartsOf<typeof PromotePelletWindowSkin> {}

/** Window that consumes pellets and shows their attributes. */
export class PromotePelletWindow extends PromoteWindow {
  static override skin = 'PromotePelletWindowSkin';
  override commands = [Events.promotionsLoaded, Events.pelletsEaten, Events.itemsChanged];

  /**
   * Falls back to 0 while there is no promotion system, and the held number is then looked up for
   * item 0.
   */
  get #itemId(): number {
    return this.system?.pelletModuleInfo.consumeItem ?? 0;
  }
  get #held(): number {
    return BagItems.in?.getItemNumByItemId(this.#itemId) ?? 0;
  }

  protected override initUI(): void {
    this.propList.itemRenderer = 'PropGrpItem';
    this.costView.costForm_1 = Msg.getContent('promote_use_num');
    this.stepNumView.set_longPressEnable(true);
  }

  protected override addUI(): void {
    super.addUI();
    // Opens with the whole stock selected, so one tap on the button consumes everything held.
    this.stepNumView.maximum = this.#held;
    this.stepNumView.num = this.#held;
    // `displayNum` is read at the time of the tap, so the request carries the number chosen by
    // then.
    this.onAction(this.upLevelBtn, ({ id }) => PromoteCon.in?.modeEatElixir(id, this.stepNumView.displayNum));
    this.addL(this.sourceTxt, 'link', ({ data }) => this.#follow(data as string));
  }

  #follow(text: string): void {
    // The pellet's item ID is added to the link before it is opened, and the same completed link
    // decides which windows stay open.
    const link = withItem(text, this.#itemId);
    // Other windows close only if the link could be opened. A link that fails leaves the screen as
    // it is.
    if (LinkUtils.openLink(link)) UI.in.closeExcludeUI(ledTo(link));
  }

  protected override show(system: PromoteSysInfo): void {
    this.#showHeld();
    this.#showEaten(system);
    const links = Data.getSourceLinkMsg(this.#itemId, LINK_COLOR);
    this.sourceTxt.markup = Msg.getPHE('promote_pellet_source_msg', links);
    this.bindRed(this.upLevelBtn, 'PELLET_USE');
  }

  #showHeld(): void {
    this.haveNumTxt.text = Msg.getPHE('common_num_unit', this.#held);
    this.stepNumView.maximum = this.#held;
    // The number is 0 if the player had no pellets before.
    this.stepNumView.num ||= this.#held;
  }

  #showEaten({ pelletModuleInfo }: PromoteSysInfo): void {
    const { consumeItem, num, curAtts } = pelletModuleInfo;
    this.costView.itemId_1 = consumeItem;
    this.costView.costNum_1 = num;
    // The power comes from the item's description, as the first captured group. For "战力+50" and 3
    // consumed pellets, the view shows 50 * 3 = 150. A missing item or a text without a match
    // gives 0.
    const [, power = 0] = POWER.exec(Data.getItem('ItemData', consumeItem)?.desc ?? '') ?? [];
    this.powerNumView.text = Number(power) * num;
    const title = Msg.getPHE('common_prop_group_title_1');
    this.propList.collection = [new PropGrpInfo(title, styled(curAtts, ATT_STYLE))];
  }

  protected override onChange(system: PromoteSysInfo, ...[code, data]: Heard<this>): void {
    // `itemsChanged` reports changes of any items, so the held number is refreshed only if the
    // pellet is among them.
    if (code === Events.pelletsEaten) this.#showEaten(system);
    else if (code === Events.itemsChanged && data.itemIds.includes(this.#itemId)) this.#showHeld();
  }
}

classes.register('PromotePelletWindow', PromotePelletWindow);
