import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { ItemType } from '#data/itemKinds';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { formatCycleTimeStr } from '#ui/common/texts';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { BagItems } from '../bag/BagItems';
import { Player } from '../Player';
import { ledTo, withItem } from '../purchases/sources';
import { BaseTip } from './BaseTip';
import type { ItemBaseTipSkin } from './skins';

/** Sub-type of pellets. Their description contains a number for the power, which is shown separately. */
const PELLET = 10;
const POWER = /战力\+(\d+)/;
const LINK_COLOR = '#F44141';
/** Name of the animation behind rare items. */
export const RARE_EFFECT = 'gonggongjingpo';

type Parts = Omit<PartsOf<typeof ItemBaseTipSkin>, 'panelBottomView'>;
export interface ItemBaseTip extends Partial<Parts> {}

/** Returns the number of items that the player owns. For a currency, returns the amount of money. */
function heldOf({ id }: ItemLike): string | number {
  const type = CurrencyConstD.getCurrencyTypeByItemId(id);
  if (type) return CurrencyConstD.formatMoney(Player.in?.ownCurrencyNum(type) ?? 0);
  return BagItems.in?.getItemNumByItemId(id) ?? 0;
}

/** Tip of an item: the number that the player owns, the required level, the expiry date and the sources. */
export class ItemBaseTip extends BaseTip {
  static override skin = 'ItemBaseTipSkin';
  override commands = [Events.itemsChanged];
  protected item: ItemLike | undefined;
  /** Set if the item is in the bag, so that the player can use it from the tip. */
  protected inBag = false;
  readonly #shine = new EffectSlot();

  protected override onOpen(): void {
    super.onOpen();
    this.item = this.tipVo?.data;
    this.inBag = !!this.tipVo?.params?.inBag;
  }

  protected override addUI(): void {
    super.addUI();
    if (this.getWayTxt) this.addL(this.getWayTxt, 'link', this.onTapSourceLink);
  }

  protected override getCurrentState(): string {
    return this.item?.showItemEffect ? 'rare_state' : 'normal_state';
  }

  override update(): void {
    const { item } = this;
    if (!item) return;
    this.currentState = this.getCurrentState();
    if (this.goodsItem) this.goodsItem.data = item;
    this.panelBottomView.title = item.itemTipsColorName;
    show(this.numGrp, item.type === ItemType.GOODS);
    if (this.numTxt) this.numTxt.text = heldOf(item);
    show(this.levelGrp, item.levelLimitMin !== 0);
    if (this.lvTxt) this.lvTxt.text = Msg.getPHE('common_level_desc', item.levelLimitMin);
    this.#describe(item);
    this.#showEnd(item);
    const sources = Data.getSourceLinkMsg(item.id, LINK_COLOR);
    show(this.getWayGrp, sources !== '');
    if (this.getWayTxt) this.getWayTxt.markup = sources;
    this.#shine.show(
      this.effect,
      ConstD.getUIEffect(RARE_EFFECT),
      item.showItemEffect ? RARE_EFFECT : undefined,
    );
  }

  /** Called when the bag has changed. Updates the tip, or closes it if the item is no longer in the bag. */
  override command(...[, { itemIds }]: Heard<this>): void {
    if (!this.item || !itemIds.includes(this.item.id)) return;
    if (this.inBag && !this.isLeft(this.item)) this.close();
    else this.update();
  }

  protected isLeft(item: ItemLike): boolean {
    // An item whose `idx` is 0 was created by a page, and has no bag position that could become empty.
    return !item.idx || !!BagItems.in?.holds(item);
  }

  #describe({ subType, desc }: ItemLike): void {
    const hasPower = subType === PELLET;
    show(this.powerNumView, hasPower);
    if (this.powerNumView && hasPower) this.powerNumView.text = POWER.exec(desc)?.[1] ?? '';
    if (!this.descTxt) return;
    const shown = hasPower ? desc.replace(POWER, '') : desc;
    this.descTxt.markup = PHE.format(shown);
  }

  #showEnd({ disappear, existSeconds, disappearDropId, existTimeStamp, extra }: ItemLike): void {
    const now = DateUtils.serverNow / 1000;
    const ends: number[] = [];
    if (existSeconds && extra?.gtime) ends.push(existSeconds + extra.gtime - now);
    const hasDate = disappearDropId > 0 && existTimeStamp > 0;
    if (hasDate) ends.push(existTimeStamp - now);
    show(this.expireTimeTxt, disappear || (ends.length > 0 && (this.inBag || hasDate)));
    if (!this.expireTimeTxt) return;
    this.expireTimeTxt.text = ends.length
      ? Msg.getPHE('sys_item_disapear', formatCycleTimeStr(Math.min(...ends)))
      : Msg.getPHE('sys_item_cday_disapear');
  }

  /** Opens the source that was tapped, and closes all windows except the new one. */
  onTapSourceLink({ data }: DisplayEvent<string>): void {
    const link = this.item ? withItem(data, this.item.id) : data;
    if (LinkUtils.openLink(link)) UI.in.closeExcludeUI(ledTo(link));
  }

  protected override removeUI(): void {
    this.#shine.dispose();
  }
}

classes.register('ItemBaseTip', ItemBaseTip);
