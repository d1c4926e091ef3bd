/*
 * Shows the level, power, attributes, income and special finds of a reward box, and the upgrade
 * cost if the player wears it. `onOpen` chooses the box, `update` fills in what depends on the
 * item, and `#refresh` does the rest. The events of `RewardBoxCon` call `#refresh` alone, so an
 * upgrade appears in the open tip without moving the scroll position. `ItemBowlTipItem` draws one
 * section of the list.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { BaseTip } from '#player/tips/BaseTip';
import { colored, numToPercent } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { bonusRates, incomeBase, KINDS, perMinute, wholePercent } from './income';
import { CAN_LEVEL_UP, RewardBoxCon } from './RewardBoxCon';
import type { RewardBoxInfo } from './RewardBoxInfo';
import type { ItemBowlTipItemSkin, ItemBowlTipSkin } from './skins';

/**
 * Block of the list. `titleBg` names an image, and `text` can contain markup.
 */
interface Section {
  readonly title: string;
  readonly titleBg: string;
  readonly text: string;
}

/** Style ID of the attributes. */
const ATTRIBUTES = 49;
const INCOME = '#FAC627';
/**
 * A find whose plan is fulfilled has its condition in `REACHED` and its description in `FOUND`.
 * Otherwise both are in `LATER`.
 */
const REACHED = '#38DC91';
const FOUND = '#C559EE';
const LATER = '#C8B9B8';

export interface ItemBowlTip extends Omit<PartsOf<typeof ItemBowlTipSkin>, 'panelBottomView'> {}

/** Tip of a reward box. Its button upgrades the box that the player wears. */
export class ItemBowlTip extends BaseTip {
  static override skin = 'ItemBowlTipSkin';
  /**
   * Undefined if the item has no entry in `RewardBoxCon`. The tip then shows level 1, power 0 and
   * no attributes.
   */
  #box: RewardBoxInfo | undefined;
  readonly #sections = new ListCollection<Section>();
  override commands = [Events.treasureBowlKnown, Events.treasureBowlRaised];

  get #isWorn(): boolean {
    return this.tipVo?.params?.isEquiped === true;
  }

  protected override onOpen(): void {
    super.onOpen();
    const boxes = RewardBoxCon.in;
    // The worn box is the object that `RewardBoxCon` itself changes, so `#refresh` sees a new
    // level or ID without fetching the box again.
    this.#box = this.#isWorn ? boxes?.get_curInfo() : boxes?.getInfoByItemId(this.tipVo?.data?.id);
  }

  protected override addUI(): void {
    super.addUI();
    this.costView.isTipColor = true;
    this.bindItem(this.upLeveltn, CAN_LEVEL_UP);
    // The ID is read at the tap. For the worn box it equals the current ID, which makes the
    // request an upgrade and not a replacement.
    this.onTap(this.upLeveltn, () => RewardBoxCon.in?.reqLevelUpRewardBox(this.#box?.id ?? 0));
  }

  override update(): void {
    const item = this.tipVo?.data;
    if (!item) return;
    this.propList.collection = this.#sections;
    this.propScroller.viewport!.scrollV = 0;
    this.panelBottomView.title = item.itemTipsColorName;
    this.goodsItem.data = item;
    this.partTxt.text = Msg.getPHE('equip_reward_box_part');
    // The message is a comma-separated list in which `item.quality` is the index, counted from 0.
    const quality = Msg.getContent('common_quality_desc2').split(',')[item.quality];
    this.qualityTxt.text = Msg.getPHE('item_tip_quality', quality);
    this.#refresh();
  }

  override command(): void {
    this.#refresh();
  }

  #refresh(): void {
    const box = this.#box;
    this.lvTxt.text = Msg.getPHE('common_level_desc_const') + Msg.getPHE('common_level_desc', box?.lv ?? 1);
    this.powerNumView.text = box?.ability ?? 0;
    this.#sections.replaceAll([...this.#attributes(), this.#income(), this.#finds()]);

    // A box that isn't worn, or has no row, falls back to an empty object. Both values are then 0,
    // which hides `lvGrp`. The same happens for a worn box without `costNum`.
    const { itemId = 0, costNum = 0 } = (this.#isWorn && box?.cfg) || {};
    show(this.lvGrp, costNum > 0);
    this.costView.itemId_1 = itemId;
    this.costView.costNum_1 = costNum;
  }

  #attributes(): Section[] {
    // Without attributes, the spread in `#refresh` adds no section, not even a title.
    const atts = this.#box?.curAtts ?? [];
    if (!atts.length) return [];
    const text = PropUtils.getPropStrByArr(atts, ATTRIBUTES);
    return [{ title: Msg.getPHE('equip_prop_base'), titleBg: 'equip_star_bg_1', text }];
  }

  #income(): Section {
    const rates = bonusRates(this.#box?.get_realProfit() ?? 0);
    const base = incomeBase();
    // Each amount is rounded down after the bonus is applied, not before.
    const amounts = KINDS.map(kind =>
      CurrencyConstD.formatMoney(Math.floor(perMinute(base[kind], rates[kind]))),
    );
    // A rate is only the bonus, so 1 is added for the basic income: a rate of 0.5 becomes 1.5.
    const shares = KINDS.map(kind => `${numToPercent(wholePercent(rates[kind] + 1))}%`);
    // The message gets the amounts of all `KINDS` first, then their shares, so its placeholders
    // depend on the order of `KINDS`.
    const text = colored(INCOME, Msg.getPHE('equip_continue_reward', ...amounts, ...shares));
    return { title: Msg.getPHE('equip_continue_profit'), titleBg: 'equip_star_bg_2', text };
  }

  #finds(): Section {
    const lines = (this.#box?.cfg?.datas ?? []).map(({ openPlanId, dec }) => {
      // Without the `Plan` component, the finds are still listed, but as not reached.
      const isReached = !!use('Plan')?.judgeIsFitPlanId(openPlanId, true);
      const when = Msg.getPHE('equip_special_reward_content', openPlanId);
      return colored(isReached ? REACHED : LATER, when) + colored(isReached ? FOUND : LATER, dec);
    });
    return { title: Msg.getPHE('equip_special_drop'), titleBg: 'equip_star_bg_4', text: lines.join('<br/>') };
  }
}

export interface ItemBowlTipItem extends PartsOf<typeof ItemBowlTipItemSkin> {}

export class ItemBowlTipItem extends ItemView<Section | undefined> {
  static override skin = 'ItemBowlTipItemSkin';

  override update(): void {
    if (!this.data) return;
    const { title, titleBg, text } = this.data;
    this.updateImage(this.titleBg, titleBg);
    // Needs `markup` because the text brings its own color tags and line breaks.
    this.titleAndPropTxt.markup = `${title}<br/>${text}`;
  }
}

classes.register('ItemBowlTip', ItemBowlTip);
classes.register('ItemBowlTipItem', ItemBowlTipItem);
